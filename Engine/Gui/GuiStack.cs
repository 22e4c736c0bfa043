namespace Ombra;

/// <summary>Places its children one below the other in the layout pass.</summary>
public sealed class GuiStack : Component
{
    [Stored] public float Spacing { get; set; }

    /// <summary>Left, bottom, right, top.</summary>
    [Stored] public Vector4 Padding { get; set; }

    /// <summary>The stack decides the children's widths; else they keep their own.</summary>
    [Stored] public bool ControlWidth { get; set; }

    [Stored] public bool ControlHeight { get; set; }

    /// <summary>Children take the room that is left.</summary>
    [Stored] public bool ExpandWidth { get; set; }

    [Stored] public bool ExpandHeight { get; set; }

    [Stored] public GuiAlign Align { get; set; }
}
