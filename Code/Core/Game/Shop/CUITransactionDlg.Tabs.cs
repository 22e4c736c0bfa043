/*
 * Switches the shop between buying and selling and turns clicks and drops into changes of the
 * cart. m_bSellMode25 decides what the cart's entries mean, so SetSellMode25 empties the cart at
 * each switch. ReceiveMessage25 handles the tabs, the cart buttons and the icons, and leaves other
 * messages to ReceiveMessage. While m_bWaitCart25 is set, it swallows the player's input without
 * acting on it. Greying and hiding of icons show what the present tab can take.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The tabs for buying and for selling, and what the player does to the cart with the mouse.
public sealed partial class CUITransactionDlg
{
    private const uint TXT_TOTAL_SOLD25 = 30863, TXT_TOTAL_BOUGHT25 = 30864, TXT_BUY_MANY25 = 30866, TXT_SELL_MANY25 = 30867;

    private bool m_bSellMode25;
    private CQ7UIBase? m_pBaseBuy25, m_pBaseSell25;
    private CQ7UIString? m_pStrTitle25;

    private CQ7UIBase? ActivePanel => m_bSellMode25 ? m_pBaseSell25 : m_pBaseBuy25;

    /// <summary>Goes to a tab, with an empty cart.</summary>
    public void SetSellMode25(bool bSell)
    {
        // Emptied before the mode changes, so that entries of one tab are not read as those of the
        // other.
        ClearCart25();
        m_bSellMode25 = bSell;
        // On small screens both panels stay visible, whichever mode is set.
        m_pBaseBuy25?.SetVisible(!bSell || COfflineUI.Mobil25);
        m_pBaseSell25?.SetVisible(bSell || COfflineUI.Mobil25);
        // Must come before the two updates below: UpdateWeight writes only to the text found here,
        // which belongs to the active panel.
        if (ActivePanel is { } panel)
            (m_pStrMyGold, m_pText_Weight) = (COffline2622Window.Str(panel, "text_mypoint"), COffline2622Window.Str(panel, "text_weight"));
        GoldUpdate();
        // Weights are kept in tenths: 1234 of 5000 gives "123.4/500.0", with a point in every
        // culture.
        UpdateWeight(string.Create(CultureInfo.InvariantCulture, $"{Own.iWeight / 10.0:F1}/{Own.iWeightMax / 10.0:F1}"));
        CartChanged();
    }

    /// <summary>Writes the total of the cart.</summary>
    public void UpdateCart25()
    {
        var total = CGameBase.FormatNumber(CartTotal25());
        COffline2622Window.Text(ActivePanel, "text_totalpoint", total);
        if (!COfflineUI.Mobil25)
            return;
        // Both panels show on small screens, so the inactive one gets the same total.
        COffline2622Window.Text(m_bSellMode25 ? m_pBaseBuy25 : m_pBaseSell25, "text_totalpoint", total);
        var caption = m_bMobil25 ? Q7Lang.L("Buy", "Satın al") : m_bSellMode25 ? Q7Lang.L("Sell", "Sat") : Q7Lang.L("Buy", "Satın Al");
        COfflineUI.MobilDugmeYazisi25(COfflineUI.Find(m_pBaseBuy25, "btn_buy"), caption);
        _told = default; // its texts were written over
    }

    /// <summary>Writes the total anew, after the prices of the zone have changed.</summary>
    public void UpdateCartPublic25()
    {
        if (m_bVisible)
            UpdateCart25();
    }

    /// <summary>Greys what the present tab cannot put into the cart.</summary>
    public void CartSetDisabled25()
    {
        foreach (var ware in m_pMyTrade)
            Grey(ware, m_bSellMode25 && !m_bMobil25);
        MarkBag();
    }

    /// <summary>
    /// Changes just the one style bit and keeps the others. A null item or an item without an icon
    /// is passed over.
    /// </summary>
    private static void Grey(__IconItemSkill? item, bool grey) =>
        item?.pUIIcon?.SetStyle(grey ? item.pUIIcon.m_dwStyle | UISTYLE_DISABLE_SKILL : item.pUIIcon.m_dwStyle & ~UISTYLE_DISABLE_SKILL);

    private void MarkBag()
    {
        for (var slot = 0; slot < BagSlots; slot++)
        {
            var (item, entry) = (m_pMyTradeInv[slot], EntryOfBagSlot(slot));
            // In the buy tab the whole bag is grey, in the sell tab what already lies in the cart.
            // With m_bMobil25 nothing is greyed.
            Grey(item, !m_bMobil25 && (!m_bSellMode25 || entry != null));
            // An icon vanishes once its whole stack is in the cart: of 10 pieces, 4 in the cart
            // leave it visible, 10 hide it.
            item?.pUIIcon?.SetVisible(m_bMobil25 || entry == null || entry.Count < item.iCount);
        }
    }

    /// <summary>
    /// LeaveWork25 calls this before the bag goes back, so that the inventory does not get greyed
    /// icons.
    /// </summary>
    private void CartClearDisabled25()
    {
        foreach (var ware in m_pMyTrade)
            Grey(ware, false);
        foreach (var item in m_pMyTradeInv)
            Grey(item, false);
    }

    private void Init25()
    {
        m_pBaseBuy25 = COfflineUI.Find(this, "base_tab_itembuy");
        m_pBaseSell25 = COfflineUI.Find(this, "base_tab_itemsell");
        m_pStrTitle25 = COfflineUI.Find<CQ7UIString>(this, "text_title");
        WriteCaptions();
        SetSellMode25(false);
    }

    private void WriteCaptions()
    {
        COffline2622Window.Text(m_pBaseBuy25, "text_totalmsg", fmt.format_text_resource(TXT_TOTAL_BOUGHT25));
        COffline2622Window.Text(m_pBaseBuy25, "text_information", fmt.format_text_resource(TXT_BUY_MANY25));
        COffline2622Window.Text(m_pBaseSell25, "text_totalmsg", fmt.format_text_resource(TXT_TOTAL_SOLD25));
        COffline2622Window.Text(m_pBaseSell25, "text_information", fmt.format_text_resource(TXT_SELL_MANY25));
    }

    public override void ReapplyLanguage(int oldLanguage)
    {
        base.ReapplyLanguage(oldLanguage);
        WriteCaptions();
    }

    private void EnterTransaction25()
    {
        m_pStrTitle25?.SetString(CGameBase.s_pOPMgr?.NPCGetByID(m_iNpcID, false)?.IDString());
        GetChildByID<CQ7UIString>("string_max_page")?.SetStringAsInt(m_iTradePages83);
        SetSellMode25(false);
    }

    private void AskTab25(bool bSell)
    {
        // A press on the present tab must not cost the player the cart.
        if (bSell == m_bSellMode25)
            return;
        var question = bSell
            ? Q7Lang.L("Switch to the Sell tab? The cart will be emptied.", "Satış sekmesine geçilsin mi? Sepet boşaltılır.")
            : Q7Lang.L("Switch to the Buy tab? The cart will be emptied.", "Alım sekmesine geçilsin mi? Sepet boşaltılır.");
        COffline2622Prompt.Choose(Q7Lang.L("Shop", "Dükkân"), question, Switch, null);

        // The question is a window of its own, and the shop goes on behind it.
        void Switch()
        {
            // By the time of the answer the shop may be closed or the cart may be waiting for its
            // result, and emptying it then would be wrong.
            if (m_bVisible && !m_bWaitCart25)
                SetSellMode25(bSell);
        }
    }

    private bool ReceiveMessage25(CQ7UIBase pSender, uint dwMsg)
    {
        if (dwMsg == UIMSG_BUTTON_CLICK && CartCommand(pSender) is { } command)
        {
            // The click counts as handled even while waiting, so ReceiveMessage does not look at
            // it again.
            if (!m_bWaitCart25)
                command();
            return true;
        }
        if (dwMsg is not (UIMSG_ICON_RUP or UIMSG_ICON_DBLCLK))
            return false;
        if (m_bWaitCart25)
            return true;
        // Icons in the cart are looked for first. Right click and double click both take an entry
        // out, but only a right click puts an item in.
        if (CartSlotOf(pSender) is >= 0 and var slot)
            RemoveFromCart25(slot, true);
        else if (dwMsg == UIMSG_ICON_RUP && !MobilSimgeDokunus25(pSender) && CellOf(pSender) is { } cell && GoToTabOnSmallScreen(cell))
            AddToCart(cell);
        return true;
    }

    /// <summary>
    /// Lower case is made without regard to culture, because Turkish rules would turn "I" into a
    /// dotless "ı" and the ids would no longer match.
    /// </summary>
    private Action? CartCommand(CQ7UIBase button) => button.m_szID.ToLowerInvariant() switch
    {
        "btn_tab_item_buy" => () => AskTab25(false),
        "btn_tab_item_sell" => () => AskTab25(true),
        "btn_refresh" => ClearCart25,
        "btn_buy" or "btn_sell" => m_bMobil25 ? MobilSatinAlDugmesi25 : AskConfirm25,
        _ => null,
    };

    // Small screens have no tabs: the item tells which is meant. False while the cart holds the other kind.
    private bool GoToTabOnSmallScreen(Cell cell)
    {
        // A ware fits the buy mode and a bag item the sell mode, so equal values mean the wrong
        // mode: a ware (true) while selling (true) needs a switch.
        if (!COfflineUI.Mobil25 || cell.IsWare != m_bSellMode25)
            return true;
        if (Entries.Any())
        {
            CartMsg25(m_bSellMode25
                ? Q7Lang.L("Sell or empty the cart first.", "Önce sepeti sat ya da boşalt.")
                : Q7Lang.L("Buy or empty the cart first.", "Önce sepeti satın al ya da boşalt."));
            return false;
        }
        SetSellMode25(!cell.IsWare);
        return true;
    }

    private bool ReceiveIconDrop25(Cell from, _POINT point)
    {
        var isOnOtherSide = from.IsWare ? InAreaType25(UI_AREA_TYPE_TRADE_MY, BagSlots, point) : InAreaType25(UI_AREA_TYPE_TRADE_NPC, CellsOfPage, point);
        // Dropped neither on the other side nor on the cart, a ware counts as handled, while false
        // leaves a bag item to the caller.
        if (!isOnOtherSide && CartIndexAt25(point) < 0)
            return from.IsWare;
        AddToCart(from);
        return true;
    }

    private bool InAreaType25(int areaType, int cells, _POINT point) => CellAt(areaType, cells, point) >= 0;

    private int CartIndexAt25(_POINT point) => CellAt(UI_AREA_TYPE_TRADE_CART25, MAX_CART25, point);

    /// <summary>
    /// An item that does not fit the present mode is passed over without a message.
    /// </summary>
    private void AddToCart(Cell cell)
    {
        if (cell.IsWare && !m_bSellMode25)
            AddBuy25(cell.Item, m_iCurPage, cell.Order);
        else if (!cell.IsWare && m_bSellMode25)
            AddSell25(cell.Item, cell.Order);
    }
}
