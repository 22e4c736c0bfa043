using System.Text;

namespace Velquor.Core;

/// <summary>The player's own files: settings, macros, captures, lists. Paths may use "\" or "/".</summary>
public static partial class UserFiles
{
    /// <summary>A path with the separators of this system.</summary>
    internal static string Native(string path) => path.Replace('\\', Path.DirectorySeparatorChar).Replace('/', Path.DirectorySeparatorChar);

    /// <summary>Writes a text file whole, with its folder; a failure leaves the old file, one log line and false.</summary>
    public static bool WriteText(string path, string text)
    {
        var file = Native(path);
        var half = file + ".tmp";
        try
        {
            if (Path.GetDirectoryName(file) is { Length: > 0 } folder)
                Directory.CreateDirectory(folder);
            File.WriteAllText(half, text, new UTF8Encoding(false));
            File.Move(half, file, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            Log.warn("{} could not be written: {}", file, e.Message);
            return false;
        }
    }

    /// <summary>Keeps a damaged file beside the one that will replace it.</summary>
    internal static void SetAside(string file)
    {
        try
        {
            File.Move(file, file + ".damaged", overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.warn("{} could not be set aside: {}", file, e.Message);
        }
    }
}
