namespace Ombra;

/// <summary>The language of the texts.</summary>
public static class Locale
{
    public static string[] Codes { get; } = ["en", "tr"];

    /// <summary>One of <see cref="Codes"/>.</summary>
    public static string Current { get; set; } = "en";

    /// <summary>Raised with the new code.</summary>
    public static Signal<string> Switched { get; } = new();

    public static bool HasTables => false;

    /// <summary>Answers by key what no table has.</summary>
    public static Func<string, string?>? Fallback { get; set; }

    public static string? Find(string table, string key) => Fallback?.Invoke(key);

    public static string? KeyOf(string table, int id) => null;
}
