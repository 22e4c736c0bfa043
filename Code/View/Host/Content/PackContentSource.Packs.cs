using System.Diagnostics;
using System.Globalization;

namespace Velquor.View;

// The packs in memory: the ones read last stay as long as the budget allows.
public sealed partial class PackContentSource
{
    private readonly Dictionary<int, Pack> _packs = [];
    private readonly LinkedList<Pack> _lru = []; // the last one read first
    private readonly HashSet<int> _failedPacks = [];
    private long _budget;
    private long _cached;
    private long _packTicks;

    /// <summary>What the cache may hold. A single larger pack is kept all the same, alone.</summary>
    public long BudgetBytes => _budget;

    /// <summary>What the cache holds.</summary>
    public long CachedBytes => _cached;

    public long PackLoads { get; private set; }

    /// <summary>Packs that had to make room.</summary>
    public long PackEvictions { get; private set; }

    public long PackFailures { get; private set; }

    /// <summary>The cache size in MiB that the command line asks for, else the one that suits the machine.</summary>
    public static int CacheMBFromCommandLine()
    {
        foreach (var text in CommandLine.AllAfter(CacheArg))
        {
            if (int.TryParse(text, CultureInfo.InvariantCulture, out var mb) && mb > 0)
                return mb;
        }
        return GameCacheMB(Platform.MemoryMb);
    }

    /// <summary>The cache size in MiB for a machine with this much memory.</summary>
    public static int GameCacheMB(int systemMemoryMB) => systemMemoryMB switch
    {
        < 3073 => DefaultCacheMB,
        <= 4200 => 112,
        <= 6200 => 160,
        _ => 256,
    };

    /// <summary>Changes the size of the cache; ignored unless positive.</summary>
    public void SetBudgetMB(int mb)
    {
        if (mb <= 0)
            return;
        _budget = mb * MB;
        Evict(0);
    }

    /// <summary>Gives all memory back, and lets packs that failed be tried again.</summary>
    public void ReleaseAll()
    {
        ReleasePrefetch();
        Evict(long.MaxValue - _cached);
        _failedPacks.Clear();
    }

    /// <summary>Gives back the packs that nobody has read for so many seconds.</summary>
    /// <returns>Whether there were any.</returns>
    public bool ReleaseIdle(double seconds)
    {
        var count = _lru.Count;
        while (_lru.Last is { } last && last.Value.Read < Clock.Live - seconds)
            Evict(last.Value);
        return _lru.Count < count;
    }

    private Pack? GetPack(int no)
    {
        if (_packs.TryGetValue(no, out var pack))
        {
            pack.Read = Clock.Live;
            if (_lru.First != pack.Node)
            {
                _lru.Remove(pack.Node);
                _lru.AddFirst(pack.Node);
            }
            return pack;
        }
        return _failedPacks.Contains(no) ? null : LoadPack(no);
    }

    private Pack? LoadPack(int no)
    {
        if (_index.PackAddress(no) is not { } address)
            return Fail(no, $"paket numarası dizinde yok: {no}");

        if (_packPrefetch.Remove(no, out var handle))
        {
            PrefetchPackHits++;
        }
        else
        {
            if (BytesMissing(address) is > 0 and var missing)
                return Fail(no, $"paket yerel önbellekte değil ({address}, {missing} B indirilmeli): 'src' önindirmesi eksik");
            handle = ContentLoader.LoadAsync<DataAsset>(address);
            if (!handle.Valid)
                return Fail(no, "paket anahtarı yok: " + address);
        }

        var start = Stopwatch.GetTimestamp();
        var asset = handle.Wait();
        _packTicks += Stopwatch.GetTimestamp() - start;
        if (asset == null)
        {
            var why = handle.Error;
            handle.Release();
            return Fail(no, $"paket yüklenemedi: {address} ({why})");
        }
        Evict(asset.Bytes.Length);
        var pack = new Pack(no, address, handle, asset.Bytes);
        _lru.AddFirst(pack.Node);
        _packs.Add(no, pack);
        _cached += pack.Data.Length;
        PackLoads++;
        return pack;
    }

    // Packs are fetched before the game starts, never while somebody waits for a file.
    private static long BytesMissing(string address) => SignedCatalogProvider.RemoteRequested ? Assets.BytesMissing([address]) : 0;

    private Pack? Fail(int no, string reason)
    {
        _failedPacks.Add(no);
        PackFailures++;
        EngineLog.Error("Velquor: içerik paketi — " + reason);
        return null;
    }

    private void Evict(long incoming)
    {
        while (_lru.Last is { } last && _cached + incoming > _budget)
            Evict(last.Value);
    }

    private void Evict(Pack pack)
    {
        _lru.Remove(pack.Node);
        _packs.Remove(pack.No);
        _cached -= pack.Data.Length;
        pack.Handle.Release();
        PackEvictions++;
    }

    /// <summary>A pack in memory. The data are a view of the loaded asset.</summary>
    private sealed class Pack
    {
        public readonly int No;
        public readonly string Address;
        public readonly AssetHandle<DataAsset> Handle;
        public readonly ReadOnlyMemory<byte> Data;
        public readonly LinkedListNode<Pack> Node;

        /// <summary>When somebody last needed it.</summary>
        public double Read = Clock.Live;

        public Pack(int no, string address, AssetHandle<DataAsset> handle, ReadOnlyMemory<byte> data)
        {
            No = no;
            Address = address;
            Handle = handle;
            Data = data;
            Node = new LinkedListNode<Pack>(this);
        }
    }
}
