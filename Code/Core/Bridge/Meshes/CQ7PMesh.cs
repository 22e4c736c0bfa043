namespace Velquor.Core;

/// <summary>
/// A progressive mesh: its coarsest level and the steps up to full detail. Shared; each user has a <see
/// cref="CQ7PMeshInstance"/>.
/// </summary>
public partial class CQ7PMesh : CQ7BaseFileAccess
{
    public int m_iNumCollapses;
    public int m_iTotalIndexChanges;

    /// <summary>The places in the index list that the steps rewrite, step after step.</summary>
    public int[]? m_pAllIndexChanges;

    /// <summary>The steps from coarse to fine, and one of zeros after them.</summary>
    public __EdgeCollapse[]? m_pCollapses;

    /// <summary>Each level uses the first so many.</summary>
    public __VertexT1[]? m_pVertices;

    /// <summary>The vertices with a second texture pair, once somebody asked for them.</summary>
    public __VertexT2[]? m_pVertices2;

    /// <summary>All triangles, as they read at the coarsest level.</summary>
    public ushort[]? m_pIndices;

    public int m_iMaxNumVertices;
    public int m_iMaxNumIndices;
    public int m_iMinNumVertices;
    public int m_iMinNumIndices;
    public __Vector3 m_vMin;
    public __Vector3 m_vMax;
    public float m_fRadius;
    public int m_iLODCtrlValueCount;

    /// <summary>Ascending by distance.</summary>
    public __LODCtrlValue[]? m_pLODCtrlValues;

    public CQ7PMesh() => m_dwType |= My3D.OBJ_MESH_PROGRESSIVE;

    public __Vector3 Min() => m_vMin;

    public __Vector3 Max() => m_vMax;

    public float Radius() => m_fRadius;

    public int GetMinNumVertices() => m_iMinNumVertices;

    public int GetMaxNumVertices() => m_iMaxNumVertices;

    public int GetMinNumIndices() => m_iMinNumIndices;

    public int GetMaxNumIndices() => m_iMaxNumIndices;

    public __VertexT1[]? GetVertices() => m_pVertices;

    public __VertexT2[]? GetVertices2() => m_pVertices2;

    public ushort[]? GetIndices() => m_pIndices;

    /// <summary>Makes empty arrays for full detail. Always 0.</summary>
    public virtual int Create(int maxVertices, int maxIndices)
    {
        (m_iMaxNumVertices, m_iMaxNumIndices) = (maxVertices, maxIndices);
        m_pVertices = maxVertices > 0 ? new __VertexT1[maxVertices] : null;
        m_pIndices = maxIndices > 0 ? new ushort[maxIndices] : null;
        m_pVertices2 = null;
        return 0;
    }

    /// <summary>Makes <see cref="m_pVertices2"/>, with each texture pair twice. Always 0.</summary>
    public int GenerateSecondUV()
    {
        m_pVertices2 = m_pVertices == null ? null : Array.ConvertAll(m_pVertices, v =>
        {
            __VertexT2 twice = default;
            twice.Set(v.x, v.y, v.z, v.nx, v.ny, v.nz, v.tu, v.tv, v.tu, v.tv);
            return twice;
        });
        return 0;
    }

    public virtual void FindMinMax()
    {
        var bounds = MeshBounds.Of(m_pVertices);
        m_vMin = bounds.Min;
        m_vMax = bounds.Max;
        m_fRadius = bounds.Radius;
    }

    public override void Release()
    {
        Empty();
        base.Release();
    }

    public override void Dispose()
    {
        Empty();
        base.Dispose();
    }

    private void Empty()
    {
        Create(0, 0);
        m_pAllIndexChanges = null;
        m_pCollapses = null;
        m_pLODCtrlValues = null;
        m_iNumCollapses = m_iTotalIndexChanges = m_iMinNumVertices = m_iMinNumIndices = m_iLODCtrlValueCount = 0;
        FindMinMax();
    }
}
