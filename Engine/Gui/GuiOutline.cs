namespace Ombra;

/// <summary>Draws the graphic beside it four more times behind itself, once towards each corner.</summary>
public sealed class GuiOutline : Component
{
    [Stored] public Color Color { get; set; } = new(0, 0, 0, 0.5f);
    [Stored] public Vector2 Distance { get; set; } = new(1, -1);

    /// <summary>The graphic's own alpha counts too.</summary>
    [Stored] public bool UseAlpha { get; set; } = true;
}
