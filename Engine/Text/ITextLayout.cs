namespace Ombra;

/// <summary>Lays texts out, and finds places in them. The origin is the top left corner of the room, y points up.</summary>
internal interface ITextLayout
{
    TextRun Layout(in TextSpec spec);

    void Emit(TextRun run, VertexBuilder into);

    /// <summary>The lower end of the caret before this character.</summary>
    Vector2 CaretAt(TextRun run, int index);

    /// <summary>The character before which a caret at this point stands.</summary>
    int CharAt(TextRun run, Vector2 point);
}
