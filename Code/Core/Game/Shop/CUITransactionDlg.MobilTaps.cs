namespace Velquor.Core;

// What a finger does in the shop.
public sealed partial class CUITransactionDlg
{
    /// <summary>Takes a tap on an icon, or on the button of its card; false for an icon that is neither for sale nor in the bag. In English: "mobile: icon touched".</summary>
    public bool MobilSimgeDokunus25(CQ7UIBase sender)
    {
        if (!m_bMobil25 || CellOf(sender) is not { } cell)
            return false;
        m_iConfirm25 = NothingAsked; // the tap drops a question about the cart, and not what was chosen until now
        COffline2622Prompt.MakeWay();
        if (m_bMobilCoklu25)
        {
            ChooseForSale(cell);
            return true;
        }
        if (Entries.Any())
            ClearCart25();
        if (cell.IsWare == m_bSellMode25)
            SetSellMode25(!cell.IsWare);
        m_bMobilAkis25 = true;
        AddToCart(cell);
        m_bMobilAkis25 &= m_pPendingCount25 != null;
        return true;
    }

    /// <summary>The button to buy. In English: "mobile: buy button".</summary>
    public void MobilSatinAlDugmesi25()
    {
        if (Entries.Any())
            MobilOnay25();
        else if (!m_bMobilCoklu25 && Tapped() is { IsWare: true } ware)
            MobilSimgeDokunus25(ware.Item.pUIIcon!);
        else if (!m_bMobilCoklu25)
            CartMsg25(Q7Lang.L("Tap an item in the shop first.", "Önce dükkândan bir eşyaya dokun."));
    }

    public override bool MobilButton25(string? id, string? act)
    {
        if (id == SellAllButton)
        {
            if (Entries.Any())
                MobilOnay25();
            else
                CartMsg25(Q7Lang.L("Tap the items you want to sell first.", "Önce satmak istediğin eşyalara dokun."));
            return true;
        }
        if (id != MultiButton && act != MultiAction)
            return false;
        MobilCokluSec25 = m_bMobilCoklu25 = !m_bMobilCoklu25;
        m_bMobilAkis25 = false;
        ClearCart25();
        if (m_bMobilCoklu25 && !m_bSellMode25)
            SetSellMode25(true);
        Main.Reply(m_bMobilCoklu25
            ? Q7Lang.L("Multi-select: tap items in your bag, then “Sell all”.", "Çoklu seç: çantadaki eşyalara dokun, sonra “Hepsini sat”.")
            : Q7Lang.L("Multi-select off.", "Çoklu seç kapalı."), LineColor.Yellow);
        return true;
    }

    /// <summary>Asks whether to buy or sell what is in the cart. In English: "mobile: confirmation".</summary>
    public void MobilOnay25()
    {
        if (m_bWaitCart25 || FirstEntry < 0 || m_iConfirm25 != NothingAsked)
            return;
        ItemCountCancel(); // what it adds would be dealt in unasked
        m_iConfirm25 = m_bSellMode25 ? Selling : Buying;
        COffline2622Prompt.Choose(m_bSellMode25 ? Q7Lang.L("Sell", "Sat") : Q7Lang.L("Buy", "Satın al"), Question(), () => Confirm25(true), () =>
        {
            if (m_iConfirm25 == NothingAsked)
                return; // the shop itself has dropped the question, and keeps what it wants of the cart
            m_iConfirm25 = NothingAsked;
            ClearCart25();
        });
    }

    private string Question()
    {
        var (first, units, total) = (m_Cart25[FirstEntry]!, Entries.Sum(static entry => Math.Max(1, entry.Count)), Q7Lang.Number(CartTotal25()));
        if (Entries.Count() > 1)
        {
            var several = m_bSellMode25
                ? Q7Lang.L("Sell {0} item(s) for {1} {2}?", "{0} eşya {1} {2} karşılığında satılsın mı?")
                : Q7Lang.L("Buy {0} item(s) for {1} {2}?", "{0} eşya {1} {2} karşılığında alınsın mı?");
            return Q7Lang.Fill(several, units, total, Currency(CostsPoints));
        }
        var one = m_bSellMode25
            ? Q7Lang.L("Sell {0} ×{1} for {2} {3}?", "{0} ×{1} {2} {3} karşılığında satılsın mı?")
            : Q7Lang.L("Buy {0} ×{1} for {2} {3}?", "{0} ×{1} {2} {3} karşılığında alınsın mı?");
        return Q7Lang.Fill(one, GetItemName(first.Item), units, total, Currency(CostsPoints));
    }

    // Each tap puts an item of the bag into the cart, or takes it out.
    private void ChooseForSale(Cell cell)
    {
        if (cell.IsWare)
        {
            CartMsg25(Q7Lang.L("Multi-select is on: only bag items can be chosen. Turn it off to buy.",
                "Çoklu seç açık: yalnız çantadan seçilir. Satın almak için kapat."));
            return;
        }
        if (EntryOfBagSlot(cell.Order) is { } entry)
        {
            RemoveFromCart25(Array.IndexOf(m_Cart25, entry), true);
            return;
        }
        if (!m_bSellMode25)
            SetSellMode25(true);
        m_bMobilAkis25 = false;
        AddSell25(cell.Item, cell.Order);
    }
}
