namespace Ombra;

internal sealed partial class TextRun
{
    /// <summary>The line, without a width, on which a caret before this character of the text stands.</summary>
    internal RectF CaretAt(int index)
    {
        var at = Find(index);
        ref readonly var line = ref LineOf(at);
        return new RectF(X(line, at), line.Bottom, 0, line.Top - line.Bottom);
    }

    /// <summary>The character of the text before which a caret at this point stands.</summary>
    internal int CharAt(Vector2 point)
    {
        var number = 0;
        while (number < lines.Count - 1 && point.Y < lines[number].Bottom)
            number++;
        ref readonly var line = ref Lines[number];
        // Behind a line feed, or behind the blank at which a line breaks, begins the next one.
        int at = line.Start, last = number < lines.Count - 1 ? Math.Max(line.Start, line.Next - 1) : line.Next;
        while (at < last && point.X > (X(line, at) + X(line, at + 1)) / 2)
            at++;
        return text.Chars[at].At;
    }

    /// <summary>Adds the rectangles behind these characters of the text, one for each line.</summary>
    internal void Mark(int from, int to, List<RectF> into)
    {
        int first = Find(from), last = Find(to);
        foreach (ref readonly var line in Lines)
        {
            int start = Math.Max(first, line.Start), end = Math.Min(last, line.Next);
            if (start >= end)
                continue;
            var left = X(line, start);
            into.Add(new RectF(left, line.Bottom, X(line, end) - left, line.Top - line.Bottom));
        }
    }

    private float X(in TextLine line, int at) =>
        line.X + text.Width(line.Start, at, Size) + (line.Stretch > 0 ? line.Stretch * Blanks(line.Start, at) : 0);

    // The first character that stands at this place of the text or behind it.
    private int Find(int index)
    {
        int low = 0, high = text.Count;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (text.Chars[middle].At < index)
                low = middle + 1;
            else
                high = middle;
        }
        return low;
    }

    private ref readonly TextLine LineOf(int at)
    {
        var number = lines.Count - 1;
        while (number > 0 && lines[number].Start > at)
            number--;
        return ref Lines[number];
    }
}
