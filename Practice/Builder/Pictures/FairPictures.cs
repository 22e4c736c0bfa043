/*
 * Paints three pictures onto a brush that the caller has set up with its canvas and size. Stalls
 * leaves the landscape to Marsh and puts tents into it, while Wheel and Card are drawn here from
 * plain shapes. Sizes follow from the picture's height or its shorter side, so the same code
 * serves several formats. Gild places an outline given as path text and has Paintings colour it.
 * Stalls takes random numbers from the brush, so a changed order of its calls changes the picture.
 */
using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>What the stores show: the stalls of the fair at dusk, its wheel, and a prepaid card.</summary>
internal static class FairPictures
{
    /// <summary>A tent with its counter, 100 wide.</summary>
    private const string Stall =
        "M -50 -44 L -34 -74 L 34 -74 L 50 -44 C 46 -36 38 -36 33 -44 C 29 -36 21 -36 17 -44 C 12 -36 4 -36 0 -44 C -4 -36 -12 -36 -17 -44 " +
        "C -21 -36 -29 -36 -33 -44 C -38 -36 -46 -36 -50 -44 Z M -45 -38 L -41 -38 L -41 0 L -45 0 Z M 41 -38 L 45 -38 L 45 0 L 41 0 Z M -46 -20 L 46 -20 L 43 0 L -43 0 Z";

    private static readonly SKColor s_gold = new(0xFFE9C67C), s_lamp = new(0xFFFFC869);

    private static readonly SKColor[] s_fields = [new(0xFF6B3A22), new(0xFF3A3E3C), new(0xFF33635F), new(0xFF7A5214)];

    /// <summary>Two or three lit stalls above the water, however wide the picture is.</summary>
    public static void Stalls(Brush brush, SKBitmap picture)
    {
        // A unit is a hundredth of the height, which makes the sizes below percentages of it.
        var (horizon, unit) = (brush.Height * 0.7f, brush.Height / 100f);
        var marsh = new Marsh(brush, Tones.Evening, horizon);
        marsh.Sky(brush.Width * 0.82f, horizon - 34 * unit, 9 * unit, 10);
        marsh.Hills(3, 44 * unit);
        // The width alone decides: at 16 to 9 it is 178 units, which gives 2 stalls, and at 2 to 1
        // it is 200 units, which gives 3.
        var stalls = Math.Clamp((int)(brush.Width / (62 * unit)), 2, 3);
        for (var stall = 0; stall < stalls; stall++)
        {
            // Each stall stays near the middle of its own share of the width, between 0.38 and
            // 0.62 of it, so that they do not crowd together.
            var (x, scale) = (brush.Width * (stall + brush.Next(0.38f, 0.62f)) / stalls, unit * brush.Next(0.62f, 0.78f));
            // The light goes behind the tent, which is drawn next: it reaches from 40 to 16 above
            // the foot and so shows between the roof and the counter, whose top is at 20.
            using (var light = Brush.Fill(s_lamp, 0.8f * unit))
                brush.Canvas.DrawRect(x - 40 * scale, horizon + 3 * unit - 40 * scale, 80 * scale, 24 * scale, light);
            marsh.Stand(Stall, x, horizon + 3 * unit, scale, 0.1f);
            brush.Glow(x, horizon - 12 * unit, 34 * unit, s_lamp);
        }
        // Must come after the stalls, because it mirrors what the bitmap holds by then. The bitmap
        // has to be the one that the brush's canvas draws on. The mist follows, so that it lies
        // over the shore and is not mirrored.
        marsh.Water(picture);
        marsh.Mist(horizon + 4 * unit, 8 * unit, 36);
    }

    /// <summary>Twelve fields around a heron. The pointer above it is part of the picture.</summary>
    public static void Wheel(Brush brush)
    {
        const int fields = 12;
        // The wheel sits low to leave room for the pointer. In a picture of 200 by 200 the radius
        // is 92 and the middle is at 103.4, so the pointer reaches from about 3 down to 23.
        float x = brush.Width / 2f, radius = Math.Min(brush.Width, brush.Height) * 0.46f, y = brush.Height - radius * 1.05f;
        using (var shadow = Brush.Fill(new SKColor(0xA0000000), radius * 0.05f))
            brush.Canvas.DrawCircle(x, y + radius * 0.03f, radius, shadow);
        var round = new SKRect(x - radius, y - radius, x + radius, y + radius);
        for (var field = 0; field < fields; field++)
        {
            const float angle = 360f / fields;
            // Angles run clockwise from the right, so field 0 goes from -105 to -75 degrees and
            // has its middle at the top, under the pointer. Twelve is a multiple of the four
            // colours, which keeps field 11 and field 0 different too.
            var (start, color) = (field * angle - 90 - angle / 2, s_fields[field % s_fields.Length]);
            using (var shader = SKShader.CreateRadialGradient(new SKPoint(x, y), radius,
                [Tones.Mix(color, SKColors.Black, 0.3f), color, Tones.Mix(color, SKColors.White, 0.16f)], [0, 0.6f, 1], SKShaderTileMode.Clamp))
            using (var ground = new SKPaint { IsAntialias = true, Shader = shader })
                brush.Canvas.DrawArc(round, start, angle, useCenter: true, ground);
            var (dx, dy) = At(start);
            using (var rim = Brush.Line(s_gold.WithAlpha(170), radius * 0.012f))
                brush.Canvas.DrawLine(x, y, x + dx * radius, y + dy * radius, rim);
            var (gemX, gemY) = At(start + angle / 2);
            // Fields 0, 3, 6 and 9, at the top, right, bottom and left, have the large, opaque
            // gem.
            using var gem = Brush.Fill(s_gold.WithAlpha((byte)(field % 3 == 0 ? 255 : 130)));
            brush.Canvas.DrawCircle(x + gemX * radius * 0.76f, y + gemY * radius * 0.76f, radius * (field % 3 == 0 ? 0.06f : 0.035f), gem);
        }
        using (var rim = Brush.Line(s_gold, radius * 0.04f))
            brush.Canvas.DrawCircle(x, y, radius * 0.98f, rim);
        // Covers the point where all the spokes meet and makes a ground for the heron.
        using (var hub = Brush.Fill(new SKColor(0xFF1F2524)))
            brush.Canvas.DrawCircle(x, y, radius * 0.3f, hub);
        using (var rim = Brush.Line(s_gold, radius * 0.02f))
            brush.Canvas.DrawCircle(x, y, radius * 0.3f, rim);
        Gild(brush, Shapes.Heron, x, y + radius * 0.22f, radius * 0.0048f);
        Gild(brush, "M -9 0 L 9 0 L 0 20 Z", x, y - radius * 1.09f, radius * 0.011f);

        static (float X, float Y) At(float degrees) => (MathF.Cos(degrees * MathF.PI / 180), MathF.Sin(degrees * MathF.PI / 180));
    }

    /// <summary>A card of the realm. Its lower half is free for the code.</summary>
    public static void Card(Brush brush)
    {
        var unit = brush.Height / 100f;
        var card = new SKRect(2 * unit, 2 * unit, brush.Width - 2 * unit, brush.Height - 2 * unit);
        using (var shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(brush.Width, brush.Height),
            [new SKColor(0xFF3F7671), new SKColor(0xFF25494A), new SKColor(0xFF16292B)], SKShaderTileMode.Clamp))
        using (var ground = new SKPaint { IsAntialias = true, Shader = shader })
            brush.Canvas.DrawRoundRect(card, 7 * unit, 7 * unit, ground);
        brush.Canvas.Save();
        // The ovals are centred below the card and grow to a half width of 248 units, far past its
        // edges. Restore lifts the clip again before the rim and the name.
        brush.Canvas.ClipRect(card);
        for (var wave = 0; wave < 9; wave++)
        {
            using var pen = Brush.Line(s_gold.WithAlpha(26), 0.7f * unit);
            brush.Canvas.DrawOval(brush.Width * 0.1f, brush.Height * 1.1f, (40 + wave * 26) * unit, (16 + wave * 12) * unit, pen);
        }
        brush.Canvas.Restore();
        using (var rim = Brush.Line(s_gold, 0.9f * unit))
            brush.Canvas.DrawRoundRect(SKRect.Inflate(card, -3 * unit, -3 * unit), 5 * unit, 5 * unit, rim);
        // A height of 12 units on a foot at 27 puts the letters between 15 and 27, the same range
        // that Gild gets.
        using (var name = Lettering.Outline(brush.Width * 0.36f, 27 * unit, 12 * unit))
            Paintings.Gild(brush, name, 15 * unit, 27 * unit);
        Gild(brush, Shapes.Heron, brush.Width * 0.86f, 46 * unit, 0.38f * unit);
    }

    /// <summary>
    /// Scales the outline about its origin and then moves that origin to the given point, so an
    /// outline has to be written with its foot, or whatever is to lie there, at 0.
    /// </summary>
    private static void Gild(Brush brush, string outline, float x, float foot, float scale)
    {
        using var shape = SKPath.ParseSvgPathData(outline);
        using var placed = new SKPathBuilder();
        placed.AddPath(shape, SKMatrix.CreateScaleTranslation(scale, scale, x, foot));
        using var path = placed.Detach();
        Paintings.Gild(brush, path, path.Bounds.Top, path.Bounds.Bottom);
    }
}
