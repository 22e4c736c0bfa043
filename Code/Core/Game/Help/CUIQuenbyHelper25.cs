/*
 * Runs the tabbed window behind the options, the help and the quest list. Load looks the controls
 * up once and leaves the window hidden; Open, Toggle and a tab button then end in ShowTab, which
 * sets m_iTab and the visible groups and fills the menu or the quest rows. Clicks on buttons
 * arrive through ReceiveMessage, clicks on plain text rows through MouseProc, and both hand them
 * from one handler to the next until one accepts. m_iTab outlives hiding, so Toggle and
 * RenewTableTexts can bring the same tab back.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The window with the options, the help and the quests in progress (F10). Every part of its layout may be missing.</summary>
public sealed partial class CUIQuenbyHelper25 : CUIOptionPanel25
{
    /// <summary>
    /// The values are positions in s_TabIDs, and so in m_pTabs: a new tab needs the same place in
    /// both, as OnClick takes the index of a button for its tab.
    /// </summary>
    public const int TAB_OPTION = 0, TAB_HELP = 1, TAB_QUESTLIST = 2, TAB_QUESTGUIDE = 3, TAB_STORY = 4;

    /// <summary>
    /// Holds until the first ShowTab; below TAB_OPTION, so that Toggle's Math.Max turns it into the
    /// options.
    /// </summary>
    private const int NoTab = -1;

    private static readonly string[] s_TabIDs = ["btn_option", "btn_help", "btn_questlist", "btn_questguide", "btn_story"];

    private CQ7UIButton?[] m_pTabs = [];
    private CQ7UIBase? m_pGroupOption, m_pGroupMenu, m_pGroupHelpContent, m_pGroupHelpSub, m_pGroupFaq, m_pGroupQuestList, m_pGroupQuestGuide;
    private CQ7UIButton? m_pBtnClose, m_pBtnSave;
    private CQ7UIString? m_pTalk;
    private int m_iTab = NoTab;

    /// <summary>
    /// Looked up anew at each use; null before the main procedure or its window exists, and callers
    /// then do nothing.
    /// </summary>
    private static CUIQuenbyHelper25? Window => CGameProcedure.s_pProcMain?.m_pUIQuenbyHelper25;

    /// <summary>For checks: what shows.</summary>
    public string TestState25
    {
        get
        {
            var groups = string.Join(',', m_OptGroups.Where(group => group.Value.m_bVisible).Select(group => group.Key));
            return string.Create(CultureInfo.InvariantCulture, $"tab={m_iTab} page={m_iOptionPage} menu={m_MenuItems.Count} binds={BindCount25} gorunen={groups}");
        }
    }

    /// <summary>A numbered text, or its number when the content has none.</summary>
    public static string TextOf(uint n) => Q7Lang.Text(n, CGameBase.s_pTbl_Texts.Find(n)?.szText ?? n.ToString(CultureInfo.InvariantCulture));

    /// <summary>All texts below a control.</summary>
    public static IEnumerable<CQ7UIString> StringsOf(CQ7UIBase? control) =>
        control?.m_Children.ToArray().SelectMany(child => StringsOf(child).Prepend(child as CQ7UIString).OfType<CQ7UIString>()) ?? [];

    /// <summary>The first text below a control.</summary>
    public static CQ7UIString? FirstString25(CQ7UIBase? control) => StringsOf(control).FirstOrDefault();

    /// <summary>Shows the window with one of its tabs.</summary>
    public void Open(int tab)
    {
        COption25.Reload();
        SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
        ShowTab(tab);
    }

    /// <summary>Hides the window, or shows it with the tab that it had.</summary>
    public void Toggle()
    {
        // With tab 2 shown last, Max(0, 2) opens the quest list again; before any tab was shown,
        // Max(0, -1) opens the options.
        if (m_bVisible)
            SetVisible(false);
        else
            Open(Math.Max(TAB_OPTION, m_iTab));
    }

    /// <summary>
    /// Can be called again for the present tab, which RenewTableTexts uses to rebuild the texts.
    /// </summary>
    public void ShowTab(int tab)
    {
        m_iTab = tab;
        for (var i = 0; i < m_pTabs.Length; i++)
            SetOn(m_pTabs[i], i == tab);
        m_pGroupOption?.SetVisible(tab == TAB_OPTION);
        m_pGroupMenu?.SetVisible(tab is TAB_OPTION or TAB_HELP);
        m_pGroupQuestList?.SetVisible(tab == TAB_QUESTLIST);
        // Hidden whatever the tab is, so that no page of an earlier tab stays; SelectHelpMenu25
        // shows the topics or the questions again.
        foreach (var group in (ReadOnlySpan<CQ7UIBase?>)[m_pGroupHelpContent, m_pGroupHelpSub, m_pGroupFaq, m_pGroupQuestGuide])
            group?.SetVisible(false);

        // Quest rows exist just for their own tab: any other tab drops them.
        if (tab == TAB_QUESTLIST)
            FillQuestList25();
        else
            DropQuestRows25();
        if (tab == TAB_OPTION)
        {
            ShowOptionTab();
            return;
        }
        // Stays empty for a tab other than the help, and BuildMenu then gets no entries.
        var texts = new List<string>();
        if (tab == TAB_HELP)
            ShowHelpTab25(texts);
        BuildMenu(texts);
        SelectMenu(0);
    }

    /// <summary>Shows everything in the present language, once the tables have it.</summary>
    public override void RenewTableTexts()
    {
        NameResetButton();
        // A hidden window can wait, since Open runs ShowTab anyway.
        if (m_bVisible)
            ShowTab(m_iTab);
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // A button that the layout lacks leaves a null in its place, so the later ones keep their
        // tab numbers.
        m_pTabs = Array.ConvertAll(s_TabIDs, GetChildByID<CQ7UIButton>);
        m_pBtnClose = GetChildByID<CQ7UIButton>("btn_close");
        m_pGroupOption = GetChildByID("group_option");
        m_pGroupMenu = GetChildByID("group_help_menu");
        m_pGroupHelpContent = GetChildByID("group_help_content");
        m_pGroupHelpSub = GetChildByID("group_help_sub_menu");
        m_pGroupFaq = GetChildByID("group_faq");
        m_pGroupQuestList = GetChildByID("group_questlist");
        m_pGroupQuestGuide = GetChildByID("group_questguide");
        m_pTalk = GetChildByID<CQ7UIString>("txt_talk");
        LoadOptionPages();
        LoadMenu();
        // Needs the help groups found above, because it searches for its controls inside them.
        LoadHelp25();
        LoadFaq();
        m_pTalk?.SetString("");
        SetVisibleWithNoSound(false);
        return true;
    }

    public override void Release()
    {
        ReleaseSample();
        base.Release();
        // These hold controls of the window that has just been released.
        m_MenuItems.Clear();
        m_OptGroups.Clear();
        m_QuestRows25.Clear();
    }

    public override void Tick()
    {
        base.Tick();
        if (m_bVisible && m_iTab == TAB_QUESTLIST)
            TickQuestList();
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null)
            return false;
        // The first handler that returns true ends the chain, so the order decides who gets a
        // message that several would take.
        return message == UIMSG_BUTTON_CLICK && OnClick(sender) || HelpMessage25(sender, message) || HandleBind(sender, message)
            || base.ReceiveMessage(sender, message);
    }

    /// <summary>
    /// Help and quest rows are texts without click messages of their own, so a left click is tested
    /// against their places first; a hit keeps the base class from seeing it.
    /// </summary>
    public override int MouseProc(int flags, _POINT current, _POINT previous) =>
        m_bVisible && (flags & UI_MOUSE_LBCLICK) != 0 && (HelpClick25(current) || OpenQuestAt(current))
            ? UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION
            : base.MouseProc(flags, current, previous);

    // The windows that its pages have opened lead nowhere without its button for saving.
    protected override void OnHidden25()
    {
        base.OnHidden25();
        m_bFont2 = false;
        foreach (var window in (ReadOnlySpan<CUIOptionSubWnd25?>)[s_pDxOption25, s_pLootOption25, s_pSkillIconOption25])
            window?.SetVisible(false);
        // Hiding by any route ends here, so changes to the options that were not saved do not
        // outlive the window.
        COption25.DropChanges();
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        // The lambdas read Window at the click, not at registration, so they may be registered
        // before the window exists.
        TaskbarButtons.Register(static () => Window?.Open(TAB_OPTION), "btn_option", "btn_option1", "btn_option2");
        TaskbarButtons.Register(static () => Window?.Open(TAB_HELP), "btn_question");
        TaskbarButtons.Register(static () => Window?.Toggle(), "btn_seed_dorv", "btn_seed_vant");
    }

    /// <summary>
    /// False comes just from OnOptionButton, the last to be asked; ReceiveMessage then tries the
    /// other handlers.
    /// </summary>
    private bool OnClick(CQ7UIBase sender)
    {
        if (sender == m_pBtnClose)
            SetVisible(false);
        else if (Array.IndexOf(m_pTabs, sender) is >= 0 and var tab)
            ShowTab(tab);
        else if (sender == m_pMenuUp || sender == m_pMenuDown)
            ScrollMenu(sender == m_pMenuUp ? -1 : 1);
        else if (m_MenuItems.FindIndex(item => item == sender) is >= 0 and var item)
            SelectMenu(item);
        else if (sender == m_pBtnSave)
            SaveAndApply();
        else
            return OnOptionButton(sender);
        return true;
    }
}
