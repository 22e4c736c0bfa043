using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The list of chat rooms, the public ones or the private ones. It owns the other windows of the rooms.</summary>
public sealed partial class COffline2622ChatRoom : COffline2622Window
{
    public const int ROWS = 20, ROW_H = 17;

    private const int MoveBar = 50, DialogMoveBar = 24, RoomMoveBar = 30, RowIndent = 4;
    private const uint RowColor = 0xFFE6E6E6, JoinedColor = 0xFFFFFF60;

    /// <summary>All that the server has listed, and those that view and search leave.</summary>
    public readonly List<Room> m_Rooms = [], m_Shown = [];

    public bool m_bPrivate;
    public int m_iSel = -1;
    public string m_szSearch = "";

    public COffline2622ChatRoomCreate? m_pCreate;
    public COffline2622ChatRoomPassword? m_pPassword;
    public COffline2622ChatRoomSearch? m_pSearch;
    public COffline2622ChatRoomIn? m_pRoom;

    private CQ7UIBase? m_pPublic, m_pPrivate;
    private CQ7UIString?[] m_pPubRows = [], m_pPriRows = [];
    private int _top; // the first room that shows

    public static COffline2622ChatRoom? s_pInstance { get; private set; }

    private CQ7UIScrollBar? Bar => Find<CQ7UIScrollBar>("scroll_rooms");

    private CQ7UIBase? Panel => m_bPrivate ? m_pPrivate : m_pPublic;

    private CQ7UIBase? Area => COfflineUI.Find(Panel, m_bPrivate ? "base_pri_channel_area" : "base_pub_channel_area");

    /// <summary>Shows the list and asks for its rooms; as a toggle it closes a list that shows.</summary>
    public static void Open(bool bToggle)
    {
        s_pInstance = Made(s_pInstance, @"ui\re_chatroom_channellist.uif", MoveBar);
        if (s_pInstance is not { } list || list.ClosedAsToggle(bToggle))
            return;
        list.Refresh();
        list.Open();
        RequestList();
    }

    /// <summary>Forgets the room and the windows with the character's session.</summary>
    [Reset(Lifetime.Character)]
    public static void Reset25()
    {
        ForgetRoom();
        foreach (var window in (CQ7UIBase?[])[s_pInstance?.m_pCreate, s_pInstance?.m_pPassword, s_pInstance?.m_pSearch, s_pInstance?.m_pRoom, s_pInstance])
            window?.Dispose();
        s_pInstance = null;
    }

    /// <summary>Shows the members of the player's room.</summary>
    public void OpenRoomWindow()
    {
        m_pRoom = Made(m_pRoom, @"ui\re_chatroom_room.uif", RoomMoveBar);
        if (m_pRoom == null)
            return;
        m_pRoom.Show();
        SendInfo();
        Refresh();
    }

    /// <summary>Asks to enter a room; for a private one the player gives the password first.</summary>
    public void Join(Room r)
    {
        if (!IsFree())
            return;
        if (r.Password)
            (m_pPassword = Made(m_pPassword, @"ui\re_chatroom_password.uif", DialogMoveBar))?.Ask(r);
        else
            SendJoin(r.Id, "");
    }

    public void Search(string? sz)
    {
        (m_szSearch, m_iSel) = (sz ?? "", -1);
        Refresh();
    }

    /// <summary>Shows the rooms that fit the tab and the search. The selected one stays so, wherever it stands now.</summary>
    public void Refresh()
    {
        var selected = m_Shown.ElementAtOrDefault(m_iSel)?.Id;
        m_pPublic?.SetVisible(!m_bPrivate);
        m_pPrivate?.SetVisible(m_bPrivate);
        m_Shown.Clear();
        m_Shown.AddRange(m_Rooms.Where(room => room.Password == m_bPrivate && Q7Lang.Finds(room.Title, m_szSearch)));
        m_iSel = m_Shown.FindIndex(room => room.Id == selected);
        var lastTop = Math.Max(0, m_Shown.Count - m_pPubRows.Length);
        _top = Math.Clamp(_top, 0, lastTop);
        Bar?.SetRange(0, lastTop);
        Bar?.SetCurrentPos(_top);
        for (var row = 0; row < m_pPubRows.Length; row++)
            ShowRow(row, m_Shown.ElementAtOrDefault(_top + row));
        if (COfflineUI.Find(Panel, "img_select") is { } selection)
        {
            selection.SetVisible(m_iSel >= _top && m_iSel < _top + m_pPubRows.Length && Area != null);
            if (selection.m_bVisible)
                selection.SetPos(selection.m_rcRegion.left, Area!.m_rcRegion.top + RowHeight(Panel) * (m_iSel - _top));
        }
        Show(Panel, "btn_join", CurrentRoom == 0);
        Show(Panel, "btn_exit", CurrentRoom != 0);
        if (m_bPrivate)
            Show(Panel, "btn_change", false);
    }

    /// <summary>Shows the rooms so many rows further down, or up for a negative number.</summary>
    public void Scroll(int rows)
    {
        _top += rows;
        Refresh();
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        FixShortStrings(this);
        (m_pPublic, m_pPrivate) = (Find("base_public"), Find("base_private"));
        (m_pPubRows, m_pPriRows) = (MakeRows(m_pPublic, "str_pub_channel_output"), MakeRows(m_pPrivate, "str_pri_channel_output"));
        return true;
    }

    public override void Close()
    {
        m_pCreate?.Close();
        m_pPassword?.Close();
        m_pSearch?.Close();
        base.Close();
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        var row = IsPress(flags) && Area is { } area && area.IsIn(current.x, current.y) ? (current.y - area.m_rcRegion.top) / RowHeight(Panel) : ROWS;
        if (row >= Math.Min(m_pPubRows.Length, m_Shown.Count))
            return base.MouseProc(flags, current, previous);
        m_iSel = _top + row;
        Refresh();
        return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
    }

    public override bool OnScroll(CQ7UIScrollBar bar)
    {
        Scroll(bar.GetCurrentPos() - _top);
        return true;
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            case "btn_public" or "btn_private":
                m_bPrivate = id == "btn_private";
                Search(m_bPrivate ? m_szSearch : "");
                break;
            case "btn_pub_refresh" or "btn_pri_refresh":
                m_szSearch = "";
                RequestList();
                break;
            case "btn_search":
                (m_pSearch = Made(m_pSearch, @"ui\re_chatroom_search.uif", DialogMoveBar))?.Show(this);
                break;
            case "btn_make":
                if (IsFree())
                    (m_pCreate = Made(m_pCreate, @"ui\re_chatroom_creat.uif", DialogMoveBar))?.Show();
                break;
            case "btn_join" when m_iSel >= 0:
                Join(m_Shown[m_iSel]);
                sender.TakeNewMeaning(); // a second click would join in vain
                break;
            case "btn_join":
                Tell("Select a channel first.", "Önce bir kanal seç.");
                break;
            case "btn_exit":
                SendLeave();
                break;
            case "btn_persons" when CurrentRoom != 0:
                OpenRoomWindow();
                break;
            case "btn_persons":
                Tell("Join a room to see its members.", "Üyeleri görmek için bir odaya gir.");
                break;
            case "btn_cancel":
                Close();
                break;
            default:
                return id is "btn_up" or "btn_down" || base.OnButton(id, sender);
        }
        return true;
    }

    // As high as what marks the selected one.
    private static int RowHeight(CQ7UIBase? panel) => COfflineUI.Find(panel, "img_select")?.GetHeight() is > 0 and var height ? height : ROW_H;

    private static CQ7UIString?[] MakeRows(CQ7UIBase? panel, string templateId)
    {
        const uint Style = UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNVCENTER;
        if (Str(panel, templateId) is not { m_rcRegion: var all } template)
            return [];
        var height = RowHeight(panel);
        var rows = new CQ7UIString?[Math.Min(ROWS, (all.bottom - all.top) / height)];
        for (var i = 0; i < rows.Length; i++)
        {
            var region = new _RECT(all.left + RowIndent, all.top + height * i, all.right, all.top + height * (i + 1));
            rows[i] = COfflineUI.Label(panel!, template, "", region, Style, RowColor);
        }
        template.SetString("");
        template.SetVisible(false);
        return rows;
    }

    // False, and the player is told, inside a room.
    private static bool IsFree()
    {
        if (CurrentRoom != 0)
            Tell("Leave your room first.", "Önce odandan çık.");
        return CurrentRoom == 0;
    }

    private void ShowEntered()
    {
        OpenRoomWindow();
        RequestList();
    }

    private void ShowRow(int row, Room? room)
    {
        var isOwn = room?.Id == CurrentRoom;
        var text = (m_bPrivate ? m_pPriRows : m_pPubRows)[row];
        text?.SetString(room == null ? "" : $"{room.Title}  ({room.Users}/{room.Seats}){(isOwn ? Q7Lang.L("  - joined", "  - içindesin") : "")}");
        text?.SetColor(isOwn ? JoinedColor : RowColor);
        Show(Panel, $"img_lock_{row:00}", room is { Password: true });
        Show(Panel, $"img_vant_{row:00}", room != null && room.Nation != GameDef.NATION_DORVASK);
        Show(Panel, $"img_dorv_{row:00}", room?.Nation == GameDef.NATION_DORVASK);
    }
}
