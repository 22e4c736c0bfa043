/*
 * Tells the layout what size the picture wants, and turns the image into quads or a fan of
 * triangles. Build chooses by mode: Slice cuts a bordered picture into up to nine pieces, Sweep
 * makes the radial fan, and everything else goes to Show as one part. Slice passes its pieces
 * through Show too, which cuts them once more where the picture has a seam. Part lays a rectangle
 * given in shares onto another one.
 */
namespace Ombra;

public sealed partial class GuiImage
{
    private static readonly RectF Whole = new(0, 0, 1, 1);

    internal override Vector2 SizeWanted(float width)
    {
        if (Picture is not { } picture)
            return default;
        var unit = UnitsOf(picture);
        // A sliced picture asks for its borders only, the smallest size at which its corners need
        // not shrink.
        return Mode == GuiDraw.Sliced
            ? new Vector2(picture.Border.X + picture.Border.Z, picture.Border.Y + picture.Border.W) * unit
            : picture.Size * Crop.Size * unit;
    }

    protected override void Build(VertexBuilder into)
    {
        var place = Entity.Rect!.Rect;
        var picture = Picture;
        var color = (Color32)Color;
        // A picture without borders, or one that is cropped, goes on below and is stretched as a
        // whole.
        if (Mode == GuiDraw.Sliced && picture is not null && picture.Border != default && Crop == Whole)
        {
            Slice(into, place, picture, color);
            return;
        }
        if (KeepAspect && picture is not null)
            place = Fit(place, picture.Size * Crop.Size);
        if (Mode != GuiDraw.Filled)
            Show(into, place, color, picture, Crop, Whole);
        else if (Fill == GuiFill.Radial)
            Sweep(into, place, picture?.Uv ?? Whole, color);
        else
        {
            // Place and crop are cut by the same share, so the picture is uncovered and not
            // squeezed: an amount of 0.25 from the right on a width of 200 shows the last 50 units
            // with the last quarter of the crop.
            var part = Math.Clamp(Amount, 0, 1);
            var shown = Fill switch
            {
                GuiFill.Left => new RectF(0, 0, part, 1),
                GuiFill.Right => new RectF(1 - part, 0, part, 1),
                GuiFill.Bottom => new RectF(0, 0, 1, part),
                _ => new RectF(0, 1 - part, 1, part),
            };
            Show(into, Part(place, shown), color, picture, Part(Crop, shown), shown);
        }
    }

    // A part of the picture, which is also the given share of the graphic. What lies at a seam is drawn out of the pixels beside it.
    private static void Show(VertexBuilder into, RectF place, Color32 color, Sprite? picture, RectF part, RectF share)
    {
        var uv = picture?.Uv ?? Whole;
        // No picture gives a plain quad over the whole texture range. A part with no width or
        // height, or a negative one, is not cut either.
        if (picture is null || picture.Seam.Width + picture.Rows.Width <= 0 || part.Width <= 0 || part.Height <= 0)
        {
            into.Quad(place, color, Part(uv, part), share);
            return;
        }
        // At least one pixel each way, as Kept divides by it.
        Vector2 size = picture.Size, kept = Vector2.Max(Vector2.One, picture.Pixels.Size);
        Span<float> x = stackalloc float[4], y = stackalloc float[4];
        picture.Seam.Cut(x, part.X * size.X, part.Width * size.X);
        picture.Rows.Cut(y, part.Y * size.Y, part.Height * size.Y);
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var piece = Between(x, y, column, row);
                if (piece.Width <= 0 || piece.Height <= 0)
                    continue;
                // The piece is a share of the part, so the same piece also cuts the place and the
                // share given to the vertices.
                var shown = Part(part, piece);
                Vector2 from = Kept(shown.Min), to = Kept(shown.Max);
                into.Quad(Part(place, piece), color, Part(uv, RectF.From(from, to - from)), Part(share, piece));
            }
        }

        // From a share of the whole picture to a pixel in it, then through the seam to a pixel
        // among the kept ones, and back to a share, now of the uv.
        Vector2 Kept(Vector2 at) => new Vector2(picture.Seam.Kept(at.X * size.X), picture.Rows.Kept(at.Y * size.Y)) / kept;
    }

    // The largest rectangle of the picture's shape that fits in.
    private RectF Fit(RectF place, Vector2 size)
    {
        if (size.X <= 0 || size.Y <= 0)
            return place;
        // A square picture in 200 by 100 becomes 100 by 100; a pivot of 0.5 puts 50 free units on
        // each side.
        var fitted = size * Math.Min(place.Width / size.X, place.Height / size.Y);
        return RectF.From(place.Min + (place.Size - fitted) * Entity.Rect!.Pivot, fitted);
    }

    // Corners keep their size, edges stretch along themselves, the middle both ways.
    private void Slice(VertexBuilder into, RectF place, Sprite picture, Color32 color)
    {
        var border = picture.Border;
        var unit = UnitsOf(picture);
        Span<float> x = stackalloc float[4], y = stackalloc float[4], u = stackalloc float[4], v = stackalloc float[4];
        Cut(x, place.X, place.Width, border.X * unit, border.Z * unit);
        Cut(y, place.Y, place.Height, border.Y * unit, border.W * unit);
        var size = picture.Size;
        Cut(u, 0, 1, border.X / size.X, border.Z / size.X);
        Cut(v, 0, 1, border.Y / size.Y, border.W / size.Y);
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                if (column == 1 && row == 1 && !FillCenter)
                    continue;
                var part = Between(x, y, column, row);
                if (part.Width <= 0 || part.Height <= 0)
                    continue;
                var share = RectF.From((part.Min - place.Min) / place.Size, part.Size / place.Size);
                Show(into, part, color, picture, Between(u, v, column, row), share);
            }
    }

    private static RectF Between(Span<float> x, Span<float> y, int column, int row) =>
        new(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);

    // Borders that do not fit are made smaller together.
    private static void Cut(Span<float> into, float from, float length, float first, float last)
    {
        // Borders of 30 and 30 in a length of 40 shrink by 2/3 to 20 each, which leaves the middle
        // empty, and Slice skips it.
        var shrink = first + last > length && first + last > 0 ? length / (first + last) : 1;
        into[0] = from;
        into[1] = from + first * shrink;
        into[2] = from + length - last * shrink;
        into[3] = from + length;
    }

    // A fan from the middle, which always has as many vertices: what the sweep has not reached yet lies on its end.
    private void Sweep(VertexBuilder into, RectF place, RectF uv, Color32 color)
    {
        var from = FillOrigin * 2 - Vector2.One;
        var start = from == Vector2.Zero ? 0 : MathF.Atan2(from.X, from.Y);
        float sweep = Math.Clamp(Amount, 0, 1) * MathF.Tau, turn = Clockwise ? 1 : -1;
        // From the start to the first corner, which are a quarter apart from each other.
        var corner = (MathF.Tau / 8 - start * turn) % (MathF.Tau / 4);
        // The remainder keeps the sign of its left side: a clockwise start at 90 degrees gives 45
        // - 90 = -45, and a quarter more makes it 45, the way to the next corner.
        if (corner < 0)
            corner += MathF.Tau / 4;
        int middle = Add(new Vector2(0.5f)), last = Add(Edge(start));
        // Four corners and the end of the sweep. From the top with an amount of 0.5 the angles are
        // 45, 135, 180, 180 and 180 degrees, so the last two triangles have no area. A new amount
        // thus changes values, but neither the number nor the order of the vertices.
        for (var i = 0; i < 5; i++)
        {
            var angle = i < 4 ? Math.Min(corner + i * MathF.Tau / 4, sweep) : sweep;
            var next = Add(Edge(start + angle * turn));
            into.Triangle(middle, last, next);
            last = next;
        }

        int Add(Vector2 share) => into.Add(place.Min + place.Size * share, color, uv.Min + uv.Size * share, share);

        static Vector2 Edge(float angle)
        {
            // Sine is x and cosine is y, so 0 points up and angles grow clockwise. The longer of
            // the two is stretched to 0.5: 45 degrees lands on (1, 1), the top right corner, even
            // when the rectangle is not square, since these are shares.
            var (x, y) = MathF.SinCos(angle);
            var reach = 0.5f / Math.Max(MathF.Abs(x), MathF.Abs(y));
            return new Vector2(0.5f + x * reach, 0.5f + y * reach);
        }
    }

    private float UnitsOf(Sprite picture)
    {
        var perUnit = picture.PerUnit * PixelScale;
        // 200 pixels per unit at a scale of 1 make each pixel 0.5 units wide; 0 or less counts as
        // one unit per pixel.
        return perUnit > 0 ? 100 / perUnit : 1;
    }

    private static RectF Part(RectF of, RectF share) =>
        new(of.X + of.Width * share.X, of.Y + of.Height * share.Y, of.Width * share.Width, of.Height * share.Height);
}
