/*
 * Draws the glowing lines and the shining result slot of the anvil, cut into the pieces that
 * MobilOrsEfektVeri lists. Pictures takes the first piece of each name, and Paint moves the common
 * drawing so that this piece's corner lands on the bitmap's corner. Depending on where the piece
 * lies, Run draws both lines or Shine draws one frame of the result. Coordinates are those of the
 * pieces' layout, and one unit becomes 1.66 pixels.
 */
using SkiaSharp;
using Velquor.UI.Mobil;

namespace Velquor.Practice.Builder;

/// <summary>
/// The light that runs around the phone's anvil, from the item above and below to the result, which then shines. It is painted whole, and each picture
/// is what of it shows in a frame.
/// </summary>
internal static class AnvilLight
{
    public const string Atlas = "ui_ortak";

    private const float PixelsOfUnit = 1.66f;
    /// <summary>
    /// The two lines mirror each other about y 180.5, the middle of the result: their ends at 156
    /// and 205 are both 24.5 away from it.
    /// </summary>
    private const string Above = "M94 156L94 102Q94 92 104 92L320 92Q330 92 330 102L330 156", Below = "M94 205L94 259Q94 269 104 269L320 269Q330 269 330 259L330 205";
    private const float ResultX = 329.5f, ResultY = 180.5f, Slot = 52;

    private static readonly SKColor s_ember = new(0xFFFF9A3C), s_core = new(0xFFFFF2C8);

    /// <summary>Every picture, under the name by which the anvil asks for it.</summary>
    public static IEnumerable<(string Sprite, byte[] Png, int Border)> Pictures =>
        MobilOrsEfektVeri.Parcalar.DistinctBy(piece => piece.Deri).Select(piece => (piece.Deri, new BuiltPicture(Paint(piece)).ToPng(), 0));

    private static SKBitmap Paint(MobilOrsEfektVeri.Parca piece)
    {
        // Rounded up, so that a piece's last part of a pixel is kept: 10 units are 16.6 pixels and
        // get 17.
        var picture = new SKBitmap(new SKImageInfo((int)MathF.Ceiling(piece.W * PixelsOfUnit), (int)MathF.Ceiling(piece.H * PixelsOfUnit), SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(PixelsOfUnit);
            canvas.Translate(-piece.X, -piece.Y);
            // Pieces that start right of 277.5 show the result, all others the lines. A piece of a
            // line must therefore not start beyond that.
            if (piece.X > ResultX - Slot)
                Shine(canvas, piece.Kare);
            else
                Run(canvas);
        }
        return BuiltPicture.Plain(picture);
    }

    private static void Run(SKCanvas canvas)
    {
        foreach (var way in new[] { Above, Below })
        {
            using var path = SKPath.ParseSvgPathData(way);
            // From wide and soft to narrow and bright, since the later strokes lie on top.
            foreach (var (color, width, blur) in new[] { (s_ember.WithAlpha(190), 7f, 2.4f), (s_ember, 3.4f, 0.6f), (s_core, 1.5f, 0f) })
            {
                using var pen = Brush.Line(color, width);
                if (blur > 0)
                    pen.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
                canvas.DrawPath(path, pen);
            }
        }
    }

    private static void Shine(SKCanvas canvas, int frame)
    {
        const int rays = 8;
        const float around = 29;
        using (var shader = SKShader.CreateRadialGradient(new SKPoint(ResultX, ResultY), around, [s_core.WithAlpha(150), s_ember.WithAlpha(80), s_ember.WithAlpha(0)], [0, .5f, 1], SKShaderTileMode.Clamp))
        using (var glow = new SKPaint { Shader = shader })
            canvas.DrawCircle(ResultX, ResultY, around, glow);
        using (var edge = Brush.Line(s_core, 1.8f))
            canvas.DrawRoundRect(ResultX - Slot / 2, ResultY - Slot / 2, Slot, Slot, 4, 4, edge);
        using var ray = Brush.Line(s_core.WithAlpha(210), 1.4f);
        for (var i = 0; i < rays; i++)
        {
            // The rays are 45 degrees apart, and a frame turns them by 0.37 of that, about 16.7
            // degrees.
            var (sin, cos) = MathF.SinCos((i + frame * .37f) * 2 * MathF.PI / rays);
            // Gives 26, 22 or 18 units, and the lengths move on by one ray with the frame: ray 0
            // has 26 in frame 0 and 22 in frame 1.
            var length = around - 3 - (i + frame) % 3 * 4;
            canvas.DrawLine(ResultX + cos * 12, ResultY + sin * 12, ResultX + cos * length, ResultY + sin * length, ray);
        }
    }
}
