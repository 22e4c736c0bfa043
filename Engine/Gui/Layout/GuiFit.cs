namespace Ombra;

/// <summary>Gives its node the preferred size of what it holds.</summary>
public sealed class GuiFit : Component
{
    [Stored] public bool Width { get; set => Alter(ref field, value); }

    [Stored] public bool Height { get; set => Alter(ref field, value); }

    internal bool Fits(int axis) => Running && (axis == GuiWish.Across ? Width : Height);

    internal override void Switched() => GuiTree.Asks(Entity);

    protected override void OnEnable() => GuiTree.Asks(Entity);

    // The height may follow from the width.
    protected override void OnRectChanged() => GuiTree.Asks(Entity);
}
