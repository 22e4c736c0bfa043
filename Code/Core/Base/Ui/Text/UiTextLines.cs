namespace Velquor.Core;

/// <summary>Breaks a text into lines. Keeps its memory, so that breaking again allocates nothing.</summary>
internal sealed class UiTextLines
{
    private UiTextLine[] _lines = new UiTextLine[1];

    public int Count { get; private set; }

    public UiTextLine this[int index] => _lines[index];

    /// <summary>Takes the text as one line.</summary>
    public void Single(int length)
    {
        Count = 0;
        Add(0, length);
    }

    /// <summary>
    /// Breaks at line feeds and, when the width is not 0, at the last blank before a line grows wider than that; a word that
    /// is longer than a line by itself is cut. The blanks at such a break belong to no line.
    /// </summary>
    /// <param name="text">The text.</param>
    /// <param name="advances">How much each character adds to the width of its line.</param>
    /// <param name="width">The most pixels of a line.</param>
    public void Wrap(ReadOnlySpan<char> text, ReadOnlySpan<int> advances, int width)
    {
        Count = 0;
        int start = 0, x = 0;
        // The last blanks of the line begin at blank; the next word begins at word, wordX pixels into the line.
        int blank = 0, word = 0, wordX = 0;
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] == '\n')
            {
                Add(start, i - start);
                start = blank = word = i + 1;
                x = 0;
                continue;
            }
            if (text[i] == ' ')
            {
                // Blanks hang over the edge: they never push the word before them into the next line.
                if (word != i)
                    blank = i;
                x += advances[i];
                (word, wordX) = (i + 1, x);
                continue;
            }
            var room = advances[i];
            // The two halves of a character stay together.
            if (i + 1 < text.Length && char.IsSurrogatePair(text[i], text[i + 1]))
                room += advances[i + 1];
            var canBegin = room > 0 && !char.IsLowSurrogate(text[i]);
            if (width > 0 && canBegin && i > start && x + room > width)
            {
                if (blank > start)
                {
                    Add(start, blank - start);
                    start = word;
                    x -= wordX;
                }
                else
                {
                    Add(start, i - start);
                    start = i;
                    x = 0;
                }
                blank = word = start;
            }
            x += advances[i];
        }
        Add(start, text.Length - start);
    }

    private void Add(int start, int length)
    {
        if (Count == _lines.Length)
            Array.Resize(ref _lines, 2 * Count);
        _lines[Count++] = new UiTextLine(start, length);
    }
}
