/*
 * Keeps which entries are ticked and what lies in the cart, and draws the pop-up with the details
 * of one entry. Ticks and cart lines are matched by CatalogId and not by object, so they still fit
 * after a reload has put new Entry objects in place of the old ones. What is bought or added
 * travels as a list of entries: the ticks pick them out through CheckedOf, and the detail pop-up
 * wraps its single entry with One. DeleteChecked and UncheckAll empty the ticks.
 */
using Entry = Velquor.Core.CUIShoppingMall.OfflineStoreEntry;

namespace Velquor.Core;

// Ticks, the cart, and what is shown of one entry.
public sealed partial class COfflinePusStore
{
    /// <summary>
    /// CART_MAX bounds the lines, that is different entries, and LineMost the units of one line.
    /// </summary>
    public const int CART_MAX = 50, LineMost = 10;

    public readonly HashSet<int> m_Checked = [];
    public readonly List<CartLine> m_Cart = [];

    private readonly Dictionary<int, CQ7UIImage> m_CheckImg = [];

    // The box that marks an entry. It belongs to the entry, wherever the entry is shown.
    private void Check(Entry e, float x, float y)
    {
        const int around = 3, size = 18;
        if (CPic(Look(), x, y) is { } box)
            m_CheckImg[e.CatalogId] = box;
        CHit(x - around, y - around, size, size, () =>
        {
            // Remove returns false for an id that was not ticked, so the same click sets or clears
            // the tick. Look then reads the set after the change.
            if (!m_Checked.Remove(e.CatalogId))
                m_Checked.Add(e.CatalogId);
            SetClipPiece(m_CheckImg.GetValueOrDefault(e.CatalogId), Look());
            ApplyClip();
        });

        string Look() => m_Checked.Contains(e.CatalogId) ? "check_on" : "check_off";
    }

    public void UncheckAll()
    {
        m_Checked.Clear();
        foreach (var box in m_CheckImg.Values)
            SetClipPiece(box, "check_off");
        ApplyClip();
    }

    /// <summary>
    /// Keeps the order of the given list; ticked ids that are not in it are left out.
    /// </summary>
    public List<Entry> CheckedOf(List<Entry> list) => list.FindAll(e => m_Checked.Contains(e.CatalogId));

    public void AddCart(List<Entry> list)
    {
        if (list.Count == 0)
        {
            Message("None of choice", error: true);
            return;
        }
        // A known entry needs no new line, so even a full cart takes another unit of it. The first
        // new entry that finds 50 lines ends the loop: with 49 lines and three new entries, one
        // goes in and the text speaks of one.
        var added = 0;
        foreach (var e in list)
        {
            if (m_Cart.Find(line => line.E.CatalogId == e.CatalogId) is { } known)
                known.Count = Math.Min(LineMost, known.Count + 1);
            else if (m_Cart.Count < CART_MAX)
                m_Cart.Add(new CartLine { E = e });
            else
                break;
            added++;
        }
        var (x, y) = Popup("popup_basketControl");
        PopTxt(added switch
        {
            0 => "Shopping cart can hold maximum 50.",
            1 => "The item has been added to the shopping cart.\nWould you like to go to the shopping cart?",
            _ => $"{added} items have been added to the shopping cart.\nWould you like to go to the shopping cart?",
        }, x + 71, y + 65, 361, 57, 12, Grey, LEFT, multi: true);
        PopHit(x + 466.5f, y + 12.3f, CloseWidth, CloseHeight, ClosePopup);
        PopHit(x + 215.6f, y + 144, 87, 20, () =>
        {
            ClosePopup();
            ShowPage(PAGE_CART, -1);
        });
        if (m_iPage == PAGE_CART)
            Rebuild();
    }

    public void ShowDetail(Entry e)
    {
        MarkViewed(e);
        var (x, y) = Popup("popup_itemDetailView");
        // Must come after Popup, which clears m_Asked through ClosePopup. RenewCopies compares
        // this list with a reloaded catalogue and shows a message when the offer has changed.
        m_Asked = One(e);
        Icon(m_pPop, m_PopIcons, e.ItemId, x + 24.3f, y + 61.4f, 64, 64);
        PopTxt(Q7Lang.ToGame(e.Name), x + 158.9f, y + 55.2f, 306, 21, 12, Pale, LEFT);
        PopTxt(Num(Math.Max(1, e.BuyCount)), x + 158.9f, y + 84.2f, 306, 21, 12, Pale, LEFT);
        PopTxt(PriceOf(e, 1), x + 200.9f, y + 113.2f, 111, 21, 12, Pale, LEFT);
        PopTxt("Item Description", x + 25.9f, y + 149.2f, 453, 18, 12, Pale, LEFT, bold: true);
        PopTxt(Q7Lang.ToGame(DescText(e)), x + 25.9f, y + 167.2f, 453, 98.8f, 12, Pale, LEFT, multi: true);
        PopHit(x + 465.9f, y + 11.3f, CloseWidth, CloseHeight, ClosePopup);
        PopHit(x + 165, y + 288, ButtonWidth, ButtonHeight, () => AskBuy(One(e)));
        PopHit(x + 213, y + 288, ButtonWidth, ButtonHeight, () => AskGift(e));
        PopHit(x + 260.1f, y + 288, ButtonWidth, ButtonHeight, () => AddCart(One(e)));
        PopHit(x + 308, y + 288, ButtonWidth, ButtonHeight, ClosePopup);
    }

    private void DeleteChecked()
    {
        m_Cart.RemoveAll(line => m_Checked.Contains(line.E.CatalogId));
        m_Checked.Clear();
        Rebuild();
    }

    /// <summary>
    /// Each line is repeated once per unit, because Totals adds one price for each element: a line
    /// with Count 3 gives three equal entries.
    /// </summary>
    private void BuyChecked() =>
        AskBuy([.. m_Cart.Where(line => m_Checked.Contains(line.E.CatalogId)).SelectMany(line => Enumerable.Repeat(line.E, line.Count))]);

    /// <summary>Some units of one entry.</summary>
    public sealed class CartLine
    {
        public required Entry E;
        public int Count = 1;
    }
}
