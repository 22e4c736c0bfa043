using System.Numerics;
using SkiaSharp;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>The picture on a plant's cards: the same pointed stroke many times, from dark behind to light in front.</summary>
internal sealed class PlantPicture(SKCanvas canvas, Vector3 green)
{
    private const int Size = 256, Middle = Size / 2, Root = Size + 19;

    private readonly Random _random = new(3);

    /// <summary>The paint's name tells the plant; one that isn't known here is the crown of a tree.</summary>
    public static Pixmap Draw(Paint paint) => Level(Pixmap.Draw(Size, Size, canvas =>
    {
        var plant = new PlantPicture(canvas, paint.Color);
        (int Count, Action<float, float, float> Draw) strokes = paint.Name switch
        {
            "grass" => (30, plant.Blade),
            "flowers" => (30, plant.Flower),
            "reed" => (22, plant.Reed),
            "willow" => (17, plant.Withy),
            _ => (150, plant.Leaf),
        };
        for (var i = 0; i < strokes.Count; i++)
            strokes.Draw(i / (float)strokes.Count, plant._random.Between(-1, 1), plant._random.NextSingle());
    }), Size);

    /// <summary>The texture file of a square card. Averaged levels would swell a plant into a blob, as the game cuts at a low alpha.</summary>
    public static byte[] ToTexture(string name, Pixmap card)
    {
        var texture = TextureFileWriter.Pack(name, card.Rgba, card.Width, card.Height, D3DFormat.A8R8G8B8, mips: true);
        for (var level = 1; level < texture.MipCount; level++)
        {
            var size = card.Width >> level;
            texture.Mips[level] = TextureFileWriter.Pack(name, Level(card, size).Rgba, size, size, texture.Format, mips: false).Mips[0];
        }
        return texture.ToArray();
    }

    // Each pixel is quite clear or quite solid. The clear ones have the colour of their row, or edges would turn black.
    private static Pixmap Level(Pixmap card, int size)
    {
        const float Trace = 1 / 5000f;
        var step = card.Width / size;
        var whole = card.Sum(0, 0, card.Width, card.Height);
        var rows = Enumerable.Range(0, size).Select(y => card.Sum(0, y * step, card.Width, step) + whole * Trace).ToArray();
        return Pixmap.Paint(size, size, (u, v) =>
        {
            var own = card.Sum((int)(u * size) * step, (int)(v * size) * step, step, step);
            var color = own + rows[(int)(v * size)] * Trace;
            return new Vector4(color.AsVector3() / color.W, own.W > step * step * .55f ? 1 : 0);
        });
    }

    // Each of the plants takes how far in front it stands (0 to 1), how far to the side (-1 to 1) and how large it is (0 to 1).
    private void Blade(float front, float side, float size) => Stroke(Middle + side * 70, Root, side * 20 + _random.Between(-8, 8),
        (150 + size * 110) * (1 - MathF.Abs(side) * .35f), 11, Green(.12f), Green(.42f + front * .4f), side * 22);

    private void Flower(float front, float side, float size)
    {
        Blade(front, side, size);
        for (var angle = 0; angle < 360 && front > .81f; angle += 72)
            Stroke(Middle + side * 95, 35 + size * 90, angle, 15, 12, Rgb(0xC8A040), Rgb(0xD8DCE8));
    }

    private void Reed(float front, float side, float size)
    {
        Stroke(Middle + side * 70, Root, side * 8 + _random.Between(-6, 6), 150 + size * 115, 5.5f,
            Green(front * .2f - .1f), Paint.Ramp(Rgb(0x948C58), .2f + front * .5f), side * 26);
        if (front * 4.4f % 1 > .15f)
            return;
        Stroke(Middle + side * 80, Root, 0, 262 - size * 50, 2.5f, Green(.2f), green);
        Stroke(Middle + side * 80, 62 + size * 50, 0, 38, 8, Rgb(0x48301E), Rgb(0x7A5030));
    }

    private void Withy(float front, float side, float size)
    {
        for (var down = 8 + side * side * 50; down < 110 + size * 125; down += 8)
        {
            Stroke(Middle + side * (55 + MathF.Sqrt(down) * 3.5f), down, 180 + _random.Between(-32, 32), 22, 9,
                Green(.2f + front * .35f), Green(.3f + front * .35f + down / 1400));
        }
    }

    private void Leaf(float front, float side, float size)
    {
        var reach = 92 * MathF.Sqrt(1 - front * .9f) * (.75f + size / 4);
        var (sin, cos) = MathF.SinCos(side * MathF.PI);
        var tone = Green(.32f + front * .2f + cos * reach / 500 + _random.Between(-.07f, .07f));
        Stroke(Middle + sin * reach, Middle - cos * reach, side * 180 + _random.Between(-45, 45), 33, 19, tone, tone * 1.12f);
    }

    private Vector3 Green(float shade) => Paint.Ramp(green, shade);

    private void Stroke(float x, float y, float angle, float length, float wide, Vector3 root, Vector3 tip, float bend = 0)
    {
        using var path =
            SKPath.ParseSvgPathData(FormattableString.Invariant($"M0 0Q{wide} {-length / 2} {bend} {-length}Q{-wide} {-length / 2} 0 0"));
        using var shades =
            SKShader.CreateLinearGradient(default, new SKPoint(0, -length), [Pixmap.ToSkia(root), Pixmap.ToSkia(tip)], SKShaderTileMode.Clamp);
        using var ink = new SKPaint { IsAntialias = true, Shader = shades };
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(angle);
        canvas.DrawPath(path, ink);
        canvas.Restore();
    }
}
