namespace Ombra;

/// <summary>What entities and rectangles tell the canvases right after a change. Called for every change, so an answer must be cheap.</summary>
internal static class GuiTree
{
    /// <summary>An entity with a rectangle has another local place; its size is the same.</summary>
    internal static void Moved(Entity entity) => GuiPass.Note(entity);

    /// <summary>The numbers of a rectangle changed; sizes and places below it may follow.</summary>
    internal static void Resized(RectNode rect)
    {
        GuiPass.Note(rect.Entity);
        GuiPass.Resize();
        GuiPass.Ask(rect.Entity);
    }

    /// <summary>An entity came, went, was switched on or off, or has another place among its siblings.</summary>
    internal static void Ordered(Entity entity)
    {
        GuiPass.Restructure();
        GuiPass.Resize();
        Asks(entity);
        if (entity.Get<GuiCanvas>() is not { } canvas)
        {
            Changed(entity);
            return;
        }
        // What a canvas holds does not change with its own place.
        canvas.Fit();
        if (entity.Parent is { } parent)
            Changed(parent);
    }

    /// <summary>A child went to another parent.</summary>
    internal static void Left(Entity parent)
    {
        Changed(parent);
        Asks(parent);
    }

    /// <summary>A component that has a say in what a canvas shows came, went or was switched.</summary>
    internal static void Changed(Entity entity) => entity.Up<GuiCanvas>()?.Content.Gather();

    /// <summary>What a node shows or asks for changed, and with it perhaps the size that it should have.</summary>
    internal static void Asks(Entity entity) => GuiPass.Ask(entity);
}
