namespace Ombra;

public sealed partial class Entity
{
    internal Place Place = Place.Start;

    public Vector3 LocalPosition
    {
        get
        {
            CleanRect();
            return Place.Position;
        }
        set
        {
            CleanRect();
            if (!Alive || Place.Position.Equals(value))
                return;
            Rect?.Shift(new Vector2(value.X - Place.Position.X, value.Y - Place.Position.Y));
            Place.Position = value;
            Moved();
        }
    }

    public Quaternion LocalRotation
    {
        get => Place.Rotation;
        set
        {
            if (!Alive || Place.Rotation.Equals(value))
                return;
            Place.Rotation = value;
            Moved();
        }
    }

    /// <summary>May be negative, which mirrors.</summary>
    public Vector3 LocalScale
    {
        get => Place.Scale;
        set
        {
            if (!Alive || Place.Scale.Equals(value))
                return;
            Place.Scale = value;
            Moved();
        }
    }

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Above is { } above ? Vector3.Transform(value, above.ToLocal) : value;
    }

    public Quaternion Rotation
    {
        get
        {
            var turn = Place.Rotation;
            for (var e = Above; e is not null; e = e.Above)
                turn = e.Place.Rotation * turn;
            return turn;
        }
        set => LocalRotation = Above is { } above ? Quaternion.Conjugate(above.Rotation) * value : value;
    }

    /// <summary>The scale that all ancestors and the entity's own give together, along its own axes.</summary>
    public Vector3 WorldScale
    {
        get
        {
            var scale = Vector3.One;
            var turned = false;
            for (var e = this; e is not null; e = e.Above)
            {
                scale *= e.Place.Scale;
                turned |= !ReferenceEquals(e, this) && !e.Place.Rotation.IsIdentity;
            }
            if (!turned)
                return scale;
            var m = ToWorld * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Rotation));
            return new Vector3(m.M11, m.M22, m.M33);
        }
    }

    public Matrix4x4 ToWorld
    {
        get
        {
            if ((Place.Marks & PlaceMarks.World) != 0)
                CleanWorld();
            return Place.World;
        }
    }

    /// <summary>The inverse of <see cref="ToWorld"/>; all zeros when a scale of 0 leaves none.</summary>
    public Matrix4x4 ToLocal => Matrix4x4.Invert(ToWorld, out var inverse) ? inverse : default;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Upward => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>Turns the entity so that its +z points along <paramref name="forward"/>.</summary>
    public void Look(Vector3 forward, Vector3 up) => Rotation = Num.Look(forward, up);

    /// <summary>Set, nothing above moves or sizes this entity: the root canvas of a window stands on the window's pixels.</summary>
    public bool OwnSpace
    {
        get => (Place.Marks & PlaceMarks.OwnSpace) != 0;
        set
        {
            if (OwnSpace == value || !Alive)
                return;
            Place.Marks ^= PlaceMarks.OwnSpace;
            MarkRect();
        }
    }

    /// <summary>From this entity to its parent, in the plane of a canvas.</summary>
    internal Matrix3x2 Flat
    {
        get
        {
            CleanRect();
            return Place.Flat;
        }
    }

    /// <summary>All three local values at once.</summary>
    internal void SetLocal(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        if (Rect is not null)
        {
            LocalPosition = position;
            LocalRotation = rotation;
            LocalScale = scale;
            return;
        }
        if (!Alive)
            return;
        if (Place.Position.Equals(position) && Place.Rotation.Equals(rotation) && Place.Scale.Equals(scale))
            return;
        Place.Position = position;
        Place.Rotation = rotation;
        Place.Scale = scale;
        Moved();
    }

    /// <summary>The parent whose place this one counts from.</summary>
    internal Entity? Above => OwnSpace ? null : parent;

    /// <summary>Says that the size of the rectangle may have changed, and with it whatever stands below.</summary>
    internal void MarkRect()
    {
        if (Rect is null)
        {
            MarkWorld();
            return;
        }
        if ((Place.Marks & PlaceMarks.Rect) != 0)
            return;
        Place.Marks |= PlaceMarks.Rect | PlaceMarks.World;
        for (var i = 0; i < children.Count; i++)
            children.Items![i].MarkRect();
    }

    /// <summary>Says that the local values changed.</summary>
    internal void Moved()
    {
        MainThread.Check();
        Profiler.Count(Counter.SetterWrites);
        MarkWorld();
        if (Rect is not null)
            GuiTree.Moved(this);
    }

    private void MarkWorld()
    {
        if ((Place.Marks & PlaceMarks.World) != 0)
            return;
        Place.Marks |= PlaceMarks.World;
        for (var i = 0; i < children.Count; i++)
            children.Items![i].MarkWorld();
    }

    private void CleanRect()
    {
        if ((Place.Marks & PlaceMarks.Rect) != 0)
            Rect!.Clean();
    }

    private void CleanWorld()
    {
        CleanRect();
        Place.World = Above is { } above ? Place.Local * above.ToWorld : Place.Local;
        Place.Marks &= ~PlaceMarks.World;
    }
}
