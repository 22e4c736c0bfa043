namespace Ombra;

/// <summary>The pictures of all glyphs in one texture, so that texts of every size and font join one draw. Each is made once, at its final size.</summary>
internal static class GlyphSheet
{
    private const int PageSize = 1024, Across = 4;

    private static readonly Dictionary<GlyphKey, Glyph> Glyphs = [];
    private static readonly GlyphPage[] Pages = [.. Enumerable.Range(0, Across * Across)
        .Select(static i => new GlyphPage(i % Across * PageSize, i / Across * PageSize, PageSize))];

    private static Material? material;
    private static int current;

    internal static Texture Texture { get; } =
        new(PageSize * Across, PageSize * Across, TextureFormat.R8) { Name = "glyphs", Wrap = TextureWrap.Clamp };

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

    /// <summary>Keeps a page free for the next frame. When there is none, the oldest one is emptied, and all texts look for their glyphs again.</summary>
    internal static void MakeRoom()
    {
        var next = (current + 1) % Pages.Length;
        if (Pages[next].Empty)
            return;
        foreach (var (key, glyph) in Glyphs)
            if (glyph.Page == next)
                Glyphs.Remove(key);
        Pages[next].Clear();
        GuiLetters.DirtyAll();
    }

    private static bool TryPlace(int width, int height, out RectI place)
    {
        if (Pages[current].TryPlace(width, height, out place))
            return true;
        var next = (current + 1) % Pages.Length;
        if (!Pages[next].Empty)
            return false;
        current = next;
        return Pages[current].TryPlace(width, height, out place);
    }

    // The graphics card that had the pictures is gone.
    private static void Clear()
    {
        Glyphs.Clear();
        foreach (var page in Pages)
            page.Clear();
        current = 0;
        Texture.Set(default(RectI), []);
    }
}
