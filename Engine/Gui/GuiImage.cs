namespace Ombra;

public enum GuiDraw { Simple, Sliced, Filled }

public enum GuiFill { Left, Right, Bottom, Top, Radial }

/// <summary>Draws a sprite, or a plain rectangle without one.</summary>
public sealed partial class GuiImage : GuiGraphic
{
    private Sprite? sprite, over;
    private GuiDraw mode;
    private GuiFill fill;
    private bool fillCenter = true, clockwise = true, keepAspect;
    private Vector2 fillOrigin = new(0.5f, 1);
    private float amount = 1, pixelScale = 1;

    [Stored]
    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (Change(ref sprite, value)) Dirty();
        }
    }

    /// <summary>Shown instead while it is set.</summary>
    public Sprite? Override
    {
        get => over;
        set
        {
            if (Change(ref over, value)) Dirty();
        }
    }

    [Stored]
    public GuiDraw Mode
    {
        get => mode;
        set
        {
            if (Change(ref mode, value)) Dirty();
        }
    }

    /// <summary>Whether a sliced sprite has its middle.</summary>
    [Stored]
    public bool FillCenter
    {
        get => fillCenter;
        set
        {
            if (Change(ref fillCenter, value)) Dirty();
        }
    }

    /// <summary>Where the filling begins.</summary>
    [Stored]
    public GuiFill Fill
    {
        get => fill;
        set
        {
            if (Change(ref fill, value)) Dirty();
        }
    }

    /// <summary>Where a radial filling starts on the edge; (0.5, 1) is the top.</summary>
    [Stored]
    public Vector2 FillOrigin
    {
        get => fillOrigin;
        set
        {
            if (Change(ref fillOrigin, value)) Dirty();
        }
    }

    [Stored]
    public bool Clockwise
    {
        get => clockwise;
        set
        {
            if (Change(ref clockwise, value)) Dirty();
        }
    }

    /// <summary>How much is filled, from 0 to 1.</summary>
    [Stored]
    public float Amount
    {
        get => amount;
        set
        {
            if (Change(ref amount, value)) Dirty();
        }
    }

    /// <summary>A simple or filled sprite keeps the shape of its picture; what is left of the rectangle is shared out by the pivot.</summary>
    [Stored]
    public bool KeepAspect
    {
        get => keepAspect;
        set
        {
            if (Change(ref keepAspect, value)) Dirty();
        }
    }

    /// <summary>Above 1, the borders of a sliced sprite get thinner.</summary>
    [Stored]
    public float PixelScale
    {
        get => pixelScale;
        set
        {
            if (Change(ref pixelScale, value)) Dirty();
        }
    }

    public override Texture? Texture => Picture?.Texture;

    private Sprite? Picture => over ? over : sprite ? sprite : null;
}
