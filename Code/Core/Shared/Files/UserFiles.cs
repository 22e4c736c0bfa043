using System.Text;

namespace Velquor.Core;

/// <summary>The player's own files: settings, macros, captures, lists. Paths may use "\" or "/".</summary>
/// <remarks>
/// Whoever changes such a file reads it, changes something and writes it back. One that is there but could not be read
/// (another program holds it for a moment) would come back with the change alone, so it is not written until it was read.
/// </remarks>
public static class UserFiles
{
    private const string Macro = "Macro.Ini";
    private const string WindowOptions = "Velquor2622.ini";
    private const string Capture = "Capture";

    private static readonly HashSet<string> s_devices = new(
        ["CON", "PRN", "AUX", "NUL", .. Enumerable.Range(0, 10).SelectMany(static port => new[] { $"COM{port}", $"LPT{port}" })], StringComparer.OrdinalIgnoreCase);

    private static readonly HashSet<string> s_unread = new(StringComparer.Ordinal);

    /// <summary>The macros' file, which need not be there.</summary>
    public static string MacroPath => DataFolder() + Macro;

    /// <summary>The settings of windows.</summary>
    public static string WindowOptionsPath => DataFolder() + WindowOptions;

    /// <summary>Where captures of the screen go, without a separator at the end.</summary>
    public static string CaptureFolder() => DataFolder() + Capture;

    /// <summary>The folder of all these files, with a separator at the end.</summary>
    public static string DataFolder() => GameFolders.UserDir();

    /// <summary>A file's name, with a "_" before one that Windows would take for a device, such as "con" or "LPT1.x".</summary>
    public static string NoDevice(string name) => s_devices.Contains(name.Split('.')[0].TrimEnd()) ? "_" + name : name;

    /// <summary>Copies what an older install has and the new folder lacks; gives the number of files.</summary>
    public static int Migrate(string? oldFolder, string? newFolder)
    {
        if (string.IsNullOrEmpty(oldFolder) || string.IsNullOrEmpty(newFolder))
            return 0;
        var from = Whole(oldFolder);
        var to = Whole(newFolder);
        if (!Directory.Exists(from) || from.Equals(to, StringComparison.OrdinalIgnoreCase))
            return 0;

        var copied = 0;
        var folder = from;
        try
        {
            var old = new FolderContentSource(from);
            copied += Copy(old.Find(Macro), Path.Combine(to, Macro));
            copied += Copy(old.Find("Option.ini"), Path.Combine(to, WindowOptions));
            foreach (var name in old.List(Capture, "*"))
            {
                var file = old.Find(Capture + "/" + name)!;
                folder = Path.GetDirectoryName(file)!;
                copied += Copy(file, Path.Combine(to, Capture, Path.GetFileName(file)));
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.warn("UserFiles: {} - {}", folder, e.Message);
        }
        return copied;
    }

    /// <summary>The text of a file, null when it is missing or cannot be read.</summary>
    public static string? ReadText(string path) =>
        ReadBytes(path) is { } bytes ? Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF') : null;

    /// <summary>Adds text at the end of a file, which is made with its folder when missing. False on a failure.</summary>
    public static bool AppendText(string path, string text) => Write(path, file => File.AppendAllText(file, text));

    /// <summary>Writes a text file whole, with its folder. On a failure the old file stays, and the result is false.</summary>
    public static bool WriteText(string path, string text) => WriteBytes(path, Encoding.UTF8.GetBytes(text));

    /// <inheritdoc cref="WriteText"/>
    public static bool WriteBytes(string path, byte[] bytes) => Write(path, file =>
    {
        if (s_unread.Contains(file))
            throw new IOException("it could not be read before");
        using (var whole = File.Create(file + ".tmp"))
        {
            whole.Write(bytes);
            whole.Flush(flushToDisk: true);
        }
        File.Move(file + ".tmp", file, overwrite: true);
    });

    /// <summary>Gives a file another name, in place of what had that before. False when there is none, and on a failure.</summary>
    public static bool Move(string from, string to) =>
        File.Exists(Native(from)) && Write(to, file => File.Move(Native(from), file, overwrite: true));

    /// <summary>A path with the separators of this system.</summary>
    internal static string Native(string path) =>
        path.Replace('\\', Path.DirectorySeparatorChar).Replace('/', Path.DirectorySeparatorChar);

    /// <summary>The bytes of a file, null when it is missing, too long or cannot be read.</summary>
    internal static byte[]? ReadBytes(string path, long longest = long.MaxValue)
    {
        var file = Native(path);
        try
        {
            byte[]? bytes = null;
            if (File.Exists(file))
            {
                if (new FileInfo(file).Length > longest)
                    throw new IOException("it is too long");
                bytes = File.ReadAllBytes(file);
            }
            s_unread.Remove(file);
            return bytes;
        }
        catch (Exception e) when (IsRefusal(e))
        {
            s_unread.Add(file);
            Log.warn("{} could not be read and stays as it is: {}", file, e.Message);
            return null;
        }
    }

    /// <summary>Keeps a damaged file beside the one that will replace it.</summary>
    internal static void SetAside(string file) => Write(file, path => File.Move(path, path + ".damaged", overwrite: true));

    private static bool Write(string path, Action<string> write)
    {
        var file = Native(path);
        try
        {
            if (Path.GetDirectoryName(file) is { Length: > 0 } folder)
                Directory.CreateDirectory(folder);
            write(file);
            return true;
        }
        catch (Exception e) when (IsRefusal(e))
        {
            Log.warn("{} could not be written: {}", file, e.Message);
            return false;
        }
    }

    private static int Copy(string? from, string to)
    {
        if (from == null || File.Exists(to))
            return 0;
        Directory.CreateDirectory(Path.GetDirectoryName(to)!);
        File.Copy(from, to);
        return 1;
    }

    private static string Whole(string folder) => Path.TrimEndingDirectorySeparator(Path.GetFullPath(Native(folder)));

    private static bool IsRefusal(Exception e) =>
        e is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException;

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_unread.Clear();
}
