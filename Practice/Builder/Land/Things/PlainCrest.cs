/*
 * Paints a small square picture point by point and wraps it as a bitmap file. ColorAt tests from
 * front to back, rim, water, reeds and ground, and the first that holds gives the colour, so the
 * water covers the stems.
 */
using System.Numerics;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>The crest of a chief who has drawn none: two reeds over water, on the colour of peat.</summary>
internal static class PlainCrest
{
    private const int Side = 32;
    private const float Waterline = .72f;

    private static readonly Vector3 s_peat = Rgb(0x5A2E1C), s_reed = Rgb(0xE9C67C), s_water = Rgb(0x4F9A94), s_rim = Rgb(0xF5E6B0);

    public static DataFile File() => new(@"Symbol\symbol.bmp", Pixmap.Paint(Side, Side, (u, v) => new Vector4(ColorAt(u, v), 1)).ToBitmap());

    private static Vector3 ColorAt(float u, float v)
    {
        const float rim = .06f, stem = .03f, head = .07f;
        if (MathF.Min(MathF.Min(u, 1 - u), MathF.Min(v, 1 - v)) < rim)
            return s_rim;
        if (v > Waterline + float.CosPi(u * 6) * .03f)
            return s_water;
        // The reeds lean apart towards the top: the left one's middle is at u .38 where v is .5,
        // but at .348 where v is .18.
        var beside = MathF.Min(MathF.Abs(u - .38f - (v - .5f) * .1f), MathF.Abs(u - .62f + (v - .5f) * .1f));
        return v > .18f && beside < (v < .48f ? head : stem) ? s_reed : s_peat;
    }
}
