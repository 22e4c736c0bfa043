using Entry = Velquor.Core.CUIShoppingMall.OfflineStoreEntry;

namespace Velquor.Core;

// The goods: the window's copy of the catalogue, and how it writes prices, balances and descriptions.
public sealed partial class COfflinePusStore
{
    private const string Premium = " TC", Second = " TL";

    public readonly List<Entry> m_All = [];

    /// <summary>Takes the catalogue anew. What was kept of the old one gets the new prices; what is no longer sold goes.</summary>
    public void Reload()
    {
        m_All.Clear();
        if (CUIShoppingMall.HostCatalog?.Invoke() is { } goods)
            m_All.AddRange(goods);
        RenewCopies();
        MakeSpecials();
    }

    public static int TabOf(Entry e)
    {
        const int costumes = 4;
        if (IsBundle(e.Name ?? ""))
            return TAB_BUNDLES;
        return e.Category == costumes ? TAB_COSTUMES : e.Category >= 1 ? TAB_POWERUP : -1;
    }

    // The name is in the player's language: "paket" is a package in Turkish.
    private static bool IsBundle(string name) =>
        name.Contains("Package", StringComparison.OrdinalIgnoreCase) || name.Contains("Paket", StringComparison.OrdinalIgnoreCase);

    public List<Entry> ItemsOf(int tab) => m_All.FindAll(e => TabOf(e) == tab);

    /// <summary>What the store offers at all.</summary>
    public List<Entry> Shown() => m_All.FindAll(e => TabOf(e) >= 0);

    /// <summary>The balance of the premium currency, below 0 while it is not known.</summary>
    public static int Balance() => CUIShoppingMall.HostBalance?.Invoke() ?? -1;

    /// <summary>The balance of the second currency, below 0 while it is not known.</summary>
    public static int BalanceTL() => CUIShoppingMall.HostBalanceTL?.Invoke() ?? -1;

    public static string Price(long amount) => Num(amount) + Premium;

    public static string PriceOf(Entry e, int count) => Num((long)count * e.Price) + (e.PriceType == 0 ? Premium : Second);

    /// <summary>The items that so many purchases bring.</summary>
    public static string QuantityOf(Entry e, int count) => Num((long)count * e.BuyCount);

    /// <summary>What all entries cost together in each currency; a list has one for each unit.</summary>
    public static (long TC, long TL) Totals(List<Entry> list) =>
        (list.Sum(e => e.PriceType == 0 ? (long)e.Price : 0), list.Sum(e => e.PriceType == 0 ? 0 : (long)e.Price));

    public static string TotalText(long tc, long tl) => (tc, tl) switch
    {
        (_, 0) => Price(tc),
        (0, _) => Num(tl) + Second,
        _ => $"{Price(tc)} + {Num(tl)}{Second}",
    };

    public static string Cut(string? text, int length)
    {
        var shown = Q7Lang.ToGame(text);
        return shown.Length > length ? shown[..length] + ".." : shown;
    }

    /// <summary>What the item's table says about it, else its name.</summary>
    public static string Describe(Entry e)
    {
        ItemTables((uint)e.ItemId, out var item, out _);
        return item?.szRemark?.Trim() is { Length: > 0 } remark ? KeyTexts.OfTable(remark) : e.Name ?? "";
    }

    // A bar parts the lines of a description.
    public static string DescLine(Entry e) => Describe(e).Replace('|', ' ').Replace("  ", " ", StringComparison.Ordinal);

    public static string DescText(Entry e) => Describe(e).Replace('|', '\n');

    /// <summary>A list with one entry, the form in which goods are bought and put into the cart.</summary>
    public static List<Entry> One(Entry e) => [e];

    private void ShowBalance()
    {
        m_pTC?.SetString(Balance() is >= 0 and var tc ? Price(tc) : "-");
        m_pBonus?.SetString("0");
        m_pTL?.SetString(BalanceTL() is >= 0 and var tl ? Num(tl) + Second : "-");
    }

    private void RenewCopies()
    {
        Dictionary<int, Entry> goods = [];
        foreach (var e in m_All)
            goods.TryAdd(e.CatalogId, e);
        m_Cart.RemoveAll(line => !goods.ContainsKey(line.E.CatalogId));
        m_Cart.ForEach(line => line.E = goods[line.E.CatalogId]);
        Renew(m_Viewed);
        Renew(m_Suggested);
        StepViewed(0);
        // Nobody pays another price than the one that was shown.
        if (m_Asked?.Exists(e => !goods.TryGetValue(e.CatalogId, out var now) || !IsSameOffer(e, now)) == true)
            Message(Q7Lang.L("Goods or prices have changed.\nPlease choose again.", "Ürünler veya fiyatlar değişti.\nLütfen yeniden seç."), error: true);

        void Renew(List<Entry> copies)
        {
            copies.RemoveAll(e => !goods.ContainsKey(e.CatalogId));
            for (var i = 0; i < copies.Count; i++)
                copies[i] = goods[copies[i].CatalogId];
        }
    }

    private static bool IsSameOffer(Entry a, Entry b) => (a.ItemId, a.Price, a.PriceType, a.BuyCount) == (b.ItemId, b.Price, b.PriceType, b.BuyCount);
}
