/*
 * Draws store entries as wide rows, half rows and cart lines, with placeholders for empty lists
 * and a panel for the chosen entry. The rows share one pattern of picture, tick box, icon, texts
 * and click areas, and their coordinates are those of the scrolled content. BuildCart places a
 * CartRow for each line of m_Cart and the totals beneath. Changing a count writes to the line and
 * rebuilds the page, so the amounts are always worked out from the cart itself.
 */
using Entry = Velquor.Core.CUIShoppingMall.OfflineStoreEntry;

namespace Velquor.Core;

// The rows of the lists, the panel beside the compact ones, and the cart.
public sealed partial class COfflinePusStore
{
    private const string NoItems = "There are no items.";

    private void RowA(Entry e, float x, float y)
    {
        CPic("rowA", x, y);
        Check(e, x + 23, y + 17);
        CIcon(e.ItemId, x + 72, y + 6, 32, 32);
        CTxt(Q7Lang.ToGame(e.Name), x + 137.9f, y + 6, 87, 38, 12, LightGrey, LEFT, multi: true);
        CTxt(PriceOf(e, 1), x + 238, y + 8.8f, 103, 33.1f, 12, LightGrey, CENTER);
        CTxt(Cut(DescLine(e), 48), x + 350.9f, y + 6, 218.1f, 36.9f, 12, LightGrey, CENTER, multi: true);
        // Spans x + 55 to x + 568, between the tick box and the buttons that start at x + 575. A
        // later area lies in front, so a wider one would take the clicks of the tick box.
        CHit(x + 55, y, 513, 44, () => ShowDetail(e));
        CHit(x + 575, y + 13, ButtonWidth, ButtonHeight, () => AskBuy(One(e)));
        CHit(x + 619, y + 13, ButtonWidth, ButtonHeight, () => AddCart(One(e)));
    }

    private void RowB(Entry e, float x, float y) => HalfRow(e, x, y, iconX: 60, priceWidth: 93, () => ShowDetail(e));

    /// <summary>
    /// Unlike RowB, a click opens no pop-up: it stores the index of the chosen entry and rebuilds
    /// the page. The index must therefore refer to the list that the page reads when it is built
    /// again.
    /// </summary>
    private void RowC(Entry e, int index, float x, float y) => HalfRow(e, x, y, iconX: 67, priceWidth: 100, () =>
    {
        m_iDetail = index;
        MarkViewed(e);
        Rebuild();
    });

    /// <summary>
    /// The shared half of RowB and RowC, which differ in icon position, price width and click. The
    /// click area starts at x + 43 to leave the tick box free.
    /// </summary>
    private void HalfRow(Entry e, float x, float y, float iconX, float priceWidth, Action click)
    {
        CPic("rowBC", x, y);
        Check(e, x + 18, y + 17);
        CIcon(e.ItemId, x + iconX, y + 6, 32, 32);
        CTxt(Q7Lang.ToGame(e.Name), x + 134.9f, y + 3.8f, 87, 39.2f, 12, LightGrey, LEFT, multi: true);
        CTxt(PriceOf(e, 1), x + 226, y + 8.8f, priceWidth, 33.1f, 12, LightGrey, CENTER);
        CHit(x + 43, y, 288, 44, click);
    }

    private void EmptyRow(float x, float y)
    {
        // Covers the buttons of the row's picture.
        const uint ground = 0xFF1B1B1D;
        CPicRect("rowA", x, y, 673, 44);
        Fill(m_pPage, ground, x + 560, y + 8, 110, 30);
        CTxt(NoItems, x, y + 13, 673, 20, 12, LightGrey, CENTER);
    }

    private void EmptyRowC(float x, float y)
    {
        CPic("rowBC", x, y);
        CTxt(NoItems, x, y + 13, 332, 20, 12, LightGrey, CENTER);
    }

    private void DetailPanel(Entry? shown)
    {
        Pic(m_pPage, "list_detail", 440, 179);
        // With nothing chosen only the empty frame remains, without buttons. The pattern also
        // gives the clicks below an entry that cannot be null.
        if (shown is not { } e)
            return;
        Icon(m_pPage, m_PageIcons, e.ItemId, 463, 231.5f, 64, 64);
        Txt(m_pPage, Q7Lang.ToGame(e.Name), 597.6f, 234, 104.5f, 32, 12, Pink, LEFT, bold: true, multi: true);
        Txt(m_pPage, PriceOf(e, 1), 614.6f, 269.5f, 67, 17.7f, 12, Pink, LEFT, bold: true);
        Txt(m_pPage, "Detail Info", 459, 354, 227, 16, 12, Pale, LEFT, bold: true);
        Txt(m_pPage, Q7Lang.ToGame(DescText(e)), 459, 370, 227, 226, 12, Pale, LEFT, multi: true);
        PageHit(518, 622, ButtonWidth, ButtonHeight, () => AskBuy(One(e)));
        PageHit(563.5f, 622, ButtonWidth, ButtonHeight, () => AskGift(e));
        PageHit(609, 622, ButtonWidth, ButtonHeight, () => AddCart(One(e)));
    }

    private void BuildCart()
    {
        const float top = 197;
        Pic(m_pPage, "page_myBasketPage", PX, PY);
        // Placed on the page before the clip begins, so these two stay still while the lines
        // scroll.
        PageHit(568, 133, 70, 20, UncheckAll);
        PageHit(644, 133, 70, 20, DeleteChecked);
        BeginClip(top, 698);
        if (m_Cart.Count == 0)
            EmptyRow(RowX, top);
        for (var i = 0; i < m_Cart.Count; i++)
            CartRow(m_Cart[i], RowX, top + RowStep * i);

        // An empty cart counts as one row, because EmptyRow takes that place; otherwise the total
        // would be drawn over it.
        var below = top + RowStep * Math.Max(1, m_Cart.Count);
        CPic("cart_total", RowX, below);
        // Price type 0 is summed here and every other type in the next sum. Both take all lines,
        // ticked or not. The cast comes before the multiplication, so a large price times the
        // count is worked out in 64 bits.
        var tc = m_Cart.Sum(line => line.E.PriceType == 0 ? (long)line.E.Price * line.Count : 0);
        var tl = m_Cart.Sum(line => line.E.PriceType == 0 ? 0 : (long)line.E.Price * line.Count);
        CTxt($"Total purchasing amount    :    {TotalText(tc, tl)}", 323, below + 19.1f, 321, 24, 12, Warning, RIGHT);
        below += 80;
        CPic("cart_shopping", 313, below);
        CPic("cart_buy", 412, below);
        CHit(313, below, 89, 20, () => ShowPage(PAGE_MAIN, TAB_SPECIALS));
        CHit(412, below, 64, 20, BuyChecked);
        // The content ends 30 below the top of the two buttons, which leaves 10 under their height
        // of 20.
        EndSideBar(below + 30 - top);
    }

    private void CartRow(CartLine line, float x, float y)
    {
        const float fieldX = 374.3f, fieldY = 19.4f, fieldWidth = 42, arrow = 18, fieldHeight = 20;
        var e = line.E;
        CPic("cart_row", x, y);
        Check(e, x + 23, y + 17);
        CIcon(e.ItemId, x + 72, y + 6, 32, 32);
        CTxt(Q7Lang.ToGame(e.Name), x + 127.9f, y + 9.8f, 87, 33.1f, 12, LightGrey, CENTER, multi: true);
        CTxt(PriceOf(e, 1), x + 220.9f, y + 9.8f, 87, 33.1f, 12, LightGrey, CENTER);
        CTxt($"{QuantityOf(e, line.Count)} Quantity", x + 365.9f, y - 0.1f, 87, 17.3f, 12, LightGrey, CENTER);
        CPicRect("white", x + fieldX, y + fieldY, fieldWidth, fieldHeight);
        // The arrow covers the right end of the white field: 374.3 + 42 - 18 puts it at 398.3,
        // clear of the number, which is 24 wide.
        CPicRect("combo_arrow", x + fieldX + fieldWidth - arrow, y + fieldY, arrow, fieldHeight);
        CTxt(Num(line.Count), x + fieldX + 1, y + fieldY + 1, 24, 18, 12, Black, LEFT);
        CHit(x + fieldX, y + fieldY, fieldWidth, fieldHeight, () =>
        {
            string[] counts = [.. Enumerable.Range(1, LineMost).Select(count => Num(count))];
            // The row is placed in content coordinates, so the scroll offset is taken off to open
            // the list right under the visible field. Choices count from zero: a count of 3 is
            // passed as 2, and choice 2 is stored as 3. As the list starts at 1, a line cannot be
            // set to zero here.
            OpenDrop(x + fieldX, y + fieldY + fieldHeight - m_fScroll, fieldWidth, counts, line.Count - 1, choice =>
            {
                line.Count = choice + 1;
                Rebuild();
            });
        });
        // The price of the whole line, while the column further left shows that of a single unit.
        CTxt(PriceOf(e, line.Count), x + 490, y + 6.8f, 90, 33.1f, 12, LightGrey, RIGHT);
    }
}
