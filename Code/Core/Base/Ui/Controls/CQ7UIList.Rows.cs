using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <remarks>The rows: their texts, colours and places.</remarks>
public partial class CQ7UIList
{
    private const int RowGap = 2;
    private const int RowMargin = 6;

    private readonly List<CQ7UIString> _rows = [];
    private readonly List<uint> _colors = [];
    private string _face = CQ7UIString.DefaultFace;
    private int _height = CQ7UIString.DefaultHeight;
    private bool _bold, _italic;
    private uint _color = 0xFFFFFFFF;
    // The engine draws the rows of a list that comes from it, and marks the selected one itself.
    private bool _nativeRows;
    // 0: as high as the font wants them.
    private int _rowHeight;

    /// <summary>The strings of the rows, top first.</summary>
    public IReadOnlyList<CQ7UIString> m_ListString => _rows;

    /// <summary>Adds a row at the end and returns its number.</summary>
    public int AddString(string? text)
    {
        var row = new CQ7UIString();
        row.SetStyle(UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNVCENTER);
        row.SetFont(_face, _height, _bold, _italic);
        row.SetStringNative25(text);
        _rows.Add(row);
        _colors.Add(_color);
        AddChild(row);
        UpdateScroll();
        PlaceRow(_rows.Count - 1);
        ColorRow(_rows.Count - 1);
        UiNative25.Sink?.ListChanged(this);
        return _rows.Count - 1;
    }

    /// <summary>Replaces a row's text; a row that there isn't is ignored.</summary>
    public void SetString(int row, string? text)
    {
        if (GetChildStrFromList(row) is not { } control)
            return;
        control.SetString(text);
        UiNative25.Sink?.ListChanged(this);
    }

    /// <summary>Gives a row's text; false, and "", for a row that there isn't.</summary>
    public bool GetString(int row, out string text)
    {
        var control = GetChildStrFromList(row);
        text = control?.m_szString ?? "";
        return control != null;
    }

    public int GetCount() => _rows.Count;

    /// <summary>The string of a row, whose tooltip shows while the pointer is on it; null for a row that there isn't.</summary>
    public CQ7UIString? GetChildStrFromList(int row) => (uint)row < (uint)_rows.Count ? _rows[row] : null;

    /// <summary>Replaces all rows. None is selected until the player clicks one.</summary>
    public void Fill(IEnumerable<string?> rows)
    {
        ResetContent();
        foreach (var row in rows)
            AddString(row);
        SetCurSel(None);
    }

    /// <summary>Removes all rows; the selection goes to row 0, for the rows to come.</summary>
    public void ResetContent()
    {
        foreach (var row in _rows)
            row.Dispose();
        _rows.Clear();
        _colors.Clear();
        m_iCurSel = 0;
        _scroll?.SetCurrentPos(0);
        UpdateChildRegions();
    }

    /// <summary>Colours one row.</summary>
    public void SetFontColor(int row, uint color)
    {
        if ((uint)row >= (uint)_rows.Count)
            return;
        _colors[row] = color;
        ColorRows();
    }

    /// <summary>Colours all rows, also those added later.</summary>
    public void SetFontColor(uint color)
    {
        _color = color;
        for (var row = 0; row < _colors.Count; row++)
            _colors[row] = color;
        ColorRows();
    }

    /// <summary>Sets the font of all rows as the engine's list has it.</summary>
    public void SetFontNative25(int height, uint color, bool bold, bool italic)
    {
        _height = height;
        _bold = bold;
        _italic = italic;
        foreach (var row in _rows)
            row.SetFont(_face, _height, _bold, _italic);
        SetFontColor(color);
        UpdateChildRegions();
    }

    /// <summary>Makes the rows as high as the engine draws them, so that a click there and here is on the same one.</summary>
    public void SetRowHeightNative25(int height)
    {
        if (_rowHeight == height)
            return;
        _rowHeight = height;
        UpdateChildRegions();
    }

    /// <summary>Puts the rows that show below each other and hides the others.</summary>
    public void UpdateChildRegions()
    {
        UpdateScroll();
        for (var row = 0; row < _rows.Count; row++)
            PlaceRow(row);
        ColorRows();
        UiNative25.Sink?.ListChanged(this);
    }

    private int RowHeight => _rowHeight > 0 ? _rowHeight : _rows.Count > 0 && _rows[0].m_pDFont is { } font ? font.LineHeight + RowGap : _height + RowGap;

    private int FittingRows => Math.Max(1, GetHeight() / RowHeight);

    private void PlaceRow(int row)
    {
        int height = RowHeight, top = TopRow;
        var y = m_rcRegion.top + (row - top) * height;
        var right = Math.Min(m_rcRegion.right, _scroll?.m_rcRegion.left ?? m_rcRegion.right); // also while the bar is not needed
        _rows[row].SetRegion(new _RECT(m_rcRegion.left + RowMargin, y, right - RowMargin, y + height));
        _rows[row].SetVisibleWithNoSound(row >= top && row < top + FittingRows);
    }

    private void ColorRows()
    {
        for (var row = 0; row < _rows.Count; row++)
            ColorRow(row);
    }

    private void ColorRow(int row)
    {
        var color = row == m_iCurSel && !_nativeRows ? Highlighted(_colors[row]) : _colors[row];
        if (_rows[row].m_Color != color)
            _rows[row].SetColor(color);
    }

    // As the engine's lists: red and green 0.3 brighter, blue 0.3.
    private static uint Highlighted(uint color)
    {
        const uint step = 77; // 0.3 of 255
        var red = Math.Min(255, (color >> 16 & 255) + step);
        var green = Math.Min(255, (color >> 8 & 255) + step);
        return (color & 0xFF000000) | red << 16 | green << 8 | step;
    }
}
