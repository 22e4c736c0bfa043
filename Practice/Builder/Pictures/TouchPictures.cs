using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>What the phone's HUD shows and no plate has: the frames of targets, and a shade behind texts on the world.</summary>
internal static class TouchPictures
{
    private static readonly SKColor s_edge = new(0xFF0E1110), s_brass = new(0xFFB08A4A), s_shine = new(0xFFE9C67C);

    /// <summary>The frame of a target's life, whose bar and name lie on its band.</summary>
    /// <param name="brush">Paints it, at any size.</param>
    /// <param name="width">How wide the picture is in the points in which the band counts.</param>
    /// <param name="band">Where the bar lies.</param>
    /// <param name="color">Tells friend from foe.</param>
    public static void TargetFrame(Brush brush, float width, SKRect band, SKColor color)
    {
        using var before = new SKAutoCanvasRestore(brush.Canvas);
        brush.Canvas.Scale(brush.Width / width);

        // Both ends run out in a reed, so that either half is whole when it is mirrored.
        Reed(brush, band.Left, band.MidY, -Math.Min(band.Left - 3, 30));
        Reed(brush, band.Right, band.MidY, Math.Min(width - band.Right - 3, 30));
        var frame = SKRect.Inflate(band, 4, 4);
        using (var shade = Brush.Fill(new SKColor(0, 0, 0, 130), 2.2f))
            brush.Canvas.DrawRoundRect(SKRect.Create(frame.Left, frame.Top + 2, frame.Width, frame.Height), 6, 6, shade);
        Box(brush, frame, 6, color);
        using var field = Brush.Fill(new SKColor(0xFF1B1F1E));
        brush.Canvas.DrawRoundRect(band, 3, 3, field);
    }

    /// <summary>
    /// The frame of whoever is no player, in points of 311 × 63: at its left end lies the chest that tells the loot, at its right end a boss. The part
    /// right of the middle of its band is whole when it is mirrored there, for those without loot.
    /// </summary>
    public static void BeastFrame(Brush brush)
    {
        const float width = 311;
        const string outline = "M30 6L250 6Q262 6 268 12L296 12L306 21L296 30L268 30Q262 36 250 36L176 36Q172 55 160 55L125 55Q113 55 109 36L22 36L5 20L22 6Z";
        using var before = new SKAutoCanvasRestore(brush.Canvas);
        brush.Canvas.Scale(brush.Width / width);
        using (var plate = SKPath.ParseSvgPathData(outline))
        using (var shade = Brush.Fill(new SKColor(0, 0, 0, 130), 2.2f))
        using (var dark = Brush.Line(s_edge, 3.4f))
        using (var rim = Brush.Line(s_brass, 1.5f))
        using (var shader = SKShader.CreateLinearGradient(new SKPoint(0, 6), new SKPoint(0, 55), [new SKColor(0xF0343936), new SKColor(0xF01B1F1E)], SKShaderTileMode.Clamp))
        using (var fill = new SKPaint { IsAntialias = true, Shader = shader })
        {
            brush.Canvas.DrawPath(plate, shade);
            brush.Canvas.DrawPath(plate, dark);
            brush.Canvas.DrawPath(plate, fill);
            brush.Canvas.DrawPath(plate, rim);
        }
        using (var field = Brush.Fill(new SKColor(0xFF121615)))
            brush.Canvas.DrawRoundRect(new SKRect(44, 11, 241, 31), 3, 3, field);
        Box(brush, new SKRect(14, 3, 47, 36), 6, new SKColor(0xFF3A3E3C));
        Box(brush, new SKRect(250, 4, 284, 38), 17, new SKColor(0xFF4A4232));
        using var stone = SKPath.ParseSvgPathData("M267 12L274 21L267 30L260 21Z");
        using var shine = Brush.Fill(s_shine);
        brush.Canvas.DrawPath(stone, shine);
    }

    /// <summary>Dark at the left, and nothing at the right.</summary>
    public static void Breath(Brush brush)
    {
        var dark = new SKColor(0x10, 0x14, 0x14);
        using var shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(brush.Width, 0), [dark.WithAlpha(0x98), dark.WithAlpha(0x7A), dark.WithAlpha(0)], [0, .55f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        brush.Canvas.DrawRoundRect(0, 0, brush.Width, brush.Height, 12, 12, paint);
    }

    private static void Box(Brush brush, SKRect box, float round, SKColor color)
    {
        using (var shader = SKShader.CreateLinearGradient(new SKPoint(0, box.Top), new SKPoint(0, box.Bottom), [Tones.Mix(color, SKColors.White, 0.18f), color], SKShaderTileMode.Clamp))
        using (var fill = new SKPaint { IsAntialias = true, Shader = shader })
            brush.Canvas.DrawRoundRect(box, round, round, fill);
        using (var line = Brush.Line(s_brass, 1))
            brush.Canvas.DrawRoundRect(SKRect.Inflate(box, -1.2f, -1.2f), round - 1, round - 1, line);
        using var edge = Brush.Line(s_edge, 1);
        brush.Canvas.DrawRoundRect(SKRect.Inflate(box, -0.5f, -0.5f), round, round, edge);
    }

    // A stem with a bead and two leaves.
    private static void Reed(Brush brush, float x, float y, float length)
    {
        using var stem = Brush.Line(s_brass, 1.6f);
        brush.Canvas.DrawLine(x, y, x + length, y, stem);
        using var leaf = Brush.Fill(s_brass);
        for (var side = -1; side <= 1; side += 2)
        {
            using var path = SKPath.ParseSvgPathData(FormattableString.Invariant(
                $"M {x + length * .3f} {y} Q {x + length * .45f} {y + side * 7} {x + length * .85f} {y + side * 6} Q {x + length * .55f} {y + side * 2} {x + length * .3f} {y} Z"));
            brush.Canvas.DrawPath(path, leaf);
        }
        using var bead = Brush.Fill(s_shine);
        brush.Canvas.DrawCircle(x + length, y, 2.2f, bead);
    }
}
