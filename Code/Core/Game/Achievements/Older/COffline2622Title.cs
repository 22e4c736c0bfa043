/*
 * Runs the titles window, which lists five titles a page and describes the chosen one. Paging and
 * row presses only change m_iPage or m_iSel and call Refresh, which limits the page, fills the
 * rows and updates the mini window through COffline2622AchieveMini. Whether a title is owned comes
 * from the achievements, so their arrival also triggers a refresh. Applying or removing a title
 * goes out through the host hooks; the titles in use change here when Current or CurrentSkill is
 * called.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The older window of titles, which nothing opens or fills; players use <see cref="CUITitle25"/>.</summary>
public sealed partial class COffline2622Title : COffline2622Window
{
    public const int ROWS = 5;

    private const int None = -1;

    public static COffline2622Title? s_pInstance;

    public int m_iPage;

    /// <summary>The chosen title's place in the whole list, -1 for none.</summary>
    public int m_iSel = None;

    /// <summary>
    /// Guards each index into s_Titles, as the list can be replaced by a shorter one while m_iSel
    /// and m_iPage stay.
    /// </summary>
    private static bool IsKnown(int index) => index >= 0 && index < s_Titles.Count;

    public static COffline2622Title? Instance(bool bCreate) =>
        bCreate ? s_pInstance = Made(s_pInstance, @"ui\re_title_window.uif", 0) : s_pInstance;

    public static void Open(bool bToggle)
    {
        if (Instance(true) is not { } window || window.ClosedAsToggle(bToggle))
            return;
        window.Refresh();
        window.Open();
        // The achievements are requested because Owned looks them up; until they arrive, a title
        // tied to one counts as not obtained.
        COffline2622Achieve.HostRequest?.Invoke();
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Show("btn_force", false);
        Find<CQ7UIButton>("btn_title")?.SetState(UI_STATE_BUTTON_DOWN);
        return true;
    }

    public override void Close()
    {
        base.Close();
        // Comes after base.Close, so that the mini window is handed this one in its closed state.
        COffline2622AchieveMini.Follow(this);
    }

    public void Refresh()
    {
        Text("str_title_0", s_Titles.Find(title => title.Id == s_iCurrent)?.Name);
        Text("str_title_1", s_Titles.Find(title => title.Id == s_iSkill)?.Name);
        // Rounds up: 11 titles make (11 + 4) / 5 = 3 pages, and an empty list still makes one,
        // shown as 1/1.
        var pages = Math.Max(1, (s_Titles.Count + ROWS - 1) / ROWS);
        // TurnTo passes on pages before the first or after the last, and a new list may be
        // shorter, so the limit is applied here for all callers.
        m_iPage = Math.Clamp(m_iPage, 0, pages - 1);
        Text("str_page", $"{m_iPage + 1}/{pages}");
        for (var i = 0; i < ROWS; i++)
            FillRow(i, m_iPage * ROWS + i);
        // The choice is described only on its own page: with m_iSel 7, that is page 1. IsKnown has
        // to be asked first, since -1 / 5 is 0 and would pass for the first page.
        Describe(IsKnown(m_iSel) && m_iSel / ROWS == m_iPage ? s_Titles[m_iSel] : null);
        COffline2622AchieveMini.Refresh(s_Titles, s_iSkill);
        COffline2622AchieveMini.Follow(this);
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id.ToLowerInvariant())
        {
            case "btn_left": TurnTo(m_iPage - 1); return true;
            case "btn_right": TurnTo(m_iPage + 1); return true;
            case "btn_apply": Apply(); return true;
            case "btn_cover_init": TakeCoverOff(); return true;
            case "btn_ability_init": HostReset?.Invoke(true); return true;
            case "btn_state" or "btn_friends" or "btn_clan" or "btn_title": return COffline2622CharTabs.Switch(this, id);
            default: return base.OnButton(id, sender);
        }
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!IsPress(flags))
            return base.MouseProc(flags, current, previous);
        for (var i = 0; i < ROWS; i++)
        {
            // Passes over rows that are hidden, not under the cursor, or without a title behind
            // them.
            if (Find($"group_title_{i}") is not { m_bVisible: true } row || !row.IsIn(current.x, current.y) || !IsKnown(m_iPage * ROWS + i))
                continue;
            // Kept as a place in the whole list, so the choice survives paging: row 2 on page 1 is
            // title 7.
            m_iSel = m_iPage * ROWS + i;
            Refresh();
            return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
        }
        return base.MouseProc(flags, current, previous);
    }

    private static void TakeCoverOff()
    {
        // Without a reset hook, selecting title 0 takes the title off instead.
        if (HostReset != null)
            HostReset(false);
        else
            HostSelectTitle?.Invoke(0);
    }

    private void TurnTo(int page)
    {
        m_iPage = page;
        Refresh();
    }

    private void FillRow(int place, int index)
    {
        if (Find($"group_title_{place}") is not { } row)
            return;
        row.SetVisible(IsKnown(index));
        if (!IsKnown(index))
            return;
        var (title, owned) = (s_Titles[index], Owned(s_Titles[index]));
        // Either role marks the title, before the name or for its bonuses.
        Text(row, "str_title", title.Id == s_iCurrent || title.Id == s_iSkill ? title.Name + Q7Lang.L(" (in use)", " (kullanımda)") : title.Name);
        Show(row, "Img_Open_0", owned);
        Show(row, "Img_None_0", !owned);
        Show(row, "Img_Open_1", false);
        Show(row, "Img_None_1", false);
        Show(row, "Img_select", index == m_iSel);
    }

    private void Describe(TitleRow? title)
    {
        // No title counts as not owned, which also disables the apply button below.
        var owned = title != null && Owned(title);
        Text("str_title_explain", title == null ? Q7Lang.L("Select a title.", "Bir unvan seç.")
            : title.Effects.Length > 0 ? title.Effects
            : Q7Lang.L("No stat effect.", "Stat etkisi yok."));
        Text("str_title_condition", title == null ? "" : (owned ? Q7Lang.L("Obtained: ", "Kazanıldı: ") : Q7Lang.L("Condition: ", "Koşul: ")) + title.Condition);
        Enable(this, "btn_apply", owned);
    }

    private void Apply()
    {
        // Checked again here rather than relying on the button's state; each refusal tells the
        // player why.
        if (!IsKnown(m_iSel))
        {
            SystemMsg(Q7Lang.L("Select a title first.", "Önce bir unvan seç."));
            return;
        }
        if (!Owned(s_Titles[m_iSel]))
        {
            SystemMsg(Q7Lang.L("You have not obtained this title yet.", "Bu unvanı henüz kazanmadın."));
            return;
        }
        // One press gives the title both roles, through two separate requests. Nothing is changed
        // locally.
        HostSelectTitle?.Invoke(s_Titles[m_iSel].Id);
        HostSelectSkillTitle?.Invoke(s_Titles[m_iSel].Id);
    }

    /// <summary>
    /// Drops the window together with the static list and both titles in use, so that the next
    /// character starts without them.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void Forget()
    {
        s_pInstance?.Dispose();
        s_pInstance = null;
        s_Titles = [];
        s_iCurrent = 0;
        s_iSkill = 0;
    }
}
