namespace Ombra;

/// <summary>A rectangle of whole pixels.</summary>
public readonly record struct RectI(int X, int Y, int Width, int Height)
{
    public Vector2 Min => new(X, Y);
    public Vector2 Max => new(X + Width, Y + Height);
    public Vector2 Center => new(X + Width / 2f, Y + Height / 2f);

    public static implicit operator RectF(RectI r) => new(r.X, r.Y, r.Width, r.Height);

    /// <summary>The left and bottom edge belong to the rectangle, the right and top edge do not.</summary>
    public bool Contains(Vector2 point) => ((RectF)this).Contains(point);
}
