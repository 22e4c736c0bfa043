namespace Ombra;

/// <summary>Masks by the entity's rectangle.</summary>
public sealed class GuiRectMask : GuiMask
{
    private Vector4 padding;

    /// <summary>Left, bottom, right, top, in units of the root canvas; negative widens.</summary>
    [Stored]
    public Vector4 Padding
    {
        get => padding;
        set
        {
            if (Change(ref padding, value))
                GuiTree.Moved(Entity);
        }
    }

    /// <summary>The rectangle in units of the root canvas.</summary>
    public RectF CanvasRect
    {
        get
        {
            if (Entity.Rect is not { } rect || Entity.Up<GuiCanvas>() is not { } canvas)
                return default;
            return GuiScope.Around(rect.Rect, GuiScope.Flat(Entity.ToWorld * canvas.Root.Entity.ToLocal));
        }
    }

    internal bool Padded => padding != default;

    // What the mask leaves, in the node's own space.
    private RectF Opening
    {
        get
        {
            var own = Entity.Rect?.Rect ?? default;
            if (!Padded || own.Width <= 0 || own.Height <= 0)
                return own;
            var unit = CanvasRect.Size / own.Size;
            Vector2 min = own.Min + new Vector2(padding.X, padding.Y) / unit, max = own.Max - new Vector2(padding.Z, padding.W) / unit;
            return RectF.From(min, Vector2.Max(max - min, Vector2.Zero));
        }
    }

    /// <summary>What the mask leaves, in the space of the matrix.</summary>
    internal RectF Area(in Matrix3x2 to) => GuiScope.Around(Opening, to);

    internal override bool Holds(Vector2 pixel) =>
        Entity.Rect is { } rect && GuiMath.ScreenToLocal(rect, pixel, out var point) && Opening.Contains(point);
}
