namespace Velquor.Practice.Builder;

internal enum PaintKind
{
    Plain,
    Skin,
    Metal,

    /// <summary>Shines by itself: it belongs in an unlit part.</summary>
    Lamp,
    Straw,
    Boards,

    /// <summary>The picture of a plant, with clear pixels around it.</summary>
    Card,
}
