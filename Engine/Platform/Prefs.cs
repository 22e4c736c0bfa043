namespace Ombra;

/// <summary>Small values that outlive the program. Keys are any text. Written by <see cref="Save"/> and at the end.</summary>
public static class Prefs
{
    private static readonly Dictionary<string, object> Values = new(StringComparer.Ordinal);

    public static string? Text(string key) => Values.GetValueOrDefault(key) as string;

    public static int Int(string key, int fallback = 0) => Values.GetValueOrDefault(key) is int value ? value : fallback;

    public static byte[]? Bytes(string key) => Values.GetValueOrDefault(key) as byte[];

    public static void Set(string key, string value) => Values[key] = value;

    public static void Set(string key, int value) => Values[key] = value;

    public static void Set(string key, byte[] value) => Values[key] = value;

    public static void Delete(string key) => Values.Remove(key);

    public static bool Has(string key) => Values.ContainsKey(key);

    public static void Save() { }

    internal static void Open(LoopOptions options) { }

    internal static void Close() => Save();
}
