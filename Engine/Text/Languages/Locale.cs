namespace Ombra;

/// <summary>The language of the texts, and the tables that hold them as "loc/TABLE/LANGUAGE".</summary>
public static class Locale
{
    private static readonly Dictionary<string, StringTable> Loaded = new(StringComparer.Ordinal);
    private static string current = "en";

    public static string[] Codes { get; } = ["en", "tr"];

    /// <summary>One of <see cref="Codes"/>; other values are ignored.</summary>
    public static string Current
    {
        get => current;
        set
        {
            if (value == current || !Codes.Contains(value))
                return;
            current = value;
            Switched.Raise(value);
        }
    }

    /// <summary>Raised with the new code.</summary>
    public static Signal<string> Switched { get; } = new();

    /// <summary>Answers by key what no table has.</summary>
    public static Func<string, string?>? Fallback { get; set; }

    /// <summary>The text under a key in the language that is spoken now.</summary>
    public static string? Find(string table, string key) =>
        Table(table, current)?.Find(key) is { Length: > 0 } text ? text : Fallback?.Invoke(key);

    /// <summary>The key that a number stands for.</summary>
    public static string? KeyOf(string table, int id)
    {
        foreach (var entry in Table(table, current)?.Entries ?? [])
            if (entry.Number == id)
                return entry.Key;
        return null;
    }

    /// <summary>A table in one language, which is waited for at the first call; none when there is no such table.</summary>
    public static StringTable? Table(string table, string code)
    {
        var key = $"loc/{table}/{code}";
        if (Loaded.TryGetValue(key, out var known) && known)
            return known;
        if (!Assets.Has<StringTable>(key))
            return null;
        var load = Assets.Load<StringTable>(key);
        if (load.Wait() is { } loaded)
            return Loaded[key] = loaded;
        EngineLog.Error($"The texts of \"{key}\" cannot be read: {load.Error}");
        return Loaded[key] = new StringTable(); // so that this is said once
    }
}
