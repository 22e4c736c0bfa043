/*
 * Checks the rules of the store without its windows: requests go out through the static Host
 * hooks, and the answers are read from the shared Store data, the bag and the server's account.
 * The constructor loads the balance and catalogue first, so each test starts from 12000 TC and 150
 * TL. Because requests are answered later, each step waits for a balance, a count or a text before
 * the next is judged.
 */
using Velquor.Practice.Server;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Tests.Practice;

/// <summary>The practice realm's store as every store window meets it: by the requests and the shared data.</summary>
public sealed class StoreServerTests : IDisposable
{
    /// <summary>
    /// The short numbers name products of the store, the long ones the items that they deliver.
    /// </summary>
    private const uint Scrolls = 101, Broths = 202, Hat = 401, Wings = 402, ReturnScroll = 810943000, PikeBroth = 389162000;

    private readonly BagPlay _play = new();

    public StoreServerTests()
    {
        // Set before the request, so that the first balance the client hears is already this one.
        Account.Tc = 12000;
        _play.Main.InitHookWindows25();
        Store.HostRequest!();
        Client.Until(() => Store.BalanceKnown);
    }

    private WholeClient Client => _play.Client;

    /// <summary>
    /// Looked up anew at each use, so it can also be read after the client has restarted.
    /// </summary>
    private StoreAccount Account => _play.World.Store.Of(_play.OnServer);

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_basket_is_paid_once_and_comes_into_the_bag()
    {
        Assert.Equal((12000u, 150u, 4), (Store.TC, Store.TL, Store.Cats.Count));
        Assert.Equal(new Store.PusItem(Broths, PikeBroth, 340, 100, 2, 0), Store.Items.Single(item => item.Id == Broths));
        Assert.Equal(Store.Items.Count, CUIShoppingMall.HostCatalog!().Count);

        // Two scroll packs cost 240 TC and bring 10 scrolls, two hats cost 1800 TC, and three
        // wings cost 120 TL. The unknown product 9 and the amounts 29 and 0 are dropped without
        // spoiling the rest. Money is not what stops the 29 broths: they would cost 9860, and 9960
        // TC are left.
        Store.HostBasket!([(Scrolls, 2), (Hat, 2), (Wings, 3), (9, 1), (Broths, 29), (Broths, 0)]);
        Client.Until(() => Store.TC != 12000);
        _play.Settle();
        Assert.Equal((12000u - 240 - 1800, 150u - 120), (Store.TC, Store.TL));
        Assert.Equal((10, 2, 3, 0), (_play.CountOf(ReturnScroll), _play.CountOf(BagPlay.Hat), _play.CountOf(BagPlay.Wings), _play.CountOf(PikeBroth)));

        Store.HostBuy!(Wings, 1); // 40 of the 30 TL that are left
        Store.HostBuy!(Broths, 1);
        // The wings were asked for first, so once the broths are paid for, their refusal is
        // settled too.
        Client.Until(() => Store.TC == 12000 - 240 - 1800 - 340);
        _play.Settle();
        Assert.Equal((30u, 3, 100), (Store.TL, _play.CountOf(BagPlay.Wings), _play.CountOf(PikeBroth)));

        Client.Restart();
        Client.EnterWorld();
        // The client forgets the balance on a restart until it asks again, but the account on the
        // server keeps it.
        Assert.False(Store.BalanceKnown);
        Assert.Equal(12000u - 240 - 1800 - 340, Account.Tc);
    }

    [Fact]
    public void Only_what_is_still_whole_is_refunded()
    {
        Store.HostBasket!([(Scrolls, 1), (Broths, 1), (Hat, 1)]);
        Client.Until(() => _play.CountOf(PikeBroth) == 100);
        Store.HostRefundList!();
        Client.Until(() => Store.Refunds.Count == 3);
        // The newest purchase is listed first, so the order of the basket comes back reversed.
        var hat = Store.Refunds[0];
        var broths = Store.Refunds[1];
        var scrolls = Store.Refunds[2];
        Assert.Equal((BagPlay.Hat, 900u), (hat.ItemId, hat.Price));

        _play.World.Bags.Take(_play.OnServer, PikeBroth);
        _play.World.Bags.Take(_play.OnServer, BagPlay.Hat);
        // The scrolls go back whole and are then no longer a purchase, the broths are partly gone,
        // and the hat is missing altogether. Neighbouring answers differ, so no wait can be met by
        // the answer before it.
        foreach (var (serial, text) in new[]
        {
            (scrolls.Serial, "The item was refunded."), (scrolls.Serial, "The item was not found."), (broths.Serial, "The item has been used."),
            (hat.Serial, "The item is not in your inventory."),
        })
        {
            Store.HostReturn!(serial);
            Client.Until(() => Client.InfoLines[^1] == text, text);
        }
        _play.Settle();
        // Only the 120 TC of the scrolls came back, which leaves 10760.
        Assert.Equal((12000u - 340 - 900, 0, 2), (Store.TC, _play.CountOf(ReturnScroll), Store.Refunds.Count));

        // The broths were refused as used before; after two days the expired time is what gets
        // reported.
        Client.ServerTime = Client.ServerTime.AddDays(2);
        Store.HostReturn!(broths.Serial);
        Client.Until(() => Client.InfoLines[^1] == "The refund time has expired.");
    }

    [Fact]
    public void A_gift_comes_as_a_letter_and_prices_that_have_just_changed_are_not_paid()
    {
        // The second player is gone again before the gift is sent, so the letter has to be kept in
        // the stored account.
        using (var other = new Player(Client.Server))
            other.Prepare("Ada", "Osric");
        // Names match in any case: "tilda" is known as the sender and "osric" finds Osric. Only
        // the last try costs the 120 TC.
        foreach (var (name, answer) in new[]
        {
            ("Nobody", "Nobody has that name."), ("tilda", "A gift is for somebody else."), ("osric", "A letter takes your gift to Osric."),
        })
        {
            Store.HostGift!(0, Scrolls, name);
            UntilTold(answer);
        }
        Client.Until(() => Store.TC == 12000 - 120);
        var letter = Assert.Single(Client.Server.KeptAccounts.Find("Ada")!.Characters[0]!.Letters);
        Assert.Equal(("Tilda", ReturnScroll, 5), (letter.Sender, letter.Item!.Number, letter.Item.Count));

        // The server doubles its prices while the client still knows 120. The first order brings
        // the new catalogue instead of a sale, and the second pays 240.
        _play.World.Store.Products = [.. _play.World.Store.Products.Select(product => product with { Price = product.Price * 2 })];
        Store.HostBuy!(Scrolls, 1);
        Client.Until(() => Store.Items[0].Price == 240);
        UntilTold("The prices have just changed.");
        Client.Wait(3);
        Store.HostBuy(Scrolls, 1);
        Client.Until(() => Store.TC == 12000 - 120 - 240);
    }

    /// <summary>
    /// Searches all chat lines so far, so it proves something only for a text that has not been
    /// said before.
    /// </summary>
    private void UntilTold(string text) =>
        Client.Until(() => Client.ChatLines.Any(line => line.Contains(text, StringComparison.Ordinal)), text);
}
