using System.IO.Enumeration;

namespace Velquor.Core;

/// <summary>The bound content source, and the rules for its paths.</summary>
public static partial class ContentSource
{
    private const string PlayerPictures = "symbol/";

    private static FolderContentSource? s_user;
    private static string? s_userFolder;

    /// <summary>The source that serves the game's data, null before one is bound.</summary>
    public static IContentSource? Current { get; private set; }

    /// <summary>The name under which a file is tried again that was not found, null for none.</summary>
    public static Func<string, string?>? CorrectName { get; set; }

    /// <summary>The key of a legacy path: relative to the data root, with "/" and small ASCII letters, never leading out of it.</summary>
    public static string Normalize(string? path) => Normalize(path, GameFolders.DataRoot);

    /// <summary>The key of a path relative to the given root.</summary>
    public static string Normalize(string? path, string root) => Clean(path, root, lower: true);

    /// <summary>Whether a key begins with a drive; such files are never part of the data.</summary>
    public static bool IsAbsolute(string? key) => key is [_, ':', ..];

    /// <summary>Whether a name matches a pattern with "*" and "?", in any case. "" and "*.*" match every name.</summary>
    public static bool WildcardMatch(string name, string? pattern) =>
        pattern is null or "" or "*" or "*.*" || FileSystemName.MatchesSimpleExpression(pattern, name);

    /// <summary>A path without its root, in "/", with every "." and ".." resolved.</summary>
    internal static string Clean(string? path, string root, bool lower)
    {
        var rest = path.AsSpan().Trim();
        if (root.Length > 0 && StartsWith(rest, root))
            rest = rest[root.Length..];

        var key = rest.Length <= 512 ? stackalloc char[rest.Length] : new char[rest.Length];
        var length = 0;
        while (!rest.IsEmpty)
        {
            var end = rest.IndexOfAny('/', '\\');
            var segment = end < 0 ? rest : rest[..end];
            rest = end < 0 ? [] : rest[(end + 1)..];
            if (segment is "" or ".")
                continue;
            if (segment is "..")
            {
                length = Math.Max(0, key[..length].LastIndexOf('/'));
                continue;
            }
            if (length > 0)
                key[length++] = '/';
            foreach (var c in segment)
                key[length++] = lower && c is >= 'A' and <= 'Z' ? (char)(c + 32) : c;
        }
        return length == path?.Length && key[..length].SequenceEqual(path) ? path : key[..length].ToString();
    }

    private static bool StartsWith(ReadOnlySpan<char> path, string root)
    {
        if (path.Length < root.Length)
            return false;
        for (var i = 0; i < root.Length; i++)
        {
            if (Folded(path[i]) != Folded(root[i]))
                return false;
        }
        return true;
    }

    private static char Folded(char c) => c switch
    {
        '\\' => '/',
        >= 'A' and <= 'Z' => (char)(c + 32),
        _ => c,
    };

    private static byte[]? Read(string path) =>
        PlayersOwn(path)?.Read(path) ?? Current!.Read(path) ?? (Corrected(path) is { } name ? Current!.Read(name) : null);

    private static bool ReadPooled(string path, out byte[] buffer, out int length)
    {
        if (PlayersOwn(path) is { } user && user.ReadPooled(path, out buffer, out length))
            return true;
        var source = (IContentSourcePooled)Current!;
        return source.ReadPooled(path, out buffer, out length)
            || Corrected(path) is { } name && source.ReadPooled(name, out buffer, out length);
    }

    private static bool Exists(string path) =>
        PlayersOwn(path)?.Exists(path) == true || Current!.Exists(path) || Corrected(path) is { } name && Current!.Exists(name);

    private static string? Corrected(string path) => CorrectName?.Invoke(path) is { } name && name != path ? name : null;

    // The packages hold the game's files only; a picture for the clan's crest is one of the player's own.
    private static FolderContentSource? PlayersOwn(string path)
    {
        if (GameFolders.HostUserDir == null)
            return null;
        var key = Normalize(path);
        if (!key.StartsWith(PlayerPictures, StringComparison.Ordinal) || key.IndexOf('/', PlayerPictures.Length) >= 0)
            return null;
        var folder = UserFiles.Native(GameFolders.UserDir());
        if (folder != s_userFolder)
            (s_user, s_userFolder) = (new FolderContentSource(folder), folder);
        return s_user;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_user = null;
        s_userFolder = null;
        Current = null;
        CorrectName = null;
    }
}
