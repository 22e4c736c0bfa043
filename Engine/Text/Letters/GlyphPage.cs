namespace Ombra;

/// <summary>A part of the sheet, filled with rows of glyphs of about the same height.</summary>
internal sealed class GlyphPage(int x, int y, int size)
{
    private readonly List<Row> rows = [];
    private int top;

    internal bool Empty => rows.Count == 0;

    internal void Clear()
    {
        rows.Clear();
        top = 0;
    }

    /// <summary>Finds a place; false when the page has none left.</summary>
    internal bool TryPlace(int width, int height, out RectI place)
    {
        place = default;
        var row = 0;
        while (row < rows.Count && !(height <= rows[row].Height && height > rows[row].Height * 3 / 4 && rows[row].End + width <= size))
            row++;
        if (row == rows.Count)
        {
            if (top + height > size || width > size)
                return false;
            rows.Add(new Row(top, height, 0));
            top += height;
        }
        place = new RectI(x + rows[row].End, y + rows[row].Top, width, height);
        rows[row] = rows[row] with { End = rows[row].End + width };
        return true;
    }

    private readonly record struct Row(int Top, int Height, int End);
}
