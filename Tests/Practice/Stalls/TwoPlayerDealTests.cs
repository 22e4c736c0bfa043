/*
 * Plays deals between a whole client and a second player, Bob, against a running server, and
 * checks what both sides hold afterwards. Bob acts through raw messages sent on his own
 * connection, while some goods are put straight into the server's world to set a scene. Messages
 * take time to arrive, so the tests wait with Client.Until for a state to show before they take
 * the next step or compare. The offer helpers at the end prepare a stall or a rental and hand back
 * the deciding step as an action, so that a test can do something between offer and deal.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>What passes between two connected players, at a stall or at the rental, outlives the server for both or for neither.</summary>
public sealed class TwoPlayerDealTests : IDisposable
{
    private const uint Price = 7;
    /// <summary>
    /// Counts from the start of the bag. The bag methods and the messages take it as it is, but the
    /// character's Items array needs ItemSlot.Bag added first. Goods other than axes are put here
    /// too.
    /// </summary>
    private const byte AxeSlot = 16;

    private readonly Talk _talk = new(isLively: true);

    private WholeClient Client => _talk.Client;

    private GameWorld World => Client.Server.World;

    public void Dispose() => _talk.Dispose();

    // A file that cannot be written leaves the folder as a kill before that write would.
    [Theory]
    [InlineData(false, "journal.json", false)]
    [InlineData(false, "account-bob.json", true)]
    [InlineData(true, "journal.json", false)]
    [InlineData(true, "account-bob.json", true)]
    public void A_server_that_is_killed_has_the_deal_whole_or_not_at_all(bool isRented, string file, bool isKept)
    {
        Client.AllowError("could not be written");
        var deal = isRented ? OfferForRent() : OfferAtStall();
        // The offer is saved before the deal, so the files hold the same state as the holdings
        // noted on the next line. Without this save, a lost deal could not be compared with them.
        World.Players.SaveAll();
        var (before, owners) = (Holdings(_talk.Own.Character, _talk.Bob.Character), _talk.Bob.Character.Money);
        // A directory that already has the name of the temporary file makes writing that file
        // fail. With journal.json blocked the deal leaves no trace on disk. With account-bob.json
        // blocked it is still expected after a start, so the journal alone must be enough to
        // restore it.
        var obstacle = Directory.CreateDirectory(Path.Combine(Client.Server.Data, file + ".tmp"));
        deal();
        // Waits for the server to have paid Bob and for the client to show its own new money, so
        // the deal has gone through in memory before the disk is looked at.
        Client.Until(() => _talk.Bob.Character.Money == owners + Price && Me.m_InfoExt.iGold == _talk.Own.Character.Money);
        obstacle.Delete();

        var started = Client.Server.KeptAccounts;
        Assert.Equal(1, Bags.CountOf(_talk.Own.Character, Axe));
        // At a stall, with M and N as the money of buyer and Bob, the state before is (M, 0, N, 1)
        // and after is (M - 7, 1, N + 7, 0). A mixture, such as money paid and no axe, equals
        // neither and fails.
        Assert.Equal(isKept ? Holdings(_talk.Own.Character, _talk.Bob.Character) : before,
            Holdings(started.Find(WholeClient.Account)!.Characters[0]!, started.Find("bob")!.Characters[0]!));
    }

    [Fact]
    public void A_stall_sells_for_what_accounts_have_at_the_store()
    {
        var buy = OfferAtStall(inTc: true);
        var (own, other) = (World.Store.Of(_talk.Own), World.Store.Of(_talk.Bob));
        // The balances are copied now because own and other are read again after the purchase.
        var before = own.Tc;
        var received = other.Tc;
        var money = _talk.Own.Character.Money;
        buy();
        Client.Until(() => Bags.CountOf(_talk.Own.Character, Axe) == 1);
        // The price moves from one TC balance to the other, and the buyer's ordinary money must
        // stay as it was.
        Assert.Equal((before - Price, received + Price, money), (own.Tc, other.Tc, _talk.Own.Character.Money));
        Client.Until(() => COffline2622PowerUpStore.TC == own.Tc);
    }

    [Fact]
    public void A_buyer_sees_which_pet_he_gets_and_gets_no_other()
    {
        const uint crab = 610001000;
        var stall = _talk.Main.m_pUIMerchantBuy!;
        _talk.See(_talk.Bob);
        Keep(5, "Clicker", 9);
        SellFromSlot(crab);
        Client.Point(stall.m_pAreaSlot[0]!);
        Client.Step(3);
        Client.Picture("stalls/pet");
        Assert.Equal(("Clicker", 9), (stall.m_Stall[0]!.Item.pUnique25!.Name, stall.m_Stall[0]!.Item.pUnique25!.Level));

        // Another pet of the same item number now lies in the slot that the stall offers. Item,
        // slot and count still match, so only the pet itself can make the server refuse.
        Keep(6, "Snap", 1);
        stall.MsgSend_Buy(0, 1);
        Client.Until(() => Client.ChatLines.Any(line => line.Contains("Nothing was bought", StringComparison.Ordinal)));
        // The first pet is made anew with the same id, name and level, and the purchase goes
        // through. This also shows that the refusal left the stall open.
        Keep(5, "Clicker", 9);
        stall.MsgSend_Buy(0, 1);
        Client.Until(() => _talk.Main.m_pUIInventory.Bag.Any(item => item?.pUnique25?.Name == "Clicker"));

        void Keep(uint id, string name, byte level) => _talk.Bob.Character.Items[ItemSlot.Bag + AxeSlot] =
            World.Bags.Make(crab) with { Pet = new PetLife { Id = id, Name = name, Level = level } };
    }

    [Fact]
    public void Who_wants_more_than_another_buyer_has_left_reads_how_many_there_are()
    {
        _talk.See(_talk.Bob);
        World.Bags.AddAt(_talk.Bob, AxeSlot, World.Bags.Make(Claw, 10));
        SellFromSlot(Claw, count: 10);
        // Stands in for another buyer who takes 6 of 10. Bag and stall are reduced together so
        // that they agree on the 4 that are left; asking for 5 is then refused, and buying 4
        // empties the stall and closes it.
        World.Bags.RemoveAt(_talk.Bob, AxeSlot, Claw, 6);
        World.Stalls.Of(_talk.Bob)!.Reduce(0, 6);
        _talk.Main.m_pUIMerchantBuy!.MsgSend_Buy(0, 5);
        Client.Until(() => Client.ChatLines.Any(line => line.StartsWith("Only 4 are left.", StringComparison.Ordinal)));
        _talk.Main.m_pUIMerchantBuy.MsgSend_Buy(0, 4);
        Client.Until(() => Bags.CountOf(_talk.Own.Character, Claw) == 4);
        Client.UntilTold("This stall has closed.");
    }

    [Fact]
    public void What_is_bought_shows_whether_it_is_bound()
    {
        _talk.See(_talk.Bob);
        // The flag is set before the item is offered, so it has to travel through the sale to the
        // buyer's bag.
        _talk.Bob.Character.Items[ItemSlot.Bag + AxeSlot] = World.Bags.Make(Axe) with { Flag = ItemFlag.Unbound };
        SellFromSlot(Axe);
        _talk.Main.m_pUIMerchantBuy!.MsgSend_Buy(0, 1);
        Client.Until(() => _talk.Main.m_pUIInventory.Bag.Any(item => item?.GetItemID() == Axe && item.byFlag25 == COffline2622Seal.FLAG_NOT_BOUND));
    }

    [Fact]
    public void What_somebody_else_buys_or_sells_is_gone_from_an_open_stall()
    {
        var (goods, wishes) = (_talk.Main.m_pUIMerchantBuy!, _talk.Main.m_pUIBuyStoreInven25!);
        var market = Client.Server.Market;
        Item[] wares = [World.Bags.Make(Axe), World.Bags.Make(Claw, 5)];
        _talk.See(_talk.Bob);
        World.Bags.AddAt(_talk.Bob, AxeSlot, wares[0]);
        World.Bags.AddAt(_talk.Bob, AxeSlot + 1, wares[1]);
        // Two lots are offered so that the second can prove that only the sold one disappears.
        World.Stalls.Open(_talk.Bob, "Axes", [(0, new Stall.Lot(wares[0], Price, AxeSlot)), (1, new Stall.Lot(wares[1], Price, AxeSlot + 1))]);
        _talk.Main.MsgSend_MerchantItemList(_talk.Bob.Id);
        Client.Until(() => goods.m_bVisible);
        // The question whether to buy is opened before the other customer comes, so the later
        // click on OK confirms goods that are already gone.
        goods.BeginBuy(0);
        market.SendCustomer(_talk.Bob);
        Client.Until(() => goods.m_Stall[0] == null);
        Client.Picture("stalls/gone");
        Client.Click(goods.m_pUIConfirm!.m_pBtn_Ok!);
        _talk.UntilTold("Nothing was bought: the goods are gone.");
        Assert.Equal(5, goods.m_Stall[1]!.Count);
        World.Stalls.Close(_talk.Bob);
        Client.Until(() => !goods.m_bVisible);

        _talk.Other.Send(Stalls.Message(MERCHANT_BUY_OPEN));
        // Gives the number of wishes, then item, count and a third number for each: one Axe and
        // five Claw.
        _talk.Other.Send(Stalls.Message(MERCHANT_BUY_INSERT).U8(2).U32(Axe).U16(1).U32(1).U32(Claw).U16(5).U32(1));
        Client.Until(() => _talk.Main.m_BuyStalls25.Contains(_talk.Bob.Id));
        _talk.Main.MsgSend_BuyList25(_talk.Bob.Id);
        Client.Until(() => wishes.m_bVisible);
        market.SendCustomer(_talk.Bob);
        Client.Until(() => wishes.m_Wish[0] == null);
        Assert.Equal(5, wishes.m_Wish[1]!.Count);
    }

    [Fact]
    public void A_click_for_a_stall_that_has_just_closed_is_no_way_to_go()
    {
        OfferAtStall();
        // Only the first place of the stall is filled, so the pointer rests on an empty one. Once
        // the window has closed, the same point lies over the world, where a click could send the
        // player walking.
        Client.Point(_talk.Main.m_pUIMerchantBuy!.m_pAreaSlot[11]!);
        var place = Me.Position();
        _talk.Other.Send(Stalls.Message(MERCHANT_CLOSE));
        Client.Until(() => !_talk.Main.m_pUIMerchantBuy.m_bVisible);
        Client.ClickAtOnce();
        Client.Wait(1);
        Assert.Equal(place, Me.Position());
    }

    [Fact]
    public void A_keeper_who_has_used_up_what_he_sells_reads_why_his_stall_closes()
    {
        World.Bags.AddAt(_talk.Own, AxeSlot, World.Bags.Make(Broth, 3));
        World.Stalls.Open(_talk.Own, "Broth", [(0, new Stall.Lot(World.Bags.Make(Broth, 3), Price, AxeSlot))]);
        Client.Until(() => _talk.Main.m_bOfflineMerchant);
        // Leaves 2 in the bag while the stall still offers 3. Bob's request to see the stall
        // follows, and the keeper must then read why it closes.
        World.Bags.RemoveAt(_talk.Own, AxeSlot, Broth, 1);
        _talk.Other.Send(Stalls.Message(MERCHANT_ITEM_LIST).U32(_talk.Own.Id));
        Client.Until(() => Client.ChatLines.Any(line => line.StartsWith("Your stall closes: you no longer carry what it offered.", StringComparison.Ordinal)));
        Client.Until(() => !_talk.Main.m_bOfflineMerchant);
    }

    [Fact]
    public void A_trader_sees_who_is_in_the_ring_that_he_is_offered()
    {
        var window = _talk.Main.m_pSubProcPerTrade.m_pUIPerTradeDlg!;
        _talk.See(_talk.Bob);
        _talk.Bob.Character.Items[ItemSlot.Bag + AxeSlot] = World.Bags.Make(CharacterSeals.Ring) with { Ring = new RingLabel(7, "Osric", 201, 41, 12) };
        _talk.Main.MiniMenuCommand25("Bob", UICmdListDef.CMD_TRADE);
        // Bob can agree only once the server knows of the trade, so his answer waits for it.
        Client.Until(() => World.Trades.SideOf(_talk.Bob) != null);
        _talk.Other.Send(Trades.Message(EXCHANGE_AGREE).U8(1));
        _talk.Other.Send(Trades.Message(EXCHANGE_ADD).U8(AxeSlot).U32(CharacterSeals.Ring).U32(1));
        Client.Until(() => window.m_pPerTradeOther[0] != null);
        Client.Point(window.m_pPerTradeOther[0]!.pUIIcon!);
        Client.Step(3);
        Client.Picture("trade/ring");
        Assert.Equal("Osric", window.m_pPerTradeOther[0]!.pUnique25!.Name);

        // Bob decides first, so the player's own click is the one that completes the trade.
        _talk.Other.Send(Trades.Message(EXCHANGE_DECIDE));
        Client.Click("btn_trade_my");
        _talk.UntilTold("The trade was completed.");
        Assert.Contains(_talk.Main.m_pUIInventory.Bag, item => item?.pUnique25?.Name == "Osric");
    }

    [Fact]
    public void A_stall_that_cannot_be_visited_says_so()
    {
        // Bob has opened no stall here, so the request must be answered with a line of text.
        _talk.Main.MsgSend_MerchantItemList(_talk.Bob.Id);
        Client.Until(() => Client.InfoLines.Any(line => line.StartsWith("You cannot look at this stall now.", StringComparison.Ordinal)));
    }

    /// <summary>
    /// Returns a tuple because Assert.Equal then compares money and axes of both players by value,
    /// all at once.
    /// </summary>
    private static (uint, int, uint, int) Holdings(Character own, Character other) =>
        (own.Money, Bags.CountOf(own, Axe), other.Money, Bags.CountOf(other, Axe));

    private Action OfferForRent()
    {
        var board = _talk.Main.m_pUIRentalBoard!;
        _talk.Bob.Character.Rentals.Add(new RentalOffer { Item = World.Bags.Make(Axe), Fee = Price, Hours = 6 });
        Client.TalkTo(CraftingPlay.Lender, _talk.Main.m_pUIRentalNpc);
        _talk.Click(_talk.Main.m_pUIRentalNpc!, "btn_01");
        Client.Until(() => board.m_bVisible);
        // The cell is looked up when the action runs. Single throws unless exactly one cell shows
        // an Axe, so a second such offer on the board would break this.
        return () => Client.Click(board.m_Cells.Single(cell => cell.Item?.GetItemID() == Axe).Area!);
    }

    /// <summary>
    /// Bob's axe is in his bag and the stall is open on the client when this returns; nothing is
    /// bought until the returned action is called.
    /// </summary>
    private Action OfferAtStall(bool inTc = false)
    {
        var stall = _talk.Main.m_pUIMerchantBuy!;
        _talk.See(_talk.Bob);
        World.Bags.AddAt(_talk.Bob, AxeSlot, World.Bags.Make(Axe));
        SellFromSlot(Axe, inTc);
        return () => stall.MsgSend_Buy(0, 1);
    }

    // Bob opens a stall with one kind of item, and the player looks at it.
    private void SellFromSlot(uint item, bool inTc = false, ushort count = 1)
    {
        var stall = _talk.Main.m_pUIMerchantBuy!;
        // The caller must have put the item into Bob's bag at AxeSlot already. The stall is
        // opened, filled and then given its title, in that order.
        _talk.Other.Send(Stalls.Message(MERCHANT_OPEN));
        _talk.Other.Send(Stalls.Message(MERCHANT_ITEM_ADD).U32(item).U16(count).U32(Price).U8(AxeSlot).U8(0).U8(0).U8(Convert.ToByte(inTc)));
        _talk.Other.Send(Stalls.Message(MERCHANT_INSERT).Text16("Axes"));
        // The client has to know of Bob's stall before it asks for the goods, and the window shows
        // only after the answer.
        Client.Until(() => _talk.Main.m_OfflineStalls.ContainsKey(_talk.Bob.Id));
        _talk.Main.MsgSend_MerchantItemList(_talk.Bob.Id);
        Client.Until(() => stall.m_bVisible);
    }
}
