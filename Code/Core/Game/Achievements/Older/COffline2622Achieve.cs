/*
 * Runs the achievements window: opening, choosing a section and category, turning pages and
 * passing button presses to the cards. Each input changes the static-free view state (m_iSection,
 * m_iGroup, m_iPage, m_iOpenCard) and then calls Refresh, which draws either the summary or the
 * section from the shared static lists. Load has to find the controls before any of this shows.
 * SetSection itself only switches pages and buttons, so its callers refresh afterwards.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The older window of achievements, which nothing opens or fills; players use <see cref="CUIAchieve25"/>.</summary>
public sealed partial class COffline2622Achieve : COffline2622Window
{
    public const int TABS = 5, CARDS = 5, CATEGORIES = 10;

    private const int None = -1, MoveStrip = 50, PageDigits = 3;
    private const string SectionButton = "btn_Section_";

    public static readonly string[] TAB_ICONS = CUIAchieve25.s_BolumSimge25;
    public static readonly string[] TAB_NAMES = ["Normal", "Quest", "War", "Adventure", "Challenge"];

    public static COffline2622Achieve? s_pInstance;

    /// <summary>The chosen section, or -1 for the summary; the chosen category of it, or -1 for all; the open card, or -1.</summary>
    public int m_iSection = None, m_iGroup = None, m_iOpenCard = None;

    public int m_iPage;

    /// <summary>The categories of the section.</summary>
    public List<int> m_Groups = [];

    private readonly CQ7UIImage?[] m_pRecentIcons = new CQ7UIImage?[AchieveCode.Recent];
    private CQ7UIBase? m_pSummary, m_pAchieve, m_pRegion;
    private CQ7UIEdit? m_pEditPage;

    /// <summary>
    /// With false this only looks up the window and may return null; with true the result of Made
    /// is kept for later calls.
    /// </summary>
    public static COffline2622Achieve? Instance(bool bCreate) =>
        bCreate ? s_pInstance = Made(s_pInstance, @"ui\re_achieve.uif", MoveStrip) : s_pInstance;

    public static void Open(bool bToggle)
    {
        if (Instance(true) is not { } window || window.ClosedAsToggle(bToggle))
            return;
        // On the summary, SetSection sets page visibility and button states before the first
        // drawing; a section chosen earlier is left as it was.
        if (window.m_iSection < 0)
            window.SetSection(None);
        window.Refresh();
        window.Open();
        // Asked for after opening, because RefreshShown passes over a window that is not visible
        // when the answer comes.
        HostRequest?.Invoke();
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        (m_pSummary, m_pAchieve) = (GetChildByID("Base_Summary"), GetChildByID("Base_Achieve"));
        m_pRegion = m_pAchieve?.GetChildByID("area_region");
        m_pEditPage = m_pAchieve?.GetChildByID<CQ7UIEdit>("edit_page");
        m_pEditPage?.SetMaxString(PageDigits);
        MakeCards();
        // A box that the layout lacks leaves null here, which ShowRecent tolerates.
        for (var i = 0; i < m_pRecentIcons.Length; i++)
            m_pRecentIcons[i] = IconIn(m_pSummary?.GetChildByID($"Base_Inform_{i}"));
        return true;
    }

    /// <summary>Chooses a section, with all of its categories from the first page on. What shows changes with the next refresh.</summary>
    public void SetSection(int iSection)
    {
        m_iSection = iSection;
        m_iGroup = None;
        m_iOpenCard = None;
        m_iPage = 0;
        m_pSummary?.SetVisible(iSection < 0);
        m_pAchieve?.SetVisible(iSection >= 0);
        if (iSection < 0)
            HideCards();
        // There is one button more than there are sections: button 5 stands for the summary. So -1
        // presses button 5, and 2 presses button 2.
        for (var button = 0; button <= TABS; button++)
            Find<CQ7UIButton>(SectionButton + button)?.SetState(
                button == (iSection < 0 ? TABS : iSection) ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        m_pEditPage?.KillFocus();
    }

    public void Refresh()
    {
        if (m_iSection < 0)
            RefreshSummary();
        else
            RefreshTab();
    }

    public override void Close()
    {
        m_pEditPage?.KillFocus();
        base.Close();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        // Buttons on a card are recognised by their parent, and go first. If PressOnCard declines,
        // the press is still tried as one of the window's own buttons.
        if (Array.FindIndex(m_pCards, card => card != null && card == sender.m_pParent) is >= 0 and var card && PressOnCard(card, sender))
            return true;
        // The last character is the section: "btn_Section_2" gives 2, and "btn_Section_5" gives
        // TABS, which becomes None for the summary. Other endings fall through to the checks
        // below.
        if (id.StartsWith(SectionButton, StringComparison.OrdinalIgnoreCase) && id[^1] - '0' is >= 0 and <= TABS and var section)
        {
            SetSection(section == TABS ? None : section);
            Refresh();
            return true;
        }
        if (sender.HasId("btn_left"))
            TurnTo(m_iPage - 1);
        else if (sender.HasId("btn_right"))
            TurnTo(m_iPage + 1);
        else if (sender.HasId("btn_page"))
            TurnToTyped();
        else
            return base.OnButton(id, sender);
        return true;
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        if (edit != m_pEditPage)
            return false;
        TurnToTyped();
        return true;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        // Categories belong to a section, so presses on the summary, or beside the categories, go
        // to the base window.
        if (!IsPress(flags) || m_iSection < 0 || CategoryAt(current) is not { } category)
            return base.MouseProc(flags, current, previous);
        m_iGroup = category;
        // Page and open card counted within the former category, so both start afresh.
        m_iPage = 0;
        m_iOpenCard = None;
        Refresh();
        return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
    }

    /// <summary>
    /// Starts with the first section's picture; ShowRecent puts in that of the achievement's own
    /// section. Null when the box or its icon area is missing.
    /// </summary>
    private static CQ7UIImage? IconIn(CQ7UIBase? box) =>
        box?.GetChildByID("Area_Icon") is { } area ? Image(box, TAB_ICONS[0], area.m_rcRegion, 0, 0, 1, 1) : null;

    /// <summary>
    /// A section number outside 0 to 4 takes the nearest name, so a row with an unexpected Tab
    /// cannot index past the array.
    /// </summary>
    private static string NameOf(int section) => TAB_NAMES[Math.Clamp(section, 0, TABS - 1)];

    private static string IconOf(int section) => TAB_ICONS[Math.Clamp(section, 0, TABS - 1)];

    private static void Fill(CQ7UIBase? parent, string id, int range, int value)
    {
        if (COfflineUI.Find<CQ7UIProgress>(parent, id) is not { } bar)
            return;
        bar.SetRange(0, range);
        bar.SetCurValue(value);
    }

    /// <summary>
    /// Closes the open card as well, since it belongs to the page being left.
    /// </summary>
    private void TurnTo(int page)
    {
        (m_iPage, m_iOpenCard) = (page, None);
        Refresh();
    }

    private void TurnToTyped()
    {
        // Players count pages from 1 and m_iPage from 0, so a typed 3 turns to page 2. Text that
        // is no whole number leaves the page alone.
        if (m_pEditPage != null && int.TryParse(m_pEditPage.GetString().Trim(), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var page))
            TurnTo(page - 1);
    }

    /// <summary>
    /// The lists are static and outlive the window, so they are cleared with it; otherwise the next
    /// character would start with this one's data. The host hooks stay, as they are reset with the
    /// client.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void Forget()
    {
        WindowSetUp.Drop(ref s_pInstance);
        ForgetData();
    }
}
