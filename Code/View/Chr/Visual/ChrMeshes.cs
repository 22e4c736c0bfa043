using System.Buffers;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Velquor.View;

/// <summary>Makes the engine's meshes of skins and plugs.</summary>
internal static class ChrMeshes
{
    private const int MostNarrowVertices = 65000;
    private const float FarthestVertex = 1e6f;

    /// <summary>A skin in its bind pose, with a vertex for each pair of position and texture place; null for an empty one.</summary>
    public static Mesh? Skinned(CQ7Skin? skin, Matrix4x4[] bindPoses)
    {
        if (skin is not { m_nFC: > 0, m_pSkinVertices: { Length: > 0 } bound, m_pVertices: { } plain, m_pwVtxIndices: { } corners })
            return null;
        var known = new Dictionary<int, int>(bound.Length);
        var indices = new int[skin.m_nFC * 3];
        List<Vector3> positions = new(bound.Length), normals = new(bound.Length);
        List<Vector2> uvs = new(bound.Length);
        List<byte> counts = new(bound.Length);
        List<BoneWeight> weights = new(bound.Length);
        for (var corner = 0; corner < indices.Length; corner++)
        {
            var v = corners[corner] < bound.Length ? corners[corner] : 0;
            ref var index = ref CollectionsMarshal.GetValueRefOrAddDefault(known, v << 16 | (skin.m_pwUVsIndices?[corner] ?? 0), out var seen);
            if (!seen)
            {
                index = positions.Count;
                var (u, w) = skin.CornerPair(corner);
                positions.Add(new Vector3(bound[v].vOrigin.x, bound[v].vOrigin.y, bound[v].vOrigin.z));
                normals.Add(new Vector3(plain[v].nx, plain[v].ny, plain[v].nz));
                uvs.Add(new Vector2(u, w));
                counts.Add(AddWeights(bound[v], bindPoses.Length, weights));
            }
            indices[corner] = index;
        }

        var mesh = new Mesh { BindPoses = bindPoses };
        Set(mesh, CollectionsMarshal.AsSpan(positions), CollectionsMarshal.AsSpan(normals), CollectionsMarshal.AsSpan(uvs), indices);
        mesh.SetWeights(CollectionsMarshal.AsSpan(counts), CollectionsMarshal.AsSpan(weights));
        return mesh;
    }

    /// <summary>Fills a mesh with an instance at its level of detail. Data that makes no sense leaves it empty.</summary>
    public static void Fill(Mesh mesh, CQ7PMeshInstance instance)
    {
        mesh.Clear();
        if (instance.GetVertices() is not { } vertices || instance.GetIndices() is not { } all)
            return;
        var corners = all.AsSpan(0, Math.Clamp(instance.GetNumIndices(), 0, all.Length) / 3 * 3);
        if (corners.IsEmpty || !IsSound(vertices, corners))
            return;

        // The level of detail changes while the game runs, so nothing is left behind.
        var count = vertices.Length;
        var vectors = ArrayPool<Vector3>.Shared.Rent(count * 2);
        var uvs = ArrayPool<Vector2>.Shared.Rent(count);
        var indices = ArrayPool<int>.Shared.Rent(corners.Length);
        for (var i = 0; i < count; i++)
        {
            ref readonly var v = ref vertices[i];
            (vectors[i], vectors[count + i], uvs[i]) = (new Vector3(v.x, v.y, v.z), new Vector3(v.nx, v.ny, v.nz), new Vector2(v.tu, v.tv));
        }
        for (var i = 0; i < corners.Length; i++)
            indices[i] = corners[i];
        Set(mesh, vectors.AsSpan(0, count), vectors.AsSpan(count, count), uvs.AsSpan(0, count), indices.AsSpan(0, corners.Length));
        ArrayPool<Vector3>.Shared.Return(vectors);
        ArrayPool<Vector2>.Shared.Return(uvs);
        ArrayPool<int>.Shared.Return(indices);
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
        var shares = vertex.nAffect > 1 ? vertex.pfWeights ?? [] : [];
        var sum = 0f;
        foreach (var share in shares)
            sum += share > 0 ? share : 0;
        if (joints.Length == 0 || sum is not (> 0 and < float.PositiveInfinity))
        {
            weights.Add(new BoneWeight(joints.Length > 0 ? Clamp(joints[0], bones) : 0, 1));
            return 1;
        }
        var first = weights.Count;
        for (var i = 0; i < Math.Min(joints.Length, shares.Length); i++)
        {
            if (shares[i] > 0)
                weights.Add(new BoneWeight(Clamp(joints[i], bones), shares[i] / sum));
        }
        CollectionsMarshal.AsSpan(weights)[first..].Sort(static (a, b) => b.Weight.CompareTo(a.Weight));
        CollectionsMarshal.SetCount(weights, Math.Min(weights.Count, first + byte.MaxValue));
        return (byte)(weights.Count - first);
    }

    private static int Clamp(int joint, int count) => (uint)joint < (uint)count ? joint : 0;
}
