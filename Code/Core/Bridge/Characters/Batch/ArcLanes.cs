using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using static Velquor.Core.JointState25;

namespace Velquor.Core;

/// <summary>The ways between eight pairs of rotations: the part of <see cref="__Quaternion.Slerp"/> that is the same all along a way.</summary>
internal struct ArcLanes
{
    // 0 and ±1 where the two are so close that they are mixed in a straight line. The sine is negative where the second is turned round.
    private Vector256<float> _angle, _sine;

    public ArcLanes(in QuaternionLanes a, in QuaternionLanes b)
    {
        var dot = a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;
        var sign = Vector256.ConditionalSelect(Vector256.LessThan(dot, Vector256<float>.Zero), -Vector256<float>.One, Vector256<float>.One);
        var cos = dot * sign;
        _sine = sign;
        var curved = Vector256.GreaterThan(Vector256<float>.One - cos, Vector256.Create(__Quaternion.StraightSlerp)).ExtractMostSignificantBits();
        for (; curved != 0; curved &= curved - 1)
        {
            var lane = BitOperations.TrailingZeroCount(curved);
            Lane(ref _sine, lane) *= QuarterSine.Of(Lane(ref _angle, lane) = MathF.Acos(Lane(ref cos, lane)));
        }
    }

    /// <summary>The shares of the first and the second rotations at <paramref name="t"/>.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly void Weights(float t, out Vector256<float> first, out Vector256<float> second)
    {
        var curved = Vector256.GreaterThan(_angle, Vector256<float>.Zero);
        first = Vector256.ConditionalSelect(curved, QuarterSine.Of(_angle * (1 - t)), Vector256.Create(1 - t)) / Vector256.Abs(_sine);
        second = Vector256.ConditionalSelect(curved, QuarterSine.Of(_angle * t), Vector256.Create(t)) / _sine;
    }
}
