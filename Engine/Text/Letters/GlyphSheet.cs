namespace Ombra;

/// <summary>The pictures of all glyphs in one texture, so that texts of every size and font join one draw. Each is made once, at its final size.</summary>
internal static class GlyphSheet
{
    // So many pages lie side by side at first and at most, and as many rows of them.
    private const int PageSize = 1024, FirstAcross = 2, MostAcross = 4;

    private static readonly Dictionary<GlyphKey, Glyph> Glyphs = [];
    private static GlyphPage[] pages = PagesOf(FirstAcross);

    private static Material? material;
    private static int current;

    /// <summary>How many pixels it has when it is as large as it gets.</summary>
    internal const long MostPixels = (long)PageSize * MostAcross * PageSize * MostAcross;

    internal static Texture Texture { get; private set; } = TextureOf(FirstAcross);

    internal static Material Material => material ??= new Material(Shader.Find("GuiGlyph")) { Name = "GuiGlyph" };

    /// <summary>The picture of a glyph, which is made when it is not there yet. When a frame asks for too many new ones, the rest comes in the next.</summary>
    internal static Glyph Find(in GlyphKey key)
    {
        if (!Texture.Stored)
            Clear();
        if (Glyphs.TryGetValue(key, out var glyph))
            return glyph;
        Profiler.Count(Counter.Glyphs);
        var pixels = GlyphPainter.Paint(key, out var width, out var height, out var left, out var bottom);
        if (!pixels.IsEmpty && Math.Max(width, height) <= PageSize)
        {
            if (!TryPlace(width, height, out var place))
                return default;
            Texture.Set(place, pixels);
            glyph = new Glyph(place, left, bottom, current);
        }
        Glyphs.Add(key, glyph);
        return glyph;
    }

    /// <summary>
    /// Keeps a page free for the next frame. When there is none, the sheet grows, or the oldest page is emptied, and all texts look for their
    /// glyphs again.
    /// </summary>
    internal static void MakeRoom()
    {
        var next = (current + 1) % pages.Length;
        if (pages[next].Empty)
            return;
        if (Texture.Width < PageSize * MostAcross)
        {
            Texture.Destroy();
            Texture = TextureOf(MostAcross);
            pages = PagesOf(MostAcross);
            Clear();
            GuiLetters.DirtyAll();
            return;
        }
        foreach (var (key, glyph) in Glyphs)
            if (glyph.Page == next)
                Glyphs.Remove(key);
        pages[next].Clear();
        GuiLetters.DirtyAll();
    }

    private static GlyphPage[] PagesOf(int across) =>
        [.. Enumerable.Range(0, across * across).Select(i => new GlyphPage(i % across * PageSize, i / across * PageSize, PageSize))];

    private static Texture TextureOf(int across) =>
        new(PageSize * across, PageSize * across, TextureFormat.R8) { Name = "glyphs", Wrap = TextureWrap.Clamp };

    private static bool TryPlace(int width, int height, out RectI place)
    {
        if (pages[current].TryPlace(width, height, out place))
            return true;
        var next = (current + 1) % pages.Length;
        if (!pages[next].Empty)
            return false;
        current = next;
        return pages[current].TryPlace(width, height, out place);
    }

    // The graphics card that had the pictures is gone.
    private static void Clear()
    {
        Glyphs.Clear();
        foreach (var page in pages)
            page.Clear();
        current = 0;
        Texture.Set(default(RectI), []);
    }
}
