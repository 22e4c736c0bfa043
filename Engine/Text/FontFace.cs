namespace Ombra;

/// <summary>A font. Its widths are linear: at twice the size a text is twice as wide.</summary>
public sealed class FontFace : EngineObject
{
    internal FontFace(string name) => Name = name;

    public static FontFace Default { get; } = new("default");

    /// <summary>The families that the system has.</summary>
    public static string[] Installed => [];

    /// <summary>The size for which the other figures hold.</summary>
    public float PointSize => 100;

    public float Scale => 1;
    public float Ascent => 80;

    /// <summary>Negative.</summary>
    public float Descent => -20;

    public float LineHeight => 100;

    /// <summary>Asked in turn for characters that this font lacks.</summary>
    public List<FontFace> Fallbacks { get; } = [];

    /// <summary>The font that stands for these families.</summary>
    public static FontFace Named(params string[] families) => Default;

    /// <summary>How far the next character stands, for <see cref="PointSize"/>.</summary>
    public bool TryAdvance(char c, out float advance, out float scale)
    {
        (advance, scale) = (PointSize / 2, 1);
        return true;
    }

    public bool Has(char c) => true;

    public bool TryGlyph(char c, int pixels, FontBits bits, out GlyphBox box)
    {
        box = new GlyphBox(0, pixels / 2, 0, pixels, pixels / 2);
        return true;
    }
}
