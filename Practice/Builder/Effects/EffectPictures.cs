using System.Numerics;
using SkiaSharp;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>The pictures of effects. The game draws boards in white, so each is painted once for every colour that it is used in.</summary>
internal static class EffectPictures
{
    private const int Notches = 12, RangePixels = 256;

    // On a square of 100: runners, seat, rider and sack, and the reins to the heron that pulls.
    private const string SledgeOutline =
        "M 50 74 L 95 74 L 95 76.6 L 50 76.6 C 45 76 43 71 46 68 L 48.6 69 C 47 72 48 74 50 74 Z M 60 65 L 62.6 65 L 62.6 75 L 60 75 Z M 85 65 L 87.6 65 L 87.6 75 L 85 75 Z " +
        "M 52 51 C 54 60 56 64 60 66 L 90 66 C 96 62 98 50 95 41 L 89 41 C 89 52 82 54 74 54 C 64 54 59 53 56 50 Z " +
        "M 69 55 C 65 47 67 40 72 38 C 69 34 70 29 75 28 L 88 21 L 81 31 C 83 34 81 37 78 38 C 84 41 86 48 84 55 Z " +
        "M 83 55 C 80 44 86 35 93 38 C 100 42 99 53 93 59 Z M 40 45.4 L 55 51 L 54.6 52.2 L 39.6 46.6 Z";

    private static readonly Lazy<SKPath> s_sledge = new(DrawSledge);

    // How opaque a picture is at a point, from −1 to 1 with y up, and how white its densest places burn.
    private static readonly Dictionary<string, (int Pixels, float Heat, Func<float, float, float> Cover)> s_pictures = new()
    {
        ["halo"] = (64, .6f, Halo),
        ["spark"] = (64, .8f, Spark),
        ["ring"] = (256, .2f, Ring),
        ["slash"] = (128, .6f, Slash),
        ["arrow"] = (128, .3f, Arrow),
        ["puff"] = (64, 0, Puff),
        ["drop"] = (64, .5f, Drop),
        ["sledge"] = (256, 0, Sledge),
    };

    /// <summary>What the auto-hunt lays on the ground to show its range: a thin hoop that fades inward.</summary>
    public static DataFile RangeCircle(string file) => new(file, Pixmap.Paint(RangePixels, RangePixels, (u, v) =>
    {
        var radius = float.Hypot(2 * u - 1, 2 * v - 1);
        return new Vector4(Rgb(0xF5E6B0), Ease(.995f, .985f, radius) * (Ease(.965f, .975f, radius) * .6f + Ease(.8f, 1, radius) * .22f));
    }).ToTexture("range", D3DFormat.A8R8G8B8, mips: true));

    public static bool Has(string picture) => s_pictures.ContainsKey(picture);

    public static DataFile Paint(string file, string picture, Vector3 color)
    {
        var (pixels, heat, cover) = s_pictures[picture];
        return new DataFile(file, Pixmap.Paint(pixels, pixels, (u, v) =>
        {
            var alpha = Math.Clamp(cover(2 * u - 1, 1 - 2 * v), 0, 1);
            return new Vector4(Mix(color, Vector3.One, heat * Ease(.55f, 1, alpha)), alpha);
        }).ToTexture(picture, D3DFormat.A8R8G8B8, mips: true));
    }

    private static float Halo(float x, float y) => MathF.Pow(Math.Max(0, 1 - float.Hypot(x, y)), 1.7f) * 1.2f;

    private static float Spark(float x, float y) =>
        Ease(1, .6f, MathF.Sqrt(MathF.Abs(x)) + MathF.Sqrt(MathF.Abs(y))) + Halo(x * 1.3f, y * 1.3f) * .5f;

    // Two hoops with a row of chisel marks between them.
    private static float Ring(float x, float y)
    {
        var (radius, turn) = (float.Hypot(x, y), float.Atan2Pi(y, x) / 2 * Notches);
        var mark = MathF.Abs(turn - MathF.Round(turn)) * .55f + MathF.Abs(radius - .78f);
        return Band(.9f, .03f) + Band(.66f, .016f) * .7f + Ease(.075f, .055f, mark) * .85f + Band(.8f, .19f) * .16f;

        float Band(float middle, float half) => Ease(half, half * .4f, MathF.Abs(radius - middle));
    }

    private static float Slash(float x, float y) =>
        Ease(.95f, .9f, float.Hypot(x, y + .35f)) * Ease(1, 1.28f, float.Hypot(x, y + .75f)) * Ease(-.4f, 0, y);

    // Two tips, one behind the other, that show upward.
    private static float Arrow(float x, float y)
    {
        return Tip(.8f) + Tip(.2f) * .6f;

        float Tip(float top) => Ease(.17f, .1f, MathF.Abs(y + MathF.Abs(x) * .9f - top + .17f)) * Ease(.72f, .62f, MathF.Abs(x));
    }

    private static float Puff(float x, float y) => Ease(.9f, .1f, float.Hypot(x, y) + Noise(x * 2 + 5, y * 2 + 5, 3) * .25f)
        * Ease(1, .8f, float.Hypot(x, y)) * .6f;

    // Round below, and pointed above.
    private static float Drop(float x, float y)
    {
        var half = y < -.45f ? MathF.Sqrt(Math.Max(0, .2f - (y + .45f) * (y + .45f))) : .447f * Ease(1.1f, -.45f, y);
        return half > .01f ? Ease(half, half * .2f, MathF.Abs(x)) * Ease(1, .5f, y) : 0;
    }

    private static float Sledge(float x, float y)
    {
        const int samples = 3;
        const float step = 100f / 256 / samples;
        var inside = 0;
        for (var sample = 0; sample < samples * samples; sample++)
            inside += s_sledge.Value.Contains((x + 1) * 50 + sample % samples * step, (1 - y) * 50 + sample / samples * step) ? 1 : 0;
        return inside / (float)(samples * samples);
    }

    private static SKPath DrawSledge()
    {
        const float heronSize = 0.46f, heronX = 24, heronY = 46;
        using var heron = SKPath.ParseSvgPathData(Shapes.HeronFlying);
        using var sledge = SKPath.ParseSvgPathData(SledgeOutline);
        using var all = new SKPathBuilder();
        all.AddPath(sledge, SKMatrix.Identity);
        all.AddPath(heron, SKMatrix.CreateScaleTranslation(heronSize, heronSize, heronX, heronY));
        return all.Detach();
    }
}
