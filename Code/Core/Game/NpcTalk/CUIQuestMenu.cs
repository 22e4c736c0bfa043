using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The window in which an NPC talks and offers choices: those that the server sends, or those of a feature of the client.</summary>
public sealed partial class CUIQuestMenu : CUIFocusWindow
{
    public const int MAX_STRING_MENU = 12;

    private const int DefaultVisibleLines = 8;

    /// <summary>Whether the layout is the newer one, which the client's own menus need.</summary>
    public bool m_b25;

    private CQ7UIString? m_pTextTitle, m_pStrNpcName;
    private CQ7UIButton? m_pBtnClose;
    private CQ7UIScrollBar? m_pScrollBar;
    private int m_iMenuCnt;
    private int m_iVisibleLines25 = DefaultVisibleLines;

    // Null while the menu is the server's.
    private Action<int>? m_OnPick25;

    /// <summary>Puts the name of the player's character where a text has the mark for it.</summary>
    public static string SelfName25(string? text) =>
        (text ?? "").Replace(CGameBase.OFFLINE_SELFNAME, CGameBase.s_pPlayer?.IDString() ?? "", StringComparison.OrdinalIgnoreCase);

    /// <summary>Shows a list of choices; the callback gets the index of the picked one. False when there is none, or the layout is the classic one.</summary>
    public bool OpenList25(int iNpcID, string? szTalk, IList<string>? items, Action<int>? onPick)
    {
        if (!m_b25 || items is not { Count: > 0 })
            return false;
        Show25(NpcOrTarget25(iNpcID)?.IDString(), szTalk, items, "");
        m_OnPick25 = onPick ?? (_ => { });
        return true;
    }

    /// <summary>Shows a row of the table of NPC menus; the callback gets the picked entry as the table has it, untranslated.</summary>
    public bool OpenNpcMenu25(int iNpcID, uint dwMenuID, Func<string, bool>? filter, Action<string>? onPick, IEnumerable<string>? extra = null)
    {
        if (!m_b25 || CGameBase.s_pTbl_NpcMenu25.Find(dwMenuID) is not { } row)
            return false;
        string[] entries = [.. row.Menus().Where(entry => entry is not ("" or "0") && filter?.Invoke(entry) != false), .. extra ?? []];
        if (entries.Length == 0)
            return false;
        var talk = Q7Lang.Ui(row.szTalk).Replace(",\n ", ", ").Replace("\n ", ", ").Replace('|', '\n');
        Show25(NpcOrTarget25(iNpcID)?.IDString(), talk, Array.ConvertAll(entries, Q7Lang.Ui), row.szImage);
        m_OnPick25 = index => onPick?.Invoke(entries[index]);
        return true;
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_b25 = COfflineUI.Find(this, "group_menu_0") != null;
        if (m_b25)
            BindNewLayout();
        else
            BindClassicLayout();
        return true;
    }

    public override void Release()
    {
        ReleaseClassicLayout();
        base.Release();
        ForgetNewLayout();
        m_b25 = false;
        m_iMenuCnt = 0;
        m_iVisibleLines25 = DefaultVisibleLines;
        m_OnPick25 = null;
        m_pTextTitle = null;
        m_pStrNpcName = null;
        m_pBtnClose = null;
        m_pScrollBar = null;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_SCROLLBAR_POS && sender == m_pScrollBar)
            UpdateTextForScroll();
        else if (message == UIMSG_BUTTON_CLICK && sender == m_pBtnClose)
            SetVisible(false);
        else if (message == UIMSG_BUTTON_CLICK && m_b25 && sender is CQ7UIButton button)
            Pick(m_Btns25.IndexOf(button));
        else if (message == UIMSG_STRING_LCLICK && !m_b25)
            Pick(Array.IndexOf(m_pTextMenu, sender));
        return true;
    }

    private static CPlayerNPC? NpcOrTarget25(int id) =>
        CGameBase.s_pOPMgr?.NPCGetByID(id, false) ?? CGameProcedure.s_pProcMain?.SpokenTo;

    // Hidden first: the choice may open the next menu.
    private void Pick(int row)
    {
        if (row < 0 || row >= m_iMenuCnt)
            return;
        SetVisible(false);
        if (m_OnPick25 != null)
            m_OnPick25(row);
        else
            MsgSend_SelectMenu((byte)row);
    }

    private void UpdateTextForScroll()
    {
        if (m_pTextTitle == null || m_pScrollBar == null)
            return;
        var hidden = Math.Max(0, m_pTextTitle.m_iLineCount - m_iVisibleLines25);
        m_pScrollBar.SetRangeMax(hidden);
        if (hidden > 0)
            m_pTextTitle.SetStartLine(Math.Clamp(m_pScrollBar.GetCurrentPos(), 0, hidden));
    }
}
