namespace Ombra;

/// <summary>An asset in a package.</summary>
internal sealed class PackagedEntry(string key, AssetKind kind, Package package, long offset, int length, uint checksum) : AssetEntry(key, kind)
{
    // Numbers of other entries of the same catalog.
    private uint[] needs = [];
    private PackagedEntry[] all = [];

    /// <summary>Of what it was made of.</summary>
    internal ulong Source { get; init; }

    internal (long Offset, int Length, uint Checksum) Place => (offset, length, checksum);

    internal override Package Package => package;

    internal override IReadOnlyList<AssetRef> Needs => Array.ConvertAll(needs, n => new AssetRef(all[n].Key, all[n].Kind));

    internal void Link(uint[] needs, PackagedEntry[] all) => (this.needs, this.all) = (needs, all);

    internal override (ReadOnlyMemory<byte> Bytes, IDisposable? Hold) Open()
    {
        var bytes = package.Open(offset, length);
        if (Checksum.Of(bytes.GetSpan()) == checksum) return (bytes.Memory, bytes);
        ((IDisposable)bytes).Dispose();
        package.Distrust();
        throw new InvalidDataException($"The package {package.Name} is damaged where {Kind} \"{Key}\" lies.");
    }
}
