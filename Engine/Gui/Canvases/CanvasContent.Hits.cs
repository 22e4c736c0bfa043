namespace Ombra;

internal sealed partial class CanvasContent
{
    // Around everything that may take a touch, in the canvas's space; none = to be found again.
    private RectF? reach;

    /// <summary>A graphic reaches farther, or less far, than before.</summary>
    internal void ForgetReach() => reach = null;

    /// <summary>Whether any of the graphics may lie under a window pixel: most canvases are done with that.</summary>
    internal bool Reaches(Vector2 pixel)
    {
        if (!GuiMath.ScreenToLocal(canvas.Entity.Rect!, pixel, out var point))
            return false;
        return (reach ??= FindReach()).Contains(point);
    }

    private RectF FindReach()
    {
        Vector2 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        foreach (ref readonly var item in Items)
        {
            var area = GuiScope.Around(item.Graphic.HitArea, item.Graphic.Scope.ToCanvas);
            (min, max) = (Vector2.Min(min, area.Min), Vector2.Max(max, area.Max));
        }
        return RectF.From(min, max - min);
    }
}
