/*
 * Turns a laid out text into quads, one for each visible glyph. The outer Draw makes a layer for
 * the shadow, the outline and the letters, in this order since later quads lie over earlier ones.
 * Each layer walks the shown lines and characters, and each character finds its glyph in the
 * sheet. Places are reckoned in window pixels from the room's left edge and the line's base line,
 * and become canvas units only just before the quad is added.
 */
namespace Ombra;

internal sealed partial class TextRun
{
    // Larger letters are drawn enlarged; from the smaller size on, a shift of less than a pixel cannot be seen.
    private const float LargestGlyph = 250, Shifted = 32;

    // For turned texts: the shader leaves letters alone that stand so far away.
    private const float Unsnapped = -1e9f;

    /// <summary>Adds the letters: all shadows, then all outlines, then the letters themselves.</summary>
    internal void Draw(VertexBuilder into, in TextPen pen)
    {
        if (pen.Pixels * Size < 1)
            return;
        if (pen.Style is { } style)
        {
            var unit = Feel.OutlineScale * Size * pen.Pixels;
            if (style.ShadowColor.A > 0)
            {
                var offset = Vector2.Round(style.ShadowOffset * unit);
                Draw(into, pen, new Layer(style.ShadowColor, Eighths(style.ShadowGrow * unit), Eighths(style.ShadowSoft * unit)) { Offset = offset });
            }
            if (style is { OutlineWidth: > 0, OutlineColor.A: > 0 })
                Draw(into, pen, new Layer(style.OutlineColor, Eighths(style.OutlineWidth * unit), Hollow: true));
        }
        Draw(into, pen, new Layer(null));

        // In whole eighths of a pixel, as the glyph key takes integers: 1.3 pixels give 10. More
        // than 64 pixels count as 64.
        static int Eighths(float pixels) => (int)MathF.Round(Math.Clamp(pixels, 0, 64) * 8);
    }

    private void Draw(VertexBuilder into, in TextPen pen, in Layer layer)
    {
        for (var number = 0; number < Math.Min(lines.Count, pen.MaxLines); number++)
        {
            ref readonly var line = ref Lines[number];
            // MaxChars counts through the whole text without its tags, so on later lines the end
            // may lie before the start, and nothing is drawn.
            int end = Math.Min(line.End, pen.MaxChars), blanks = 0;
            for (var i = line.Start; i < end; i++)
            {
                ref readonly var c = ref text.Chars[i];
                if (c.Char is ' ' or '\t' or '\n')
                    blanks += c.Char == ' ' ? 1 : 0;
                else
                    Draw(into, pen, layer, line, c.Char, text.LookOf(c), line.X + text.Width(line.Start, i, Size) + blanks * line.Stretch);
            }
            // Dots wait until MaxChars has reached the line's end. They look like the last
            // character kept, or on an empty line like the one at its start.
            if (line.Dots && end == line.End)
                Draw(into, pen, layer, line, Dots, text.LookOf(text.Chars[Math.Max(line.Start, end - 1)]), line.X + text.Width(line.Start, end, Size));
        }
    }

    private void Draw(VertexBuilder into, in TextPen pen, in Layer layer, in TextLine line, char c, in TextLook look, float x)
    {
        float size = look.SizeAt(Size) * pen.Pixels, enlarged = Math.Max(1, size / LargestGlyph);
        x *= pen.Pixels;
        // Small letters stand on quarter pixels: x = 10.3 gives 41, which is pixel 10 and the
        // glyph drawn for a shift of one quarter. Larger ones give 40, so one glyph serves each
        // place.
        var quarters = size < Shifted ? (int)MathF.Round(x * 4) : (int)MathF.Round(x) * 4;
        var key = new GlyphKey(text.Form.Font, c, look.Bits, (int)MathF.Round(size / enlarged / Feel.GlyphSizeStep), quarters & 3,
            (int)(layer.Grow / enlarged), (int)(layer.Soft / enlarged), layer.Hollow);
        var glyph = GlyphSheet.Find(key);
        if (glyph.Place.Width == 0)
            return;

        // In pixels from the left edge of the room and from the base line.
        var place = RectF.From(
            new Vector2(quarters >> 2, 0) + new Vector2(glyph.Left, glyph.Bottom) * enlarged + layer.Offset, ((RectF)glyph.Place).Size * enlarged);
        // The height is negative so that the picture runs along with y pointing up; Cut relies on
        // this when it scales both alike.
        var picture = new RectF(glyph.Place.X, glyph.Place.Y + glyph.Place.Height, glyph.Place.Width, -glyph.Place.Height);
        if ((spec.Cut & TextCut.Edge) != 0 && !Cut(ref place, ref picture, line.Baseline, pen.Pixels))
            return;

        float sheet = GlyphSheet.Texture.Width;
        var unit = new Vector2(1, pen.Down ? -1 : 1) / pen.Pixels;
        var from = place.Min * unit;
        var extent = place.Size * unit;
        // Alpha is 1 here because the pen's alpha is multiplied in below, for each layer.
        var color = layer.Color ?? (look.Color is { } own ? own : pen.Color with { A = 1 });
        into.Quad(
            RectF.From(pen.Corner + new Vector2(0, line.Baseline * pen.Pixels) * unit + from, extent),
            (Color32)(color with { A = color.A * pen.Color.A }),
            new RectF(picture.X / sheet, picture.Y / sheet, picture.Width / sheet, picture.Height / sheet),
            pen.Upright > 0 ? RectF.From(from * pen.Upright, extent * pen.Upright) : new RectF(Unsnapped, Unsnapped, 0, 0));
    }

    // Leaves what lies inside the room; false when that is nothing.
    private bool Cut(ref RectF place, ref RectF picture, float baseline, float pixels)
    {
        // The room's top is 0 and base lines lie below it: with a height of 100, a base line at
        // -30 and 2 pixels a unit, y may run from -140 to 60.
        var min = Vector2.Max(place.Min, new Vector2(0, (-spec.Room.Y - baseline) * pixels));
        var max = Vector2.Min(place.Max, new Vector2(spec.Room.X * pixels, -baseline * pixels));
        if (min.X >= max.X || min.Y >= max.Y)
            return false;
        var scale = picture.Size / place.Size;
        picture = RectF.From(picture.Min + (min - place.Min) * scale, (max - min) * scale);
        place = RectF.From(min, max - min);
        return true;
    }

    /// <summary>One of the pictures that lie over each other; without a colour it has the text's.</summary>
    private readonly record struct Layer(Color? Color, int Grow = 0, int Soft = 0, bool Hollow = false)
    {
        internal Vector2 Offset { get; init; }
    }
}
