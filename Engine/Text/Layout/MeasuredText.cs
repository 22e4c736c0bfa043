using System.Globalization;
using System.Runtime.CompilerServices;

namespace Ombra;

/// <summary>
/// A text taken apart once: its characters without tags, how far each stands from the first, and the words between which lines break.
/// The widths hold for every size, so fitting a text costs additions.
/// </summary>
internal sealed class MeasuredText
{
    private const int TabBlanks = 4;

    // What was measured last, by the identity of the text.
    private static readonly MeasuredText?[] Known = new MeasuredText?[256];

    private static readonly List<TextChar> Read = [];
    private static readonly List<TextWord> Found = [];
    private static readonly List<TextLook> Seen = [];
    private static readonly TextTags Tags = new();

    private TextChar[] chars = [];
    private TextWord[] words = [];
    private TextLook[] looks = [];
    private int charCount, wordCount, lookCount;

    /// <summary>An empty one that <see cref="Take"/> fills.</summary>
    internal MeasuredText() { }

    private MeasuredText(string text, in TextForm form)
    {
        Text = text;
        Take(text, form);
    }

    internal string? Text { get; }

    internal TextForm Form { get; private set; }

    /// <summary>The characters and, as the last one, the end of the text.</summary>
    internal ReadOnlySpan<TextChar> Chars => chars.AsSpan(0, charCount);

    /// <summary>The number of characters.</summary>
    internal int Count => charCount - 1;

    internal ReadOnlySpan<TextWord> Words => words.AsSpan(0, wordCount);

    internal static MeasuredText Of(string text, in TextForm form)
    {
        MainThread.Check();
        ref var known = ref Known[RuntimeHelpers.GetHashCode(text) & Known.Length - 1];
        if (known is null || !known.Is(text, form))
            known = new MeasuredText(text, form);
        return known;
    }

    /// <summary>Measures a text in place of the one before, and allocates only when it has more characters than any before.</summary>
    internal void Take(ReadOnlySpan<char> text, in TextForm form)
    {
        Form = form;
        Profiler.Count(Counter.TextMeasures);
        Read.Clear();
        Found.Clear();
        Seen.Clear();
        Tags.Clear();
        Seen.Add(TextLook.Own(form.Bits));
        TakeApart(text);
        FindWords();
        charCount = Copy(Read, ref chars);
        wordCount = Copy(Found, ref words);
        lookCount = Copy(Seen, ref looks);
    }

    internal bool Is(string text, in TextForm form) => string.Equals(Text, text, StringComparison.Ordinal) && Form == form;

    internal ref readonly TextLook LookOf(in TextChar c) => ref looks[c.Look];

    /// <summary>How wide the characters are, from the first up to the one before the last.</summary>
    internal float Width(int from, int to, float size)
    {
        var width = chars[to].Left - chars[from].Left;
        return width.X * size + width.Y;
    }

    /// <summary>The size of the largest character from the first up to the one before the last.</summary>
    internal float Tallest(int from, int to, float size)
    {
        if (lookCount == 1)
            return size;
        float tallest = 0;
        // An empty line is as high as the character that ends it.
        for (var i = from; i < Math.Max(to, from + 1); i++)
            tallest = Math.Max(tallest, looks[chars[i].Look].SizeAt(size));
        return tallest;
    }

    /// <summary>The size of the whole text, wrapped at a width; an empty one has none.</summary>
    internal Vector2 Measure(float size, float room, float lineGap)
    {
        if (Count == 0)
            return default;
        float width = 0;
        var lines = new TextLines(this, size, room, lineGap);
        while (lines.Next())
            width = Math.Max(width, lines.Line.Width);
        return new Vector2(width, -lines.Line.Bottom);
    }

    /// <summary>Whether the text fits into a room without a word being broken.</summary>
    internal bool Fits(float size, Vector2 room, bool wrap, float lineGap)
    {
        if (wrap)
            foreach (ref readonly var word in Words)
                if (Width(word.Start, word.End, size) > room.X + TextLines.Slack)
                    return false;
        var needed = Measure(size, wrap ? room.X : float.PositiveInfinity, lineGap);
        return needed.X <= room.X + TextLines.Slack && needed.Y <= room.Y + TextLines.Slack;
    }

    private static int Copy<T>(List<T> from, ref T[] into)
    {
        if (into.Length < from.Count)
            into = new T[from.Count];
        from.CopyTo(into);
        return from.Count;
    }

    private void TakeApart(ReadOnlySpan<char> text)
    {
        var left = Vector2.Zero;
        var look = 0;
        for (var at = 0; at < text.Length; at++)
        {
            var c = text[at];
            if (c == '<' && Form.Rich && Tags.Read(text[at..]) is > 0 and int tag)
            {
                look = LookNumber(Tags.Look(Form.Bits));
                at += tag - 1;
                continue;
            }
            var from = at;
            if (c == '\\' && Form.Codes && at + 1 < text.Length && Code(text[at + 1]) is { } code)
            {
                c = code;
                at++;
            }
            if (!Shows(c))
                continue;
            Read.Add(new TextChar(c, (ushort)look, from, left));
            left += Advance(c, Seen[look].Bits) * Seen[look].Scale;
        }
        Read.Add(new TextChar('\0', (ushort)look, text.Length, left));
    }

    private float Advance(char c, FontBits bits)
    {
        if (c == '\n')
            return 0;
        var gap = Form.CharGap / 100;
        if (c == '\t')
            return TabBlanks * (Form.Font.Letter(' ', bits).Advance + gap);
        return Form.Font.Letter(c, bits).Advance + gap + (c == ' ' ? Form.WordGap / 100 : 0);
    }

    private static int LookNumber(in TextLook look)
    {
        var number = Seen.IndexOf(look);
        if (number >= 0 || Seen.Count > ushort.MaxValue)
            return Math.Max(0, number);
        Seen.Add(look);
        return Seen.Count - 1;
    }

    private static char? Code(char c) => c switch
    {
        'n' => '\n',
        't' => '\t',
        'r' => '\r',
        '\\' => '\\',
        _ => null,
    };

    // The second half of a pair stands for nothing of its own, nor do marks that only tell how to write the text.
    private static bool Shows(char c)
    {
        if (c < 127)
            return c >= ' ' || c is '\n' or '\t';
        return !char.IsLowSurrogate(c) && c is not (>= '\uFE00' and <= '\uFE0F')
            && char.GetUnicodeCategory(c) is not (UnicodeCategory.Format or UnicodeCategory.Control);
    }

    private static void FindWords()
    {
        int start = 0, end = 0;
        var loose = false;
        for (var i = 0; i < Read.Count - 1; i++)
        {
            var c = Read[i].Char;
            if (c == '\n')
            {
                Found.Add(new TextWord(start, end, i + 1, true));
                start = i + 1;
                end = i + 1;
                loose = false;
                continue;
            }
            if (c is ' ' or '\t' or '\u3000')
            {
                loose = true;
                continue;
            }
            if (loose || i > start && Hyphen(i - 1, c))
            {
                Found.Add(new TextWord(start, end, i, false));
                (start, loose) = (i, false);
            }
            end = i + 1;
        }
        Found.Add(new TextWord(start, end, Read.Count - 1, false));

        // Between letters, that is: not before a number, nor after a sign.
        static bool Hyphen(int at, char next) =>
            Read[at].Char is '-' or '\u2010' && char.IsLetter(next) && at > 0 && char.IsLetterOrDigit(Read[at - 1].Char);
    }
}
