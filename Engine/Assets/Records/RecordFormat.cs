namespace Ombra;

/// <summary>
/// The form of stored records. Little-endian: "OREC", u16 version, u32 number of texts, each u16 length and UTF-8, then an object.
/// A value is a <see cref="RecordTag"/> and its data; those that hold others are at most 64 deep.
/// </summary>
internal static class RecordFormat
{
    internal const ushort Version = 1;
    internal const int Depth = 64;

    internal static ReadOnlySpan<byte> Magic => "OREC"u8;
}

/// <summary>What follows in a record; the numbers are stored.</summary>
internal enum RecordTag : byte
{
    None = 0, False = 1, True = 2,
    Int = 3, Long = 4, Float = 5, Double = 6,
    /// <summary>u32 number of the text.</summary>
    Text = 7,
    /// <summary>u8 count up to 16, as vectors, colours and rectangles have, and the numbers.</summary>
    Floats = 8, Ints = 9,
    /// <summary>u32 count and the values.</summary>
    List = 10,
    /// <summary>u32 type text, u16 count, and for each field u32 name text and its value.</summary>
    Object = 11,
    /// <summary>i32 index, u32 type text: none = the entity, "RectNode" = its rectangle, else one of its components.</summary>
    Node = 12,
    /// <summary>u32 key text, u8 kind.</summary>
    Asset = 13,
    /// <summary>u32 count and the data.</summary>
    Bytes = 14, ManyFloats = 15, ManyInts = 16,
}
