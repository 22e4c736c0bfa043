/*
 * Builds the name as a single path that callers fill as they like. Outline sets the letters side
 * by side, and Letter makes each from straight strokes, rings or fixed path text in a space 100
 * high, where up is negative. Join unites the parts of a letter and trims them at the foot. The
 * caller owns the path it gets and has to dispose it.
 */
using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>The game's name in letters of its own: strokes that widen towards their ends.</summary>
internal static class Lettering
{
    private const string Name = "VELQUOR";
    private const float Height = 100, Gap = 26, Stem = 15, Thin = 8.5f;

    // Their widths; the letters stand on 0 and end at -100.
    private static readonly Dictionary<char, float> s_widths = new() { ['V'] = 88, ['E'] = 56, ['L'] = 54, ['Q'] = 104, ['U'] = 80, ['O'] = 104, ['R'] = 70 };

    /// <summary>The name's outline, with the middle of its foot at a point.</summary>
    public static SKPath Outline(float x, float foot, float height)
    {
        // Even-odd filling would cut a hole where two letters overlap, so what sticks out of a
        // letter's width must fit into the gap. The tail of the Q reaches about 14 of the 26.
        using var name = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        var scale = height / Height;
        // The widths add up to 556 and the six gaps to 156, so the name is 712 wide. At a height
        // of 50 it starts 178 left of the point.
        var at = x - (Name.Sum(letter => s_widths[letter]) + (Name.Length - 1) * Gap) / 2 * scale;
        foreach (var letter in Name)
        {
            using var outline = Letter(letter, s_widths[letter]);
            name.AddPath(outline, SKMatrix.CreateScaleTranslation(scale, scale, at, foot));
            at += (s_widths[letter] + Gap) * scale;
        }
        return name.Detach();
    }

    /// <summary>
    /// A new letter needs a width and a case of its own, as whatever is not listed is drawn as an
    /// R. The U is fixed path text and does not follow its width.
    /// </summary>
    private static SKPath Letter(char letter, float width) => letter switch
    {
        'V' => Join(Stroke(8, -Height, width / 2 + 2, 4, Stem), Stroke(width - 6, -Height, width / 2 - 1, 4, Thin)),
        'E' => Join(Stroke(8, -Height, 8, 0, Stem), Stroke(6, -96, width, -96, Thin), Stroke(6, -53, width - 8, -53, Thin), Stroke(6, -4, width + 2, -4, Thin)),
        'L' => Join(Stroke(8, -Height, 8, 0, Stem), Stroke(6, -4, width, -4, Thin)),
        'O' => Ring(width),
        'Q' => Ring(width).Op(Stroke(width * 0.55f, -22, width + 10, 16, Stem * 0.8f), SKPathOp.Union),
        'U' => SKPath.ParseSvgPathData("M 1 -100 L 17 -100 C 15.4 -92 15.4 -86 15.4 -78 L 15.4 -38 C 15.4 -19 24 -8.5 42 -8.5 C 60 -8.5 68 -19 68 -38 L 68 -78 C 68 -86 68 -92 66.6 -100 L 79 -100 C 77.4 -92 77 -86 77 -78 L 77 -38 C 77 -12 62 2 40 2 C 16 2 2.6 -12 2.6 -38 L 2.6 -78 C 2.6 -86 2.4 -92 1 -100 Z"),
        _ => Join(Stroke(8, -Height, 8, 0, Stem), Stroke(26, -50, width + 4, 2, Stem * 0.86f),
            SKPath.ParseSvgPathData("M 10 -100 L 34 -100 C 54 -100 64 -90 64 -73.5 C 64 -56 52 -46 32 -46 L 12 -46 L 12 -54 L 28 -54 C 42 -54 49.5 -60 49.5 -73 C 49.5 -86 42 -91.6 30 -91.6 L 10 -91.6 Z")),
    };

    // One outline, cut straight at the foot.
    private static SKPath Join(params ReadOnlySpan<SKPath> parts)
    {
        var whole = parts[0];
        foreach (var part in parts[1..])
            whole = whole.Op(part, SKPathOp.Union);
        // Takes off slanted stroke ends that pass the foot, such as those of the V at 4. Rings do
        // not come through here and keep their overshoot, as does the tail of the Q.
        using var room = SKPath.ParseSvgPathData("M -20 -110 L 140 -110 L 140 0 L -20 0 Z");
        return whole.Op(room, SKPathOp.Intersect);
    }

    // Straight, with both ends wider than the middle.
    private static SKPath Stroke(float x0, float y0, float x1, float y1, float thick)
    {
        var along = new SKPoint(x1 - x0, y1 - y0);
        var side = new SKPoint(-along.Y / along.Length, along.X / along.Length);
        // The middle value is a control point, so the curve passes halfway between both: a stem of
        // 15 is 18.6 wide at its ends and 13.5 in the middle. The two points must differ, since
        // the direction is divided by its length.
        float end = thick * 0.62f, middle = thick * 0.28f;
        using var path = new SKPathBuilder();
        path.MoveTo(At(0, end));
        path.QuadTo(At(0.5f, middle), At(1, end));
        path.LineTo(At(1, -end));
        path.QuadTo(At(0.5f, -middle), At(0, -end));
        path.Close();
        return path.Detach();

        SKPoint At(float share, float off) => new(x0 + along.X * share + side.X * off, y0 + along.Y * share + side.Y * off);
    }

    // Thick on both sides, thin above and below.
    private static SKPath Ring(float width)
    {
        using SKPathBuilder outer = new(), inner = new();
        // Round letters go 2 past both lines, because they would look smaller than straight ones
        // otherwise.
        outer.AddOval(new SKRect(0, -Height - 2, width, 2));
        inner.AddOval(new SKRect(Stem, -Height + Thin - 2, width - Stem, -Thin + 2));
        using SKPath disc = outer.Detach(), hole = inner.Detach();
        return disc.Op(hole, SKPathOp.Difference);
    }
}
