/*
 * Draws the layouts' scenes, emblems and lamp frames in code, as actions that one table finds by
 * name. Begin looks up the name, reduces the size of soft pictures and starts a task shared by
 * name and size; the task asks Painting.Kept, which gets missing pixels from Paint. The scenes
 * follow one course with a Marsh: sky and hills, then water, then what stands in front, then reeds
 * and a frame. They measure from the middle in units of 1/768 of the height, so a wider picture
 * shows more at its sides.
 */
using System.Collections.Concurrent;
using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>The realm's pictures by their names in the layouts. Scenes keep their middle quiet, where windows stand, and may be of any width.</summary>
internal static class Paintings
{
    private const int LampFrames = 10;

    private static readonly SKColor s_gold = new(0xFFE9C67C);

    /// <summary>
    /// Names are matched by exact case. Actions that must read back what is already painted take
    /// the bitmap as well as the brush; the others ignore it.
    /// </summary>
    private static readonly Dictionary<string, Action<Brush, SKBitmap>> s_all = new(StringComparer.Ordinal)
    {
        ["landing"] = Landing,
        ["weir"] = Weir,
        ["peat"] = Peat,
        ["crossing"] = Crossing,
        ["shores"] = Shores,
        ["dusk"] = (brush, _) => brush.Shade(new SKRect(0, 0, brush.Width, brush.Height), new SKColor(0xFF0B1011), new SKColor(0xFF1A2424), new SKColor(0xFF0B1011)),
        ["title"] = (brush, _) => Title(brush),
        ["heron"] = (brush, _) => Heron(brush),
        ["dorvask"] = (brush, _) => Seal(brush, new SKColor(0xFF6B3A22), Shapes.Spade),
        ["vantiel"] = (brush, _) => Seal(brush, new SKColor(0xFF33635F), Shapes.Heron),
        ["fair"] = FairPictures.Stalls,
        ["wheel"] = (brush, _) => FairPictures.Wheel(brush),
        ["card"] = (brush, _) => FairPictures.Card(brush),
        ["target_friend"] = (brush, _) => TouchPictures.TargetFrame(brush, 231, new SKRect(22, 12, 204, 24), new SKColor(0xFF33635F)),
        ["target_foe"] = (brush, _) => TouchPictures.TargetFrame(brush, 255, new SKRect(36, 11, 218, 32), new SKColor(0xFF6B3A22)),
        ["target_beast"] = (brush, _) => TouchPictures.BeastFrame(brush),
        ["breath"] = (brush, _) => TouchPictures.Breath(brush),
        ["ring_frame"] = (brush, _) => RingPictures.Frame(brush),
        ["ring_attack"] = (brush, _) => RingPictures.Attack(brush, isPressed: false),
        ["ring_attack_down"] = (brush, _) => RingPictures.Attack(brush, isPressed: true),
    };

    // Painting takes longer than all else that layouts need, so it runs beside, and once for all builders of a program.
    private static readonly ConcurrentDictionary<(string, int, int), Task<SKBitmap>> s_painted = new();

    /// <summary>
    /// Field initializers run before this body, so the table already exists when the lamp's frames
    /// are added to it.
    /// </summary>
    static Paintings()
    {
        for (var frame = 0; frame < LampFrames; frame++)
        {
            // A for loop has one variable for all its rounds. Without this copy every lambda would
            // see its last value, 10, and all frames would look alike.
            var moment = frame;
            s_all[$"lamp{frame}"] = (brush, _) => Lamp(brush, moment);
        }
    }

    /// <summary>Begins a picture; "lamp0" to "lamp9" are the light of the landing's lamp in ten moments. Null when there is none of that name.</summary>
    public static Task<SKBitmap>? Begin(string name, int width, int height)
    {
        if (!s_all.TryGetValue(name, out var paint))
            return null;
        // Light and gradients have no details.
        var coarse = name == "dusk" ? 4 : name.StartsWith("lamp", StringComparison.Ordinal) ? 2 : 1;
        (width, height) = (Math.Max(1, width / coarse), Math.Max(1, height / coarse));
        // The key holds the reduced size, so "dusk" asked for at 1024 x 768 is painted and kept at
        // 256 x 192, and the caller has to stretch it. Callers with the same key get the same task
        // and so the same bitmap, which none of them may change or dispose.
        return s_painted.GetOrAdd((name, width, height), _ => Task.Run(() =>
            Painting.Kept(name, width, height, () => Paint(paint, width, height, grain: coarse == 1 ? 2 : 1))));
    }

    /// <summary>
    /// Runs on a pool thread, within the recipe. The canvas is closed before the grain goes over
    /// the pixels, so that all drawing is done by then. The fixed seed starts each picture from the
    /// same random state.
    /// </summary>
    private static SKBitmap Paint(Action<Brush, SKBitmap> paint, int width, int height, int grain)
    {
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Clear(SKColors.Transparent);
            paint(new Brush(canvas, width, height, seed: 11), picture);
        }
        Brush.Grain(picture, grain);
        return BuiltPicture.Plain(picture);
    }

    // The ferry landing in the evening.
    private static void Landing(Brush brush, SKBitmap picture)
    {
        // The sizes below are meant for a height of 768, where unit is 1 and the horizon lies at
        // 460.8; at 384 all of them halve.
        float horizon = brush.Height * 0.6f, middle = brush.Width / 2f, unit = brush.Height / 768f;
        var marsh = new Marsh(brush, Tones.Evening, horizon);
        marsh.Sky(middle + 250 * unit, horizon - 92 * unit, 34 * unit, 16);
        marsh.Birds(middle - 380 * unit, 120 * unit, 7, 9 * unit);
        marsh.Hills(3, 120 * unit);
        marsh.Stand(Shapes.Hut, middle - 470 * unit, horizon + 4 * unit, 0.55f * unit, 0.42f, mirrored: false);
        marsh.Stand(Shapes.Hut, middle - 420 * unit, horizon + 5 * unit, 0.4f * unit, 0.5f, mirrored: false);
        // By now the bitmap holds sky, hills and huts, and Water is handed it in that state.
        // Ferry, jetty and heron come later, so that they cover the water.
        marsh.Water(picture);
        marsh.Shine(middle + 250 * unit, 40 * unit);
        marsh.Mist(horizon + 4 * unit, 20 * unit, 40);
        marsh.Stand(Shapes.Ferry, middle + 330 * unit, horizon + 62 * unit, 0.85f * unit, 0.2f);
        // Lamp repeats this place and scale, and the horizon's 0.6, in its constants. Change them
        // together, or the light leaves its post.
        marsh.Stand(Shapes.Jetty, middle - 390 * unit, horizon + 150 * unit, 1.35f * unit, 0.06f);
        marsh.Stand(Shapes.Heron, middle + 440 * unit, horizon + 186 * unit, 1.25f * unit, 0.02f);
        Shoulders(marsh, middle, brush.Height, unit);
        marsh.Frame(0.6f);
    }

    // The light around the jetty's lamp, on a picture that covers the middle 1024 of the landing.
    private static void Lamp(Brush brush, int moment)
    {
        // The jetty's offset and scale from Landing, plus the lamp's place in the jetty's outline,
        // as shares of a 1024 x 768 picture. This gives 250.8 / 1024 = 0.245 across and 489.3 /
        // 768 = 0.637 down, so the light also fits a reduced picture.
        const float x = (512 - 390 + 95.4f * 1.35f) / 1024, y = (768 * 0.6f + 150 - 90 * 1.35f) / 768;
        // Two sines of different pace make the flicker uneven. The sum stays between 0.64 and 1,
        // so the alphas multiplied by it still fit a byte; moment 0 gives 0.887, and 235 becomes
        // 208.
        var strength = 0.82f + 0.1f * MathF.Sin(moment * 1.9f) + 0.08f * MathF.Sin(moment * 4.3f + 1);
        float left = x * brush.Width, top = y * brush.Height, unit = brush.Height / 768f;
        var light = new SKColor(0xFFFFC869);
        using (var core = Brush.Fill(light.WithAlpha((byte)(235 * strength)), 2.4f * unit))
            brush.Canvas.DrawOval(left, top, 6.4f * unit, 7.6f * unit, core);
        Halo(120, 90);
        Halo(40, 150);
        // The same light on the water below
        for (var i = 0; i < 9; i++)
        {
            // Nine strokes from 150 to 262 units below the lamp grow wider and fainter. The alpha
            // factor falls from 120 to 32 and must stay above zero, as the cast to byte would wrap
            // a negative one; more strokes need a smaller step than 11.
            using var glint = Brush.Line(light.WithAlpha((byte)(strength * (120 - i * 11))), (1.4f + i * 0.25f) * unit);
            var half = (6 + i * 2.2f + 3 * MathF.Sin(moment * 2.1f + i * 1.7f)) * unit;
            brush.Canvas.DrawLine(left - half, top + (150 + i * 14) * unit, left + half, top + (150 + i * 14) * unit, glint);
        }

        void Halo(float radius, float alpha)
        {
            // The alpha drops to 0.3 of its middle value at 35% of the radius and to nothing at
            // the edge, so no rim shows. Halo(120, 90) at full strength has 90 in the middle and
            // 27 at 42 units.
            using var shader = SKShader.CreateRadialGradient(new SKPoint(left, top), radius * unit,
                [light.WithAlpha((byte)(alpha * strength)), light.WithAlpha((byte)(alpha * 0.3f * strength)), light.WithAlpha(0)], [0, 0.35f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader };
            brush.Canvas.DrawCircle(left, top, radius * unit, paint);
        }
    }

    // The weir on a morning, which nobody has repaired.
    private static void Weir(Brush brush, SKBitmap picture)
    {
        float horizon = brush.Height * 0.52f, middle = brush.Width / 2f, unit = brush.Height / 768f;
        var marsh = new Marsh(brush, Tones.Morning, horizon);
        marsh.Sky(middle - 300 * unit, horizon - 150 * unit, 30 * unit, 22);
        marsh.Hills(4, 150 * unit);
        marsh.Water(picture);
        marsh.Shine(middle - 300 * unit, 34 * unit);
        marsh.Mist(horizon + 10 * unit, 60 * unit, 70);
        // A piece is 300 x 1.12 = 336 units wide but they stand 330 apart, so neighbours overlap
        // by 6 and leave no gap. Odd pieces stand 4 units lower; i & 1 is 1 for -1 too, where i %
        // 2 would give -1 and lift that piece.
        for (var i = -2; i <= 2; i++)
            marsh.Stand(Shapes.Weir, middle + i * 330 * unit, horizon + (120 + (i & 1) * 4) * unit, 1.12f * unit, 0.3f);
        marsh.Mist(horizon + 130 * unit, 40 * unit, 60);
        marsh.Stand(Shapes.Heron, middle + 196 * unit, horizon + 76 * unit, 0.9f * unit, 0.24f, mirrored: false);
        marsh.Stand(Shapes.HeronFlying, middle - 210 * unit, 190 * unit, 1.5f * unit, 0.36f, mirrored: false);
        Shoulders(marsh, middle, brush.Height, unit);
        marsh.Frame(0.5f);
    }

    // Peat stacks and huts below the hills of the Dorvask.
    private static void Peat(Brush brush, SKBitmap picture)
    {
        float horizon = brush.Height * 0.66f, middle = brush.Width / 2f, unit = brush.Height / 768f;
        var marsh = new Marsh(brush, Tones.Peat, horizon);
        marsh.Sky(middle - 120 * unit, horizon - 190 * unit, 26 * unit, 26);
        marsh.Hills(5, 260 * unit);
        marsh.Water(picture);
        marsh.Shine(middle - 120 * unit, 34 * unit);
        for (var i = 0; i < 4; i++)
            marsh.Stand(Shapes.Hut, middle + (190 + i * 110) * unit, horizon + (24 + i % 2 * 12) * unit, (0.9f - i % 2 * 0.2f) * unit, 0.26f);
        // Stacks repeat in threes, and the larger ones stand lower and so seem nearer: scales 0.8,
        // 0.96 and 1.12 at 36, 50 and 64 units below the horizon. They begin 250 units left of the
        // middle and the huts 190 right of it, which keeps the middle free.
        for (var i = 0; i < 7; i++)
            marsh.Stand(Shapes.PeatStack, middle - (250 + i * 84) * unit, horizon + (36 + i % 3 * 14) * unit, (0.8f + i % 3 * 0.16f) * unit, 0.2f);
        marsh.Mist(horizon + 30 * unit, 30 * unit, 44);
        marsh.Birds(middle + 150 * unit, 150 * unit, 5, 8 * unit);
        Shoulders(marsh, middle, brush.Height, unit);
        marsh.Frame(0.6f);
    }

    // The last ferry, by moonlight.
    private static void Crossing(Brush brush, SKBitmap picture)
    {
        float horizon = brush.Height * 0.5f, middle = brush.Width / 2f, unit = brush.Height / 768f;
        var marsh = new Marsh(brush, Tones.Night, horizon);
        marsh.Sky(middle + 190 * unit, 150 * unit, 38 * unit, 12);
        marsh.Hills(3, 110 * unit);
        marsh.Water(picture);
        marsh.Shine(middle + 190 * unit, 60 * unit);
        marsh.Mist(horizon + 8 * unit, 40 * unit, 40);
        marsh.Stand(Shapes.Ferry, middle - 110 * unit, horizon + 150 * unit, 1.9f * unit, 0.05f);
        // Sits at the ferry's outermost left post: 45 x 1.9 is about 86 units left of the ferry's
        // own place, and 54 above it. Move or scale both together.
        brush.Glow(middle - 196 * unit, horizon + 96 * unit, 150 * unit, new SKColor(0xC0FFC869));
        Shoulders(marsh, middle, brush.Height, unit);
        marsh.Frame(0.75f);
    }

    // Both nations' banks with the river between them.
    private static void Shores(Brush brush, SKBitmap picture)
    {
        float horizon = brush.Height * 0.47f, middle = brush.Width / 2f, unit = brush.Height / 768f;
        var marsh = new Marsh(brush, Tones.Evening, horizon);
        marsh.Sky(middle, horizon - 60 * unit, 40 * unit, 20);
        marsh.Birds(middle + 90 * unit, 90 * unit, 7, 8 * unit);
        marsh.Hills(4, 190 * unit);
        // Every second hut is smaller and 3 units higher, so it seems farther off.
        for (var i = 0; i < 4; i++)
            marsh.Stand(Shapes.Hut, middle - (400 + i * 74) * unit, horizon + (5 - i % 2 * 3) * unit, (0.62f - i % 2 * 0.16f) * unit, 0.4f, mirrored: false);
        marsh.Water(picture);
        marsh.Shine(middle, 60 * unit);
        marsh.Stand(Shapes.Ferry, middle + 452 * unit, horizon + 34 * unit, 0.7f * unit, 0.3f);
        marsh.Mist(horizon + 6 * unit, 30 * unit, 44);
        Shoulders(marsh, middle, brush.Height, unit);
        marsh.Frame(0.72f);
    }

    // Reeds on both sides.
    private static void Shoulders(Marsh marsh, float middle, float foot, float unit)
    {
        // Clumps stand from 390 to 886 units on either side of the middle, rooted 14 units below
        // the edge so that their feet don't show. A picture of 1024 x 768 ends at 512, so the
        // outer ones matter for wider pictures.
        for (var side = -1; side <= 1; side += 2)
        {
            for (var i = 0; i < 9; i++)
                marsh.Reeds(middle + side * (390 + i * 62) * unit, foot + 14 * unit, 60 * unit, (190 + i * 22) * unit, 30, 0.03f);
        }
    }

    private static void Title(Brush brush)
    {
        using var name = Lettering.Outline(brush.Width / 2f, brush.Height * 0.74f, brush.Height * 0.52f);
        // Gild does not measure the outline, so these bounds must follow the letters when their
        // place or size changes.
        Gild(brush, name, brush.Height * 0.2f, brush.Height * 0.76f);
    }

    private static void Heron(Brush brush)
    {
        // The outline is about 100 high with its foot at 0, 0, so it fills some 0.78 of the
        // shorter side and stands at 0.9 of the height. The water lines start just below that foot
        // and get shorter downwards.
        float size = Math.Min(brush.Width, brush.Height), scale = size * 0.0078f;
        using var outline = SKPath.ParseSvgPathData(Shapes.Heron);
        using var placed = new SKPathBuilder();
        placed.AddPath(outline, SKMatrix.CreateScaleTranslation(scale, scale, brush.Width / 2f, brush.Height * 0.9f));
        using var heron = placed.Detach();
        Gild(brush, heron, brush.Height * 0.1f, brush.Height * 0.9f);
        using var water = Brush.Line(s_gold.WithAlpha(150), size * 0.006f);
        for (var i = 0; i < 3; i++)
        {
            var half = size * (0.36f - i * 0.1f);
            brush.Canvas.DrawLine(brush.Width / 2f - half, brush.Height * (0.905f + i * 0.03f), brush.Width / 2f + half, brush.Height * (0.905f + i * 0.03f), water);
        }
    }

    // A nation's sign on a round seal.
    private static void Seal(Brush brush, SKColor color, string sign)
    {
        // A radius of 0.46 instead of 0.5 leaves a margin for the shadow, which falls a little
        // lower than the seal.
        float radius = Math.Min(brush.Width, brush.Height) * 0.46f, x = brush.Width / 2f, y = brush.Height / 2f;
        using (var shadow = Brush.Fill(new SKColor(0x90000000), radius * 0.06f))
            brush.Canvas.DrawCircle(x, y + radius * 0.03f, radius, shadow);
        // The light's centre lies half a radius up and left of the seal's, so the farthest rim is
        // 1.5 radii away and still within the gradient's 1.7.
        using (var shader = SKShader.CreateRadialGradient(new SKPoint(x - radius * 0.3f, y - radius * 0.4f), radius * 1.7f,
            [Tones.Mix(color, SKColors.White, 0.22f), color, Tones.Mix(color, SKColors.Black, 0.45f)], [0, 0.45f, 1], SKShaderTileMode.Clamp))
        using (var ground = new SKPaint { IsAntialias = true, Shader = shader })
            brush.Canvas.DrawCircle(x, y, radius, ground);
        using (var rim = Brush.Line(s_gold, radius * 0.035f))
            brush.Canvas.DrawCircle(x, y, radius * 0.97f, rim);
        using (var inner = Brush.Line(s_gold.WithAlpha(120), radius * 0.012f))
            brush.Canvas.DrawCircle(x, y, radius * 0.86f, inner);
        using var outline = SKPath.ParseSvgPathData(sign);
        // A sign 100 high becomes 1.28 radii high. With its foot 0.6 below the centre it ends
        // about 0.68 above, inside the inner ring at 0.86.
        var scale = radius * 0.0128f;
        using var placed = new SKPathBuilder();
        placed.AddPath(outline, SKMatrix.CreateScaleTranslation(scale, scale, x, y + radius * 0.6f));
        using var shape = placed.Detach();
        Gild(brush, shape, y - radius * 0.6f, y + radius * 0.6f);
    }

    // Fills an outline with gold, which is lighter above, and sets it off from what lies behind.
    internal static void Gild(Brush brush, SKPath outline, float top, float bottom)
    {
        // The top and bottom are in the picture's coordinates, with bottom the greater, as their
        // distance also sizes the shadow. Drawing the shadow twice deepens it: where one pass
        // covers 0.82, two cover 0.97.
        using (var shadow = Brush.Fill(new SKColor(0xD00C1010), (bottom - top) * 0.06f))
        {
            brush.Canvas.DrawPath(outline, shadow);
            brush.Canvas.DrawPath(outline, shadow);
        }
        using var shader = SKShader.CreateLinearGradient(new SKPoint(0, top), new SKPoint(0, bottom), [new SKColor(0xFFF8EBC4), s_gold, new SKColor(0xFFB07B2C)], SKShaderTileMode.Clamp);
        using var gold = new SKPaint { IsAntialias = true, Shader = shader };
        brush.Canvas.DrawPath(outline, gold);
    }
}
