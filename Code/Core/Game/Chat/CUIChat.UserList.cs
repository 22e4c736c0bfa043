namespace Velquor.Core;

// The panel beside the lines that lists the players of the zone.
public sealed partial class CUIChat
{
    private const int MostUserRows = 40, UserRowGap = 2, Touching = 3;
    private const string UserRow = "base_num";

    // What lies right of the list, and makes room for it.
    private static readonly string[] s_shiftedPanels = ["base_chat", "base_chat_top", "base_area", "base_button_area"];

    /// <summary>The width of the list; 0 when the layout has no room for it.</summary>
    public int m_iListShift25;

    public bool m_bUserList25;

    /// <summary>Sorted by name, else by distance.</summary>
    public bool m_bSortName25;

    public int m_iUserPage25;

    public bool IsUserListOpen25 => m_bUserList25;

    public CQ7UIBase? UserList25() => Panel("base_mapuserlist");

    public bool IsUserListPart25(CQ7UIBase? p) => UserList25() is { } list && p != null && (p == list || p.IsBelow25(list));

    public override bool OnMouseWheelEvent(int delta) =>
        m_bUserList25 && UserList25()!.IsIn(s_ptMouse25.x, s_ptMouse25.y) ? TurnPages(delta, "btn_left", "btn_right") : base.OnMouseWheelEvent(delta);

    /// <summary>Opens or closes the list. The window grows by it, and pushes an information window at its side along.</summary>
    public void ShowUserList25(bool bShow)
    {
        if (UserList25() is not { } list || bShow == m_bUserList25 || m_iListShift25 < 1)
            return;
        m_bUserList25 = bShow;
        var offset = bShow ? m_iListShift25 : -m_iListShift25;
        var right = m_rcRegion.right;
        Widen(offset);
        var wasMoved = CHudPos25.Restore(CHudPos25.CHAT, this); // at the right of the screen it grows to the left
        if (Main?.m_pUIMsgDlg is { } information && Math.Abs(information.m_rcRegion.left - right) <= Touching)
            information.MoveOffset(m_rcRegion.right - right, 0);
        if (wasMoved)
            Main?.ChatPlace25();
        FitOutput();
        m_pResize25 = null;
        list.SetVisible(bShow);
        if (!bShow)
            return;
        foreach (var child in list.m_Children)
        {
            if (!child.HasId("img_background2"))
                child.SetVisible(!child.m_szID.StartsWith(UserRow, StringComparison.OrdinalIgnoreCase));
        }
        SortButtons25();
        Main?.MsgSend_UserInformation25(CGameProcMain.ZoneUsersAsk);
        FillUsers25();
    }

    /// <summary>Pushes the information window along once more after it came back to its place beside the chat, where the list is open now.</summary>
    public void MakeRoomForUserList()
    {
        if (m_bUserList25 && Main?.m_pUIMsgDlg is { } information && Math.Abs(information.m_rcRegion.left - (m_rcRegion.right - m_iListShift25)) <= Touching)
            information.MoveOffset(m_iListShift25, 0);
    }

    /// <summary>Handles a click on one of the list's buttons; false for any other.</summary>
    public bool UserListClick25(CQ7UIBase pSender)
    {
        if (pSender.HasId("btn_check_userinfo"))
        {
            ShowUserList25(!m_bUserList25);
            ShowDown(pSender, m_bUserList25);
            return true;
        }
        if (pSender.m_szID.StartsWith(UserRow, StringComparison.OrdinalIgnoreCase))
        {
            OfflineBeginWhisper(COffline2622Window.Str(pSender, "str_name")?.m_szString);
            return true;
        }
        if (pSender.HasId("btn_location") || pSender.HasId("btn_connect"))
            m_bSortName25 = pSender.HasId("btn_connect");
        else if ((pSender.HasId("btn_left") || pSender.HasId("btn_right")) && IsUserListPart25(pSender))
            m_iUserPage25 += pSender.HasId("btn_left") ? -1 : 1;
        else
            return false;
        SortButtons25();
        FillUsers25();
        return true;
    }

    public void SortButtons25()
    {
        ShowDown(COfflineUI.Find(UserList25(), "btn_location"), !m_bSortName25);
        ShowDown(COfflineUI.Find(UserList25(), "btn_connect"), m_bSortName25);
    }

    /// <summary>The server's list has changed.</summary>
    public void OnMapUsers25() => FillUsers25();

    /// <summary>Shows the present page: names from the top, as one reads them, and who is near from the bottom upwards.</summary>
    public void FillUsers25()
    {
        if (!m_bUserList25 || UserList25() is not { } list)
            return;
        var rows = UserRows(list);
        if (rows.Length == 0 || list.GetChildByID("base_user_scroll") is not { } strip || list.GetChildByID("img_background") is not { } ground)
            return;
        var users = SortedUsers();
        var (height, bottom) = (rows[0].GetHeight(), strip.m_rcRegion.top - UserRowGap);
        var inAPage = Math.Clamp((bottom - ground.m_rcRegion.top) / Math.Max(1, height), 1, rows.Length);
        var pages = Math.Max(1, (users.Length + inAPage - 1) / inAPage);
        m_iUserPage25 = Math.Clamp(m_iUserPage25, 0, pages - 1);
        for (var k = 0; k < rows.Length; k++)
        {
            var user = k + inAPage * m_iUserPage25;
            rows[k].SetVisible(k < inAPage && user < users.Length);
            if (rows[k].m_bVisible)
                ShowUser(rows[k], users[user], bottom - height * (m_bSortName25 ? inAPage - k : k + 1));
        }
        COffline2622Window.Text(strip, "str_pagenum", FormattableString.Invariant($"{m_iUserPage25 + 1}/{pages}"));
    }

    private static CQ7UIBase[] UserRows(CQ7UIBase list) =>
        [.. Enumerable.Range(0, MostUserRows).Select(k => list.GetChildByID(UserRow + k)).OfType<CQ7UIBase>()];

    private static void ShowUser(CQ7UIBase row, MapUser25 user, int top)
    {
        row.SetPos(row.m_rcRegion.left, top);
        COffline2622Window.Text(row, "str_name", user.Name);
        foreach (var child in row.m_Children)
        {
            if (child.m_szID.StartsWith("img_", StringComparison.OrdinalIgnoreCase))
                child.SetVisible(child.HasId("img_userbg"));
        }
    }

    // Without the server's list, those whom the client knows.
    private static IEnumerable<MapUser25> Users()
    {
        const float Tenths = 10;
        if (Main?.m_MapUsers25 is { Count: > 0 } listed)
            return listed.Select(entry => new MapUser25(entry.Name, entry.X / Tenths, entry.Z / Tenths, entry.Nation));
        return CGameBase.s_pOPMgr?.m_UPCs.Values
            .Select(other => new MapUser25(other.IDString(), other.Position().x, other.Position().z, (byte)other.Nation())) ?? [];
    }

    private MapUser25[] SortedUsers()
    {
        var own = CGameBase.s_pPlayer?.Position() ?? default;
        return m_bSortName25
            ? [.. Users().OrderBy(user => Q7Lang.Plain(user.Name), StringComparer.OrdinalIgnoreCase)]
            : [.. Users().OrderBy(user => (user.X - own.x) * (user.X - own.x) + (user.Z - own.z) * (user.Z - own.z))];
    }

    // A layout is drawn with the list open.
    private void FoldUserList()
    {
        m_bUserList25 = false;
        m_iListShift25 = UserList25() == null ? 0 : Math.Max(0, Panel("base_chat")!.m_rcRegion.left - Panel("base_scroll")!.m_rcRegion.right);
        Widen(-m_iListShift25);
    }

    private void Widen(int by)
    {
        foreach (var id in s_shiftedPanels)
            Panel(id)?.MoveOffset(by, 0);
        var main = GetChildByID(MainPanel)!;
        SetSize(GetWidth() + by, GetHeight());
        main.SetSize(main.GetWidth() + by, main.GetHeight());
    }

    /// <summary>One listed player, and where he stands.</summary>
    public readonly record struct MapUser25(string Name, float X, float Z, byte Nation);
}
