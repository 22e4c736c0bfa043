namespace Ombra;

/// <summary>A registered list of assets and of the packages that hold them.</summary>
public sealed class Catalog
{
    internal Catalog(string id, string file) => (Id, File) = (id, file);

    public string Id { get; }

    public string File { get; }

    public IReadOnlyList<string> Keys { get; internal set; } = [];
}
