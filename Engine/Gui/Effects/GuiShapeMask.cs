namespace Ombra;

/// <summary>Masks by the alpha of the graphic beside it.</summary>
public sealed class GuiShapeMask : GuiMask
{
    /// <summary>The graphic whose alpha counts; without one nothing is masked.</summary>
    internal GuiGraphic? Shape => Entity.Get<GuiGraphic>() is { Running: true } graphic ? graphic : null;

    // Touches are kept out only beyond the rectangle.
    internal override bool Holds(Vector2 pixel) => Shape is null || GuiMath.Contains(Entity.Rect!, pixel);
}
