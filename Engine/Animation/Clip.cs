using System.Runtime.CompilerServices;

namespace Ombra;

/// <summary>An animation: how the nodes of a tree move, turn and grow over time.</summary>
public sealed class Clip : Record
{
    public List<ClipTrack> Tracks = [];

    /// <summary>Keys a second of all tracks.</summary>
    public float Rate = 30;

    // For each tree that was sampled, the node of each track.
    private ConditionalWeakTable<Entity, Entity?[]>? bound;

    /// <summary>Seconds from the first key to the last.</summary>
    public float Length
    {
        get
        {
            var keys = 1;
            foreach (var track in Tracks)
                keys = Math.Max(keys, track.Keys);
            return (keys - 1) / Rate;
        }
    }

    /// <summary>Puts the tree below a node as it is at a time. What it lacks is left out; a node is looked up only once.</summary>
    public void Sample(Entity root, float seconds)
    {
        bound ??= [];
        if (!bound.TryGetValue(root, out var nodes) || nodes.Length != Tracks.Count)
            bound.AddOrUpdate(root, nodes = new Entity?[Tracks.Count]);
        var key = KeyAt(seconds);
        for (var i = 0; i < nodes.Length; i++)
        {
            if (!nodes[i])
                nodes[i] = Tracks[i].NodeBelow(root);
            if (nodes[i] is { } node)
                Tracks[i].Sample(key, NodePose.Of(node)).PutOn(node);
        }
    }

    internal float KeyAt(float seconds) => seconds > 0 ? seconds * Rate : 0;
}
