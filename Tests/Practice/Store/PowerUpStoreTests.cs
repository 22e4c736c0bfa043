/*
 * Drives the power-up store's window with clicks and keys and checks the balance, basket, bag and
 * refunds that result. The constructor gives each test its own play with 12,000 TC and an open,
 * filled window; the tests then work by cell number, and some reach past the window to the static
 * Store or to the server. Client.Server.Door lets two of them hold back or lose messages, to see
 * what the window does while an answer is due. Answers arrive only as the client runs on, so a
 * change is awaited with Until before it is asserted.
 */
using Velquor.Practice.Server;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Tests.Practice;

/// <summary>The power-up store's window, played against the practice server.</summary>
public sealed class PowerUpStoreTests : IDisposable
{
    private const uint Scrolls = 101, Muscle = 104, ReturnScroll = 810943000;
    private const uint Start = 12000;

    private readonly BagPlay _play = new(new ClientSetup { IsLively = true });

    public PowerUpStoreTests()
    {
        // The balance has to be set on the server before the window asks for it, or the amounts
        // counted from Start would not hold.
        _play.World.Store.Of(_play.OnServer).Tc = Start;
        Client.Say("/powerup");
        Client.Until(() => Store.BalanceKnown && Window.m_View.Count > 0);
        Client.Step(2);
    }

    private static Store Window => Store.s_pInstance!;

    private static string BasketTotal => Q7Lang.Plain(Window.GetChildByID<CQ7UIString>("text_basket_total_price")!.m_szString);

    private WholeClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_basket_is_filled_confirmed_and_bought()
    {
        // Cell 1 goes in first to become the basket's first line, which the cancel button below
        // removes. The two clicks on cell 0 share one line. What stays is 2 * 120 for the scrolls
        // and 220 for cell 3, together 460 TC.
        ClickIn(1, "btn_add_basket");
        ClickIn(0, "btn_add_basket");
        ClickIn(0, "btn_add_basket");
        ClickIn(3, "btn_add_basket");
        Client.DoubleClick(Window.Control("purchase_list1").Control("btn_cancel")); // the second click leaves the next line alone
        Client.Point(Window.m_Cells[1].Control("item_icon"));
        Client.Picture("store/basket");
        Client.Click("btn_buyall");
        Assert.Equal("460 TC", Window.Control("Basket_confirm").TextOf("text_basket_total_price"));
        Client.Picture("store/basket-question");
        Client.Click("btn_all_confirm");
        Client.Until(() => Window.m_Basket.Count == 0);
        _play.Settle();
        Assert.Equal((Start - 460, 10, 5), (Store.TC, _play.CountOf(ReturnScroll), _play.CountOf(810949000)));

        Client.Click("btn_refund");
        Client.Until(() => Store.Refunds.Count == 2);
        Client.Step(2);
        Client.Picture("store/refunds");
        // The second entry is the scrolls' line. A refund returns the whole line, so all ten
        // scrolls go and 12,000 - 460 + 240 gives Start - 220.
        Client.Click(Window.Control("refund_items_1").Control("btn_ireturn"));
        Client.Until(() => Store.TC == Start - 220 && Store.Refunds.Count == 1);
        _play.Settle();
        Assert.Equal(0, _play.CountOf(ReturnScroll));
    }

    [Fact]
    public void Products_are_found_by_tab_page_and_name()
    {
        Client.Click("btn_tab2");
        Assert.Equal(["Scrolls", "Supplies", "Keys and chests", "Costumes"], Enumerable.Range(1, 4).Select(static tab => Window.Control($"btn_tab{tab}").TextOf("txt")));
        Assert.Equal("1 / 2", Window.TextOf("txt_page"));
        Client.Click("btn_next");
        // There are only two pages, so this press has nowhere to go and must leave the page at 2.
        Client.Click("btn_next");
        Assert.Equal(("2 / 2", 1), (Window.TextOf("txt_page"), Window.m_Cells.Count(cell => cell.m_bVisible)));
        Client.Click("edit_search");
        // The match ignores case and may begin inside a name, as in "Old Pike Broth".
        Client.Enter("PIKE b");
        Assert.Equal(["Pike Broth", "Old Pike Broth"], Window.m_Cells.Where(cell => cell.m_bVisible).Select(cell => cell.TextOf("item_name")));
        // An empty catalogue still counts as one page, and without categories the chosen one
        // becomes -1.
        Store.Catalog([]);
        Assert.Equal(("1 / 1", 0), (Window.TextOf("txt_page"), Window.m_Cells.Count(cell => cell.m_bVisible)));
        Store.Categories([]);
        Assert.Equal(-1, Window.m_iCat);
    }

    [Fact]
    public void Large_prices_add_up_and_what_is_not_on_sale_stays_out_of_the_premium_store()
    {
        Store.Categories([new(1, "Offered", 1), new(2, "Gone", 0)]);
        Store.Catalog([new(1, ReturnScroll, 4_000_000_000, 0, 1, 0), new(2, ReturnScroll, 0, 1, 1, 0), new(3, ReturnScroll, 5, 1, 2, 0)]);
        Client.Step(2);
        ClickIn(0, "btn_add_basket");
        ClickIn(0, "btn_add_basket");
        // Twice 4,000,000,000 is more than a uint can hold, so the sum has to be made in a wider
        // type.
        Assert.Equal("8,000,000,000 TC", BasketTotal);
        // Only product 1 is handed on: product 2 has a price of zero, and product 3 lies in the
        // category that was given 0. The entry's price is an int, so 4,000,000,000 is cut to
        // int.MaxValue.
        var entry = Assert.Single(CUIShoppingMall.HostCatalog!());
        Assert.Equal((1, int.MaxValue, 1), (entry.CatalogId, entry.Price, entry.BuyCount));
    }

    [Fact]
    public void One_product_is_bought_several_times_or_given_once()
    {
        using (var other = new Player(Client.Server))
            other.Prepare("Ada", "Osric");
        var confirmation = Window.Control("shopping_confirm");
        ClickIn(0, "btn_purchase");
        Client.Click(confirmation.Control("btn_up"));
        Client.Click(confirmation.Control("btn_up"));
        Client.Picture("store/purchase");
        // Two presses make three units, each of five scrolls at 120 TC: 15 scrolls for 360 TC,
        // which leaves 12,000 - 360.
        Assert.Equal(("Price: 360 TC", "Quantity: 15", "11,640 TC"),
            (confirmation.TextOf("shopping_name"), confirmation.TextOf("shopping_quantity"), confirmation.TextOf("shopping_after")));
        Client.Click(confirmation.Control("btn_confirm"));
        Client.Until(() => Store.TC == Start - 360);

        ClickIn(0, "btn_purchase");
        Client.Click(confirmation.Control("btn_up"));
        Client.Click(confirmation.Control("txt_gift_name"));
        Client.Type("osric");
        Client.Step(2);
        // A recipient's name brings the quantity of two back to one, since a gift is a single
        // unit.
        Assert.Equal("Price: 120 TC", confirmation.TextOf("shopping_name"));
        Client.Click(confirmation.Control("btn_confirm"));
        Client.Until(() => Store.TC == Start - 480);
        _play.Settle();
        // The gift travels by letter to the other character, so the buyer still has only the 15
        // scrolls bought before.
        Assert.Equal(15, _play.CountOf(ReturnScroll));
        Assert.Equal(ReturnScroll, Client.Server.KeptAccounts.Find("Ada")!.Characters[0]!.Letters.Single().Item!.Number);
    }

    [Fact]
    public void A_new_catalogue_closes_what_showed_old_prices_and_keeps_the_basket_to_its_products()
    {
        ClickIn(0, "btn_add_basket");
        ClickIn(3, "btn_add_basket");
        ClickIn(1, "btn_purchase");
        Client.Say("+sale 50");
        Client.Until(() => Store.Items[0].Price == 60);
        Assert.False(Window.Control("shopping_confirm").m_bVisible);
        // Half of 120 plus half of 220: the basket keeps no prices of its own and is added up
        // again at the new ones.
        Assert.Equal("170 TC", BasketTotal);

        // The first product goes, so the others move up.
        Client.Click("btn_buyall");
        Client.Server.World.Store.Products = Client.Server.World.Store.Products[1..];
        Client.Until(() => Store.Items[0].Id != Scrolls);
        Assert.False(Window.Control("Basket_confirm").m_bVisible);
        // A line pairs a product id with its count, so it survives when the cells shift, while the
        // line of the vanished product is dropped.
        Assert.Equal([(Muscle, (byte)1)], Window.m_Basket);

        // Whoever had sent it a moment before the news pays nothing.
        Client.Click("btn_buyall");
        Client.Click("btn_all_confirm");
        Client.Until(() => Client.ChatLines.Any(line => line.Contains("The prices have just changed.", StringComparison.Ordinal)));
        // The order went out just after the new catalogue came, and the server still turned it
        // down. A refusal must leave both the balance and the basket line as they were.
        Assert.Equal((Start, 1), (Store.TC, Window.m_Basket.Count));
    }

    [Fact]
    public void A_basket_is_not_bought_again_while_its_answer_is_due_and_a_second_answer_takes_nothing()
    {
        ClickIn(0, "btn_add_basket");
        Queue<Action> held = [];
        // An exchange goes on only when its callback is run, so queueing the callbacks keeps the
        // purchase unanswered while the window is used.
        Client.Server.Door = (_, answer) => held.Enqueue(answer);
        Buy();
        Buy();
        Assert.Equal("Please wait a moment.", Client.InfoLines[^1]);
        ClickIn(0, "btn_add_basket"); // one more, that nobody has confirmed
        Client.Strike(Key.Escape);
        Assert.False(Window.m_bVisible);
        Client.Until(() => held.Count > 0);
        // Door lets messages through again before the queue is walked; if it still added to held,
        // a message caused by a released one would break the foreach.
        Client.Server.Door = (_, answer) => answer();
        foreach (var answer in held)
            answer();
        Client.Until(() => Store.TC == Start - 120);
        var result = Extension.Of(Extension.Store).U16(0xFFFF).U8(1).U32(Scrolls).U8(1);
        Client.Hear(result);
        _play.Settle();
        // Two units were in the basket. The first answer takes the one that was bought, and the
        // second finds no purchase due; if it counted too, the basket would be empty.
        Assert.Equal([(Scrolls, (byte)1)], Window.m_Basket);
        Assert.Equal((Start - 120, 5), (Store.TC, _play.CountOf(ReturnScroll)));

        void Buy()
        {
            Client.Click("btn_buyall");
            Client.Click("btn_all_confirm");
        }
    }

    [Fact]
    public void A_refund_is_asked_once_and_again_when_no_answer_came()
    {
        // Buys directly, without the window's basket, so that there are two purchases to give
        // back.
        Store.HostBasket!([(Scrolls, 1), (Muscle, 1)]);
        Client.Until(() => Store.TC < Start);
        Client.Click("btn_refund");
        Client.Until(() => Store.Refunds.Count == 2);
        var (before, first, button) = (Store.TC, Store.Refunds[0], Window.Control("refund_items_0").Control("btn_ireturn"));

        Client.Server.Door = static (_, _) => { }; // the request is lost
        Client.Click(button);
        Client.Click(button);
        Assert.Equal("Please wait a moment.", Client.InfoLines[^1]);
        // A lost request must not block refunds for good: once the wait has run out, the same
        // button works again.
        Client.Until(() => Client.InfoLines[^1] == "The store did not answer. Please try again.");
        Client.Server.Door = static (_, answer) => answer();

        Client.Wait(1);
        Client.DoubleClick(button);
        Client.Until(() => Store.Refunds.Count == 1);
        Client.ClickAtOnce(); // where the other one now stands
        Client.Wait(2);
        // After the refund the other entry moves up under the pointer. Only first.Price was added,
        // so neither the second half of the double click nor the click after it gave that entry
        // back.
        Assert.Equal((before + first.Price, 1), (Store.TC, Store.Refunds.Count));
    }

    /// <summary>
    /// A cell is a place on the page and not a product, so after a new catalogue the same number
    /// can mean other goods.
    /// </summary>
    private void ClickIn(int cell, string button) => Client.Click(Window.m_Cells[cell].Control(button));
}
