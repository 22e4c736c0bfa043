/*
 * Measures and writes single lines of text for pictures, in one of two ways that hold for the
 * whole run. If the font file lies beside the program, Skia measures and draws the text as it is;
 * otherwise the text becomes plain capitals, drawn from a table of strokes. Measure and Write must
 * choose the same way and use the same sizes, or a text that is centred by its measured width
 * would sit wrong. Callers should ask CanWrite first, because the strokes have no fallback for a
 * letter that is not in the table.
 */
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>
/// Writes in pictures with the letters of the other windows. A build without their font has capitals of strokes, for a system's fonts would
/// look different on each machine.
/// </summary>
internal static class SheetLetters
{
    // Letters are this high and stand this far apart.
    private const float Height = 10, Gap = 2.6f, Space = 3.4f, Thickness = 1.55f;

    // Small letters are lower than the capitals, by which a text's height counts, so they are written larger.
    private const float Larger = 1.55f;

    /// <summary>
    /// Null if the file is missing, which switches Measure, Write and Face to the strokes.
    /// </summary>
    private static readonly SKTypeface? s_face = Open(Path.Combine(AppContext.BaseDirectory, "fonts", "Lato-Bold.ttf"));

    /// <summary>
    /// Each letter has its width and an SVG path in units where the top is 0 and the baseline 10.
    /// The width excludes the gap to the next letter. Keys must be capitals, digits or signs as
    /// Capitals returns them, since a small letter is never looked up.
    /// </summary>
    private static readonly Dictionary<char, (float Width, string Strokes)> s_all = new()
    {
        ['A'] = (7.2f, "M0 10L3.6 0L7.2 10M1.2 6.8L6 6.8"),
        ['B'] = (5.8f, "M0 0L0 10L3.2 10Q5.8 10 5.8 7.3Q5.8 4.7 3.2 4.7L0 4.7M3 4.7Q5.2 4.5 5.2 2.3Q5.2 0 3 0L0 0"),
        ['C'] = (6.4f, "M6.4 1.8Q5.4 0 3.6 0Q0 0 0 5Q0 10 3.6 10Q5.4 10 6.4 8.2"),
        ['D'] = (6.6f, "M0 0L0 10L2.4 10Q6.6 10 6.6 5Q6.6 0 2.4 0Z"),
        ['E'] = (5, "M5 0L0 0L0 10L5 10M0 4.8L4.2 4.8"),
        ['F'] = (5, "M5 0L0 0L0 10M0 4.8L4.2 4.8"),
        ['G'] = (6.8f, "M6.6 1.8Q5.4 0 3.6 0Q0 0 0 5Q0 10 3.6 10Q5.8 10 6.8 8.4L6.8 5.4L4.2 5.4"),
        ['H'] = (6.4f, "M0 0L0 10M6.4 0L6.4 10M0 4.8L6.4 4.8"),
        ['I'] = (0.1f, "M0 0L0 10"),
        ['J'] = (4, "M4 0L4 7.2Q4 10 1.9 10Q.4 10 0 8.6"),
        ['K'] = (6, "M0 0L0 10M5.8 0L0 5.8M2.1 3.9L6 10"),
        ['L'] = (4.8f, "M0 0L0 10L4.8 10"),
        ['M'] = (8, "M0 10L0 0L4 6.6L8 0L8 10"),
        ['N'] = (6.6f, "M0 10L0 0L6.6 10L6.6 0"),
        ['O'] = (7.6f, "M3.8 0Q0 0 0 5Q0 10 3.8 10Q7.6 10 7.6 5Q7.6 0 3.8 0Z"),
        ['P'] = (5.8f, "M0 10L0 0L3.1 0Q5.8 0 5.8 2.8Q5.8 5.6 3.1 5.6L0 5.6"),
        ['Q'] = (7.6f, "M3.8 0Q0 0 0 5Q0 10 3.8 10Q7.6 10 7.6 5Q7.6 0 3.8 0ZM4.6 7.2L7.4 10.8"),
        ['R'] = (6, "M0 10L0 0L3.1 0Q5.8 0 5.8 2.6Q5.8 5.2 3.1 5.2L0 5.2M3 5.2L6 10"),
        ['S'] = (5.6f, "M5.3 1.6Q4.4 0 2.8 0Q.3 0 .3 2.5Q.3 4.4 2.8 4.9Q5.6 5.5 5.6 7.5Q5.6 10 2.8 10Q.9 10 0 8.2"),
        ['T'] = (6.4f, "M0 0L6.4 0M3.2 0L3.2 10"),
        ['U'] = (6.4f, "M0 0L0 6.6Q0 10 3.2 10Q6.4 10 6.4 6.6L6.4 0"),
        ['V'] = (7, "M0 0L3.5 10L7 0"),
        ['W'] = (9.8f, "M0 0L2.4 10L4.9 1.8L7.4 10L9.8 0"),
        ['X'] = (6.4f, "M0 0L6.4 10M6.4 0L0 10"),
        ['Y'] = (6.6f, "M0 0L3.3 5L6.6 0M3.3 5L3.3 10"),
        ['Z'] = (6, "M0 0L6 0L0 10L6 10"),
        ['1'] = (2.6f, "M0 2L2.6 0L2.6 10"),
        ['2'] = (5.4f, "M.2 2.2Q.6 0 2.7 0Q5.2 0 5.2 2.6Q5.2 4.4 3 6.6L0 10L5.4 10"),
        ['3'] = (5.2f, "M.2 1.4Q1 0 2.6 0Q5 0 5 2.4Q5 4.7 2.4 4.8Q5.2 5 5.2 7.4Q5.2 10 2.6 10Q.9 10 0 8.5"),
        ['4'] = (6, "M4.4 10L4.4 0L0 7L6 7"),
        ['5'] = (5.2f, "M4.8 0L.8 0L.4 4.6Q1.4 3.9 2.6 3.9Q5.2 3.9 5.2 6.9Q5.2 10 2.4 10Q.8 10 0 8.7"),
        ['-'] = (3.6f, "M0 5.4L3.6 5.4"),
        ['.'] = (0.1f, "M0 9.9L0 10"),
        [':'] = (0.1f, "M0 3.4L0 3.5M0 9.4L0 9.5"),
    };

    /// <summary>What the letters are, for a cache of pictures.</summary>
    public static string Face => s_face?.FamilyName ?? "strokes";

    /// <summary>How wide a text is.</summary>
    public static float Measure(string text, float height)
    {
        // The font size must be the same as in Write: a height of 10 gives a size of 15.5.
        if (s_face != null)
        {
            using var font = new SKFont(s_face, height * Larger);
            return font.MeasureText(text);
        }
        text = Capitals(text);
        // A space counts as a letter with a gap on both sides, and there is no gap after the last
        // letter. "A B" at height 20 is (7.2 + 3.4 + 5.8 + 2 × 2.6) × 20 / 10 = 43.2 wide. Without
        // the case for an empty text, its width would be a negative gap.
        return text.Length == 0 ? 0 : (text.Sum(letter => letter == ' ' ? Space : s_all[letter].Width) + Gap * (text.Length - 1)) * height / Height;
    }

    /// <summary>
    /// Asks the table of strokes even when the font is there, so a text is accepted or refused
    /// alike on every machine. Capitals replaces the dotless i itself, because normalising does not
    /// split it and the invariant upper case leaves it as it is: "ışık" is looked up as "ISIK". An
    /// empty text passes.
    /// </summary>
    public static bool CanWrite(string text) => Capitals(text).All(letter => letter == ' ' || s_all.ContainsKey(letter));

    /// <summary>Writes a text with its upper left corner at a point.</summary>
    public static void Write(SKCanvas canvas, string text, float x, float y, float height, SKColor color)
    {
        // Only the strokes need capitals; the font gets the text with its own case and marks.
        if (s_face == null)
        {
            WriteStrokes(canvas, Capitals(text), x, y, height, color);
            return;
        }
        using var font = new SKFont(s_face, height * Larger) { Edging = SKFontEdging.Antialias, Subpixel = true };
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        // DrawText wants the baseline, which is placed so that the capitals are centred in the
        // height: with a height of 10 and capitals 11 high it lies at y + 10.5. It is rounded to a
        // whole pixel to keep the horizontal edges sharp, while x may stay between pixels.
        canvas.DrawText(text, x, MathF.Round(y + (height + font.Metrics.CapHeight) / 2), SKTextAlign.Left, font, paint);
    }

    // Without the marks of Turkish letters, for which there are no strokes.
    private static string Capitals(string text) =>
        string.Concat(text.Replace('ı', 'i').Normalize(NormalizationForm.FormD)
            .Where(letter => char.GetUnicodeCategory(letter) != UnicodeCategory.NonSpacingMark)).ToUpperInvariant();

    private static SKTypeface? Open(string file) => File.Exists(file) ? SKTypeface.FromFile(file) : null;

    /// <summary>
    /// Needs a text that has been through Capitals, with only letters of the table, or the lookup
    /// throws.
    /// </summary>
    private static void WriteStrokes(SKCanvas canvas, string text, float x, float y, float height, SKColor color)
    {
        var scale = height / Height;
        // The thickness is in the table's units and grows with the canvas's scale: at height 20
        // the lines are 3.1 thick.
        using var pen = Brush.Line(color, Thickness);
        using var before = new SKAutoCanvasRestore(canvas);
        // Moved before scaling, so that x and y remain in the caller's units.
        canvas.Translate(x, y);
        canvas.Scale(scale);
        foreach (var letter in text)
        {
            if (letter == ' ')
            {
                // Must advance just as Measure counts, here and after each letter. The gap after
                // the last letter draws nothing, and Measure leaves it out.
                canvas.Translate(Space + Gap, 0);
                continue;
            }
            var (width, strokes) = s_all[letter];
            using var path = SKPath.ParseSvgPathData(strokes);
            canvas.DrawPath(path, pen);
            canvas.Translate(width + Gap, 0);
        }
    }
}
