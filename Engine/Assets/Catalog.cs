namespace Ombra;

/// <summary>A registered list of assets.</summary>
public abstract class Catalog
{
    private protected Catalog(string id, string file) => (Id, File) = (id, file);

    public string Id { get; }

    /// <summary>The file of the list, or the folder whose files are the assets.</summary>
    public string File { get; }

    /// <summary>Each key once, in order.</summary>
    public abstract IReadOnlyList<string> Keys { get; }

    internal abstract AssetEntry? Find(string key, AssetKind kind);

    /// <summary>Every entry under a key or a label.</summary>
    internal abstract IEnumerable<AssetEntry> Under(string keyOrLabel);

    /// <summary>Lets files go that nobody reads right now.</summary>
    internal virtual void Close() { }

    /// <summary>It is registered no more.</summary>
    internal virtual void Leave() => Close();
}
