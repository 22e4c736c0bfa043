using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>The graphics that one canvas shows, in the order of drawing, and what the last layout packed of them.</summary>
internal sealed partial class CanvasContent(GuiCanvas canvas)
{
    private readonly List<GuiItem> items = [];
    private readonly List<GuiInner> inner = [];

    // Graphics that changed since the last layout, and those on which this one works.
    private List<GuiGraphic> touched = [], working = [];

    private bool listed, gathers = true;

    // Window pixels for one unit of the canvas, its own rectangle, and whether a mask in it counts in units of the root canvas.
    private float pixels = 1;
    private RectF area;
    private bool padded;

    internal GuiCanvas Canvas => canvas;

    internal Span<GuiItem> Items => CollectionsMarshal.AsSpan(items);

    /// <summary>The canvases directly inside this one, in the order of the tree.</summary>
    internal Span<GuiInner> Inner => CollectionsMarshal.AsSpan(inner);

    /// <summary>A graphic of this canvas changed.</summary>
    internal void Touch(GuiGraphic graphic)
    {
        touched.Add(graphic);
        List();
    }

    /// <summary>The canvas shows other graphics than before, or in another order.</summary>
    internal void Gather()
    {
        gathers = true;
        List();
    }

    /// <summary>The canvas itself may have another size or scale.</summary>
    internal void CheckPlace()
    {
        if (canvas.Entity.Rect is { } rect && rect.Rect != area)
        {
            area = rect.Rect;
            Follow(canvas.Entity);
        }
        var toWorld = canvas.Entity.ToWorld;
        var now = new Vector2(toWorld.M21, toWorld.M22).Length();
        if (Num.Near(now, pixels))
            return;
        pixels = now;
        if (padded)
            Gather();
        if (gathers)
            return;
        foreach (ref var item in Items)
            if (!item.Graphic.Suits(PixelsIn(item.Graphic.Scope)))
                item.Graphic.Mark(GuiChanges.Shape);
    }

    /// <summary>Finds out what the canvas shows, when that changed, and has all vertices built that need it.</summary>
    internal void Build()
    {
        listed = false;
        if (!canvas.Running)
            return; // once it runs again, everything is gathered anew
        CheckPlace();
        if (gathers)
            GatherAll();
        (working, touched) = (touched, working);
        foreach (var graphic in working)
            if (Has(graphic))
                packs |= !graphic.Renew() || items[graphic.At].IsMask;
    }

    /// <summary>Tells the graphics that changed.</summary>
    internal void TellBuilt()
    {
        foreach (var graphic in working)
            graphic.Built();
    }

    private bool Has(GuiGraphic graphic) =>
        ReferenceEquals(graphic.Shown, this) && graphic.At < items.Count && ReferenceEquals(items[graphic.At].Graphic, graphic);

    private float PixelsIn(in GuiScope scope) => pixels * new Vector2(scope.ToCanvas.M21, scope.ToCanvas.M22).Length();

    private void List()
    {
        if (listed)
            return;
        listed = true;
        GuiPass.Add(this);
    }
}

/// <summary>A canvas inside another one, and where it is drawn there.</summary>
/// <param name="Canvas">The inner one.</param>
/// <param name="At">The first item of the outer canvas that is drawn after it.</param>
internal record struct GuiInner(GuiCanvas Canvas, int At)
{
    /// <summary>What the outer canvas does to it.</summary>
    internal GuiScope Scope;

    /// <summary>The first batch of the outer canvas that is drawn after it.</summary>
    internal int Batch;
}
