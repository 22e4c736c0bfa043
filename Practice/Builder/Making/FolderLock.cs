namespace Velquor.Practice.Builder;

/// <summary>Lets one process at a time write into a folder. The system takes the lock back from a process that dies.</summary>
internal static class FolderLock
{
    public const string FileName = "build.lock";

    private static readonly TimeSpan s_pause = TimeSpan.FromMilliseconds(50);

    /// <summary>Waits until the folder is free, and holds it until the result is disposed.</summary>
    public static IDisposable Take(string folder)
    {
        var file = Path.Combine(Directory.CreateDirectory(folder).FullName, FileName);
        while (true)
        {
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
            }
            catch (IOException) when (File.Exists(file))
            {
                Thread.Sleep(s_pause);
            }
        }
    }
}
