namespace Ombra;

/// <summary>An asset that a catalog lists.</summary>
internal abstract class AssetEntry(string key, AssetKind kind)
{
    internal string Key => key;
    internal AssetKind Kind => kind;

    internal IReadOnlyList<string> Labels { get; init; } = [];

    /// <summary>What has to be loaded before it.</summary>
    internal virtual IReadOnlyList<AssetRef> Needs => [];

    /// <summary>The package that holds it; none for a loose file.</summary>
    internal virtual Package? Package => null;

    /// <summary>Where its bytes were opened; none for a loose file, which is read anew each time.</summary>
    internal virtual PackagePlace? Where => null;

    /// <summary>The stored bytes, and what to give back when nobody needs them any more. Any thread may ask.</summary>
    /// <exception cref="InvalidDataException">The bytes are not those that the catalog lists.</exception>
    internal abstract (ReadOnlyMemory<byte> Bytes, IDisposable? Hold) Open();
}
