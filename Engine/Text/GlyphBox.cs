namespace Ombra;

/// <summary>Where the ink of a character lies at one pixel size, and how far the next one stands.</summary>
public readonly record struct GlyphBox(int MinX, int MaxX, int MinY, int MaxY, int Advance);
