namespace Ombra;

internal sealed partial class GuiFrame
{
    /// <summary>Adds the graphics that take a touch at a window pixel, the front-most first, in the order in which they were drawn last.</summary>
    internal void Touched(Vector2 pixel, List<GuiGraphic> into)
    {
        for (int i = tops.Count - 1; i >= 0; i--) Touched(tops[i].Canvas, pixel, into);
    }

    private static void Touched(GuiCanvas canvas, Vector2 pixel, List<GuiGraphic> into)
    {
        if (!canvas.Running) return;
        var hits = canvas.Entity.Get<GuiHits>() is { Running: true } found && canvas.PixelRect.Contains(pixel) ? found : null;
        var items = canvas.Content.Items;
        var inners = canvas.Content.Inner;
        int inner = inners.Length;
        for (int i = items.Length; i >= 0; i--)
        {
            if (hits is not null && i < items.Length && items[i] is { Stencil: GuiStencil.None, Graphic: var graphic } && graphic.Takes(pixel)
                && (!hits.IgnoreReversed || graphic.Entity.Forward.Z > 0)) into.Add(graphic);
            // The canvases that were drawn just before this item.
            for (; inner > 0 && inners[inner - 1].At == i; inner--)
                if (!inners[inner - 1].Canvas.OwnOrder) Touched(inners[inner - 1].Canvas, pixel, into);
        }
    }
}
