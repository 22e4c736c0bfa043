namespace Velquor.Core;

/// <summary>The game's data in a plain folder, found in any case also where the file system tells cases apart.</summary>
/// <remarks>Folders are listed once. A file that was added later is found under its exact name, or after <see cref="List"/>.</remarks>
public sealed class FolderContentSource(string folder) : IContentSource, IContentSourcePooled
{
    private readonly Dictionary<string, Listing?> _listings = new(StringComparer.Ordinal);

    public string Name => "source";

    public byte[]? Read(string path)
    {
        if (Find(path) is not { } file)
            return null;
        try
        {
            return File.ReadAllBytes(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.warn("{} could not be read: {}", file, e.Message);
            return null;
        }
    }

    public bool ReadPooled(string path, out byte[] buffer, out int length)
    {
        (buffer, length) = ([], 0);
        if (Find(path) is not { } file)
            return false;
        byte[]? rented = null;
        try
        {
            using var handle = File.OpenHandle(file, options: FileOptions.SequentialScan);
            var size = checked((int)RandomAccess.GetLength(handle));
            rented = FileIO.RentBuffer(size);
            while (length < size)
            {
                var read = RandomAccess.Read(handle, rented.AsSpan(length, size - length), length);
                if (read == 0)
                    break;
                length += read;
            }
            buffer = rented;
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or OverflowException)
        {
            if (rented != null)
                FileIO.ReturnBuffer(rented);
            (buffer, length) = ([], 0);
            Log.warn("{} could not be read: {}", file, e.Message);
            return false;
        }
    }

    public bool Exists(string path) => Find(path) != null;

    public string[] List(string dir, string wildcard)
    {
        var key = ContentSource.Normalize(dir);
        _listings.Remove(key);
        if (ContentSource.IsAbsolute(key) || ListingOf(key) is not { } listing)
            return [];
        return [.. listing.Files.Keys.Where(name => ContentSource.WildcardMatch(name, wildcard)).Order(StringComparer.Ordinal)];
    }

    /// <summary>False: the files of a folder are raw, and the engine layer decodes them.</summary>
    public bool TryGetTexture(string path, bool wantPixels, out ContentTexture texture)
    {
        texture = default;
        return false;
    }

    /// <summary>The file on disk, null when there is none.</summary>
    internal string? Find(string path)
    {
        var key = ContentSource.Normalize(path);
        if (key.Length == 0 || ContentSource.IsAbsolute(key))
            return null;
        var slash = key.LastIndexOf('/');
        if (ListingOf(slash < 0 ? "" : key[..slash])?.Files.TryGetValue(key[(slash + 1)..], out var file) == true)
            return file;
        file = Path.Combine(folder, ContentSource.Clean(path, GameFolders.DataRoot, lower: false));
        return File.Exists(file) ? file : null;
    }

    private Listing? ListingOf(string key)
    {
        if (_listings.TryGetValue(key, out var listing))
            return listing;
        var slash = key.LastIndexOf('/');
        var place = key.Length == 0 ? folder : ListingOf(slash < 0 ? "" : key[..slash])?.Folders.GetValueOrDefault(key[(slash + 1)..]);
        return _listings[key] = place != null && Directory.Exists(place) ? new Listing(place) : null;
    }

    /// <summary>The files and folders of one folder, by the name in their keys.</summary>
    private sealed class Listing(string place)
    {
        public readonly Dictionary<string, string> Files = ByKey(Directory.GetFiles(place));
        public readonly Dictionary<string, string> Folders = ByKey(Directory.GetDirectories(place));

        private static Dictionary<string, string> ByKey(string[] paths)
        {
            Array.Sort(paths, StringComparer.Ordinal); // of two names that differ in case only, always the same one
            var found = new Dictionary<string, string>(StringComparer.Ordinal);
            foreach (var path in paths)
                found.TryAdd(ContentSource.Normalize(Path.GetFileName(path), ""), path);
            return found;
        }
    }
}
