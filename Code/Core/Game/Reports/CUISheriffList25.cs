/*
 * Shows pages of accusations and sends votes on the selected one. CGameProcMain feeds it: Show
 * takes each page that arrives, and TakeVote takes the outcome of a vote. Clicks on names go
 * through MouseProc to Select, and buttons through ReceiveMessage to Vote or to a request for
 * another page. The page number changes only when Show takes an answer, not when a button is
 * clicked.
 */
using static System.FormattableString;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The list of accusations that the sheriffs' word or the server opens.</summary>
public sealed class CUISheriffList25 : CUIClanSub25
{
    public List<ReportRow> m_Rows = [];

    public int m_iPage = 1, m_iPages = 1;

    /// <summary>The selected row, -1 for none.</summary>
    public int m_iSel = -1;

    // The report that was voted on, until the list comes with the vote. A second one would be refused.
    private ReportRow? _votedOn;

    /// <summary>
    /// Null while there is no main procedure; the requests are then skipped.
    /// </summary>
    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    public void Show(ReportPage page)
    {
        // The selection is kept only when the visible page is read again, as after a vote.
        // Otherwise the first row is chosen: Math.Min(0, Count - 1) gives 0 with rows and -1
        // without. Both lines must run before the fields take the new page.
        var selected = m_bVisible && page.Number == m_iPage ? m_Rows.ElementAtOrDefault(m_iSel) : null;
        var place = selected == null ? Math.Min(0, page.Rows.Count - 1) : page.PlaceOf(selected, m_iSel, m_iPage);
        (m_Rows, m_iPage, m_iPages) = page;
        TakeNewMeaning();
        Select(place);
    }

    /// <summary>Asks for the page with the counted vote, or lets the player vote again.</summary>
    public void TakeVote(bool isCounted)
    {
        // A refused vote frees the row for another try. A counted one keeps it locked and reads
        // the same page again for the new numbers.
        if (!isCounted)
            _votedOn = null;
        else if (m_bVisible)
            Main?.MsgSend_ReportList25(m_iPage);
    }

    /// <summary>
    /// An index without a row, such as -1, blanks the details, voter lines included, and marks no
    /// name.
    /// </summary>
    public void Select(int index)
    {
        m_iSel = index;
        var row = m_Rows.ElementAtOrDefault(index);
        Set("text_target", row?.Reported);
        Set("text_reporting", row?.Reporter);
        Set("text_contents", row?.Crime);
        Set("text_date", row?.Date);
        Set("text_waring", "");
        Set("text_yesno", row == null ? "" : Invariant($"{Q7Lang.Ui("- Yes")} {row.Yes}{Q7Lang.Ui("  /  No")} {row.No}"));
        for (var i = 0; i < ReportCode.NamedVoters; i++)
        {
            Set($"text_agree{i}", row == null ? "" : $"{i + 1}. {row.YesNames[i]}");
            Set($"text_opposite{i}", row == null ? "" : $"{i + 1}. {row.NoNames[i]}");
        }
        COffline2622ReportList.ShowPage(this, m_Rows, m_iSel, m_iPage, m_iPages);
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        // Tests the label of each filled row against the pointer; the first hit selects it and
        // keeps the click from the base. Lines without a row are not tested, so the index is
        // within m_Rows.
        for (var i = 0; m_bVisible && (flags & UI_MOUSE_LBCLICK) != 0 && i < m_Rows.Count; i++)
        {
            if (F($"text_user{i}")?.IsIn(current.x, current.y) != true)
                continue;
            Select(i);
            return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
        }
        return base.MouseProc(flags, current, previous);
    }

    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_prev", "btn_next");

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK)
            return base.ReceiveMessage(sender, message);
        // A sender without an id of its own counts as its parent, so a click on a nameless piece
        // of a button still works.
        switch (sender.m_szID.Length > 0 ? sender.m_szID : sender.m_pParent?.m_szID)
        {
            case "btn_prev" when m_iPage > 1: Main?.MsgSend_ReportList25(m_iPage - 1); break;
            case "btn_next" when m_iPage < m_iPages: Main?.MsgSend_ReportList25(m_iPage + 1); break;
            // Takes the clicks that the guards above refuse at the first and last page, so they
            // don't reach the base.
            case "btn_prev" or "btn_next": break;
            case "btn_doing2": Vote(true); break;
            case "btn_doing0": Vote(false); break;
            case "btn_doing1" or "btn_close": SetVisible(false); break;
            default: return base.ReceiveMessage(sender, message);
        }
        return true;
    }

    private void Vote(bool yes)
    {
        if (m_Rows.ElementAtOrDefault(m_iSel) is not { } row)
        {
            COffline2622Window.SystemMsg(ReportPage.NoneChosen);
            return;
        }
        // Stops a second vote on the same row object while the first is being answered.
        if (ReferenceEquals(row, _votedOn))
            return;
        _votedOn = row;
        Main?.MsgSend_ReportVote25(row.Reported, yes);
    }
}
