/*
 * Lists the rows of the help table that fit a level and the player's class, three to a page. The
 * level comes from the edit box through SearchQuests, or is the character's own while
 * m_iSearchLevel is below 1. Opening, searching and turning pages go through SetPageNo to
 * ShowPage, which filters the table afresh, clamps the page and fills the controls, so that only
 * the page number and the searched level are kept between calls. Scroll bars act apart from this,
 * through SetTopLine.
 */
using static Velquor.Core.ControlNumbers;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Suggests what to do at a level: the character's own, or one that the player asks for.</summary>
public sealed class CUILevelGuide : CQ7UIBase
{
    public const int MAX_SEARCH_LEVEL_RANGE = 5, MAX_QUESTS_PER_PAGE = 3;

    private const int AnyClass = 100, HighestLevel = 80, VisibleLines = 4;
    private const uint TooHighText = 10100;

    private readonly CQ7UIScrollBar?[] m_pScroll_Guide = new CQ7UIScrollBar?[MAX_QUESTS_PER_PAGE];
    private readonly CQ7UIString?[] m_pText_Guide = new CQ7UIString?[MAX_QUESTS_PER_PAGE], m_pText_Title = new CQ7UIString?[MAX_QUESTS_PER_PAGE];
    private CQ7UIEdit? m_pEdit_Level;
    private CQ7UIString? m_pText_Page, m_pText_Level;
    private CQ7UIButton? m_pBtn_Check, m_pBtn_Up, m_pBtn_Down, m_pBtn_Cancel;

    // A level below 1 means the character's own.
    private int m_iSearchLevel, m_iPageNo;

    private static int OwnLevel => CGameBase.s_pPlayer?.m_InfoBase.iLevel ?? 0;

    /// <summary>Has a description begin at the line that its scroll bar stands on.</summary>
    public static void SetTopLine(CQ7UIScrollBar scroll, CQ7UIString text)
    {
        if (text.m_iLineCount > VisibleLines)
            text.SetStartLine(Math.Clamp(scroll.GetCurrentPos(), 0, text.m_iLineCount - VisibleLines));
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        for (var i = 0; i < MAX_QUESTS_PER_PAGE; i++)
        {
            m_pScroll_Guide[i] = GetChildByID<CQ7UIScrollBar>(Numbered("scroll_guide", i));
            m_pText_Guide[i] = GetChildByID<CQ7UIString>(Numbered("text_guide", i));
            m_pText_Title[i] = GetChildByID<CQ7UIString>(Numbered("text_title", i));
        }
        m_pEdit_Level = GetChildByID<CQ7UIEdit>("edit_level");
        (m_pText_Page, m_pText_Level) = (GetChildByID<CQ7UIString>("text_page"), GetChildByID<CQ7UIString>("text_level"));
        (m_pBtn_Check, m_pBtn_Cancel) = (GetChildByID<CQ7UIButton>("btn_check"), GetChildByID<CQ7UIButton>("btn_cancel"));
        (m_pBtn_Up, m_pBtn_Down) = (GetChildByID<CQ7UIButton>("btn_up"), GetChildByID<CQ7UIButton>("btn_down"));
        return true;
    }

    /// <summary>
    /// The searched level is forgotten too, so a window loaded again starts at the character's own.
    /// </summary>
    public override void Release()
    {
        base.Release();
        Array.Clear(m_pScroll_Guide);
        Array.Clear(m_pText_Guide);
        Array.Clear(m_pText_Title);
        m_pEdit_Level = null;
        m_pText_Page = null;
        m_pText_Level = null;
        m_pBtn_Check = m_pBtn_Up = m_pBtn_Down = m_pBtn_Cancel = null;
        (m_iSearchLevel, m_iPageNo) = (0, 0);
    }

    /// <summary>
    /// Opening goes back to the first page but keeps the level last searched for. Hiding takes the
    /// focus from the edit box, which would otherwise keep it while unseen.
    /// </summary>
    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        if (visible)
            SetPageNo(0);
        else if (m_pEdit_Level?.HaveFocus() == true)
            m_pEdit_Level.KillFocus();
        this.PassFocus(visible);
    }

    public override bool OnKeyPress(int key) => this.HidesBy(key) || base.OnKeyPress(key);

    /// <summary>
    /// The base class gets the wheel first; pages turn only if it did not use it.
    /// </summary>
    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_down", "btn_up");

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_SCROLLBAR_POS)
        {
            // Load fills both arrays by the same number, so the place of a bar is also that of its
            // text. A bar that is not in the array gives -1 and is ignored.
            if (sender is CQ7UIScrollBar bar && Array.IndexOf(m_pScroll_Guide, bar) is >= 0 and var i && m_pText_Guide[i] is { } text)
                SetTopLine(bar, text);
            return true;
        }
        if (message == UIMSG_EDIT_RETURN)
        {
            SearchQuests();
            return true;
        }
        if (message != UIMSG_BUTTON_CLICK)
            return false;
        // The up button goes on to the next page and the down button back to the one before. No
        // bounds are tested here because ShowPage clamps the page.
        if (sender == m_pBtn_Cancel)
            SetVisible(false);
        else if (sender == m_pBtn_Up || sender == m_pBtn_Down)
            SetPageNo(m_iPageNo + (sender == m_pBtn_Up ? 1 : -1));
        else if (sender == m_pBtn_Check)
            SearchQuests();
        else
            return false;
        return true;
    }

    public void SearchQuests()
    {
        // A level of 0 ends the search here. A negative one passes, and being below 1 it brings
        // back the character's own level.
        if (m_pEdit_Level == null || GameProcMainCrt.atoi(m_pEdit_Level.GetString()) is not (not 0 and var level))
            return;
        var highest = OwnLevel + MAX_SEARCH_LEVEL_RANGE;
        // The message does not end the search: at level 30, asking for 50 posts it and then shows
        // level 35.
        if (level > highest)
            CGameProcedure.MessageBoxPost(fmt.format_text_resource(TooHighText, MAX_SEARCH_LEVEL_RANGE), "", MB_OK);
        m_iSearchLevel = Math.Min(level, highest);
        m_pEdit_Level.SetString("");
        SetPageNo(0);
    }

    public void SetPageNo(int page)
    {
        if (!COfflineUI.Mobil25) // there a keyboard would cover what one came to read
            m_pEdit_Level?.SetFocus();
        ShowPage(page);
    }

    /// <summary>
    /// Calls ShowPage and not SetPageNo, so that new texts appear on the same page without moving
    /// the focus to the edit box.
    /// </summary>
    public override void RenewTableTexts()
    {
        if (m_bVisible)
            ShowPage(m_iPageNo);
    }

    private void ShowPage(int page)
    {
        var level = m_iSearchLevel < 1 ? OwnLevel : m_iSearchLevel;
        m_pText_Level?.SetStringAsInt(level);
        // Only the lookup is clamped, not the number shown: a search for 83 displays 83 but lists
        // the hints for 80.
        var hints = HintsFor(Math.Clamp(level, 1, HighestLevel));
        // Three hints or fewer give page 0 alone; four give pages 0 and 1.
        m_iPageNo = Math.Clamp(page, 0, Math.Max(0, hints.Count - 1) / MAX_QUESTS_PER_PAGE);
        for (var i = 0; i < MAX_QUESTS_PER_PAGE; i++)
        {
            // Past the last hint this is null, which also overwrites the slot's texts, so nothing
            // stays from the page before.
            var hint = hints.ElementAtOrDefault(m_iPageNo * MAX_QUESTS_PER_PAGE + i);
            m_pText_Title[i]?.SetString(hint?.szQuestName);
            m_pText_Guide[i]?.SetString(hint?.szQuestDesc);
        }
        m_pText_Page?.SetStringAsInt(m_iPageNo + 1);
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Register(static () => { CGameProcedure.s_pProcMain!.CommandToggleLevelGuide(); }, "guide");

    private static List<__TABLE_HELP> HintsFor(int level)
    {
        // Rows name a family of classes, so the player's class is reduced to its family before
        // comparing. Both ends of a row's level range count as inside.
        var family = CGameBase.GetRepresentClass(CGameBase.s_pPlayer?.m_InfoBase.eClass ?? 0);
        return [.. CGameBase.s_pTbl_Help.m_Datas.Values
            .Where(row => row.iMinLevel <= level && level <= row.iMaxLevel && (row.iReqClass == AnyClass || row.iReqClass == family))];
    }
}
