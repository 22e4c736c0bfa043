/*
 * Plays one whole visit to the power-up store on a phone screen, in two sizes, against a practice
 * server. The single test pages through and searches the goods, buys once through the purchase
 * question and once through the basket, refunds one purchase and closes the window. Its steps
 * depend on each other, since the balances it waits for are counted from the one read at the
 * start.
 */
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Tests.Practice;

/// <summary>The window that "/powerup" opens, with a finger.</summary>
public sealed class PhonePowerUpStoreTests
{
    private const uint ReturnScroll = 810943000;

    private static Store Window => Store.s_pInstance!;

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(2400, 1080)]
    public void Products_are_found_read_bought_and_given_back(int width, int height)
    {
        using var play = new BagPlay(ClientSetup.Phone with { Size = (width, height), IsLively = true });
        var client = play.Client;
        client.Say("/powerup");
        client.Until(() => Store.BalanceKnown && Window.m_View.Count > 0);
        client.Wait(0.5f);
        // Both are read before anything is bought or searched; products counts the goods of the
        // first category alone.
        var (before, products) = (Store.TC, Store.Items.Count(static item => item.Cat == Store.Cats[0].Id));
        client.Picture($"store/phone-{width}");
        Assert.Equal(["Scrolls", "Supplies", "Keys and chests", "Costumes"],
            Enumerable.Range(1, Store.Cats.Count).Select(static tab => Window.Control($"btn_tab{tab}").TextOf("txt")));

        // All products come up, however few a page has.
        HashSet<int> shown = [.. Shown()];
        client.Tap("btn_next");
        client.Wait(0.3f);
        shown.UnionWith(Shown());
        Assert.Equal(products, shown.Count);

        client.Tap("edit_search");
        client.Enter("return");
        client.Wait(0.3f);
        Assert.Equal("Scroll of Return", Window.m_Cells[0].TextOf("item_name"));
        client.Click(Window.m_Cells[0].Control("item_icon"));
        client.Wait(0.3f);
        client.Picture($"store/phone-card-{width}");
        Assert.Equal(ReturnScroll, CUIImageTooltipDlg.s_spMobilSon82?.GetItemID());

        client.Click(Window.m_Cells[0].Control("btn_purchase"));
        client.Click(Window.Control("shopping_confirm").Control("btn_up"));
        client.Wait(0.3f);
        client.Picture($"store/phone-purchase-{width}");
        client.Tap("btn_confirm");
        // One press of btn_up makes the quantity two, so 2 * 120 = 240 is paid.
        client.Until(() => Store.TC == before - 240);

        client.Click(Window.m_Cells[0].Control("btn_add_basket"));
        client.Tap("btn_buyall");
        client.Wait(0.3f);
        client.Picture($"store/phone-basket-{width}");
        client.Tap("btn_all_confirm");
        client.Until(() => Store.TC == before - 360 && Window.m_Basket.Count == 0);
        play.Settle();
        // Two units from the question and one from the basket, at five scrolls each, make 15.
        Assert.Equal(15, play.CountOf(ReturnScroll));

        client.Tap("btn_refund");
        client.Until(() => Store.Refunds.Count > 0);
        client.Wait(0.3f);
        client.Picture($"store/phone-refunds-{width}");
        client.Click(Window.Control("refund_items_0").Control("btn_ireturn"));
        // The wait accepts any rise, whichever of the two purchases, 240 or 120, stands first in
        // the list.
        client.Until(() => Store.TC > before - 360);
        client.Click(Window.Control("base_refund").Control("btn_close"));
        client.Wait(0.3f);
        Assert.True(Window.m_bVisible);
        client.Tap("btn_close");
        Assert.False(Window.m_bVisible);
    }

    /// <summary>
    /// A negative entry in m_CellItem marks a cell without a product, so a page that is not full
    /// adds nothing for it.
    /// </summary>
    private static IEnumerable<int> Shown() => Window.m_Cells.Select((_, cell) => Window.m_CellItem[cell]).Where(static product => product >= 0);
}
