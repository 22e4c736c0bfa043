/*
 * Turns a glyph key into a tightly packed block of coverage bytes and its place relative to the
 * pen. Paint measures the ink, or takes a box when no font has the character, widens it for growth
 * and blur, lets Draw render it into the shared bitmap and copies the rows out. Bitmap and byte
 * buffer are static and only grow, so calls must not overlap and a result has to be used before
 * the next one.
 */
using SkiaSharp;

namespace Ombra;

/// <summary>Draws single glyphs on the processor.</summary>
internal static class GlyphPainter
{
    private static SKBitmap bitmap = new(new SKImageInfo(64, 64, SKColorType.Alpha8));
    private static byte[] pixels = new byte[64 * 64];

    /// <summary>How much of each pixel a glyph covers, top row first, with a clear edge around it; empty for blanks. Valid until the next call.</summary>
    internal static ReadOnlySpan<byte> Paint(in GlyphKey key, out int width, out int height, out int left, out int bottom)
    {
        float size = key.Size * Feel.GlyphSizeStep, grow = key.Grow / 8f, soft = key.Soft / 8f;
        var face = key.Font.With(key.Char);
        var font = (face ?? key.Font).At(size, key.Bits);
        var ink = face is null ? Box(key.Font, size) : Ink(font, key.Char);
        width = height = left = bottom = 0;
        if (ink.IsEmpty)
            return [];

        // A pixel more on the right for the shift, and the clear edge.
        var reach = grow + soft + 1;
        left = (int)MathF.Floor(ink.Left - reach);
        var top = (int)MathF.Floor(ink.Top - reach);
        width = (int)MathF.Ceiling(ink.Right + reach) + 1 - left;
        height = (int)MathF.Ceiling(ink.Bottom + reach) - top;
        // Skia's y points down, the result's up. Ink from -10.2 to 0.3 with a reach of 1 gives top
        // -12, height 14 and bottom -2, two pixels below the base line.
        bottom = -top - height;

        Draw(key, font, face is null ? ink : null, new SKPoint(key.Shift / 4f - left, -top), width, height);
        if (pixels.Length < width * height)
            pixels = new byte[width * height];
        // Taken only after Draw, which may replace the bitmap. The bitmap can be wider than the
        // glyph, so rows are copied one by one to close the gaps.
        var rows = bitmap.GetPixelSpan();
        for (var y = 0; y < height; y++)
            rows.Slice(y * bitmap.RowBytes, width).CopyTo(pixels.AsSpan(y * width));
        return pixels.AsSpan(0, width * height);
    }

    private static void Draw(in GlyphKey key, SKFont font, SKRect? box, SKPoint pen, int width, int height)
    {
        // Each side keeps the larger of the old and new measure, so neither shrinks; the old
        // bitmap is disposed when this block ends.
        if (bitmap.Width < width || bitmap.Height < height)
        {
            using var small = bitmap;
            bitmap = new SKBitmap(new SKImageInfo(Math.Max(width, small.Width), Math.Max(height, small.Height), SKColorType.Alpha8));
        }
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Translate(pen);
        using var blur = key.Soft > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, key.Soft / 16f) : null;
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, MaskFilter = blur };
        // A stroke lies half inside the outline, so it is twice as wide as the growth: Grow 8 is
        // one pixel outwards and a stroke of 2.
        Draw(canvas, paint, key.Char, font, box, key.Grow / 4f);
        if (!key.Hollow)
            return;
        // Now the glyph's own shape, without growth, is erased from what was drawn, which leaves
        // the rim.
        paint.BlendMode = SKBlendMode.DstOut;
        Draw(canvas, paint, key.Char, font, box, 0);
    }

    private static void Draw(SKCanvas canvas, SKPaint paint, char c, SKFont font, SKRect? box, float grown)
    {
        paint.StrokeWidth = box is null ? grown : grown + 1;
        paint.Style = box is not null ? SKPaintStyle.Stroke : grown > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        if (box is { } frame)
            canvas.DrawRect(frame, paint);
        else
            canvas.DrawText(c.ToString(), default, SKTextAlign.Left, font, paint);
    }

    private static SKRect Ink(SKFont font, char c)
    {
        font.MeasureText([font.GetGlyph(c)], out var ink);
        return ink;
    }

    // What stands for a character that no font has: as high as a capital and a little narrower than its room.
    private static SKRect Box(FontFace font, float size)
    {
        float width = MathF.Round(font.Letter('\uFFFF', FontBits.None).Advance * size), height = MathF.Round(font.Capital * size);
        // Edges on half pixels let the stroke of width 1 cover whole ones: the left edge at 1.5
        // fills 1 to 2. The right edge stays at 2.5 or more, so a tiny box keeps its width.
        return new SKRect(1.5f, 0.5f - height, Math.Max(2.5f, width - 1.5f), -0.5f);
    }
}
