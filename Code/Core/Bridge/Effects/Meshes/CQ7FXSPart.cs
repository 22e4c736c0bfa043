using System.Runtime.InteropServices;

namespace Velquor.Core;

/// <summary>One mesh of a <see cref="CQ7FXShape"/>, with its material and its row of textures.</summary>
public sealed partial class CQ7FXSPart : CQ7BaseFileAccess
{
    /// <summary>The least that a part's record holds before its textures: pivot, length of the mesh's name, and material.</summary>
    internal const int FewestBytes = 12 + 4 + 92;

    private const float DefaultTexFPS = 10;

    public __Material m_Mtl;

    /// <summary>The part's place within the shape.</summary>
    public __Vector3 m_vPivot;

    public __Matrix44 m_WorldMtx = __Matrix44.GetIdentity();

    /// <summary>Not 0 while the camera does not see the part.</summary>
    public int m_bOutOfCameraRange = 1;

    public float m_fTexFPS = DefaultTexFPS;
    public bool m_bTexLoop = true;
    public CQ7FXShape? m_pRefShape;
    public readonly List<CQ7Texture?> m_TexRefs = [];
    public readonly CQ7FXPMeshInstance m_FXPMInst = new();
    public float m_fTexIndex;

    public CQ7FXSPart() => m_Mtl.Init();

    public CQ7FXPMesh? Mesh() => m_FXPMInst.GetMesh();

    public __VertexXyzColorT1[]? GetColorVertices() => m_FXPMInst.GetVertices();

    public __Vector3 Min() => Mesh() is { } mesh ? mesh.m_vMin * m_WorldMtx : default;

    public __Vector3 Max() => Mesh() is { } mesh ? mesh.m_vMax * m_WorldMtx : default;

    public float Radius() => Mesh()?.m_fRadius ?? 0;

    public void SetColor(uint dwColor) => m_FXPMInst.SetColor(dwColor);

    public bool MeshSet(string szFN)
    {
        m_FXPMInst.Create(szFN);
        return true;
    }

    public int TexCount() => m_TexRefs.Count;

    public CQ7Texture? Tex(int iIndex) => (uint)iIndex < m_TexRefs.Count ? m_TexRefs[iIndex] : null;

    /// <summary>Replaces the textures by so many empty entries; nothing for less than one.</summary>
    public void TexAlloc(int nCount)
    {
        if (nCount < 1)
            return;
        ReturnTextures();
        CollectionsMarshal.SetCount(m_TexRefs, nCount);
    }

    public CQ7Texture? TexSet(int iIndex, string? szFN)
    {
        if ((uint)iIndex >= m_TexRefs.Count)
            return null;
        s_MngTex.Delete(ref CollectionsMarshal.AsSpan(m_TexRefs)[iIndex]);
        return m_TexRefs[iIndex] = s_MngTex.Get(szFN);
    }

    public override bool Load(FileReader reader)
    {
        reader.Read(out m_vPivot);
        MeshSet(BesideShape(reader.ReadName()));
        reader.ReadMaterial(out m_Mtl);
        var count = reader.ReadCount(sizeof(int), "textures of an effect shape");
        reader.Read(out m_fTexFPS);
        ReturnTextures();
        TexAlloc(count);
        for (var i = 0; i < count; i++)
        {
            if (reader.ReadName() is { Length: > 0 } name)
                TexSet(i, BesideShape(name));
        }
        return true;
    }

    /// <summary>Becomes a copy of another part that was never ticked.</summary>
    public void Duplicate(CQ7FXSPart pSrc)
    {
        Rewind();
        m_vPivot = pSrc.m_vPivot;
        m_Mtl = pSrc.m_Mtl;
        m_fTexFPS = pSrc.m_fTexFPS;
        m_FXPMInst.Create(pSrc.Mesh() == Mesh() ? Mesh() : s_MngFXPMesh.Get(pSrc.Mesh()?.m_szFileName));
        ReturnTextures();
        TexAlloc(pSrc.TexCount());
        for (var i = 0; i < m_TexRefs.Count; i++)
            TexSet(i, pSrc.m_TexRefs[i]?.m_szFileName);
    }

    public override void Release()
    {
        Rewind();
        (m_vPivot, m_fTexFPS) = (default, DefaultTexFPS);
        ReturnTextures();
        m_FXPMInst.Release();
    }

    public override void Dispose()
    {
        ReturnTextures();
        m_FXPMInst.Dispose();
        base.Dispose();
    }

    private void Rewind()
    {
        m_WorldMtx = __Matrix44.GetIdentity();
        m_fTexIndex = 0;
        m_bOutOfCameraRange = 1;
    }

    // Files name their meshes and textures with the folders of the machine that made them.
    private string BesideShape(string stored)
    {
        Q7FXHelper._splitpath(m_pRefShape?.m_szFileName, out var folder, out _, out _);
        Q7FXHelper._splitpath(stored, out _, out var name, out var extension);
        return Q7FXHelper._makepath(folder, name, extension);
    }

    private void ReturnTextures()
    {
        foreach (ref var texture in CollectionsMarshal.AsSpan(m_TexRefs))
            s_MngTex.Delete(ref texture);
        m_TexRefs.Clear();
    }
}
