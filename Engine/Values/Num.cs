namespace Ombra;

/// <summary>The engine's few rules for numbers and rotations.</summary>
public static class Num
{
    // Below this length a direction says nothing.
    private const float Short = 1e-6f;

    /// <summary>Whether two floats are the same but for rounding.</summary>
    public static bool Near(float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 1e-44f);

    /// <summary>The rotation about z, then x, then y, in degrees.</summary>
    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(y), float.DegreesToRadians(x), float.DegreesToRadians(z));

    /// <summary>The rotation that turns +z to <paramref name="forward"/> and +y as near to <paramref name="up"/> as it gets; always a valid one.</summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        if (!Unit(ref forward))
            return Quaternion.Identity;
        if (!Side(up, forward, out var right) && !Side(Vector3.UnitY, forward, out right))
            Side(Vector3.UnitZ, forward, out right);
        up = Vector3.Cross(forward, right);
        return Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0,
            up.X, up.Y, up.Z, 0,
            forward.X, forward.Y, forward.Z, 0,
            0, 0, 0, 1)));
    }

    /// <summary>The shortest rotation from one direction to another.</summary>
    public static Quaternion Arc(Vector3 from, Vector3 to)
    {
        if (!Unit(ref from) || !Unit(ref to))
            return Quaternion.Identity;
        var dot = Vector3.Dot(from, to);
        if (dot > -1 + Short)
            return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1 + dot));
        // Opposite directions: half a turn about any axis across them.
        var axis = Vector3.Cross(MathF.Abs(from.X) < 0.7f ? Vector3.UnitX : Vector3.UnitY, from);
        return new Quaternion(Vector3.Normalize(axis), 0);
    }

    /// <summary>Whether a matrix is finite, can be inverted and has no shear, so that position, rotation and scale say it all.</summary>
    public static bool IsPlace(Matrix4x4 m)
    {
        for (var row = 0; row < 4; row++)
            for (var column = 0; column < 4; column++)
                if (!float.IsFinite(m[row, column]))
                    return false;
        if (!Matrix4x4.Invert(m, out _))
            return false;
        Vector3 x = new(m.M11, m.M12, m.M13), y = new(m.M21, m.M22, m.M23), z = new(m.M31, m.M32, m.M33);
        return Square(x, y) && Square(y, z) && Square(z, x);

        static bool Square(Vector3 a, Vector3 b) => MathF.Abs(Vector3.Dot(a, b)) <= 1e-4f * a.Length() * b.Length();
    }

    private static bool Side(Vector3 up, Vector3 forward, out Vector3 right)
    {
        right = Unit(ref up) ? Vector3.Cross(up, forward) : default;
        return Unit(ref right);
    }

    private static bool Unit(ref Vector3 v)
    {
        var length = v.Length();
        if (!(length >= Short) || !float.IsFinite(length))
            return false;
        v /= length;
        return true;
    }
}
