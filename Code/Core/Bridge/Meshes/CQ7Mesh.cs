namespace Velquor.Core;

/// <summary>A plain mesh with one level of detail.</summary>
public sealed class CQ7Mesh : CQ7BaseFileAccess
{
    public __VertexT1[]? m_pVertices;
    public ushort[]? m_psnIndices;
    public int m_nVC;
    public int m_nIC;
    public __Vector3 m_vMin;
    public __Vector3 m_vMax;

    public CQ7Mesh() => m_dwType |= My3D.OBJ_MESH;

    public __Vector3 Min() => m_vMin;

    public __Vector3 Max() => m_vMax;

    public int VertexCount() => m_nVC;

    public __VertexT1[]? Vertices() => m_pVertices;

    public int IndexCount() => m_nIC;

    public ushort[]? Indices() => m_psnIndices;

    /// <summary>Makes new arrays; a count of 0 leaves that array as it is.</summary>
    public void Create(int vertexCount, int indexCount)
    {
        if (vertexCount > MeshIndices.Many)
            Log.warn("CQ7Mesh::Create - Too many vertices. (more than 32768) ({})", m_szFileName);
        if (indexCount > MeshIndices.Many)
            Log.warn("CQ7Mesh::Create - Too many indices. (more than 32768) ({})", m_szFileName);
        if (vertexCount > 0)
        {
            ReleaseVertices();
            (m_pVertices, m_nVC) = (new __VertexT1[vertexCount], vertexCount);
        }
        if (indexCount > 0)
            (m_psnIndices, m_nIC) = (new ushort[indexCount], indexCount);
    }

    public void ReleaseVertices()
    {
        m_pVertices = null;
        m_nVC = 0;
        m_vMin = default;
        m_vMax = default;
    }

    public void ReleaseIndices() => (m_psnIndices, m_nIC) = (null, 0);

    /// <summary>Reads a plain mesh file, which has no object header.</summary>
    public override bool Load(FileReader reader)
    {
        if (m_pVertices != null || m_psnIndices != null)
            Release();
        Create(reader.ReadCount(CQ7PMesh.SIZEOF_VERTEXT1, "vertices"), 0);
        reader.ReadRecords(m_pVertices.AsSpan());
        FindMinMax();
        Create(0, reader.ReadCount(sizeof(ushort), "indices"));
        reader.ReadRecords(m_psnIndices.AsSpan());
        MeshIndices.Check(m_psnIndices, m_nVC);
        return true;
    }

    public void FindMinMax() => (m_vMin, m_vMax) = MeshBounds.Of(m_pVertices);

    /// <summary>Becomes a box of 36 vertices without indices, the whole texture on each face.</summary>
    public void Create_Cube(__Vector3 min, __Vector3 max)
    {
        // Bit 0 of a corner picks the larger x, bit 1 y, bit 2 z.
        ReadOnlySpan<byte> faceCorners = [2, 3, 1, 0, 3, 7, 5, 1, 7, 6, 4, 5, 6, 2, 0, 4, 6, 7, 3, 2, 0, 1, 5, 4];
        ReadOnlySpan<__Vector3> normals = [new(0, 0, -1), new(1, 0, 0), new(0, 0, 1), new(-1, 0, 0), new(0, 1, 0), new(0, -1, 0)];
        ReadOnlySpan<byte> quad = [0, 1, 2, 0, 2, 3];
        ReleaseIndices();
        Create(normals.Length * quad.Length, 0);
        for (var i = 0; i < m_nVC; i++)
        {
            int face = i / quad.Length, place = quad[i % quad.Length], corner = faceCorners[4 * face + place];
            m_pVertices![i].Set(
                (corner & 1) == 0 ? min.x : max.x, (corner & 2) == 0 ? min.y : max.y, (corner & 4) == 0 ? min.z : max.z,
                normals[face].x, normals[face].y, normals[face].z, place is 1 or 2 ? 1 : 0, place >= 2 ? 1 : 0);
        }
        FindMinMax();
    }

    /// <summary>Becomes a copy of a progressive mesh at full detail; false when that has no triangles.</summary>
    public bool Import(CQ7PMesh? source)
    {
        if (source == null || source.m_iMaxNumIndices <= 0)
            return false;
        Release();
        var detail = new CQ7PMeshInstance(source); // only borrows the mesh, so it is never released
        detail.SetLODByNumVertices(source.m_iMaxNumVertices);
        Create(detail.m_iNumVertices, detail.m_iNumIndices);
        source.m_pVertices.AsSpan(0, m_nVC).CopyTo(m_pVertices);
        detail.m_pIndices.AsSpan(0, m_nIC).CopyTo(m_psnIndices);
        m_szName = source.m_szName;
        FindMinMax();
        return true;
    }

    public override void Release()
    {
        ReleaseVertices();
        ReleaseIndices();
        base.Release();
    }

    public override void Dispose()
    {
        ReleaseVertices();
        ReleaseIndices();
        base.Dispose();
    }
}
