/*
 * Runs the warp list in the layout that has a fixed set of text rows, over which a longer list of
 * destinations scrolls. Prepare25 finds the rows and decides through m_bRows25 whether this layout
 * is in use; without it the methods here change nothing on screen or pass the event on. Keys and
 * clicks go through Select25, the wheel and the scroll bar through SetWarpTop25, and both end in
 * Fill25, which draws everything from m_iSel25 and m_iTop25. Tick then sees a changed selection
 * and renews the fee and status.
 */
using System.Globalization;
using static Velquor.Core.DInput;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The newer layout: texts as rows, a picture behind the chosen one, and a scroll bar.
public sealed partial class CUIWarp
{
    private const int NoSelection = -1, RowsPerNotch = 3;

    private readonly List<CQ7UIString> m_Rows25 = [];
    private bool m_bRows25;
    private CQ7UIBase? m_pSelect25;
    private CQ7UIScrollBar? m_pScroll25;
    /// <summary>
    /// Both count in the whole list, not in rows: m_iTop25 is the destination in the first row, so
    /// the chosen one stands in row m_iSel25 - m_iTop25.
    /// </summary>
    private int m_iSel25 = NoSelection, m_iTop25;

    public int WarpRowCount25 => m_bRows25 ? m_Rows25.Count : 0;

    public int WarpTop25 => m_iTop25;

    public int WarpSel25 => m_iSel25;

    /// <summary>
    /// With 30 destinations and 12 rows the last top is 18; when all of them fit it is 0, and
    /// nothing scrolls.
    /// </summary>
    public int WarpMaxTop25 => m_bRows25 ? Math.Max(0, WarpCount25 - m_Rows25.Count) : 0;

    public void ScrollWarp25(int iRows) => SetWarpTop25(m_iTop25 + iRows);

    public void SetWarpTop25(int iTop)
    {
        if (!m_bRows25)
            return;
        // May be out of range here, as after scrolling up from the top; Fill25 brings it back
        // within the limits.
        m_iTop25 = iTop;
        Fill25();
    }

    /// <summary>Chooses a destination and scrolls it into view; an index outside the list chooses none.</summary>
    public void Select25(int iSel)
    {
        if (!m_bRows25)
            return;
        var chosen = MobilHedef25(iSel);
        m_iSel25 = chosen == null ? NoSelection : iSel;
        // Scrolls no farther than needed. With 10 rows and top 0, choosing 12 clamps 0 to 3..12
        // and gives top 3, with the choice in the last row; with top 5, choosing 2 gives top 2.
        SetWarpTop25(chosen == null ? m_iTop25 : Math.Clamp(m_iTop25, iSel - m_Rows25.Count + 1, iSel));
        m_pText_Agreement?.SetString(Q7Lang.Ui(chosen?.szAgreement));
    }

    public void Fill25()
    {
        if (!m_bRows25)
            return;
        m_iTop25 = Math.Clamp(m_iTop25, 0, WarpMaxTop25);
        for (var row = 0; row < m_Rows25.Count; row++)
        {
            var destination = MobilHedef25(m_iTop25 + row);
            m_Rows25[row].SetString(Q7Lang.Ui(destination?.szName));
            m_Rows25[row].SetVisible(destination != null);
        }
        m_pScroll25?.SetRange(0, WarpMaxTop25);
        m_pScroll25?.SetCurrentPos(m_iTop25);

        // The index is negative or too large when nothing is chosen or the choice is scrolled out
        // of view; the result is then null and the picture is hidden.
        var chosen = m_Rows25.ElementAtOrDefault(m_iSel25 - m_iTop25);
        m_pSelect25?.SetVisible(chosen != null);
        // Moves by the difference from where the picture is now: from 100 to a row at 140 is 40
        // down, with the horizontal place kept.
        if (chosen != null)
            m_pSelect25?.MoveOffset(0, chosen.m_rcRegion.top - m_pSelect25.m_rcRegion.top);
    }

    public bool UpdateList25()
    {
        // The first destination of a new list is another than that of the last one.
        (m_iTop25, m_iMobilSel25) = (0, int.MinValue);
        Select25(0);
        return m_bRows25;
    }

    /// <summary>Shows the same in the present language.</summary>
    public override void RenewTableTexts()
    {
        // No selection has this value, so the next visible Tick writes fee and status anew
        // although neither selection nor gold has changed.
        m_iMobilSel25 = int.MinValue;
        Select25(m_iSel25);
    }

    /// <summary>As <see cref="InfoGetCur"/>; null in the classic layout.</summary>
    public bool? InfoGetCur25(out __WarpInfo destination)
    {
        var isChosen = CopyOf(m_iSel25, out destination);
        // Null sends the caller to the classic list, while false means that this layout is in use
        // but gave no destination.
        return m_bRows25 ? isChosen : null;
    }

    public bool KeyPress25(int key)
    {
        // With nothing chosen, the keys count from the first destination.
        var from = Math.Max(0, m_iSel25);
        var page = m_Rows25.Count;
        var last = WarpCount25 - 1;
        int? to = key switch
        {
            DIK_HOME => 0,
            DIK_UP => from - 1,
            DIK_PRIOR => from - page,
            DIK_END => last,
            DIK_DOWN => from + 1,
            DIK_NEXT => from + page,
            _ => null,
        };
        // An empty list must leave here, since Math.Clamp throws when its upper limit of -1 is
        // below 0.
        if (!m_bRows25 || last < 0 || to == null)
            return false;
        // With 25 destinations and 10 rows, a page down from 20 asks for 30 and gets 24.
        Select25(Math.Clamp(to.Value, 0, last));
        return true;
    }

    public bool ReceiveMessage25(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_SCROLLBAR_POS || sender != m_pScroll25)
            return false;
        SetWarpTop25(m_pScroll25.GetCurrentPos());
        return true;
    }

    public override bool OnMouseWheelEvent(int delta)
    {
        if (WarpMaxTop25 == 0)
            return base.OnMouseWheelEvent(delta);
        // Only the low 16 bits carry the sign: 65416 becomes -120 and scrolls three rows down.
        ScrollWarp25((short)delta > 0 ? -RowsPerNotch : RowsPerNotch);
        return true;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible || (flags & (UI_MOUSE_LBCLICK | UI_MOUSE_LBDBLCLK)) == 0 || DestinationAt(current) is not { } index)
            return base.MouseProc(flags, current, previous);
        Select25(index);
        // Sent after the selection, so whoever handles the double click finds the clicked
        // destination chosen.
        if ((flags & UI_MOUSE_LBDBLCLK) != 0)
            ReceiveMessage(this, UIMSG_LIST_DBLCLK);
        return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
    }

    private int? DestinationAt(_POINT point)
    {
        for (var row = 0; row < WarpRowCount25 && m_iTop25 + row < WarpCount25; row++)
        {
            var area = m_Rows25[row].m_rcRegion;
            // A row can be hit across the width of the selection picture, not just its text: with
            // left 20 and a picture 300 wide it reaches to 320.
            if (Contains(m_pSelect25 == null ? area : area with { right = area.left + m_pSelect25.GetWidth() }, point))
                return m_iTop25 + row;
        }
        return null;
    }

    private void Prepare25()
    {
        // Has to be empty first, because its count also gives the number of the next row to look
        // for. The search ends at the first missing number: str_warp0, str_warp1 and str_warp3
        // make two rows.
        m_Rows25.Clear();
        while (GetChildByID<CQ7UIString>(string.Create(CultureInfo.InvariantCulture, $"str_warp{m_Rows25.Count}")) is { } row)
            m_Rows25.Add(row);
        // A layout with the classic list keeps to it even if it has such rows, so m_pList_Infos
        // must be set before this call.
        m_bRows25 = m_Rows25.Count > 0 && m_pList_Infos == null;
        if (!m_bRows25)
            return;
        m_pSelect25 = GetChildByID("img_select");
        m_pScroll25 = m_Children.OfType<CQ7UIScrollBar>().FirstOrDefault();
        GetChildByID("str_level")?.SetVisible(false);
        GetChildByID("img_zone")?.SetVisible(false);
        m_pBtn_Cancel ??= GetChildByID<CQ7UIButton>("btn_close");
        m_iTop25 = 0;
        // Comes last, as it draws through Fill25 and needs the flag, the rows, the picture and the
        // scroll bar found above.
        Select25(NoSelection);
    }
}
