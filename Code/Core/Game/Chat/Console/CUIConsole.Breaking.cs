using System.Buffers;

namespace Velquor.Core;

// How a message is broken into lines that fit the window.
public abstract partial class CUIConsole
{
    private const int LeastUsefulWidth = 15;

    /// <summary>Adds a text's lines. It is broken after each line feed, and after the last blank that fits; a longer word is cut.</summary>
    public void AddLineBuffer(string? szString, uint color)
    {
        if (string.IsNullOrEmpty(szString))
            return;
        if (m_pChatOut?.m_pDFont is not { } font)
        {
            DebugUtils.__ASSERT(false, "no device context");
            return;
        }
        var text = WithoutControls(szString);
        var advances = ArrayPool<int>.Shared.Rent(text.Length);
        font.GetAdvances(text, advances);
        for (var start = 0; start < text.Length;)
        {
            var end = EndOfLine(text, start, advances);
            AddLine(new __ChatInfo(text[start] == '\n' ? "" : CppSubstr(text, start, end - start), color));
            start = end;
        }
        ArrayPool<int>.Shared.Return(advances);
    }

    /// <summary>At most that many characters from a place on.</summary>
    public static string CppSubstr(string s, int pos, int count) => pos >= s.Length ? "" : s.Substring(pos, Math.Min(count, s.Length - pos));

    /// <summary>2 at the first half of a surrogate pair, else 1.</summary>
    public static int CharStep25(string s, int i) => char.IsHighSurrogate(s[i]) && i + 1 < s.Length ? 2 : 1;

    /// <summary>The place after the line's last blank, or that of the overflow when it has none.</summary>
    public static int WordBreak25(string s, int lineStart, int overflowAt)
    {
        for (var i = overflowAt - 1; i > lineStart; i--)
        {
            if (s[i] == ' ')
                return i + 1;
        }
        return overflowAt;
    }

    /// <summary>The text with a blank for each control character but the line feed: no font has a picture for them.</summary>
    internal static string WithoutControls(string text)
    {
        if (!text.AsSpan().ContainsAnyInRange('\0', '\x1F') && !text.Contains('\x7F'))
            return text;
        return string.Create(text.Length, text, static (to, from) =>
        {
            for (var i = 0; i < to.Length; i++)
                to[i] = from[i] is (< ' ' and not '\n') or '\x7F' ? ' ' : from[i];
        });
    }

    protected virtual void AddLine(__ChatInfo line) => m_LineBuffer.Add(line);

    private int EndOfLine(string text, int start, ReadOnlySpan<int> advances)
    {
        var (room, width) = (m_rcChatOutRegion.right - m_rcChatOutRegion.left, 0);
        for (int i = start, step; i < text.Length; i += step)
        {
            if (text[i] == '\n')
                return i + 1;
            step = CharStep25(text, i);
            width += advances[i] + (step > 1 ? advances[i + 1] : 0);
            if (width <= room)
                continue;
            if (i > start)
                return WordBreak25(text, start, i);
            DebugUtils.__ASSERT(room > LeastUsefulWidth, "too narrow to print a single character");
            break;
        }
        return text.Length;
    }
}
