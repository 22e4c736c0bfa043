namespace Ombra;

/// <summary>Places its children one below the other in the layout pass.</summary>
public sealed partial class GuiStack : Component
{
    [Stored] public float Spacing { get; set => Alter(ref field, value); }

    /// <summary>Left, bottom, right, top.</summary>
    [Stored] public Vector4 Padding { get; set => Alter(ref field, value); }

    /// <summary>The stack decides the children's widths; else they keep their own.</summary>
    [Stored] public bool ControlWidth { get; set => Alter(ref field, value); }

    [Stored] public bool ControlHeight { get; set => Alter(ref field, value); }

    /// <summary>Children take the room that is left.</summary>
    [Stored] public bool ExpandWidth { get; set => Alter(ref field, value); }

    [Stored] public bool ExpandHeight { get; set => Alter(ref field, value); }

    /// <summary>Where the children stand in room that none of them takes.</summary>
    [Stored] public GuiAlign Align { get; set => Alter(ref field, value); }

    internal override void Switched()
    {
        GuiTree.Asks(Entity);
        if (Running)
            return;
        // From now on each child is arranged by itself.
        foreach (var child in Entity)
            GuiTree.Asks(child);
    }

    protected override void OnEnable() => GuiTree.Asks(Entity);

    protected override void OnRectChanged() => GuiTree.Asks(Entity);
}
