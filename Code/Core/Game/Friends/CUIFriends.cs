/*
 * Shows the names of m_MapFriends in one of two layouts and turns clicks into requests to the
 * server. Load picks the layout, and m_b25 then steers drawing and selection: rows use m_iTop25
 * and m_iSel25 as indexes of the sorted names, the list uses m_iPageCur and its own cursor. The
 * buttons leave the map alone; the server's answers change it and then redraw through Select25 or
 * UpdateList.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The friends' page of the character window. Its layout has either a list with pages, or rows and a scroll bar.</summary>
public sealed partial class CUIFriends : CQ7UIBase
{
    public const int ROWS25 = 11, MAX_FRIENDS25 = 24;

    private const int NamesAPage = 10, FirstCaptionText = 200020, Captions = 3;
    private const uint AbsentInRow = 0xFF909090, AbsentInList = 0xFF808080;

    /// <summary>Whether the layout has rows.</summary>
    public bool m_b25;

    /// <summary>Indexes of the sorted names: the first that shows, and the selected one (-1 for none).</summary>
    public int m_iTop25, m_iSel25 = -1;

    public int m_iPageCur;

    private readonly CQ7UIBase?[] m_Rows25 = new CQ7UIBase?[ROWS25];
    private CQ7UIBase? m_pChoice25;
    private CQ7UIScrollBar? m_pScroll25;
    private CQ7UIString? m_pNum25, m_pText_Page;
    private CQ7UIList? m_pList_Friends;

    /// <summary>The selected name; empty for none.</summary>
    public string Selected25 => m_MapFriends.Keys.ElementAtOrDefault(m_iSel25) ?? "";

    /// <summary>What the rows show, in one line.</summary>
    public string Rows25 => string.Concat(
        from row in m_Rows25
        let name = COffline2622Window.Str(row, "strname")?.m_szString
        where !string.IsNullOrEmpty(name)
        select name + (Shows(row, "icon_on") ? ":on," : Shows(row, "icon_party") ? ":party," : ":off,")) + "#" + m_pNum25?.m_szString;

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    /// <summary>
    /// The list's cursor counts within the page that ShownNames returns: with ten names a page,
    /// cursor 3 on page index 1 is index 13 of the sorted names. Without a list the index is -1,
    /// which gives an empty name.
    /// </summary>
    private string SelectedName => m_b25 ? Selected25 : ShownNames().ElementAtOrDefault(m_pList_Friends?.m_iCurSel ?? -1) ?? "";

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_b25 = GetChildByID("base_friend0") != null;
        if (m_b25)
        {
            Load25();
            return true;
        }
        Q7_VERIFY_UI_COMPONENT(out m_pList_Friends, GetChildByID<CQ7UIList>("List_Friends"));
        Q7_VERIFY_UI_COMPONENT(out m_pText_Page, GetChildByID<CQ7UIString>("String_Page"));
        return true;
    }

    public override void Release()
    {
        // Saved before the resets below: with the map emptied first, the file would be replaced by
        // an empty one, and with _isWhole cleared first, nothing would be written.
        SaveListToTextFile("");
        base.Release();
        m_MapFriends.Clear();
        Array.Clear(m_Rows25);
        m_b25 = false;
        m_bFullList25 = false;
        _isWhole = false;
        m_iTop25 = 0;
        m_iSel25 = -1;
        m_iPageCur = 0;
        m_pChoice25 = null;
        m_pScroll25 = null;
        m_pNum25 = null;
        m_pText_Page = null;
        m_pList_Friends = null;
    }

    /// <summary>Selects a friend by name.</summary>
    public void Select25(string name)
    {
        // Indexes shift when the map changes, so the name is looked up again: a new name that
        // sorts earlier turns index 4 into 5. A name that is gone gives -1.
        m_iSel25 = Names25.IndexOf(name);
        UpdateList();
    }

    public void UpdateList()
    {
        if (m_b25)
        {
            UpdateList25();
            return;
        }
        if (m_pList_Friends is not { m_iCurSel: var selected } list)
            return;
        // Removing friends can leave the page behind the end: from 11 names to 10, LastPage falls
        // from 1 to 0.
        m_iPageCur = Math.Min(m_iPageCur, LastPage());
        m_pText_Page?.SetStringAsInt(m_iPageCur + 1);
        list.ResetContent();
        foreach (var friend in ShownNames().Select(name => m_MapFriends[name]))
            list.SetFontColor(list.AddString(friend.szName), !friend.bRaViri ? AbsentInList : friend.bIsParty ? LineColor.Alarm : LineColor.Green);
        // The cursor was read before ResetContent and returns as a position, not as a name.
        list.SetCurSel(selected);
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        for (var row = 0; m_bVisible && (flags & UI_MOUSE_LBCLICK) != 0 && row < ROWS25; row++)
        {
            // Rows below the last friend select nothing: with 5 friends and top 0, row 5 is passed
            // over.
            if (m_Rows25[row]?.IsIn(current.x, current.y) != true || m_iTop25 + row >= m_MapFriends.Count)
                continue;
            m_iSel25 = m_iTop25 + row;
            UpdateList25();
            break;
        }
        return base.MouseProc(flags, current, previous);
    }

    /// <summary>
    /// Returns true for every message, also for those it does nothing with, and passes none to the
    /// base.
    /// </summary>
    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_SCROLLBAR_POS && sender == m_pScroll25)
        {
            m_iTop25 = m_pScroll25.GetCurrentPos();
            UpdateList25();
            // Comes after the redraw, which may lower m_iTop25, since ShownNames starts there.
            // Names already in _asked are left out.
            AskAboutScrolled();
        }
        else if (message == UIMSG_BUTTON_CLICK)
        {
            TakeButton(sender.m_szID.ToLowerInvariant(), SelectedName);
        }
        return true;
    }

    private static bool Shows(CQ7UIBase? row, string id) => COfflineUI.Find(row, id)?.m_bVisible == true;

    private void Load25()
    {
        for (var row = 0; row < ROWS25; row++)
            m_Rows25[row] = GetChildByID($"base_friend{row}");
        m_pChoice25 = GetChildByID("img_choice");
        m_pScroll25 = GetChildByID<CQ7UIScrollBar>("scrollbar_list");
        m_pNum25 = GetChildByID<CQ7UIString>("str_num");
        for (var caption = 0; caption < Captions; caption++)
            COffline2622Window.Text(this, $"uitext_{caption}", OfflineUI.Text((uint)(FirstCaptionText + caption)));
        UpdateList25();
    }

    /// <summary>
    /// Counted from zero: up to 10 friends give 0, 11 give 1 and 24 give 2.
    /// </summary>
    private int LastPage() => Math.Max(0, m_MapFriends.Count - 1) / NamesAPage;

    // On small screens another list shows them, with who is there first.
    private List<string> ShownNames() => COfflineUI.Mobil25 ? Names25 : [.. m_MapFriends.Keys.Skip(m_b25 ? m_iTop25 : m_iPageCur * NamesAPage).Take(m_b25 ? ROWS25 : NamesAPage)];

    private void UpdateList25()
    {
        // The last top keeps the rows full: 24 friends and 11 rows give 13, 5 friends give 0. The
        // map may have shrunk, so both indexes are corrected before they are used.
        var lastTop = Math.Max(0, m_MapFriends.Count - ROWS25);
        m_iTop25 = Math.Min(m_iTop25, lastTop);
        if (m_iSel25 >= m_MapFriends.Count)
            m_iSel25 = -1;
        m_pScroll25?.SetRange(0, lastTop);
        m_pScroll25?.SetCurrentPos(m_iTop25);
        m_pNum25?.SetString($"{m_MapFriends.Count} / {MAX_FRIENDS25}");

        foreach (var (index, row) in m_Rows25.Index())
        {
            // Null past the last friend, which matches none of the three patterns, so a spare row
            // loses its icons and its name.
            var friend = m_MapFriends.Values.ElementAtOrDefault(m_iTop25 + index);
            COffline2622Window.Show(row, "icon_on", friend is { bRaViri: true, bIsParty: false });
            COffline2622Window.Show(row, "icon_party", friend is { bRaViri: true, bIsParty: true });
            COffline2622Window.Show(row, "icon_off", friend is { bRaViri: false });
            var name = COffline2622Window.Str(row, "strname");
            name?.SetString(friend?.szName ?? "");
            name?.SetColor(friend is { bRaViri: true } ? LineColor.White : AbsentInRow);
        }
        // A selection that is scrolled out of sight gives an index outside the rows, such as 2 - 5
        // = -3, and so hides the marker. m_iSel25 stays, so scrolling back shows it again.
        var chosen = m_iSel25 < 0 ? null : m_Rows25.ElementAtOrDefault(m_iSel25 - m_iTop25);
        if (chosen != null)
            m_pChoice25?.SetPos(chosen.m_rcRegion.left, chosen.m_rcRegion.top);
        m_pChoice25?.SetVisible(chosen != null);
    }

    private void TakeButton(string id, string selected)
    {
        switch (id)
        {
            // Must stand before the cases of the same ids, which can then count on a name.
            case "btn_delete" or "btn_whisper" or "btn_party" when selected.Length == 0:
                COffline2622Window.SystemMsg(Q7Lang.L("Choose a friend in the list first.", "Önce listeden bir arkadaş seç."));
                break;
            case "btn_refresh":
                // Throttled: within three seconds of the last query it sends nothing.
                MsgSend_MemberInfo(true);
                break;
            case "btn_add":
                AddTarget();
                GetChildByID("btn_add")?.TakeNewMeaning(); // a second click would try to add the same friend
                break;
            case "btn_delete": // only who is there can be added again
                // The lambda keeps the name from the click, so a later change of the selection
                // does not alter who is removed.
                COffline2622Prompt.Choose(Q7Lang.L("Friends", "Arkadaşlar"),
                    Q7Lang.Fill(Q7Lang.L("Remove {0} from your list of friends?", "{0} arkadaş listenden çıkarılsın mı?"), selected), () => MsgSend_Remove25(selected), null);
                break;
            case "btn_whisper":
                Main?.MsgSend_ChatSelectTarget(selected);
                break;
            case "btn_party":
                PartyMessages.Invite(selected);
                break;
            case "btn_sendmail":
                Main?.m_pUIMailBox25?.OpenWrite25(selected, "");
                break;
            // At either end the clamp gives the present page, and TurnTo then does nothing.
            case "btn_page_up" or "btn_page_down" when !m_b25:
                TurnTo(Math.Clamp(m_iPageCur + (id == "btn_page_down" ? 1 : -1), 0, LastPage()));
                break;
        }
    }

    /// <summary>Adds the player who is selected.</summary>
    public void AddTarget()
    {
        // The name only goes to the server here; TakeChange puts it into the map when the result
        // is 0.
        if (CGameProcMain.UPCName25(CGameBase.s_pPlayer?.m_iIDTarget ?? -1) is { Length: > 0 } name)
            MsgSend_Add25(name);
        else
            COffline2622Window.SystemMsg(Q7Lang.L("Select the player to add first.", "Önce eklenecek oyuncuyu seç."));
    }

    private void TurnTo(int page)
    {
        if (page == m_iPageCur)
            return;
        // Set first, because the redraw and the query both pick their names by it.
        m_iPageCur = page;
        UpdateList();
        MsgSend_MemberInfo(false);
    }
}
