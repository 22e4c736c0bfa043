/*
 * Walks the entities below the canvas, either to list its graphics and inner canvases anew or to
 * hand a new placement to those already listed. Build calls GatherAll when gathers is set;
 * otherwise Follow and Place update the scopes in place. Both walks derive a child's scope by
 * Below and then Enter, skip inactive children and stop at inner canvases, so they have to stay
 * alike. While a gathering is pending the smaller updates are left out, since it finds every scope
 * itself.
 */
namespace Ombra;

internal sealed partial class CanvasContent
{
    /// <summary>A node of this canvas has another place or size: looks at everything from there down.</summary>
    internal void Follow(Entity node)
    {
        ForgetReach();
        if (gathers)
            GuiPass.Recompose(); // the canvases inside this one have to look at themselves
        else
            Follow(node, ScopeOf(node));
    }

    /// <summary>Something about the node of an inner canvas changed that concerns this one.</summary>
    internal void Place(GuiCanvas canvas)
    {
        if (!gathers)
            Place(canvas, ScopeOf(canvas.Entity));
    }

    private void Follow(Entity node, in GuiScope scope)
    {
        if (node.Get<GuiGraphic>() is not null)
            foreach (var component in node.Components)
                if (component is GuiGraphic graphic && Has(graphic))
                    graphic.Follow(scope, PixelsIn(scope));
        if (node.ChildCount == 0)
            return;
        var below = scope.Below(node);
        // Only ever set here; GatherAll is what clears it.
        padded |= node.Get<GuiRectMask>() is { Running: true, Padded: true };
        foreach (var child in node)
        {
            if (!child.ActiveInTree)
                continue;
            // What lies below an inner canvas belongs to that one's own content, so just its scope
            // is noted.
            if (child.Get<GuiCanvas>() is { } canvas)
                Place(canvas, below.Enter(child));
            else
                Follow(child, below.Enter(child));
        }
    }

    private void Place(GuiCanvas canvas, in GuiScope scope)
    {
        foreach (ref var other in Inner)
            if (ReferenceEquals(other.Canvas, canvas))
                other.Scope = scope;
        // The composed frame took its alpha, clip and mask count from the old scope.
        GuiPass.Recompose();
    }

    private void GatherAll()
    {
        // Everything is emptied before the walk, because Gather counts positions from the start
        // and puts the graphics that need work back into touched.
        gathers = padded = false;
        ForgetReach();
        packs = true;
        items.Clear();
        inner.Clear();
        touched.Clear();
        Gather(canvas.Entity, GuiScope.Canvas);
    }

    private void Gather(Entity node, in GuiScope scope)
    {
        var below = scope.Below(node);
        // More masks below than around means that this node's own shape masks its children.
        var shape = below.Masks > scope.Masks ? node.Get<GuiShapeMask>()!.Shape : null;
        if (node.Rect is not null && node.Get<GuiGraphic>() is not null)
            foreach (var component in node.Components)
            {
                if (component is not GuiGraphic { Running: true } graphic)
                    continue;
                // Called before the item is added, so the count is the index it will get. The
                // graphic gets the scope around the node, not the one below, so its own mask does
                // not cut it.
                if (graphic.Enter(this, items.Count, scope, PixelsIn(scope)))
                    touched.Add(graphic);
                items.Add(new GuiItem(graphic) { IsMask = ReferenceEquals(graphic, shape) });
            }
        if (node.ChildCount == 0)
            return;
        padded |= node.Get<GuiRectMask>() is { Running: true, Padded: true };
        // A masking graphic G with a child C gives the items G, G adding, C, G taking. Without
        // children neither stencil item is made.
        if (shape is not null)
            items.Add(new GuiItem(shape) { Stencil = GuiStencil.Add });
        foreach (var child in node)
        {
            if (!child.ActiveInTree)
                continue;
            // The count names the next item, the first one drawn after this canvas. Positions
            // therefore never fall along the list, on which Batch relies.
            if (child.Get<GuiCanvas>() is { } canvas)
                inner.Add(new GuiInner(canvas, items.Count) { Scope = below.Enter(child) });
            else
                Gather(child, below.Enter(child));
        }
        if (shape is not null)
            items.Add(new GuiItem(shape) { Stencil = GuiStencil.Take });
    }

    /// <summary>
    /// Climbs to the canvas and builds the scope on the way back, step by step as Gather would. The
    /// node has to lie below the canvas, or the climb runs out of parents.
    /// </summary>
    private GuiScope ScopeOf(Entity node) =>
        ReferenceEquals(node, canvas.Entity) ? GuiScope.Canvas : ScopeOf(node.Parent!).Below(node.Parent!).Enter(node);
}
