using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>The keys of one node. What has none stays as it is.</summary>
[Stored]
public sealed class ClipTrack
{
    /// <summary>The names down to the node; empty for the root itself.</summary>
    public string[] Path = [];

    /// <summary>Three numbers a key.</summary>
    public float[] Positions = [];

    /// <summary>Four numbers a key.</summary>
    public float[] Rotations = [];

    /// <summary>Three numbers a key.</summary>
    public float[] Scales = [];

    internal int Keys => Math.Max(Math.Max(Positions.Length / 3, Rotations.Length / 4), Scales.Length / 3);

    internal Entity? NodeBelow(Entity root)
    {
        var node = root;
        foreach (var name in Path)
            node = node?.Child(name);
        return node;
    }

    /// <summary>A pose with what this track has at a key in place of its own values.</summary>
    internal NodePose Sample(float key, NodePose pose) => new(
        Between<Vector3>(Positions, key) is var (fromPlace, toPlace, placeShare) ? Vector3.Lerp(fromPlace, toPlace, placeShare) : pose.Position,
        Between<Quaternion>(Rotations, key) is var (fromTurn, toTurn, turnShare) ? Quaternion.Slerp(fromTurn, toTurn, turnShare) : pose.Rotation,
        Between<Vector3>(Scales, key) is var (fromScale, toScale, scaleShare) ? Vector3.Lerp(fromScale, toScale, scaleShare) : pose.Scale);

    // The keys around a time, and how far it lies between them; none without keys.
    private static (T, T, float)? Between<T>(float[] numbers, float key) where T : struct
    {
        var keys = MemoryMarshal.Cast<float, T>(numbers);
        if (keys.IsEmpty)
            return null;
        var first = Math.Clamp((int)key, 0, keys.Length - 1);
        return (keys[first], keys[Math.Min(first + 1, keys.Length - 1)], Math.Min(key - first, 1));
    }
}
