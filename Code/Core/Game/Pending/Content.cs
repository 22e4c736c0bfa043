namespace Velquor.Content;

// Content delivery: signatures only.

public static class SignedCatalogProvider
{
    public static bool RemoteRequested => false;
}

public static class MobileBoot
{
    public static bool TouchPlatform { get; set; }
}

/// <summary>The zones that the table of zones lacks.</summary>
public sealed class ZoneCatalog
{
    public List<Entry?>? entries;

    public static string TerrainFileName(string name) => $"zones\\{name}.gtd";

    public sealed class Entry
    {
        public int zoneId;
        public string? name;
        public string? displayName;
        public string? skyFile;
        public string? minimapFile;
        public bool indicateEnemyPlayer;
    }
}

/// <summary>The effects that the engine plays from templates of its own.</summary>
public sealed class FxCatalogAsset
{
    public List<Entry?>? entries;

    public sealed class Entry
    {
        public string? name;
        public int fxId;
        public int soundId;
        public byte aoe;

        public string BundleKey => $"fx\\{name?.ToLowerInvariant()}.fxb";
    }
}
