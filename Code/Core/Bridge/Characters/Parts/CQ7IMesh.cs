/*
 * Holds a triangle mesh with two index lists that run side by side, one into the positions with
 * their normals and one into the texture pairs. Load checks the file's counts, has Create make the
 * arrays, fills them, and measures the bounds. BuildVertexList and BuildVertexListTwoUV join both
 * lists into one flat vertex for each corner, written to static buffers that all meshes share, and
 * TickForShadow keeps the result in a field. The counts tell whether the arrays are there, so
 * DropArrays clears both together.
 */
using System.Numerics;

namespace Velquor.Core;

/// <summary>A mesh whose corners name their position and their texture pair apart.</summary>
public class CQ7IMesh : CQ7BaseFileAccess
{
    /// <summary>
    /// The size of the shared buffers in vertices, three to a triangle. It limits the flat lists
    /// only, not the mesh itself.
    /// </summary>
    public const int MAX_IMESH_BUFFER = 10000;

    private const int ManyFaces = 32768;
    /// <summary>
    /// Six floats: the position and the normal.
    /// </summary>
    private const int VertexBytes = 24;
    private const int FaceBytes = 6;
    private const int PairBytes = 8;

    private static __VertexT1[]? s_Vertices;
    private static __VertexT2[]? s_Vertices2;

    /// <summary>The numbers of triangles, positions and texture pairs.</summary>
    public int m_nFC, m_nVC, m_nUVC;

    /// <summary>
    /// Three entries for each triangle. Entry i here and entry i of m_pwUVsIndices describe the
    /// same corner.
    /// </summary>
    public ushort[]? m_pwVtxIndices;
    public ushort[]? m_pwUVsIndices;
    /// <summary>
    /// Pair n has its u at 2n and its v at 2n + 1.
    /// </summary>
    public float[]? m_pfUVs;
    public __Vector3 m_vMin, m_vMax;
    public __VertexXyzNormal[]? m_pVertices;

    /// <summary>The list that <see cref="TickForShadow"/> built last; all meshes share it.</summary>
    public __VertexT1[]? m_pVertexT1;

    /// <inheritdoc cref="m_pVertexT1"/>
    public __VertexT2[]? m_pVertexT2;

    public CQ7IMesh() => m_dwType |= My3D.OBJ_MESH_INDEXED;

    public __Vector3 Min() => m_vMin;

    public __Vector3 Max() => m_vMax;

    public int FaceCount() => m_nFC;

    public int VertexCount() => m_nVC;

    public __VertexXyzNormal[]? Vertices() => m_pVertices;

    public ushort[]? VertexInices() => m_pwVtxIndices;

    public int UVCount() => m_nUVC;

    public float[]? UVs() => m_pfUVs;

    public ushort[]? UVIndices() => m_pwUVsIndices;

    /// <summary>The number of triangles, whatever the name says.</summary>
    public int GetVertexCount() => m_nFC;

    /// <summary>Makes the arrays; false without faces or positions.</summary>
    public virtual bool Create(int faces, int positions, int pairs)
    {
        if (faces < 1 || positions < 1)
            return false;
        // Emptying the mesh first also sets m_nUVC to 0, so a new mesh without pairs does not keep
        // the former count.
        if (m_nFC > 0)
            Release();
        // Only a warning; the arrays are made all the same.
        if (faces > ManyFaces)
            Log.warn("CQ7IMesh::Create - Too many faces. (more than 32768) ({})", m_szFileName);
        (m_nFC, m_nVC) = (faces, positions);
        m_pVertices = new __VertexXyzNormal[positions];
        m_pwVtxIndices = new ushort[faces * 3];
        if (pairs > 0)
        {
            m_nUVC = pairs;
            m_pfUVs = new float[pairs * 2];
            m_pwUVsIndices = new ushort[faces * 3];
        }
        return true;
    }

    /// <summary>Reads the mesh. Throws when the file cannot hold it, or a corner names what is not there.</summary>
    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        reader.Read(out int faces);
        reader.Read(out int positions);
        reader.Read(out int pairs);
        // A mesh without faces or positions is a valid file: it loads as an empty mesh and reports
        // success.
        if (faces < 1 || positions < 1)
        {
            Release();
            return true;
        }
        // The sums are done in long, since a count of 100,000,000 positions would overflow an int.
        // Two faces with 4 positions and 4 pairs need 96 + 12 + 32 + 12 = 152 bytes. Checking this
        // before Create keeps a bad count from allocating huge arrays.
        var pairBytes = pairs > 0 ? (long)pairs * PairBytes + (long)faces * FaceBytes : 0;
        if ((long)positions * VertexBytes + (long)faces * FaceBytes + pairBytes > reader.Remaining)
            throw new Q7RuntimeError("CQ7IMesh: counts exceed the file");

        Create(faces, positions, pairs);
        reader.ReadVertexXyzNormal(m_pVertices!, positions);
        ReadCorners(reader, m_pwVtxIndices!, positions);
        if (pairs > 0)
        {
            reader.ReadFloats(m_pfUVs!, pairs * 2);
            ReadCorners(reader, m_pwUVsIndices!, pairs);
        }
        FindMinMax();
        return true;
    }

    /// <summary>
    /// Create does not call this, so whoever fills a created mesh by hand has to call it to get
    /// bounds. Without positions both corners are zero.
    /// </summary>
    public void FindMinMax()
    {
        m_vMin = m_vMax = default;
        if (m_pVertices is not { Length: > 0 })
            return;
        // Starting from the opposite extremes lets the first vertex set both bounds.
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (ref readonly var vertex in m_pVertices.AsSpan())
        {
            var position = new Vector3(vertex.x, vertex.y, vertex.z);
            (min, max) = (Vector3.Min(min, position), Vector3.Max(max, position));
        }
        (m_vMin, m_vMax) = (new __Vector3(min), new __Vector3(max));
    }

    /// <summary>One vertex for each corner, in a buffer that the next call of any mesh overwrites; null when it does not fit.</summary>
    public __VertexT1[]? BuildVertexList()
    {
        if (!FitsBuffer())
            return null;
        // The buffer keeps its full length of 10000, so only the first m_nFC * 3 entries belong to
        // this mesh.
        var list = s_Vertices ??= new __VertexT1[MAX_IMESH_BUFFER];
        for (var i = 0; i < m_nFC * 3; i++)
        {
            // A corner with position 2 and pair 7 takes vertex 2 and the floats 14 and 15. Corners
            // that share a position may differ in their pair, so each gets its own vertex.
            ref readonly var p = ref m_pVertices![m_pwVtxIndices![i]];
            var (u, v) = CornerPair(i);
            list[i].Set(p.x, p.y, p.z, p.nx, p.ny, p.nz, u, v);
        }
        return list;
    }

    /// <summary>As <see cref="BuildVertexList"/>, with the texture pair twice.</summary>
    public __VertexT2[]? BuildVertexListTwoUV()
    {
        if (!FitsBuffer())
            return null;
        // A buffer of its own, so a list from BuildVertexList outlives this call.
        var list = s_Vertices2 ??= new __VertexT2[MAX_IMESH_BUFFER];
        for (var i = 0; i < m_nFC * 3; i++)
        {
            ref readonly var p = ref m_pVertices![m_pwVtxIndices![i]];
            var (u, v) = CornerPair(i);
            list[i].Set(p.x, p.y, p.z, p.nx, p.ny, p.nz, u, v, u, v);
        }
        return list;
    }

    /// <summary>The texture pair of a corner; (0, 0) in a mesh without pairs.</summary>
    public (float U, float V) CornerPair(int corner)
    {
        if (m_nUVC < 1)
            return (0, 0);
        var pair = m_pwUVsIndices![corner] * 2;
        return (m_pfUVs![pair], m_pfUVs[pair + 1]);
    }

    /// <summary>
    /// Clears both lists first, so at most one is set afterwards, and neither is without a device,
    /// without faces or when the mesh does not fit.
    /// </summary>
    public void TickForShadow(bool bUseTwoUV)
    {
        m_pVertexT1 = null;
        m_pVertexT2 = null;
        if (s_lpD3DDev == null || m_nFC < 1)
            return;
        if (bUseTwoUV)
            m_pVertexT2 = BuildVertexListTwoUV();
        else
            m_pVertexT1 = BuildVertexList();
    }

    /// <summary>Records nothing: the host draws the mesh from its arrays.</summary>
    public void Render(bool bUseTwoUV)
    {
    }

    public override void Release()
    {
        base.Release();
        DropArrays();
        m_vMin = m_vMax = default;
    }

    public override void Dispose()
    {
        DropArrays();
        base.Dispose();
    }

    /// <summary>
    /// Rejects any index from count up: with 4 positions, 4 to 65535 throw. Above 65535 entries
    /// every ushort is in range, and the cast of count would wrap, so the test is left out.
    /// </summary>
    private static void ReadCorners(FileReader reader, ushort[] corners, int count)
    {
        reader.ReadUInt16s(corners, corners.Length);
        if (count <= ushort.MaxValue && corners.AsSpan().ContainsAnyInRange((ushort)count, ushort.MaxValue))
            throw new Q7RuntimeError("CQ7IMesh: a corner lies outside the mesh");
    }

    private bool FitsBuffer()
    {
        // 10000 / 3 is 3333 in whole numbers, so 3332 triangles, or 9996 corners, are the most
        // that fit. An empty mesh passes the assertion but still gives false.
        var fits = m_nFC < MAX_IMESH_BUFFER / 3;
        DebugUtils.__ASSERT(fits, "Vertex Buffer Overflow");
        return fits && m_nFC > 0;
    }

    private void DropArrays()
    {
        m_nFC = m_nVC = m_nUVC = 0;
        m_pVertices = null;
        m_pwVtxIndices = m_pwUVsIndices = null;
        m_pfUVs = null;
    }
}
