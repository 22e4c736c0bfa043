using SkiaSharp;

namespace Ombra;

public sealed partial class FontFace
{
    /// <summary>What a bold character is wider than a plain one, as a share of the font size.</summary>
    internal const float BoldAdvance = 0.025f;

    private const float Slant = -0.2f;

    // Figures are read at a size at which nothing is rounded.
    private const int Exact = 1024;

    private readonly LetterSize[]?[] pages = new LetterSize[256][];

    private SKFont? font;

    private LetterSize Box => new(0.5f, 0, Capital, true);

    /// <summary>The measures of a character in shares of the font size. One that no font has is half as wide as high.</summary>
    internal LetterSize Letter(char c, FontBits bits)
    {
        var face = With(c);
        if ((bits & FontBits.Bold) == 0)
            return face?.Own(c) ?? Box;
        if (face?.Bold is { } bold)
            return bold.Own(c);
        var letter = face?.Own(c) ?? Box;
        return letter.Advance > 0 ? letter with { Advance = letter.Advance + BoldAdvance } : letter;
    }

    /// <summary>The font that has the character: this one or a fallback.</summary>
    internal FontFace? With(char c)
    {
        if (Own(c).Known)
            return this;
        foreach (var face in Fallbacks)
            if (face.With(c) is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// The font at a size in pixels, to be used at once. Its glyphs stand on whole pixels in height only, so they are sharp and
    /// keep their widths.
    /// </summary>
    internal SKFont At(float pixels, FontBits bits)
    {
        if ((bits & FontBits.Bold) != 0 && Bold is { } bold)
            return bold.At(pixels, bits & ~FontBits.Bold);
        font ??= new SKFont(typeface) { LinearMetrics = true, Subpixel = true, Hinting = SKFontHinting.Slight, Edging = SKFontEdging.Antialias };
        font.Size = pixels * scale;
        font.Embolden = (bits & FontBits.Bold) != 0;
        font.SkewX = (bits & FontBits.Italic) != 0 ? Slant : 0;
        return font;
    }

    private ref readonly LetterSize Own(char c) => ref (pages[c >> 8] ??= ReadPage(c & 0xFF00))[c & 0xFF];

    private LetterSize[] ReadPage(int first)
    {
        using var exact = new SKFont(typeface, Exact * scale) { LinearMetrics = true, Hinting = SKFontHinting.None };
        var glyphs = new ushort[256];
        for (var i = 0; i < 256; i++)
            glyphs[i] = char.IsSurrogate((char)(first + i)) || Without.Contains((char)(first + i)) ? (ushort)0 : exact.GetGlyph(first + i);
        var advances = new float[256];
        var inks = new SKRect[256];
        exact.GetGlyphWidths(glyphs, advances, inks);
        var page = new LetterSize[256];
        for (var i = 0; i < 256; i++)
            if (glyphs[i] != 0)
                page[i] = new LetterSize(advances[i] / Exact, -inks[i].Bottom / Exact, -inks[i].Top / Exact, true);
        return page;
    }
}
