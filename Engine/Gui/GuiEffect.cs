namespace Ombra;

/// <summary>Draws the graphic beside it again, behind itself and in one colour.</summary>
public abstract class GuiEffect : Component
{
    private Color color = new(0, 0, 0, 0.5f);
    private Vector2 distance = new(1, -1);
    private bool useAlpha = true;

    [Stored]
    public Color Color
    {
        get => color;
        set
        {
            if (Change(ref color, value)) Switched();
        }
    }

    [Stored]
    public Vector2 Distance
    {
        get => distance;
        set
        {
            if (Change(ref distance, value)) Switched();
        }
    }

    /// <summary>The graphic's own alpha counts too.</summary>
    [Stored]
    public bool UseAlpha
    {
        get => useAlpha;
        set
        {
            if (Change(ref useAlpha, value)) Switched();
        }
    }

    /// <summary>Puts the copies before what was built.</summary>
    internal abstract void Apply(VertexBuilder built);

    internal override void Switched()
    {
        foreach (var component in Entity.Components)
            if (component is GuiGraphic graphic) graphic.Dirty();
    }
}
