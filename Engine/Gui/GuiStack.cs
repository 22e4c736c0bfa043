namespace Ombra;

/// <summary>Places its children one below the other in the layout pass.</summary>
public sealed partial class GuiStack : Component
{
    private float spacing;
    private Vector4 padding;
    private bool controlWidth, controlHeight, expandWidth, expandHeight;
    private GuiAlign align;

    [Stored] public float Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Left, bottom, right, top.</summary>
    [Stored] public Vector4 Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>The stack decides the children's widths; else they keep their own.</summary>
    [Stored] public bool ControlWidth { get => controlWidth; set => Set(ref controlWidth, value); }

    [Stored] public bool ControlHeight { get => controlHeight; set => Set(ref controlHeight, value); }

    /// <summary>Children take the room that is left.</summary>
    [Stored] public bool ExpandWidth { get => expandWidth; set => Set(ref expandWidth, value); }

    [Stored] public bool ExpandHeight { get => expandHeight; set => Set(ref expandHeight, value); }

    /// <summary>Where the children stand in room that none of them takes.</summary>
    [Stored] public GuiAlign Align { get => align; set => Set(ref align, value); }

    internal override void Switched() => GuiTree.Asks(Entity);

    protected override void OnEnable() => GuiTree.Asks(Entity);

    protected override void OnRectChanged() => GuiTree.Asks(Entity);

    private void Set<T>(ref T field, T value)
    {
        if (Change(ref field, value)) Switched();
    }
}
