namespace Ombra;

/// <summary>What the nodes between a canvas and one of its nodes do to the graphics there.</summary>
internal readonly record struct GuiScope(Matrix3x2 ToCanvas, float Alpha, RectF? Clip, int Masks)
{
    /// <summary>On the node of the canvas itself. What stands on or above that one acts on the canvas as a whole.</summary>
    internal static GuiScope Canvas => new(Matrix3x2.Identity, 1, null, 0);

    /// <summary>From the scope in which a node's children stand to that of one child's own graphics.</summary>
    internal GuiScope Enter(Entity child)
    {
        var alpha = child.Get<GuiGroup>() is { Running: true } group ? Alpha * group.Alpha : Alpha;
        return this with { ToCanvas = child.Flat * ToCanvas, Alpha = alpha };
    }

    /// <summary>From the scope of a node's own graphics to that of its children.</summary>
    internal GuiScope Below(Entity node)
    {
        if (node.Get<GuiMask>() is null)
            return this;
        var scope = this;
        foreach (var component in node.Components)
        {
            if (component is GuiRectMask { Running: true } mask)
                scope = scope with { Clip = Common(scope.Clip, mask.Area(ToCanvas)) };
            else if (component is GuiShapeMask { Running: true, Shape: not null })
                scope = scope with { Masks = scope.Masks + 1 };
        }
        return scope;
    }

    /// <summary>What lies in both rectangles; a size of 0 when nothing does.</summary>
    internal static RectF Common(RectF? a, RectF b)
    {
        if (a is not { } first)
            return b;
        var min = Vector2.Max(first.Min, b.Min);
        return RectF.From(min, Vector2.Max(Vector2.Min(first.Max, b.Max) - min, Vector2.Zero));
    }

    /// <summary>What a matrix does within the plane of the canvases.</summary>
    internal static Matrix3x2 Flat(in Matrix4x4 m) => new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);

    /// <summary>The upright rectangle around a rectangle that was moved, scaled or turned.</summary>
    internal static RectF Around(RectF rect, in Matrix3x2 matrix)
    {
        Vector2 a = Vector2.Transform(rect.Min, matrix), b = Vector2.Transform(rect.Max, matrix);
        Vector2 c = Vector2.Transform(new Vector2(rect.X, rect.Max.Y), matrix), d = Vector2.Transform(new Vector2(rect.Max.X, rect.Y), matrix);
        var min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        return RectF.From(min, Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)) - min);
    }
}
