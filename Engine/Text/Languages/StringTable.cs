namespace Ombra;

/// <summary>The texts of one table in one language, in the order of their source.</summary>
public sealed class StringTable : Record
{
    private Dictionary<string, string>? byKey;

    public List<StringEntry> Entries = [];

    /// <summary>The text under exactly this key.</summary>
    public string? Find(string key)
    {
        if (byKey is null)
        {
            byKey = new Dictionary<string, string>(StringComparer.Ordinal);
            foreach (var entry in Entries)
                byKey.TryAdd(entry.Key, entry.Text);
        }
        return byKey.GetValueOrDefault(key);
    }
}
