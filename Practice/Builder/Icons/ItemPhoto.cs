using System.Numerics;
using SkiaSharp;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>The icon of an item is a photograph of its model, with a dark edge that lifts it from its ground.</summary>
internal static class ItemPhoto
{
    private const float Fill = .84f, FromAbove = -14;

    /// <summary>Photographs a model as a line asks, and gives what draws the picture.</summary>
    public static Action<SKCanvas> Of(KitMesh model, Palette palette, KitLine line)
    {
        var shown = line.Number("side") != 0 ? Side(model, line.Number("side")) : model;
        var turned = new KitMesh().Add(shown, Turn(0, line.Number("turn"), 0) * Turn(FromAbove, 0, 0) * Turn(0, 0, line.Number("tilt")));

        // What lies below the cut may run out of the picture.
        var (foot, top) = shown.Bounds;
        var cut = float.Lerp(foot.Y, top.Y, line.Number("from"));
        var seen = turned.Corners.Where((_, i) => shown.Corners[i].Position.Y >= cut).Select(corner => corner.Position.AsVector2()).ToList();
        var (low, high) = (seen.Aggregate(Vector2.Min), seen.Aggregate(Vector2.Max));
        var photo = new Photo(palette, IconGround.Size, IconGround.Size);
        photo.Draw(turned, (low + high) / 2, IconGround.Size * Fill / MathF.Max(high.X - low.X, high.Y - low.Y));
        return canvas => Draw(canvas, photo.Picture);
    }

    private static KitMesh Side(KitMesh pair, float side)
    {
        var one = new KitMesh();
        one.Corners.AddRange(pair.Corners.Chunk(3).Where(triangle => triangle[0].Position.X * side > 0).SelectMany(triangle => triangle));
        return one;
    }

    private static void Draw(SKCanvas canvas, Pixmap photo)
    {
        using var image = photo.ToImage();
        var smooth = new SKSamplingOptions(SKFilterMode.Linear);
        DrawEdge(canvas, image, smooth);
        canvas.DrawImage(image, 0, 0, smooth);
    }

    // The shadow of a wider shape. Skia could widen it too, but would take twenty times as long.
    private static void DrawEdge(SKCanvas canvas, SKImage image, SKSamplingOptions smooth)
    {
        var scale = canvas.TotalMatrix.ScaleX;
        var (size, edge) = ((int)(IconGround.Size * scale), (int)MathF.Round(4 * scale));
        var width = size + 2 * edge;
        var shape = new byte[width * width];
        // As exact as Skia itself keeps what it goes on to work with.
        using (var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.RgbaF32, SKAlphaType.Premul)))
        using (var pixels = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul)))
        {
            surface.Canvas.Clear(SKColors.Transparent);
            surface.Canvas.Scale(scale);
            surface.Canvas.DrawImage(image, 0, 0, smooth);
            surface.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
            var rgba = pixels.GetPixelSpan();
            for (var y = 0; y < size; y++)
            {
                for (var x = 0; x < size; x++)
                    shape[(y + edge) * width + x + edge] = rgba[(y * size + x) * 4 + 3];
            }
        }
        using var wider = SKImage.FromPixelCopy(new SKImageInfo(width, width, SKColorType.Alpha8), Widen(Widen(shape, edge, 1), edge, width));
        using var shadow = SKImageFilter.CreateDropShadowOnly(3 * scale, 4 * scale, 2 * scale, 2 * scale, 0xE0101414);
        using var paint = new SKPaint { ImageFilter = shadow };
        using var unscaled = new SKAutoCanvasRestore(canvas);
        canvas.ResetMatrix();
        canvas.DrawImage(wider, -edge, -edge, SKSamplingOptions.Default, paint);
    }

    // Gives each pixel the highest value around it, in its row or its column. Next to a row's end lies the clear edge of the next one.
    private static byte[] Widen(byte[] shape, int reach, int step)
    {
        var wider = new byte[shape.Length];
        for (var shift = -reach * step; shift <= reach * step; shift += step)
        {
            for (var i = Math.Max(0, -shift); i < Math.Min(shape.Length, shape.Length - shift); i++)
                wider[i] = Math.Max(wider[i], shape[i + shift]);
        }
        return wider;
    }
}
