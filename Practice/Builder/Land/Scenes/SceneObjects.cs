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

    /// <summary>What stands this far out of all that blocks, in metres and as a part of its height, may hide the hero.</summary>
    private const float LooseHeight = 1, LooseShare = .3f;

    /// <summary>And so may what is taller than he, and thinner than a bridge.</summary>
    private const float TallHeight = 2, ThinHalf = 1.75f;

    private const float HouseHeight = 3.5f;

    private readonly Dictionary<(Q7SPart Part, bool MayHide), (AssetRef Mesh, AssetRef[] Materials, Vector3 Half)> _parts = new(new SameLook());
    private readonly Dictionary<string, bool> _mayHide = [];

    public void Add(int root, OpdFile land)
    {
        var objects = scene.Node("Objects", root, NodePlace.Start);
        foreach (var (index, shape) in land.Shapes.Index())
        {
            if (!_mayHide.TryGetValue(shape.Name, out var mayHide))
                _mayHide[shape.Name] = mayHide = land.Shapes.Any(other => other.Name == shape.Name && MayHide(other, land.CollisionVertices));
            var node = scene.Node($"{shape.Name}_{index}", objects, new NodePlace(shape.Position, shape.Rotation, shape.Scale));
            NodeRef[] parts = [.. shape.Parts.Select((part, number) => AddPart(node, shape, part, number, mayHide))];
            if (shape.RotKey.Quaternions is { } keys)
                scene.Component(node, nameof(KeyedTurn), ("keys", keys), ("keysPerSecond", shape.RotKey.SamplingRate));
            if (!mayHide && IsHouse(shape))
                scene.Component(node, nameof(LookedPast));
            if (shape.EventID == 0 && !shape.IsExtra)
                continue;
            scene.Component(node, nameof(EventObject), ("shapeIndex", index), ("eventId", shape.EventID), ("eventType", shape.EventType),
                ("npcId", shape.NpcID), ("npcStatus", shape.NpcStatus), ("isExtra", shape.IsExtra), ("parts", parts));
        }
    }

    // The eye keeps out of what blocks, but not out of a banner or the roof of a stall, and it looks past a wall's end or a gateway's post.
    // Gates and lifts block by themselves. Of a kind, the one decides that stands free: a neighbour's walls would count as its own.
    private bool MayHide(Q7Shape shape, Vector3[] collision)
    {
        const int gate = 1, lift = 12;
        if (shape.EventType is gate or lift || shape.Name == LandFiles.GrowthPrefix)
            return false;
        var boxes = shape.Parts.Select(part => BoxOf(part) is var box ? box with { Center = box.Center + part.Pivot } : default).ToList();
        var whole = boxes.Aggregate(Box.Around);
        var (foot, height) = (shape.Position, whole.Max.Y * shape.Scale.Y);
        if (height > TallHeight && Math.Min(whole.Half.X, whole.Half.Z) < ThinHalf)
            return true;
        var reach = boxes.Max(box => Math.Max(box.Half.X, box.Half.Z)) * shape.Scale.X;
        var blocked = collision.Where(corner => Vector2.Distance(new Vector2(corner.X, corner.Z), new Vector2(foot.X, foot.Z)) < reach)
            .Select(corner => corner.Y - foot.Y).Append(0).Max();
        return height - blocked > Math.Max(LooseHeight, LooseShare * height);
    }

    // What is solid and higher than the eye; leaves thin out by themselves.
    private bool IsHouse(Q7Shape shape) => shape.EventType == 0 && shape.Name != LandFiles.GrowthPrefix
        && !Array.Exists(shape.Parts, static part => part.Material.Has(Q7Material.Windy))
        && shape.Parts.Max(part => BoxOf(part).Max.Y + part.Pivot.Y) * shape.Scale.Y > HouseHeight;

    private NodeRef AddPart(int parent, Q7Shape shape, Q7SPart part, int number, bool mayHide)
    {
        if (!_parts.TryGetValue((part, mayHide), out var look))
        {
            var materials = Array.ConvertAll(part.Textures, texture => assets.MaterialOf(part, texture, mayHide));
            _parts[(part, mayHide)] = look = (assets.MeshOf(part), materials, BoxOf(part).Half);
        }
        var (half, isGrowth) = (look.Half * shape.Scale, shape.Name == LandFiles.GrowthPrefix);
        // The parts of a house come and go together, and a tree's trunk with its crown.
        var radius = shape.Parts.Max(other => ((_parts.TryGetValue((other, mayHide), out var known) ? known.Half : BoxOf(other).Half) * shape.Scale).Length());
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
        var isMoving = look.Materials.Length > 1; // as flames do, and halos don't
        if (part.Material.Has(Q7Material.BoardY))
            scene.Component(node, nameof(ZUBillboardY), ("faceAway", true), ("isHalo", part.Material.DestBlend == Q7Material.BlendOne && !isMoving));
        if (isMoving)
            scene.Component(node, nameof(ZUTextureFlipbook), ("frames", look.Materials), ("fps", part.TexFPS));
        return new NodeRef(node);
    }

    private Box BoxOf(Q7SPart part) => Box.Around(files.Read<Q7PMeshFile>(part.MeshFile).Positions);

    private sealed class SameLook : IEqualityComparer<(Q7SPart Part, bool MayHide)>
    {
        public bool Equals((Q7SPart Part, bool MayHide) a, (Q7SPart Part, bool MayHide) b) => a.MayHide == b.MayHide
            && a.Part.MeshFile == b.Part.MeshFile && a.Part.Material == b.Part.Material && a.Part.Textures.AsSpan().SequenceEqual(b.Part.Textures);

        public int GetHashCode((Q7SPart Part, bool MayHide) look) => look.Part.MeshFile.GetHashCode(StringComparison.Ordinal);
    }
}
