namespace Ombra;

/// <summary>Packs small pictures into shared textures, so that what shows them stays in one draw.</summary>
internal sealed class SpritePages
{
    /// <summary>How wide and high pages get, unless somebody wants smaller ones.</summary>
    internal const int UsualSize = 2048;

    private const int Smallest = 64;

    /// <summary>Between two pictures; one half repeats the edge of each, so that a scaled sprite does not fade out there.</summary>
    private const int Gap = 2;

    private readonly List<(Picture Picture, int X, int Y)>[] pages;
    private readonly int width;

    internal SpritePages(IReadOnlyList<Picture> pictures, int size = UsualSize)
    {
        // A large picture lies on a page of its own: whoever shows it would else load its neighbours too.
        var few = pictures.Where(p => p.Width * p.Height < size / 4 * size / 4 && Math.Max(p.Width, p.Height) + Gap <= size);
        // High ones first: small ones fill what they leave. The order is the same whatever the order of the files.
        Picture[] order = [.. few.OrderByDescending(static p => p.Height).ThenByDescending(static p => p.Width).ThenBy(static p => p.Path, StringComparer.Ordinal)];
        width = Smallest;
        while (width < size && (order.Any(p => Math.Max(p.Width, p.Height) + Gap > width) || Pack(order, width).Count > 1))
            width *= 2;
        pages = [.. Pack(order, width), .. pictures.Except(order).Select(static p => new List<(Picture, int, int)> { (p, Gap / 2, Gap / 2) })];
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
        var pages = new List<(PageSkyline Room, List<(Picture, int, int)> Pictures)>();
        foreach (var picture in order)
        {
            int wide = picture.Width + Gap, high = picture.Height + Gap;
            (int X, int Y) place = default;
            var page = pages.FindIndex(page => page.Room.TryPlace(wide, high, out place));
            if (page < 0)
            {
                page = pages.Count;
                pages.Add((new PageSkyline(width), []));
                pages[page].Room.TryPlace(wide, high, out place);
            }
            pages[page].Pictures.Add((picture, place.X + Gap / 2, place.Y + Gap / 2));
        }
        return [.. pages.Select(static page => page.Pictures)];
    }
}
