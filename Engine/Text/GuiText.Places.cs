namespace Ombra;

public sealed partial class GuiText
{
    /// <summary>The line, without a width, on which a caret before this character stands, in the node's own space.</summary>
    public RectF CaretAt(int index) => Moved(Lay().CaretAt(index));

    /// <summary>The character before which a caret at this point of the node's own space stands.</summary>
    internal int CharAt(Vector2 point) => Lay().CharAt(point - Corner);

    /// <summary>Adds the rectangles behind these characters, one for each line, in the node's own space.</summary>
    internal void Mark(int from, int to, List<RectF> into)
    {
        var first = into.Count;
        Lay().Mark(from, to, into);
        for (var i = first; i < into.Count; i++)
            into[i] = Moved(into[i]);
    }

    // The top left corner of the room, where the layout has its origin.
    private Vector2 Corner => new(Room.X, Room.Max.Y);

    private RectF Moved(RectF rect) => RectF.From(rect.Min + Corner, rect.Size);
}
