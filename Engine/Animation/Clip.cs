using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>An animation: how the nodes of a tree move, turn and grow over time.</summary>
public sealed class Clip : Record
{
    public List<ClipTrack> Tracks = [];

    /// <summary>Keys a second of all tracks.</summary>
    public float Rate = 30;

    /// <summary>Seconds from the first key to the last.</summary>
    public float Length => Math.Max(0, Tracks.Select(static t => t.Keys).DefaultIfEmpty().Max() - 1) / Rate;

    /// <summary>Puts the tree below a node as it is at a time. What it lacks is left out.</summary>
    public void Sample(Entity root, float seconds)
    {
        float key = Math.Max(0, seconds * Rate);
        foreach (var track in Tracks)
        {
            Entity? node = root;
            foreach (string name in track.Path) node = node?.Child(name);
            if (node is null) continue;
            if (Between<Vector3>(track.Positions, key) is var (fromPlace, toPlace, placeShare)) node.LocalPosition = Vector3.Lerp(fromPlace, toPlace, placeShare);
            if (Between<Quaternion>(track.Rotations, key) is var (fromTurn, toTurn, turnShare)) node.LocalRotation = Quaternion.Slerp(fromTurn, toTurn, turnShare);
            if (Between<Vector3>(track.Scales, key) is var (fromScale, toScale, scaleShare)) node.LocalScale = Vector3.Lerp(fromScale, toScale, scaleShare);
        }
    }

    // The keys around a time, and how far it lies between them; none without keys.
    private static (T, T, float)? Between<T>(float[] numbers, float key) where T : struct
    {
        var keys = MemoryMarshal.Cast<float, T>(numbers);
        if (keys.IsEmpty) return null;
        int first = Math.Min((int)key, keys.Length - 1);
        return (keys[first], keys[Math.Min(first + 1, keys.Length - 1)], Math.Min(key - first, 1));
    }
}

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
}
