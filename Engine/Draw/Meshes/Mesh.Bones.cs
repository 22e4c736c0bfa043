using System.Runtime.InteropServices;

namespace Ombra;

// What bones need to move the mesh.
public sealed partial class Mesh
{
    /// <summary>The most bones of one mesh; weights of later ones are left out.</summary>
    public const int MostBones = 256;

    private const int WeightsDrawn = 4;

    private Matrix4x4[] bindPoses = [];
    private bool weightsFresh;

    /// <summary>For each bone, from the mesh to that bone at rest. To change one, set the array again.</summary>
    public Matrix4x4[] BindPoses
    {
        get => bindPoses;
        set
        {
            bindPoses = value;
            weightsFresh = Weights.Counts.Length > 0;
            PoseKey = KeyOf(value);
        }
    }

    /// <summary>The same for meshes with equal bind poses, which can then share the matrices of a skeleton.</summary>
    internal ulong PoseKey { get; private set; }

    /// <summary>For each vertex the number of its weights, and all weights in a row.</summary>
    internal (byte[] Counts, BoneWeight[] Weights) Weights { get; private set; } = ([], []);

    internal bool Skinned => bindPoses.Length > 0 && Weights.Counts.Length >= VertexCount;

    /// <summary>
    /// For each vertex the number of its weights (up to 255), and all weights in a row. The strongest count, as many as
    /// <see cref="Graphics.SkinWeights"/> says; a vertex without any follows the first bone.
    /// </summary>
    public void SetWeights(ReadOnlySpan<byte> counts, ReadOnlySpan<BoneWeight> weights)
    {
        Weights = (Copy(counts, Weights.Counts), Copy(weights, Weights.Weights));
        weightsFresh = true;
    }

    private void PackWeights()
    {
        weightsFresh = false;
        var (counts, all) = Weights;
        var numbers = streams[BoneNumbers].Room<Color32>(counts.Length);
        var shares = streams[BoneShares].Room<Vector4>(counts.Length);
        Span<BoneWeight> best = stackalloc BoneWeight[WeightsDrawn];
        for (int vertex = 0, at = 0; vertex < counts.Length; vertex++)
        {
            var count = Math.Min(counts[vertex], all.Length - at);
            FindStrongest(all.AsSpan(at, count), best);
            at += count;
            numbers[vertex] = new Color32((byte)best[0].Bone, (byte)best[1].Bone, (byte)best[2].Bone, (byte)best[3].Bone);
            shares[vertex] = best[0].Weight > 0 ? new Vector4(best[0].Weight, best[1].Weight, best[2].Weight, best[3].Weight) : Vector4.UnitX;
        }
    }

    private void FindStrongest(ReadOnlySpan<BoneWeight> weights, Span<BoneWeight> best)
    {
        best.Clear();
        foreach (var weight in weights)
        {
            if ((uint)weight.Bone >= (uint)Math.Min(bindPoses.Length, MostBones))
                continue;
            var next = weight;
            foreach (ref var place in best)
                if (next.Weight > place.Weight)
                    (place, next) = (next, place);
        }
    }

    // FNV-1a over words.
    private static ulong KeyOf(ReadOnlySpan<Matrix4x4> poses)
    {
        var key = 14695981039346656037;
        foreach (var word in MemoryMarshal.Cast<Matrix4x4, uint>(poses))
            key = BitOperations.RotateLeft((key ^ word) * 1099511628211, 17);
        return key;
    }

    private static T[] Copy<T>(ReadOnlySpan<T> from, T[] into)
    {
        if (into.Length != from.Length)
            into = new T[from.Length];
        from.CopyTo(into);
        return into;
    }
}
