using static Velquor.Core.D3D9;

namespace Velquor.Core;

/// <summary>One user's level of detail of a shared <see cref="CQ7FXPMesh"/>, with vertices of its own to fade and scroll.</summary>
public sealed class CQ7FXPMeshInstance : PMeshLevel
{
    public __VertexXyzColorT1[]? m_pColorVertices;
    public CQ7FXPMesh? m_pFXPMesh;

    public CQ7FXPMeshInstance()
    {
    }

    public CQ7FXPMeshInstance(CQ7FXPMesh? mesh) => Create(mesh);

    public CQ7FXPMeshInstance(string fileName) => Create(fileName);

    protected override CQ7PMesh? SharedMesh => m_pFXPMesh;

    public CQ7FXPMesh? GetMesh() => m_pFXPMesh;

    public __VertexXyzColorT1[]? GetVertices() => m_pColorVertices;

    /// <summary>Binds the mesh of a file, unless it is bound already.</summary>
    public bool Create(string fileName)
    {
        if (m_pFXPMesh != null && m_pFXPMesh.m_szFileName == fileName)
            return true;
        Release();
        return Create(s_MngFXPMesh.Get(fileName));
    }

    /// <summary>Binds a mesh at its coarsest level, and takes over the caller's reference to it. The bound one is only copied anew.</summary>
    public bool Create(CQ7FXPMesh? mesh)
    {
        if (mesh != m_pFXPMesh || mesh == null)
            Release();
        if (mesh == null)
            return false;
        (m_pFXPMesh, m_szName) = (mesh, mesh.m_szName);
        Copy(mesh.m_pColorVertices, ref m_pColorVertices);
        Copy(mesh.m_pIndices, ref m_pIndices);
        StartCoarsest(mesh);
        return true;
    }

    /// <summary>Colours the vertices of the level that is shown.</summary>
    public void SetColor(uint color)
    {
        foreach (ref var vertex in m_pColorVertices.AsSpan(0, m_iNumVertices))
            vertex.color = color;
    }

    public void Render()
    {
        if (m_pFXPMesh != null)
            CQ7FXPMesh.Draw(D3DFVF_XYZ | D3DFVF_NORMAL | D3DFVF_TEX1, m_pColorVertices, m_iNumVertices, m_pIndices, m_iNumIndices);
    }

    /// <summary>Draws with two texture pairs. They are made of the plain vertices, which a loaded mesh has not kept.</summary>
    public void RenderTwoUV()
    {
        if (m_pFXPMesh is { m_pVertices2: null })
            m_pFXPMesh.GenerateSecondUV();
        if (m_pFXPMesh?.m_pVertices2 is { } vertices)
            CQ7FXPMesh.Draw(D3DFVF_XYZ | D3DFVF_NORMAL | D3DFVF_TEX2, vertices, m_iNumVertices, m_pIndices, m_iNumIndices);
    }

    public override void Release()
    {
        s_MngFXPMesh.Delete(ref m_pFXPMesh);
        m_pColorVertices = null;
        m_pIndices = null;
        m_iNumIndices = 0;
        m_iNumVertices = 0;
        m_pCollapseUpTo = -1;
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }

    private static void Copy<T>(T[]? source, ref T[]? own)
    {
        own = source == null ? null : FxMath.Sized(own, source.Length);
        source.AsSpan().CopyTo(own);
    }
}
