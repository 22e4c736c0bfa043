namespace Ombra;

/// <summary>
/// Poses the tree below its entity from two layers of two clips each. The upper layer moves only the nodes of its mask. Time never runs
/// by itself: whoever plays the clips sets it. The nodes of a clip are looked up when it is first used.
/// </summary>
[Order(late: -200)]
public sealed class ClipMixer : Component
{
    /// <summary>The layers.</summary>
    public const int Lower = 0, Upper = 1;

    private readonly Layer[] layers = new Layer[2];
    private readonly List<Node> nodes = [];
    private readonly Dictionary<Entity, Node> nodeOf = [];
    private readonly Dictionary<Clip, Node?[]> tracksOf = [];
    private readonly HashSet<string> mask = new(StringComparer.Ordinal);

    /// <summary>How much the upper layer covers the lower, 0 to 1.</summary>
    public float UpperWeight { get; set; }

    /// <summary>The tree is posed in every frame, between the updates and the late updates.</summary>
    public bool Playing { get; set; }

    /// <summary>Sets what a layer shows: a clip at a time by <paramref name="weight"/>, and by the rest a second one.</summary>
    public void Set(int layer, Clip? clip, float seconds, Clip? blendClip = null, float blendSeconds = 0, float weight = 1) =>
        layers[layer] = new Layer(clip, seconds, blendClip, blendSeconds, Math.Clamp(weight, 0, 1));

    /// <summary>The nodes that the upper layer moves, each by its names from the entity down, joined by "/".</summary>
    public void SetMask(IEnumerable<string> paths)
    {
        mask.Clear();
        mask.UnionWith(paths);
        foreach (var node in nodes)
            node.Masked = mask.Contains(node.Path);
    }

    /// <summary>Poses the tree now, unless the mixer is disabled. Nodes that none of the clips moves stay as they are.</summary>
    public void Evaluate()
    {
        if (!Enabled || !Alive)
            return;
        Mix(layers[Lower], masked: false, 1);
        if (UpperWeight > 0)
            Mix(layers[Upper], masked: true, UpperWeight);
        foreach (var node in nodes)
        {
            if (node.Moved)
                node.Pose.PutOn(node.Entity);
            (node.Moved, node.Pose) = (false, node.Rest);
        }
    }

    protected override void OnLateUpdate()
    {
        if (Playing)
            Evaluate();
    }

    private void Mix(in Layer layer, bool masked, float cover)
    {
        var blends = layer.Weight < 1 && layer.BlendClip;
        Sample(layer.Clip, layer.Seconds, masked, second: false);
        if (blends)
            Sample(layer.BlendClip, layer.BlendSeconds, masked, second: true);
        foreach (var node in nodes)
        {
            if (node.First is null && node.Second is null)
                continue;
            var pose = node.First ?? node.Pose;
            if (blends)
                pose = NodePose.Mix(node.Second ?? node.Pose, pose, layer.Weight);
            node.Pose = NodePose.Mix(node.Pose, pose, cover);
            node.Moved = true;
            node.First = null;
            node.Second = null;
        }
    }

    private void Sample(Clip? clip, float seconds, bool masked, bool second)
    {
        if (!clip)
            return;
        if (!tracksOf.TryGetValue(clip, out var bound) || bound.Length != clip.Tracks.Count)
            tracksOf[clip] = bound = Bind(clip);
        var key = clip.KeyAt(seconds);
        for (var i = 0; i < bound.Length; i++)
        {
            if (bound[i] is not { } node || masked && !node.Masked)
                continue;
            ref var pose = ref second ? ref node.Second : ref node.First;
            pose = clip.Tracks[i].Sample(key, pose ?? node.Pose);
        }
    }

    private Node?[] Bind(Clip clip) => [.. clip.Tracks.Select(NodeOf)];

    private Node? NodeOf(ClipTrack track)
    {
        if (track.NodeBelow(Entity) is not { } entity)
            return null;
        if (nodeOf.TryGetValue(entity, out var node))
            return node;
        nodes.Add(nodeOf[entity] = node = new Node(entity, string.Join('/', track.Path)));
        node.Masked = mask.Contains(node.Path);
        return node;
    }

    private readonly record struct Layer(Clip? Clip, float Seconds, Clip? BlendClip, float BlendSeconds, float Weight);

    private sealed class Node(Entity entity, string path)
    {
        internal readonly Entity Entity = entity;
        internal readonly string Path = path;

        // How it stood when it was bound; that stands in for keys which a clip lacks.
        internal readonly NodePose Rest = NodePose.Of(entity);

        // What the layers so far made of it, and what the two clips of the present one say.
        internal NodePose Pose = NodePose.Of(entity);
        internal NodePose? First, Second;
        internal bool Masked, Moved;
    }
}
