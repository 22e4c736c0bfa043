/*
 * Keeps the x, y and z of eight vectors in one Vector256 each, so that Mix and Take treat a whole
 * group of joints at once, while Set fills a single lane.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using static Velquor.Core.JointState25;

namespace Velquor.Core;

/// <summary>Eight vectors, which are worked on at once.</summary>
internal struct VectorLanes
{
    public Vector256<float> X, Y, Z;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static VectorLanes Mix(in VectorLanes a, float shareA, in VectorLanes b, float shareB) =>
        new() { X = a.X * shareA + b.X * shareB, Y = a.Y * shareA + b.Y * shareB, Z = a.Z * shareA + b.Z * shareB };

    public void Set(int lane, __Vector3 value)
    {
        // Lane checks no bounds, so the number must be 0 to 7, or other memory is overwritten.
        Lane(ref X, lane) = value.x;
        Lane(ref Y, lane) = value.y;
        Lane(ref Z, lane) = value.z;
    }

    /// <summary>Takes the values of the lanes whose bits are set.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Take(Vector256<float> lanes, in VectorLanes from)
    {
        // The choice is made bit by bit, so a mask lane must be all ones or all zeros.
        X = Vector256.ConditionalSelect(lanes, from.X, X);
        Y = Vector256.ConditionalSelect(lanes, from.Y, Y);
        Z = Vector256.ConditionalSelect(lanes, from.Z, Z);
    }
}
