/*
 * Settles the sizes of nodes before the rest of the layout pass reads them. Ask queues nodes whose
 * stack or fitter must run again, and Resize notes that some rectangle may have changed. Measure
 * then alternates between telling components their new sizes and arranging the queued nodes,
 * because each can cause the other. Requests still open after the last round wait in the queue for
 * the next call.
 */
namespace Ombra;

internal static partial class GuiPass
{
    // A text may need another height once it has its width, and so may what stands around it.
    private const int Rounds = 3;

    // The outermost nodes of stacks and fitters that something asked for another size.
    private static List<Entity> asked = [], arranged = [];

    /// <summary>
    /// Used like a stack: each TellSizes call handles and removes just the range it appended, so a
    /// nested call leaves the outer range intact.
    /// </summary>
    private static readonly List<Component> Told = [];

    private static bool arranging, resized;

    /// <summary>A node may want another size, or may have got one.</summary>
    internal static void Ask(Entity entity)
    {
        // Arranging sets sizes itself, which would otherwise queue the same nodes again.
        if (arranging)
            return;
        if (!Stacks(entity.Parent) && entity.Get<GuiStack>() is null && entity.Get<GuiFit>() is null)
            return;
        // With a stack inside a stack, only the outer one is queued; Place reaches the inner one
        // from there.
        while (Stacks(entity.Parent))
            entity = entity.Parent!;
        ref var place = ref entity.Place;
        if (!entity.ActiveInTree || (place.Marks & PlaceMarks.Asked) != 0)
            return;
        place.Marks |= PlaceMarks.Asked;
        asked.Add(entity);
    }

    /// <summary>Sizes may have changed, and components wait to hear of it.</summary>
    internal static void Resize() => resized = true;

    /// <summary>Gives everything its size, and tells the components whose nodes got another one.</summary>
    internal static void Measure()
    {
        FitRoots();
        for (var round = 0; round < Rounds; round++)
        {
            TellSizes();
            if (asked.Count == 0)
                return;
            (arranged, asked) = (asked, arranged);
            arranging = true;
            foreach (var node in arranged)
            {
                if (!node.Alive)
                    continue;
                // Cleared even for inactive nodes, or Ask would refuse them from then on.
                node.Place.Marks &= ~PlaceMarks.Asked;
                if (!node.ActiveInTree)
                    continue;
                try
                {
                    Arrange(node);
                }
                catch (Exception e)
                {
                    Faults.Report(e, node, "Arranging the children");
                }
            }
            arranging = false;
            arranged.Clear();
        }
        TellSizes();
    }

    private static bool Stacks(Entity? node) => node?.Get<GuiStack>() is { Running: true };

    private static void Arrange(Entity node)
    {
        // Widths come first, since a preferred height may depend on them.
        for (var axis = GuiWish.Across; axis <= GuiWish.Down; axis++)
        {
            if (node.Get<GuiFit>() is { } fit && fit.Fits(axis))
            {
                var rect = node.Rect!;
                var size = rect.Size;
                // Adds only the difference: preferred 120 and actual 100 turn a stored 30 into 50.
                size[axis] += GuiWish.Of(node, axis).Preferred - rect.Rect.Size[axis];
                rect.Size = size;
            }
            Place(node, axis);
        }
    }

    private static void Place(Entity node, int axis)
    {
        if (node.Get<GuiStack>() is not { Running: true } stack)
            return;
        stack.Place(axis);
        foreach (var child in node)
            Place(child, axis);
    }

    private static void TellSizes()
    {
        if (!resized)
            return;
        // Reset before the listeners run, so a resize they cause is seen by the next call.
        resized = false;
        var from = Told.Count;
        foreach (var type in ComponentType.All)
        {
            if (!type.Has(Hooks.RectChanged))
                continue;
            for (var i = 0; i < type.Living.Count; i++)
                if (type.Living.Items[i] is { Running: true, Entity.Rect: { } rect } component && component.KnownSize != rect.Rect.Size)
                    Told.Add(component);
        }
        var to = Told.Count;
        for (var i = from; i < to; i++)
        {
            var component = Told[i];
            if (!component.Running)
                continue;
            // Stored before the call, so a size changed by the listener counts as new again.
            component.KnownSize = component.Entity.Rect!.Rect.Size;
            component.Call(Hooks.RectChanged);
        }
        Told.RemoveRange(from, to - from);
    }
}
