/*
 * Holds a progressive mesh of coloured vertices and draws it in batches of triangles. Load lets
 * the base class read plain vertices, converts them and drops the plain array; bounds, colour and
 * drawing then work from m_pColorVertices. Draw is static and generic, so that CQ7FXPMeshInstance
 * can send its own vertices and indices through the same batching.
 */
namespace Velquor.Core;

/// <summary>A progressive mesh whose vertices have a colour in place of a normal, so that an effect can fade it.</summary>
public sealed class CQ7FXPMesh : CQ7PMesh
{
    private const int TrianglesPerBatch = 1000, FewestIndices = 4;

    public __VertexXyzColorT1[]? m_pColorVertices;

    public __VertexXyzColorT1[]? GetColorVertices() => m_pColorVertices;

    public override int Create(int maxVertices, int maxIndices)
    {
        m_pColorVertices = maxVertices > 0 ? new __VertexXyzColorT1[maxVertices] : null;
        return base.Create(maxVertices, maxIndices);
    }

    /// <summary>Reads the file of a progressive mesh, with its checks, and drops the normals.</summary>
    public override bool Load(FileReader reader)
    {
        DebugUtils.__ASSERT(m_pLODCtrlValues == null, "Invalid Level of detail control value");
        if (!base.Load(reader))
            return false;
        m_pColorVertices = m_pVertices == null ? null : Array.ConvertAll(m_pVertices, plain =>
            new __VertexXyzColorT1 { x = plain.x, y = plain.y, z = plain.z, color = FxMath.White, tu = plain.tu, tv = plain.tv });
        m_pVertices = null;
        // FindMinMax reads the coloured vertices, so it has to follow the conversion.
        FindMinMax();
        return true;
    }

    public override void FindMinMax()
    {
        var bounds = MeshBounds.Of(Array.ConvertAll(m_pColorVertices ?? [], vertex => vertex.Position()));
        m_vMin = bounds.Min;
        m_vMax = bounds.Max;
        m_fRadius = bounds.Radius;
    }

    public void SetColor(uint color)
    {
        // A null array gives an empty span, so a mesh without vertices is left alone.
        foreach (ref var vertex in m_pColorVertices.AsSpan())
            vertex.color = color;
    }

    public void Render() => Draw(My3D.FVF_XYZCOLORT1, m_pColorVertices, m_iMaxNumVertices, m_pIndices, m_iMaxNumIndices);

    /// <summary>Becomes a copy of another mesh.</summary>
    public CQ7FXPMesh Assign(CQ7FXPMesh other)
    {
        // Without this check, Release would run on the very mesh that is to be copied.
        if (other == this)
            return this;
        Release();
        FileNameSet(other.m_szFileName);
        // The vertex array made here is replaced below by a copy of the other's, so that colouring
        // one mesh does not change the other.
        Create(other.m_iMaxNumVertices, other.m_iMaxNumIndices);
        (m_iMinNumVertices, m_iMinNumIndices) = (other.m_iMinNumVertices, other.m_iMinNumIndices);
        m_vMin = other.m_vMin;
        m_vMax = other.m_vMax;
        m_fRadius = other.m_fRadius;
        (m_pColorVertices, m_pIndices) = (other.m_pColorVertices?.ToArray(), other.m_pIndices?.ToArray());
        (m_iNumCollapses, m_pCollapses) = (other.m_iNumCollapses, other.m_pCollapses?.ToArray());
        (m_iTotalIndexChanges, m_pAllIndexChanges) = (other.m_iTotalIndexChanges, other.m_pAllIndexChanges?.ToArray());
        (m_iLODCtrlValueCount, m_pLODCtrlValues) = (other.m_iLODCtrlValueCount, other.m_pLODCtrlValues?.ToArray());
        return this;
    }

    internal static void Draw<T>(uint format, T[]? vertices, int vertexCount, ushort[]? indices, int indexCount) where T : IQ7Vertex
    {
        s_lpD3DDev?.SetFVF(format);
        // Three indices or fewer draw nothing, though the vertex format is already set by then.
        if (indexCount < FewestIndices)
            return;
        // Indices beyond a multiple of three are left out. 2500 triangles go as 1000, 1000 and
        // 500, from indices 0, 3000 and 6000. Each batch is given the full vertex count, as its
        // indices may point anywhere in the array.
        for (int first = 0, triangles = indexCount / 3; first < triangles; first += TrianglesPerBatch)
        {
            var batch = Math.Min(triangles - first, TrianglesPerBatch);
            CQ7FXView.DrawIndexedPrimitiveUP_At(s_lpD3DDev, D3D9.D3DPT_TRIANGLELIST, 0, vertexCount, batch, indices, 3 * first, vertices);
        }
    }
}
