namespace Ombra;

/// <summary>Where the picture of a glyph lies in the sheet, and how it stands from the pen on the base line. Without a size there is nothing to see.</summary>
internal readonly record struct Glyph(RectI Place, int Left, int Bottom, int Page);
