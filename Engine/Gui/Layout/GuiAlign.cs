namespace Ombra;

/// <summary>The nine places in a rectangle.</summary>
public enum GuiAlign
{
    TopLeft, Top, TopRight,
    Left, Center, Right,
    BottomLeft, Bottom, BottomRight,
}
