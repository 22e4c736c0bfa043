namespace Ombra;

/// <summary>The rectangle of an entity: a place and a size that follow the parent's rectangle. It answers at once after a write.</summary>
public sealed class RectNode : EngineObject
{
    private Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), pos, size = new(100);

    // What follows from them and the parent.
    private Vector2 actual;

    internal RectNode(Entity entity) : base(false)
    {
        Entity = entity;
        entity.Place.Marks |= PlaceMarks.Rect;
    }

    public Entity Entity { get; }

    public override string Name
    {
        get => Entity.Name;
        set => Entity.Name = value;
    }

    /// <summary>The lower left anchor, as a share of the parent's rectangle; may lie outside 0 to 1.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Write(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Write(ref anchorMax, value);
    }

    /// <summary>The point of the rectangle that <see cref="Pos"/> places and about which it turns, as a share of its size.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Write(ref pivot, value);
    }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 Pos
    {
        get => pos;
        set
        {
            if (!Alive || pos.Equals(value))
                return;
            pos = value;
            // Only this entity moves: nothing below it counts from its position.
            if ((Entity.Place.Marks & PlaceMarks.Rect) == 0)
                Settle();
            Entity.Moved();
        }
    }

    /// <summary>What the size has beyond the distance of the anchors.</summary>
    public Vector2 Size
    {
        get => size;
        set => Write(ref size, value);
    }

    /// <summary>From the lower left anchor to the lower left corner. Setting it keeps the upper right corner.</summary>
    public Vector2 OffsetMin
    {
        get => Pos - Size * Pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>From the upper right anchor to the upper right corner. Setting it keeps the lower left corner.</summary>
    public Vector2 OffsetMax
    {
        get => Pos + Size * (Vector2.One - Pivot);
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>Covers the parent, and goes on covering it.</summary>
    /// <param name="inset">How much stays free at each side, and at each end.</param>
    public void Fill(Vector2 inset = default)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SetOffsets(inset, -inset);
    }

    /// <summary>The rectangle in its own space: the pivot is the origin, y points up.</summary>
    public RectF Rect
    {
        get
        {
            if ((Entity.Place.Marks & PlaceMarks.Rect) != 0)
                Clean();
            return RectF.From(-actual * pivot, actual);
        }
    }

    /// <summary>The corners in the world: bottom left, top left, top right, bottom right.</summary>
    public void Corners(Span<Vector3> into)
    {
        var rect = Rect;
        var toWorld = Entity.ToWorld;
        Vector2 min = rect.Min, max = rect.Max;
        into[0] = Vector3.Transform(new Vector3(min, 0), toWorld);
        into[1] = Vector3.Transform(new Vector3(min.X, max.Y, 0), toWorld);
        into[2] = Vector3.Transform(new Vector3(max, 0), toWorld);
        into[3] = Vector3.Transform(new Vector3(max.X, min.Y, 0), toWorld);
    }

    // A rectangle ends with its entity only.
    private protected override void DestroyNow() { }

    internal void Kill() => MarkDead();

    internal void Take(RectNode other)
    {
        anchorMin = other.anchorMin;
        anchorMax = other.anchorMax;
        pivot = other.pivot;
        pos = other.pos;
        size = other.size;
        Entity.MarkRect();
    }

    /// <summary>The entity was moved by this much.</summary>
    internal void Shift(Vector2 by) => pos += by;

    /// <summary>Brings size and position up to date, the parent's first.</summary>
    internal void Clean()
    {
        Settle();
        Entity.Place.Marks &= ~PlaceMarks.Rect;
    }

    private void Settle()
    {
        var parent = Entity.Above?.Rect?.Rect ?? default;
        ref var place = ref Entity.Place;
        var span = anchorMax - anchorMin;
        actual = parent.Size * span + size;
        var position = parent.Min + parent.Size * (anchorMin + span * pivot) + pos;
        place.Position.X = position.X;
        place.Position.Y = position.Y;
    }

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        Size = max - min;
        Pos = min + Size * Pivot;
    }

    private void Write(ref Vector2 field, Vector2 value)
    {
        if (!Change(ref field, value))
            return;
        Entity.MarkRect();
        GuiTree.Resized(this);
    }
}
