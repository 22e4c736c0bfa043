namespace Velquor.Practice.Server;

/// <summary>Lets one server at a time keep its accounts in a folder: two would undo each other's changes. The system takes the lock back from a process that dies.</summary>
internal static class AccountLock
{
    private const string FileName = "server.lock";

    /// <summary>Holds the folder until the result is disposed.</summary>
    /// <exception cref="IOException">Another server has it.</exception>
    public static IDisposable Take(string folder)
    {
        var file = Path.Combine(Directory.CreateDirectory(folder).FullName, FileName);
        try
        {
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (IOException) when (File.Exists(file))
        {
            throw new IOException($"The realm is open already. End the other game or server first; both would use the accounts in {folder}.");
        }
    }
}
