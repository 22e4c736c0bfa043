/*
 * Places one mesh of a shape in the world, chooses its detail and draws it. Tick has to come
 * first: a part starts as out of range, and Render skips it until Tick or the shape's SetMaxLOD
 * clears that mark. Render then picks the current texture and either files a blended part with
 * s_AlphaMgr or draws an opaque one at once.
 */
using static Velquor.Core.D3D9;

namespace Velquor.Core;

// A frame of the part: its place, its detail, and its drawing.
public sealed partial class CQ7FXSPart
{
    // The mesh's radius knows nothing of the effect's growth.
    private const float CullMargin = 3;

    public void Tick(in __Matrix44 mtxParent)
    {
        if (Mesh() is not { } mesh)
            return;
        m_WorldMtx.Identity();
        m_WorldMtx.PosSet(m_vPivot);
        // The pivot is set before the parent is multiplied in, so it turns and grows with the
        // shape.
        m_WorldMtx *= mtxParent;
        var position = m_WorldMtx.Pos();
        m_bOutOfCameraRange = s_CameraData.IsOutOfFrustum(position, mesh.m_fRadius * CullMargin) ? 1 : 0;
        // Detail and texture animation stand still while the part is out of view.
        if (m_bOutOfCameraRange != 0)
            return;
        // A wider field of view counts like a greater distance; 0 is the value that SetMaxLOD
        // uses.
        m_FXPMInst.SetLOD((position - s_CameraData.vEye).Magnitude() * s_CameraData.fFOV);
        if (m_TexRefs.Count > 1)
            m_fTexIndex += s_fSecPerFrm * m_fTexFPS;
    }

    public void Render()
    {
        if (m_bOutOfCameraRange != 0 || m_FXPMInst.GetNumVertices() < 1)
            return;
        CQ7Texture? texture = null;
        if (m_TexRefs.Count > 0)
        {
            var index = FloatToInt.Truncate(m_fTexIndex);
            // With 4 textures and an index of 5.3, a loop shows entry 1. Without a loop entry 5
            // does not exist, and the part is no longer drawn. A part that has no textures at all
            // is still drawn, in its vertex colours.
            texture = Tex(m_bTexLoop ? index % m_TexRefs.Count : index);
            if (texture == null)
                return;
        }
        if ((m_Mtl.nRenderFlags & My3D.RF_ALPHABLENDING) != 0)
            Collect(texture?.m_lpTexture);
        else if (s_lpD3DDev is { } device)
            Draw(device, texture?.m_lpTexture);
    }

    private void Collect(IDirect3DTexture9? texture)
    {
        if (s_AlphaMgr.Add() is not { } mesh)
            return;
        mesh.bFx = true;
        mesh.dwFVF = My3D.FVF_XYZCOLORT1;
        mesh.dwPrimitiveSize = CQ7FXPartBase.VertexBytes;
        mesh.dwBlendSrc = m_Mtl.dwSrcBlend;
        mesh.dwBlendDest = m_Mtl.dwDestBlend;
        mesh.nRenderFlags = m_Mtl.nRenderFlags;
        (mesh.lpTex, mesh.MtxWorld) = (texture, m_WorldMtx);
        // Min and Max are already in world space, so their midpoint can be measured against the
        // eye directly.
        mesh.fCameraDistance = (s_CameraData.vEye - (Min() + Max()) * 0.5f).Magnitude();
        (mesh.ePrimitiveType, mesh.nPrimitiveCount) = (D3DPT_TRIANGLELIST, m_FXPMInst.GetNumIndices() / 3);
        mesh.pVertices = GetColorVertices();
        mesh.nVertexCount = m_FXPMInst.GetNumVertices();
        mesh.pwIndices = m_FXPMInst.GetIndices();
    }

    private void Draw(IDirect3DDevice9 device, IDirect3DTexture9? texture)
    {
        device.SetMaterial(m_Mtl.ToD3D());
        device.SetTexture(0, texture);
        if (texture != null)
        {
            CQ7FXPartBase.Modulate(device);
        }
        else
        {
            device.SetTextureStageState(0, D3DTSS_COLOROP, D3DTOP_SELECTARG1);
            device.SetTextureStageState(0, D3DTSS_COLORARG1, D3DTA_DIFFUSE);
        }
        // The world matrix is read before it is replaced, and put back after the draw for whatever
        // is drawn next.
        device.GetTransform(D3DTS_WORLD, out var world);
        device.SetTransform(D3DTS_WORLD, m_WorldMtx);
        var states = new DeviceStates(device);
        if (m_pRefShape is { } shape)
        {
            states.Render(D3DRS_ZWRITEENABLE, (int)shape.m_dwZWrite);
            states.Render(D3DRS_ZENABLE, (int)shape.m_dwZEnable);
            // m_dwDoubleSide holds a cull mode, not a yes or no; a new shape has D3DCULL_NONE,
            // which shows both sides.
            states.Render(D3DRS_CULLMODE, (int)shape.m_dwDoubleSide);
            states.Render(D3DRS_LIGHTING, (int)shape.m_dwLight);
        }
        m_FXPMInst.Render();
        states.Restore();
        device.SetTransform(D3DTS_WORLD, world);
    }
}
