/*
 * Works out the size that the stack asks for, and sets the sizes and places of its children. Wish
 * adds up what the children ask for downwards and takes the largest across; PlaceDown starts from
 * that sum to share out the height. Place has to run for Across before Down, as the height that a
 * child asks for may follow from the width it has by then.
 */
namespace Ombra;

public sealed partial class GuiStack
{
    /// <summary>What the children ask for together.</summary>
    internal GuiWish Wish(int axis)
    {
        var all = default(GuiWish);
        var count = 0;
        foreach (var child in Entity)
        {
            if (!Takes(child))
                continue;
            var wish = WishOf(child, axis);
            all = axis == GuiWish.Down
                ? new GuiWish(all.Least + wish.Least, all.Preferred + wish.Preferred, all.Share + wish.Share)
                : new GuiWish(Math.Max(all.Least, wish.Least), Math.Max(all.Preferred, wish.Preferred), Math.Max(all.Share, wish.Share));
            count++;
        }
        // Left and right, or bottom and top. Children of 30 and 50 with a spacing of 10 and a
        // padding of 5 at each end ask for 100 downwards.
        var around = Padding[axis] + Padding[axis + 2];
        if (axis == GuiWish.Down)
            around += Spacing * Math.Max(0, count - 1);
        return new GuiWish(all.Least + around, all.Preferred + around, all.Share);
    }

    /// <summary>Gives the children their sizes and places along one axis.</summary>
    internal void Place(int axis)
    {
        var room = Entity.Rect!.Rect.Size[axis];
        if (axis == GuiWish.Across)
            PlaceAcross(room - Padding.X - Padding.Z);
        else
            PlaceDown(room);
    }

    private void PlaceAcross(float room)
    {
        // 0, 0.5 or 1 for left, middle and right; this rests on the order of the names in
        // GuiAlign.
        var side = (int)Align % 3 / 2f;
        foreach (var child in Entity)
        {
            if (!Takes(child))
                continue;
            var wish = WishOf(child, GuiWish.Across);
            var width = !ControlWidth ? wish.Preferred : Math.Max(wish.Least, wish.Share > 0 ? room : Math.Min(wish.Preferred, room));
            Put(child, GuiWish.Across, width, Padding.X + (room - width) * side);
        }
    }

    private void PlaceDown(float room)
    {
        // Padding and spacing are in these sums already, so they are compared with the whole
        // height.
        var all = Wish(GuiWish.Down);
        float rest = Math.Max(0, room - all.Preferred), side = (int)Align / 3 / 2f;
        // Between the least sizes and the preferred ones, all children are cut in proportion.
        var part = all.Preferred > all.Least ? Math.Clamp((room - all.Least) / (all.Preferred - all.Least), 0, 1) : 1;
        // Room that is left goes above the children only when none of them takes a share of it.
        var at = Padding.W + (all.Share > 0 ? 0 : rest * side);
        foreach (var child in Entity)
        {
            if (!Takes(child))
                continue;
            var wish = WishOf(child, GuiWish.Down);
            var cell = wish.Least + (wish.Preferred - wish.Least) * part;
            if (wish.Share > 0)
                cell += rest * wish.Share / all.Share;
            var height = ControlHeight ? cell : wish.Preferred;
            Put(child, GuiWish.Down, height, at + (cell - height) * side);
            at += cell + Spacing;
        }
    }

    private static bool Takes(Entity child) => child.Active && child.Rect is not null && child.Get<GuiSize>() is not { Running: true, Ignore: true };

    private GuiWish WishOf(Entity child, int axis)
    {
        var wish = (axis == GuiWish.Across ? ControlWidth : ControlHeight) ? GuiWish.Of(child, axis) : Own(child, axis);
        return (axis == GuiWish.Across ? ExpandWidth : ExpandHeight) ? wish with { Share = Math.Max(1, wish.Share) } : wish;
    }

    private static GuiWish Own(Entity child, int axis)
    {
        var size = child.Get<GuiFit>() is { } fit && fit.Fits(axis) ? GuiWish.Of(child, axis).Preferred : child.Rect!.Size[axis];
        // Least equals preferred, so a child that keeps its own size is not cut when room is
        // short.
        return new GuiWish(size, size, 0);
    }

    // The start counts from the left or the top.
    private static void Put(Entity child, int axis, float length, float start)
    {
        var rect = child.Rect!;
        // With both anchors in one point, Size is the whole size, whatever the parent measures.
        rect.AnchorMin = rect.AnchorMax = new Vector2(0, 1);
        Vector2 size = rect.Size, place = rect.Pos;
        size[axis] = length;
        rect.Size = size;
        // Down is negative here: a length of 40 that starts at 10, with a pivot of 0.5, gives -20
        // - 10 = -30.
        place[axis] = axis == GuiWish.Across ? start + length * rect.Pivot.X : length * (rect.Pivot.Y - 1) - start;
        rect.Pos = place;
    }
}
