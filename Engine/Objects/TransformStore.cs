namespace Ombra;

/// <summary>
/// Where the places of all living entities lie: flat pages that never move, one slot an entity, rectangles in pages of their own.
/// One rule keeps writes cheap: a dirty place has only dirty descendants, so marking stops at the first dirty one.
/// </summary>
internal static class TransformStore
{
    internal static readonly SlotPages<Place> Places = new();
    internal static readonly SlotPages<RectPlace> Rects = new();
}
