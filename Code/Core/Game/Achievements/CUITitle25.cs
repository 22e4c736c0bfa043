/*
 * Lists the earned titles, lets the player choose one and asks the server to put it on or take it
 * off. Show and Renew rebuild m_Titles from the states that CUIAchieve25 keeps; then Fill writes
 * the rows and RefreshMini25 the list beside the window. m_iSel is a position in m_Titles, set by
 * a click in MouseProc, and Apply turns it back into an achievement and its title.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The titles that the character has earned. The chosen one stands before its name and adds its bonuses.</summary>
public sealed class CUITitle25 : CUIClanSub25
{
    private const string Row = "group_title_";

    /// <summary>For each title, the first completed achievement that gives it.</summary>
    public readonly List<int> m_Titles = [];

    /// <summary>The title in the first row, and the chosen one, -1 for none.</summary>
    public int m_iTop, m_iSel = -1;

    /// <summary>
    /// Looked up on first use and kept until Release, after which the rows are looked for anew.
    /// </summary>
    private CQ7UIBase[]? _rows;

    public int Rows => RowControls.Length;

    /// <summary>
    /// Tries as many numbers as there are children and stops at the first gap: with rows 0, 1 and
    /// 3, only 0 and 1 count.
    /// </summary>
    private CQ7UIBase[] RowControls =>
        _rows ??= [.. Enumerable.Range(0, m_Children.Count).Select(i => m_Children.FirstOrDefault(child => child.HasId(Row + i))).TakeWhile(row => row != null)!];

    public void Show()
    {
        FindTitles();
        (m_iTop, m_iSel) = (0, -1);
        Fill();
        Open25();
        RefreshMini25();
    }

    /// <summary>Takes in what the server has told since the window was opened. The choice stays.</summary>
    public void Renew()
    {
        // The choice is remembered as an achievement, since a new title can shift the positions:
        // one chosen at 1 may stand at 2 afterwards. Without a choice, position -1 gives 0, which
        // IndexOf does not find among the titles, so it stays -1.
        var chosen = m_Titles.ElementAtOrDefault(m_iSel);
        FindTitles();
        m_iSel = m_Titles.IndexOf(chosen);
        Fill();
        RefreshMini25();
    }

    public void Fill()
    {
        F("text_none")?.SetVisible(m_Titles.Count == 0);
        for (var i = 0; i < Rows; i++)
        {
            // Row i shows the title at m_iTop + i; rows past the end of the list are hidden.
            var (row, position) = (RowControls[i], m_iTop + i);
            row.SetVisible(position < m_Titles.Count);
            if (position >= m_Titles.Count)
                continue;
            Set(F(row, "str_title"), NameOf(m_Titles[position]));
            F(row, "Img_select")?.SetVisible(position == m_iSel);
        }
    }

    /// <summary>Fills the list beside the window.</summary>
    public void RefreshMini25()
    {
        // Hands over all titles, not only those in the rows, and the title whose bonuses are
        // active, 0 without a player.
        COffline2622AchieveMini.Refresh(m_Titles.Select(Described), CGameBase.s_pPlayer?.m_InfoExt.iSkillTitle ?? 0);
        COffline2622AchieveMini.Follow(this);
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible || (flags & UI_MOUSE_LBCLICK) == 0)
            return base.MouseProc(flags, current, previous);
        // Hidden rows are passed over, so a click where no title stands chooses nothing. Clicks
        // outside the rows, on the buttons for instance, go on to the base class.
        var row = Array.FindIndex(RowControls, row => row.m_bVisible && row.IsIn(current.x, current.y));
        if (row < 0)
            return base.MouseProc(flags, current, previous);
        m_iSel = m_iTop + row;
        Fill();
        return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_BUTTON_CLICK && sender.HasId("btn_apply"))
            Apply();
        else if (message == UIMSG_BUTTON_CLICK && sender.HasId("btn_take_off"))
            TakeOff();
        else
            return base.ReceiveMessage(sender, message);
        return true;
    }

    public override void Release()
    {
        _rows = null;
        base.Release();
    }

    private void Apply()
    {
        if (CGameProcedure.s_pProcMain is not { } main)
            return;
        // True before a choice is made, as m_iSel is then -1.
        if (m_iSel < 0 || m_iSel >= m_Titles.Count)
        {
            COffline2622Window.SystemMsg(Q7Lang.L("Choose a title first.", "Önce bir unvan seç."));
            return;
        }
        // Two requests, as the title before the name and the bonuses are set apart from each
        // other. The second needs the title's number besides the achievement's.
        main.MsgSend_AchieveTitle25(m_Titles[m_iSel], 0);
        main.MsgSend_AchieveSkillTitle25(m_Titles[m_iSel], CUIAchieve25.TitleOf(m_Titles[m_iSel]));
    }

    // From before the name, and its bonuses: whichever there is.
    private static void TakeOff()
    {
        // Without a player both comparisons are false, so nothing is sent and the message below is
        // shown.
        var own = CGameBase.s_pPlayer?.m_InfoExt;
        if (own?.iCoverTitle > 0)
            CGameProcedure.s_pProcMain?.MsgSend_AchieveTitle25(0, 0);
        if (own?.iSkillTitle > 0)
            CGameProcedure.s_pProcMain?.MsgSend_AchieveSkillTitle25(0, 0);
        if (own is not ({ iCoverTitle: > 0 } or { iSkillTitle: > 0 }))
            COffline2622Window.SystemMsg(Q7Lang.L("You wear no title.", "Takılı bir unvanın yok."));
    }

    private static string NameOf(int achievement) => CUIAchieve25.TitleName(CUIAchieve25.TitleOf(achievement));

    /// <summary>
    /// The Id is the title's number, whereas m_Titles holds achievements.
    /// </summary>
    private static COffline2622Title.TitleRow Described(int achievement) => new()
    {
        Id = CUIAchieve25.TitleOf(achievement),
        Name = NameOf(achievement),
        Effects = CUIAchieve25.TitleEffects25(CUIAchieve25.TitleOf(achievement)),
    };

    /// <summary>
    /// If achievements 12 and 30 both give title 5 and are completed, only the one that comes first
    /// in s_Main is listed. Without the achievements window the list stays empty, because the
    /// states are kept there.
    /// </summary>
    private void FindTitles()
    {
        m_Titles.Clear();
        if (CGameProcedure.s_pProcMain?.m_pUIAchieve25 is { } achievements)
            m_Titles.AddRange(CUIAchieve25.s_Main.Where(entry => entry.Value.sTitleID > 0)
                .Where(entry => AchieveState.IsCompleted(achievements.m_Status.GetValueOrDefault(entry.Key).State))
                .DistinctBy(entry => entry.Value.sTitleID).Select(entry => entry.Key));
    }
}
