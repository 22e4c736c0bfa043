namespace Velquor.Core;

/// <summary>The sums that all kinds of effect parts share.</summary>
internal static class FxMath
{
    public const uint White = 0xFFFFFFFF;
    public const uint Clear = 0x00FFFFFF;

    private const float AxisSteps = 10000;

    public static __Vector3 Ahead => new(0, 0, 1);

    public static __Vector3 Up => new(0, 1, 0);

    /// <summary>White, as opaque as <paramref name="part"/> is of <paramref name="whole"/>; clear for 0 of 0.</summary>
    public static uint Faded(float part, float whole) => (uint)FloatToInt.Truncate(part * byte.MaxValue / whole) << 24 | Clear;

    public static __Vector3 Normalized(__Vector3 v)
    {
        v.Normalize();
        return v;
    }

    public static __Vector3 Cross(__Vector3 a, __Vector3 b)
    {
        __Vector3 product = default;
        product.Cross(a, b);
        return product;
    }

    public static bool IsZero(__Vector3 v) => v.x == 0 && v.y == 0 && v.z == 0;

    public static __Vector3 NotNegative(__Vector3 v) => new(Math.Max(v.x, 0), Math.Max(v.y, 0), Math.Max(v.z, 0));

    /// <summary>The angle between two directions of length 1.</summary>
    public static float Angle(__Vector3 a, __Vector3 b) => MathF.Acos(Math.Clamp(a.Dot(b), -1, 1));

    public static __Matrix44 Turn(__Vector3 axis, float radians)
    {
        __Quaternion rotation = default;
        rotation.RotationAxis(axis, radians);
        return new __Matrix44(rotation);
    }

    /// <summary>The turn of one direction onto another. The axis is cut to four decimals, so that opposite ones turn about the vertical.</summary>
    public static __Matrix44 Alignment(__Vector3 from, __Vector3 onto)
    {
        var axis = Cross(from, onto);
        axis.Set(Cut(axis.x), Cut(axis.y), Cut(axis.z));
        return Turn(IsZero(axis) ? Up : axis, Angle(from, onto));

        static float Cut(float value) => FloatToInt.Truncate(value * AxisSteps) / AxisSteps;
    }

    /// <summary>Turns what lies in the x-y plane toward the screen.</summary>
    public static __Matrix44 FacingCamera()
    {
        var facing = CQ7Base.s_CameraData.mtxViewInverse;
        facing.PosSet(0, 0, 0);
        return facing;
    }

    /// <summary>The signed distance of the camera from the plane that two edges span at a corner.</summary>
    public static float EyeDistance(__Vector3 corner, __Vector3 firstEdge, __Vector3 secondEdge)
    {
        var normal = Cross(firstEdge, secondEdge);
        var length = normal.Magnitude();
        return length > 0 ? normal.Dot(CQ7Base.s_CameraData.vEye - corner) / length : 0;
    }

    public static __Vector3 Position(this in __VertexXyzColorT1 vertex) => new(vertex.x, vertex.y, vertex.z);

    /// <summary>Makes sure of an array's length, and keeps an array that has it.</summary>
    public static T[] Sized<T>(T[]? array, int length) => array?.Length == length ? array : new T[length];
}
