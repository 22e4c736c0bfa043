using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Velquor.View;

/// <summary>Stands at the root of a character's entities, and owns its bones, renderers and clip sampler.</summary>
public sealed partial class CharacterView : Component
{
    /// <summary>The entity that holds nested bones.</summary>
    public const string SkeletonName = "Skeleton";

    private const int LongestPath = 1024;

    private static readonly List<Entity> s_tree = [];

    // The view's slots in the pose batch: the first and their number, or that it waits for them.
    internal int m_PoseSlot = -1, m_PoseCount;
    internal bool m_PosePending;

    private readonly List<Renderer> m_Renderers = [];
    private bool m_RenderersDirty = true;

    public string? ModelKey { get; set; }

    public CharacterAnimPath AnimPath { get; set; }

    public AnimSet? AnimSet { get; set; }

    public Entity Root => Entity;

    /// <summary>None when the bones are flat children of the view.</summary>
    public Entity? Skeleton { get; private set; }

    public bool NestedBones => Skeleton is not null;

    public Entity[] Bones { get; private set; } = [];

    public int BoneCount => Bones.Length;

    /// <summary>For whoever puts a character together without a model of the game.</summary>
    [AllowNull]
    public SkinnedRenderer[] PartRenderers { get; set => field = value ?? []; } = [];

    public ClipSampler? Sampler { get; private set; }

    private List<Renderer> Renderers
    {
        get
        {
            if (m_RenderersDirty)
            {
                m_Renderers.Clear();
                Entity.All(m_Renderers, inactive: true);
            }
            m_RenderersDirty = false;
            return m_Renderers;
        }
    }

    public static CharacterView Create(string name, int layer, Entity? parent) =>
        new Entity(name, parent ? parent : null, layer: layer).Add<CharacterView>();

    /// <summary>The name by which clips find a bone.</summary>
    public static string BoneName(int index, string? jointName, bool nested) =>
        string.Create(CultureInfo.InvariantCulture, $"j{index:00}_{(nested ? jointName?.Replace('/', '_') : jointName)}");

    /// <summary>The path from the view to a nested bone.</summary>
    public static string BonePath(int index, IReadOnlyList<string> names, IReadOnlyList<int> parents)
    {
        var path = new List<string>();
        for (var i = index; i >= 0 && path.Count < LongestPath; i = i < parents.Count ? parents[i] : -1)
            path.Add(BoneName(i, names.ElementAtOrDefault(i), nested: true));
        path.Add(SkeletonName);
        path.Reverse();
        return string.Join('/', path);
    }

    public Entity Bone(int index) => Bones[index];

    /// <summary>Replaces the bones: flat ones for matrices in the model's space, or with <paramref name="parents"/> nested ones for clips.</summary>
    public Entity[] BuildBones(int count, IReadOnlyList<string> names, IReadOnlyList<int>? parents, int layer)
    {
        DisposeSampler();
        DestroyObject(Skeleton);
        foreach (var bone in Bones)
            DestroyObject(bone);
        Skeleton = parents == null ? null : new Entity(SkeletonName, Entity, layer: layer);
        Bones = new Entity[count];
        for (var i = 0; i < count; i++)
        {
            var parent = parents != null && i < parents.Count && (uint)parents[i] < (uint)i ? Bones[parents[i]] : Skeleton ?? Entity;
            Bones[i] = new Entity(BoneName(i, names.ElementAtOrDefault(i), NestedBones), parent, layer: layer);
        }
        return Bones;
    }

    public SkinnedRenderer CreatePart(int index, int layer) => CreateRenderer<SkinnedRenderer>($"part{index}", layer);

    /// <summary>The caller hangs it on its bone.</summary>
    public MeshRenderer CreatePlug(int index, int layer) => CreateRenderer<MeshRenderer>($"plug{index}", layer);

    public void DestroyObject(Entity? entity)
    {
        if (entity)
            entity.Destroy();
        m_RenderersDirty = true;
    }

    public void ApplyLayer(int layer)
    {
        Entity.Tree(s_tree);
        foreach (var entity in s_tree)
            entity.Layer = layer;
        s_tree.Clear();
    }

    public void SetVisible(bool visible) => Entity.Active = visible;

    /// <summary>The sampler for a set of clips; none without a set or with flat bones.</summary>
    public ClipSampler? EnsureSampler(AnimSet? set, IReadOnlyList<string>? names, IReadOnlyList<int>? parents, int upperStart, int upperEnd)
    {
        if (Sampler != null && Sampler.Set == set)
            return Sampler;
        DisposeSampler();
        if (set == null || !NestedBones)
            return null;
        Sampler = new ClipSampler();
        Sampler.Init(Entity, set, names, parents, upperStart, upperEnd);
        return Sampler;
    }

    public void DisposeSampler()
    {
        Sampler?.Dispose();
        Sampler = null;
    }

    protected override void OnDestroy()
    {
        s_Runtime.Remove(this);
        DisposeSampler();
        PoseBatch.Unregister(this);
    }

    // It casts a shadow as the others do: what is put on must not change that until the next ranking.
    private T CreateRenderer<T>(string name, int layer) where T : Renderer, new()
    {
        m_RenderersDirty = true;
        var renderer = new Entity(name, Entity, layer: layer).Add<T>();
        renderer.Shadow = m_bCasting ? Shadow.On : Shadow.Off;
        return renderer;
    }
}
