using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>The bones that one camera needs, among the values of the frame: once for each skeleton, however many parts and shadows it has.</summary>
internal sealed class BoneMatrices
{
    /// <summary>Bytes of one bone: three columns.</summary>
    internal const int Size = 48;

    private readonly Dictionary<Skeleton, int> places = [];

    internal void Clear() => places.Clear();

    /// <summary>The place of a renderer's bones.</summary>
    internal int Of(SkinnedRenderer renderer, Mesh mesh)
    {
        ref var place = ref CollectionsMarshal.GetValueRefOrAddDefault(places, new Skeleton(renderer.Bones, mesh.PoseKey), out var known);
        if (known)
            return place;
        var poses = mesh.BindPoses;
        var count = Math.Min(poses.Length, Mesh.MostBones);
        var columns = MemoryMarshal.Cast<byte, Vector4>(FrameValues.Add(count * Size, out place));
        for (var bone = 0; bone < count; bone++)
        {
            var turned = Matrix4x4.Transpose(renderer.Moves(poses, bone));
            columns[3 * bone] = turned.X;
            columns[3 * bone + 1] = turned.Y;
            columns[3 * bone + 2] = turned.Z;
        }
        return place;
    }

    private readonly record struct Skeleton(Entity[] Bones, ulong Poses);
}
