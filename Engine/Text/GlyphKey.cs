namespace Ombra;

/// <summary>
/// What makes one picture of a glyph differ from another: the font size in steps, how many quarters it stands right of a whole pixel,
/// and by how many eighths of a pixel it was grown and made soft.
/// </summary>
internal readonly record struct GlyphKey(FontFace Font, char Char, FontBits Bits, int Size, int Shift, int Grow, int Soft);
