namespace Ombra;

/// <summary>Packs small pictures into shared textures, so that what shows them stays in one draw.</summary>
internal sealed class SpritePages
{
    private const int Largest = 2048, Smallest = 64;

    /// <summary>Between two pictures; one half repeats the edge of each, so that a scaled sprite does not fade out there.</summary>
    private const int Gap = 2;

    private readonly List<(Picture Picture, int X, int Y)>[] pages;
    private readonly int width;

    internal SpritePages(IReadOnlyList<Picture> pictures)
    {
        // High ones first, since a row is as high as its first picture. The order is the same whatever the order of the files.
        Picture[] order = [.. pictures.OrderByDescending(static p => p.Height).ThenByDescending(static p => p.Width).ThenBy(static p => p.Path, StringComparer.Ordinal)];
        width = Smallest;
        while (width < Largest && (order.Any(p => p.Width + Gap > width) || Pack(order, width).Count > 1))
            width *= 2;
        pages = [.. Pack(order, width)];
    }

    internal int Count => pages.Length;

    /// <summary>Each picture of a page with its pixels there, from the bottom left.</summary>
    internal IEnumerable<(Picture Picture, RectF Pixels)> On(int page) =>
        pages[page].Select(static p => (p.Picture, new RectF(p.X, p.Y, p.Picture.Width, p.Picture.Height)));

    /// <summary>A page as a texture, bottom row first.</summary>
    internal byte[] ToTexture(int page)
    {
        // No larger than what lies on it: a row may have room for one large picture only.
        int wide = pages[page].Max(static p => p.X + p.Picture.Width) + Gap / 2, high = pages[page].Max(static p => p.Y + p.Picture.Height) + Gap / 2;
        var pixels = new byte[wide * high * 4];
        foreach (var (picture, x, y) in pages[page])
        {
            var from = picture.Pixels();
            for (var row = -Gap / 2; row < picture.Height + Gap / 2; row++)
            {
                var source = from.AsSpan(Math.Clamp(row, 0, picture.Height - 1) * picture.Width * 4, picture.Width * 4);
                var into = pixels.AsSpan(((y + row) * wide + x) * 4);
                source.CopyTo(into);
                source[..4].CopyTo(pixels.AsSpan(((y + row) * wide + x - 1) * 4));
                source[^4..].CopyTo(into[source.Length..]);
            }
        }
        return new TextureSource(wide, high, TextureFormat.Rgba8, pixels) { Wrap = TextureWrap.Clamp }.Save();
    }

    private static List<List<(Picture, int X, int Y)>> Pack(Picture[] order, int width)
    {
        var pages = new List<List<(Picture, int, int)>>();
        int x = 0, y = 0, row = 0;
        foreach (var picture in order)
        {
            if (x + picture.Width + Gap > width)
            {
                x = 0;
                y += row;
                row = 0;
            }
            if (pages.Count == 0 || y + picture.Height + Gap > width)
            {
                pages.Add([]);
                x = 0;
                y = 0;
                row = 0;
            }
            pages[^1].Add((picture, x + Gap / 2, y + Gap / 2));
            x += picture.Width + Gap;
            row = Math.Max(row, picture.Height + Gap);
        }
        return pages;
    }
}
