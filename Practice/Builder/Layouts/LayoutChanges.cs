namespace Velquor.Practice.Builder;

/// <summary>What a design for small screens says otherwise of the desktop's, which it takes over: larger, without some nodes, and with others changed.</summary>
internal sealed class LayoutChanges
{
    private readonly Dictionary<string, SourceValue> _dropped = new(StringComparer.Ordinal);
    private readonly HashSet<string> _found = new(StringComparer.Ordinal);
    private readonly List<SourceValue> _changed;
    private readonly SourceValue _design;

    public LayoutChanges(SourceValue design, float scale)
    {
        (_design, Scale) = (design, scale);
        _changed = [.. design["kids"]?.Items ?? []];
        foreach (var item in design["drop"] is { } drop ? drop.Items ?? throw drop.Fault("\"drop\" is a list") : [])
            _dropped[item.Text ?? throw item.Fault("what is dropped is a kind and an id, as in \"string {n}\"")] = item;
    }

    /// <summary>How much larger everything is.</summary>
    public float Scale { get; }

    /// <summary>Of the design itself, its nodes that turn out to change none of the desktop's; null of a node in it.</summary>
    public IReadOnlyList<SourceValue>? AddedBy(SourceValue source) => ReferenceEquals(source, _design) ? _changed : null;

    /// <summary>Whether a node of the desktop's design is left out.</summary>
    public bool Drops(SourceValue source)
    {
        var name = NameOf(source);
        if (!_dropped.ContainsKey(name))
            return false;
        _found.Add(name);
        return true;
    }

    /// <summary>What the design says of a node of the desktop's, by its kind and id; of several the first, in the order of the source.</summary>
    public SourceValue? TakeFor(SourceValue source)
    {
        var name = NameOf(source);
        var at = name.EndsWith(' ') ? -1 : _changed.FindIndex(node => NameOf(node) == name);
        if (at < 0)
            return null;
        var changed = _changed[at];
        _changed.RemoveAt(at);
        return changed;
    }

    /// <exception cref="SourceFault">The design drops a node that the desktop's does not have.</exception>
    public void Check()
    {
        foreach (var (name, where) in _dropped)
        {
            if (!_found.Contains(name))
                throw where.Fault($"the desktop's design has no \"{name}\" to drop");
        }
    }

    private static string NameOf(SourceValue node) =>
        (node.Members ?? []).Where(member => LayoutNames.IsKind(member.Key)).Select(member => $"{member.Key} {member.Value.Text}").FirstOrDefault("");
}
