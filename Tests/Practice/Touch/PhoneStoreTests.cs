/*
 * Buys in the power-up store by touch: single products, several at once and whole baskets, also
 * when the bag is full or the offers change in the middle. Start has to run first in a test, as it
 * builds the client and opens the store through the menu. From then on Window is the store as the
 * client shows it, Store holds the client's knowledge of offers and coins, and Account is the
 * server's record of the coins. Tests change the server's products, wait until the client has
 * heard of it, and compare the two sides.
 */
using Velquor.Practice.Server;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Tests.Practice;

/// <summary>The power-up store, with a finger.</summary>
public sealed class PhoneStoreTests : IDisposable
{
    /// <summary>
    /// Null until Start has run, because the tests choose their own screen size and language. The
    /// properties below fail before that, while Dispose also copes with a test that never got so
    /// far.
    /// </summary>
    private BagPlay? _play;

    private WholeClient Client => _play!.Client;

    private CUIWebView25 Window => _play!.Main.m_pUIPowerUp25!;

    /// <summary>
    /// The coins as the server counts them; Store.TC is the client's copy, which follows later.
    /// </summary>
    private StoreAccount Account => _play!.World.Store.Of(_play.OnServer);

    public void Dispose() => _play?.Dispose();

    /// <summary>
    /// Walks through the store in one go: pages, a product's card, the search, a purchase of
    /// several, and the basket.
    /// </summary>
    [Theory]
    [InlineData(1920, "EN")]
    [InlineData(2400, "TR")]
    public void Products_are_found_bought_and_put_into_the_basket(int width, string language)
    {
        var folder = $"touch/store-{width}";
        Start(width, language);
        Client.Picture($"{folder}/all");
        Assert.Equal(Q7Lang.LUnicode("Page 1 / ", "Sayfa 1 / ") + Window.MobilSayfaSay25, PageText());
        Client.Tap("ileri");
        Client.Wait(0.2f);
        Assert.Equal(1, Window.m_iMobilSayfa25);
        Client.Tap("geri");
        Assert.Equal(0, Window.m_iMobilSayfa25);

        // Whoever touches a product reads what it is.
        Client.Tap("img_urun_4");
        Client.Wait(0.2f);
        Client.Picture($"{folder}/told");
        // The first page is open again here, so card 4 is also entry 4 of the whole list.
        Assert.Equal(Window.m_MobilListe25[4].ItemId, CUIImageTooltipDlg.s_spMobilSon82?.GetItemID());

        // What is typed does not move the player, and finds both kinds of "i".
        Client.Tap("mobil_magaza_ara");
        Client.Type("xyz");
        Client.Wait(0.2f);
        Assert.Equal(Q7Lang.LUnicode("No results", "Sonuç bulunamadı"), PageText());
        // One stroke for each letter of "xyz", so that the next search begins with an empty field.
        Client.Strike(Key.Backspace);
        Client.Strike(Key.Backspace);
        Client.Strike(Key.Backspace);
        Client.Type(Q7Lang.FromGame(COffline2622Window.ItemName(BagPlay.Broth)).ToUpperInvariant());
        Client.Wait(0.2f);
        Client.Picture($"{folder}/found");
        var first = Window.m_MobilListe25[0];
        // Taken before the purchase, as the checks below are about the difference.
        var (before, balance) = (CountOf(first), Account.Tc);

        Client.Tap("btn_satin_al_0");
        Client.Tap("btn_adet");
        Client.Picture($"{folder}/how-many");
        Client.Tap("adet_3");
        Client.Tap("btn_tamam");
        // Three purchases bring three times the pieces of one: with a BuyCount of 10 there would
        // be 30 more. The goods are counted on the server and the coins at the client, so both are
        // waited for.
        Client.Until(() => CountOf(first) == before + 3 * first.BuyCount);
        Client.Until(() => Store.TC == balance - 3 * first.Price);

        Client.Tap("btn_tab_onerilen"); // which ends the search
        Client.Wait(0.2f);
        // Card 1 goes in twice and must not take a second row, hence three additions but two rows
        // below.
        PutIntoBasket(0, 1, 1);
        Client.Tap("btn_tab_sepet");
        Client.Wait(0.3f);
        Client.Picture($"{folder}/basket");
        Assert.Equal(2, Window.MobilSepetGorunen25);
        Assert.Empty(TouchFaults.Of(UiHost.Instance!.NativeSet!.Find("re_powerup_store")!));
        Client.Tap("btn_sepet_cikar_0"); // the first row's
        Client.Wait(0.2f);
        Assert.Equal(1, Window.MobilSepetGorunen25);
        // Read anew, since the earlier purchase has already lowered the balance; only the basket
        // may account for the drop checked below.
        balance = Account.Tc;
        Client.Tap("btn_sepet_al");
        Client.Picture($"{folder}/question");
        Client.Click("Btn_Yes");
        Client.Until(() => Window.MobilSepetGorunen25 == 0);
        _play!.Settle();
        Assert.True(Account.Tc < balance);
        Client.Picture($"{folder}/empty");
        Client.Tap("btn_close");
        Assert.False(Window.m_bVisible);
        _play.Settle();
    }

    /// <summary>On such screens the question's buttons lie over a product.</summary>
    [Theory]
    [InlineData(1280, 800)]
    [InlineData(1600, 1000)]
    public void Who_agrees_over_another_product_buys_and_reads_nothing_about_that(int width, int height)
    {
        Start(width, "EN", height);
        var first = Window.m_MobilListe25[0];
        var before = CountOf(first);
        Client.Tap("btn_satin_al_0");
        Client.Tap("btn_tamam");
        // The tap that agrees must not reach the product beneath the button, which would open that
        // product's card.
        Assert.Null(CUIImageTooltipDlg.s_spMobilSon82);
        Client.Until(() => CountOf(first) == before + first.BuyCount);
    }

    /// <summary>
    /// A refused purchase must cost nothing and leave the basket alone; the same basket is then
    /// sold at the raised price.
    /// </summary>
    [Fact]
    public void A_basket_that_cannot_be_carried_or_costs_more_by_now_stays()
    {
        Start(1920, "EN");
        Client.Tap("btn_tab_etkinlik");
        Client.Wait(0.2f);
        PutIntoBasket(0);
        Client.Tap("btn_tab_sepet");
        // The bag is filled only after the basket, so that the purchase is refused for want of
        // room.
        _play!.FillBag();

        var balance = Account.Tc;
        Buy();
        Client.Until(() => Client.ChatLines.Any(line => line.Contains("You cannot carry that.", StringComparison.Ordinal)));
        Client.Wait(0.3f);
        Assert.Equal((1, balance), (Window.MobilSepetGorunen25, Account.Tc));

        // Makes room again before the prices go up, so that the second attempt can succeed.
        Assert.True(_play.World.Bags.Take(_play.OnServer, BagPlay.Hat));
        _play.World.Store.Products = [.. _play.World.Store.Products.Select(product => product with { Price = product.Price + 1 })];
        Client.Until(() => Store.Items[0].Price == _play.World.Store.Products[0].Price);
        Client.Wait(3);
        // The total has to be read before buying, for the basket is empty afterwards. It is
        // compared with the coins really taken, which shows that the client had reckoned with the
        // new price.
        var price = Client.Shown("txt_sepet_toplam").Get<GuiText>()!.Text;
        Buy();
        Client.Until(() => Window.MobilSepetGorunen25 == 0);
        Assert.Equal($"Total: {CUIWebView25.Fiyat25(balance - Account.Tc, 0)}", price);
        _play.Settle();
    }

    [Fact]
    public void Who_agreed_to_an_offer_that_has_changed_meanwhile_gets_nothing_else_for_it()
    {
        Start(1920, "EN");
        Client.Tap("btn_tab_onerilen");
        Client.Wait(0.2f);
        var (product, balance) = (Window.m_MobilListe25[0], Account.Tc);
        // The offer is cut down to one piece below, which would be no change if it had been one
        // from the start.
        Assert.True(product.BuyCount > 1);
        Client.Tap("btn_satin_al_0");
        Sell(static (offer, id) => offer.Id == id ? offer with { Units = 1 } : offer);
        Client.Wait(3); // until the server sells again
        Client.Tap("btn_tamam");
        // There is no event to wait for when nothing is bought, so time is given for a wrong
        // purchase to show itself.
        Client.Wait(2);
        Assert.Equal("The prices have changed. Please look again.", Client.InfoLines[^1]);
        Assert.Equal(balance, Account.Tc);

        Client.Tap("btn_sepete_ekle_0");
        // The product gets another number while the question is open, so what was agreed to is no
        // longer on sale and must not enter the basket.
        Sell(static (offer, id) => offer.Id == id ? offer with { Id = 9999 } : offer);
        Client.Click("Btn_Yes");
        Client.Tap("btn_tab_sepet");
        Client.Wait(0.3f);
        Assert.Equal(0, Window.MobilSepetGorunen25);

        // Passes each offer through the change and returns only when the client's catalogue number
        // differs, so that the next tap meets the new offers. The product's id is handed in as an
        // argument, which lets the changes be static.
        void Sell(Func<Product, uint, Product> change)
        {
            var number = Store.CatalogueNumber;
            _play!.World.Store.Products = [.. _play.World.Store.Products.Select(offer => change(offer, product.Id))];
            Client.Until(() => Store.CatalogueNumber != number);
        }
    }

    [Fact]
    public void The_page_for_more_coins_is_said_to_be_open_only_when_it_is()
    {
        const string opened = "The TC page opened in your browser.";
        Start(1920, "EN");
        CGameBase.s_szSiteUrl = "https://velquor.test/";
        var address = "";
        // Notes the page and reports failure in one expression: the address just stored is not
        // empty, so the comparison gives false and the store must not claim that the page opened.
        CGameBase.HostOpenUrl = page => (address = page).Length == 0;
        Client.Tap("btn_elmas_yukle");
        Assert.Equal("https://velquor.test/pus", address);
        Assert.DoesNotContain(opened, Client.InfoLines);
        CGameBase.HostOpenUrl = static _ => true;
        Client.Tap("btn_elmas_yukle");
        Assert.Equal(opened, Client.InfoLines[^1]);
        CGameBase.s_szSiteUrl = "";
        Client.Tap("btn_elmas_yukle");
        Assert.Equal("The store is not available now.", Client.InfoLines[^1]);
    }

    /// <summary>
    /// Puts 30 of one product and one each of seven others into the basket, which makes more lines
    /// than go into one request.
    /// </summary>
    [Fact]
    public void A_large_basket_is_sent_in_parts_and_leaves_as_they_are_sold()
    {
        const int most = 28, more = 2;
        Start(1920, "EN");
        Account.Tc = 1_000_000;
        // The coins were changed behind the client's back, so it has to ask for its balance before
        // it can afford the basket.
        Store.HostBalance!();
        Client.Until(() => Store.TC == Account.Tc);
        List<(uint Id, byte Count)[]> requests = [];
        var send = Store.HostBasket!;
        // Stands between the store and the real sender: it keeps a copy of the lines for the
        // checks and then passes them on, so the purchase still takes place.
        Store.HostBasket = lines =>
        {
            requests.Add([.. lines]);
            send(lines);
        };
        Client.Tap("btn_tab_onerilen");
        Store.PusItem[] products = [.. Window.m_MobilListe25.Where(static product => product.PriceType == 0).Take(8)];
        // The first product comes once among the eight and then 28 + 2 - 1 = 29 times more, 30 in
        // all.
        foreach (var product in products.Concat(Enumerable.Repeat(products[0], most + more - 1)))
        {
            // There are six cards on a page, so place 8 would be card 2 of page 1, both counted
            // from 0.
            var place = Window.m_MobilListe25.IndexOf(product);
            Window.MobilSayfaGit25(place / 6);
            Assert.True(Window.MobilButton25($"btn_sepete_ekle_{place % 6}", ""));
            CGameProcedure.s_pUIMgr!.m_Children.OfType<COffline2622Prompt>().First().Push("Btn_Yes");
        }
        Client.Tap("btn_tab_sepet");
        Client.Wait(0.3f);
        Assert.Equal((6, 2), (Window.MobilSepetGorunen25, Window.MobilSayfaSay25));
        Buy();
        Client.Until(() => Window.MobilSepetGorunen25 == 0);
        // The 30 pieces are split into lines of 28 and 2; with the seven other products that makes
        // nine lines, sent as seven and two.
        Assert.Equal([7, 2], requests.Select(static request => request.Length));
        Assert.Equal([(products[0].Id, (byte)most), (products[0].Id, (byte)more)], requests[0][..2]);
        // All eight products are paid for once and the first one 29 times more.
        Assert.Equal(1_000_000 - products.Sum(static product => (long)product.Price) - (most + more - 1) * products[0].Price, (long)Account.Tc);
        _play!.Settle();
    }

    /// <summary>
    /// The confirming window may have either of two buttons, so the one shown decides which is
    /// pressed.
    /// </summary>
    private void Buy()
    {
        Client.Wait(0.3f);
        Client.Tap("btn_sepet_al");
        if (Client.Shows("btn_tamam"))
            Client.Tap("btn_tamam");
        else
            Client.Click("Btn_Yes");
    }

    /// <summary>
    /// Takes the numbers of cards on the open page. Adding brings up a question that has to be
    /// answered before the next card can be tapped; a number given twice adds the product twice.
    /// </summary>
    private void PutIntoBasket(params int[] cards)
    {
        foreach (var card in cards)
        {
            Client.Tap($"btn_sepete_ekle_{card}");
            Client.Click("Btn_Yes");
        }
    }

    private string PageText() => Client.Shown("mobil_magaza_sayfa").Child("yazi")!.Down<GuiText>()!.Text;

    /// <summary>
    /// Counts in the server's record of the bag, not in what the client shows.
    /// </summary>
    private long CountOf(Store.PusItem product) => Bags.CountOf(_play!.OnServer.Character, product.ItemId);

    // As a player comes there: by the menu's commands.
    private void Start(int width, string language, int height = 1080)
    {
        _play = new BagPlay(ClientSetup.Phone with { Size = (width, height), Language = language });
        Client.Wait(0.5f);
        Client.Tap("btn_menu");
        Client.Wait(0.3f);
        Client.Tap("btn_m_komutlar");
        Client.Wait(0.5f);
        Client.Tap("btn_magaza");
        // An open window is not enough: the balance and the products come separately, and without
        // them the tests would read an unknown balance or the first entry of an empty list.
        Client.Until(() => Window.m_bVisible && Store.BalanceKnown && Window.MobilUrunSay25 > 0);
        Client.Wait(0.5f);
    }
}
