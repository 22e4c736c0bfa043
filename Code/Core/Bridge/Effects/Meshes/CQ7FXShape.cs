using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Velquor.Core;

/// <summary>A small model with key tracks. The manager holds it as its file has it; each effect part moves and draws a copy.</summary>
public sealed class CQ7FXShape : CQ7TransformCollision
{
    private const int UnusedTrailerBytes = 5 * sizeof(uint);

    public readonly List<CQ7FXSPart> m_Parts = [];

    /// <summary>Where the effect part puts the shape in this frame.</summary>
    public __Matrix44 m_mtxParent = __Matrix44.GetIdentity();

    /// <summary>The shape's own matrix, then the parent's.</summary>
    public __Matrix44 m_mtxFinalTransform = __Matrix44.GetIdentity();

    // The render states of the effect part
    public uint m_dwSrcBlend = D3D9.D3DBLEND_ONE, m_dwDestBlend = D3D9.D3DBLEND_ONE;
    public uint m_bAlpha = 1, m_dwZEnable = 1, m_dwZWrite = 1, m_dwLight, m_dwDoubleSide = D3D9.D3DCULL_NONE;

    public CQ7FXShape() => m_dwType |= My3D.OBJ_SHAPE;

    public int PartCount() => m_Parts.Count;

    public CQ7FXSPart? Part(int iIndex) => (uint)iIndex < m_Parts.Count ? m_Parts[iIndex] : null;

    public CQ7FXSPart PartAdd()
    {
        m_Parts.Add(new CQ7FXSPart());
        return m_Parts[^1];
    }

    public void PartDelete(int iIndex)
    {
        if (Part(iIndex) is not { } part)
            return;
        part.Dispose();
        m_Parts.RemoveAt(iIndex);
    }

    public float GetCurrFrm() => m_fFrmCur;

    public float GetWholeFrm() => m_fFrmWhole;

    /// <summary>Sets the frame as <see cref="Tick"/> does, but moves nothing.</summary>
    public void SetCurrFrm(float fFrm)
    {
        var next = Math.Max(0, m_fFrmCur + s_fSecPerFrm);
        m_fFrmCur = fFrm != My3D.FRAME_SELFPLAY ? fFrm : next >= m_fFrmWhole ? 0 : next;
    }

    public override bool Load(FileReader reader)
    {
        base.Load(reader);
        KeepParts(0);
        for (var count = reader.ReadCount(CQ7FXSPart.FewestBytes, "parts of an effect shape"); count > 0; count--)
        {
            var part = PartAdd();
            part.m_pRefShape = this;
            if (!part.Load(reader))
                return false;
        }
        FxRecord.From(reader).Skip(UnusedTrailerBytes);
        FindMinMax();
        return true;
    }

    /// <summary>Becomes a copy of another shape at its first frame. The parts that it has are used again.</summary>
    public void Duplicate(CQ7FXShape? pSrc)
    {
        if (pSrc == null)
            return;
        m_bAlpha = pSrc.m_bAlpha;
        m_dwSrcBlend = pSrc.m_dwSrcBlend;
        m_dwDestBlend = pSrc.m_dwDestBlend;
        m_dwZEnable = pSrc.m_dwZEnable;
        m_dwZWrite = pSrc.m_dwZWrite;
        m_dwLight = pSrc.m_dwLight;
        m_dwDoubleSide = pSrc.m_dwDoubleSide;
        m_fRadius = pSrc.Radius();
        m_vMin = pSrc.Min();
        m_vMax = pSrc.Max();
        Borrow(pSrc.m_pMeshCollision, ref m_pMeshCollision);
        Borrow(pSrc.m_pMeshClimb, ref m_pMeshClimb);
        FileNameSet(pSrc.m_szFileName);
        CopyMotion(pSrc);

        KeepParts(pSrc.m_Parts.Count);
        for (var i = 0; i < pSrc.m_Parts.Count; i++)
        {
            var part = Part(i) ?? PartAdd();
            part.m_pRefShape = this;
            part.Duplicate(pSrc.m_Parts[i]);
        }
    }

    /// <summary>Takes the render states of the effect part; they replace the flags that the file gave the materials.</summary>
    public void SetPartsMtl(uint bAlpha, uint dwSrcBlend, uint dwDestBlend, uint dwZEnable, uint dwZWrite, uint dwLight, uint dwDoubleSide)
    {
        m_bAlpha = bAlpha;
        m_dwSrcBlend = dwSrcBlend;
        m_dwDestBlend = dwDestBlend;
        m_dwZEnable = dwZEnable;
        m_dwZWrite = dwZWrite;
        m_dwLight = dwLight;
        m_dwDoubleSide = dwDoubleSide;
        foreach (var part in m_Parts)
            part.m_Mtl.nRenderFlags = (int)CQ7FXPartBase.RenderFlags(bAlpha, dwZEnable, dwZWrite, dwLight, dwDoubleSide);
    }

    public override void Tick(float frame)
    {
        base.Tick(frame);
        m_mtxFinalTransform = m_Matrix * m_mtxParent;
        foreach (var part in m_Parts)
            part.Tick(m_mtxFinalTransform);
    }

    /// <summary>Finds the box of the parts in the shape's own space, and keeps its two corners where they lie in the world.</summary>
    public override void FindMinMax()
    {
        var toOwn = m_mtxFinalTransform.Inverse();
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var part in m_Parts)
            (min, max) = (Vector3.MinNumber(min, (part.Min() * toOwn).Simd), Vector3.MaxNumber(max, (part.Max() * toOwn).Simd));
        // A shape without parts is a point. An infinite box would send every particle that starts from it nowhere.
        if (m_Parts.Count == 0)
            min = max = default;
        BoundsSet(new MeshBounds(new __Vector3(min) * m_mtxFinalTransform, new __Vector3(max) * m_mtxFinalTransform));
    }

    public __Vector3 CenterPos()
    {
        FindMinMax();
        return m_vMin + (m_vMax - m_vMin) * 0.5f;
    }

    public void SetMaxLOD()
    {
        foreach (var part in m_Parts)
        {
            part.m_bOutOfCameraRange = 0;
            part.m_FXPMInst.SetLOD(0);
        }
    }

    public void Render()
    {
        foreach (var part in m_Parts)
            part.Render();
    }

    public override void Release()
    {
        KeepParts(0);
        base.Release();
    }

    public override void Dispose()
    {
        KeepParts(0);
        base.Dispose();
    }

    /// <summary>Makes a part's two shapes those of a file: a reference to the shared one, and a copy, which is empty if it does not load.</summary>
    internal static void Take(string? file, ref CQ7FXShape? shared, [NotNull] ref CQ7FXShape? own)
    {
        var taken = s_MngFXShape.Get(file);
        s_MngFXShape.Delete(ref shared);
        shared = taken;
        own ??= new CQ7FXShape();
        if (taken == null)
            own.Release();
        own.m_mtxParent = own.m_mtxFinalTransform = __Matrix44.GetIdentity();
        own.Duplicate(taken);
    }

    /// <summary>Undoes <see cref="Take"/>.</summary>
    internal static void GiveBack(ref CQ7FXShape? shared, ref CQ7FXShape? own)
    {
        s_MngFXShape.Delete(ref shared);
        own?.Dispose();
        own = null;
    }

    private static void Borrow(CQ7VMesh? source, ref CQ7VMesh? own)
    {
        s_MngVMesh.Delete(ref own);
        own = s_MngVMesh.Get(source?.m_szFileName);
    }

    private void CopyMotion(CQ7FXShape source)
    {
        m_vScale = source.m_vScale;
        m_vPos = source.m_vPos;
        m_qRot = source.m_qRot;
        m_Matrix = source.m_Matrix;
        m_KeyPos.Duplicate(source.m_KeyPos);
        m_KeyRot.Duplicate(source.m_KeyRot);
        m_KeyScale.Duplicate(source.m_KeyScale);
        (m_fFrmWhole, m_fFrmCur) = (source.m_fFrmWhole, 0);
    }

    private void KeepParts(int count)
    {
        while (m_Parts.Count > count)
            PartDelete(m_Parts.Count - 1);
    }
}
