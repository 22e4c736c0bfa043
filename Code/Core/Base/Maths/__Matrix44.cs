using System.Numerics;

namespace Velquor.Core;

/// <summary>A 4 × 4 matrix for row vectors in the left-handed world; the last row moves.</summary>
public struct __Matrix44
{
    internal Matrix4x4 Simd;

    internal __Matrix44(Matrix4x4 simd) => Simd = simd;

    public __Matrix44(__Quaternion rotation) => Simd = Matrix4x4.CreateFromQuaternion(rotation.Simd);

    /// <summary>The element in a row and column, each 0 to 3.</summary>
    public float this[int row, int column]
    {
        readonly get => Simd[row, column];
        set => Simd[row, column] = value;
    }

    public static __Matrix44 GetIdentity() => new(Matrix4x4.Identity);

    public void Identity() => Simd = Matrix4x4.Identity;

    /// <summary>The inverse, or the identity when there is none.</summary>
    public readonly __Matrix44 Inverse() =>
        Matrix4x4.Invert(Simd, out var inverse) ? new __Matrix44(inverse) : GetIdentity();

    /// <summary>Sets a matrix that only scales.</summary>
    public void Scale(__Vector3 factors) => Simd = Matrix4x4.CreateScale(factors.Simd);

    public void RotationX(float radians) => Simd = Matrix4x4.CreateRotationX(radians);

    public void RotationY(float radians) => Simd = Matrix4x4.CreateRotationY(radians);

    public void RotationZ(float radians) => Simd = Matrix4x4.CreateRotationZ(radians);

    /// <summary>Sets the turn about x, then y, then z.</summary>
    public void Rotation(__Vector3 radians) =>
        Simd = Matrix4x4.CreateRotationX(radians.x) * Matrix4x4.CreateRotationY(radians.y) * Matrix4x4.CreateRotationZ(radians.z);

    /// <summary>Sets the matrix of a rotation.</summary>
    public void Assign(__Quaternion rotation) => Simd = Matrix4x4.CreateFromQuaternion(rotation.Simd);

    /// <summary>Sets a projection without perspective of a box of this width and height.</summary>
    public void OrthoLH(float width, float height, float near, float far)
    {
        Simd = default;
        Simd.M11 = 2 / width;
        Simd.M22 = 2 / height;
        Simd.M33 = 1 / (far - near);
        Simd.M43 = -near / (far - near);
        Simd.M44 = 1;
    }

    /// <summary>Sets a perspective projection; the field of view is the vertical one, in radians.</summary>
    public void PerspectiveFovLH(float fieldOfView, float aspect, float near, float far)
    {
        var scale = 1 / MathF.Tan(fieldOfView / 2);
        Simd = default;
        Simd.M11 = scale / aspect;
        Simd.M22 = scale;
        Simd.M33 = far / (far - near);
        Simd.M34 = 1;
        Simd.M43 = -near * far / (far - near);
    }

    /// <summary>Sets the view from an eye to a point.</summary>
    public void LookAtLH(__Vector3 eye, __Vector3 at, __Vector3 up)
    {
        var forward = at - eye;
        forward.Normalize();
        __Vector3 right = default;
        right.Cross(up, forward);
        right.Normalize();
        __Vector3 above = default;
        above.Cross(forward, right);
        Simd = new Matrix4x4(
            right.x, above.x, forward.x, 0,
            right.y, above.y, forward.y, 0,
            right.z, above.z, forward.z, 0,
            -right.Dot(eye), -above.Dot(eye), -forward.Dot(eye), 1);
    }

    /// <summary>A direction under this matrix: turned and scaled, but not moved.</summary>
    public readonly __Vector3 Turn(__Vector3 direction) => new(Vector3.TransformNormal(direction.Simd, Simd));

    /// <summary>The translation.</summary>
    public readonly __Vector3 Pos() => new(Simd.M41, Simd.M42, Simd.M43);

    public void PosSet(__Vector3 position) => PosSet(position.x, position.y, position.z);

    public void PosSet(float x, float y, float z)
    {
        Simd.M41 = x;
        Simd.M42 = y;
        Simd.M43 = z;
    }

    public void AddPos(__Vector3 delta) => PosSet(Pos() + delta);

    public void SubPos(__Vector3 delta) => PosSet(Pos() - delta);

    /// <summary>The effect of a, then b.</summary>
    public static __Matrix44 operator *(in __Matrix44 a, in __Matrix44 b) => new(a.Simd * b.Simd);

    /// <summary>The effect of a, then the rotation.</summary>
    public static __Matrix44 operator *(in __Matrix44 a, __Quaternion rotation) =>
        new(a.Simd * Matrix4x4.CreateFromQuaternion(rotation.Simd));
}
