namespace Velquor.Core;

/// <summary>What a host knows of a font at one size: the height of its lines and the measures of its characters.</summary>
public sealed class __FontAtlas
{
    public byte[] Alpha = [];
    public int Width;
    public int Height;
    public int LineHeight;

    /// <summary>
    /// The glyphs by character key: a byte of the client code page, both bytes of a character of two, or 65536 more than a
    /// character above 255.
    /// </summary>
    public readonly Dictionary<int, __FontGlyph> Glyphs = [];
}

/// <summary>Where a character lies in the atlas, where it is drawn from the pen, and how far the pen then moves.</summary>
public struct __FontGlyph
{
    public int x;
    public int y;
    public int w;
    public int h;
    public int xOffset;
    public int yOffset;

    /// <summary>No whole number, so that a measured text is as wide as a drawn one.</summary>
    public float advance;
}
