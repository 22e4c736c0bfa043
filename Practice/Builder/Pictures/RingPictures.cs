/*
 * Paints the wooden skill frame and the attack button in its two states, with Across for vertical
 * gradients and Outline for inset borders. Rims, margins and the sword are in fixed pixels, so
 * they don't grow with the brush.
 */
using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>The ring of skills on phones: what the right thumb presses most.</summary>
internal static class RingPictures
{
    private static readonly SKColor s_dark = new(0xFF1D0D08), s_shine = new(0xFFFFF0C0);

    /// <summary>A wooden frame around a skill, whose icon shows through it.</summary>
    public static void Frame(Brush brush)
    {
        const float shadow = 6, width = 9, round = 26;
        var box = SKRect.Inflate(SKRect.Create(brush.Width, brush.Height), -shadow, -shadow);
        using var outer = new SKRoundRect(box, round, round);
        // The hole's corners are rounder by the band's width less, 26 - 9 = 17, so the wood is
        // equally wide around them.
        using var hole = new SKRoundRect(SKRect.Inflate(box, -width, -width), round - width, round - width);
        var canvas = brush.Canvas;
        using var before = new SKAutoCanvasRestore(canvas);
        // Must come before all drawing: it keeps shade, wood and lines out of the hole, which
        // stays transparent for the icon. The restore above lifts the clip at the end.
        canvas.ClipRoundRect(hole, SKClipOperation.Difference, antialias: true);
        using (var shade = Brush.Fill(new SKColor(0, 0, 0, 130), 3))
            canvas.DrawRoundRect(SKRect.Create(box.Left, box.Top + 2, box.Width, box.Height), round, round, shade);
        using (var wood = Across(box, new SKColor(0xFF4A4438), new SKColor(0xFF2C2820)))
            canvas.DrawRoundRect(outer, wood);
        // The strokes lie side by side from the edge inwards: 0 to 2, 2 to 4, and 6.75 to 9.25, of
        // which the clip cuts what passes 9.
        Outline(canvas, box, round, 1, new SKColor(0xFF0E1110), 2);
        Outline(canvas, box, round, 3, new SKColor(0xFF8A7444), 2);
        Outline(canvas, box, round, width - 1, s_shine.WithAlpha(0x80), 2.5f);
    }

    /// <summary>The button that attacks: brick in a brass rim, with a sword.</summary>
    public static void Attack(Brush brush, bool isPressed)
    {
        const string sword = "M88 8L84 30L46 68L54 76L46 84L37 75L20 92L8 80L25 63L16 54L24 46L32 54L70 16Z";
        var canvas = brush.Canvas;
        // The disc sits 2 higher and 6 smaller than the picture allows, which leaves room for the
        // shade 3 below it.
        var (x, y, radius) = (brush.Width / 2f, brush.Height / 2f - 2, brush.Width / 2f - 6);
        var box = SKRect.Create(x - radius, y - radius, 2 * radius, 2 * radius);
        using (var shade = Brush.Fill(new SKColor(0, 0, 0, 140), 3))
            canvas.DrawCircle(x, y + 3, radius, shade);
        using (var rim = Across(box, new SKColor(0xFFD8B468), new SKColor(0xFF6A4A20)))
            canvas.DrawCircle(x, y, radius, rim);
        SKColor[] brick = isPressed ? [new(0xFF6E3524), new(0xFF55271A), new(0xFF65301F)] : [new(0xFFB4644A), new(0xFF6E3524), new(0xFF3E1C12)];
        using (var shader = SKShader.CreateRadialGradient(new SKPoint(x - 20, y - 40), radius * 1.35f, brick, [0, 0.6f, 1], SKShaderTileMode.Clamp))
        using (var fill = new SKPaint { IsAntialias = true, Shader = shader })
            canvas.DrawCircle(x, y, radius - 10, fill);
        // Two dark lines bound the brass, which stays visible between 8 and 3 pixels inside the
        // radius.
        using (var edge = Brush.Line(s_dark, 4))
        {
            canvas.DrawCircle(x, y, radius - 10, edge);
            canvas.DrawCircle(x, y, radius - 1, edge);
        }

        const float size = 134;
        using var path = SKPath.ParseSvgPathData(sword);
        using var ink = Across(SKRect.Create(100, 100), new SKColor(0xFFFFF6D8), new SKColor(0xFFE9C67C));
        using var outline = Brush.Line(new SKColor(0xB0301008), 6);
        using var before = new SKAutoCanvasRestore(canvas);
        // The shift comes before the scale and so counts in pixels: a pressed sword sinks by 3.
        // The path, its gradient and its outline are in a 100 x 100 box and grow by 1.34.
        canvas.Translate(x - size / 2, y - size / 2 + (isPressed ? 3 : 0));
        canvas.Scale(size / 100);
        // The ink goes on last and hides the inner half of this stroke, so 3 of its 6 units show.
        canvas.DrawPath(path, outline);
        canvas.DrawPath(path, ink);
    }

    private static SKPaint Across(SKRect box, SKColor top, SKColor bottom) => new()
    {
        IsAntialias = true, Shader = SKShader.CreateLinearGradient(new SKPoint(0, box.Top), new SKPoint(0, box.Bottom), [top, bottom], SKShaderTileMode.Clamp),
    };

    /// <summary>
    /// The corner radius shrinks with the inset to keep the lines parallel, so the inset must stay
    /// below round.
    /// </summary>
    private static void Outline(SKCanvas canvas, SKRect box, float round, float inset, SKColor color, float width)
    {
        using var line = Brush.Line(color, width);
        canvas.DrawRoundRect(SKRect.Inflate(box, -inset, -inset), round - inset, round - inset, line);
    }
}
