namespace Velquor.Core;

/// <summary>The numbers of the layout file, for its reader and its writer.</summary>
/// <remarks>
/// Little-endian; a text is i32 byte length and bytes of the client code page. "VUIF", u16 version, u16 node version, then
/// the root. A node is u8 type, text id, text tooltip, u32 its colour, region and movable rectangle (4 × i32 each), u32
/// style, i32 reserved, u8 visible, text open sound, text close sound, u16 payload size, payload, u16 child count, children.
/// Payloads: string { text, font }; image and icon { text texture, 4 × f32 part, u32 colour, f32 frames a second }; button
/// { text over sound, text click sound }; edit { i32 maximum }; area { i32 type }; list { font }; bars { i32 minimum, maximum,
/// position, line, page }. A font is text face, i16 height, u8 flags, u32 colour.
/// </remarks>
internal static class UifFormat
{
    public const ushort Version = 1;
    public const ushort NodeVersion = 2;

    public const int MaxDepth = 32;
    public const int MaxChildren = 4096;

    /// <summary>No coordinate of a layout is further from 0.</summary>
    public const int MaxCoordinate = 0xFFFF;

    public const int MaxFontHeight = 200;
    public const float MaxFramesPerSecond = 1000;

    /// <summary>The bytes of a node whose texts are all empty and that has nothing of its own.</summary>
    public const int SmallestNode = 66;

    public static ReadOnlySpan<byte> Magic => "VUIF"u8;
}
