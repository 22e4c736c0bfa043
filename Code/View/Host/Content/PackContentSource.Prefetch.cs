namespace Velquor.View;

// Loads that are started before anybody needs them.
public sealed partial class PackContentSource
{
    /// <summary>Packs that may be on their way at once.</summary>
    public const int MaxPackPrefetch = 6;

    /// <summary>Textures that may be on their way at once.</summary>
    public const int MaxTexPrefetch = 96;

    private readonly Dictionary<int, AssetHandle<DataAsset>> _packPrefetch = [];
    private readonly Dictionary<string, AssetHandle<Texture>> _texPrefetch = new(StringComparer.Ordinal);

    /// <summary>Packs that were on their way already when they were needed.</summary>
    public long PrefetchPackHits { get; private set; }

    /// <summary>Textures that were on their way already when they were needed.</summary>
    public long PrefetchTexHits { get; private set; }

    /// <summary>Loads that nobody needed.</summary>
    public long PrefetchDropped { get; private set; }

    /// <summary>Starts to load some of a folder's files, without waiting for any.</summary>
    public void Prefetch(string dir, string[]? names, int start, int count)
    {
        if (names == null || Environment.CurrentManagedThreadId != _mainThread)
            return;
        var end = (int)Math.Min(names.Length, (long)start + count);
        for (var i = Math.Max(0, start); i < end; i++)
        {
            if (KeyFor($"{dir}/{names[i]}") is not { } key || !_index.TryGet(key, out var entry))
                continue;
            if (entry.IsRaw)
                PrefetchPack(entry.Pack);
            else if (entry.IsTexture && !entry.ImportError)
                PrefetchTexture(key);
        }
    }

    /// <summary>Drops every load that nobody has needed so far.</summary>
    public void ReleasePrefetch()
    {
        PrefetchDropped += _packPrefetch.Count + _texPrefetch.Count;
        foreach (var handle in _packPrefetch.Values)
            handle.Release();
        foreach (var handle in _texPrefetch.Values)
            handle.Release();
        _packPrefetch.Clear();
        _texPrefetch.Clear();
    }

    private void PrefetchPack(int no)
    {
        if (_packPrefetch.Count >= MaxPackPrefetch || _packs.ContainsKey(no) || _packPrefetch.ContainsKey(no) || _failedPacks.Contains(no))
            return;
        if (_index.PackAddress(no) is not { } address || BytesMissing(address) != 0)
            return;
        var handle = ContentLoader.LoadAsync<DataAsset>(address);
        if (handle.Valid)
            _packPrefetch.Add(no, handle);
    }

    private void PrefetchTexture(string key)
    {
        if (_texPrefetch.Count >= MaxTexPrefetch || _texPrefetch.ContainsKey(key))
            return;
        var handle = ContentLoader.LoadAsync<Texture>(ContentFormat.TextureAddress(key));
        if (handle.Valid)
            _texPrefetch.Add(key, handle);
    }
}
