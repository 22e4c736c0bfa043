using System.Numerics;

namespace Velquor.Core;

/// <summary>A point or direction in the left-handed world.</summary>
public struct __Vector3(float x, float y, float z)
{
    public float x = x;
    public float y = y;
    public float z = z;

    internal __Vector3(Vector3 v) : this(v.X, v.Y, v.Z)
    {
    }

    internal readonly Vector3 Simd => new(x, y, z);

    public void Set(float x, float y, float z)
    {
        this.x = x;
        this.y = y;
        this.z = z;
    }

    public void Zero() => this = default;

    /// <summary>Multiplies in place.</summary>
    public void MulAssign(float factor) => this *= factor;

    /// <summary>Moves this point by the matrix, in place.</summary>
    public void MulAssign(in __Matrix44 matrix) => this *= matrix;

    public readonly float Dot(__Vector3 v) => x * v.x + y * v.y + z * v.z;

    /// <summary>Sets this vector to a × b.</summary>
    public void Cross(__Vector3 a, __Vector3 b) =>
        Set(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);

    public readonly float Magnitude() => MathF.Sqrt(Dot(this));

    /// <summary>Brings the length to 1; a zero vector stays zero.</summary>
    public void Normalize()
    {
        var length = Magnitude();
        if (length > 0)
            this = new __Vector3(x / length, y / length, z / length);
    }

    public static __Vector3 operator +(__Vector3 a, __Vector3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);

    public static __Vector3 operator -(__Vector3 a, __Vector3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    /// <summary>Adds the number to all three components.</summary>
    public static __Vector3 operator +(__Vector3 a, float delta) => new(a.x + delta, a.y + delta, a.z + delta);

    public static __Vector3 operator *(__Vector3 a, float factor) => new(a.x * factor, a.y * factor, a.z * factor);

    /// <summary>Multiplies component by component.</summary>
    public static __Vector3 operator *(__Vector3 a, __Vector3 b) => new(a.x * b.x, a.y * b.y, a.z * b.z);

    /// <summary>The point moved by the matrix: row vector, translation added, no division by w.</summary>
    public static __Vector3 operator *(__Vector3 point, in __Matrix44 matrix) =>
        new(Vector3.Transform(point.Simd, matrix.Simd));
}
