/*
 * Builds the frame around the pages: the close button, search bar, tabs, balances and the box of
 * the last viewed entry. Build calls BuildShell once, after it has made the layers, and Rebuild
 * leaves all this in place, as it clears only the page layer and its hits. Most buttons are just
 * rectangles whose callbacks lead to ShowPage or to another method of the store. The controls kept
 * in fields are those that change later, for example through ShowViewed, SetSearchType and
 * TabLook.
 */
namespace Velquor.Core;

// What stays while the pages change. Most of its buttons are part of one picture, so only their places stand here.
public sealed partial class COfflinePusStore
{
    private const uint Pink = 0xFFFF6699, BalanceLabel = 0xFF72726A, Separator = 0xFF151606;

    /// <summary>
    /// Both arrays are indexed by the TAB_ constants, like TAB_NAMES.
    /// </summary>
    private readonly CQ7UIImage?[] m_pTabBg = new CQ7UIImage?[TAB_NAMES.Length];
    private readonly CQ7UIString?[] m_pTabTxt = new CQ7UIString?[TAB_NAMES.Length];
    private CQ7UIImage? m_pClose, m_pRadioName, m_pRadioDesc;
    private CQ7UIString? m_pCombo, m_pTC, m_pBonus, m_pTL, m_pViewName, m_pViewPrice, m_pViewNone;
    private CQ7UIEdit? m_pSearch;

    private void BuildShell()
    {
        LoadSheets();
        foreach (var piece in COfflinePusAtlas.UIF_FRAME)
            Borrow(@"UI\re_power_up.dxt", piece);
        Pic(m_pShell, "shell", FX, FY);
        BuildCloseButton();
        BuildSearchBar();
        ShellHit(783, 31, 213, 79, () => ShowPage(PAGE_MAIN, TAB_SPECIALS));
        BuildTabs();
        BuildBalances();
        ShellHit(774, 260, 221, 43, OpenWeb);
        ShellHit(774, 310, 221, 43, null);
        ShellHit(774, 361, 221, 43, OpenWeb);
        BuildViewedBox();
        ShellHit(775.9f, 547.9f, 50, 77, null);
        ShellHit(832.9f, 547.9f, 50, 77, () => ShowPage(PAGE_SUGGESTED, -1));
        ShellHit(888.9f, 547.9f, 50, 77, () => ShowPage(PAGE_CART, -1));
        ShellHit(944.4f, 547.9f, 50, 77, OpenRefund);
        ShellHit(776, 633, 218, 26, () => ShowPage(PAGE_LIST, TAB_BUNDLES));
        ShellHit(776, 665, 218, 26, () => ShowPage(PAGE_SALE, TAB_ONSALE));
    }

    // All at once, so that no page shows without its ground when it is first opened.
    private void LoadSheets()
    {
        // One hidden picture for each sheet is enough, so the first piece of every Page stands for
        // the rest.
        foreach (var sheet in COfflinePusAtlas.s_Data.DistinctBy(piece => piece.Page))
            Pic(m_pShell, sheet.Name, 0, 0)?.SetVisible(false);
    }

    private void BuildCloseButton()
    {
        const int normal = 0, pointed = 2;
        m_pClose = Borrow(@"UI\re_main_ui_01.dxt", COfflinePusAtlas.UIF_CLOSE[normal]);
        // Pointing at the button swaps only the texture part; the image keeps the place of the
        // normal piece.
        AddHit(m_ShellHits, 1001, 15, 27, 26, Close, isOn =>
        {
            var part = COfflinePusAtlas.UIF_CLOSE[isOn ? pointed : normal].UV;
            m_pClose.SetUVRect(part.left, part.top, part.right, part.bottom);
        });
    }

    private void BuildSearchBar()
    {
        // These first looks must agree with the starting values of m_iComboTab, -1 for all, and
        // m_bSearchDesc, false.
        m_pCombo = MidTxt(m_pShell, "All", 55, 39, 112, 22, 12, Black, LEFT);
        ShellHit(55, 39, 130, 22, OpenCategoryCombo);
        m_pRadioName = Pic(m_pShell, "radio_on", 200, 44);
        m_pRadioDesc = Pic(m_pShell, "radio_off", 251, 44);
        ShellHit(197, 40, 54, 20, () => SetSearchType(inDescriptions: false));
        ShellHit(248, 40, 86, 20, () => SetSearchType(inDescriptions: true));
        m_pSearch = MakeEdit(m_pShell, 334, 39, 216, 20, "edit_pus_search");
        ShellHit(557, 40, 65, 20, DoSearch);
        ShellHit(647, 40, 95, 20, () => ShowPage(PAGE_TODAY, -1));
    }

    private void BuildTabs()
    {
        const float left = 37, step = 89;
        for (var tab = 0; tab < TAB_NAMES.Length; tab++)
        {
            // The callbacks below run long after the loop. They need a copy of their own, because
            // a for loop has one variable for all its rounds and each tab would then open number
            // 5. The places are 89 apart: tab 3 stands at 37 + 3 * 89 = 304.
            var (k, x) = (tab, left + step * tab);
            m_pTabBg[k] = Pic(m_pShell, "tab_bg", x, 66);
            m_pTabTxt[k] = MidTxt(m_pShell, TAB_NAMES[k], x, 69, 87, 22, 11, LineColor.White, CENTER, bold: true);
            // The first and the last tab have pages of their own; the others share the list page,
            // which takes its goods from m_iTab.
            var page = k switch { TAB_SPECIALS => PAGE_MAIN, TAB_ONSALE => PAGE_SALE, _ => PAGE_LIST };
            AddHit(m_ShellHits, x, 66, 88, 22, () => ShowPage(page, k), isOn => TabLook(k, isOn));
            // No page is chosen yet while the shell is built, so each tab starts unlit.
            TabLook(k, hover: false);
        }
    }

    private void BuildBalances()
    {
        // Only texts that can change get a field; the label and the line below stay as they are
        // made.
        m_pTC = Txt(m_pShell, "", 867, 163, 121, 20, 12, Pale, LEFT);
        m_pBonus = Txt(m_pShell, "0", 864, 186, 118, 20, 12, Pale, LEFT);
        Txt(m_pShell, "TL Balance :", 784, 209, 80, 20, 12, BalanceLabel, LEFT);
        Fill(m_pShell, Separator, 786, 228, 195, 1);
        m_pTL = Txt(m_pShell, "", 867, 209, 121, 20, 12, Pale, LEFT);
    }

    private void BuildViewedBox()
    {
        m_pViewName = Txt(m_pShell, "", 865, 460, 127, 20, 12, Pink, LEFT);
        m_pViewPrice = Txt(m_pShell, "", 877, 485, 116, 20, 12, Pink, LEFT);
        // Lies over the place of the name. ShowViewed shows it only when there is no entry, and
        // the name is then empty.
        m_pViewNone = Txt(m_pShell, "[No viewed product\ntoday]", 865, 450, 125, 44, 12, Pink, LEFT, bold: true, multi: true);
        // The latest entry has index 0, so -1 steps towards newer ones and 1 towards older ones.
        ShellHit(947, 425, 18, 18, () => StepViewed(-1));
        ShellHit(966, 425, 18, 18, () => StepViewed(1));
        ShellHit(860, 505, ButtonWidth, ButtonHeight, () => WithViewed(AskBuy));
        ShellHit(907, 505, ButtonWidth, ButtonHeight, () => WithViewed(AddCart));

        void WithViewed(Action<List<CUIShoppingMall.OfflineStoreEntry>> act)
        {
            // The entry is looked up at the click, not when the button is made, so it is the one
            // shown at that moment. Without one the click does nothing.
            if (ViewedEntry() is { } e)
                act(One(e));
        }
    }

    private void OpenCategoryCombo()
    {
        // Runs parallel to names, so one choice serves both: choice 2 gives "Costumes" and
        // TAB_COSTUMES. The page is not redrawn; the category counts from the next SearchResult.
        int[] tabs = [-1, .. SHOP_TABS];
        string[] names = ["All", .. SHOP_TABS.Select(tab => TAB_NAMES[tab])];
        // A tab that is not in the list gives -1, which Math.Max turns into the first line, "All".
        OpenDrop(55, 61, 130, names, Math.Max(0, Array.IndexOf(tabs, m_iComboTab)), choice =>
        {
            m_iComboTab = tabs[choice];
            m_pCombo?.SetString(names[choice]);
        });
    }

    private void TabLook(int k, bool hover)
    {
        const uint lit = 0xCCFFFFFF, unlit = 0x00FFFFFF, litText = 0xFFFFCC33;
        // The chosen tab is lit only on the list and sale pages. Other pages, such as the search,
        // keep m_iTab, and the tab would otherwise seem to be open.
        var isLit = hover || (k == m_iTab && m_iPage is (PAGE_LIST or PAGE_SALE));
        m_pTabBg[k]?.SetVisible(isLit);
        m_pTabBg[k]?.SetColor(isLit ? lit : unlit);
        m_pTabTxt[k]?.SetColor(isLit ? litText : LineColor.White);
    }

    private void RefreshTabs()
    {
        // Rebuild calls this on each redraw, since the page or the tab may have changed; pointing
        // is left out of account.
        for (var k = 0; k < TAB_NAMES.Length; k++)
            TabLook(k, hover: false);
    }

    private CQ7UIImage Borrow(string texture, (_RECT Place, __FLOAT_RECT UV) piece)
    {
        var (place, part) = piece;
        // Each corner is converted by itself, so pieces with a common edge get the same pixel for
        // it and meet without a gap.
        var region = new _RECT(WX(place.left), WY(place.top), WX(place.right), WY(place.bottom));
        return Image(m_pShell, texture, region, part.left, part.top, part.right, part.bottom);
    }

    /// <summary>
    /// These hits go into m_ShellHits, which Rebuild does not clear, unlike those of a page.
    /// </summary>
    private void ShellHit(float x, float y, float w, float h, Action? click) => AddHit(m_ShellHits, x, y, w, h, click);
}
