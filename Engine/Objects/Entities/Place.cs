namespace Ombra;

[Flags]
internal enum PlaceMarks
{
    None = 0,
    /// <summary>The world matrix is out of date.</summary>
    World = 1,
    /// <summary>Size and position of the rectangle are out of date; the world matrix is then too.</summary>
    Rect = 2,
    /// <summary>What stands above does not move this entity: it is the top of a window in pixels.</summary>
    OwnSpace = 4,
    /// <summary>The canvases will look at the place in the next layout.</summary>
    Moved = 8,
    /// <summary>The next layout will arrange the entity and the stacks below it.</summary>
    Asked = 16,
}

/// <summary>
/// The place of one entity below its parent, and the world matrix that follows from it. A place that is out of date has only such places
/// below it, so marking stops at the first one.
/// </summary>
internal struct Place
{
    internal Vector3 Position;
    internal PlaceMarks Marks;
    internal Vector3 Scale;
    internal Quaternion Rotation;
    internal Matrix4x4 World;

    internal static readonly Place Start = new() { Scale = Vector3.One, Rotation = Quaternion.Identity, Marks = PlaceMarks.World };

    internal readonly Matrix4x4 Local
    {
        get
        {
            var m = Matrix4x4.CreateFromQuaternion(Rotation);
            m.M11 *= Scale.X;
            m.M12 *= Scale.X;
            m.M13 *= Scale.X;
            m.M21 *= Scale.Y;
            m.M22 *= Scale.Y;
            m.M23 *= Scale.Y;
            m.M31 *= Scale.Z;
            m.M32 *= Scale.Z;
            m.M33 *= Scale.Z;
            m.M41 = Position.X;
            m.M42 = Position.Y;
            m.M43 = Position.Z;
            return m;
        }
    }

    /// <summary>What <see cref="Local"/> does to points of a flat picture.</summary>
    internal readonly Matrix3x2 Flat
    {
        get
        {
            var q = Rotation;
            if (q.IsIdentity)
                return new Matrix3x2(Scale.X, 0, 0, Scale.Y, Position.X, Position.Y);
            return new Matrix3x2(
                (1 - 2 * (q.Y * q.Y + q.Z * q.Z)) * Scale.X, 2 * (q.X * q.Y + q.Z * q.W) * Scale.X,
                2 * (q.X * q.Y - q.Z * q.W) * Scale.Y, (1 - 2 * (q.X * q.X + q.Z * q.Z)) * Scale.Y,
                Position.X, Position.Y);
        }
    }
}
