namespace Velquor.View;

/// <summary>A <see cref="FxCatalogAsset"/> as the engine's packages hold it.</summary>
public sealed class FxCatalogRecord : Record
{
    public List<Entry> entries = [];

    /// <summary>The catalog of the installed content; null when it has none.</summary>
    public static FxCatalogAsset? Load() => VisualCatalogs.Load<FxCatalogRecord>(FxCatalogAsset.Key) is { } record
        ? new FxCatalogAsset { entries = [.. record.entries] }
        : null;

    [Stored]
    public sealed class Entry : FxCatalogAsset.Entry;
}
