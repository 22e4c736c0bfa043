namespace Ombra;

/// <summary>Where the ink of a character lies at one pixel size, and how far the next one stands, which is no whole number.</summary>
public readonly record struct GlyphBox(int MinX, int MaxX, int MinY, int MaxY, float Advance);
