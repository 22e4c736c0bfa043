/*
 * Plays trade on a phone: buying and selling at stalls, renting and lending, taking back a lent
 * item, and the mall. BagPlay holds the client, the server's world and the player's bag; a test
 * prepares goods or money on the server, taps its way through the windows and waits until the bag
 * or the server's records show the result. Where an item's card offers an action, Press does the
 * tapping and checks the button's caption on the way.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>What a finger buys, sells and rents of others: a tap shows the item's card, and the card has the button.</summary>
public sealed class PhoneMarketTests : IDisposable
{
    /// <summary>
    /// xUnit builds the class anew for each test, so bag, money and stalls of one test do not reach
    /// the next.
    /// </summary>
    private readonly BagPlay _play = new(ClientSetup.Phone with { IsLively = true });

    private WholeClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_stall_sells_and_another_one_buys()
    {
        var (stall, wishes) = (_play.Main.m_pUIMerchantBuy!, _play.Main.m_pUIBuyStoreInven25!);
        var (seller, buyer) = (_play.World.Players.Named("MarlaSedge")!, _play.World.Players.Named("TobinCreel")!);
        _play.World.Bags.GiveMoney(_play.OnServer, 5000);
        _play.Give(Claw);
        _play.Settle();

        Client.Until(() => _play.Main.m_OfflineStalls.Count == 2);
        Client.VisitStall(seller, stall);
        Client.Wait(0.5f);
        // SlotOf counts from the first slot of the character, the window's areas from the first
        // slot of the bag. An item in slot ItemSlot.Bag + 2 therefore lies in area 2.
        Client.Click(stall.m_pAreaInv[_play.SlotOf(Claw) - ItemSlot.Bag]!); // the card of the own item has no part in what follows
        Client.Wait(0.3f);
        Assert.False(Client.Shows("btn_kusan"));
        Press(stall.m_pAreaSlot[3]!, "Buy", "market/buy");
        Client.Tap("Btn_Yes");
        Client.Until(() => stall.m_Stall[3] == null);
        Client.Tap("btn_ok");

        // The other way round: here the card of the player's own item carries the action, and the
        // stall is the one that pays.
        Client.VisitStall(buyer, wishes);
        Client.Wait(0.5f);
        Press(wishes.m_A[_play.SlotOf(Claw) - ItemSlot.Bag]!, "Sell", "market/sell");
        Client.Tap("btn_msg_ok");
        Client.Until(() => _play.CountOf(Claw) == 0);
    }

    [Fact]
    public void The_menu_on_who_keeps_a_stall_opens_that()
    {
        var (keeper, stall) = (Client.OpenStallNearby("Wim", buys: false, new StallPlan.Ware(Axe, 1, 30)), _play.Main.m_pUIMerchantBuy!);
        Client.OpenMenuOn(keeper.Character.Name);
        Client.Picture("touch/market/menu");
        Client.Tap("btn_default00");
        Client.Until(() => stall.m_bVisible);
        // Comparing the ids shows that the menu opened the stall of this very keeper, not merely
        // some stall.
        Assert.Equal(keeper.Id, stall.m_iMerchantID);
    }

    [Fact]
    public void The_rental_lends_what_its_card_offers()
    {
        const uint pickaxe = 190001000;
        _play.World.Bags.GiveMoney(_play.OnServer, 5000);
        _play.Settle();
        Client.Tap(Client.TalkButton(Client.StandBefore(CraftingPlay.Lender)));
        Client.Until(() => _play.Main.m_pUIRentalNpc!.m_bVisible);
        Client.Wait(0.5f);
        Client.Tap("btn_01");
        var board = _play.Main.m_pUIRentalBoard!;
        Client.Until(() => board.m_bVisible);
        Client.Wait(0.5f);
        Press(board.m_Cells.Find(cell => cell.Item?.GetItemID() == pickaxe)!.Icon!, "Rent", "market/rent");
        Client.Until(() => _play.CountOf(pickaxe) == 1);
    }

    [Fact]
    public void An_item_is_lent_for_the_hours_and_the_fee_that_a_finger_chose()
    {
        _play.Give(Axe, Rentals.Voucher);
        Client.Tap(Client.TalkButton(Client.StandBefore(CraftingPlay.Lender)));
        Client.Until(() => _play.Main.m_pUIRentalNpc!.m_bVisible);
        Client.Wait(0.5f);
        Client.Tap("btn_00");
        Client.Wait(0.5f);
        var axe = _play.Main.m_pUIRentalEntry!.m_Cells[_play.PositionOf(Axe)].Icon!;
        Press(axe, "Place", "market/lend");
        Client.Click(axe);
        Client.Wait(0.3f);
        // The axe is already placed, so its card can only be closed; a second "Place" must not be
        // on offer.
        Assert.Equal((true, false), (Client.Shows("btn_kapat"), Client.Shows("btn_kusan")));
        Client.Tap("btn_kapat");
        Client.Tap("btn_12hour");
        Client.Tap("btn_add");
        Client.Wait(0.7f);
        Client.Tap("crell");
        Client.Type("75");
        Client.Tap("btn_ok");
        Client.Wait(0.5f);
        Client.Picture("touch/market/lend-question");
        // The first btn_ok ended the typing of the fee; this one answers the question that
        // follows, and only then does the server get its offer.
        Client.Tap("btn_ok");
        Client.Until(() => _play.OnServer.Character.Rentals.Count == 1);
        var offer = _play.OnServer.Character.Rentals[0];
        Assert.Equal((Axe, 75u, (byte)12), (offer.Item.Number, offer.Fee, offer.Hours));
    }

    [Fact]
    public void A_tap_asks_whether_to_take_back_what_was_lent()
    {
        // Put straight into the server's records, so the test can begin with a lent axe without
        // going through the lending.
        _play.OnServer.Character.Rentals.Add(new RentalOffer { Item = _play.World.Bags.Make(Axe), Fee = 7, Hours = 6 });
        Client.Tap(Client.TalkButton(Client.StandBefore(CraftingPlay.Lender)));
        Client.Until(() => _play.Main.m_pUIRentalNpc!.m_bVisible);
        _play.Main.MsgSend_Rental(Packets.RENTAL_ITEM_CHECK);
        var lent = _play.Main.m_pUIRentalMine!;
        Client.Until(() => lent.m_bVisible);
        Client.Wait(0.5f);
        Client.Click(lent.m_Cells[0].Icon!);
        Client.Wait(0.5f);
        Client.Picture("touch/market/lent");
        // Looked up in the question's own window, because btn_ok is a name that other windows use
        // too.
        Client.Click(_play.Main.m_pUIRentalMsg!.Control("btn_ok"));
        _play.UntilLine("Your item is back");
        Client.Until(() => _play.CountOf(Axe) == 1);
    }

    [Fact]
    public void The_mall_gives_what_was_tapped()
    {
        Client.Say("/mall");
        var mall = _play.Main.m_pUIShoppingMall!;
        Client.Wait(0.5f);
        // Read before the tap, while the mall is open; entry 0 of the wares belongs to icon 0.
        var ware = mall.Wares[0].GetItemID();
        Client.Click(mall.Icons[0]);
        Client.Wait(0.5f);
        Client.Tap("btn_close");
        Client.Until(() => _play.CountOf(ware) == 1);
    }

    /// <summary>
    /// Taps an item, checks its card and taps the card's button; the item's window must be open.
    /// The same button, btn_kusan, serves as "Buy", "Sell", "Rent" and "Place", so without the
    /// check of its caption a wrong action could go through unnoticed.
    /// </summary>
    private void Press(CQ7UIBase item, string action, string picture)
    {
        Client.Click(item);
        Client.Wait(0.3f);
        Client.Picture("touch/" + picture);
        Assert.Equal(action, Client.Shown("btn_kusan").Down<GuiText>()!.Text);
        Client.Tap("btn_kusan");
        Client.Wait(0.5f);
    }
}
