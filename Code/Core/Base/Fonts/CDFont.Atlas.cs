namespace Velquor.Core;

// Where the measures of the characters come from.
public sealed partial class CDFont
{
    /// <summary>Makes the atlas of a face, pixel height and style that covers the characters of a text, or gives null.</summary>
    public delegate __FontAtlas? HostGetFontAtlasFn(string face, int pixelHeight, uint flags, string text);

    public static HostGetFontAtlasFn? HostGetFontAtlas;

    /// <summary>Makes the host forget its fonts.</summary>
    public static Action? HostClearFontCache;

    private static int s_generation;

    /// <summary>Has every font measured anew from its next text on.</summary>
    public static void ClearCache25()
    {
        HostClearFontCache?.Invoke();
        s_generation++;
    }

    /// <summary>Gives the font an atlas with all characters of the text, as far as the host has them.</summary>
    public static void EnsureGlyphs(__FontHandle font, string? text) => EnsureGlyphs(font, text.AsSpan());

    private static void EnsureGlyphs(__FontHandle font, ReadOnlySpan<char> text)
    {
        if (HostGetFontAtlas != null && (font.Atlas == null || font.Generation != s_generation || !HasGlyphs(font.Atlas, text))
            && HostGetFontAtlas(font.Face, font.PixelHeight, font.Flags, text.ToString()) is { } atlas)
        {
            font.Atlas = atlas;
            font.Generation = s_generation;
        }
        font.Atlas ??= FallbackAtlas(font.PixelHeight);
    }

    /// <summary>The atlas of a font that no host knows: the height of a line and no characters.</summary>
    public static __FontAtlas FallbackAtlas(int height) => new() { Alpha = new byte[1], Width = 1, Height = 1, LineHeight = height + height / 8 };

    private static bool HasGlyphs(__FontAtlas atlas, ReadOnlySpan<char> text)
    {
        while (!text.IsEmpty)
            if (!atlas.Glyphs.ContainsKey(TakeKey(ref text)))
                return false;
        return true;
    }

    /// <summary>Takes the first character of a text and gives its key in <see cref="__FontAtlas.Glyphs"/>.</summary>
    public static int TakeKey(ref ReadOnlySpan<char> text)
    {
        var c = text[0];
        text = text[1..];
        if (c > 255)
            return c + 65536;
        if (text.IsEmpty || !ClientCodePage.IsLead((byte)c))
            return c;
        var key = c << 8 | text[0] & 255;
        text = text[1..];
        return key;
    }

    [Reset(Lifetime.Host)]
    private static void ResetAtlasStatics()
    {
        HostGetFontAtlas = null;
        HostClearFontCache = null;
    }
}
