using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Velquor.Core;

/// <summary>
/// The sine from 0 to a quarter turn, for one angle and for eight at once, rounded in the same steps: models that are posed together look as those
/// posed alone. It is as exact as a float can tell.
/// </summary>
internal static class QuarterSine
{
    private const float C3 = -0.166666597f, C5 = 0.0083330879f, C7 = -0.000198110531f, C9 = 2.6087896e-06f;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Of(float angle)
    {
        var square = angle * angle;
        return angle + angle * (square * (((C9 * square + C7) * square + C5) * square + C3));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector256<float> Of(Vector256<float> angles)
    {
        var square = angles * angles;
        return angles + angles * (square * (((C9 * square + Vector256.Create(C7)) * square + Vector256.Create(C5)) * square + Vector256.Create(C3)));
    }
}
