namespace Ombra;

/// <summary>The length that a node asks for along one axis, and its share of the room that is left when all have theirs.</summary>
internal readonly record struct GuiWish(float Least, float Preferred, float Share)
{
    internal const int Across = 0, Down = 1;

    /// <summary>What a node asks for by itself; a height may follow from the width that it has.</summary>
    internal static GuiWish Of(Entity node, int axis)
    {
        var wish = node.Get<GuiStack>() is { Running: true } stack ? stack.Wish(axis) : default;
        float shown = 0, width = axis == Down ? node.Rect!.Rect.Width : 0;
        foreach (var component in node.Components)
            if (component is GuiGraphic { Running: true } graphic)
                shown = Math.Max(shown, graphic.SizeWanted(width)[axis]);
        wish = wish with { Preferred = Math.Max(wish.Preferred, shown) };
        if (node.Get<GuiSize>() is { Running: true } size)
            wish = size.Over(wish, axis);
        return wish with { Preferred = Math.Max(wish.Least, wish.Preferred) };
    }
}
