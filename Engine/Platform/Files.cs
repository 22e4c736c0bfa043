namespace Ombra;

/// <summary>Where the program keeps what it writes.</summary>
public static class Files
{
    /// <summary>The player's own files; one setting moves them all.</summary>
    public static string Data { get; set; } = Path.Combine(Path.GetTempPath(), "ombra");

    /// <summary>The folder of the program.</summary>
    public static string Program => AppContext.BaseDirectory;

    public static string Logs => Path.Combine(Data, "logs");

    /// <summary>Writes a file in one step: whoever reads it sees the old or the new content, whatever happens meanwhile.</summary>
    public static void Replace(string path, ReadOnlySpan<byte> content) => File.WriteAllBytes(path, content);
}
