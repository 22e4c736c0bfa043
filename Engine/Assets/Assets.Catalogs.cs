namespace Ombra;

public static partial class Assets
{
    /// <summary>The id of the catalog that belongs to the program.</summary>
    public const string BuiltInCatalog = "builtin";

    private static readonly List<Catalog> Registered = [];

    /// <summary>In the order registered; the last one that has a key wins.</summary>
    public static IReadOnlyList<Catalog> Catalogs => Registered;

    /// <summary>Whether the built-in catalog was read.</summary>
    public static bool Ready { get; private set; }

    /// <summary>Where the program's own content lies, in a folder for each platform.</summary>
    public static string Folder { get; set; } = Path.Combine(Files.Program, "content");

    /// <summary>Changes the places of packages before they are opened. Whoever sets it calls the one that was there before.</summary>
    public static Func<string, string>? Rewrite { get; set; }

    /// <summary>Which urgency the next loads have; higher ones come first.</summary>
    public static int Priority { get; set; }

    /// <summary>Milliseconds of each frame that finishing loads may take.</summary>
    public static float UploadMs { get; set; }

    /// <summary>Megabytes that go to the graphics card in a frame.</summary>
    public static int UploadMb { get; set; }

    /// <summary>The folder name of this platform's packages. All desktops share theirs.</summary>
    public static string PlatformFolder => OperatingSystem.IsAndroid() ? "android" : OperatingSystem.IsIOS() ? "ios" : "desktop";

    /// <summary>Reads the built-in catalog; again after a failure.</summary>
    /// <exception cref="IOException">There is none, or it cannot be read.</exception>
    /// <exception cref="InvalidDataException">It is damaged.</exception>
    public static void Init()
    {
        if (Ready)
            return;
        var catalog = ReadCatalog(Path.Combine(Folder, PlatformFolder, PackageWriter.CatalogName), BuiltInCatalog);
        Registered.Insert(0, catalog);
        Ready = true;
    }

    /// <summary>Keeps builders from changing the built-in packages until their catalog goes.</summary>
    public static void HoldBuiltIn() => Registered.OfType<PackagedCatalog>().FirstOrDefault(static c => c.Id == BuiltInCatalog)?.Hold();

    /// <summary>Registers a catalog; one that had the same id goes.</summary>
    /// <exception cref="IOException">The file cannot be read.</exception>
    /// <exception cref="InvalidDataException">It is no catalog, a damaged one, or one for another platform.</exception>
    public static Catalog AddCatalog(string file, string id) => Register(ReadCatalog(file, id));

    /// <summary>
    /// Registers a folder of loose sources, for development: whoever asks for an asset gets what "key.json", "key.png" or another such file holds
    /// at that moment.
    /// </summary>
    public static Catalog AddFolder(string folder, string id) => Register(new LooseCatalog(id, folder));

    /// <summary>What was loaded from the catalog stays.</summary>
    public static void RemoveCatalog(string id)
    {
        MainThread.Check();
        var at = Registered.FindIndex(c => c.Id == id);
        if (at < 0)
            return;
        Registered[at].Leave();
        Registered.RemoveAt(at);
        Ready &= id != BuiltInCatalog;
    }

    /// <summary>What would have to be fetched for these keys and labels; 0 when all of it is here.</summary>
    public static long BytesMissing(IEnumerable<string> keys) => Missing(keys).Sum(static p => p.Size);

    /// <summary>Fetches the packages of all these keys and labels, each checked against its signed size and hash before it counts.</summary>
    public static Download Fetch(IEnumerable<string> keys) => Download.Start(Missing(keys));

    internal static IEnumerable<Package> Packages => Registered.OfType<PackagedCatalog>().SelectMany(static c => c.Packages);

    private static Catalog Register(Catalog catalog)
    {
        RemoveCatalog(catalog.Id);
        Registered.Add(catalog);
        return catalog;
    }

    private static PackagedCatalog ReadCatalog(string file, string id)
    {
        var catalog = PackagedCatalog.Read(id, file);
        return catalog.Platform == PlatformFolder ? catalog : throw new InvalidDataException($"The catalog is for {catalog.Platform}, not for {PlatformFolder}.");
    }

    private static AssetEntry? Find(string key, AssetKind kind)
    {
        for (var i = Registered.Count - 1; i >= 0; i--)
            if (Registered[i].Find(key, kind) is { } entry)
                return entry;
        return null;
    }

    // The packages under these keys and labels and of all that those assets need, as far as they are not here.
    internal static List<Package> Missing(IEnumerable<string> keys)
    {
        MainThread.Check();
        var seen = new HashSet<AssetEntry>();
        var left = new Stack<AssetEntry>(keys.SelectMany(static key => Registered.SelectMany(c => c.Under(key))));
        while (left.TryPop(out var entry))
        {
            if (!seen.Add(entry))
                continue;
            foreach (var need in entry.Needs)
                if (Find(need.Key, need.Kind) is { } other)
                    left.Push(other);
        }
        var packages = seen.Select(static e => e.Package).OfType<Package>().Distinct().ToList();
        foreach (var package in packages)
            package.Locate();
        return [.. packages.Where(static p => p.IsMissing)];
    }
}
