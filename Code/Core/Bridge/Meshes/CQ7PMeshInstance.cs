namespace Velquor.Core;

/// <summary>One user's level of detail of a shared <see cref="CQ7PMesh"/>. The host draws the first so many vertices and indices.</summary>
public partial class CQ7PMeshInstance : CQ7Base
{
    /// <summary>Its own copy of the index list.</summary>
    public ushort[]? m_pIndices;

    public int m_iNumIndices;
    public int m_iNumVertices;

    /// <summary>How many steps up from the coarsest level it stands; −1 when the mesh has none.</summary>
    public int m_pCollapseUpTo = -1;

    public CQ7PMesh? m_pPMesh;

    public CQ7PMeshInstance()
    {
    }

    /// <inheritdoc cref="CreateImpl"/>
    public CQ7PMeshInstance(CQ7PMesh? mesh) => CreateImpl(mesh);

    public CQ7PMeshInstance(string fileName) => Create(fileName);

    public bool IsLOD() => m_pCollapseUpTo >= 0;

    public int GetNumVertices() => m_iNumVertices;

    public int GetNumIndices() => m_iNumIndices;

    public CQ7PMesh? GetMesh() => m_pPMesh;

    public ushort[]? GetIndices() => m_pIndices;

    public __VertexT1[]? GetVertices() => m_pPMesh?.m_pVertices;

    /// <summary>An index of the level that is shown; 0 outside of it.</summary>
    public int GetIndexByiOrder(int i) => (uint)i < m_iNumIndices ? m_pIndices![i] : 0;

    /// <summary>A position of the level that is shown; zeros outside of it.</summary>
    public __Vector3 GetVertexByIndex(int i) => (uint)i < m_iNumVertices && GetVertices() is { } vertices ? vertices[i].V : default;

    /// <inheritdoc cref="CreateImpl"/>
    public bool Create(CQ7PMesh? mesh) => CreateImpl(mesh);

    /// <summary>Binds the mesh of a file, unless it is bound already.</summary>
    public bool Create(string fileName)
    {
        if (m_pPMesh != null && m_pPMesh.m_szFileName == fileName)
            return true;
        Release();
        return CreateImpl(s_MngPMesh.Get(fileName));
    }

    /// <summary>Binds a mesh at its coarsest level, and takes over the caller's reference to it.</summary>
    public bool CreateImpl(CQ7PMesh? mesh)
    {
        if (mesh == null)
        {
            Release();
            return false;
        }
        m_pPMesh = mesh;
        m_szName = mesh.m_szName;
        m_pIndices = mesh.m_pIndices?.ToArray();
        (m_iNumIndices, m_iNumVertices) = (mesh.m_iMinNumIndices, mesh.m_iMinNumVertices);
        m_pCollapseUpTo = mesh.m_iNumCollapses > 0 ? 0 : -1;
        return true;
    }

    /// <summary>Records nothing: the host draws from the arrays.</summary>
    public void Render()
    {
    }

    /// <inheritdoc cref="Render"/>
    public void PartialRender(int count, ushort[] indices)
    {
    }

    /// <summary>Makes sure that the host finds vertices with two texture pairs.</summary>
    public void RenderTwoUV()
    {
        if (m_pPMesh is { m_pVertices2: null })
            m_pPMesh.GenerateSecondUV();
    }

    public override void Release()
    {
        s_MngPMesh.Delete(ref m_pPMesh);
        (m_pIndices, m_iNumIndices, m_iNumVertices, m_pCollapseUpTo) = (null, 0, 0, -1);
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }
}
