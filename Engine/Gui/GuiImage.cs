namespace Ombra;

public enum GuiDraw { Simple, Sliced, Filled }

public enum GuiFill { Left, Right, Bottom, Top, Radial }

/// <summary>Draws a sprite, or a plain rectangle without one.</summary>
public sealed class GuiImage : GuiGraphic
{
    [Stored] public Sprite? Sprite { get; set; }

    /// <summary>Shown instead while it is set.</summary>
    public Sprite? Override { get; set; }

    [Stored] public GuiDraw Mode { get; set; }

    /// <summary>Whether a sliced sprite has its middle.</summary>
    [Stored] public bool FillCenter { get; set; } = true;

    /// <summary>Where the filling begins.</summary>
    [Stored] public GuiFill Fill { get; set; }

    /// <summary>Where a radial filling starts on the edge; (0.5, 1) is the top.</summary>
    [Stored] public Vector2 FillOrigin { get; set; } = new(0.5f, 1);

    [Stored] public bool Clockwise { get; set; } = true;

    /// <summary>How much is filled, from 0 to 1.</summary>
    [Stored] public float Amount { get; set; } = 1;

    [Stored] public bool KeepAspect { get; set; }

    /// <summary>Above 1, the borders of a sliced sprite get thinner.</summary>
    [Stored] public float PixelScale { get; set; } = 1;

    public override Texture? Texture => (Override ?? Sprite)?.Texture;
}
