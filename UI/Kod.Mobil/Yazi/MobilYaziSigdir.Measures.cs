using System.Numerics;

namespace Velquor.UI.Mobil;

// What the fitter measures and asks of a text.
public sealed partial class MobilYaziSigdir
{
    // A width that nobody will ever need more than.
    private const float Endless = 99999;

    private const TextAlign Rows = TextAlign.Top | TextAlign.Middle | TextAlign.Bottom | TextAlign.Baseline | TextAlign.Midline | TextAlign.Capline;
    private const TextAlign Columns = TextAlign.Left | TextAlign.Center | TextAlign.Right | TextAlign.Justified;

    /// <summary>The middle of the lines in place of the middle of the ink, which jumps with the letters. In English: "middle".</summary>
    public static TextAlign Orta(TextAlign align) => (align & TextAlign.Midline) != 0 ? align & ~Rows | TextAlign.Middle : align;

    /// <summary>The same column, but at the top. In English: "aligned at the top".</summary>
    public static TextAlign UstHiza(TextAlign align) => (align & Columns) != 0 ? align & ~Rows | TextAlign.Top : align;

    // What a text may be too wide. One that is cut loses its end as soon as it is.
    // In English: "allowance".
    private static float Pay(GuiText text) => Cuts(text) ? 0 : 1;

    private static bool Cuts(GuiText text) => text.Overflow is TextOverflow.Ellipsis or TextOverflow.Truncate;

    // In English: "size".
    private static void Boy(GuiText text, float size)
    {
        if (Math.Abs(text.Size - size) > 0.01f)
            text.Size = size;
    }

    // The width of the text in one line, without its margins. In English: "inner width".
    private static float IcEn(GuiText text) => text.Preferred(text.Text, Endless, Endless).X - Math.Max(0, text.Margins.X) - Math.Max(0, text.Margins.Z);

    // Its height in a width. In English: "inner height".
    private static float IcYuk(GuiText text, float width) => text.Preferred(text.Text, width, Endless).Y - Math.Max(0, text.Margins.Y) - Math.Max(0, text.Margins.W);

    // In English: "height of a line".
    private static float SatirBoyu(GuiText text, float size)
    {
        var font = text.Font;
        var height = (font.Ascent - font.Descent) * size / (font.PointSize > 0 ? font.PointSize : 1);
        return height > 1 ? height : size * 1.3f;
    }

    // The width of the widest word at a size, without laying the text out.
    private static float EnUzunSozcuk(GuiText text, float size)
    {
        var font = text.Font;
        var unit = size / Math.Max(1, font.PointSize) * (font.Scale > 0 ? font.Scale : 1);
        var letters = text.Text.AsSpan();
        float widest = 0, word = 0;
        for (var i = 0; i < letters.Length; i++)
        {
            if (letters[i] == '<' && text.Rich && letters[i..].IndexOf('>') is > 0 and var end)
            {
                i += end;
                continue;
            }
            if (letters[i] == '\\' && text.ControlCodes && letters[(i + 1)..] is ['n' or 'r' or 't', ..])
            {
                i++;
                word = 0;
                continue;
            }
            word = char.IsWhiteSpace(letters[i]) ? 0 : word + unit * Ilerleme(font, letters[i]);
            widest = Math.Max(widest, word);
        }
        return widest * ((text.Bits & FontBits.Bold) != 0 ? 1.06f : 1) + 1;
    }

    // How far the next letter stands. In English: "advance".
    private static float Ilerleme(FontFace font, char letter)
    {
        if (font.TryAdvance(letter, out var advance, out var scale))
            return advance * scale;
        foreach (var other in font.Fallbacks)
        {
            if (other.TryAdvance(letter, out advance, out scale))
                return advance * scale * font.PointSize / Math.Max(1, other.PointSize);
        }
        return 0.55f * font.PointSize;
    }

    private static bool HasLines(GuiText text) => text.Text.Contains('\n') || text.ControlCodes && text.Text.Contains("\\n", StringComparison.Ordinal);

    // Whether the text is what a button says, and not one beside it. In English: "button's text".
    private static bool DugmeYazisi(GuiText text)
    {
        if (text.Entity.Up<GuiSelectable>() is not { Entity.Rect: { } button })
            return false;
        var own = text.Entity.Rect!.Rect;
        var toButton = text.Entity.ToWorld * button.Entity.ToLocal;
        var middle = Vector3.Transform(new Vector3(own.Center, 0), toButton);
        return button.Rect.Contains(new Vector2(middle.X, middle.Y));
    }

    // In English: "heading".
    private static bool Baslik(GuiText text)
    {
        var name = text.Entity.Name;
        return IsHead(name) || IsHead(text.Entity.Parent?.Name ?? "") || name.Contains("baslik", StringComparison.Ordinal) || name.Contains("title", StringComparison.Ordinal);

        static bool IsHead(string name) => name.StartsWith("h2", StringComparison.Ordinal) || name.StartsWith("h3", StringComparison.Ordinal);
    }

    // Whether somebody would read the text to its end. In English: "sentence".
    private static bool Cumle(string text)
    {
        if (text.Length is <= 27 or > 39)
            return text.Length > 39;
        var words = 0;
        var isCounted = false;
        foreach (var letter in text)
        {
            if (char.IsWhiteSpace(letter))
                isCounted = false;
            if (isCounted || !char.IsLetter(letter))
                continue;
            isCounted = true;
            words++;
        }
        return words > 4;
    }
}
