/*
 * Pages through up to ten texts whose ids come in a server packet. Load binds the newer layout or,
 * failing that, the classic one, and later code tests the controls for null so that it serves
 * both. Open resets the state, packs the texts it finds at the front of m_szTalk and shows the
 * first. The OK button and the Return key both run GoOn, which shows the next page or, after the
 * last, hides the window.
 */
using static Velquor.Core.ControlNumbers;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>What an NPC says, page by page.</summary>
public sealed class CUIQuestTalk : CUIFocusWindow
{
    public const int MAX_STRING_TALK = 10;

    private const int VisibleLines = 8, MarginWithoutBottom = 8;

    /// <summary>Whether the layout is the newer one.</summary>
    public bool m_b25;

    /// <summary>
    /// Entries are null until Open fills them with empty strings, so Open has to run before
    /// ShowPage. Only the first m_iNumTalk entries hold talks.
    /// </summary>
    private readonly string[] m_szTalk = new string[MAX_STRING_TALK];
    private CQ7UIString? m_pTitle25, m_pOkLabel25, m_pTextTalk;
    private CQ7UIButton? m_pBtnOk, m_pBtnClose;
    private CQ7UIScrollBar? m_pScrollBar;
    private int m_iNumTalk, m_iCurTalk;

    /// <summary>
    /// With three talks this is true on pages 0 and 1 and false on 2. With none it is false, so OK
    /// just closes the window.
    /// </summary>
    private bool HasNextPage => m_iCurTalk + 1 < m_iNumTalk;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_b25 = BindNewLayout();
        if (!m_b25)
            BindClassicLayout();
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_pTitle25 = null;
        m_pOkLabel25 = null;
        m_pTextTalk = null;
        m_pBtnOk = null;
        m_pBtnClose = null;
        m_pScrollBar = null;
        (m_iNumTalk, m_iCurTalk) = (0, 0);
    }

    /// <summary>Takes the server's message, from behind the opcode. Unknown talks leave no empty page.</summary>
    public void Open(Packet pkt)
    {
        // Drops the texts of the talk before. ShowPage reads entry 0 even when no id is known, and
        // then finds an empty string there.
        Array.Fill(m_szTalk, "");
        (m_iNumTalk, m_iCurTalk) = (0, 0);
        // These two values are not used, but reading them brings the packet to the talk ids.
        pkt.read_uint();
        pkt.read_uint();
        for (var slot = 0; slot < MAX_STRING_TALK; slot++)
        {
            // Each slot's id is read, known or not, but the count moves only for a known one: ids
            // found in slots 0 and 2 become pages 0 and 1. A bar in the text stands for a line
            // break.
            if (CGameBase.s_pTbl_QuestTalk.Find(pkt.read_uint()) is { } row)
                m_szTalk[m_iNumTalk++] = CUIQuestMenu.SelfName25(row.szTalk).Replace('|', '\n');
        }
        ShowPage();
        SetVisible(true);
    }

    /// <summary>
    /// Answers true to every message, also to those it does nothing with.
    /// </summary>
    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_SCROLLBAR_POS && sender == m_pScrollBar)
            UpdateTextForScroll();
        else if (message == UIMSG_BUTTON_CLICK && sender == m_pBtnOk)
            GoOn();
        else if (message == UIMSG_BUTTON_CLICK && sender == m_pBtnClose)
            SetVisible(false);
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key != DInput.DIK_RETURN)
            return base.OnKeyPress(key);
        GoOn();
        return true;
    }

    private bool BindNewLayout()
    {
        // Both controls are looked up before any field is set, so a false result leaves the fields
        // untouched for BindClassicLayout.
        if (COfflineUI.Find<CQ7UIString>(this, "txt_talk") is not { } talk || COfflineUI.Find(this, "group_btn") is not { } buttons)
            return false;
        m_pTextTalk = talk;
        m_pTitle25 = COfflineUI.Find<CQ7UIString>(this, "txt_title");
        m_pBtnClose = COfflineUI.Find<CQ7UIButton>(this, "btn_close");
        m_pScrollBar = COfflineUI.Find<CQ7UIScrollBar>(this, "scroll_bar");
        m_pBtnOk = COfflineUI.Find<CQ7UIButton>(buttons, "btn_normal_1");
        m_pOkLabel25 = COfflineUI.Find<CQ7UIString>(m_pBtnOk, "str_menu");
        COffline2622Window.Show(buttons, "btn_normal_0", false);
        // Stops at the first number without a control, so the names must run on from 0 without a
        // gap for all choices to be hidden.
        for (var i = 0; COfflineUI.Find(this, Numbered("group_", i)) is { } choice; i++)
            choice.SetVisible(false);

        // The foot is moved up against the buttons first, because the window's new bottom is read
        // from it. Without a foot, buttons that end at 300 make the window end at 308.
        var foot = COfflineUI.Find(this, "img_bottom");
        foot?.SetPos(foot.m_rcRegion.left, buttons.m_rcRegion.bottom);
        SetRegion(m_rcRegion with { bottom = foot?.m_rcRegion.bottom ?? buttons.m_rcRegion.bottom + MarginWithoutBottom });
        return true;
    }

    private void BindClassicLayout()
    {
        Q7_VERIFY_UI_COMPONENT(out m_pTextTalk, GetChildByID<CQ7UIString>("Text_Talk"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnOk, GetChildByID<CQ7UIButton>("btn_Ok_center"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtnClose, GetChildByID<CQ7UIButton>("btn_close"));
        Q7_VERIFY_UI_COMPONENT(out m_pScrollBar, GetChildByID<CQ7UIScrollBar>("scroll"));
        // Looked up only to be hidden: in this layout btn_Ok_center does the work of going on and
        // of closing.
        foreach (var id in (ReadOnlySpan<string>)["btn_UpperEvent", "btn_Next", "btn_Ok_right", "btn_Pre"])
        {
            Q7_VERIFY_UI_COMPONENT(out var unused, GetChildByID<CQ7UIButton>(id));
            unused?.SetVisible(false);
        }
    }

    private void GoOn()
    {
        if (HasNextPage)
        {
            m_iCurTalk++;
            ShowPage();
            return;
        }
        m_iCurTalk = 0;
        SetVisible(false);
    }

    private void ShowPage()
    {
        m_pTextTalk?.SetString(m_szTalk[m_iCurTalk]);
        Caption(m_pTitle25, CGameProcedure.s_pProcMain?.SpokenTo?.IDString());
        Caption(m_pOkLabel25, HasNextPage ? Q7Lang.L("Next", "Sonraki") : Q7Lang.L("OK", "Tamam"));
        // The order matters: the text is already set and the bar goes back to the top, as
        // UpdateTextForScroll takes the line count from the one and the start line from the other.
        m_pScrollBar?.SetCurrentPos(0);
        UpdateTextForScroll();
    }

    // A change of language would bring the layout's own text back.
    private static void Caption(CQ7UIString? label, string? text)
    {
        label?.m_szStringUif = null;
        label?.SetString(text);
    }

    private void UpdateTextForScroll()
    {
        if (m_pTextTalk == null || m_pScrollBar == null)
            return;
        // A text of 12 lines leaves 4 hidden, so the bar runs from 0 to 4. With 8 lines or fewer
        // the range is 0 and the text stays at its top.
        var hidden = Math.Max(0, m_pTextTalk.m_iLineCount - VisibleLines);
        m_pScrollBar.SetRangeMax(hidden);
        m_pTextTalk.SetStartLine(Math.Clamp(m_pScrollBar.GetCurrentPos(), 0, hidden));
    }
}
