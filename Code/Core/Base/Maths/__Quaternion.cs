using System.Numerics;
using System.Runtime.CompilerServices;

namespace Velquor.Core;

/// <summary>A rotation. A default value holds zeros; <see cref="GetIdentity"/> gives the one that turns nothing.</summary>
public struct __Quaternion(float x, float y, float z, float w)
{
    /// <summary>Two turns whose dot product is no farther from 1 are mixed in a straight line.</summary>
    internal const float StraightSlerp = 0.001f;

    public float x = x;
    public float y = y;
    public float z = z;
    public float w = w;

    internal readonly Quaternion Simd => new(x, y, z, w);

    public static __Quaternion GetIdentity() => new(0, 0, 0, 1);

    public void Identity() => this = GetIdentity();

    /// <summary>Sets the turn by <paramref name="radians"/> about an axis of any length.</summary>
    public void RotationAxis(__Vector3 axis, float radians)
    {
        axis.Normalize();
        (var sin, var cos) = MathF.SinCos(radians / 2);
        this = new __Quaternion(axis.x * sin, axis.y * sin, axis.z * sin, cos);
    }

    /// <summary>The turn as an axis, whose length is not 1, and an angle in radians.</summary>
    public readonly void AxisAngle(out __Vector3 axis, out float radians)
    {
        axis = new __Vector3(x, y, z);
        radians = 2 * MathF.Acos(Math.Clamp(w, -1, 1));
    }

    /// <summary>Sets the turn between a (0) and b (1) along the shorter arc; its length is not brought to 1.</summary>
    public void Slerp(__Quaternion a, __Quaternion b, float t)
    {
        var (weightA, weightB) = SlerpWeights(a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w, t);
        this = new __Quaternion(
            weightA * a.x + weightB * b.x,
            weightA * a.y + weightB * b.y,
            weightA * a.z + weightB * b.z,
            weightA * a.w + weightB * b.w);
    }

    /// <summary>The shares of both turns in <see cref="Slerp"/>, by their dot product.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static (float A, float B) SlerpWeights(float cos, float t)
    {
        float sign = cos < 0 ? -1 : 1;
        cos *= sign;
        var weightA = 1 - t;
        var weightB = t;
        if (1 - cos > StraightSlerp)
        {
            var angle = MathF.Acos(cos);
            var sin = QuarterSine.Of(angle);
            weightA = QuarterSine.Of(weightA * angle) / sin;
            weightB = QuarterSine.Of(weightB * angle) / sin;
        }
        return (weightA, weightB * sign);
    }

    /// <summary>The turn by a, then by b.</summary>
    public static __Quaternion operator *(__Quaternion a, __Quaternion b) => new(
        a.w * b.x + a.x * b.w + a.z * b.y - a.y * b.z,
        a.w * b.y + a.y * b.w + a.x * b.z - a.z * b.x,
        a.w * b.z + a.z * b.w + a.y * b.x - a.x * b.y,
        a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z);
}
