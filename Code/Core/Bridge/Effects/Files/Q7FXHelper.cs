namespace Velquor.Core;

/// <summary>Takes the paths of effect files apart and joins them.</summary>
public static class Q7FXHelper
{
    public const int MAX_PATH = 260;
    public const int _MAX_PATH = 260;

    /// <summary>The folder keeps its last separator and the extension its dot; a drive is dropped.</summary>
    public static void _splitpath(string? path, out string folder, out string name, out string extension)
    {
        var rest = path.AsSpan();
        if (rest is [_, ':', ..])
            rest = rest[2..];
        var nameStart = rest.LastIndexOfAny('\\', '/') + 1;
        folder = rest[..nameStart].ToString();
        rest = rest[nameStart..];
        var nameEnd = rest.Contains('.') ? rest.LastIndexOf('.') : rest.Length;
        (name, extension) = (rest[..nameEnd].ToString(), rest[nameEnd..].ToString());
    }

    public static string _makepath(string? folder, string? name, string? extension)
    {
        var separator = folder is null or [] or [.., '\\' or '/'] ? "" : "\\";
        var dot = extension is null or [] or ['.', ..] ? "" : ".";
        return folder + separator + name + dot + extension;
    }
}
