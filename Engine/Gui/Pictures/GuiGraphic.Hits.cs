namespace Ombra;

public abstract partial class GuiGraphic
{
    /// <summary>Where it takes touches, in its own space.</summary>
    internal RectF HitArea
    {
        get
        {
            var rect = Entity.Rect!.Rect;
            return new RectF(rect.X + HitInset.X, rect.Y + HitInset.Y, rect.Width - HitInset.X - HitInset.Z, rect.Height - HitInset.Y - HitInset.W);
        }
    }

    /// <summary>Whether the graphic takes a touch at this window pixel, when nothing lies in front of it.</summary>
    internal bool Takes(Vector2 pixel) =>
        Hits && Running && GuiMath.ScreenToLocal(Entity.Rect!, pixel, out var point) && HitArea.Contains(point) && Accepts(pixel) && Reached(pixel);

    private bool Accepts(Vector2 pixel)
    {
        if (Entity.Get<IHitFilter>() is null)
            return true;
        foreach (var component in Entity.Components)
        {
            if (!component.Running || component is not IHitFilter filter)
                continue;
            try
            {
                if (!filter.Accepts(pixel))
                    return false;
            }
            catch (Exception e)
            {
                Faults.Report(e, component, nameof(IHitFilter));
                return false;
            }
        }
        return true;
    }

    // Neither does a group let the touch through, nor does a mask keep it out. No mask around a canvas with an order of its own cuts that one.
    private bool Reached(Vector2 pixel)
    {
        var cut = true;
        for (var node = Entity; ; node = node.Parent)
        {
            if (node.Get<GuiGroup>() is { Running: true, BlocksHits: false })
                return false;
            if (cut && !ReferenceEquals(node, Entity) && node.Get<GuiMask>() is not null)
                foreach (var component in node.Components)
                    if (component is GuiMask { Running: true } mask && !mask.Holds(pixel))
                        return false;
            cut &= node.Get<GuiCanvas>() is not { OwnOrder: true };
            if (node.OwnSpace || node.Parent is null)
                return true;
        }
    }
}
