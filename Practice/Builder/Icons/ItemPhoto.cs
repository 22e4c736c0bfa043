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
        using var wider = SKImageFilter.CreateDilate(4, 4);
        using var shadow = SKImageFilter.CreateDropShadowOnly(3, 4, 2, 2, 0xE0101414, wider);
        using var edge = new SKPaint { ImageFilter = shadow };
        var smooth = new SKSamplingOptions(SKFilterMode.Linear);
        canvas.DrawImage(image, 0, 0, smooth, edge);
        canvas.DrawImage(image, 0, 0, smooth);
    }
}
