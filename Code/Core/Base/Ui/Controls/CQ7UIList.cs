/*
 * Ties the mouse, the scroll bar and the selection to the rows. The bar's position is the only
 * record of the top row, so UpdateChildRegions has to place the rows anew after it moves. A press
 * in MouseProc takes the capture and remembers its row, and the release there becomes a click only
 * on that same row. In a table, SetCurSel and the bar's message pass the row or the position on to
 * the other columns. Children that come from a layout or a copy count as bar and rows only after
 * LinkChildren25 has found them.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Rows of text, one of which is selected. A scroll-bar child scrolls them.</summary>
public partial class CQ7UIList : CQ7UIBase
{
    private const int None = -1;

    private CQ7UIScrollBar? _scroll;
    /// <summary>
    /// The row on which the captured press began; the release is compared with it.
    /// </summary>
    private int _pressed = None;
    /// <summary>
    /// The row of the last completed click, which decides whether a fast second one counts as
    /// double.
    /// </summary>
    private int _clicked = None;

    /// <summary>The selected row, -1 for none.</summary>
    public int m_iCurSel { get; private set; } = None;

    /// <summary>All columns of the table that the list is one of; none when it stands alone.</summary>
    public IReadOnlyList<CQ7UIList> Columns { get; private set; } = [];

    /// <summary>Whether the list shows its own scroll bar, as it does when it has more rows than fit: of a table only the last column.</summary>
    public bool HasBar => HasMore && (Columns.Count == 0 || Columns[^1] == this);

    /// <summary>Whether it has more rows than fit.</summary>
    internal bool HasMore => _rows.Count > FittingRows;

    public CQ7UIList()
    {
        m_eType = UiNodeType.List;
        m_eState = UI_STATE_LIST_ENABLE;
    }

    /// <summary>Makes lists the columns of a table: they scroll together, by the bar of the last one, and a row is selected in all of them.</summary>
    public static void Join(IReadOnlyList<CQ7UIList> columns)
    {
        foreach (var column in columns)
        {
            column.Columns = columns;
            // A hidden bar still holds its column's position, which ScrollTo sets; a column
            // without a bar stays at row 0.
            column._scroll?.SetVisible(column == columns[^1]);
            column.UpdateChildRegions();
        }
    }

    /// <summary>Selects a row; one that there isn't selects none.</summary>
    public void SetCurSel(int row)
    {
        Select(row);
        foreach (var column in Columns)
        {
            if (column != this)
                column.Select(row);
        }
    }

    public override void SetState(byte state)
    {
        base.SetState(state);
        // MouseProc refuses only new presses on a disabled list, so one already held has to be
        // ended here.
        if (state == UI_STATE_LIST_DISABLE && HasCapture)
            EndCapture25();
    }

    public override void SetRegion(_RECT region)
    {
        base.SetRegion(region);
        UpdateChildRegions();
    }

    public override void InitFromNative25(string? id, string? tooltip, _RECT region, uint style, int reserved, bool visible)
    {
        base.InitFromNative25(id, tooltip, region, style, reserved, visible);
        _nativeRows = true;
    }

    public override void LinkChildren25()
    {
        _scroll = null;
        _rows.Clear();
        // A new row goes in front, so the first one lies at the back.
        foreach (var child in m_Children.BackToFront)
        {
            if (child is CQ7UIScrollBar scroll)
                _scroll = scroll;
            else if (child is CQ7UIString row)
                _rows.Add(row);
        }
        // CopyFrom may have brought colours along already, so only rows still without one get the
        // list's colour.
        while (_colors.Count < _rows.Count)
            _colors.Add(_color);
        UpdateChildRegions();
    }

    public override void Release()
    {
        _rows.Clear();
        _colors.Clear();
        base.Release();
        _scroll = null;
        _face = CQ7UIString.DefaultFace;
        _height = CQ7UIString.DefaultHeight;
        _bold = false;
        _italic = false;
        _color = 0xFFFFFFFF;
        m_iCurSel = None;
        _pressed = None;
        _clicked = None;
        _nativeRows = false;
        _rowHeight = 0;
        Columns = [];
        m_eState = UI_STATE_LIST_ENABLE;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        // Only the list's own bar is handled here. The other columns follow through ScrollTo,
        // which does not pass the position on again.
        if (sender != _scroll || message != UIMSG_SCROLLBAR_POS)
            return base.ReceiveMessage(sender, message);
        UpdateChildRegions();
        foreach (var column in Columns)
        {
            if (column != this)
                column.ScrollTo(TopRow);
        }
        return true;
    }

    public override bool OnMouseWheelEvent(int delta)
    {
        if (_scroll == null)
            return false;
        _scroll.Step(WheelLines(delta));
        return true;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible)
            return UI_MOUSEPROC_NONE;
        var result = RegionBits(current, previous);
        var row = (result & UI_MOUSEPROC_INREGION) != 0 ? RowAt(current) : None;
        if (HasCapture)
        {
            if ((flags & UI_MOUSE_LBCLICKED) != 0)
            {
                GiveCaptureBack();
                // Moving to another row before the release cancels the click.
                if (row != None && row == _pressed)
                    Click(row, (flags & UI_MOUSE_LBDBLCLK) != 0);
            }
            return result | UI_MOUSEPROC_DONESOMETHING;
        }
        // Asked before the bar sees the event, which may end its capture; the frame of the release
        // then still counts as handled.
        var held = ChildOnTheWayTo(s_pMouseCapture25) != null;
        if (_scroll is { m_bVisible: true, NativeInputSkip25: false } && (_scroll.MouseProc(flags, current, previous) & UI_MOUSEPROC_DONESOMETHING) != 0 || held)
            return result | UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_CHILDDONESOMETHING;

        ShowTooltip(result);
        if (GetChildStrFromList(row) is { m_szToolTip.Length: > 0 } under)
            under.ShowTooltip(UI_MOUSEPROC_INREGION);
        // TakeCapture stands last because it changes state: it is tried only when a press on a row
        // of an enabled list is certain.
        if ((flags & UI_MOUSE_LBCLICK) == 0 || row == None || m_eState == UI_STATE_LIST_DISABLE || !TakeCapture())
            return result;
        _pressed = row;
        return result | UI_MOUSEPROC_DONESOMETHING;
    }

    internal override void CopyFrom(CQ7UIBase source)
    {
        base.CopyFrom(source);
        var list = (CQ7UIList)source;
        _face = list._face;
        _height = list._height;
        _bold = list._bold;
        _italic = list._italic;
        _color = list._color;
        m_iCurSel = list.m_iCurSel;
        // Appends, so the copy's colours must be empty before. The rows themselves are not taken
        // over here.
        _colors.AddRange(list._colors);
    }

    protected override void SetPayload(UifPayload payload)
    {
        if (payload is not UifFont font)
            return;
        _face = font.Face;
        _height = font.Height;
        _color = font.Color;
        (_bold, _italic) = ((font.Flags & 1) != 0, (font.Flags & 2) != 0);
    }

    private int TopRow => _scroll?.GetCurrentPos() ?? 0;

    private void Select(int row)
    {
        // As uint, -1 becomes 4294967295, so one comparison rejects negative rows and those past
        // the end.
        m_iCurSel = (uint)row < (uint)_rows.Count ? row : None;
        ColorRows();
        UiNative25.Sink?.ListChanged(this);
    }

    private void ScrollTo(int row)
    {
        _scroll?.SetCurrentPos(row);
        UpdateChildRegions();
    }

    private void UpdateScroll()
    {
        // With 12 rows of which 5 fit, the range is 0 to 7, and position 7 shows rows 7 to 11.
        _scroll?.SetRange(0, Math.Max(0, _rows.Count - FittingRows));
        _scroll?.SetPageSize(FittingRows);
    }

    private int RowAt(_POINT point)
    {
        // The point must lie inside the region. With top row 3, rows 18 high and a region of 100,
        // 5 rows fit: 40 below the top gives 3 + 2 = row 5, while 95 gives row 8, which is only
        // partly in the region and counts as none.
        var row = TopRow + (point.y - m_rcRegion.top) / RowHeight;
        return row < Math.Min(_rows.Count, TopRow + FittingRows) && (_scroll is not { m_bVisible: true } || !Contains(_scroll.m_rcRegion, point)) ? row : None;
    }

    private void Click(int row, bool isDouble)
    {
        // Two quick clicks on two rows are no double click.
        isDouble &= row == _clicked;
        _clicked = row;
        // Selects before notifying, so that the parent already finds the new row in m_iCurSel. A
        // single click on the selected row is reported too.
        SetCurSel(row);
        NotifyParent25(isDouble ? UIMSG_LIST_DBLCLK : UIMSG_LIST_SELCHANGE);
    }
}
