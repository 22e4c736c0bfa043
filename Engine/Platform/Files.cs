namespace Ombra;

/// <summary>Where the program keeps what it writes.</summary>
public static class Files
{
    private static int written;

    /// <summary>The player's own files. This one setting, or the start option "data" with a folder, moves them all.</summary>
    public static string Data { get; set; } = Platform.Option("data") is { Length: > 0 } folder ? Path.GetFullPath(folder) : DefaultData();

    /// <summary>The folder of the program.</summary>
    public static string Program => AppContext.BaseDirectory;

    public static string Logs => Path.Combine(Data, "logs");

    /// <summary>Writes a file in one step: whoever reads it sees the old or the new content, whatever happens meanwhile. Its folder is made.</summary>
    public static void Replace(string path, ReadOnlySpan<byte> content) => Replace(path, content, false);

    /// <param name="ownerOnly">Nobody else on the machine may read the file.</param>
    internal static void Replace(string path, ReadOnlySpan<byte> content, bool ownerOnly)
    {
        path = Path.GetFullPath(path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Two programs may write the same file at once: each has its own copy beside it.
        var copy = $"{path}.{Environment.ProcessId}-{Interlocked.Increment(ref written)}.new";
        var how = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, BufferSize = 0 };
        if (ownerOnly && !OperatingSystem.IsWindows())
            how.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using (var file = new FileStream(copy, how))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(copy, path, overwrite: true);
        }
        catch
        {
            File.Delete(copy);
            throw;
        }
    }

    private static string DefaultData()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        if (home.Length == 0)
            home = Path.GetTempPath();
        return Path.Combine(home, global::System.Reflection.Assembly.GetEntryAssembly()?.GetName().Name ?? "Ombra");
    }
}
