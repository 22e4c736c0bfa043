/*
 * Plays the premium store's window from its goods list through cart, question and purchase to
 * refund and gift. PremiumStorePlay opens it with 12,000 TC and presses places counted from the
 * window's corner, so these tests depend on its layout. Others call the window's own methods to
 * reach a state quickly, or hand answers straight to OnBasketResult to try late and repeated ones.
 * The cart, the pending lines and the popup are the state at stake: a purchase fills m_Pending,
 * and its answer empties that and lowers the cart.
 */
using Velquor.Practice.Server;
using Entry = Velquor.Core.CUIShoppingMall.OfflineStoreEntry;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Tests.Practice;

/// <summary>The premium store, against the practice server.</summary>
public sealed class PremiumStoreTests : IDisposable
{
    private const uint ReturnScroll = 810943000;
    /// <summary>
    /// These are catalogue ids, by which goods are put into the cart and asked for; ReturnScroll
    /// above is an item number, by which the bag is counted.
    /// </summary>
    private const int Scrolls = 101, Dew = 207, PricedInTl = 213, Oil = 214, Vouchers = 218;

    private readonly PremiumStorePlay _play = new();

    private WholeClient Client => _play.Client;

    private COfflinePusStore Window => _play.Window;

    private float Scroll => Window.m_fScroll;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void The_words_in_its_pictures_follow_the_language()
    {
        (int Language, string Sheet)[] both = [(1, @"UI\pus_flash_0_tk.dxt"), (0, @"UI\pus_flash_0.dxt")];
        foreach (var (language, sheet) in both)
        {
            // The window is closed and opened again around the change, so that its pictures are
            // built in the new language. Language 0 comes last and is the one left set afterwards.
            Window.Close();
            Q7Lang.SetLanguage(language);
            _play.Open();
            Client.Until(() => UiIcons.TryGetReady(UiTextureAddress.Of(sheet).Address, null, out _));
            _play.Picture(language == 1 ? "turkish" : "english");
            var shown = Window.m_Children.SelectMany(layer => layer.m_Children).OfType<CQ7UIImage>().Select(image => image.m_szTexFN);
            // The window draws from other sheets too, so the intersection keeps just the two that
            // differ by language. Exactly the current one may remain.
            Assert.Equal([sheet], shown.Distinct().Intersect(both.Select(one => one.Sheet)));
        }
    }

    [Fact]
    public void Goods_are_found_sorted_put_into_the_cart_bought_and_given_back()
    {
        Client.ServerTime = DateTimeOffset.UtcNow; // refunds have an end, which the client counts by the machine's clock
        Assert.All(COfflinePusAtlas.s_Data.Select(piece => piece.Page).Distinct(), page => Assert.True(FileIO.Exists($@"UI\pus_flash_{page}.dxt")));
        _play.Picture("main");
        Client.Point(Window.m_rcRegion.left + 300, Window.m_rcRegion.top + 400);
        Client.Roll(-9);
        _play.Picture("main-below");

        _play.Press(170, 77); // the power-up tab, in wide rows, the cheapest first
        _play.Picture("details");
        _play.Press(226, 159);
        _play.Picture("columns");
        _play.Press(199, 159);
        _play.Press(640, 157);
        _play.Picture("orders");
        _play.Press(640, 238);
        // Goods priced in TL are left out, because their numbers cannot be compared with prices in
        // TC.
        Assert.Equal([Oil, Vouchers], Window.Sorted(Window.ItemsOf(1)).Where(e => e.PriceType == 0).Take(2).Select(e => e.CatalogId));
        Client.Point(Window.m_rcRegion.left + 150, Window.m_rcRegion.top + 234);
        Client.Step(3);
        _play.Picture("tooltip");
        // Rows are 45 high and 234 lies in the first, so these presses tick the fourth and the
        // fifth.
        _play.Press(90, 234 + 45 * 3);
        _play.Press(90, 234 + 45 * 4);
        _play.Picture("list");
        _play.Press(440, 157);
        _play.Picture("added");
        _play.PressPopup("popup_basketControl", 259, 154);
        Assert.Equal((COfflinePusStore.PAGE_CART, 2), (Window.m_iPage, Window.m_Cart.Count));

        // The entries are kept here because the cart is empty once the purchase succeeds. They
        // carry no quantity, so the sums below multiply by 3 themselves.
        var bought = Window.m_Cart.ConvertAll(line => line.E);
        _play.Press(460, 226);
        _play.Picture("quantity");
        _play.Press(450, 197 + 39 + 1 + 50);
        Assert.Equal(3, Window.m_Cart[0].Count);
        _play.Press(90, 220);
        _play.Press(90, 265);
        _play.Picture("cart");
        // The button stands below the lines and moves with their number: for two lines it is at
        // 197 + 2 * 45 + 90 = 377.
        _play.Press(440, 197 + 90 + 90);
        _play.Picture("confirmation");
        var price = (uint)(bought[0].Price * 3 + bought[1].Price);
        _play.PressPopup("popup_buySelect", 220, 356);
        Client.Until(() => Store.TC == 12000 - price);
        _play.UntilShows($"{3 * bought[0].BuyCount} Quantity");
        _play.Picture("bought");
        _play.Play.Settle();
        Assert.Equal((0, bought[0].BuyCount * 3), (Window.m_Cart.Count, _play.Play.CountOf((uint)bought[0].ItemId)));

        _play.PressPopup("popup_buyComplete", 250, 245);
        _play.Press(969, 586);
        // There is one refund for each cart line, not for each unit, so four units in two lines
        // give two.
        Client.Until(() => Store.Refunds.Count == 2);
        _play.Picture("refunds");
        _play.PressPopup("popup_buyComplete", 417, 97);
        _play.UntilShows("The item was refunded.");
        // The list starts with the line bought last, so the first refund button returns the price
        // of bought[1].
        Client.Until(() => Store.TC == 12000 - price + (uint)bought[1].Price);
        _play.Picture("refunded");
    }

    [Fact]
    public void A_double_click_gives_back_one_purchase()
    {
        Client.ServerTime = DateTimeOffset.UtcNow;
        Store.HostBasket!([(Scrolls, 1), (Oil, 1), (Vouchers, 1)]);
        Client.Until(() => Store.TC < 12000);
        _play.Press(969, 586);
        Client.Until(() => Store.Refunds.Count == 3);
        var (before, first) = (Store.TC, Store.Refunds[0]);
        _play.PressPopup("popup_buyComplete", 417, 97);
        ClickAgain();
        Client.Until(() => Store.Refunds.Count == 2);
        // The refunded entry has left the list, so this click meets the next purchase, which must
        // stay. Of three purchases two remain, and the balance rises by one price.
        ClickAgain(); // where the next one now stands
        Client.Wait(2);
        Assert.Equal((before + first.Price, 2), (Store.TC, Store.Refunds.Count));

        void ClickAgain()
        {
            Client.ClickAtOnce();
        }
    }

    [Fact]
    public void A_double_click_on_buy_only_asks()
    {
        Window.AddCart(Window.Shown()[..6]);
        // Adding to the cart opens a popup, which would take the presses meant for the page.
        Window.ClosePopup();
        Window.ShowPage(COfflinePusStore.PAGE_CART, -1);
        Window.m_Checked.UnionWith(Window.m_Cart.Select(static line => line.E.CatalogId));
        var balance = Store.TC;
        // Six lines put the buy button at 197 + 6 * 45 + 82 = 549, the same place as the "OK" of
        // the question it opens. Another number of lines would spoil the test.
        _play.Press(467, 549); // where the question will have its "OK"
        Assert.True(_play.Shows("Payment Amount"));
        // This click lands on "OK" while the question is too new to take one, so nothing is paid.
        // The same press after the wait does buy.
        Client.ClickAtOnce();
        Client.Wait(2);
        Assert.True(_play.Shows("Payment Amount"));
        Assert.Equal(balance, Store.TC);
        _play.Press(467, 549);
        Client.Until(() => Window.m_Cart.Count == 0 && Store.TC < balance);
    }

    [Fact]
    public void The_last_line_of_a_long_cart_can_get_the_highest_quantity()
    {
        const int lines = 10;
        Window.AddCart(Window.Shown()[..lines]);
        Window.ClosePopup();
        Window.ShowPage(COfflinePusStore.PAGE_CART, -1);
        // Opens the quantity list of the tenth line, at 197 + 45 * 9 + 29 = 631, where little room
        // is left beneath it.
        _play.Press(450, 197 + 45 * (lines - 1) + 29);
        _play.Picture("quantity-below");
        // The list has to end inside the window, so its last choice, LineMost, can be pressed just
        // above the lower edge.
        _play.Press(450, COfflinePusStore.WND_H - 11);
        Assert.Equal(COfflinePusStore.LineMost, Window.m_Cart[^1].Count);
    }

    [Fact]
    public void A_search_finds_names_or_descriptions_and_a_gift_goes_by_letter()
    {
        using (var other = new Player(Client.Server))
            other.Prepare("Ada", "Osric");
        Search("scroll OF");
        Assert.All(Window.SearchResult(), e => Assert.Contains("Scroll of", e.Name));
        _play.Picture("search");
        _play.Press(290, 50); // the descriptions
        Search("health");
        // No name found may hold the word, which shows that the descriptions were searched.
        // Assert.All also passes on an empty result, hence the check after it.
        Assert.All(Window.SearchResult(), e => Assert.DoesNotContain("health", e.Name));
        Assert.NotEmpty(Window.SearchResult());
        _play.Press(120, 50); // costumes alone
        _play.Press(120, 61 + 1 + 50);
        Search("");
        // With nothing typed the search narrows by tab alone and gives all the goods of tab 2, in
        // the same order.
        Assert.Equal(Window.ItemsOf(2), Window.SearchResult());

        _play.Press(300, 220);
        _play.Picture("detail");
        _play.PressPopup("popup_itemDetailView", 230, 298);
        // Confirming without a name must ask for one and keep the popup open, so that the name can
        // then be typed.
        Client.Strike(Key.Enter);
        Assert.True(_play.Shows("Enter the name of the character who will receive the gift."));
        Client.Type("osric");
        Client.Wait(0.3f); // a Return that follows faster is the same press
        _play.Picture("gift");
        Client.Strike(Key.Enter);
        Assert.True(_play.Shows("Your gift request has been sent to osric."));
        _play.Picture("gift-sent");
        Client.Until(() => Client.ChatLines.Any(line => line.Contains("A letter takes your gift to Osric.", StringComparison.Ordinal)));
        _play.PressPopup("confirmMsgPopup", 140, 119);
        _play.Press(695, 50);
        _play.Picture("today");
        _play.Press(858, 586);
        _play.Picture("suggested");
        _play.Press(885, 678);
        _play.Picture("sale");
        Client.Strike(Key.Escape);
        Assert.False(Window.m_bVisible);

        List<string> addresses = [];
        // Takes the place of the browser: it notes the address and reports success, so the test
        // can count how often a page was asked for.
        CGameBase.HostOpenUrl = address =>
        {
            addresses.Add(address);
            return true;
        };
        _play.Open();
        _play.Press(884, 382);
        Client.Click("btn_ok");
        Client.Until(() => addresses.Count > 0);
        Assert.Equal((1, false), (addresses.Count, Window.m_bVisible));

        void Search(string text)
        {
            _play.Press(440, 50);
            Client.Step(2);
            // Twelve steps back from the end clear what the last search left; the longest text
            // used here, "scroll OF", has nine characters. A longer one would need more steps.
            Client.Strike(Key.End);
            for (var i = 0; i < 12; i++)
                Client.Strike(Key.Backspace);
            Client.Type(text);
            Client.Strike(Key.Enter);
            Assert.Equal((COfflinePusStore.PAGE_SEARCH, text), (Window.m_iPage, Window.m_szSearch));
        }
    }

    [Fact]
    public void A_player_pays_what_the_confirmation_showed()
    {
        var store = _play.Play.World.Store;
        Window.AddCart([Sold(Scrolls), Sold(Dew)]);
        Window.ShowPage(COfflinePusStore.PAGE_CART, -1);
        Window.AskBuy([Sold(Scrolls)]);
        // Dew is taken off sale and the other prices double while the question for the scrolls is
        // open. The question must go, since it showed 120 and the scrolls now cost 240.
        store.Products = [.. store.Products.Where(product => product.Id != Dew).Select(product => product with { Price = product.Price * 2 })];
        _play.UntilShows("Goods or prices have changed.");
        _play.Picture("changed");
        // Sold looks in the new catalogue, so this also proves that the cart line took over the
        // new entry, while Dew's line was dropped.
        Assert.Equal([Sold(Scrolls)], Window.m_Cart.Select(line => line.E));
        Assert.Equal(240, Window.m_Cart[0].E.Price);

        // What is sold as before is still asked for.
        Window.AskBuy([Sold(Oil)]);
        store.Products = [.. store.Products.Where(product => product.Id != Scrolls)];
        Client.Until(() => Window.m_Cart.Count == 0);
        // The question for the oil stays open, because only the scrolls were taken away and the
        // oil's entry did not change.
        Assert.True(_play.Shows("Discount Coupon"));
    }

    [Fact]
    public void What_was_bought_leaves_the_cart_once_whenever_the_answer_comes()
    {
        List<(uint, bool)> answer = [(Scrolls, true)];
        // The same goods four times make one line with a count of 4.
        Window.AddCart([Sold(Scrolls), Sold(Scrolls), Sold(Scrolls), Sold(Scrolls)]);
        Window.Purchase([Sold(Scrolls)]);
        Window.Close();
        Client.Until(() => Window.m_Pending.Count == 0);
        Assert.Equal(3, Window.m_Cart[0].Count);
        // Nothing is pending any more, so a repeated answer may neither lower the count of 3 nor
        // bring up a report when the window opens again.
        COfflinePusStore.OnBasketResult(answer);
        _play.Open();
        Assert.Equal((3, false), (Window.m_Cart[0].Count, _play.Shows("Quantity")));

        Client.IsServerSilent = true;
        Window.Purchase([Sold(Scrolls)]);
        Window.Purchase([Sold(Oil)]);
        Assert.True(_play.Shows("Please wait for the previous purchase."));
        // Just over fifteen seconds lets the wait for an answer run out, which frees the window
        // for another purchase.
        Client.Wait(15.1f);
        Assert.True(_play.Shows("There was no answer from the store."));
        Window.Purchase([Sold(Oil)]); // something else, before the late answer
        Client.IsServerSilent = false;
        // The late answer for the scrolls still counts although the oil was asked for in between:
        // the count goes from 3 to 2.
        Client.Until(() => Window.m_Cart[0].Count == 2);
        COfflinePusStore.OnBasketResult(answer);
        // Two scroll purchases at 120 and one of oil were paid; the refused oil purchase and the
        // repeated answers cost nothing.
        Client.Until(() => Store.TC == 12000 - 240 - Sold(Oil).Price);
        _play.Play.Settle();
        Assert.Equal((2, 10), (Window.m_Cart[0].Count, _play.Play.CountOf(ReturnScroll)));

        // Only the server's balance is emptied. The client still believes it can pay, so the
        // request goes out and the refusal comes from the server, which must leave the cart alone.
        _play.Play.World.Store.Of(_play.Play.OnServer).Tc = 0;
        Window.Purchase([Sold(Scrolls)]);
        _play.UntilShows("The item could not be bought.");
        Assert.Equal(2, Window.m_Cart[0].Count);
    }

    [Fact]
    public void Requests_hold_seven_lines_of_at_most_28_units()
    {
        var goods = Window.Shown();
        var cheap = Sold(PricedInTl);
        // Thirty units of one product exceed the 28 a line may hold, so they travel as lines of 28
        // and 2 in a single request.
        Assert.Equal("E9A80402D50000001CD500000002", Client.SentBy(() => Window.Purchase([.. Enumerable.Repeat(cheap, 30)])));
        // Two lines need two results, even for the same product. Together they settle all 30
        // units.
        COfflinePusStore.OnBasketResult([((uint)cheap.CatalogId, true), ((uint)cheap.CatalogId, true)]);
        Assert.Equal(30, Window.m_Bought.Count);
        var requests = Client.SentBy(() => Window.Purchase([.. goods.Where(e => e.PriceType == 0).Take(9)])).Split(' ');
        // A request takes 4 bytes and 5 more for each line. Nine different goods fill one request
        // of seven lines, 39 bytes, and one of two, 14 bytes. The text has two hex digits for each
        // byte.
        Assert.Equal([4 + 7 * 5, 4 + 2 * 5], requests.Select(request => request.Length / 2));

        Store.Balance(100, 0);
        // The open lines are answered as failed first; otherwise the purchases below would be
        // stopped by the wait for them and not by the balance.
        COfflinePusStore.OnBasketResult(Window.m_Pending.ConvertAll(line => ((uint)line.E.CatalogId, false)));
        foreach (var (list, refusal) in new[] { (COfflinePusStore.One(Sold(Scrolls)), "There are not enough cash."), ([cheap], "Your TL balance is not enough."), ([], "None of choice") })
        {
            // With 100 TC against a price of 120, no TL at all, or nothing chosen, the window
            // refuses by itself and sends no request.
            Assert.Equal("", Client.SentBy(() =>
            {
                if (list.Count > 0)
                    Window.Purchase(list);
                else
                    Window.AskBuy(list);
            }));
            Assert.True(_play.Shows(refusal));
        }
    }

    [Fact]
    public void Scrolling_moves_what_is_there_and_a_popup_takes_the_mouse_alone()
    {
        // ToList fixes the controls as they are now. Comparing with them later shows that
        // scrolling keeps the same controls in the same order and builds no new ones.
        var children = All(Window).ToList();
        Client.Point(Window.m_rcRegion.left + 300, Window.m_rcRegion.top + 400);
        Client.Roll(-4);
        Assert.Equal(children, All(Window));
        // Four notches move 144, or 36 each. Thirty more would add 1,080, but the scroll stops at
        // its end, 413.5.
        Assert.Equal(144, Scroll);
        Client.Roll(-30);
        Assert.Equal(413.5f, Scroll);
        _play.Press(755, 200); // above the thumb: back by what shows at once
        Assert.Equal(0, Scroll);
        var (left, top) = (Window.m_rcRegion.left, Window.m_rcRegion.top);
        // The drag ends outside the window, and the thumb must still go to its end without the
        // window closing.
        Client.Drag(left + 755, top + 200, left + 900, top + 900);
        Assert.Equal((413.5f, true), (Scroll, Window.m_bVisible));
        Assert.Equal(children, All(Window));

        Window.ShowDetail(Sold(Scrolls));
        // While the popup is open, neither the tab nor the wheel may reach the page behind it.
        // Escape then closes the popup alone, and the same press changes the page.
        _play.Press(170, 77);
        Client.Roll(5);
        Assert.Equal((COfflinePusStore.PAGE_MAIN, 413.5f), (Window.m_iPage, Scroll));
        Client.Strike(Key.Escape);
        _play.Press(170, 77);
        Assert.Equal(COfflinePusStore.PAGE_LIST, Window.m_iPage);

        static IEnumerable<CQ7UIBase> All(CQ7UIBase control) => control.m_Children.SelectMany(All).Append(control);
    }

    /// <summary>
    /// Looks in the current catalogue at each call, so the same id can give another price after a
    /// change. Find returns the default entry for an id that is not there.
    /// </summary>
    private Entry Sold(int id) => Window.m_All.Find(e => e.CatalogId == id);
}
