namespace Velquor.View;

/// <summary>A <see cref="ZoneCatalog"/> as the engine's packages hold it.</summary>
public sealed class ZoneCatalogRecord : Record
{
    public List<Entry> entries = [];

    /// <summary>The catalog of the installed content; null when it has none.</summary>
    public static ZoneCatalog? Load() => VisualCatalogs.Load<ZoneCatalogRecord>(ZoneCatalog.Key) is { } record
        ? new ZoneCatalog { entries = [.. record.entries] }
        : null;

    [Stored]
    public sealed class Entry : ZoneCatalog.Entry;
}
