using static Velquor.Core.D3D9;
using static Velquor.Core.My3D;

namespace Velquor.Core;

// The render states of a part, and the two ways of its triangle fans to the screen: sorted with all that is translucent, or at once.
public partial class CQ7FXPartBase
{
    /// <summary>The bytes of a <see cref="__VertexXyzColorT1"/>.</summary>
    internal const uint VertexBytes = 24;

    /// <summary>The RF_ flags that the five states below stand for.</summary>
    public uint m_dwRenderFlag = RF_ALPHABLENDING | RF_NOTUSEFOG | RF_DOUBLESIDED | RF_NOTUSELIGHT | RF_DIFFUSEALPHA;

    public uint m_dwSrcBlend = D3DBLEND_ONE, m_dwDestBlend = D3DBLEND_ONE;

    // 1 is on, 0 off
    public uint m_bAlpha = 1, m_dwZEnable = 1, m_dwZWrite = 1, m_dwLight;

    /// <summary>The cull mode.</summary>
    public uint m_dwDoubleSide = D3DCULL_NONE;

    internal static uint RenderFlags(uint alpha, uint depthTest, uint depthWrite, uint light, uint cull) => (uint)(
        RF_NOTUSEFOG | RF_DIFFUSEALPHA | (alpha == 1 ? RF_ALPHABLENDING : 0) | (cull == D3DCULL_NONE ? RF_DOUBLESIDED : 0)
        | (light != 1 ? RF_NOTUSELIGHT : 0) | (depthWrite != 1 ? RF_NOTZWRITE : 0) | (depthTest != 1 ? RF_NOTZBUFFER : 0));

    /// <summary>Multiplies the texture with the vertex colour, in alpha as well.</summary>
    internal static void Modulate(IDirect3DDevice9 device)
    {
        device.SetTextureStageState(0, D3DTSS_COLOROP, D3DTOP_MODULATE);
        device.SetTextureStageState(0, D3DTSS_COLORARG1, D3DTA_TEXTURE);
        device.SetTextureStageState(0, D3DTSS_COLORARG2, D3DTA_DIFFUSE);
        device.SetTextureStageState(0, D3DTSS_ALPHAOP, D3DTOP_MODULATE);
        device.SetTextureStageState(0, D3DTSS_ALPHAARG1, D3DTA_TEXTURE);
        device.SetTextureStageState(0, D3DTSS_ALPHAARG2, D3DTA_DIFFUSE);
    }

    private protected static void DisableSecondStage(IDirect3DDevice9 device)
    {
        device.SetTextureStageState(1, D3DTSS_COLOROP, D3DTOP_DISABLE);
        device.SetTextureStageState(1, D3DTSS_ALPHAOP, D3DTOP_DISABLE);
    }

    /// <summary>Hands a fan whose corners lie in the world to the frame's collector, unless that is full.</summary>
    private protected void CollectFan(__VertexXyzColorT1[] vertices, int first, int count, int triangles, CQ7Texture? texture, float distance)
    {
        if (s_AlphaMgr.Add() is not { } fan)
            return;
        fan.bFx = true;
        fan.dwFVF = FVF_XYZCOLORT1;
        fan.dwPrimitiveSize = VertexBytes;
        fan.ePrimitiveType = D3DPT_TRIANGLEFAN;
        fan.dwBlendSrc = m_dwSrcBlend;
        fan.dwBlendDest = m_dwDestBlend;
        fan.nRenderFlags = (int)m_dwRenderFlag;
        (fan.lpTex, fan.fCameraDistance) = (texture?.m_lpTexture, distance);
        fan.pVertices = vertices;
        fan.nVertexStart = first;
        fan.nVertexCount = count;
        fan.nPrimitiveCount = triangles;
    }

    /// <summary>Draws at once all fans of an array, which have equally many triangles.</summary>
    private protected void DrawFans(__VertexXyzColorT1[] vertices, int triangles, CQ7Texture? texture)
    {
        if (s_lpD3DDev is not { } device)
            return;
        var states = SetStates(device);
        device.SetTexture(0, texture?.m_lpTexture);
        for (var first = 0; first < vertices.Length; first += triangles + 2)
            CQ7FXView.DrawPrimitiveUP(device, D3DPT_TRIANGLEFAN, triangles, vertices, first);
        states.Restore();
    }

    /// <summary>Prepares the device for drawing at once; the caller restores what is returned.</summary>
    private protected DeviceStates SetStates(IDirect3DDevice9 device)
    {
        device.SetFVF(FVF_XYZCOLORT1);
        Modulate(device);
        device.GetRenderState(D3DRS_ALPHABLENDENABLE, out uint blending);
        if (blending != m_bAlpha)
            SetBlendFactors(device);
        var states = new DeviceStates(device);
        states.Render(D3DRS_ALPHABLENDENABLE, (int)m_bAlpha);
        states.Render(D3DRS_ZWRITEENABLE, (int)m_dwZWrite);
        states.Render(D3DRS_ZENABLE, (int)m_dwZEnable);
        states.Render(D3DRS_CULLMODE, (int)m_dwDoubleSide);
        states.Render(D3DRS_LIGHTING, (int)m_dwLight);
        return states;
    }

    private protected void SetBlendFactors(IDirect3DDevice9 device)
    {
        device.SetRenderState(D3DRS_SRCBLEND, m_dwSrcBlend);
        device.SetRenderState(D3DRS_DESTBLEND, m_dwDestBlend);
    }

    private void DecodeRenderFlags()
    {
        m_bAlpha = Has(RF_ALPHABLENDING) ? 1u : 0;
        m_dwDoubleSide = (uint)(Has(RF_DOUBLESIDED) ? D3DCULL_NONE : D3DCULL_CCW);
        m_dwLight = Has(RF_NOTUSELIGHT) ? 0 : 1u;
        m_dwZWrite = Has(RF_NOTZWRITE) ? 0 : 1u;
        m_dwZEnable = Has(RF_NOTZBUFFER) ? 0 : 1u;

        bool Has(uint flag) => (m_dwRenderFlag & flag) != 0;
    }

    private void CopyRenderStates(CQ7FXPartBase source)
    {
        m_dwRenderFlag = source.m_dwRenderFlag;
        m_dwSrcBlend = source.m_dwSrcBlend;
        m_dwDestBlend = source.m_dwDestBlend;
        m_bAlpha = source.m_bAlpha;
        m_dwZEnable = source.m_dwZEnable;
        m_dwZWrite = source.m_dwZWrite;
        m_dwLight = source.m_dwLight;
        m_dwDoubleSide = source.m_dwDoubleSide;
    }
}
