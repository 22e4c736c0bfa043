namespace Ombra;

/// <summary>
/// What makes one picture of a glyph differ from another: the font size in steps, how many quarters it stands right of a whole pixel,
/// by how many eighths of a pixel it was grown and made soft, and whether only what it has grown is left.
/// </summary>
internal readonly record struct GlyphKey(FontFace Font, char Char, FontBits Bits, int Size, int Shift = 0, int Grow = 0, int Soft = 0, bool Hollow = false);
