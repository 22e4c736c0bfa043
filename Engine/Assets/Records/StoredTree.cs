namespace Ombra;

/// <summary>
/// The entities of a template or a scene as they are stored: an object with "nodes", parents before children. A node has "name", "parent"
/// (-1 = none), "layer" (-1 = the parent's), "tag", "active", the numbers of a <see cref="NodeRect"/> as "rect" or of a
/// <see cref="NodePlace"/> as "place", and "components", whose types are the names of their classes.
/// </summary>
internal sealed class StoredTree
{
    internal const string Nodes = "nodes", Name = "name", Parent = "parent", Layer = "layer", Tag = "tag", Active = "active", Components = "components";
    internal const string Rect = "rect", Place = "place";

    private readonly Node[] nodes;

    /// <summary>Any thread may read it.</summary>
    /// <param name="record">The stored object.</param>
    /// <param name="fault">Told of classes and fields that are unknown; the nodes stay.</param>
    /// <exception cref="InvalidDataException">The nodes make no tree.</exception>
    internal StoredTree(RecordObject record, Action<string> fault)
    {
        if (record[Nodes] is not object?[] list || list.Length == 0)
            throw new InvalidDataException("The tree has no nodes.");
        nodes = new Node[list.Length];
        for (var i = 0; i < nodes.Length; i++)
        {
            if (list[i] is not RecordObject node)
                throw new InvalidDataException($"Node {i} is none.");
            var parent = node.Get(Parent, -1);
            if (parent < -1 || parent >= i)
                throw new InvalidDataException($"Node {i} stands below node {parent}.");
            nodes[i] = new Node(node.Get(Name, ""), parent, Math.Clamp(node.Get(Layer, -1), -1, 31), node.Get(Tag, ""), node.Get(Active, true),
                node.Get<NodeRect?>(Rect, null), node.Get(Place, NodePlace.Start),
                ReadComponents(node, fault));
        }
    }

    /// <summary>The one root of a template, as <see cref="Build"/> makes it.</summary>
    /// <exception cref="InvalidDataException">There are several roots.</exception>
    internal Entity BuildOne() =>
        nodes.Count(static n => n.Parent < 0) == 1 ? Build()[0] : throw new InvalidDataException("A template has one root, this tree has more.");

    /// <summary>Makes the entities with all their data. They belong to no scene yet, and none of their hooks has run.</summary>
    internal Entity[] Build()
    {
        var made = new Entity[nodes.Length];
        for (var i = 0; i < nodes.Length; i++)
        {
            ref var node = ref nodes[i];
            made[i] = node.Parent < 0
                ? Entity.Prototype(node.Name, node.Rect is not null, node.Layer)
                : new Entity(node.Name, made[node.Parent], node.Rect is not null, node.Layer);
            (made[i].Tag, made[i].Active) = (node.Tag, node.Active);
            if (node.Rect is { } rect)
                rect.Set(made[i].Rect!);
            else
                made[i].SetLocal(node.Place.Position, node.Place.Rotation, node.Place.Scale);
            foreach (var (type, _) in node.Components)
                made[i].Put(type.Make());
        }
        var references = new References(made);
        for (var i = 0; i < nodes.Length; i++)
            for (var k = 0; k < nodes[i].Components.Length; k++)
                nodes[i].Components[k].Fields.Fill(made[i].Components[k], references);
        return [.. made.Where(static e => e.Parent is null)];
    }

    private static (ComponentType, StoredFields)[] ReadComponents(RecordObject node, Action<string> fault)
    {
        if (node[Components] is not object?[] { Length: > 0 } list)
            return [];
        var read = new List<(ComponentType, StoredFields)>(list.Length);
        foreach (var value in list)
        {
            if (value is not RecordObject component)
                continue;
            if (ComponentTypes.Find(component.Type) is { IsAbstract: false } type)
                read.Add((ComponentType.Of(type), new StoredFields(type, component, fault)));
            else
                fault($"there is no component class \"{component.Type}\"");
        }
        return [.. read];
    }

    private record struct Node(
        string Name, int Parent, int Layer, string Tag, bool Active, NodeRect? Rect, NodePlace Place, (ComponentType Type, StoredFields Fields)[] Components);

    private sealed class References(Entity[] entities) : IStoredReferences
    {
        public EngineObject? Find(AssetRef asset) => LoadedAssets.Find(asset);

        public EngineObject? Find(NodeRef node)
        {
            if ((uint)node.Node >= (uint)entities.Length)
                throw new InvalidDataException($"there is no node {node.Node}");
            var entity = entities[node.Node];
            return node.Type switch
            {
                "" => entity,
                NodeRef.Rect => entity.Rect,
                _ => entity.Get(node.Type),
            };
        }
    }
}
