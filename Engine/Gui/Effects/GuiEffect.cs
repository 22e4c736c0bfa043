namespace Ombra;

/// <summary>Draws the graphic beside it again, behind itself and in one colour.</summary>
public abstract class GuiEffect : Component
{
    [Stored] public Color Color { get; set => Alter(ref field, value); } = new(0, 0, 0, 0.5f);

    [Stored] public Vector2 Distance { get; set => Alter(ref field, value); } = new(1, -1);

    /// <summary>The graphic's own alpha counts too.</summary>
    [Stored] public bool UseAlpha { get; set => Alter(ref field, value); } = true;

    /// <summary>Puts the copies before what was built.</summary>
    internal abstract void Apply(VertexBuilder built);

    internal override void Switched()
    {
        foreach (var component in Entity.Components)
            if (component is GuiGraphic graphic)
                graphic.Dirty();
    }
}
