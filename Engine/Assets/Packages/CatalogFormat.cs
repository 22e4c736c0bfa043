namespace Ombra;

/// <summary>
/// The forms of catalogs and packages, little-endian; a text is u16 length and UTF-8.
/// A package is "OPAK", u16 version and the assets, each at a multiple of 16 bytes. Those that get a fifth smaller by it are LZ4 blocks.
/// A catalog is "OCAT", u16 version, text platform; u32 count of packages, each text name, u64 size, SHA-256; u32 count of labels, each a text;
/// u32 count of entries, sorted by key and kind, each text key, u8 kind, u16 package, u64 offset, u32 length there, u32 length when unpacked, u32 checksum,
/// u64 hash of the source, u8 count of labels, each u16, u16 count of the assets that it needs, each u32 number of an entry.
/// </summary>
internal static class CatalogFormat
{
    internal const ushort Version = 2;
    internal const int Alignment = 16;

    /// <summary>The bytes of an entry without key, labels and needs.</summary>
    internal const int SmallestEntry = 2 + 1 + 2 + 8 + 4 + 4 + 4 + 8 + 1 + 2;

    internal static ReadOnlySpan<byte> PackageMagic => "OPAK"u8;
    internal static ReadOnlySpan<byte> CatalogMagic => "OCAT"u8;
}
