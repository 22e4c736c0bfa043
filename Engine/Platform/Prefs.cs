namespace Ombra;

/// <summary>
/// Small values that outlive the program. Keys are any text. Written by <see cref="Save"/> and at the end.
/// </summary>
public static class Prefs
{
    // The keys that changed since the last save. Another running client may have changed others in the file meanwhile.
    private static readonly HashSet<string> Changed = new(StringComparer.Ordinal);

    private static Dictionary<string, object>? values;

    private static Dictionary<string, object> Values
    {
        get
        {
            MainThread.Check();
            if (values is null)
                PrefsFile.TryRead(out values);
            return values;
        }
    }

    public static IReadOnlyCollection<string> Keys => Values.Keys;

    public static string? Text(string key) => Values.GetValueOrDefault(key) as string;

    public static int Int(string key, int fallback = 0) => Values.GetValueOrDefault(key) is int value ? value : fallback;

    public static byte[]? Bytes(string key) => (Values.GetValueOrDefault(key) as byte[])?.ToArray();

    public static void Set(string key, string value) => Put(key, value);

    public static void Set(string key, int value) => Put(key, value);

    public static void Set(string key, byte[] value) => Put(key, value.ToArray());

    public static void Delete(string key)
    {
        if (Values.Remove(key))
            Changed.Add(key);
    }

    public static bool Has(string key) => Values.ContainsKey(key);

    /// <summary>Writes what changed. When that fails the log says so, and the next save tries again.</summary>
    public static void Save()
    {
        if (Changed.Count == 0)
            return;
        if (!PrefsFile.TryRead(out var now))
            return;
        foreach (var key in Changed)
        {
            if (Values.TryGetValue(key, out var value))
                now[key] = value;
            else
                now.Remove(key);
        }
        if (!PrefsFile.TryWrite(now))
            return;
        values = now;
        Changed.Clear();
    }

    internal static void Close()
    {
        Save();
        values = null;
        Changed.Clear();
    }

    private static void Put(string key, object value)
    {
        if (Values.TryGetValue(key, out var old) && Same(old, value))
            return;
        Values[key] = value;
        Changed.Add(key);
    }

    private static bool Same(object a, object b) => a is byte[] x && b is byte[] y ? x.AsSpan().SequenceEqual(y) : a.Equals(b);
}
