/*
 * Plays a customer at the merchants through a whole client with its own server, and compares what
 * the client shows with what the server keeps. xUnit makes a new instance for each test, so each
 * starts from a fresh client in the world, with 500 Crell and ten Broth in slot 0. Tests act by
 * clicks and keys, and reach into the server's world or the client's own figures for states that
 * are hard to get by playing. Results come late, so a deal is followed by a wait until both bags
 * and purses agree.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;
using static Velquor.Tests.Practice.ShopSteps;

namespace Velquor.Tests.Practice;

/// <summary>Buying, selling and buying back at the practice realm's merchants.</summary>
public sealed class ShopTests : IDisposable
{
    private const uint Broth = 389160000, Turnip = 389199000, Knife = 110001000, Arrow = 392000000;

    private readonly WholeClient _client = new WholeClient(new ClientSetup { Size = (1280, 768) }).Start();

    public ShopTests() => _client.EnterWorld();

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CUIInventory Bag => Main.m_pUIInventory;

    private static __InfoPlayerMySelf Own => s_pPlayer!.m_InfoExt;

    /// <summary>
    /// Leaves out the empty places of the cart, so its length is the number of entries and not the
    /// size of the array.
    /// </summary>
    private static int[] Cart => [.. Shop.m_Cart25.OfType<CUITransactionDlg.Cart25>().Select(entry => entry.Count)];

    private static string LastLine => WholeClient.LastInfoLine;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Whoever_is_called_away_leaves_the_shop()
    {
        _client.OpenShop(NpcSteps.Grocer);
        _client.Drag(Ware(Turnip).pUIIcon!, Bag.BagCell(9)!); // which asks how many
        var world = _client.Server.World;
        world.Travel.Send(_client.OnServer, world.Zones[1], new Spot(126, 100));
        _client.Until(() => s_pPlayer!.m_InfoExt.iZoneCur == 710 && _client.OnServer.Stage == Stage.Playing);
        Assert.Equal((false, null), (Shop.m_bVisible, CQ7UIBase.s_pFocusedEdit));
        _client.Strike(Key.I);
        Assert.True(Bag.m_bVisible);
    }

    /// <summary>
    /// The purchase and the journey cross, as nothing waits for the result before the player is
    /// sent away. The client's waiting mark must still fall, and whatever the server made of the
    /// deal must show in the bag.
    /// </summary>
    [Fact]
    public void Whoever_buys_as_he_is_called_away_finds_his_bag_free()
    {
        _client.OpenShop(NpcSteps.Grocer);
        _client.PutIntoCart(Ware(Broth), 2);
        _client.CheckOut("btn_buy");
        var world = _client.Server.World;
        world.Travel.Send(_client.OnServer, world.Zones[1], new Spot(126, 100));
        _client.Until(() => s_pPlayer!.m_InfoExt.iZoneCur == 710 && _client.OnServer.Stage == Stage.Playing);
        _client.Within(1, () => !CQ7UIBase.MustWait);
        _client.UntilBagAgrees();
    }

    /// <summary>
    /// The pointer stays on the ware throughout, so the card has to give way to the question and
    /// come back once Escape has closed it.
    /// </summary>
    [Fact]
    public void The_card_of_a_ware_does_not_cover_the_question_how_many()
    {
        _client.OpenShop(NpcSteps.Grocer);
        _client.Point(Ware(Broth).pUIIcon!);
        Assert.True(ShowsCard());
        _client.Click(Ware(Broth).pUIIcon!, WholeClient.RightButton);
        Assert.False(ShowsCard());
        _client.Picture("shop/how-many");
        _client.Strike(Key.Escape);
        Assert.True(ShowsCard());

        bool ShowsCard()
        {
            // The flag is read after a drawing, so it tells of the present frame. Single also
            // fails if the shop has no card or more than one.
            _client.Draw();
            return Shop.m_Children.OfType<CUIImageTooltipDlg>().Single().m_bVisible;
        }
    }

    [Fact]
    public void A_cart_is_bought_a_part_of_it_sold_and_that_bought_back()
    {
        _client.OpenShop(NpcSteps.Grocer);
        _client.PutIntoCart(Ware(Broth), 2);
        _client.PutIntoCart(Ware(Broth), 3);
        _client.Drag(Ware(Turnip).pUIIcon!, Bag.BagCell(9)!);
        _client.Type("12");
        _client.Picture("shop/count");
        _client.Click("btn_ok");
        _client.Point(Ware(Arrow).pUIIcon!);
        _client.Wait(.5f);
        _client.Picture("shop/cart");
        _client.Click("btn_buy");
        _client.Picture("shop/question");
        _client.Strike(Key.Escape); // gives up the question, not the shop
        _client.Click("btn_buy");
        _client.Strike(Key.Enter);
        _client.UntilBagAgrees();
        // Broth costs 20 and Turnip 3 apiece, so 5 × 20 + 12 × 3 = 136 and 500 - 136 = 364. Both
        // entries of Broth join the ten in slot 0, and the Turnips land in slot 1 although they
        // were dropped on cell 9.
        Assert.Equal((364, 15, 12, "Purchased for 136 Crell."), (Own.iGold, Bag.BagSlot(0)!.iCount, Bag.BagSlot(1)!.iCount, LastLine));

        _client.GoToSellTab();
        _client.PutIntoCart(Bag.BagSlot(0), 4);
        _client.PutIntoCart(Bag.BagSlot(1), 99);
        // 99 were asked for, but the slot holds 12, and the cart takes no more than that.
        Assert.Equal([4, 12], Cart);
        _client.Picture("shop/selling");
        _client.CheckOut("btn_sell");
        _client.UntilBagAgrees();
        // A sale brings 3 for a Broth and 1 for a Turnip: 4 × 3 + 12 × 1 = 24, and 364 + 24 = 388.
        Assert.Equal((388, 11, null), (Own.iGold, Bag.BagSlot(0)!.iCount, Bag.BagSlot(1)));
        _client.Strike(Key.Escape);

        AskForWhatWasSold();
        _client.Click(COfflineUI.Find(_client.Find("group01"), "btn_rebuy")!);
        _client.Picture("shop/buy-back");
        _client.Strike(Key.Enter);
        // Closes the list without waiting for the result, so that the list that comes with it
        // could wrongly show itself again.
        _client.Strike(Key.Escape);
        _client.Until(() => LastLine == "Bought back: Turnip");
        _client.UntilBagAgrees();
        // The Turnips cost the same 12 they were sold for, and 388 - 12 = 376.
        Assert.Equal((376, 12), (Own.iGold, Bag.BagSlot(1)!.iCount));

        _client.Wait(1);
        Assert.False(COffline2622Rebuy.s_pInstance!.m_bVisible); // the new list opens nothing that was closed

        // Whoever has gone away with the list open is not told to look after his money.
        AskForWhatWasSold();
        _client.StandBefore(StorageSteps.Innkeeper);
        _client.Click(COfflineUI.Find(_client.Find("group01"), "btn_rebuy")!);
        _client.Strike(Key.Enter);
        _client.Until(() => _client.ChatLines.Concat(_client.InfoLines).Any(line => line.Contains("You are too far away to be heard.", StringComparison.Ordinal)));
        Assert.False(COfflineUI.Find(COffline2622Rebuy.s_pInstance!, "group_message")!.m_bVisible);
        _client.Until(() => COfflineUI.Find(COffline2622Rebuy.s_pInstance!, "group01")!.m_bVisible); // it is still there for him

        void AskForWhatWasSold()
        {
            _client.TalkTo(NpcSteps.Grocer);
            _client.Pick("I want something back that I sold.");
            _client.Until(() => COffline2622Rebuy.s_pInstance?.m_bVisible == true);
        }
    }

    [Fact]
    public void A_shop_opens_with_the_bag_open_and_goes_on_while_somebody_else_is_spoken_to()
    {
        _client.Strike(Key.I);
        // Waits until the bag has finished opening, so that the shop takes over a bag that has
        // settled.
        _client.Until(() => Bag is { m_bVisible: true, m_bOpenningNow: false });
        _client.OpenShop(NpcSteps.Grocer);
        Assert.Equal(Shop, Bag.BagHolder);
        _client.PutIntoCart(Ware(Broth), 2);
        // The cart belongs to the grocer. Talking to the smith must neither empty it nor stop the
        // purchase.
        _client.TalkTo(NpcSteps.Smith);
        _client.Picture("shop/second-talk");
        _client.CheckOut("btn_buy");
        _client.UntilBagAgrees();
        Assert.Equal(12, Bag.BagSlot(0)!.iCount);

        _client.Pick("I would like to trade."); // the smith's goods in place of the grocer's
        _client.PutIntoCart(Ware(Knife));
        _client.CheckOut("btn_buy");
        _client.UntilBagAgrees();
        Assert.Equal(Knife, Bag.BagSlot(1)!.GetItemID());
    }

    /// <summary>
    /// Both refusals are tested. The client turns the item away by its flag before it gets into the
    /// cart. With the flag cleared in the client alone, the request goes out and the server has to
    /// refuse by its own copy. The words differ, which shows whose refusal it was.
    /// </summary>
    [Theory]
    [InlineData("Rented", "Peat Axe cannot be sold: Rented item", "Peat Axe cannot be sold: it is only lent to you.")]
    [InlineData("Sealed", "Peat Axe cannot be sold: Sealed (cannot be traded, dropped or stored)", "Peat Axe cannot be sold: it is sealed.")]
    [InlineData("Bound", "Peat Axe cannot be sold: Bound to this character", "Peat Axe cannot be sold: it is bound to you.")]
    public void What_belongs_to_its_holder_alone_is_not_sold(string flag, string fromClient, string fromServer)
    {
        var items = _client.OnServer.Character.Items;
        // This changes the server's bag alone, so the client has to catch up before slot 4 shows
        // the axe.
        items[ItemSlot.Bag + 4] = _client.Server.World.Bags.Make(BagPlay.Axe) with { Flag = Enum.Parse<ItemFlag>(flag) };
        Bag.EsitlemeIste82();
        _client.UntilBagAgrees();
        _client.OpenShop(NpcSteps.Grocer);
        _client.GoToSellTab();
        _client.Click(Bag.BagSlot(4)!.pUIIcon!, WholeClient.RightButton);
        Assert.Equal((fromClient, 0), (Q7Lang.Plain(LastLine), Cart.Length));

        // Another client asks all the same.
        Bag.BagSlot(4)!.byFlag25 = 0;
        _client.PutIntoCart(Bag.BagSlot(4));
        _client.CheckOut("btn_sell");
        _client.Until(() => _client.ChatLines.Any(line => line.Contains(fromServer, StringComparison.Ordinal)));
        _client.UntilBagAgrees();
        Assert.Equal(BagPlay.Axe, items[ItemSlot.Bag + 4].Number);
    }

    /// <summary>
    /// With this premium a Broth brings 5, without it 3, so six of them fall from 30 to 18. The
    /// cart is filled before the hour passes, so its total has to be worked out anew when the
    /// premium ends, and the server must pay that same sum.
    /// </summary>
    [Fact]
    public void A_shop_pays_what_it_promises_when_the_premium_runs_out()
    {
        var (world, player) = (_client.Server.World, _client.OnServer);
        // The wait for type 0 further down needs an account without any other premium.
        player.Account.Premiums.Clear();
        world.Premiums.Give(player, 5, 1);
        world.Premiums.SendList(player);
        _client.Until(() => Main.m_byOfflinePremiumType == 5);
        _client.OpenShop(NpcSteps.Grocer);
        _client.GoToSellTab();
        _client.PutIntoCart(Bag.BagSlot(0), 6);
        Assert.Equal(30, Shop.CartTotal25());
        _client.ServerTime += TimeSpan.FromHours(1);
        _client.Until(() => Main.m_byOfflinePremiumType == 0);
        var (money, promised) = (Own.iGold, Shop.CartTotal25());
        _client.CheckOut("btn_sell");
        _client.UntilBagAgrees();
        Assert.Equal((18, money + 18), (promised, Own.iGold));
    }

    /// <summary>
    /// Only the client's figures and bag are changed and nothing is checked out, so it is the
    /// client's own refusals that are tested.
    /// </summary>
    [Fact]
    public void The_cart_refuses_what_cannot_be_paid_carried_or_stacked()
    {
        _client.OpenShop(NpcSteps.Smith);

        // Just enough is enough, for all of the cart together.
        foreach (var (money, strength, knives, line) in new[] { (360, 60, 3, LastLine), (359, 60, 2, "You cannot pay for that."), (360, 59, 2, "You carry too much.") })
        {
            _client.Click("btn_refresh");
            (Own.iGold, Own.iWeightMax) = (money, Own.iWeight + strength);
            for (var wanted = 3; wanted > 0; wanted--)
                _client.PutIntoCart(Ware(Knife));
            Assert.Equal((knives, line), (Cart.Length, LastLine));
        }

        (string Line, Action Prepare, uint Item, int? Count)[] cases =
        [
            ("You cannot pay for that.", () => Own.iGold = 119, Knife, null),
            ("You carry too much.", () => Own.iWeightMax = Own.iWeight + 19, Knife, null),
            ("The cart is full.", () => Add(14), Knife, null),
            ("A slot holds no more than 9,999 of these.", () => Bag.SetBagSlot(1, OfflineItemSpec(Arrow, 9990)), Arrow, 10),
            ("Your bag is full.", FillButThree, Knife, null),
        ];
        // Each case starts from an empty cart and ample means, so that only the limit set by its
        // prepare can refuse. The bag is not reset: the 9,990 Arrows stay in slot 1 for the last
        // case and for the step after the loop, so the order of the cases matters.
        foreach (var (line, prepare, item, count) in cases)
        {
            _client.Click("btn_refresh");
            (Own.iGold, Own.iWeightMax) = (100_000, 100_000);
            prepare();
            // Taken after prepare, which may put entries into the cart itself.
            var before = Cart;
            _client.PutIntoCart(Ware(item), count);
            Assert.Equal(line, LastLine);
            Assert.Equal(before, Cart);
        }

        // What goes onto its stack needs no slot.
        _client.PutIntoCart(Ware(Arrow), 9);
        // 9,990 + 9 is 9,999, just what a slot may hold, while the ten of the earlier case would
        // have made 10,000.
        Assert.Equal([1, 1, 1, 9], Cart);
        _client.DoubleClick(Shop.m_Cart25[1]!.Icon!);
        _client.Click(Shop.m_Cart25[0]!.Icon!, WholeClient.RightButton);
        Assert.Equal([1, 9], Cart);

        static void Add(int knives) => Enumerable.Range(0, knives).ToList().ForEach(_ => Shop.AddBuy25(Ware(Knife), 0, 0));

        // Of the 28 slots, 0 has the Broth, 1 the Arrows, and 2 to 24 get Knives, as the end of
        // the range is left out. The three Knives in the cart claim slots 25 to 27, so a fourth
        // finds no room.
        static void FillButThree()
        {
            Fill(2..25);
            Add(3);
        }

        static void Fill(Range slots) => Array.ForEach(Enumerable.Range(0, 28).ToArray()[slots], slot => Bag.SetBagSlot(slot, OfflineItemSpec(Knife, 1)));
    }

    /// <summary>
    /// An entry names its goods by page and by place in the merchant's table. The ware in cell 0 of
    /// page 1 has place 5 there, so the number of its cell would name something else.
    /// </summary>
    [Fact]
    public void Goods_of_a_later_page_are_named_by_their_place_in_the_table_and_the_server_refuses_others()
    {
        _client.OpenShop(NpcSteps.Smith);
        _client.Point(_client.Find("text_title"));
        _client.Roll(-1);
        _client.PutIntoCart(Shop.m_pMyTrade[1, 0]);
        _client.Picture("shop/smith");
        var entry = Shop.m_Cart25[0]!;
        Assert.Equal((301001000u, 1, 5), (entry.Item.GetItemID(), entry.Page, entry.Index));

        entry.Index = 4;
        _client.CheckOut("btn_buy");
        _client.UntilBagAgrees();
        // A refused purchase takes no money and leaves the entry in the cart, so its place can be
        // set right and the same entry bought, for 90.
        Assert.Equal((500, entry), (Own.iGold, Shop.m_Cart25[0]));
        entry.Index = 5;
        _client.CheckOut("btn_buy");
        _client.UntilBagAgrees();
        Assert.Equal((410, null), (Own.iGold, Shop.m_Cart25[0]));
    }

    /// <summary>
    /// The result is held back until the shop has been left and, in two cases, opened again.
    /// Without a delay the client still waits for it; after nine seconds it has given up waiting.
    /// Either way the goods must come just once: 500 - (5 × 20 + 3) = 397 Crell, and 10 + 5 = 15
    /// Broth.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    [InlineData(true, 9)]
    public void A_result_that_comes_after_the_shop_was_left_is_applied_once(bool reopens, float secondsLate)
    {
        _client.OpenShop(NpcSteps.Grocer);
        _client.PutIntoCart(Ware(Broth), 5);
        _client.PutIntoCart(Ware(Turnip), 1);
        _client.IsServerSilent = true;
        _client.CheckOut("btn_buy");
        _client.Strike(Key.Escape);
        if (reopens)
            Main.DoCommercialTransaction(Shop.m_iTradeID);
        _client.Wait(secondsLate);
        Assert.Equal(secondsLate == 0, Shop.m_bWaitCart25);
        _client.IsServerSilent = false;
        _client.Until(() => Own.iGold == 397);
        _client.UntilBagAgrees();
        Assert.Equal((15, 0), (Bag.BagSlot(0)!.iCount, Cart.Length));
    }

    [Fact]
    public void The_bag_goes_on_behind_the_shop_and_what_it_loses_leaves_the_cart()
    {
        var (bags, tilda) = (_client.Server.World.Bags, _client.OnServer);
        _client.OpenShop(NpcSteps.Grocer);
        // The Knife lands in slot 1, beside the Broth in slot 0, so the drag below swaps the two.
        bags.Give(tilda, Knife);
        _client.UntilBagAgrees();
        _client.Drag(Bag.BagCell(0)!, Bag.BagCell(1)!);
        _client.UntilBagAgrees();
        Assert.Equal(Knife, Bag.BagSlot(0)!.GetItemID());

        // The server refuses a move of what it does not have there, and the two swap back.
        var knife = tilda.Character.Items[ItemSlot.Bag];
        // The Knife goes from the server alone, so the client still shows it and can ask for the
        // move. It is put back afterwards, or the two bags would not agree again.
        tilda.Character.Items.Remove(ItemSlot.Bag);
        _client.Drag(Bag.BagCell(0)!, Bag.BagCell(1)!);
        _client.Until(() => !Shop.m_bWaitTradeMove25);
        Assert.Equal(Knife, Bag.BagSlot(0)!.GetItemID());
        tilda.Character.Items[ItemSlot.Bag] = knife;

        _client.GoToSellTab();
        // With nine of the ten Broth in the cart, the stack stays in its slot when it is dragged.
        // Once the server takes two, eight are left, fewer than the nine on offer, so the entry
        // has to go, even though the sale has been started.
        _client.PutIntoCart(Bag.BagSlot(1), 9);
        _client.Drag(Bag.BagCell(1)!, Bag.BagCell(5)!);
        Assert.Null(Bag.BagSlot(5));
        _client.Click("btn_sell");
        bags.Take(tilda, Broth, 2);
        _client.Until(() => Cart.Length == 0);

        _client.PutIntoCart(Bag.BagSlot(0));
        _client.Strike(Key.W);
        Assert.Equal((false, Bag), (Shop.m_bVisible, Bag.BagHolder));
        _client.UntilBagAgrees();
    }

    /// <summary>
    /// Three Broth cost 60, and 10 percent more makes 66. At -7 percent the 20 for one becomes
    /// 18.6, which shows as 19.
    /// </summary>
    [Theory]
    [InlineData(10, 3, 66)]
    [InlineData(-7, 1, 19)]
    public void The_tariff_of_the_zone_changes_the_total_of_a_cart_that_is_filled_already(short tariff, int count, int total)
    {
        _client.OpenShop(NpcSteps.Grocer);
        _client.PutIntoCart(Ware(Broth), count);
        Assert.Equal($"{20 * count}", Figure("text_totalpoint"));

        // The packet is handed straight to the client, so what is tested is the figure it shows,
        // not the server's price. The tariff goes as a signed number, which lets it be negative.
        _client.Hear(PacketWriter.Of(Packets.WIZ_ZONEABILITY).U8(Packets.ZONE_ABILITY_UPDATE).U8(1).U8(0).U8(1).I16(tariff));
        Assert.Equal($"{total}", Figure("text_totalpoint"));
    }

    /// <summary>
    /// Five Broth cost 100. The king's rate of 10 makes that 105, and the lord's 8 brings it to
    /// 108, both while the cart is already filled. Tilda is made king and lord at once, so that one
    /// client can set both taxes.
    /// </summary>
    [Fact]
    public void The_taxes_of_a_king_and_of_the_lord_of_Mirvane_change_what_players_pay()
    {
        var (world, tilda) = (_client.Server.World, _client.OnServer);
        world.Kingdoms.Of(tilda).Crown(tilda.Character);
        world.Sieges.GiveCastle(world.Clans.Found(tilda, "Eelers"));
        _client.Answer("The clan is founded.");
        _client.OpenShop(NpcSteps.Grocer);
        _client.PutIntoCart(Ware(Broth), 5);
        Assert.Equal("100", Figure("text_totalpoint"));

        CGameProcMain.Send(KingCode.Of(KingCode.Tax, KingCode.SetRate).U8(10));
        _client.Until(() => Figure("text_totalpoint") == "105");
        CGameProcMain.Send(SiegeCode.Of(SiegeCode.Taxes, SiegeCode.PellisarTax).I16(8));
        _client.Until(() => Figure("text_totalpoint") == "108");
        // Read only now, after the clan is founded and the taxes are set, so that the difference
        // is the purchase alone.
        var money = Own.iGold;
        _client.CheckOut("btn_buy");
        _client.UntilBagAgrees();
        Assert.Equal(money - 108, Own.iGold);
    }

    /// <summary>
    /// Ten Broth at 5 each, a quarter of 20, make 50 on the screen and 50 from the server, so 500
    /// becomes 550.
    /// </summary>
    [Fact]
    public void With_a_premium_a_sale_brings_a_quarter_of_the_price_on_both_sides()
    {
        var premiums = _client.Server.World.Premiums;
        premiums.Give(_client.OnServer, 1, 5);
        premiums.SendList(_client.OnServer);
        _client.OpenShop(NpcSteps.Grocer);
        _client.GoToSellTab();
        _client.PutIntoCart(Bag.BagSlot(0), 10);
        Assert.Equal("50", Figure("text_totalpoint"));
        // Compares the left and right edges of the total with those of its field, so a text that
        // runs out on either side fails.
        var (total, field) = (Label("text_totalpoint").m_rcRegion, _client.Find("img_total").m_rcRegion);
        Assert.True(total.left >= field.left && total.right <= field.right, "The total does not stand in its field.");

        _client.CheckOut("btn_sell");
        _client.UntilBagAgrees();
        Assert.Equal(550, Own.iGold);
    }

    /// <summary>
    /// The player is moved within his zone, and the shop stays open, unlike on a journey to another
    /// zone. The purchase is refused, he is told why, and the cart keeps its two Broth.
    /// </summary>
    [Fact]
    public void Who_has_gone_away_with_the_shop_open_is_told_why_nothing_is_sold()
    {
        _client.OpenShop(NpcSteps.Grocer);
        _client.Server.World.Travel.Send(_client.OnServer, _client.OnServer.Zone, new Spot(815, 537));
        var player = s_pPlayer!;
        // The server moves the player first, and the client has to stand there too before the
        // purchase is sent.
        _client.Until(() => player.Distance(815, player.Position().y, 537) < 1);
        _client.PutIntoCart(Ware(Broth), 2);
        _client.CheckOut("btn_buy");
        _client.Until(() => _client.ChatLines.Concat(_client.InfoLines).Any(line => line.Contains("You are too far away to be heard.", StringComparison.Ordinal)));
        _client.UntilBagAgrees();
        Assert.Equal([2], Cart);
    }

    /// <summary>
    /// A package costs 1,200 points, so three at 3,600 are more than the 3,000 awarded, and two
    /// leave 600. The 500 Crell are not touched until one package is sold, which brings 66 Crell
    /// and gives no points back.
    /// </summary>
    [Fact]
    public void The_registrar_takes_national_points_for_her_goods_and_pays_Crell()
    {
        const short registrar = 13070;
        const uint package = 379213000;
        new ClanPoints(_client.Server.World).Award(_client.OnServer, 3000);
        _client.TalkTo(registrar);
        _client.Pick("What are national points worth?");
        _client.Pick(Q7Lang.Ui("I would like to trade."));

        _client.PutIntoCart(Ware(package), 3);
        Assert.Equal("You cannot pay for that.", LastLine);
        _client.PutIntoCart(Ware(package), 2);
        Assert.Equal(("3,000 NP", "2,400"), (Figure("text_mypoint"), Figure("text_totalpoint")));
        _client.Picture("shop/points");
        _client.CheckOut("btn_buy");
        _client.UntilBagAgrees();
        Assert.Equal((600, 600u, 500, "Purchased for 2,400 NP."), (Own.iRealmPoint, _client.OnServer.Character.Honour, Own.iGold, LastLine));

        _client.GoToSellTab();
        _client.PutIntoCart(Bag.BagSlot(1), 1);
        _client.CheckOut("btn_sell");
        _client.UntilBagAgrees();
        Assert.Equal((600, 566, "Sold for 66 Crell."), (Own.iRealmPoint, Own.iGold, LastLine));

        // The gift comes on top of 566 Crell, but the purse stops at its upper bound. Any price
        // for the second package would go beyond it, so the client refuses the sale.
        _client.Server.World.Bags.GiveMoney(_client.OnServer, Bags.MostMoney);
        _client.Until(() => Own.iGold == Bags.MostMoney);
        _client.PutIntoCart(Bag.BagSlot(1));
        Assert.Equal("You cannot carry more than 2,100,000,000 Crell.", LastLine);
    }

    private static string Figure(string id) => Label(id).m_szString;

    /// <summary>
    /// Looks only in the base_tab panel that is visible, so the figure belongs to the tab in use.
    /// Single fails when none or several are visible, so one tab has to be showing.
    /// </summary>
    private static CQ7UIString Label(string id) => COffline2622Window.Str(
        Shop.m_Children.Single(panel => panel.m_bVisible && panel.m_szID.StartsWith("base_tab", StringComparison.Ordinal)), id)!;
}
