using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>The node "Objects" of a zone's scene: a child for each shape, named so that the game finds it, and in it one for each part.</summary>
internal sealed class SceneObjects(LandFiles files, SceneAssets assets, TemplateWriter scene)
{
    private const float SmallRadius = 2, MediumRadius = 8;

    /// <summary>Where things go out of sight at the longest view. Plants are many and hardly seen from afar.</summary>
    private const float SmallDistance = 179.2f, GrowthDistance = 150;

    /// <summary>The height of the usual view at distance 1.</summary>
    private const float ViewHeight = 1.1547005f;

    private readonly Dictionary<Q7SPart, (AssetRef Mesh, AssetRef[] Materials, Vector3 Half)> _parts = new(new SameLook());

    public void Add(int root, Q7Shape[] shapes)
    {
        var objects = scene.Node("Objects", root, NodePlace.Start);
        foreach (var (index, shape) in shapes.Index())
        {
            var node = scene.Node($"{shape.Name}_{index}", objects, new NodePlace(shape.Position, shape.Rotation, shape.Scale));
            NodeRef[] parts = [.. shape.Parts.Select((part, number) => AddPart(node, shape, part, number))];
            if (shape.RotKey.Quaternions is { } keys)
                scene.Component(node, nameof(KeyedTurn), ("keys", keys), ("keysPerSecond", shape.RotKey.SamplingRate));
            if (shape.EventID == 0 && !shape.IsExtra)
                continue;
            scene.Component(node, nameof(EventObject), ("shapeIndex", index), ("eventId", shape.EventID), ("eventType", shape.EventType),
                ("npcId", shape.NpcID), ("npcStatus", shape.NpcStatus), ("isExtra", shape.IsExtra), ("parts", parts));
        }
    }

    private NodeRef AddPart(int parent, Q7Shape shape, Q7SPart part, int number)
    {
        if (!_parts.TryGetValue(part, out var look))
            _parts[part] = look = (assets.MeshOf(part), Array.ConvertAll(part.Textures, texture => assets.MaterialOf(part, texture)), HalfOf(part));
        var (half, isGrowth) = (look.Half * shape.Scale, shape.Name == LandFiles.GrowthPrefix);
        // The parts of a house come and go together, and a tree's trunk with its crown.
        var radius = shape.Parts.Max(other => ((_parts.TryGetValue(other, out var known) ? known.Half : HalfOf(other)) * shape.Scale).Length());
        var layer = isGrowth || radius < SmallRadius ? Layers.WorldSmall : radius < MediumRadius ? Layers.WorldMedium : Layers.WorldLarge;

        var node = scene.Node($"part{number}", parent, NodePlace.Start with { Position = part.Pivot }, layer: layer);
        var casts = !isGrowth && !part.Material.Has(Q7Material.AlphaBlending | Q7Material.NotUseLight);
        ZoneScene.Draw(scene, node, look.Mesh, look.Materials[0], casts ? Shadow.On : Shadow.Off);
        if (layer == Layers.WorldSmall)
        {
            var (size, distance) = (2 * Math.Max(half.X, Math.Max(half.Y, half.Z)), isGrowth ? GrowthDistance : SmallDistance);
            scene.Component(node, nameof(CullGroup), ("Threshold", size / (distance * ViewHeight)),
                ("Renderers", new[] { new NodeRef(node, nameof(MeshRenderer)) }));
        }
        if (part.Material.Has(Q7Material.BoardY))
            scene.Component(node, nameof(ZUBillboardY), ("faceAway", true));
        if (look.Materials.Length > 1)
            scene.Component(node, nameof(ZUTextureFlipbook), ("frames", look.Materials), ("fps", part.TexFPS));
        return new NodeRef(node);
    }

    private Vector3 HalfOf(Q7SPart part) => Box.Around(files.Read<Q7PMeshFile>(part.MeshFile).Positions).Half;

    private sealed class SameLook : IEqualityComparer<Q7SPart>
    {
        public bool Equals(Q7SPart? a, Q7SPart? b) =>
            a!.MeshFile == b!.MeshFile && a.Material == b.Material && a.Textures.AsSpan().SequenceEqual(b.Textures);

        public int GetHashCode(Q7SPart part) => part.MeshFile.GetHashCode(StringComparison.Ordinal);
    }
}
