namespace Velquor.View;

/// <summary>
/// Serves the game's data out of packs: many files in one asset, loaded whole and kept while the budget allows. An index tells where
/// each file lies. Textures are assets of their own. Main thread only.
/// </summary>
public sealed partial class PackContentSource : IContentSource, IContentSourceDiagnostics, IContentSourcePooled
{
    /// <summary>The address of the index.</summary>
    public const string IndexKey = "content/index";

    public const string SourceName = "pack";

    /// <summary>The switch before a cache size in MiB.</summary>
    public const string CacheArg = "-content-pack-cache";

    /// <summary>The cache of machines with little memory, in MiB.</summary>
    public const int DefaultCacheMB = 64;

    private const long MB = 1 << 20;

    private readonly ContentIndex _index;
    private readonly int _mainThread = Environment.CurrentManagedThreadId;
    private readonly HashSet<string> _warned = new(StringComparer.Ordinal);

    internal PackContentSource(ContentIndex index, long budget)
    {
        _index = index;
        _budget = budget;
    }

    public string Name => SourceName;

    public ContentIndex Index => _index;

    /// <summary>Files read.</summary>
    public long Reads { get; private set; }

    /// <summary>Files asked for that are not there.</summary>
    public long Misses { get; private set; }

    /// <summary>Opens the installed content; null, with the reason, when there is none or it is damaged.</summary>
    public static PackContentSource? Create(out string error)
    {
        error = "";
        var handle = ContentLoader.LoadNow<DataAsset>(IndexKey);
        try
        {
            if (handle.Result is not { } asset)
            {
                error = "İçerik dizini yok (content/index): içerik paketleri kurulmamış ya da indirilmemiş";
                return null;
            }
            var index = ContentIndex.Parse(asset.Bytes.ToArray());
            var budget = CacheMBFromCommandLine();
            EngineLog.Info($"Velquor içerik dizini: {index.Count} kayıt, {index.PackCount} paket, önbellek {budget} MB");
            return new PackContentSource(index, budget * MB);
        }
        catch (InvalidDataException e)
        {
            error = "İçerik dizini bozuk: " + e.Message;
            return null;
        }
        finally
        {
            handle.Release();
        }
    }

    public byte[]? Read(string path)
    {
        if (!TryFind(path, out var place))
            return null;
        return place.ToArray();
    }

    public bool ReadPooled(string path, out byte[] buffer, out int length)
    {
        (buffer, length) = ([], 0);
        if (!TryFind(path, out var place))
            return false;
        (buffer, length) = (FileIO.RentBuffer(place.Length), place.Length);
        place.CopyTo(buffer);
        return true;
    }

    public bool Exists(string path) => _index.Contains(KeyFor(path));

    public string[] List(string dir, string wildcard)
    {
        var key = ContentSource.Normalize(dir);
        return ContentSource.IsAbsolute(key) ? [] : _index.List(key, wildcard);
    }

    /// <summary>Packs have no folder to tell.</summary>
    public string RootOf(string path) => "";

    // The bytes of a file inside its pack, to be copied before anything else is loaded.
    private bool TryFind(string path, out ReadOnlySpan<byte> place)
    {
        place = default;
        if (!IsMainThread(path))
            return false;
        if (KeyFor(path) is { } key && _index.TryGet(key, out var entry) && entry.IsRaw && GetPack(entry.Pack) is { } pack)
        {
            if (entry.Offset + (long)entry.Length <= pack.Data.Length)
            {
                Reads++;
                place = pack.Data.Span.Slice((int)entry.Offset, (int)entry.Length);
                return true;
            }
            EngineLog.Error($"Velquor: içerik dizini paketle tutmuyor: {key} ({pack.Address} {entry.Offset}+{entry.Length} > {pack.Data.Length})");
        }
        Misses++;
        return false;
    }

    private string? KeyFor(string path)
    {
        var key = ContentSource.Normalize(path);
        if (!ContentSource.IsAbsolute(key))
            return key;
        if (_warned.Add(key))
            EngineLog.Warn($"Velquor: içerik paketinde mutlak yol (ıskalama): {path}");
        return null;
    }

    private bool IsMainThread(string path)
    {
        if (Environment.CurrentManagedThreadId == _mainThread)
            return true;
        EngineLog.Error($"Velquor: içerik paketi ana iş parçacığı dışından istendi ({path})");
        return false;
    }
}
