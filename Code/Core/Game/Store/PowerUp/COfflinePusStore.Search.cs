/*
 * Chooses the entries that the pages show and keeps the list of viewed ones. DoSearch only stores
 * the text and shows the search page; Rebuild then calls SearchResult, which filters anew by the
 * text, the category and the kind of search. MarkViewed and StepViewed change m_Viewed or its
 * index and then call ShowViewed, which brings the box in the shell up to date. MakeSpecials and
 * Suggested draw at random through Pick and store the result, so a redraw does not shuffle it
 * again.
 */
using Entry = Velquor.Core.CUIShoppingMall.OfflineStoreEntry;

namespace Velquor.Core;

// What the pages list besides the tabs: the search, what was looked at, and goods picked at random.
public sealed partial class COfflinePusStore
{
    /// <summary>
    /// The index is the value of m_iSort, and Sorted switches on the same numbers, so the order
    /// here must match its cases. 0 and 2 both fall back to the catalogue id.
    /// </summary>
    public static readonly string[] SORT_NAMES = ["   Ordered by", "   Item name", "   Popularity", "   Price (Ascending)", "   Price (Descending)"];

    /// <summary>The tabs that the main page shows goods of.</summary>
    public static readonly int[] SHOP_TABS = [TAB_POWERUP, TAB_COSTUMES, TAB_BUNDLES];

    /// <summary>
    /// MakeSpecials draws from this range, so the values must stay consecutive.
    /// </summary>
    private const int NoMark = 0, NewMark = 1, BestMark = 2;

    public readonly List<Entry> m_Viewed = [], m_Suggested = [];
    public List<Entry> m_HotBuy = [], m_HotGift = [], m_New = [], m_Recom = [];
    public readonly List<int> m_NewMarks = [], m_RecomMarks = [];
    public List<List<Entry>> m_Shops = [];
    public string m_szSearch = "";
    public bool m_bSearchDesc;
    /// <summary>
    /// m_iComboTab is a TAB_ constant, or -1 for all categories. m_iViewed is an index into
    /// m_Viewed, where 0 is the latest.
    /// </summary>
    public int m_iComboTab = -1, m_iViewed, m_iSort;

    private __IconItemSkill? m_pViewIcon;

    public void SetSearchType(bool inDescriptions)
    {
        // Nothing is searched here; the choice counts from the next SearchResult.
        m_bSearchDesc = inDescriptions;
        SetPiece(m_pRadioName, inDescriptions ? "radio_off" : "radio_on");
        SetPiece(m_pRadioDesc, inDescriptions ? "radio_on" : "radio_off");
    }

    public void DoSearch()
    {
        m_szSearch = m_pSearch?.GetString().Trim() ?? "";
        ShowPage(PAGE_SEARCH, -1);
    }

    public List<Entry> SearchResult() => Shown().FindAll(e =>
        (m_iComboTab < 0 || TabOf(e) == m_iComboTab) && Q7Lang.Finds(m_bSearchDesc ? Describe(e) : e.Name, m_szSearch));

    public void MarkViewed(Entry e)
    {
        const int most = 100;
        // An entry seen again moves to the front instead of standing twice.
        m_Viewed.RemoveAll(viewed => viewed.CatalogId == e.CatalogId);
        m_Viewed.Insert(0, e);
        // One entry is added per call, so removing the one at index 100 is enough to keep 100.
        if (m_Viewed.Count > most)
            m_Viewed.RemoveAt(most);
        m_iViewed = 0;
        ShowViewed();
    }

    /// <summary>
    /// As uint a negative index becomes a huge one, so a single comparison covers both ends and the
    /// empty list.
    /// </summary>
    public Entry? ViewedEntry() => (uint)m_iViewed < (uint)m_Viewed.Count ? m_Viewed[m_iViewed] : null;

    public void StepViewed(int step)
    {
        // The lower bound is applied last: an empty list gives an upper bound of -1, and the index
        // still ends at 0. Math.Clamp would throw there.
        m_iViewed = Math.Max(0, Math.Min(m_Viewed.Count - 1, m_iViewed + step));
        ShowViewed();
    }

    public void MakeSpecials()
    {
        const int hot = 5, block = 4, shop = 6;
        // Each list is drawn separately from the same goods, so one entry can stand in several of
        // them.
        var (random, shown) = (new Random(), Shown());
        (m_HotBuy, m_HotGift) = (Pick(shown, hot, random), Pick(shown, hot, random));
        (m_New, m_Recom) = (Pick(shown, block, random), Pick(shown, block, random));
        m_NewMarks.Clear();
        m_RecomMarks.Clear();
        for (var i = 0; i < block; i++)
        {
            // The first mark is fixed and the others are random. Next leaves out its upper bound,
            // hence the + 1. There are four marks even if Pick finds fewer goods.
            m_NewMarks.Add(i == 0 ? NewMark : random.Next(NoMark, BestMark + 1));
            m_RecomMarks.Add(i == 0 ? BestMark : random.Next(NoMark, BestMark + 1));
        }
        m_Shops = [.. SHOP_TABS.Select(tab => Pick(ItemsOf(tab), shop, random))];
    }

    /// <summary>Goods for this visitor; the choice stays as long as the window lives.</summary>
    public List<Entry> Suggested()
    {
        const int most = 10;
        // While there are no goods the list stays empty, and the next call tries again.
        if (m_Suggested.Count == 0)
            m_Suggested.AddRange(Pick(Shown(), most, new Random()));
        return m_Suggested;
    }

    /// <summary>A sorted copy, by the chosen one of <see cref="SORT_NAMES"/>. The server knows no popularity.</summary>
    public List<Entry> Sorted(List<Entry> list) =>
    [
        .. m_iSort switch
        {
            1 => list.OrderBy(e => e.Name, StringComparer.OrdinalIgnoreCase),
            3 => list.OrderBy(e => e.Price).ThenBy(e => e.CatalogId),
            4 => list.OrderByDescending(e => e.Price).ThenBy(e => e.CatalogId),
            _ => list.OrderBy(e => e.CatalogId),
        },
    ];

    private void ShowViewed()
    {
        const int nameLength = 30;
        const float x = 789, y = 461, size = 64;
        if (m_pViewIcon != null)
        {
            // The icon leaves the list while the field still refers to it; DropIcon gets the field
            // by reference.
            m_ShellIcons.Remove(m_pViewIcon);
            DropIcon(ref m_pViewIcon);
        }
        var entry = ViewedEntry();
        m_pViewNone?.SetVisible(entry == null);
        m_pViewName?.SetString(entry is { } named ? Cut(named.Name, nameLength) : "");
        m_pViewPrice?.SetString(entry is { } priced ? PriceOf(priced, 1) : "");
        if (entry is { } shown)
            m_pViewIcon = Icon(m_pShell, m_ShellIcons, shown.ItemId, x, y, size, size);
    }

    private static List<Entry> Pick(List<Entry> source, int count, Random random)
    {
        // Shuffles a copy, so the order of the source stays. A source shorter than count gives all
        // it has, and no element is drawn twice.
        var shuffled = source.ToArray();
        random.Shuffle(shuffled);
        return [.. shuffled.Take(count)];
    }
}
