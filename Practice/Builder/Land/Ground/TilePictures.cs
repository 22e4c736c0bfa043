using System.Numerics;
using SkiaSharp;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>The tiles of the ground: greys around one half that multiply the colour map, what grows in red and trodden earth in green.</summary>
internal static class TilePictures
{
    private const int Size = 256;

    /// <summary>In the order of their file.</summary>
    public static readonly string[] Names = ["sward", "litter"];

    public static GttFile Draw()
    {
        var earth = Earth();
        Pixmap[] covers = [Strokes(2600, length: 13, wide: 3.5f, spread: 30), Strokes(1100, length: 14, wide: 8, spread: 180)];
        var tiles = covers.Select((cover, i) => TextureFileWriter.Pack(Names[i], Join(cover, earth).Rgba, Size, Size, D3DFormat.X8R8G8B8, true));
        return new GttFile { Tiles = [.. tiles] };
    }

    private static Pixmap Join(Pixmap cover, Pixmap earth) => Pixmap.Paint(Size, Size, (u, v) =>
        new Vector4(cover.At(new Vector2(u, v)).X, earth.At(new Vector2(u, v)).X + Noise(u * 8, v * 8, 4, 8) * .035f, 0, 1));

    private static Pixmap Strokes(int count, float length, float wide, float spread) => Pixmap.Draw(Size, Size, canvas =>
    {
        canvas.Clear(Grey(.5f));
        var random = new Random(3);
        using var blade = SKPath.ParseSvgPathData(FormattableString.Invariant($"M0 0Q{wide} {length / 2} 0 {length}Q{-wide} {length / 2} 0 0"));
        for (var i = 0; i < count; i++)
        {
            var (u, v) = (random.NextSingle(), random.NextSingle());
            var angle = random.Between(-spread, spread) + 50 * Noise(u * 4, v * 4, 1, 4);
            using var shades = SKShader.CreateLinearGradient(default, new SKPoint(0, length), [Grey(.45f), Grey(random.Between(.42f, .60f))],
                SKShaderTileMode.Clamp);
            using var ink = new SKPaint { IsAntialias = true, Shader = shades };
            // Also beyond the edges, so that the tile repeats.
            for (var copy = 0; copy < 9; copy++)
            {
                canvas.SetMatrix(SKMatrix.CreateRotationDegrees(angle).PostConcat(SKMatrix.CreateTranslation((u + copy % 3 - 1) * Size,
                    (v + copy / 3 - 1) * Size)));
                canvas.DrawPath(blade, ink);
            }
        }
    });

    private static Pixmap Earth() => Pixmap.Draw(Size, Size, canvas =>
    {
        const int Stones = 330, Edge = 8;
        canvas.Clear(Grey(.5f));
        var random = new Random(4);
        using var ink = new SKPaint { IsAntialias = true };
        for (var i = 0; i < Stones; i++)
        {
            var x = random.Between(Edge, Size - Edge);
            var y = random.Between(Edge, Size - Edge);
            var size = 1.2f + MathF.Pow(random.NextSingle(), 4) * 3.5f;
            ink.Color = Grey(.43f);
            canvas.DrawOval(x - .8f, y - .8f, size * 1.3f + .5f, size + .5f, ink);
            ink.Color = Grey(random.Between(.49f, .56f));
            canvas.DrawOval(x, y, size * 1.3f, size, ink);
        }
    });

    private static SKColor Grey(float value) => Pixmap.ToSkia(new Vector3(value));
}
