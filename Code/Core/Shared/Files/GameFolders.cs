namespace Velquor.Core;

/// <summary>Where the game's data and the player's own files lie.</summary>
internal static class GameFolders
{
    /// <summary>The data root: put before every data name as it is.</summary>
    public static string DataRoot = "";

    /// <summary>The host's folder for the player's own files.</summary>
    public static Func<string>? HostUserDir;

    /// <summary>The folder of the player's own files, with a separator at its end; the data root without a host.</summary>
    public static string UserDir()
    {
        if (HostUserDir == null)
            return DataRoot;
        var folder = HostUserDir();
        return folder.EndsWith('\\') || folder.EndsWith('/') ? folder : folder + "\\";
    }

    [Reset(Lifetime.Host)]
    private static void Reset() => (DataRoot, HostUserDir) = ("", null);
}
