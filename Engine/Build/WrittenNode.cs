/*
 * Gathers what is known of one node and turns it into a record at the end. FieldsOf hands out the
 * field list of a component for callers to fill, and Write reads those lists later. Fields of the
 * rectangle are gathered the same way under RectNode, but are merged into the rectangle and not
 * stored as a component. Part answers lookups by type from the same list.
 */
using System.Reflection;

namespace Ombra;

/// <summary>A node of a tree that is being written.</summary>
internal sealed class WrittenNode(string name, int parent, bool active, int layer)
{
    private readonly List<(Type Class, List<(string Name, object? Value)> Fields)> components = [];

    internal string Name => name;
    internal int Parent => parent;
    internal string Label { get; set; } = "";
    internal string Tag { get; set; } = "";

    /// <summary>None for a node without a rectangle.</summary>
    internal NodeRect? Rect { get; init; }

    internal NodePlace Place { get; init; } = NodePlace.Start;

    /// <summary>The fields written so far for the component of this class, which is added when the node has none.</summary>
    internal List<(string Name, object? Value)> FieldsOf(string type)
    {
        // The rectangle's name counts only on a node that has one; otherwise it is looked up like
        // any other, and unknown or abstract classes are refused.
        var found = type == NodeRef.Rect && Rect is not null ? typeof(RectNode)
            : ComponentTypes.Find(type) is { IsAbstract: false } known ? known
            : throw new InvalidDataException($"There is no component class \"{type}\".");
        var at = components.FindIndex(c => c.Class == found);
        if (at < 0)
        {
            at = components.Count;
            components.Add((found, []));
        }
        // The list itself, not a copy: what callers change in it is what Write stores.
        return components[at].Fields;
    }

    /// <summary>The name of the node's first part of this type; none when it has no such part.</summary>
    internal string? Part(Type type)
    {
        if (type == typeof(RectNode))
            return Rect is null ? null : NodeRef.Rect;
        // A base class or interface matches too. With no match, Find returns a default tuple whose
        // Class is null, hence the pattern.
        return components.Find(c => c.Class.IsAssignableTo(type)).Class is { } found ? StoredName(found) : null;
    }

    internal RecordObject Write(INodeNames nodes)
    {
        var fields = new List<(string, object?)> { (StoredTree.Name, name), (StoredTree.Parent, parent) };
        // What is left at its default is not stored: layer -1 is left out, layer 0 is written.
        if (layer >= 0)
            fields.Add((StoredTree.Layer, layer));
        if (Tag.Length > 0)
            fields.Add((StoredTree.Tag, Tag));
        if (!active)
            fields.Add((StoredTree.Active, false));
        if (Rect is { } rect)
            fields.Add((StoredTree.Rect, PlainValue.For(typeof(NodeRect), WithFields(rect), null)));
        else if (Place != NodePlace.Start)
            fields.Add((StoredTree.Place, PlainValue.For(typeof(NodePlace), Place, null)));
        // Field values may name nodes, so this has to run after the whole tree has been added, or
        // later nodes would not be found.
        var written = components.Where(static c => c.Class != typeof(RectNode))
            .Select(c => new RecordObject(StoredName(c.Class), PlainValue.Fields(c.Class, c.Fields, nodes))).ToArray<object?>();
        if (written.Length > 0)
            fields.Add((StoredTree.Components, written));
        return new RecordObject("", [.. fields]);
    }

    /// <summary>
    /// Takes an object so that, for a struct, each SetValue changes the same box; a typed parameter
    /// would be boxed anew each time and lose the change.
    /// </summary>
    private object WithFields(object rect)
    {
        foreach (var (field, value) in components.Find(static c => c.Class == typeof(RectNode)).Fields ?? [])
        {
            var member = typeof(NodeRect).GetProperty(field, BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase);
            // A value from a source knows its own file and line; for others the caller has to say
            // which node it was.
            if (member is not { CanWrite: true })
                throw value is SourceValue source ? source.Fault($"a rectangle has no \"{field}\"") : new InvalidDataException($"a rectangle has no \"{field}\"");
            member.SetValue(rect, StoredValue.To(member.PropertyType, PlainValue.For(member.PropertyType, value, null)));
        }
        return rect;
    }

    // The short name, unless another class was registered with it.
    private static string StoredName(Type type) => ComponentTypes.Find(type.Name) == type ? type.Name : type.FullName!;
}
