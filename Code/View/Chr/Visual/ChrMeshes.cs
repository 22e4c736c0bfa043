/*
 * Builds engine meshes from the game's vertex data in two ways. Skinned joins each triangle
 * corner's position and texture place into one vertex, gathers all streams in the static lists
 * below and uploads them to a new mesh. Fill rewrites a mesh that the caller owns from an
 * instance's current vertices and indices, by way of pooled arrays, after IsSound has accepted
 * them. Both end in Set, which picks the index width and computes the box. The static lists hold
 * one skin at a time, so calls of Skinned must not overlap.
 */
using System.Buffers;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Velquor.View;

/// <summary>Makes the engine's meshes of skins and plugs.</summary>
internal static class ChrMeshes
{
    /// <summary>
    /// Compared with the vertex count in Set: 65000 vertices still get narrow indices, 65001 get
    /// wide ones.
    /// </summary>
    private const int MostNarrowVertices = 65000;
    private const float FarthestVertex = 1e6f;

    // A skin's mesh is put together in these. A crowd brings hundreds of skins at once.
    private static readonly Dictionary<int, int> s_known = [];
    private static readonly List<int> s_indices = [];
    private static readonly List<Vector3> s_positions = [], s_normals = [];
    private static readonly List<Vector2> s_uvs = [];
    /// <summary>
    /// Has one entry for each vertex: how many entries of s_weights, taken in order, belong to it.
    /// </summary>
    private static readonly List<byte> s_counts = [];
    private static readonly List<BoneWeight> s_weights = [];

    /// <summary>A skin in its bind pose, with a vertex for each pair of position and texture place; null for an empty one.</summary>
    public static Mesh? Skinned(CQ7Skin? skin, Matrix4x4[] bindPoses)
    {
        if (skin is not { m_nFC: > 0, m_pSkinVertices: { Length: > 0 } bound, m_pVertices: { } plain, m_pwVtxIndices: { } corners })
            return null;
        ClearScratch();
        for (var corner = 0; corner < skin.m_nFC * 3; corner++)
        {
            // A corner that points past the bound vertices falls back to vertex 0, so the number
            // of triangles stays as it was.
            var v = corners[corner] < bound.Length ? corners[corner] : 0;
            // The key packs both numbers: vertex 3 with texture place 5 gives 3 * 65536 + 5 =
            // 196613. Without texture indices the place is 0, so each vertex is made once.
            ref var index = ref CollectionsMarshal.GetValueRefOrAddDefault(s_known, v << 16 | (skin.m_pwUVsIndices?[corner] ?? 0), out var seen);
            if (!seen)
            {
                // The new vertex's number is the count before it is added. Each list but the
                // weights must grow by exactly one here, or the numbers no longer fit the data.
                index = s_positions.Count;
                var (u, w) = skin.CornerPair(corner);
                s_positions.Add(new Vector3(bound[v].vOrigin.x, bound[v].vOrigin.y, bound[v].vOrigin.z));
                s_normals.Add(new Vector3(plain[v].nx, plain[v].ny, plain[v].nz));
                s_uvs.Add(new Vector2(u, w));
                s_counts.Add(AddWeights(bound[v], bindPoses.Length, s_weights));
            }
            s_indices.Add(index);
        }

        var mesh = new Mesh { BindPoses = bindPoses };
        Set(mesh, SpanOf(s_positions), SpanOf(s_normals), SpanOf(s_uvs), SpanOf(s_indices));
        mesh.SetWeights(SpanOf(s_counts), SpanOf(s_weights));
        return mesh;
    }

    /// <summary>Fills a mesh with an instance at its level of detail. Data that makes no sense leaves it empty.</summary>
    public static void Fill(Mesh mesh, CQ7PMeshInstance instance)
    {
        // Cleared before the checks, so that each early return leaves an empty mesh and not the
        // former level of detail.
        mesh.Clear();
        if (instance.GetVertices() is not { } vertices || instance.GetIndices() is not { } all)
            return;
        // Cut to what the array holds and then to whole triangles: 10 indices asked of an array of
        // 8 give 8 / 3 * 3 = 6.
        var corners = all.AsSpan(0, Math.Clamp(instance.GetNumIndices(), 0, all.Length) / 3 * 3);
        if (corners.IsEmpty || !IsSound(vertices, corners))
            return;

        // The level of detail changes while the game runs, so nothing is left behind.
        var count = vertices.Length;
        // One array serves for both: positions fill the first half, and the normal of vertex i
        // lies at count + i. Rented arrays can be longer than asked for, so Set gets slices of the
        // exact length.
        var vectors = ArrayPool<Vector3>.Shared.Rent(count * 2);
        var uvs = ArrayPool<Vector2>.Shared.Rent(count);
        var indices = ArrayPool<int>.Shared.Rent(corners.Length);
        for (var i = 0; i < count; i++)
        {
            ref readonly var v = ref vertices[i];
            vectors[i] = new Vector3(v.x, v.y, v.z);
            vectors[count + i] = new Vector3(v.nx, v.ny, v.nz);
            uvs[i] = new Vector2(v.tu, v.tv);
        }
        for (var i = 0; i < corners.Length; i++)
            indices[i] = corners[i];
        Set(mesh, vectors.AsSpan(0, count), vectors.AsSpan(count, count), uvs.AsSpan(0, count), indices.AsSpan(0, corners.Length));
        ArrayPool<Vector3>.Shared.Return(vectors);
        ArrayPool<Vector2>.Shared.Return(uvs);
        ArrayPool<int>.Shared.Return(indices);
    }

    private static Span<T> SpanOf<T>(List<T> list) => CollectionsMarshal.AsSpan(list);

    /// <summary>
    /// Clearing keeps the lists' capacity, so later skins seldom allocate. Vertex numbers start
    /// from s_positions.Count, so all must be emptied together.
    /// </summary>
    private static void ClearScratch()
    {
        s_known.Clear();
        s_indices.Clear();
        s_positions.Clear();
        s_normals.Clear();
        s_uvs.Clear();
        s_counts.Clear();
        s_weights.Clear();
    }

    private static bool IsSound(ReadOnlySpan<__VertexT1> vertices, ReadOnlySpan<ushort> corners)
    {
        foreach (var corner in corners)
        {
            if (corner >= vertices.Length)
                return false;
        }
        foreach (ref readonly var v in vertices)
        {
            // Written as a negated "less or equal" because a comparison with NaN is false; NaN is
            // thus refused like a coordinate beyond the limit.
            if (!Vector3.LessThanOrEqualAll(Vector3.Abs(new Vector3(v.x, v.y, v.z)), new Vector3(FarthestVertex)))
                return false;
        }
        return true;
    }

    private static void Set(Mesh mesh, ReadOnlySpan<Vector3> positions, ReadOnlySpan<Vector3> normals, ReadOnlySpan<Vector2> uvs, Span<int> indices)
    {
        mesh.SetVertices(positions);
        mesh.SetNormals(normals);
        mesh.SetUv(0, uvs);
        mesh.SetIndices(indices, wide: positions.Length > MostNarrowVertices);
        mesh.RecalcBox();
    }

    // Appends a vertex's weights, the largest first and together 1, and gives their number. A joint that is missing counts as the root.
    private static byte AddWeights(in __VertexSkinned vertex, int bones, List<BoneWeight> weights)
    {
        var joints = vertex.nAffect > 0 ? vertex.pnJoints ?? [] : [];
        // A vertex with a single joint gets no shares here, which leads it to the branch that
        // gives that joint the full weight.
        var shares = vertex.nAffect > 1 ? vertex.pfWeights ?? [] : [];
        var sum = 0f;
        foreach (var share in shares)
            sum += share > 0 ? share : 0;
        // Catches shares that add up to zero or overflow to infinity, where the division below
        // would give no usable weights.
        if (joints.Length == 0 || sum is not (> 0 and < float.PositiveInfinity))
        {
            weights.Add(new BoneWeight(joints.Length > 0 ? Clamp(joints[0], bones) : 0, 1));
            return 1;
        }
        var first = weights.Count;
        // Shares of 0.6 and 0.2 have the sum 0.8 and become 0.75 and 0.25. Shares that are not
        // above zero add neither to the sum nor to the list.
        for (var i = 0; i < Math.Min(joints.Length, shares.Length); i++)
        {
            if (shares[i] > 0)
                weights.Add(new BoneWeight(Clamp(joints[i], bones), shares[i] / sum));
        }
        // Sorts only this vertex's own tail of the shared list; the weights before it belong to
        // earlier vertices.
        CollectionsMarshal.AsSpan(weights)[first..].Sort(static (a, b) => b.Weight.CompareTo(a.Weight));
        // The number is returned as a byte, so at most 255 weights stay. As they are sorted by
        // now, the smallest are dropped.
        CollectionsMarshal.SetCount(weights, Math.Min(weights.Count, first + byte.MaxValue));
        return (byte)(weights.Count - first);
    }

    /// <summary>
    /// The cast turns a negative joint into a huge number, so one comparison covers both ends. What
    /// is out of range becomes 0, not the nearest joint.
    /// </summary>
    private static int Clamp(int joint, int count) => (uint)joint < (uint)count ? joint : 0;
}
