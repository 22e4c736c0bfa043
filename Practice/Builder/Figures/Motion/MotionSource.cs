namespace Velquor.Practice.Builder;

/// <summary>How one kind of figure moves: its poses, its clips, and the clip of each animation entry. It has those of its base too.</summary>
internal sealed class MotionSource(KitLine head, MotionSource? basis)
{
    private readonly Dictionary<(string Kind, string Name), KitLine> _lines = [];
    private KitLine? _entries;

    /// <summary>The lines of the clips, in the order of the entries that play them.</summary>
    public List<KitLine> Entries()
    {
        var table = EntryLine ?? throw head.Fault($"\"{head.Name}\" has no entries");
        var clips = new List<KitLine>();
        foreach (var words in table.Groups)
        {
            var number = table.ToNumber(words[0]);
            if (number < clips.Count || (number > 0 && clips.Count == 0))
                throw table.Fault($"entry {words[0]} stands where {clips.Count} should");
            while (clips.Count < number)
                clips.Add(clips[0]);
            clips.AddRange(words.Skip(1).Select(name => Find("clip", name, table)));
        }
        return clips;
    }

    private KitLine? EntryLine => _entries ?? basis?.EntryLine;

    public void Add(KitLine line)
    {
        if (line.Kind == "entries")
            _entries = line;
        else if (!_lines.TryAdd((line.Kind, line.Name), line))
            throw line.Fault($"there are two of {line.Kind} \"{line.Name}\"");
    }

    /// <summary>The "pose" or "clip" that a line asks for.</summary>
    public KitLine Find(string kind, string name, KitLine asking) =>
        _lines.GetValueOrDefault((kind, name)) ?? basis?.Find(kind, name, asking) ?? throw asking.Fault($"there is no {kind} \"{name}\"");
}
