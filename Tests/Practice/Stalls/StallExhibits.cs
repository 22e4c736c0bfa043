/*
 * Puts the stall windows on show for the exhibit runner, with made-up contents and no deal behind
 * them. Methods marked with Exhibit build a window from its layout through Loaded, fill it if
 * needed and hand it back. The three static arrays are the shared stock: index i in them describes
 * the same slot, so they must keep equal length. Nothing here waits for the server.
 */
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

internal static class StallExhibits
{
    /// <summary>
    /// Four items three times over make twelve slots: Sword at 0, 4 and 8, Broth at 1, 5 and 9, and
    /// so on. It must stay above the two arrays below, because static initializers run in the order
    /// of the text.
    /// </summary>
    private static readonly int[] s_items =
        [.. Enumerable.Repeat<uint[]>([Sword, Broth, Shield, Claw], 3).SelectMany(four => four).Select(item => (int)item)];
    private static readonly int[] s_counts = [.. s_items.Select(item => item is (int)Broth or (int)Claw ? 9999 : 1)];
    /// <summary>
    /// Prices grow in width from slot to slot: 1, 8, 64 and on to 1,073,741,824 in slot 10. Slot 11
    /// would be 8,589,934,592, so the minimum, taken as a double before the cast, holds it at
    /// int.MaxValue.
    /// </summary>
    private static readonly int[] s_prices = [.. s_items.Select((_, i) => (int)Math.Min(int.MaxValue, Math.Pow(8, i)))];

    [Exhibit("re_tradeinventory", Optional = ["btn_ok1"])]
    public static CQ7UIBase SetUp(WholeClient client)
    {
        var window = Loaded<CUIMerchant>("re_tradeinventory");
        window.Open();
        return window;
    }

    [Exhibit("re_tradebuyinventory")]
    public static CQ7UIBase Visit(WholeClient client)
    {
        var window = Loaded<CUIMerchantBuy>("re_tradebuyinventory");
        window.Open(1, s_items, s_counts, s_counts, s_prices, null);
        return window;
    }

    /// <summary>
    /// Loaded can not serve here, since its new() constraint allows no constructor argument.
    /// </summary>
    [Exhibit("re_tradecount")]
    public static CQ7UIBase Count(WholeClient client) => new CUIMerchantInput(CUIMerchantInput.CountEdit).From(@"UI\re_tradecount.uif");

    [Exhibit("re_tradeprice")]
    public static CQ7UIBase Price(WholeClient client) => new CUIMerchantInput(CUIMerchantInput.PriceEdit).From(@"UI\re_tradeprice.uif");

    [Exhibit("re_tradeconfirm")]
    public static CQ7UIBase Confirm(WholeClient client)
    {
        var window = Loaded<CUIMerchantConfirm>("re_tradeconfirm");
        window.m_pText_Message!.SetString("Ferryman's Sword x1 : 2,100,000,000 Crell");
        return window;
    }

    [Exhibit("re_tradeitemdisplay", Optional = ["4", "5", "6", "7"])]
    public static CQ7UIBase Preview(WholeClient client) => Preview("re_tradeitemdisplay");

    [Exhibit("re_tradeitemdisplayspecial")]
    public static CQ7UIBase PremiumPreview(WholeClient client) => Preview("re_tradeitemdisplayspecial");

    [Exhibit("re_store_select", Optional = ["btn_dayprice"])]
    public static CQ7UIBase Kind(WholeClient client) => Loaded<CUIStoreSelect25>("re_store_select");

    [Exhibit("re_buystoreindex", Optional = ["img_X*", "edit_text"])]
    public static CQ7UIBase Sums(WholeClient client)
    {
        var window = Loaded<CUIBuyStoreIndex25>("re_buystoreindex");
        foreach (var (slot, item) in s_items.Index())
            window.SetWish(slot, new BuyStore25.Wish { ItemId = item, Count = s_counts[slot], Price = s_prices[slot] });
        window.ShowList();
        return window;
    }

    [Exhibit("re_buystorefind")]
    public static CQ7UIBase Search(WholeClient client)
    {
        var window = Loaded<CUIBuyStoreFind25>("re_buystorefind");
        window.Open25(0);
        window.Search(Q7Lang.L("ring", "yüz"));
        return window;
    }

    [Exhibit("re_buystoreinven")]
    public static CQ7UIBase Wishes(WholeClient client)
    {
        var window = Loaded<CUIBuyStoreInven25>("re_buystoreinven");
        window.Open(1, s_items, s_counts, s_counts, s_prices);
        return window;
    }

    [Exhibit("co_buystoreindex_us", Optional = ["main"])]
    public static CQ7UIBase List(WholeClient client)
    {
        // Entry i takes the first 2 * i offers, so the six keepers show 0, 2, 4, 6, 8 and 10 of
        // the twelve.
        List<(uint, uint)> offers = [.. s_items.Select((item, slot) => ((uint)item, (uint)s_prices[slot]))];
        COffline2622MerchantList.Show(
            [.. Enumerable.Range(0, 6).Select(i => new COffline2622MerchantList.Entry(1, $"Keeper{i}", 0, offers[..(2 * i)]))], false);
        return COffline2622MerchantList.s_pInstance!;
    }

    private static T Loaded<T>(string layout) where T : CQ7UIBase, new() => new T().From($@"UI\{layout}.uif");

    private static CUIMerchantItemDisplay Preview(string layout)
    {
        var display = Loaded<CUIMerchantItemDisplay>(layout);
        display.SetItems(1, s_items);
        return display;
    }
}
