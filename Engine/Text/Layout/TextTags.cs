/*
 * Turns rich text tags into the look of the characters after them. A caller hands Read the rest of
 * its text: a result above 0 is the length of a tag that was taken in, and 0 means plain text.
 * Take keeps counters for bold and italic and stacks for colors and sizes, of which Look reports
 * the present state. That state lasts until Clear, so a new text has to start with it.
 */
using System.Globalization;

namespace Ombra;

/// <summary>Reads the tags of a rich text: b, i, color=#RRGGBB[AA], size=N% and size=N, with their closing forms. Everything else is text.</summary>
internal sealed class TextTags
{
    private const int Longest = 20;
    private const float Largest = 1000;

    private readonly List<Color32> colors = [];
    private readonly List<Vector2> scales = [];
    private int bold, italic;

    /// <summary>What the tags that are open make of a text.</summary>
    internal TextLook Look(FontBits own) => new(
        own | (bold > 0 ? FontBits.Bold : 0) | (italic > 0 ? FontBits.Italic : 0),
        scales.Count > 0 ? scales[^1] : Vector2.UnitX,
        colors.Count > 0 ? colors[^1] : null);

    internal void Clear()
    {
        bold = italic = 0;
        colors.Clear();
        scales.Clear();
    }

    /// <summary>Reads the tag with which a text begins, and gives its length; 0 = it begins with none.</summary>
    internal int Read(ReadOnlySpan<char> text)
    {
        // The '>' must be among the first 20 characters. An empty text gives -1, so text[0] is not
        // read then; "<b>" gives end 2 and length 3.
        var end = text[..Math.Min(text.Length, Longest)].IndexOf('>');
        return end > 0 && text[0] == '<' && Take(text[1..end]) ? end + 1 : 0;
    }

    private bool Take(ReadOnlySpan<char> tag)
    {
        switch (tag)
        {
            case "b": bold++; return true;
            case "/b": bold = Math.Max(0, bold - 1); return true;
            case "i": italic++; return true;
            case "/i": italic = Math.Max(0, italic - 1); return true;
            case "/color": return Close(colors);
            case "/size": return Close(scales);
        }
        if (tag.StartsWith("color=#") && TryColor(tag[7..], out var color))
            colors.Add(color);
        else if (tag.StartsWith("size=") && TryScale(tag[5..], out var scale))
            scales.Add(scale);
        else
            return false;
        return true;
    }

    private static bool Close<T>(List<T> open)
    {
        // With nothing open the closing form still counts as a tag, so it is not taken for text.
        if (open.Count > 0)
            open.RemoveAt(open.Count - 1);
        return true;
    }

    private static bool TryColor(ReadOnlySpan<char> text, out Color32 color)
    {
        color = default;
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;
        // Six digits get full alpha: FF8000 becomes FF8000FF.
        if (text.Length == 6)
            value = value << 8 | 255;
        color = new Color32((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    private static bool TryScale(ReadOnlySpan<char> text, out Vector2 scale)
    {
        var share = text.EndsWith("%");
        if (share)
            text = text[..^1];
        var ok = float.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var value) && value is > 0 and <= Largest;
        // A share goes into X, a fixed size into Y: "50%" gives (0.5, 0), "24" gives (0, 24).
        scale = share ? new Vector2(value / 100, 0) : new Vector2(0, value);
        return ok;
    }
}
