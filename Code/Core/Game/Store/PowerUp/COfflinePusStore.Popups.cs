/*
 * Builds the pop-ups that ask before a purchase and report after it. AskBuy chooses by the number
 * of units between an error, a question for one and a table for several. Each pop-up starts with
 * Popup, whose returned corner is the base for all its coordinates, and then adds texts and click
 * areas. Confirming passes the same list to Purchase, which ends in Message or, once the server
 * has answered, in Completed.
 */
using Entry = Velquor.Core.CUIShoppingMall.OfflineStoreEntry;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Core;

// The pop-ups around a purchase.
public sealed partial class COfflinePusStore
{
    private const uint Grey = 0xFF666666, LightGrey = 0xFF999999, Pale = 0xFFCCCCCC, Warning = 0xFFFF6666, Total = 0xFFFF3399, Black = 0xFF000000;
    private const float CloseWidth = 24, CloseHeight = 20.3f, ButtonWidth = 42, ButtonHeight = 20, TableRow = 31;
    private const int NameLength = 22;

    /// <summary>Asks whether to buy goods.</summary>
    /// <param name="list">An entry for each unit.</param>
    public void AskBuy(List<Entry> list)
    {
        // Units count, not different goods: two units of one item already lead to the table, where
        // each has a row of its own.
        if (list.Count == 0)
            Message("None of choice", error: true);
        else if (list.Count == 1)
            AskBuyOne(list);
        else
            AskBuySeveral(list);
    }

    private void AskBuyOne(List<Entry> list)
    {
        var (x, y) = Popup("popup_buy");
        m_Asked = list;
        OfferRow(list[0], x, y);
        var (tc, tl) = Totals(list);
        // A negative balance is shown as 0, so the whole price then appears as missing. Refusal
        // works on the raw value instead and skips its check when that is negative.
        PaymentInfo(x, y, tc, tl, Math.Max(0, Balance()), Math.Max(0, BalanceTL()), isGift: false);
        PopHit(x + 466, y + 12.3f, CloseWidth, CloseHeight, ClosePopup);
        PopHit(x + 205, y + 344, ButtonWidth, ButtonHeight, () => Purchase(list));
        PopHit(x + 253.9f, y + 344, ButtonWidth, ButtonHeight, ClosePopup);
    }

    private void AskBuySeveral(List<Entry> list)
    {
        const int mostRows = 4;
        const float firstRow = 87, lastBottom = 222;
        var (x, y) = Popup("popup_buySelect");
        m_Asked = list;
        Icon(m_pPop, m_PopIcons, list[0].ItemId, x + 18.4f, y + 64.3f, 64, 64);
        var top = y + firstRow;
        foreach (var e in list.Take(mostRows))
        {
            Pic(m_pPop, "la_listTable", x + 98.5f, top);
            PopTxt(Cut(e.Name, NameLength), x + 103.5f, top + 3, 169, 23, 12, Grey, CENTER);
            PopTxt(QuantityOf(e, 1), x + 278.5f, top + 3, 80, 23, 12, Grey, CENTER);
            PopTxt(PriceOf(e, 1), x + 373.5f, top + 3, 82, 23, 12, Grey, CENTER);
            top += TableRow;
        }
        // Six units show four rows and then "... +2", which takes up a row of its own.
        if (list.Count > mostRows)
        {
            PopTxt($"... +{list.Count - mostRows}", x + 103.5f, top + 3, 169, 23, 12, Grey, CENTER);
            top += TableRow;
        }

        var (tc, tl) = Totals(list);
        long balance = Math.Max(0, Balance()), second = Math.Max(0, BalanceTL());
        // The total row is drawn only if it ends within 222. Three units end at 87 + 93 = 180, and
        // 211 still fits; four end at 211, and 242 does not. The text below repeats the amount, so
        // it is never lost.
        if (top + TableRow <= y + lastBottom)
        {
            Pic(m_pPop, "la_listTable_price", x + 98.5f, top);
            PopTxt($"Total paying amount : {TotalText(tc, tl)}", x + 178.5f, top + 3, 273, 23, 12, Total, RIGHT);
        }
        // Null means the money suffices, and the line about missing cash is then left out.
        var missing = ShortText(tc, tl, balance, second);
        PopTxt($"Payment Amount : {TotalText(tc, tl)}\nCurrent tirnavel cash : {Price(balance)}\nCurrent TL balance : {Num(second)}{Second}"
            + (missing == null ? "" : $"\nNot enough cash : {missing}") + (tl > 0 ? "\n" + Store.NoRefundOfTL : ""), x + 23, y + 229.9f, 458, 108, 11, Grey, LEFT, multi: true);
        PopHit(x + 466.4f, y + 12.3f, CloseWidth, CloseHeight, ClosePopup);
        PopHit(x + 191.4f, y + 345.8f, 68, ButtonHeight, () => Purchase(list));
        PopHit(x + 261.1f, y + 346.5f, ButtonWidth, ButtonHeight, ClosePopup);
    }

    // The entry that a pop-up is about, with today's date.
    private void OfferRow(Entry e, float x, float y)
    {
        const float row = 84, height = 23;
        PopTxt(Cut(e.Name, NameLength), x + 30, y + row, 157, height, 12, Grey, CENTER);
        PopTxt(QuantityOf(e, 1), x + 199, y + row, 30, height, 12, Grey, CENTER);
        PopTxt(PriceOf(e, 1), x + 263, y + row, 88, height, 12, Grey, CENTER);
        PopTxt(COffline2622ItemList.Today, x + 376, y + row, 94, height, 12, Grey, CENTER);
    }

    /// <summary>
    /// Expects balances that are already raised to at least zero, since they are printed as they
    /// come.
    /// </summary>
    private void PaymentInfo(float x, float y, long tc, long tl, long balance, long balanceTL, bool isGift)
    {
        if (tl > 0)
            PopTxt(Store.NoRefundOfTL, x + 20, y + 114, 464, 18, 12, Warning, CENTER);
        var missing = ShortText(tc, tl, balance, balanceTL);
        Row(145, "Payment Amount", TotalText(tc, tl), lower: 1);
        Row(170, "Current tirnavel cash", Price(balance));
        Row(195, "Current TL balance", Num(balanceTL) + Second);
        // With nothing missing the row stays and shows a price of zero in grey, so the rows below
        // keep their places.
        Row(221, "Not enough cash", missing ?? Price(0), missing == null ? Grey : Warning);
        Row(247, "Bonus item", "-");
        // For a gift the value is null, so Row writes only the label and leaves the space beside
        // it free.
        Row(284, isGift ? "Recipient" : "Discount Coupon", isGift ? null : "-");

        void Row(float top, string label, string? value, uint color = Grey, float lower = 0)
        {
            const float height = 18;
            PopTxt(label, x + 62.5f, y + top, 127.5f, height, 12, Grey, RIGHT);
            if (value != null)
                PopTxt(value, x + 236.5f, y + top + lower, 142.5f, height, 12, color, RIGHT);
        }
    }

    /// <summary>What the player lacks to pay; null when that is nothing.</summary>
    public static string? ShortText(long tc, long tl, long balance, long balanceTL)
    {
        // Each currency is counted by itself, and a surplus in one does not cover the other. A
        // price of 500 with a balance of 200 lacks 300. Without the inner Max, a balance of -1
        // would make the lack 501.
        long missing = Math.Max(0, tc - Math.Max(0, balance)), missingTL = Math.Max(0, tl - Math.Max(0, balanceTL));
        return missing == 0 && missingTL == 0 ? null : TotalText(missing, missingTL);
    }

    private void Completed(List<Entry> bought, bool someFailed)
    {
        const float firstRow = 83, lastBottom = 219;
        const int mostRows = 5;
        var (x, y) = Popup("popup_buyComplete");
        var top = firstRow;
        // The list has an entry for each unit, so three units of one item become one row with the
        // quantity and price of three. Groups come in the order in which their first unit was
        // bought.
        foreach (var units in bought.GroupBy(e => e.CatalogId).Take(mostRows))
        {
            // Here top counts from the window's corner, without y. The fourth row starts at 176
            // and ends at 207; another would end at 238, beyond 219 and over the warning at 212.
            if (top + TableRow > lastBottom)
                break;
            var (e, count) = (units.First(), units.Count());
            Pic(m_pPop, "la_buyListTable", x + 18, y + top);
            PopTxt(Cut(e.Name, NameLength), x + 27, y + top + 3, 167, 23, 12, Grey, CENTER);
            PopTxt($"{QuantityOf(e, count)} Quantity", x + 197, y + top + 3, 59, 23, 12, Grey, CENTER);
            PopTxt(PriceOf(e, count), x + 278, y + top + 3, 74, 23, 12, Grey, CENTER);
            PopTxt(COffline2622ItemList.Today, x + 371, y + top + 3, 88, 23, 12, Grey, CENTER);
            top += TableRow;
        }
        if (someFailed)
            PopTxt(Q7Lang.L("Some items could not be bought (see the chat window).", "Bazı ürünler alınamadı (sohbet penceresine bak)."),
                x + 18, y + 212, 446, 20, 11, Warning, CENTER);
        PopHit(x + 232.1f, y + 235.4f, ButtonWidth, ButtonHeight, ClosePopup);
    }

    private void Message(string text, bool error)
    {
        var (x, y) = Popup(error ? "errorMsgPopup" : "confirmMsgPopup");
        // The text may have one line or several, so it is centred vertically within its 57 high
        // box.
        PopTxt(text, x + 9, y + 44, 260, 57, 12, Grey, CENTER, multi: true).SetStyle(Q7UIDef.UI_STR_TYPE_VALIGN, Q7UIDef.UISTYLE_STRING_ALIGNVCENTER);
        PopHit(x + 122, y + 109.3f, ButtonWidth, ButtonHeight, ClosePopup);
    }
}
