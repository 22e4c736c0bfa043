using System.Diagnostics;

namespace Velquor.Practice.Server;

/// <summary>Lets one server at a time keep its accounts in a folder: two would undo each other's changes. The system takes the lock back from a process that dies.</summary>
internal static class AccountLock
{
    private const string FileName = "server.lock";
    private const int PauseMs = 100;

    // Whoever starts the game again at once finds the last one still closing, though its window is gone.
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(5);

    /// <summary>Holds the folder until the result is disposed.</summary>
    /// <exception cref="IOException">Another server has it.</exception>
    public static IDisposable Take(string folder)
    {
        var file = Path.Combine(Directory.CreateDirectory(folder).FullName, FileName);
        for (var start = Stopwatch.GetTimestamp();; Thread.Sleep(PauseMs))
        {
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
            }
            catch (IOException) when (File.Exists(file))
            {
                if (Stopwatch.GetElapsedTime(start) > s_patience)
                    throw new IOException($"The realm is open already. End the other game or server first; both would use the accounts in {folder}.");
            }
        }
    }
}
