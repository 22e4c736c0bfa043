namespace Ombra;

/// <summary>Masks by the entity's rectangle.</summary>
public sealed class GuiRectMask : GuiMask
{
    /// <summary>Left, bottom, right, top, in units of the root canvas; negative widens.</summary>
    [Stored] public Vector4 Padding { get; set; }

    /// <summary>The rectangle in units of the root canvas.</summary>
    public RectF CanvasRect => default;
}
