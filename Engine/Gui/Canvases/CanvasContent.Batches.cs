/*
 * Turns the packed items of a canvas into draws. Pack calls Batch after the paints and first
 * vertices are written; Batch walks the items in drawing order, GroupFor finds or opens a group,
 * Put links the item into it, and WriteIndices lays each group's indices out in one run. A group
 * is a chain of item numbers through next, and its place in groups becomes its batch number.
 */
using System.Runtime.InteropServices;

namespace Ombra;

internal sealed partial class CanvasContent
{
    // A graphic may join one of so many batches before it.
    private const int Reach = 32;

    private readonly List<Group> groups = [];

    // For each item the next one of its group; -1 = none.
    private int[] next = [];

    /// <summary>The draws of the canvas. Those of the canvases inside it come between them, where <see cref="GuiInner.Batch"/> says.</summary>
    internal GuiBatch[] Batches { get; private set; } = [];

    /// <summary>
    /// The array only grows, so entries from this number on are left over from earlier passes.
    /// </summary>
    internal int BatchCount { get; private set; }

    // Items that look alike become one draw when nothing that lies between them in the order overlaps the later one.
    private void Batch()
    {
        groups.Clear();
        // Old links may stay in it, since Put sets an item's link before anything follows it.
        if (next.Length < items.Count)
            next = new int[Math.Max(items.Count, next.Length * 2)];
        var all = Items;
        var inners = Inner;
        // The barrier is the first group that an item may still join; passed counts the inner
        // canvases that have their batch.
        int passed = 0, barrier = 0;
        for (var i = 0; i < all.Length; i++)
        {
            // Runs before the check for visibility, so a hidden item does not lose the canvases in
            // front of it. Raising the barrier keeps later items from slipping into a draw beneath
            // the inner canvas.
            while (passed < inners.Length && inners[passed].At == i)
                inners[passed++].Batch = barrier = groups.Count;
            ref readonly var item = ref all[i];
            if (!item.Paint.Visible)
                continue;
            // Raised before and after, the barrier gives a stencil item a batch of its own: it
            // joins none, and none joins it.
            if (item.Stencil != GuiStencil.None)
                barrier = groups.Count;
            Put(i, GroupFor(item.Paint, barrier));
            if (item.Stencil != GuiStencil.None)
                barrier = groups.Count;
        }
        // These stand behind the last item, so the loop never met their position.
        while (passed < inners.Length)
            inners[passed++].Batch = groups.Count;
        WriteIndices();
        GuiPass.Recompose();
    }

    /// <summary>
    /// Searches backwards from the newest group. With A and C alike and B different between them, C
    /// joins A unless it overlaps B; then it needs a new group, or B would cover it.
    /// </summary>
    private int GroupFor(in GuiPaint paint, int barrier)
    {
        var all = CollectionsMarshal.AsSpan(groups);
        for (var i = all.Length - 1; i >= Math.Max(barrier, all.Length - Reach); i--)
        {
            ref readonly var group = ref all[i];
            if (items[group.First].Paint.Joins(paint))
                return i;
            if (Overlaps(group, paint))
                break;
        }
        // Empty until Put fills it, which has to happen before the next search, as First serves
        // there as an index.
        groups.Add(new Group(-1, -1, paint.Min, paint.Max));
        return groups.Count - 1;
    }

    /// <summary>
    /// The bounds of a group may span empty space between distant items, so a hit on them is
    /// checked item by item.
    /// </summary>
    private bool Overlaps(in Group group, in GuiPaint paint)
    {
        if (!paint.Overlaps(group.Min, group.Max))
            return false;
        var all = Items;
        for (var i = group.First; i >= 0; i = next[i])
            if (paint.Overlaps(all[i].Paint.Min, all[i].Paint.Max))
                return true;
        return false;
    }

    private void Put(int item, int into)
    {
        // A reference into the list's own storage, so the changes stay; nothing may be added to
        // the list while it is held.
        ref var group = ref CollectionsMarshal.AsSpan(groups)[into];
        ref readonly var paint = ref Items[item].Paint;
        if (group.First < 0)
            group.First = item;
        else
            next[group.Last] = item;
        next[item] = -1;
        group.Last = item;
        (group.Min, group.Max) = (Vector2.Min(group.Min, paint.Min), Vector2.Max(group.Max, paint.Max));
    }

    private void WriteIndices()
    {
        if (Batches.Length < groups.Count)
            Batches = new GuiBatch[Math.Max(groups.Count, Batches.Length * 2)];
        BatchCount = groups.Count;
        var all = Items;
        var count = 0;
        for (var i = 0; i < groups.Count; i++)
        {
            var start = count;
            for (var k = groups[i].First; k >= 0; k = next[k])
                count = Buffer.Put(count, all[k].Graphic.Mesh.Indices, all[k].First);
            // The first item can speak for all: the others joined by its paint, and stencil items
            // are alone in their group.
            ref readonly var first = ref all[groups[i].First];
            var (material, texture, sampler, clip, masks) = first.Paint;
            Batches[i] = new GuiBatch(material, texture, sampler, clip, start, count - start) { Stencil = first.Stencil, Masks = (byte)masks };
        }
        Buffer.CloseIndices(count);
    }

    private record struct Group(int First, int Last, Vector2 Min, Vector2 Max);
}
