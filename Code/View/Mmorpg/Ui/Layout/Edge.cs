namespace Velquor.View;

/// <summary>The edges of the screen that a window keeps to; none on an axis where it keeps its share of the room.</summary>
[Flags]
public enum Edge
{
    None = 0,
    Left = 1,
    Right = 2,
    Top = 4,
    Bottom = 8,
    TopLeft = Top | Left,
    TopRight = Top | Right,
    BottomLeft = Bottom | Left,
    BottomRight = Bottom | Right,
}
