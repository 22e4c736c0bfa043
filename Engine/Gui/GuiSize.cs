namespace Ombra;

/// <summary>The sizes that a node asks of the stack or fitter above it; -1 = unset.</summary>
public sealed class GuiSize : Component
{
    [Stored] public float MinWidth { get; set; } = -1;
    [Stored] public float MinHeight { get; set; } = -1;
    [Stored] public float PreferredWidth { get; set; } = -1;
    [Stored] public float PreferredHeight { get; set; } = -1;

    /// <summary>Its share of the room that is left.</summary>
    [Stored] public float FlexibleWidth { get; set; } = -1;

    [Stored] public float FlexibleHeight { get; set; } = -1;

    /// <summary>The stack above leaves the node alone.</summary>
    [Stored] public bool Ignore { get; set; }
}
