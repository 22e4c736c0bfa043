using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using static Velquor.Core.JointState25;

namespace Velquor.Core;

/// <summary>Eight rotations, which are worked on at once, in the same steps as <see cref="__Quaternion"/> takes for one.</summary>
internal struct QuaternionLanes
{
    public Vector256<float> X, Y, Z, W;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static QuaternionLanes Mul(in QuaternionLanes a, in QuaternionLanes b) => new()
    {
        X = a.W * b.X + a.X * b.W + a.Z * b.Y - a.Y * b.Z,
        Y = a.W * b.Y + a.Y * b.W + a.X * b.Z - a.Z * b.X,
        Z = a.W * b.Z + a.Z * b.W + a.Y * b.X - a.X * b.Y,
        W = a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z,
    };

    /// <param name="a">The rotations at 0.</param>
    /// <param name="b">Those at 1.</param>
    /// <param name="arc">The way between them.</param>
    /// <param name="t">How far along it.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static QuaternionLanes Slerp(in QuaternionLanes a, in QuaternionLanes b, in ArcLanes arc, float t)
    {
        arc.Weights(t, out var shareA, out var shareB);
        return new()
        {
            X = shareA * a.X + shareB * b.X,
            Y = shareA * a.Y + shareB * b.Y,
            Z = shareA * a.Z + shareB * b.Z,
            W = shareA * a.W + shareB * b.W,
        };
    }

    public void Set(int lane, __Quaternion value)
    {
        Lane(ref X, lane) = value.x;
        Lane(ref Y, lane) = value.y;
        Lane(ref Z, lane) = value.z;
        Lane(ref W, lane) = value.w;
    }

    /// <summary>Takes the values of the lanes whose bits are set.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Take(Vector256<float> lanes, in QuaternionLanes from)
    {
        X = Vector256.ConditionalSelect(lanes, from.X, X);
        Y = Vector256.ConditionalSelect(lanes, from.Y, Y);
        Z = Vector256.ConditionalSelect(lanes, from.Z, Z);
        W = Vector256.ConditionalSelect(lanes, from.W, W);
    }
}
