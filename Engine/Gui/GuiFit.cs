namespace Ombra;

/// <summary>Gives its node the preferred size of what it holds.</summary>
public sealed class GuiFit : Component
{
    private bool width, height;

    [Stored]
    public bool Width
    {
        get => width;
        set
        {
            if (Change(ref width, value)) Switched();
        }
    }

    [Stored]
    public bool Height
    {
        get => height;
        set
        {
            if (Change(ref height, value)) Switched();
        }
    }

    internal bool Fits(int axis) => Running && (axis == GuiWish.Across ? width : height);

    internal override void Switched() => GuiTree.Asks(Entity);

    protected override void OnEnable() => GuiTree.Asks(Entity);

    // The height may follow from the width.
    protected override void OnRectChanged() => GuiTree.Asks(Entity);
}
