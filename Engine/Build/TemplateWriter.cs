namespace Ombra;

/// <summary>
/// Writes trees of entities for templates and scenes. It needs no window and makes no component: it only asks the classes, which have to be
/// registered with <see cref="ComponentTypes"/>, for their fields.
/// </summary>
public sealed class TemplateWriter : INodeNames
{
    private readonly List<WrittenNode> nodes = [];

    /// <summary>An empty tree; nodes without a parent are its roots. A template has one, a scene any number.</summary>
    public TemplateWriter() { }

    /// <summary>A tree whose root is node 0, with a rectangle.</summary>
    public TemplateWriter(string rootName, int layer = 0) => Node(rootName, -1, NodeRect.Start, layer: layer);

    /// <summary>Adds the last child of a node and returns its number. Layer -1 is the parent's.</summary>
    public int Node(string name, int parent, in NodeRect rect, bool active = true, int layer = -1) =>
        Add(new WrittenNode(name, parent, active, layer) { Rect = rect });

    /// <summary>Adds a node without a rectangle.</summary>
    public int Node(string name, int parent, in NodePlace place, bool active = true, int layer = -1) =>
        Add(new WrittenNode(name, parent, active, layer) { Place = place });

    /// <summary>Gives a node a label, by which fields find it before all nodes of that name.</summary>
    public void Label(int node, string label) => nodes[node].Label = label;

    /// <summary>Gives a node the tag of its entity.</summary>
    public void Tag(int node, string tag) => nodes[node].Tag = tag;

    /// <summary>
    /// Gives a node a component, or more fields to the one of this class that it has; the last value of a field wins. "RectNode" is the rectangle.
    /// Values are objects of the program, also <see cref="NodeRef"/> and <see cref="AssetRef"/>, or come from a source, where "&amp;name" is a node
    /// or what of it the field wants.
    /// </summary>
    /// <exception cref="InvalidDataException">No registered component class has this name.</exception>
    public void Component(int node, string type, params ReadOnlySpan<(string Name, object? Value)> fields)
    {
        var written = nodes[node].FieldsOf(type);
        foreach (var (name, value) in fields)
        {
            written.RemoveAll(f => f.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
            written.Add((name, value));
        }
    }

    /// <exception cref="InvalidDataException">A class lacks a field or cannot hold its value; the message names the node.</exception>
    /// <exception cref="SourceFault">The same, for a value that came from a source.</exception>
    public byte[] Save()
    {
        var written = new object?[nodes.Count];
        for (var i = 0; i < written.Length; i++)
        {
            try
            {
                written[i] = nodes[i].Write(this);
            }
            catch (InvalidDataException e)
            {
                throw new InvalidDataException($"Node \"{nodes[i].Name}\": {e.Message}.", e);
            }
        }
        return RecordWriter.Write(new RecordObject("", [(StoredTree.Nodes, written)]));
    }

    NodeRef? INodeNames.Find(string name, Type type)
    {
        var at = nodes.FindIndex(n => n.Label == name);
        if (at < 0)
            at = nodes.FindIndex(n => n.Name == name);
        return at < 0 ? null : type == typeof(Entity) ? new NodeRef(at) : nodes[at].Part(type) is { } part ? new NodeRef(at, part) : null;
    }

    private int Add(WrittenNode node)
    {
        if (node.Parent < -1 || node.Parent >= nodes.Count)
            throw new ArgumentOutOfRangeException(nameof(node), node.Parent, "There is no such parent.");
        nodes.Add(node);
        return nodes.Count - 1;
    }
}
