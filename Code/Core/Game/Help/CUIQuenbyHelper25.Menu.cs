/*
 * Clones one template button per text into the menu's group and keeps the clones as the entries.
 * BuildMenu replaces the entries, SelectMenu marks one and opens its page or chapter, and
 * ScrollMenu moves the first visible row. All three end in LayoutMenu, which places the buttons
 * from m_iMenuTop and m_iMenuSel. LoadMenu has to run first, as without a template no entries are
 * made.
 */
namespace Velquor.Core;

// The column at the left: the pages of the options, or the chapters of the help.
public sealed partial class CUIQuenbyHelper25
{
    private readonly List<CQ7UIButton> m_MenuItems = [];
    private string[] m_MenuTexts = [];
    private CQ7UIButton? m_pMenuTemplate, m_pMenuUp, m_pMenuDown;
    private CQ7UIBase? m_pMenuTree;
    private int m_iMenuTop;
    private int m_iMenuSel = -1;

    /// <summary>Where the entries stand.</summary>
    public _RECT MenuRect => m_pMenuTree?.m_rcRegion ?? default;

    private int MenuItemHeight => m_pMenuTemplate?.GetHeight() ?? 0;

    /// <summary>
    /// A region 200 high with entries of 24 holds 8. The inner Max avoids a division by zero
    /// without a template, the outer one keeps at least one row.
    /// </summary>
    private int MenuVisibleCount => Math.Max(1, (MenuRect.bottom - MenuRect.top) / Math.Max(1, MenuItemHeight));

    /// <summary>An entry's button, null when there is none.</summary>
    public CQ7UIButton? MenuItem25(int i) => m_MenuItems.ElementAtOrDefault(i);

    public void BuildMenu(IEnumerable<string> texts)
    {
        foreach (var item in m_MenuItems)
            item.Dispose();
        m_MenuItems.Clear();
        m_MenuTexts = [.. texts];
        (m_iMenuTop, m_iMenuSel) = (0, -1);
        if (m_pMenuTemplate == null || m_pGroupMenu == null)
            return;
        foreach (var text in m_MenuTexts)
        {
            var item = (CQ7UIButton)COfflineUI.Clone(m_pMenuTemplate, m_pGroupMenu)!;
            foreach (var label in StringsOf(item))
                label.SetString(text);
            item.SetVisible(true);
            m_MenuItems.Add(item);
        }
        LayoutMenu();
    }

    /// <summary>Selects an entry and shows what belongs to it.</summary>
    public void SelectMenu(int i)
    {
        // The cast turns -1 into 4294967295, so one comparison refuses negative numbers too.
        if ((uint)i >= m_MenuItems.Count)
            return;
        m_iMenuSel = i;
        // An entry's place is not its page number: if the layout lacks page 1, entry 1 opens page
        // 2 through m_Pages.
        if (m_iTab == TAB_HELP)
            SelectHelpMenu25(i);
        else if (m_iTab == TAB_OPTION)
            ShowOptionPage(m_Pages[i]);
        LayoutMenu();
    }

    private void LoadMenu()
    {
        m_pMenuTemplate = m_pGroupMenu?.GetChildByID<CQ7UIButton>("btn_help_menu_default");
        m_pMenuUp = m_pGroupMenu?.GetChildByID<CQ7UIButton>("btn_up");
        m_pMenuDown = m_pGroupMenu?.GetChildByID<CQ7UIButton>("btn_down");
        m_pMenuTree = m_pGroupMenu?.GetChildByID("tree_help_menu");
        m_pMenuTemplate?.SetVisible(false);
        m_pMenuTree?.SetVisible(false);
    }

    private void LayoutMenu()
    {
        var count = MenuVisibleCount;
        for (var i = 0; i < m_MenuItems.Count; i++)
        {
            // With m_iMenuTop at 2, entry 1 gets row -1 and is hidden, and entry 2 gets row 0.
            var row = i - m_iMenuTop;
            m_MenuItems[i].SetVisible(row >= 0 && row < count);
            m_MenuItems[i].SetPos(m_pMenuTemplate!.m_rcRegion.left, MenuRect.top + row * MenuItemHeight);
            SetOn(m_MenuItems[i], i == m_iMenuSel);
        }
        m_pMenuUp?.SetVisible(m_MenuItems.Count > count);
        m_pMenuDown?.SetVisible(m_MenuItems.Count > count);
    }

    private void ScrollMenu(int rows)
    {
        // With 11 entries and room for 8, the top stays within 0 to 3. The inner Max matters when
        // all entries fit, since Math.Clamp throws if its upper bound is below the lower.
        m_iMenuTop = Math.Clamp(m_iMenuTop + rows, 0, Math.Max(0, m_MenuItems.Count - MenuVisibleCount));
        LayoutMenu();
    }
}
