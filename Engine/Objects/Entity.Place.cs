namespace Ombra;

public sealed partial class Entity
{
    // The slot of this entity; after its end a place of its own, which keeps the last values.
    private Place[] page;
    private int at;

    public Vector3 LocalPosition
    {
        get
        {
            CleanRect();
            return page[at].Position;
        }
        set
        {
            CleanRect();
            ref var place = ref page[at];
            if (!Alive || place.Position.Equals(value)) return;
            Rect?.Shift(new Vector2(value.X - place.Position.X, value.Y - place.Position.Y));
            place.Position = value;
            Moved();
        }
    }

    public Quaternion LocalRotation
    {
        get => page[at].Rotation;
        set
        {
            ref var place = ref page[at];
            if (!Alive || place.Rotation.Equals(value)) return;
            place.Rotation = value;
            Moved();
        }
    }

    /// <summary>May be negative, which mirrors.</summary>
    public Vector3 LocalScale
    {
        get => page[at].Scale;
        set
        {
            ref var place = ref page[at];
            if (!Alive || place.Scale.Equals(value)) return;
            place.Scale = value;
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
            var turn = page[at].Rotation;
            for (var e = Above; e is not null; e = e.Above) turn = e.page[e.at].Rotation * turn;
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
            bool turned = false;
            for (var e = this; e is not null; e = e.Above)
            {
                ref var place = ref e.page[e.at];
                scale *= place.Scale;
                turned |= !ReferenceEquals(e, this) && !place.Rotation.IsIdentity;
            }
            if (!turned) return scale;
            var m = ToWorld * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Rotation));
            return new Vector3(m.M11, m.M22, m.M33);
        }
    }

    public Matrix4x4 ToWorld
    {
        get
        {
            if ((page[at].Marks & PlaceMarks.World) != 0) CleanWorld();
            return page[at].World;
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
    internal bool OwnSpace
    {
        get => (page[at].Marks & PlaceMarks.OwnSpace) != 0;
        set
        {
            if (OwnSpace == value || !Alive) return;
            page[at].Marks ^= PlaceMarks.OwnSpace;
            MarkRect();
        }
    }

    internal ref Place Place => ref page[at];

    /// <summary>From this entity to its parent, in the plane of a canvas.</summary>
    internal Matrix3x2 Flat
    {
        get
        {
            CleanRect();
            return page[at].Flat;
        }
    }

    /// <summary>All three local values at once.</summary>
    internal void SetLocal(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        if (Rect is not null)
        {
            (LocalPosition, LocalRotation, LocalScale) = (position, rotation, scale);
            return;
        }
        if (!Alive) return;
        ref var place = ref page[at];
        if (place.Position.Equals(position) && place.Rotation.Equals(rotation) && place.Scale.Equals(scale)) return;
        (place.Position, place.Rotation, place.Scale) = (position, rotation, scale);
        Moved();
    }

    /// <summary>The parent whose place this one counts from.</summary>
    internal Entity? Above => OwnSpace ? null : parent;

    /// <summary>Says that the size of the rectangle may have changed, and with it whatever stands below.</summary>
    internal void MarkRect()
    {
        ref var place = ref page[at];
        if (Rect is null)
        {
            MarkWorld();
            return;
        }
        if ((place.Marks & PlaceMarks.Rect) != 0) return;
        place.Marks |= PlaceMarks.Rect | PlaceMarks.World;
        for (int i = 0; i < children.Count; i++) children.Items![i].MarkRect();
    }

    /// <summary>Says that the local values changed.</summary>
    internal void Moved()
    {
        MainThread.Check();
        Profiler.Count(Counter.SetterWrites);
        MarkWorld();
        if (Rect is not null) GuiTree.Moved(this);
    }

    private void MarkWorld()
    {
        ref var place = ref page[at];
        if ((place.Marks & PlaceMarks.World) != 0) return;
        place.Marks |= PlaceMarks.World;
        for (int i = 0; i < children.Count; i++) children.Items![i].MarkWorld();
    }

    private void CleanRect()
    {
        if ((page[at].Marks & PlaceMarks.Rect) != 0) Rect!.Clean();
    }

    private void CleanWorld()
    {
        CleanRect();
        ref var place = ref page[at];
        place.World = Above is { } above ? place.Local * above.ToWorld : place.Local;
        place.Marks &= ~PlaceMarks.World;
    }
}
