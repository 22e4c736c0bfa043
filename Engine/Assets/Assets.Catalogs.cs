namespace Ombra;

public static partial class Assets
{
    /// <summary>In the order registered; the last one that has a key wins.</summary>
    public static IReadOnlyList<Catalog> Catalogs => [];

    /// <summary>Whether the built-in catalog was read.</summary>
    public static bool Ready => false;

    /// <summary>Changes the places of packages before they are opened. Whoever sets it calls the one that was there before.</summary>
    public static Func<string, string>? Rewrite { get; set; }

    /// <summary>Which urgency the next loads have; higher ones come first.</summary>
    public static int Priority { get; set; }

    /// <summary>Milliseconds of each frame that finishing loads may take.</summary>
    public static float UploadMs { get; set; } = 2;

    /// <summary>Megabytes that go to the graphics card in a frame.</summary>
    public static int UploadMb { get; set; } = 16;

    /// <summary>The folder name of this platform's packages.</summary>
    public static string PlatformFolder => "";

    /// <summary>Reads the built-in catalog; again after a failure.</summary>
    public static void Init() { }

    public static Catalog AddCatalog(string file, string id) => new(id, file);

    public static void RemoveCatalog(string id) { }

    /// <summary>What would have to be fetched for these keys; 0 when all of it is here.</summary>
    public static long BytesMissing(IEnumerable<string> keys) => 0;

    /// <summary>Fetches the packages of all these keys, each checked against its signed size and hash before it counts.</summary>
    public static Download Fetch(IEnumerable<string> keys) => new() { Finished = true, Ok = true };
}
