namespace Ombra;

internal sealed partial class GuiFrame
{
    /// <summary>The graphic that takes a touch at a window pixel: of all that do, the one that was drawn last.</summary>
    internal GuiGraphic? Touched(Vector2 pixel)
    {
        for (var i = tops.Count - 1; i >= 0; i--)
            if (Find(tops[i].Canvas, pixel, null) is { } front)
                return front;
        return null;
    }

    /// <summary>Adds the graphics that take a touch at a window pixel, the front-most first, in the order in which they were drawn last.</summary>
    internal void Touched(Vector2 pixel, List<GuiGraphic> into)
    {
        for (var i = tops.Count - 1; i >= 0; i--)
            Find(tops[i].Canvas, pixel, into);
    }

    // The front-most of a canvas; with a list, all of them go there and none is returned.
    private static GuiGraphic? Find(GuiCanvas canvas, Vector2 pixel, List<GuiGraphic>? all)
    {
        if (!canvas.Running)
            return null;
        var hits = canvas.Entity.Get<GuiHits>() is { Running: true } found && canvas.PixelRect.Contains(pixel) && canvas.Content.Reaches(pixel) ? found : null;
        var items = canvas.Content.Items;
        var inners = canvas.Content.Inner;
        var inner = inners.Length;
        for (var i = items.Length; i >= 0; i--)
        {
            if (hits is not null && i < items.Length && items[i] is { Stencil: GuiStencil.None, Graphic: var graphic } && graphic.Takes(pixel)
                && (!hits.IgnoreReversed || graphic.Entity.Forward.Z > 0))
            {
                if (all is null)
                    return graphic;
                all.Add(graphic);
            }
            // The canvases that were drawn just before this item.
            for (; inner > 0 && inners[inner - 1].At == i; inner--)
                if (!inners[inner - 1].Canvas.OwnOrder && Find(inners[inner - 1].Canvas, pixel, all) is { } front)
                    return front;
        }
        return null;
    }
}
