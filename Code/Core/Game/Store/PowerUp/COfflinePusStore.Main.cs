/*
 * Builds the scrolled main page and keeps its banner changing. BuildMain lays the banner, the hot
 * list, two blocks and the shop rows between BeginClip and EndClip, which is given the height of
 * the content. The entries come from lists filled beforehand, and each click area holds its own
 * entry and passes it to ShowDetail, AskBuy, AddCart or AskGift. The timer in Tick and the banner
 * marks both go through SetBanner, which alters the existing controls, while switching the hot
 * list rebuilds the page.
 */
using Entry = Velquor.Core.CUIShoppingMall.OfflineStoreEntry;

namespace Velquor.Core;

// The main page: a banner that changes, the hot list, two blocks of picked goods and a row for each shop.
public sealed partial class COfflinePusStore
{
    /// <summary>
    /// Read with the same index as m_Shops and SHOP_TABS in ShopRow, so the three must keep one
    /// order, and m_Shops may not have more rows than there are names.
    /// </summary>
    public static readonly string[] SHOP_NAMES = ["Power-Up Shop", "Costume Shop", "Bundle Shop"];

    /// <summary>
    /// A change also needs pictures: the names are built from the index plus one, so three banners
    /// use banner1 to banner3 and main_banner_sel1 to main_banner_sel3.
    /// </summary>
    private const int Banners = 3;

    /// <summary>
    /// Refilled by each BuildBanner; the elements are null before the first build, which is why
    /// BannerButtons checks them.
    /// </summary>
    private readonly CQ7UIImage?[] m_pBannerOver = new CQ7UIImage?[Banners];
    private CQ7UIImage? m_pBanner;
    /// <summary>
    /// Counts from zero and is kept over a rebuild, so the page comes back with the same banner.
    /// </summary>
    private int m_iBanner;
    private float m_fBannerTime;
    private bool m_bHotGift;

    /// <summary>The banner changes by itself while nothing lies over it.</summary>
    public override void Tick()
    {
        const float bannerSeconds = 5;
        base.Tick();
        // The time is not cleared here, so after a pop-up closes the banner runs on from where it
        // stopped.
        if (!m_bVisible || m_iPage != PAGE_MAIN || IsPopupOpen)
            return;
        m_fBannerTime += s_fSecPerFrm;
        // The remainder leads from the last banner to the first: (2 + 1) % 3 is 0. SetBanner also
        // restarts the time.
        if (m_fBannerTime > bannerSeconds)
            SetBanner((m_iBanner + 1) % Banners);
    }

    private void BuildMain()
    {
        const float bandTop = 128, bandBottom = 698, bar = 747, shopHeight = 170;
        Pic(m_pPage, "main_bg", PX, PY);
        BeginClip(bandTop, bandBottom);
        CPic("main_content", 46.8f, 128);
        BuildBanner();
        BuildHotList();
        MainBlock(m_New, m_NewMarks, 0, isNew: true);
        MainBlock(m_Recom, m_RecomMarks, 350.6f, isNew: false);
        for (var row = 0; row < m_Shops.Count; row++)
            ShopRow(row, 609 + shopHeight * row);

        Pic(m_pPage, "main_sb_bg", bar, 129);
        Pic(m_pPage, "main_sb_up", bar, 129);
        Pic(m_pPage, "main_sb_down", bar, 670.4f);
        ScrollBarHits(bar, 129, 1);
        // The height reaches from the top of the band to the lower edge of the last row's buttons.
        // 311 is 609 - 170 - 128, and 162.5 is the button offset 142.5 plus its height 20. Three
        // shops give 510 + 311 + 162.5 = 983.5. Moving the rows or the band means changing this
        // sum too.
        EndClip(m_Shops.Count * shopHeight + 311 + 162.5f, bar, 144, "main_sb_bar", "main_sb_line");
    }

    private void BuildBanner()
    {
        const float left = 423.8f, step = 18, top = 141.5f;
        m_pBanner = CPicRect(BannerPiece(m_iBanner), 51.8f, 135, 437, 127);
        m_fBannerTime = 0;
        for (var banner = 0; banner < Banners; banner++)
        {
            // The click needs its own copy: a lambda that captured the loop variable would see its
            // final value 3 and ask for banner4.
            var (k, x) = (banner, left + step * banner);
            CPicRect($"main_banner_sel{k + 1}", x, top, 19, 15);
            m_pBannerOver[k] = CPicRect("main_banner_over", x, top, 18, 15);
            CHit(x, top, 18, 15, () => SetBanner(k));
        }
        // The marks have just been created, so their colours must be set again for the current
        // banner.
        BannerButtons();
    }

    private void BuildHotList()
    {
        // Heights are offsets from PY. Take below stops at the length of this table, which keeps
        // rows[i] in range however long the list is.
        ReadOnlySpan<float> rows = [40.2f, 61.2f, 82.2f, 102.2f, 122.2f];
        foreach (var (i, e) in (m_bHotGift ? m_HotGift : m_HotBuy).Take(rows.Length).Index())
        {
            CTxt(Cut(e.Name, 16), 540, PY + rows[i], 176, 17.8f, 12, LightGrey, LEFT);
            CHit(540, PY + rows[i], 176, 17.8f, () => ShowDetail(e));
        }
        CHit(616.4f, 133.1f, 56, 20, () => ShowHot(gifts: false));
        CHit(674.4f, 133, 56, 20, () => ShowHot(gifts: true));

        void ShowHot(bool gifts)
        {
            // Must be set before Rebuild, because BuildHotList chooses its list by this flag.
            m_bHotGift = gifts;
            Rebuild();
        }
    }

    // A large entry with its description, and three small ones below it.
    private void MainBlock(List<Entry> list, List<int> marks, float dx, bool isNew)
    {
        const float iconSize = 64;
        ReadOnlySpan<float> iconsX = [42.4f, 146.4f, 254.5f], textsX = [39.4f, 142.4f, 250.4f], buttonsX = [33.4f, 136.4f, 244.5f];
        // An empty list leaves the block without entries and clicks; list[0] below would throw.
        if (list.Count == 0)
            return;
        var (b, first) = (PX + dx, list[0]);
        CIcon(first.ItemId, b + (isNew ? 43.4f : 43.6f), 337.6f, iconSize, iconSize);
        CHit(b + 43.4f, 337.6f, iconSize, iconSize, () => ShowDetail(first));
        // The marks run parallel to the list, so there must be one for each entry that is shown. A
        // mark without a ribbon gives null and draws nothing.
        if (Ribbon(marks[0]) is { } large)
            CPicRect(large, b + 12.8f, 311, 65, 65);
        CTxt(Cut(first.Name, 16), b + 131.4f, 330.6f, 117, 17.7f, 12, Pink, LEFT, bold: true);
        CTxt(PriceOf(first, 1), b + 260.3f, 329.6f, 67.1f, 17.7f, 12, Pink, LEFT, bold: true);
        CTxt(Cut(DescLine(first), 40), b + 128.3f, 352.4f, 200.1f, 37.2f, 11, LightGrey, LEFT, multi: true);
        CHit(b + 129.4f, 394.6f, ButtonWidth, ButtonHeight, () => AskBuy(One(first)));
        CHit(b + 174.4f, 394.6f, ButtonWidth, ButtonHeight, () => AddCart(One(first)));
        CHit(b + 219.9f, 394.6f, ButtonWidth, ButtonHeight, () => AskGift(first));

        // Entry 0 is the large one, so the small ones start at 1 and the tables are read at i - 1.
        // Six entries give Min(6, 4) = 4, so 1 to 3 are drawn; a single entry draws none.
        for (var i = 1; i < Math.Min(list.Count, 1 + iconsX.Length); i++)
        {
            var e = list[i];
            var iconX = b + iconsX[i - 1];
            var textX = b + textsX[i - 1];
            var buttonX = b + buttonsX[i - 1];
            CIcon(e.ItemId, iconX, 441.6f, iconSize, iconSize);
            CHit(iconX, 441.6f, iconSize, iconSize, () => ShowDetail(e));
            if (Ribbon(marks[i]) is { } small)
                CPicRect(small + "_s", iconX, 441.6f, 32, 32);
            CTxt(Cut(e.Name, 11), textX, 510.7f, 80, 18.9f, 11, LightGrey, LEFT);
            CTxt(PriceOf(e, 1), textX + 18, 530.7f, 62, 16.5f, 11, LightGrey, LEFT, bold: true);
            CHit(buttonX, 552.6f, ButtonWidth, ButtonHeight, () => AskBuy(One(e)));
            CHit(buttonX + 44, 552.6f, ButtonWidth, ButtonHeight, () => AddCart(One(e)));
        }
    }

    private static string? Ribbon(int mark) => mark switch { NewMark => "ribbon_new", BestMark => "ribbon_best", _ => null };

    private void ShopRow(int row, float y)
    {
        const float step = 110, iconSize = 64;
        CPic("main_shop", 46.8f, y);
        CTxt(SHOP_NAMES[row], 48, y, 182.8f, 17.7f, 12, LineColor.White, LEFT);
        CHit(683.7f, y + 2.9f, 60, 10, () => ShowPage(PAGE_LIST, SHOP_TABS[row]));
        foreach (var (i, e) in m_Shops[row].Index())
        {
            // Each entry moves everything in its column by 110, so the third has its icon at 77.8
            // + 220 = 297.8. The number of entries is not limited here; the length of the list
            // decides how far the row reaches.
            var ox = step * i;
            CIcon(e.ItemId, 77.8f + ox, y + 34.5f, iconSize, iconSize);
            CHit(77.8f + ox, y + 34.5f, iconSize, iconSize, () => ShowDetail(e));
            CTxt(Cut(e.Name, 11), 69.8f + ox, y + 103.6f, 80, 18.9f, 11, LightGrey, CENTER);
            CTxt(PriceOf(e, 1), 74.8f + ox, y + 123.6f, 69.5f, 16.6f, 11, LightGrey, CENTER);
            CPic("btn_buy", 68.8f + ox, y + 142.5f);
            CPic("btn_cart", 110.8f + ox, y + 142.5f);
            CHit(68.8f + ox, y + 142.5f, ButtonWidth, ButtonHeight, () => AskBuy(One(e)));
            CHit(110.8f + ox, y + 142.5f, ButtonWidth, ButtonHeight, () => AddCart(One(e)));
        }
    }

    private void SetBanner(int k)
    {
        (m_iBanner, m_fBannerTime) = (k, 0);
        // The choice above is kept even when the page is not shown, and BuildBanner picks it up
        // later. Only the controls are left alone, as they may not exist.
        if (m_iPage != PAGE_MAIN || m_pBanner == null)
            return;
        SetClipPiece(m_pBanner, BannerPiece(k));
        ApplyClip();
        BannerButtons();
    }

    private void BannerButtons()
    {
        // Both are white and differ only in the top byte, the opacity: half for the chosen mark,
        // none for the others.
        const uint chosen = 0x80FFFFFF, clear = 0x00FFFFFF;
        for (var k = 0; k < Banners; k++)
            m_pBannerOver[k]?.SetColor(k == m_iBanner ? chosen : clear);
    }

    private static string BannerPiece(int banner) => $"banner{banner + 1}";
}
