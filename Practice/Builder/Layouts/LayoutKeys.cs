namespace Velquor.Practice.Builder;

/// <summary>
/// What a source says of one node: its own keys, and those of the entry in the common file that it is "like", as far as it lacks them.
/// The "kids" of both add up.
/// </summary>
internal sealed class LayoutKeys
{
    private readonly Dictionary<string, SourceValue> _values = new(StringComparer.Ordinal);
    private readonly HashSet<string> _changed = [];
    private readonly LayoutCopy _copy;

    /// <param name="source">The node.</param>
    /// <param name="common">Has the entries that nodes are like.</param>
    /// <param name="copy">Which of several copies it is.</param>
    /// <param name="changes">Of a node of the desktop that a design for small screens takes over.</param>
    /// <param name="changed">What that design says of it.</param>
    public LayoutKeys(SourceValue source, LayoutCommon common, LayoutCopy copy, LayoutChanges? changes = null, SourceValue? changed = null)
    {
        Source = source;
        Changes = changes;
        _copy = copy;
        if (changed != null)
        {
            Take(changed, common, []);
            _changed.UnionWith(_values.Keys);
            (AddedKids, Kids) = (changes?.AddedBy(changed) ?? Kids, []);
        }
        Take(source, common, []);
    }

    public SourceValue Source { get; }

    /// <summary>Null for a node that is as its source says.</summary>
    public LayoutChanges? Changes { get; }

    /// <summary>The sources of the children, in painting order.</summary>
    public List<SourceValue> Kids { get; private set; } = [];

    /// <summary>Further ones, which only the design for small screens has.</summary>
    public IReadOnlyList<SourceValue> AddedKids { get; private set; } = [];

    public IEnumerable<string> Names => _values.Keys;

    public SourceValue? this[string key] => _values.GetValueOrDefault(key);

    /// <summary>The name in messages: the control's id, as far as it has one.</summary>
    public string Control { get; set; } = "";

    public Exception Fault(string why, string? key = null) =>
        (key == null ? Source : _values.GetValueOrDefault(key, Source)).Fault(Control.Length > 0 ? $"{Control}: {why}" : why);

    /// <summary>How much larger a length counts than the key says.</summary>
    public float ScaleOf(string key) => _changed.Contains(key) ? 1 : Changes?.Scale ?? 1;

    /// <summary>A length of the desktop as it is here.</summary>
    public int Scaled(string key, int length) => (int)MathF.Round(length * ScaleOf(key));

    /// <summary>A text with the numbers of the node's copy.</summary>
    public string Fill(string text) => _copy.Fill(text);

    /// <summary>Takes a key over from another node, unless this one has it.</summary>
    public void Inherit(string key, LayoutKeys from)
    {
        if (!_values.ContainsKey(key) && from[key] is { } value)
            _values[key] = value;
    }

    public string Text(string key, string fallback = "")
    {
        if (this[key] is not { } value)
            return fallback;
        return _copy.Fill(value.Text ?? throw Fault($"\"{key}\" has to be a text, not {value}", key));
    }

    public bool Flag(string key) => this[key] is { } value && (value.Flag ?? throw Fault($"\"{key}\" is true or false, not {value}", key));

    public int Whole(string key, int fallback = 0) => this[key] is { } value ? Whole(key, value) : fallback;

    /// <summary>A list of that many whole numbers; null when the key is missing.</summary>
    public int[]? Wholes(string key, int count)
    {
        if (this[key] is not { } value)
            return null;
        if (value.Items is not { } items || items.Count != count)
            throw Fault($"\"{key}\" is a list of {count} numbers, not {value}", key);
        return [.. items.Select(item => Whole(key, item))];
    }

    /// <summary>A list of that many numbers; null when the key is missing.</summary>
    public float[]? Numbers(string key, int count)
    {
        if (this[key] is not { } value)
            return null;
        if (value.Items is not { } items || items.Count != count)
            throw Fault($"\"{key}\" is a list of {count} numbers, not {value}", key);
        return [.. items.Select(item => (float)(item.Number ?? throw Fault($"{item} is no number", key)))];
    }

    /// <summary>0xAARRGGBB.</summary>
    public uint Color(string key, uint fallback = 0xFFFFFFFF)
    {
        if (this[key] is not { } value)
            return fallback;
        return value.Text is { } text && ColorText.TryRead(text, out var color)
            ? UiNodeMeta.ToArgb(color)
            : throw Fault($"\"{key}\" is a colour as \"#AARRGGBB\", not {value}", key);
    }

    /// <summary>One text, or its English and Turkish wording, in which case the second is null.</summary>
    public (string English, string? Turkish)? Wording(string key)
    {
        if (this[key] is not { } value)
            return null;
        return value.Items switch
        {
            null when value.Text is { } text => (_copy.Fill(text), null),
            [{ Text: { } english }, { Text: { } turkish }] => (_copy.Fill(english), _copy.Fill(turkish)),
            [{ Text: { } english }, { Text: { } turkish }, { Text: { } sense }] => (_copy.Fill(english) + UifTextMap.SenseMark + sense, _copy.Fill(turkish)),
            _ => throw Fault($"\"{key}\" is a text or its English and Turkish wording, not {value}", key),
        };
    }

    private int Whole(string key, SourceValue value) =>
        value.Number is { } number && number == Math.Truncate(number) && Math.Abs(number) <= int.MaxValue ? (int)number : throw Fault($"{value} is no whole number", key);

    private void Take(SourceValue source, LayoutCommon common, HashSet<string> passed)
    {
        foreach (var (key, value) in source.Members ?? throw source.Fault($"a node is an object, not {source}"))
        {
            if (key is not ("kids" or "like"))
                _values.TryAdd(key, value);
        }
        if (source["like"] is { } like)
        {
            var name = like.Text ?? throw like.Fault("\"like\" is the name of an entry in the common file");
            if (!passed.Add(name))
                throw like.Fault($"\"{name}\" is like itself");
            Take(common.Part(name) ?? throw like.Fault($"the common file has no \"{name}\""), common, passed);
        }
        Kids.AddRange(source["kids"] is not { } kids ? [] : kids.Items ?? throw kids.Fault("\"kids\" is a list"));
    }
}
