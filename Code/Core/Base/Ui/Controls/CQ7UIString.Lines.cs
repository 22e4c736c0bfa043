using System.Buffers;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <remarks>How the text is measured, broken into lines and placed.</remarks>
public partial class CQ7UIString
{
    private readonly UiTextLines _lines = new();
    private bool _wrap = true;
    private string _shown = "";
    private int _firstShown;

    /// <summary>The first line that shows.</summary>
    public int m_iStartLine { get; private set; }

    /// <summary>All lines of the text, also those that do not fit.</summary>
    public int m_iLineCount { get; private set; }

    /// <summary>How many lines do not fit.</summary>
    public int HiddenLines => Math.Max(0, m_iLineCount - FittingLines);

    /// <summary>Where the text begins; left of the region when a single line is too wide for it.</summary>
    public _POINT m_ptDrawPos { get; private set; }

    /// <summary>The text from the first line on that shows, with its own line feeds alone: for those who break it into lines themselves.</summary>
    public string Unbroken25 => _firstShown == 0 ? m_szString
        : (m_bTags25 ? OpenTags(m_szString.AsSpan(0, _lines[_firstShown].Start)) : "") + m_szString[_lines[_firstShown].Start..];

    private bool IsSingleLine => (m_dwStyle & UISTYLE_STRING_SINGLELINE) != 0;

    private int FittingLines => m_pDFont == null ? 1 : Math.Max(1, GetHeight() / m_pDFont.LineHeight);

    // Hosts begin a line that is too long, and every text of several lines, at the left edge.
    private _POINT Origin => IsSingleLine ? new _POINT(Math.Max(m_ptDrawPos.x, m_rcRegion.left), m_ptDrawPos.y) : GetPos();

    /// <summary>Scrolls a text of several lines to one of them.</summary>
    public void SetStartLine(int line)
    {
        if (IsSingleLine)
            return;
        m_iStartLine = Math.Clamp(line, 0, Math.Max(0, m_iLineCount - 1));
        Show();
        UiNative25.Sink?.StringChanged(this);
    }

    /// <summary>Scrolls a text of several lines on or back, no further than until its end shows.</summary>
    internal void Scroll(int lines) => SetStartLine(Math.Min(m_iStartLine + lines, m_iLineCount - FittingLines));

    /// <summary>Measures the first characters of a text in the string's font. False, and no size, without a font.</summary>
    public bool GetTextExtent(string? text, int length, out _SIZE size)
    {
        size = m_pDFont?.Measure(text.AsSpan(0, Math.Clamp(length, 0, text?.Length ?? 0)), m_bTags25) ?? default;
        return m_pDFont != null;
    }

    /// <summary>The width of a text in the string's font, 0 without a font.</summary>
    public int GetStringRealWidth(string? text) => m_pDFont?.Measure(text, m_bTags25).cx ?? 0;

    /// <summary>Breaks a text between words where it grows wider than a width. A word that is wider has a line to itself.</summary>
    public List<string> BreakBetweenWords(string text, int width)
    {
        var lines = new List<string>();
        foreach (var piece in text.Split('\n'))
        {
            var line = "";
            foreach (var word in piece.Split(' '))
            {
                var longer = line.Length == 0 ? word : $"{line} {word}";
                if (line.Length > 0 && GetStringRealWidth(longer) > width)
                {
                    lines.Add(line);
                    longer = word;
                }
                line = longer;
            }
            lines.Add(line);
        }
        return lines;
    }

    /// <summary>How much each character adds to the width of a text; 0 without a font.</summary>
    internal int[] AdvancesOf(string text)
    {
        var advances = new int[text.Length];
        m_pDFont?.GetAdvances(text, advances, m_bTags25);
        return advances;
    }

    /// <summary>The left edge of a character of the text, from the top to the bottom of its line.</summary>
    internal _RECT CaretAt(int place)
    {
        if (m_pDFont == null)
            return new _RECT(m_rcRegion.left, m_rcRegion.top, m_rcRegion.left, m_rcRegion.bottom);
        var line = LineOf(place);
        var start = m_iLineCount > 0 ? _lines[line].Start : 0;
        var x = Origin.x + m_pDFont.Measure(m_szString.AsSpan(start, Math.Clamp(place - start, 0, m_szString.Length - start)), m_bTags25).cx;
        var y = Origin.y + (line - _firstShown) * m_pDFont.LineHeight;
        return new _RECT(x, y, x, y + m_pDFont.LineHeight);
    }

    /// <summary>The character whose left edge is nearest to a point; the text's length for the end.</summary>
    internal int PlaceAt(_POINT point)
    {
        if (m_pDFont == null || m_iLineCount == 0)
            return 0;
        var row = _firstShown + (point.y - Origin.y) / m_pDFont.LineHeight;
        var line = _lines[Math.Clamp(row, 0, m_iLineCount - 1)];
        var advances = AdvancesOf(m_szString);
        var x = Origin.x;
        var place = line.Start;
        while (place < line.Start + line.Length && point.x >= x + advances[place] / 2)
            x += advances[place++];
        return place;
    }

    /// <summary>Scrolls a text of several lines until a character shows.</summary>
    internal void ShowPlace(int place)
    {
        var line = LineOf(place);
        if (line < m_iStartLine)
            SetStartLine(line);
        else if (line >= m_iStartLine + FittingLines)
            SetStartLine(line - FittingLines + 1);
    }

    private int LineOf(int place)
    {
        var line = 0;
        while (line + 1 < m_iLineCount && _lines[line + 1].Start <= place)
            line++;
        return line;
    }

    private void Store(string? text)
    {
        text ??= "";
        // Hosts notice a change by the object.
        if (text != m_szString)
            m_szString = text;
        Arrange();
    }

    // Measures the text anew: besides the text, the font, the region or the scale of all texts may have changed.
    private void Arrange()
    {
        if (IsSingleLine)
        {
            _lines.Single(m_szString.AsSpan().TrimEnd("\r\n").Length);
        }
        else
        {
            var advances = ArrayPool<int>.Shared.Rent(m_szString.Length);
            m_pDFont?.GetAdvances(m_szString, advances, m_bTags25);
            _lines.Wrap(m_szString, advances, m_pDFont != null && _wrap ? GetWidth() : 0);
            ArrayPool<int>.Shared.Return(advances);
        }
        m_iLineCount = m_szString.Length == 0 ? 0 : _lines.Count;
        m_iStartLine = IsSingleLine ? 0 : Math.Clamp(m_iStartLine, 0, Math.Max(0, m_iLineCount - 1));
        Show();
    }

    // Gives the font the lines that show.
    private void Show()
    {
        if (m_pDFont == null)
            return;
        var first = m_iStartLine;
        var count = m_iLineCount - first;
        if (!IsSingleLine && count > FittingLines)
        {
            // A text that grows at its bottom shows its end, unless it was scrolled.
            if ((m_dwStyle & UISTYLE_STRING_ALIGNBOTTOM) != 0 && first == 0)
                first = count - FittingLines;
            count = FittingLines;
        }
        _firstShown = first;
        _shown = Join(first, count);
        m_pDFont.m_bTags25 = m_bTags25;
        m_pDFont.SetText(_shown);
        Place();
    }

    private void Place()
    {
        if (m_pDFont == null)
            return;
        int x = m_rcRegion.left, y = m_rcRegion.top;
        var size = m_pDFont.m_Size;
        if (_shown.Length == 0)
            size.cy = m_pDFont.LineHeight; // the caret stands there already
        if ((m_dwStyle & UISTYLE_STRING_ALIGNRIGHT) != 0)
            x = m_rcRegion.right - size.cx;
        else if ((m_dwStyle & UISTYLE_STRING_ALIGNCENTER) != 0)
            x += (GetWidth() - size.cx) / 2;
        if ((m_dwStyle & UISTYLE_STRING_ALIGNBOTTOM) != 0)
            y = m_rcRegion.bottom - size.cy;
        else if ((m_dwStyle & UISTYLE_STRING_ALIGNVCENTER) != 0)
            y += (GetHeight() - size.cy) / 2;
        m_ptDrawPos = new _POINT(x, y);
    }

    // The lines with line feeds between them: the text itself, or the object shown before, when they say the same.
    private string Join(int first, int count)
    {
        if (count <= 0)
            return "";
        if (count == 1 && _lines[first].Length == m_szString.Length)
            return m_szString;

        var tags = m_bTags25 && first > 0 ? OpenTags(m_szString.AsSpan(0, _lines[first].Start)) : "";
        var length = tags.Length + count - 1;
        for (var i = first; i < first + count; i++)
            length += _lines[i].Length;
        var joined = ArrayPool<char>.Shared.Rent(length);
        tags.CopyTo(joined);
        var at = tags.Length;
        for (var i = first; i < first + count; i++)
        {
            if (i > first)
                joined[at++] = '\n';
            m_szString.AsSpan(_lines[i].Start, _lines[i].Length).CopyTo(joined.AsSpan(at));
            at += _lines[i].Length;
        }
        ReadOnlySpan<char> shown = joined.AsSpan(0, length);
        var text = shown.SequenceEqual(m_szString) ? m_szString : shown.SequenceEqual(_shown) ? _shown : shown.ToString();
        ArrayPool<char>.Shared.Return(joined);
        return text;
    }

    // The tags that are still open after a text, so that what is shown from there on looks the same.
    private static string OpenTags(ReadOnlySpan<char> text)
    {
        List<string> open = [];
        float size = 1;
        while (!text.IsEmpty)
        {
            var length = CDFont.TagLength(text, ref size);
            if (length > 0)
            {
                var tag = text[..length].ToString();
                if (tag[1] != '/')
                    open.Add(tag);
                // "</color>" ends the last tag that begins with "<color".
                else if (open.FindLastIndex(other => other.AsSpan(1).StartsWith(tag.AsSpan(2, tag.Length - 3))) is >= 0 and var last)
                    open.RemoveAt(last);
            }
            text = text[Math.Max(1, length)..];
        }
        return string.Concat(open);
    }
}
