namespace Velquor.Core;

/// <summary>One user's level of detail of a shared <see cref="CQ7PMesh"/>. The host draws the first so many vertices and indices.</summary>
public class CQ7PMeshInstance : PMeshLevel
{
    public CQ7PMesh? m_pPMesh;

    public CQ7PMeshInstance()
    {
    }

    /// <inheritdoc cref="CreateImpl"/>
    public CQ7PMeshInstance(CQ7PMesh? mesh) => CreateImpl(mesh);

    public CQ7PMeshInstance(string fileName) => Create(fileName);

    protected override CQ7PMesh? SharedMesh => m_pPMesh;

    public CQ7PMesh? GetMesh() => m_pPMesh;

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
        m_pIndices = mesh.m_pIndices;
        StartCoarsest(mesh);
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
}
