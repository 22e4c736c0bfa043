namespace Ombra;

/// <summary>Finds, loads and gives back what the catalogs list.</summary>
public static partial class Assets
{
    // Nothing needs something that needs something ... further than this.
    private const int DeepestNeed = 64;

    private static readonly Dictionary<(string Key, AssetKind Kind), AssetLoad> Loads = [];

    // Each load of a scene makes a new one.
    private static readonly List<AssetLoad> Scenes = [];

    /// <summary>Starts a load; a second one of the same key shares its asset.</summary>
    /// <exception cref="KeyMissing">No catalog has the key, or has it only for another type.</exception>
    public static AssetHandle<T> Load<T>(string key) where T : class =>
        AssetKinds.Of(typeof(T)) is { } kind && Begin(key, kind, 0) is { } load ? new AssetHandle<T>(new AssetHold(load)) : throw new KeyMissing(key, typeof(T));

    /// <summary>Loads a scene beside those that stand.</summary>
    /// <exception cref="KeyMissing">No catalog has such a scene.</exception>
    public static SceneHandle LoadScene(string key) =>
        Begin(key, AssetKind.Scene, 0) is { } load ? new SceneHandle(new AssetHold(load)) : throw new KeyMissing(key, typeof(Scene));

    /// <summary>All entries under a key or a label.</summary>
    public static IReadOnlyList<Location> Locate(string keyOrLabel, Type? type = null)
    {
        var found = new List<Location>();
        var kind = type is null ? null : AssetKinds.Of(type);
        if (type is not null && kind is null)
            return found;
        foreach (var catalog in Registered)
            foreach (var entry in catalog.Under(keyOrLabel))
                if (kind is null || kind == entry.Kind)
                    found.Add(new Location(entry.Key, entry.Kind.Class(), catalog.Id, entry.Package?.Name ?? "", entry.Labels));
        return found;
    }

    /// <summary>Whether a load would find the key, without loading it.</summary>
    public static bool Has<T>(string key) where T : class => AssetKinds.Of(typeof(T)) is { } kind && (Standing(key, kind) is not null || Find(key, kind) is not null);

    /// <summary>All keys that begin so, each once.</summary>
    public static IEnumerable<string> Keys(string prefix) =>
        Registered.SelectMany(static c => c.Keys).Concat(Loads.Keys.Select(static k => k.Key)).Where(k => k.StartsWith(prefix, StringComparison.Ordinal)).Distinct();

    /// <summary>Gives an object made at run time an address; it replaces whatever is there. It lives until its owner destroys it.</summary>
    public static void Put(string key, EngineObject asset)
    {
        MainThread.Check();
        var kind = AssetKinds.Of(asset.GetType()) ?? throw new ArgumentException($"A {asset.GetType().Name} has no address.", nameof(asset));
        Loads[(key, kind)] = new AssetLoad(key, asset, kind);
    }

    /// <summary>Closes packages that nobody reads, and gives back the memory of everything that was forgotten without being released.</summary>
    /// <param name="collects">Whether the latter happens now; otherwise the runtime chooses its time.</param>
    public static void UnloadUnused(bool collects = true)
    {
        foreach (var catalog in Registered)
            catalog.Close();
        if (collects)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>Whether any load has not ended yet.</summary>
    internal static bool AnyLoading => Loads.Values.Any(static load => !load.Done);

    /// <summary>An asset that is there already; none for all others.</summary>
    internal static EngineObject? Loaded(string key, AssetKind kind) => Standing(key, kind)?.Result as EngineObject;

    /// <summary>The last part of an address, which is the name of what lies there.</summary>
    internal static string NameIn(string key) => key[(key.LastIndexOf('/') + 1)..];

    internal static void Forget(AssetLoad load)
    {
        if (!Scenes.Remove(load) && Loads.TryGetValue((load.Key, load.Kind), out var known) && ReferenceEquals(known, load))
            Loads.Remove((load.Key, load.Kind));
    }

    // The load of an asset, with those of everything that it needs; none when no catalog has it.
    private static AssetLoad? Begin(string key, AssetKind kind, int depth)
    {
        MainThread.Check();
        if (Standing(key, kind) is { } standing)
            return standing;
        if (Find(key, kind) is not { } entry)
            return null;
        var load = new AssetLoad(entry);
        if (kind == AssetKind.Scene)
            Scenes.Add(load);
        else
            Loads[(key, kind)] = load;
        entry.Package?.Locate();
        foreach (var need in entry.Needs)
        {
            if (depth < DeepestNeed && Begin(need.Key, need.Kind, depth + 1) is { Starting: false } other)
                load.Need(other);
            else
                EngineLog.Warn($"{load} goes without {need.Kind} \"{need.Key}\", which {(Find(need.Key, need.Kind) is null ? "no catalog has" : "needs it in turn")}.");
        }
        load.Starting = false;
        AssetQueue.Add(load, Priority);
        return load;
    }

    private static AssetLoad? Standing(string key, AssetKind kind)
    {
        if (!Loads.TryGetValue((key, kind), out var load))
            return null;
        if (!load.Gone)
            return load;
        Loads.Remove((key, kind));
        return null;
    }
}
