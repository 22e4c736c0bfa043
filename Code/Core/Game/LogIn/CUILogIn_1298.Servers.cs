/*
 * Fills and drives the rows of the server list in the log-in window. Load calls LoadServers once,
 * which looks up the controls and settles which form the layout has; all later calls work on what
 * it found. ServerInfoUpdate then brings names and load bars from m_ListServerInfos into the rows.
 * Clicks and Step change the selection only through SelectServer, so that colour, button and
 * m_iSelectedServerIndex agree.
 */
using static Velquor.Core.ControlNumbers;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The game servers, each with a bar that tells how many play there.
public sealed partial class CUILogIn_1298
{
    public const int MAX_SERVERS = 20;

    private const int LoadSegments = 12, PlayersPerSegment = 250;
    private const uint White = 0xFFFFFFFF, Green = 0xFF00FF00;

    /// <summary>
    /// These arrays run parallel: one index means the same row in each, and the same entry of
    /// m_ListServerInfos. An entry may be null where the layout has no such control.
    /// </summary>
    private readonly CQ7UIBase?[] m_pServer_Group = new CQ7UIBase?[MAX_SERVERS];
    private readonly CQ7UIBase?[] m_pArrow_Group = new CQ7UIBase?[MAX_SERVERS];
    private readonly CQ7UIString?[] m_pList_Group = new CQ7UIString?[MAX_SERVERS];
    private CQ7UIString? m_pStr_Premium;
    private CQ7UIButton? _backButton;
    /// <summary>
    /// Rows filled by the last update, so that they can be hidden when the list becomes empty.
    /// </summary>
    private int m_iUsedRows;

    /// <summary>The selected row, -1 before one is selected.</summary>
    public int m_iSelectedServerIndex = -1;

    protected override int SelectedServer => m_iSelectedServerIndex;

    private int ShownServers => Math.Min(ServerInfoCount(), MAX_SERVERS);

    public override void ServerInfoUpdate()
    {
        // While there are no servers at all, the layout decides about rows that never had one.
        var rows = ShownServers > 0 ? MAX_SERVERS : m_iUsedRows;
        // Comes after rows is computed, which needs the old count: going from 5 servers to none
        // still hides rows 0 to 4.
        m_iUsedRows = ShownServers;
        for (var row = 0; row < rows; row++)
        {
            var isShown = row < ShownServers;
            m_pServer_Group[row]?.SetVisible(isShown);
            m_pArrow_Group[row]?.SetVisible(isShown);
            m_pBtn_List2720[row]?.SetVisible(isShown);
            if (!isShown)
                continue;
            m_pList_Group[row]?.SetString(m_ListServerInfos[row].szName);
            ShowLoad(m_pServer_Group[row], m_ListServerInfos[row].iConcurrentUserCount);
        }
    }

    /// <summary>Selects a row: its name turns green, and its button stays lit.</summary>
    public override void SelectServer(int index)
    {
        // The limit is the number of rows, not of servers, so row 0 can be selected while the list
        // is still empty.
        m_iSelectedServerIndex = Math.Clamp(index, 0, MAX_SERVERS - 1);
        for (var row = 0; row < MAX_SERVERS; row++)
        {
            var isSelected = row == m_iSelectedServerIndex;
            m_pList_Group[row]?.SetColor(isSelected ? Green : White);
            m_pBtn_List2720[row]?.SetState(isSelected ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        }
    }

    /// <summary>Shows the game servers in place of the news; always true.</summary>
    public bool OpenServerList()
    {
        if (m_pGroup_ServerList == null)
            return true;
        HideNotices();
        m_pGroup_ServerList.SetVisible(true);
        m_pStr_Premium?.SetVisible(true);
        SelectServer(0);
        return true;
    }

    /// <summary>Leaves the room to account and password.</summary>
    public void HideNewsAndServers()
    {
        HideNotices();
        m_pGroup_ServerList?.SetVisible(false);
        m_pStr_Premium?.SetVisible(false);
    }

    protected override bool Step(int by)
    {
        if (ServerInfoCount() == 0)
            return false;
        // Adding the count keeps the sum from going negative: with 3 servers, -1 from row 0 gives
        // 2, and +1 from no selection (-1) gives 0. The check above prevents a division by zero.
        SelectServer((m_iSelectedServerIndex + by + ShownServers) % ShownServers);
        return true;
    }

    private void LoadServers()
    {
        Q7_VERIFY_UI_COMPONENT(out m_pStr_Premium, GetChildByID<CQ7UIString>("premium"));
        Q7_VERIFY_UI_COMPONENT(out m_pGroup_ServerList, GetChildByID("Group_ServerList_01"));
        HideNewsAndServers();
        // Must be settled before the loop, which looks for names and buttons according to it.
        m_bOffline2720Layout = m_pGroup_ServerList?.GetChildByID("server_1") is CQ7UIString;
        for (var row = 0; row < MAX_SERVERS; row++)
        {
            Find(m_pGroup_ServerList, Numbered("server_", row + 1), out m_pServer_Group[row]);
            Find(m_pGroup_ServerList, Numbered("img_arrow", row + 1), out m_pArrow_Group[row]);
            if (m_bOffline2720Layout)
            {
                m_pList_Group[row] = m_pServer_Group[row] as CQ7UIString;
                Find(m_pGroup_ServerList, Numbered("Btn_list_", row + 1), out m_pBtn_List2720[row]);
            }
            else
            {
                Find(m_pServer_Group[row], "List_Server", out m_pList_Group[row]);
            }
        }
        if (m_bOffline2720Layout)
            Offline2720Load();
        Find(m_pGroup_ServerList, "Btn_Connect", out m_pBtn_Connect);
        _backButton = m_pGroup_ServerList?.GetChildByID<CQ7UIButton>("btn_back"); // without one, Escape leads back
    }

    private static void ShowLoad(CQ7UIBase? row, int players)
    {
        // An almost empty server still shows one segment: 0 to 499 players give 1, 500 give 2, and
        // from 3000 on all 12 are lit.
        var shown = players < PlayersPerSegment ? 1 : Math.Min(players / PlayersPerSegment, LoadSegments);
        for (var segment = 1; segment <= LoadSegments; segment++)
            row?.GetChildByID(Numbered("", segment))?.SetVisible(segment <= shown);
    }

    private bool ClickName(CQ7UIBase sender, bool isDouble)
    {
        var row = Array.IndexOf(m_pList_Group, sender);
        if (row < 0)
            return false;
        // Selecting comes first, because ConnectToGameServer takes the server that is selected in
        // the window.
        SelectServer(row);
        if (isDouble)
            Procedure?.ConnectToGameServer();
        return true;
    }
}
