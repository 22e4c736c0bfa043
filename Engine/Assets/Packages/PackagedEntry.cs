/*
 * Knows where an asset lies in a package and opens it there. What is stored whole is given out as
 * a piece of the mapping; what is packed is unpacked into memory of its own and offered to
 * AssetStock. The checksum is that of the stored bytes, so it is compared before unpacking.
 */
namespace Ombra;

/// <summary>An asset in a package.</summary>
internal sealed class PackagedEntry(string key, AssetKind kind, Package package, long offset, int length, int unpacked, uint checksum) : AssetEntry(key, kind)
{
    // Numbers of other entries of the same catalog.
    private uint[] needs = [];
    private PackagedEntry[] all = [];

    /// <summary>Of what it was made of.</summary>
    internal ulong Source { get; init; }

    internal (long Offset, int Length, int Unpacked, uint Checksum) Place => (offset, length, unpacked, checksum);

    internal override Package Package => package;

    internal override IReadOnlyList<AssetRef> Needs => Array.ConvertAll(needs, n => new AssetRef(all[n].Key, all[n].Kind));

    internal void Link(uint[] needs, PackagedEntry[] all) => (this.needs, this.all) = (needs, all);

    internal override PackagePlace? Where => package.Place(offset);

    internal override (ReadOnlyMemory<byte> Bytes, IDisposable? Hold) Open()
    {
        if (length == unpacked)
        {
            var stored = OpenPacked();
            return (stored.Memory, stored);
        }
        using IDisposable piece = package.Open(offset, length);
        // The piece is opened before this because mapping the file sets the time of writing that
        // Where is made of.
        if (AssetStock.Find<UnpackedBytes>(Where) is { } kept)
            return (kept.Memory, null);
        var bytes = Checked((PackageBytes)piece);
        var made = UnpackedBytes.Of(bytes.GetSpan(), unpacked) ?? throw new InvalidDataException($"{Kind} \"{Key}\" in the package {package.Name} cannot be unpacked.");
        // When the stock keeps the memory, the caller gets nothing to dispose, as that would free
        // it under later users.
        return (made.Memory, AssetStock.Keep(Where, made, unpacked) ? null : made);
    }

    /// <summary>The bytes as they lie in the package.</summary>
    /// <exception cref="InvalidDataException">They are not those that the catalog lists.</exception>
    internal PackageBytes OpenPacked() => Checked(package.Open(offset, length));

    /// <summary>
    /// On a mismatch the piece is given back here, since OpenPacked's caller never receives it.
    /// </summary>
    private PackageBytes Checked(PackageBytes bytes)
    {
        if (Checksum.Of(bytes.GetSpan()) == checksum)
            return bytes;
        ((IDisposable)bytes).Dispose();
        package.Distrust();
        throw new InvalidDataException($"The package {package.Name} is damaged where {Kind} \"{Key}\" lies.");
    }
}
