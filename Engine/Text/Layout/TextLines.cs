namespace Ombra;

/// <summary>Goes through the lines that a text has at a size and in a width.</summary>
internal ref struct TextLines(MeasuredText text, float size, float room, float lineGap)
{
    /// <summary>What a text may be too large and still fit: the sizes of nodes are rounded.</summary>
    internal const float Slack = 0.01f;

    private int word, start;

    internal TextLine Line { get; private set; }

    internal bool Next()
    {
        var words = text.Words;
        if (word == words.Length)
            return false;
        int first = start, end = start, next = start;
        var feeds = false;
        while (word < words.Length && !feeds)
        {
            ref readonly var candidate = ref words[word];
            if (text.Width(first, candidate.End, size) > room + Slack)
            {
                if (end > first)
                    break;
                var cut = Cut(first, candidate.End);
                if (cut < candidate.End)
                {
                    end = next = cut;
                    break;
                }
            }
            end = candidate.End;
            next = candidate.Next;
            feeds = candidate.Feeds;
            word++;
        }
        start = next;
        Add(first, end, next, feeds || word == words.Length);
        return true;
    }

    // The end of what fits of a word that is longer than a line; at least one character.
    private readonly int Cut(int from, int to)
    {
        var cut = from + 1;
        while (cut < to && text.Width(from, cut + 1, size) <= room + Slack)
            cut++;
        return cut;
    }

    private void Add(int from, int to, int next, bool ends)
    {
        var font = text.Form.Font;
        float tall = text.Tallest(from, to, size), above = font.Rise * tall;
        if (from > 0)
            above += font.Lead * tall + lineGap / 100 * size;
        var baseline = Line.Bottom - above;
        Line = new TextLine(from, to, next, ends)
        {
            Width = text.Width(from, to, size), Baseline = baseline, Top = baseline + font.Rise * tall, Bottom = baseline + font.Fall * tall,
        };
    }
}
