/*
 * Shows the catalogue as pages of cells, narrowed by a category tab and a search text. Load finds
 * the controls once; after that Rebuild is the one path to the screen: it corrects the category,
 * collects the fitting places of Items in m_View, limits the page and fills the cells. Opening,
 * searching and new server data all end in Rebuild. The cells hold places in Items, not products,
 * so they are good only until that list changes and must then be rebuilt.
 */
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

// The window: a page of products, by category or search.
public sealed partial class COffline2622PowerUpStore
{
    public const int CELLS = 16;

    private const string Layout = @"ui\re_powerupstore.uif";
    /// <summary>
    /// Groups times CellsOfGroup must not exceed CELLS: 4 * 4 = 16 fills m_CellItem and m_CellSpecs
    /// exactly, and a further cell would index past their ends.
    /// </summary>
    private const int MoveBar = 30, Tabs = 5, Groups = 4, CellsOfGroup = 4, NoProduct = -1;

    public readonly List<CQ7UIBase> m_Cells = [];

    /// <summary>What the cells show, as places in <see cref="Items"/>; -1 for an empty one.</summary>
    public readonly int[] m_CellItem = new int[CELLS];

    /// <summary>What fits the category and the search, as places in <see cref="Items"/>.</summary>
    public readonly List<int> m_View = [];

    /// <summary>The place of the shown category in <see cref="Cats"/>; -1 for all products.</summary>
    public int m_iCat = -1;

    /// <summary>
    /// Counted from 0. Rebuild limits it only at the upper end, so whoever turns back must keep it
    /// from falling below 0.
    /// </summary>
    public int m_iPage;

    private readonly __IconItemSkill?[] m_CellSpecs = new __IconItemSkill?[CELLS];
    private readonly CQ7UIBase?[] m_pTabs = new CQ7UIBase?[Tabs];
    private CQ7UIEdit? m_pSearch;
    private CQ7UIString? m_pPage, m_pCash, m_pTl;
    private string m_szFilter = "";

    public static void Open25()
    {
        if ((s_pInstance = Made(s_pInstance, Layout, MoveBar)) is not { } window)
            return;
        COffline2622Attendance.s_pInstance?.SetVisible(false);
        COffline2622ClanAd.s_pInstance?.Close();
        window.Open();
        // Asked last: the window already shows what the static lists hold, and the answer redraws
        // it through Catalog and Categories.
        HostRequest?.Invoke();
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        FixShortStrings(this);
        LayBackdrop();
        for (var group = 1; group <= Groups; group++)
        {
            var cells = Find(Numbered("items", group));
            // OfType drops the cells that the layout lacks, so m_Cells has no null but may be
            // shorter than CELLS.
            m_Cells.AddRange(Enumerable.Range(1, CellsOfGroup).Select(cell => COfflineUI.Find(cells, Numbered("item", cell))).OfType<CQ7UIBase>());
        }
        // Row by row, however the layout groups them
        m_Cells.Sort((one, other) => (one.m_rcRegion.top, one.m_rcRegion.left).CompareTo((other.m_rcRegion.top, other.m_rcRegion.left)));
        for (var tab = 0; tab < Tabs; tab++)
            m_pTabs[tab] = Find(Numbered("btn_tab", tab + 1));
        m_pSearch = Find<CQ7UIEdit>("edit_search");
        m_pPage = Str("txt_page");
        m_pCash = Str("txt_cash");
        m_pTl = Str("txt_tl_balance");
        FindBasket();
        FindConfirmation();
        FindRefunds();
        ShowAll(false, "btn_useesn", "esncode");
        m_pCash?.SetString("");
        m_pTl?.SetString("");
        m_Cells.ForEach(cell => cell.SetVisible(false));
        // A new array holds zeros, and 0 is a valid place in Items, so the cells have to be marked
        // empty.
        Array.Fill(m_CellItem, NoProduct);
        return true;
    }

    public override void Open()
    {
        base.Open();
        HidePanels();
        ShowBalance();
        Rebuild();
    }

    public override void Close()
    {
        base.Close();
        // The edits give up the keyboard, so that typing does not go on into a closed window.
        m_pSearch?.KillFocus();
        m_pGiftName?.KillFocus();
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        if (edit != m_pSearch)
            return false;
        ApplySearch();
        return true;
    }

    public void Rebuild()
    {
        // The cast turns -1 into the largest uint, so one test catches both -1 and a place past
        // the end. The first category is then chosen; -1 remains only while there are no
        // categories.
        if ((uint)m_iCat >= (uint)Cats.Count)
            (m_iPage, m_iCat) = (0, Cats.Count > 0 ? 0 : -1);
        ShowTabs();
        m_View.Clear();
        m_View.AddRange(Enumerable.Range(0, Items.Count).Where(index => IsWanted(Items[index])));
        var shown = Math.Max(1, m_Cells.Count); // a layout for small screens has fewer
        // Rounds up, with at least one page: 33 products in 16 cells give (33 + 15) / 16 = 3
        // pages, and no products give 1.
        var pages = Math.Max(1, (m_View.Count + shown - 1) / shown);
        // A shorter list can leave the page past the end, for instance after a search or a new
        // catalogue.
        m_iPage = Math.Min(m_iPage, pages - 1);
        m_pPage?.SetString($"{m_iPage + 1} / {pages}");
        for (var cell = 0; cell < m_Cells.Count; cell++)
        {
            var place = m_iPage * shown + cell;
            // With 33 products, cell 0 of page index 2 takes place 2 * 16 + 0 = 32, the last one;
            // cell 1 gets 33 and stays empty.
            m_CellItem[cell] = place < m_View.Count ? m_View[place] : NoProduct;
            FillCell(cell);
        }
        ShowBasket();
    }

    public void ShowBalance()
    {
        m_pCash?.SetString(Num(TC));
        m_pTl?.SetString(Num(TL));
        UpdateConfirm();
    }

    private static __IconItemSkill? FillItem(CQ7UIBase? row, string icon, uint item, uint count)
    {
        // A count above int.MaxValue is cut to it, and 0 becomes 1. The spec is returned even when
        // the row has no image, and a null spec hides the image.
        var spec = CGameBase.OfflineItemSpec(item, Math.Max(1, int.CreateSaturating(count)));
        if (COfflineUI.Find<CQ7UIImage>(row, icon) is not { } image)
            return spec;
        image.SetVisible(spec != null);
        if (spec != null)
        {
            image.SetTex(spec.szIconFN);
            image.SetUVRect(0, 0, __IconItemSkill.IconExtent, __IconItemSkill.IconExtent);
        }
        return spec;
    }

    private void FillCell(int index)
    {
        var (cell, hasProduct) = (m_Cells[index], m_CellItem[index] != NoProduct);
        cell.SetVisible(hasProduct);
        // Cleared before the early return, so an empty cell does not keep the spec of the product
        // it had.
        m_CellSpecs[index] = null;
        if (!hasProduct)
            return;
        var product = Items[m_CellItem[index]];
        m_CellSpecs[index] = FillItem(cell, "item_icon", product.ItemId, product.BuyCount);
        Text(cell, "item_name", ItemName(product.ItemId));
        Text(cell, "item_price", Q7Lang.L("Price: ", "Fiyat: ") + Money(product.Price, product.PriceType));
        Text(cell, "item_quantitiy", Q7Lang.L("Quantity: ", "Adet: ") + product.BuyCount);
        // Only products priced in TC, type 0, offer the basket; the others can be bought singly.
        Show(cell, "btn_add_basket", product.PriceType == 0);
        COfflineUI.SetButtonText(COfflineUI.Find(cell, "btn_add_basket"), Q7Lang.L("Basket", "Sepet"));
        COfflineUI.SetButtonText(COfflineUI.Find(cell, "btn_purchase"), Q7Lang.L("Buy", "Satın al"));
    }

    private void ShowTabs()
    {
        // Tab i stands for Cats[i], so categories past the fifth get no tab. With m_iCat at -1 no
        // tab is drawn pressed.
        for (var i = 0; i < Tabs; i++)
        {
            var tab = m_pTabs[i];
            tab?.SetVisible(i < Cats.Count);
            if (i < Cats.Count)
                Text(tab, "txt", CGameBase.SunucuMetin85(Cats[i].Name ?? ""));
            (tab as CQ7UIButton)?.SetState(i == m_iCat ? Q7UIDef.UI_STATE_BUTTON_DOWN : Q7UIDef.UI_STATE_BUTTON_NORMAL);
        }
    }

    /// <summary>
    /// Both conditions must hold, so a search stays within the chosen category. Cats[m_iCat] relies
    /// on Rebuild having corrected m_iCat just before.
    /// </summary>
    private bool IsWanted(PusItem product) => (m_iCat < 0 || product.Cat == Cats[m_iCat].Id)
        && (m_szFilter.Length == 0 || Q7Lang.Finds(ItemName(product.ItemId), m_szFilter));

    private void ApplySearch()
    {
        (m_szFilter, m_iPage) = (Q7Lang.Plain(m_pSearch?.GetString()).Trim(), 0);
        Rebuild();
    }

    private void LayBackdrop()
    {
        const uint color = 0xFF181818;
        const int side = 2, above = 70, below = 6;
        // Both outer groups are needed for the width, so without either no backdrop is laid. The
        // balance and page texts only set its height and fall back to the groups.
        if (Find("items1") is not { } first || Find("items4") is not { } last)
            return;
        Backdrop25(new _RECT(
            first.m_rcRegion.left - side, (Find("txt_cash") ?? first).m_rcRegion.top - above,
            Math.Max(first.m_rcRegion.right, last.m_rcRegion.right) + side, (Find("txt_page") ?? last).m_rcRegion.bottom + below), color);
    }

    private void HidePanels()
    {
        m_pConfirm?.SetVisible(false);
        m_pBasketConfirm?.SetVisible(false);
        m_pRefund?.SetVisible(false);
    }
}
