namespace Ombra;

/// <summary>The sizes that a node asks of the stack or fitter above it; -1 = unset.</summary>
public sealed class GuiSize : Component
{
    private Vector2 least = new(-1), preferred = new(-1), share = new(-1);
    private bool ignore;

    [Stored] public float MinWidth { get => least.X; set => Alter(ref least.X, value); }
    [Stored] public float MinHeight { get => least.Y; set => Alter(ref least.Y, value); }
    [Stored] public float PreferredWidth { get => preferred.X; set => Alter(ref preferred.X, value); }
    [Stored] public float PreferredHeight { get => preferred.Y; set => Alter(ref preferred.Y, value); }

    /// <summary>Its share of the room that is left.</summary>
    [Stored] public float FlexibleWidth { get => share.X; set => Alter(ref share.X, value); }

    [Stored] public float FlexibleHeight { get => share.Y; set => Alter(ref share.Y, value); }

    /// <summary>The stack above leaves the node alone.</summary>
    [Stored] public bool Ignore { get => ignore; set => Alter(ref ignore, value); }

    /// <summary>Puts what is set in the place of what the node asks for by itself.</summary>
    internal GuiWish Over(GuiWish wish, int axis) => new(
        least[axis] >= 0 ? least[axis] : wish.Least,
        preferred[axis] >= 0 ? preferred[axis] : wish.Preferred,
        share[axis] >= 0 ? share[axis] : wish.Share);

    internal override void Switched() => GuiTree.Asks(Entity);
}
