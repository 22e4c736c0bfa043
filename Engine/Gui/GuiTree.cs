namespace Ombra;

/// <summary>What entities and rectangles tell the canvases right after a change. Called for every change, so an answer must be cheap.</summary>
internal static class GuiTree
{
    /// <summary>An entity with a rectangle has another local place; its size is the same.</summary>
    internal static void Moved(Entity entity) { }

    /// <summary>The numbers of a rectangle changed; sizes and places below it may follow.</summary>
    internal static void Resized(RectNode rect) { }

    /// <summary>An entity came, went, was switched on or off, or has another place among its siblings; for the old parent too.</summary>
    internal static void Ordered(Entity entity) { }
}
