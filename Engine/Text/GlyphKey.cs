namespace Ombra;

/// <summary>
/// What makes one picture of a glyph differ from another: the font size in quarters of a pixel, how many quarters it stands right of a whole
/// pixel, and by how many eighths of a pixel it was grown and made soft.
/// </summary>
internal readonly record struct GlyphKey(FontFace Font, char Char, FontBits Bits, int Size, int Shift, int Grow, int Soft);

/// <summary>Where the picture of a glyph lies in the sheet, and how it stands from the pen on the base line, in pixels; without a size there is nothing to see.</summary>
internal readonly record struct Glyph(RectI Place, int Left, int Bottom, int Page);
