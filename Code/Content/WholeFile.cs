namespace Velquor.Content;

/// <summary>Writes files in one step: whatever happens meanwhile, there is the old file or the new one.</summary>
internal static class WholeFile
{
    /// <exception cref="IOException">The disk is full, for example; the old file stays.</exception>
    /// <exception cref="UnauthorizedAccessException">The folder cannot be written.</exception>
    public static void Replace(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var beside = path + ".tmp";
        try
        {
            using (var file = File.Create(beside))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(beside, path, overwrite: true);
        }
        catch
        {
            File.Delete(beside);
            throw;
        }
    }
}
