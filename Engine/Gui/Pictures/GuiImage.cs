namespace Ombra;

public enum GuiDraw { Simple, Sliced, Filled }

public enum GuiFill { Left, Right, Bottom, Top, Radial }

/// <summary>Draws a sprite, or a plain rectangle without one.</summary>
public sealed partial class GuiImage : GuiGraphic
{
    [Stored] public Sprite? Sprite { get; set => Set(ref field, value); }

    /// <summary>Shown instead while it is set.</summary>
    public Sprite? Override { get; set => Set(ref field, value); }

    /// <summary>The part of the sprite that is shown, as a share of it from its bottom left. A part has no borders, and a radial filling shows the whole.</summary>
    [Stored] public RectF Crop { get; set => Set(ref field, value); } = Whole;

    [Stored] public GuiDraw Mode { get; set => Set(ref field, value); }

    /// <summary>Whether a sliced sprite has its middle.</summary>
    [Stored] public bool FillCenter { get; set => Set(ref field, value); } = true;

    /// <summary>Where the filling begins.</summary>
    [Stored] public GuiFill Fill { get; set => Set(ref field, value); }

    /// <summary>Where a radial filling starts on the edge; (0.5, 1) is the top.</summary>
    [Stored] public Vector2 FillOrigin { get; set => Set(ref field, value); } = new(0.5f, 1);

    [Stored] public bool Clockwise { get; set => Set(ref field, value); } = true;

    /// <summary>How much is filled, from 0 to 1.</summary>
    [Stored] public float Amount { get; set => Set(ref field, value); } = 1;

    /// <summary>A simple or filled sprite keeps the shape of its picture; what is left of the rectangle is shared out by the pivot.</summary>
    [Stored] public bool KeepAspect { get; set => Set(ref field, value); }

    /// <summary>Above 1, the borders of a sliced sprite get thinner.</summary>
    [Stored] public float PixelScale { get; set => Set(ref field, value); } = 1;

    public override Texture? Texture => Picture?.Texture;

    private Sprite? Picture => Override ? Override : Sprite ? Sprite : null;
}
