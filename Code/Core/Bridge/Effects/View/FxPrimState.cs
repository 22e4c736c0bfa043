using static Velquor.Core.D3D9;

namespace Velquor.Core;

/// <summary>The states of the device that decide how a primitive looks, in the numbers of <see cref="D3D9"/>; of stage and sampler 0.</summary>
public sealed class FxPrimState
{
    public int PrimitiveType;
    public IDirect3DTexture9? Tex;
    public bool AlphaBlend, AlphaTest, ZEnable, ZWrite;
    public int SrcBlend, DestBlend, Cull, AlphaRef;
    public int ColorOp, ColorArg1, ColorArg2;
    public int AlphaOp, AlphaArg1, AlphaArg2;
    public int AddressU, AddressV, MagFilter;
    public __Matrix44 World = __Matrix44.GetIdentity();

    /// <summary>The primitive's number within the frame.</summary>
    public int Order;

    /// <summary>It is the shadow spot of a character.</summary>
    public bool Shadow;

    /// <summary>It belongs to a character that is shown inside a window.</summary>
    public bool UiCharacter;

    internal void ReadFrom(IDirect3DDevice9 device)
    {
        Tex = device.GetTexture(0);
        device.GetRenderState(D3DRS_ALPHABLENDENABLE, out AlphaBlend);
        device.GetRenderState(D3DRS_ALPHATESTENABLE, out AlphaTest);
        device.GetRenderState(D3DRS_ZENABLE, out ZEnable);
        device.GetRenderState(D3DRS_ZWRITEENABLE, out ZWrite);
        device.GetRenderState(D3DRS_SRCBLEND, out SrcBlend);
        device.GetRenderState(D3DRS_DESTBLEND, out DestBlend);
        device.GetRenderState(D3DRS_CULLMODE, out Cull);
        device.GetRenderState(D3DRS_ALPHAREF, out AlphaRef);
        device.GetTextureStageState(0, D3DTSS_COLOROP, out ColorOp);
        device.GetTextureStageState(0, D3DTSS_COLORARG1, out ColorArg1);
        device.GetTextureStageState(0, D3DTSS_COLORARG2, out ColorArg2);
        device.GetTextureStageState(0, D3DTSS_ALPHAOP, out AlphaOp);
        device.GetTextureStageState(0, D3DTSS_ALPHAARG1, out AlphaArg1);
        device.GetTextureStageState(0, D3DTSS_ALPHAARG2, out AlphaArg2);
        device.GetSamplerState(0, D3DSAMP_ADDRESSU, out AddressU);
        device.GetSamplerState(0, D3DSAMP_ADDRESSV, out AddressV);
        device.GetSamplerState(0, D3DSAMP_MAGFILTER, out MagFilter);
        device.GetTransform(D3DTS_WORLD, out World);
    }
}
