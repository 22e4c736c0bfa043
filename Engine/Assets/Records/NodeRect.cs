namespace Ombra;

/// <summary>The numbers of a stored <see cref="RectNode"/>.</summary>
public readonly record struct NodeRect(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Pos, Vector2 Size)
{
    /// <summary>As a new rectangle is: 100 x 100 in the middle of its parent.</summary>
    public static NodeRect Start => new(new Vector2(0.5f), new Vector2(0.5f), new Vector2(0.5f), default, new Vector2(100));

    internal void Set(RectNode rect)
    {
        rect.AnchorMin = AnchorMin;
        rect.AnchorMax = AnchorMax;
        rect.Pivot = Pivot;
        rect.Pos = Pos;
        rect.Size = Size;
    }
}

/// <summary>The place of a stored entity without a rectangle, below its parent.</summary>
public readonly record struct NodePlace(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    /// <summary>Where the parent is.</summary>
    public static NodePlace Start => new(default, Quaternion.Identity, Vector3.One);
}
