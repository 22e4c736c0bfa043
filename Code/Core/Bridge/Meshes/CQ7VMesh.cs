/*
 * Holds the triangles that rays and segments are tested against, filled from a file by Load or as
 * a box by CreateCube. The queries find each corner by passing its place in the triangle list
 * through GetColIndexByiOrder, so m_nIC decides whether indices or the plain order of positions
 * count. Box and radius are stored results: FindMinMax has to run after the positions change, as
 * Load, CreateCube and Release do.
 */
namespace Velquor.Core;

/// <summary>A collision mesh: bare triangles that are never drawn. Without indices each three positions are a triangle.</summary>
public sealed partial class CQ7VMesh : CQ7BaseFileAccess
{
    public __Vector3[]? m_pVertices;
    public int m_nVC;
    public ushort[]? m_pwIndices;
    public int m_nIC;
    public __Vector3 m_vMin;
    public __Vector3 m_vMax;
    public float m_fRadius;

    public CQ7VMesh() => m_dwType |= My3D.OBJ_MESH_VECTOR3;

    /// <summary>
    /// Two triangles for each of six faces, over the eight corners of CreateCube. The order within
    /// a triangle sets its front: 0, 1, 2 goes along +x, then down −y, which gives a normal of −z.
    /// Swapping two entries would turn the face inwards, and the queries meet front faces only.
    /// </summary>
    private static ReadOnlySpan<ushort> CubeIndices =>
        [0, 1, 2, 0, 2, 3, 1, 4, 7, 1, 7, 2, 4, 5, 6, 4, 6, 7, 5, 0, 3, 5, 3, 6, 5, 4, 1, 5, 1, 0, 3, 2, 7, 3, 7, 6];

    public __Vector3 Min() => m_vMin;

    public __Vector3 Max() => m_vMax;

    public float Radius() => m_fRadius;

    public int VertexCount() => m_nVC;

    public __Vector3[]? Vertices() => m_pVertices;

    public int IndexCount() => m_nIC;

    public ushort[]? Indices() => m_pwIndices;

    public void CreateVertices(int count)
    {
        // A count of 0 or less keeps the present array and count.
        if (count > 0)
            (m_pVertices, m_nVC) = (new __Vector3[count], count);
    }

    public void CreateIndex(int count)
    {
        DebugUtils.__ASSERT(count > 0, "Index count is less than 0");
        if (count > MeshIndices.Many)
            Log.warn("Q7VMesh creation warning ({}) - Too many Indices.", m_szFileName);
        // A negative count becomes 0, which gives an empty array and makes GetColIndexByiOrder
        // fall back to plain order. Too many indices only cause the warning above.
        m_nIC = Math.Max(count, 0);
        m_pwIndices = new ushort[m_nIC];
    }

    /// <summary>Becomes a box whose faces look outwards.</summary>
    public void CreateCube(__Vector3 min, __Vector3 max)
    {
        // Each min must be below its max; swapping them on one axis mirrors the box and turns its
        // faces inwards.
        m_pVertices =
        [
            new(min.x, max.y, min.z), new(max.x, max.y, min.z), new(max.x, min.y, min.z), new(min.x, min.y, min.z),
            new(max.x, max.y, max.z), new(min.x, max.y, max.z), new(min.x, min.y, max.z), new(max.x, min.y, max.z),
        ];
        m_pwIndices = CubeIndices.ToArray();
        (m_nVC, m_nIC) = (m_pVertices.Length, m_pwIndices.Length);
        FindMinMax();
    }

    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        CreateVertices(reader.ReadCount(3 * sizeof(float), "positions"));
        reader.ReadRecords(m_pVertices.AsSpan());
        // A count of 0 skips CreateIndex, which asserts a positive one.
        if (reader.ReadCount(sizeof(ushort), "indices") is > 0 and var indexCount)
        {
            CreateIndex(indexCount);
            reader.ReadRecords(m_pwIndices.AsSpan());
            MeshIndices.Check(m_pwIndices, m_nVC);
        }
        FindMinMax();
        return true;
    }

    public void FindMinMax()
    {
        var bounds = MeshBounds.Of(m_pVertices);
        m_vMin = bounds.Min;
        m_vMax = bounds.Max;
        m_fRadius = bounds.Radius;
    }

    /// <summary>The position that an entry of the triangle list names.</summary>
    public int GetColIndexByiOrder(int i) => m_nIC == 0 ? i : m_pwIndices![i];

    /// <summary>
    /// Takes the number of a position, not a place in the triangle list; convert that with
    /// GetColIndexByiOrder first.
    /// </summary>
    public __Vector3 GetColVertexByIndex(int i) => m_pVertices![i];

    /// <summary>Gives a position; a mesh without any leaves the value as it is.</summary>
    public void PartialGetCollision(int i, ref __Vector3 position)
    {
        if (m_nVC > 0)
            position = m_pVertices![i];
    }

    /// <summary>Draws nothing: a collision mesh is never shown.</summary>
    public void Render(uint colour)
    {
    }

    /// <inheritdoc cref="Render"/>
    public void PartialColRender(int count, int[] indices)
    {
    }

    /// <summary>Empties the mesh; it keeps its file name.</summary>
    public override void Release()
    {
        m_pVertices = null;
        m_nVC = 0;
        m_pwIndices = null;
        m_nIC = 0;
        // Runs after the array is dropped, so that no bounds of the old triangles remain.
        FindMinMax();
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }
}
