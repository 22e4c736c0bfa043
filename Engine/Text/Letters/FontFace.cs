using SkiaSharp;

namespace Ombra;

/// <summary>A font. Its widths are linear: at twice the size a text is twice as wide.</summary>
public sealed partial class FontFace : EngineObject
{
    private readonly SKTypeface typeface;
    private readonly float scale;

    /// <summary>A font whose letters are drawn larger than texts ask for, by that scale.</summary>
    internal FontFace(SKTypeface typeface, float scale = 1)
    {
        (this.typeface, this.scale, Name) = (typeface, scale, typeface.FamilyName);
        using var font = new SKFont(typeface, scale) { LinearMetrics = true, Hinting = SKFontHinting.None };
        var metrics = font.Metrics;
        Rise = -metrics.Ascent;
        Fall = -metrics.Descent;
        Lead = metrics.Leading;
        Capital = metrics.CapHeight;
    }

    /// <summary>The font of all texts that ask for no other.</summary>
    public static FontFace Default { get; } = SystemFonts.Find();

    /// <summary>The font of headings, which ask for it by name.</summary>
    public static FontFace Title { get; } = SystemFonts.Title(Default);

    /// <summary>The families that the system has.</summary>
    public static string[] Installed => [.. SKFontManager.Default.FontFamilies];

    /// <summary>The size for which the other figures hold.</summary>
    public float PointSize => 100;

    public float Scale => 1;
    public float Ascent => Rise * PointSize;

    /// <summary>Negative.</summary>
    public float Descent => Fall * PointSize;

    public float LineHeight => (Rise - Fall + Lead) * PointSize;

    /// <summary>Asked in turn for characters that this font lacks.</summary>
    public List<FontFace> Fallbacks { get; } = [];

    // In shares of the font size: how far a line reaches above and below its base line, the room between two lines, and the height of a capital.
    internal float Rise { get; init; }
    internal float Fall { get; init; }
    internal float Lead { get; init; }
    internal float Capital { get; }

    /// <summary>Characters that are taken from the fallbacks though the font has them.</summary>
    internal string Without { get; init; } = "";

    /// <summary>The same letters drawn bold. Without it they are made from the plain ones.</summary>
    internal FontFace? Bold { get; init; }

    /// <summary>The font that stands for these families. It depends on the first one alone, so that measured and drawn texts agree.</summary>
    public static FontFace Named(params string[] families) => families is [SystemFonts.TitleFamily, ..] ? Title : Default;

    /// <summary>How far the next character stands, for <see cref="PointSize"/>; false when the font itself lacks the character.</summary>
    public bool TryAdvance(char c, out float advance, out float scale)
    {
        ref readonly var letter = ref Own(c);
        (advance, scale) = (letter.Advance * PointSize, 1);
        return letter.Known;
    }

    /// <summary>Whether the font or one of its <see cref="Fallbacks"/> has the character.</summary>
    public bool Has(char c) => With(c) is not null;

    /// <summary>Where the ink of a character lies at a pixel size; false when no font has it.</summary>
    public bool TryGlyph(char c, int pixels, FontBits bits, out GlyphBox box)
    {
        box = default;
        if (With(c) is not { } face)
            return false;
        var font = face.At(Math.Max(1, pixels), bits);
        font.MeasureText([font.GetGlyph(c)], out var ink);
        var advance = Letter(c, bits).Advance * pixels;
        box = ink.IsEmpty
            ? new GlyphBox(0, 0, 0, 0, advance)
            : new GlyphBox((int)MathF.Floor(ink.Left), (int)MathF.Ceiling(ink.Right), (int)MathF.Floor(-ink.Bottom), (int)MathF.Ceiling(-ink.Top), advance);
        return true;
    }
}
