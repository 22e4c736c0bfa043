namespace Ombra;

/// <summary>
/// A line of a text: its characters up to <c>End</c> and the blanks up to <c>Next</c>. It may be the last one of its paragraph.
/// Heights count from the top of the text.
/// </summary>
internal record struct TextLine(int Start, int End, int Next, bool Ends)
{
    internal float Width, Baseline, Top, Bottom;

    /// <summary>Where it begins, and by how much its blanks are widened.</summary>
    internal float X, Stretch;

    /// <summary>It was cut off, and three dots stand at its end.</summary>
    internal bool Dots;
}
