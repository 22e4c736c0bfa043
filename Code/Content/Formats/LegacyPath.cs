namespace Velquor.Content.Formats;

/// <summary>Parts of file names, whose folders end in "\" or "/" on every system.</summary>
public static class LegacyPath
{
    public static string FileName(string path) => path[(path.AsSpan().LastIndexOfAny('/', '\\') + 1)..];

    /// <summary>The name without folders and extension, in lower case.</summary>
    public static string Key(string path) => Path.GetFileNameWithoutExtension(FileName(path)).ToLowerInvariant();
}
