/*
 * Draws four ground tiles by pairing a cover with what shows where it is trodden. Strokes, Earth
 * and Slabs each paint a grey picture, and Join packs two of them into the red and green of one
 * tile. The random seeds are fixed, so the same tiles come out on each run.
 */
using System.Numerics;
using SkiaSharp;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>The tiles of the ground: greys around one half that multiply the colour map, what grows in red and trodden earth in green.</summary>
internal static class TilePictures
{
    /// <summary>
    /// Joined pictures must all have this size, and Slabs needs it to divide evenly by its four
    /// slabs a side.
    /// </summary>
    private const int Size = 256;

    /// <summary>In the order of their file.</summary>
    public static readonly string[] Names = ["sward", "litter", "court", "floor"];

    public static GttFile Draw()
    {
        // Each picture is drawn once, though several tiles use it.
        var (sward, earth, slabs) = (Strokes(2600, length: 13, wide: 3.5f, spread: 30), Earth(), Slabs());
        (Pixmap Cover, Pixmap Trodden)[] pictures = [(sward, earth), (Strokes(1100, length: 14, wide: 8, spread: 180), earth), (sward, slabs), (slabs, slabs)];
        // Pictures and Names are matched by index, so a tile added to or moved in one must be
        // changed in the other too.
        var tiles = pictures.Select((picture, i) =>
            TextureFileWriter.Pack(Names[i], Join(picture.Cover, picture.Trodden).Rgba, Size, Size, D3DFormat.X8R8G8B8, true));
        return new GttFile { Tiles = [.. tiles] };
    }

    /// <summary>
    /// Takes only the red of each picture, which is enough as they are grey; the noise roughens
    /// just the trodden part.
    /// </summary>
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
            // The noise turns neighbours alike, so the strokes lie in tufts, while spread scatters
            // each one. With 180 they point every way.
            var angle = random.Between(-spread, spread) + 50 * Noise(u * 4, v * 4, 1, 4);
            using var shades = SKShader.CreateLinearGradient(default, new SKPoint(0, length), [Grey(.45f), Grey(random.Between(.42f, .60f))],
                SKShaderTileMode.Clamp);
            using var ink = new SKPaint { IsAntialias = true, Shader = shades };
            // Also beyond the edges, so that the tile repeats.
            for (var copy = 0; copy < 9; copy++)
            {
                // Turns the stroke about its root first and moves it after; the other order would
                // swing it around the tile's corner. SetMatrix replaces the last copy's matrix, so
                // nothing adds up.
                canvas.SetMatrix(SKMatrix.CreateRotationDegrees(angle).PostConcat(SKMatrix.CreateTranslation((u + copy % 3 - 1) * Size,
                    (v + copy / 3 - 1) * Size)));
                canvas.DrawPath(blade, ink);
            }
        }
    });

    private static Pixmap Earth() => Pixmap.Draw(Size, Size, canvas =>
    {
        // Edge keeps stones whole within the tile, so they need no copies: the largest reaches 4.7
        // * 1.3 + .5 + .8, about 7.4 pixels, from its middle.
        const int Stones = 330, Edge = 8;
        canvas.Clear(Grey(.5f));
        var random = new Random(4);
        using var ink = new SKPaint { IsAntialias = true };
        for (var i = 0; i < Stones; i++)
        {
            var x = random.Between(Edge, Size - Edge);
            var y = random.Between(Edge, Size - Edge);
            // The fourth power makes large stones rare: a draw of .5 gives only 1.4, while the
            // limit is 4.7.
            var size = 1.2f + MathF.Pow(random.NextSingle(), 4) * 3.5f;
            ink.Color = Grey(.43f);
            canvas.DrawOval(x - .8f, y - .8f, size * 1.3f + .5f, size + .5f, ink);
            ink.Color = Grey(random.Between(.49f, .56f));
            canvas.DrawOval(x, y, size * 1.3f, size, ink);
        }
    });

    // Rows of four slabs, each shifted against the last, as wide as a pace.
    private static Pixmap Slabs() => Pixmap.Draw(Size, Size, canvas =>
    {
        const int Side = 4, Slab = Size / Side;
        canvas.Clear(Grey(.40f));
        var random = new Random(5);
        using var ink = new SKPaint { IsAntialias = true };
        for (var i = 0; i < Side * Side; i++)
        {
            // Odd rows move by half a slab, 32 pixels, before the random shift.
            var (row, left) = (i / Side, i % Side * Slab + i / Side % 2 * Slab / 2 + random.Between(-6, 6));
            var (wide, shade) = (Slab - random.Between(3, 9), random.Between(.47f, .54f));
            // A slab that runs over the right edge comes in again at the left: one at 224 is drawn
            // at -32 as well.
            foreach (var x in (ReadOnlySpan<float>)[left, left - Size])
            {
                ink.Color = Grey(shade - .04f);
                canvas.DrawRoundRect(x, row * Slab + 2, wide, Slab - 4, 6, 6, ink);
                ink.Color = Grey(shade);
                // Smaller than the darker slab beneath, which is left showing as a rim, mostly at
                // the right and bottom.
                canvas.DrawRoundRect(x + 1, row * Slab + 2, wide - 4, Slab - 8, 6, 6, ink);
            }
        }
    });

    private static SKColor Grey(float value) => Pixmap.ToSkia(new Vector3(value));
}
