using System.Buffers;
using System.Globalization;

namespace Velquor.Core;

// The measuring of texts, in pixels of the game's screen.
public sealed partial class CDFont
{
    private const int LargestPercent = 1000;

    private static readonly SearchValues<char> s_hexDigits = SearchValues.Create("0123456789ABCDEFabcdef");

    /// <summary>The height of a line, at least 1.</summary>
    public int LineHeight
    {
        get
        {
            if (m_hFont == null)
                return Math.Max(1, -GetFontHeightInLogicalUnit());
            MakeHandle();
            EnsureGlyphs(m_hFont, []);
            return Math.Max(1, (int)MathF.Round(InGame(m_hFont.Atlas!.LineHeight)));
        }
    }

    /// <summary>Lays a text out, or clears it when empty. 0, or a failure code while the font has no device objects.</summary>
    public int SetText(string? text, uint flags = 0)
    {
        if (string.IsNullOrEmpty(text))
        {
            Clear();
            return 0;
        }
        if (m_hFont == null)
            return E_FAIL;
        m_Size = Lay(text, m_bTags25, [], out var visible);
        m_iPrimitiveCount = 2 * visible;
        m_szText25 = text;
        m_bTextSet25 = true;
        m_dwLayoutFlags = flags;
        return 0;
    }

    /// <summary>The size that a text would have, nothing without device objects; <paramref name="tags"/> as <see cref="m_bTags25"/>.</summary>
    public _SIZE Measure(ReadOnlySpan<char> text, bool tags = false) => Lay(text, tags, [], out _);

    /// <summary>How much each character adds to the width of its line: 0 for line feeds and tags.</summary>
    public void GetAdvances(ReadOnlySpan<char> text, Span<int> advances, bool tags = false)
    {
        advances[..text.Length].Clear();
        Lay(text, tags, advances, out _);
    }

    /// <summary>
    /// The length of the tag that a text begins with, 0 for none: b, color=#RRGGBB, size=N% and their closing forms, in
    /// angle brackets. A size goes to <paramref name="scale"/>.
    /// </summary>
    internal static int TagLength(ReadOnlySpan<char> text, ref float scale)
    {
        if (text.IsEmpty || text[0] != '<')
            return 0;
        var end = text.IndexOf('>');
        if (end < 0)
            return 0;
        var tag = text[1..end];
        if (tag is "/size")
            scale = 1;
        else if (tag.StartsWith("size=") && tag[^1] == '%')
        {
            if (!int.TryParse(tag[5..^1], NumberStyles.None, CultureInfo.InvariantCulture, out var percent) || percent is 0 or > LargestPercent)
                return 0;
            scale = percent / 100f;
        }
        else if (tag is not ("b" or "/b" or "/color") && !(tag.StartsWith("color=#") && tag.Length == 13 && !tag[7..].ContainsAnyExcept(s_hexDigits)))
        {
            return 0;
        }
        return end + 1;
    }

    private void Clear()
    {
        m_szText25 = "";
        m_bTextSet25 = false;
        m_Size = default;
        m_iPrimitiveCount = 0;
    }

    private _SIZE Lay(ReadOnlySpan<char> text, bool tags, Span<int> advances, out int visible)
    {
        visible = 0;
        if (m_hFont == null || text.IsEmpty)
            return default;
        MakeHandle();
        EnsureGlyphs(m_hFont, text);

        var atlas = m_hFont.Atlas!;
        var rest = text;
        var scale = 1f;
        float height = 0, tallest = 0, x = 0;
        var width = 0;
        while (!rest.IsEmpty)
        {
            if (tags && TagLength(rest, ref scale) is > 0 and var tag)
            {
                rest = rest[tag..];
                continue;
            }
            tallest = Math.Max(tallest, scale);
            var at = text.Length - rest.Length;
            var key = TakeKey(ref rest);
            if (key == '\n')
            {
                height += atlas.LineHeight * tallest;
                (tallest, x) = (0, 0);
                continue;
            }
            if (key == '\r')
                continue;

            // A character that the font lacks still takes room.
            var advance = atlas.Glyphs.TryGetValue(key, out var glyph) ? glyph.advance : m_hFont.PixelHeight / 2;
            var left = Room(x);
            x += advance * scale;
            var right = Room(x);
            if (!advances.IsEmpty)
                advances[at] = right - left;
            width = Math.Max(width, right);
            if (key != ' ')
                visible++;
        }
        height += atlas.LineHeight * (tallest > 0 ? tallest : scale);
        return new _SIZE(width, Math.Max(1, (int)MathF.Round(InGame(height))));
    }

    // Pixels of the atlas, which may have been made a little larger or smaller, as pixels of the game's screen.
    private float InGame(float pixels) => pixels * -GetFontHeightInLogicalUnit() / m_hFont!.PixelHeight;

    // How wide a text has to be allowed to be.
    private int Room(float pixels) => (int)MathF.Ceiling(InGame(pixels) - 0.001f);
}
