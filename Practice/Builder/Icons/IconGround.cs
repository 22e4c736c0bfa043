using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>What stands behind a family of items or a school of skills, and the colour in which a school's signs glow.</summary>
internal sealed record IconGround(Vector3 Color, Vector3 Glow)
{
    /// <summary>Icons are drawn on a square of this size, and made smaller afterwards.</summary>
    public const int Size = 256;

    public static IconGround Read(KitLine line) => new(Rgb(line, 2), Rgb(line, line.Head.Length > 3 ? 3 : 2));

    /// <summary>An icon of some pixels' width: this ground, what is drawn on it, and a frame.</summary>
    public Pixmap Framed(int pixels, Action<SKCanvas> draw)
    {
        const int finer = 4;
        return Pixmap.Draw(pixels * finer, pixels * finer, canvas =>
        {
            using var light = SKShader.CreateRadialGradient(new SKPoint(115, 105), 190,
                [Pixmap.ToSkia(Color * 1.25f), Pixmap.ToSkia(Color * .35f)], SKShaderTileMode.Clamp);
            using var ground = new SKPaint { Shader = light };
            using var frame = new SKPaint { IsStroke = true, StrokeWidth = 4, Color = 0x40F5E6B0 };
            canvas.Scale(pixels * finer / (float)Size);
            canvas.DrawPaint(ground);
            using (new SKAutoCanvasRestore(canvas))
                draw(canvas);
            canvas.DrawRect(6, 6, Size - 12, Size - 12, frame);
            frame.Color = 0xFF141818;
            canvas.DrawRect(2, 2, Size - 4, Size - 4, frame);
        }).Shrunk(finer);
    }

    private static Vector3 Rgb(KitLine line, int word) =>
        uint.TryParse(line.Head.ElementAtOrDefault(word), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var color)
            ? KitMath.Rgb(color) : throw line.Fault("a ground needs a name and a colour");
}
