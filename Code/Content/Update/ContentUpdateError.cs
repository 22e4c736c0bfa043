namespace Velquor.Content;

/// <summary>What kind of failure ended an update.</summary>
public enum ContentUpdateError
{
    None,

    /// <summary>A request failed.</summary>
    Network,

    /// <summary>A signature is missing or wrong.</summary>
    Signature,

    /// <summary>A pointer or manifest is unreadable or refused.</summary>
    Manifest,

    /// <summary>The catalog is not the one that the manifest describes.</summary>
    CatalogHash,

    /// <summary>The catalog could not be stored or loaded.</summary>
    Catalog,

    /// <summary>The address of the content is missing or not allowed.</summary>
    Config,

    /// <summary>The table package is unusable.</summary>
    Tables,
}
