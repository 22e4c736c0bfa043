/*
 * Plays stalls through a whole client against the practice server: selling, buying, wish lists,
 * the merchant list and the bytes of the requests. Goods and money are mostly handed out on the
 * server, the windows are worked by clicks and keys, and the results are compared on both sides.
 * Since the two run apart, Until waits for a condition and Settle lets them catch up before
 * anything is compared. SlotOf counts from the worn slots, whereas the stall windows count from
 * the first bag slot, hence the many subtractions of ItemSlot.Bag.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Keeping stalls and dealing at them, against the practice server.</summary>
public sealed class StallTests
{
    /// <summary>
    /// The price is still being asked for when the claw gives way to an axe in the same slot. The
    /// question must vanish and the pending slot return to -1; otherwise the answer would put a
    /// price on the axe.
    /// </summary>
    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_price_is_not_for_what_comes_into_the_slot_meanwhile(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var (client, window) = (play.Client, play.Main.m_pUIOfflineMerchant!);
        play.Give(Claw);
        var slot = play.SlotOf(Claw);
        if (set == UiSet.PC)
        {
            client.Say("/stall");
            client.Click("btn_sell");
        }
        else
        {
            client.OpenStallByFinger();
        }
        client.Until(() => window.m_bVisible);
        window.BeginAdd(slot - ItemSlot.Bag, -1);
        client.Step(2);
        // The claw goes first, so that its slot is free for the axe. The wait below makes sure
        // that the client has seen the exchange and that the axe did land there.
        play.World.Bags.Take(play.OnServer, Claw);
        play.World.Bags.Give(play.OnServer, Axe);
        client.Until(() => play.At(slot)?.GetItemID() == Axe);
        client.Step(2);
        // The price is asked for either in the window's own dialog or in a prompt, so both are
        // looked at.
        var asks = window.m_pUIPrice!.m_bVisible || COffline2622Prompt.IsAsking("Enter the unit price of the item (Crell).");
        Assert.Equal((false, -1), (asks, window.m_iPendingInv));
    }

    /// <summary>
    /// Lays out three lots, closes the window by doing something else, and changes the bag before
    /// coming back. The axe has moved to bag slot 27 and must be found there, the sword is gone and
    /// must be dropped, and of the eight claws laid out only five are left, so the lot must shrink
    /// to five. Slot, price, currency and message have to survive.
    /// </summary>
    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void What_was_laid_out_waits_while_its_owner_looks_something_up(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var (client, window) = (play.Client, play.Main.m_pUIOfflineMerchant!);
        play.World.Bags.Give(play.OnServer, Claw, 10);
        play.Give(Axe, Sword);
        SetOut();
        window.AddToSlot(play.SlotOf(Axe) - ItemSlot.Bag, 1, 1500);
        window.AddToSlot(play.SlotOf(Sword) - ItemSlot.Bag, 1, 70);
        client.Say("/stalltc on");
        // Sends the next lot to stall slot 7 instead of the first free one, which shows that lots
        // return to their places and do not close ranks.
        window.m_iPendingSlot = 7;
        window.AddToSlot(play.SlotOf(Claw) - ItemSlot.Bag, 8, 25);
        client.Say("/stalltc off");
        window.m_pEdit_Message!.SetString("Kıskaç & axe");
        // The claws were added last, so their confirmation is the one to wait for.
        client.Until(() => window.m_Confirmed25[7]);
        client.Picture($"stalls/before-{set}");

        if (set == UiSet.PC)
            client.Strike(Key.L);
        else
            Walk();
        // Both sides must have let go: the window is closed and the server knows of no stall being
        // set up.
        client.Until(() => !window.m_bVisible && play.World.Stalls.Of(play.OnServer) == null);
        client.Strike(Key.Escape);
        // The very same item is kept and put back elsewhere, so it counts as moved; a newly made
        // axe would be another one.
        var axe = play.OnServer.Character.Items[play.SlotOf(Axe)];
        play.World.Bags.Take(play.OnServer, Axe);
        play.World.Bags.Take(play.OnServer, Sword);
        play.World.Bags.AddAt(play.OnServer, 27, axe);
        play.World.Bags.Take(play.OnServer, Claw, 5);
        play.Inventory.Settle();
        play.Settle();

        SetOut();
        client.Picture($"stalls/again-{set}");
        // The lots are offered to the server again on opening, so their confirmations come anew.
        // Only then does the server's list hold something to compare.
        client.Until(() => window.m_Confirmed25[0] && window.m_Confirmed25[7]);
        Assert.Equal("Kıskaç & axe", window.m_pEdit_Message.GetString());
        var lots = play.World.Stalls.Of(play.OnServer)!.Lots;
        // Index, item, count, price and whether the price is in TC. Nothing stands in slot 1,
        // where the sword was.
        Assert.Equal([(0, Axe, 1, 1500u, false), (7, Claw, 5, 25u, true)],
            lots.Index().Where(lot => lot.Item != null).Select(lot => (lot.Index, lot.Item!.Item.Number, (int)lot.Item.Item.Count, lot.Item.Price, lot.Item.InTc)));

        // What has been opened, or given up, does not come again.
        client.Click("btn_ok");
        client.Until(() => play.Main.m_bOfflineMerchant && !window.m_bVisible);
        client.Wait(1);
        play.Main.OfflineMerchantCommand();
        client.Until(() => !play.Main.m_bOfflineMerchant);
        SetOut();
        Assert.Equal((12, ""), (window.m_Slots.Count(entry => entry == null), window.m_pEdit_Message.GetString()));
        // The axe is laid out once more, this time to be given up with the cancel button; the last
        // check shows that this too clears what was remembered.
        window.AddToSlot(27, 1, 1500);
        client.Click("btn_cancel");
        client.Until(() => !window.m_bVisible);
        SetOut();
        Assert.All(window.m_Slots, Assert.Null);

        void SetOut()
        {
            client.Wait(1);
            client.Say("/stall");
            // Only the PC set asks here whether to sell or to buy; the other one goes straight to
            // the selling window.
            if (set == UiSet.PC)
                client.Click("btn_sell");
            client.Until(() => window.m_bVisible);
        }

        void Walk()
        {
            client.Steer(0, 1);
            client.Wait(0.5f);
            client.Steer(0, 0);
        }
    }

    /// <summary>
    /// The wish costs 20 * 40 = 800 and is remembered in two cases: after walking off, and after
    /// the client has been restarted.
    /// </summary>
    [Fact]
    public void A_list_of_wishes_waits_for_who_walks_on_and_for_who_loses_the_line()
    {
        using var play = new BagPlay();
        var client = play.Client;
        play.World.Bags.GiveMoney(play.OnServer, 1000);
        play.Settle();
        var list = SetOut(play.Main);
        Assert.True(list.SetWish(3, new BuyStore25.Wish { ItemId = (int)Claw, Count = 20, Dur = 1, Price = 40 }));
        client.Strike(Key.W);
        client.Until(() => !list.m_bVisible);
        SetOut(play.Main);
        Assert.Equal((20, 40), (list.m_Wish[3]!.Count, list.m_Wish[3]!.Price));
        client.Picture("stalls/wishes-again");

        // Leaves exactly 799, one less than the wishes cost, so the refusal is tested at its edge.
        play.World.Bags.SpendMoney(play.OnServer, play.OnServer.Character.Money - 799);
        play.Settle();
        client.Click("btn_ok");
        Assert.Equal("You do not have enough Crell.", client.InfoLines[^1]);

        play.World.Players.Kick(play.OnServer.Account);
        client.Until(() => client.Message?.Contains("The game closes now.", StringComparison.Ordinal) == true);
        client.Restart();
        // The restarted client has new windows, so the list is fetched again; the old variable
        // would still point to the one before.
        list = SetOut(client.EnterWorld());
        Assert.Equal((int)Claw, list.m_Wish[3]?.ItemId);

        CUIBuyStoreIndex25 SetOut(CGameProcMain main)
        {
            client.Wait(1);
            client.Say("/stall");
            client.Click("btn_buy");
            client.Until(() => main.m_pUIBuyStoreIndex25!.m_bVisible);
            return main.m_pUIBuyStoreIndex25!;
        }
    }

    /// <summary>
    /// Takes a selling stall through its whole life. It is filled by clicks and drags, with counts
    /// and prices typed in, opened with a double click, visited by a customer and closed by
    /// answering the question that a step brings up. On the way it checks the sums, the preview in
    /// the world and that the keeper stays where he is.
    /// </summary>
    [Fact]
    public void A_stall_is_set_up_shows_in_the_world_sells_and_closes_for_a_walk()
    {
        using var play = new BagPlay();
        var client = play.Client;
        var main = play.Main;
        var window = play.Main.m_pUIOfflineMerchant!;
        play.World.Bags.Give(play.OnServer, Claw, 10);
        play.Give(Axe);
        var claws = play.SlotOf(Claw) - ItemSlot.Bag;
        var axe = play.SlotOf(Axe) - ItemSlot.Bag;
        var money = Me.m_InfoExt.iGold;

        client.Say("/stall");
        client.Click("btn_sell");
        client.Until(() => window.m_bVisible);
        var corner = window.GetPos();
        client.Drag(corner.x + 60, corner.y + 28, corner.x + 100, corner.y + 28);
        // The pointer travels 40 to the right, and the window must follow by just as much.
        Assert.Equal(corner.x + 40, window.GetPos().x);
        client.Click("btn_ok");
        Assert.StartsWith("Put an item on the stall first", client.InfoLines[^1]);
        client.Click(window.m_pAreaInv[axe]!); // into the first slot
        // A single axe is not asked a count for, only a price. The point separates thousands, so
        // this is 1500, as the money at the end confirms.
        client.Enter("1.500");
        client.Drag(window.m_pAreaInv[claws]!, window.m_pAreaSlot[1]!);
        client.Picture("stalls/count");
        // A stack asks twice: first the count, here 4, then the price of one, here 25.
        client.Enter("4");
        client.Enter("25");
        client.Drag(window.m_pAreaInv[claws]!, window.m_pAreaSlot[7]!);
        // Ten claws less the four in slot 1 leave six, so 99 is cut to 6 and the icon in the bag
        // disappears.
        client.Enter("99");
        client.Enter("30");
        Assert.Equal((6, false), (window.m_Slots[7]!.Count, window.m_InvIcons[claws]!.m_bVisible));
        // A click on a filled slot takes the lot back, which returns the six claws to the bag. The
        // next drag is then broken off: Escape has to end the question alone and leave the window
        // open.
        client.Click(window.m_pAreaSlot[7]!);
        client.Drag(window.m_pAreaInv[claws]!, window.m_pAreaSlot[2]!);
        client.Strike(Key.Escape);
        Assert.Equal((true, -1, "6"), (window.m_bVisible, window.m_iPendingInv, window.m_pStrCount[claws]!.m_szString));
        // 1500 for the axe and 4 * 25 for the claws. The lot that was taken back no longer counts.
        Assert.Equal("1,600", ((CQ7UIString)client.Find("text_sell_money")).m_szString);
        client.Click("edit_message");
        client.Step(2);
        client.Type("Kıskaç & axe");
        client.Until(() => window.m_Confirmed25[1]);
        client.Picture("stalls/set-up");
        // The second click arrives while the first is being dealt with and must not spoil the
        // message or open anything twice.
        client.DoubleClick(client.Find("btn_ok"));

        client.Until(() => client.ChatLines.Any(line => line.EndsWith("Kıskaç & axe", StringComparison.Ordinal)) && main.m_StallFiyat82.Count == 1);
        Assert.Equal((false, true), (window.m_bVisible, play.OnServer.IsSitting));
        client.Wait(1); // the second click has its answer
        Assert.StartsWith("Stall opened with 2 items.", client.InfoLines[^1]);
        var preview = main.m_OfflineStallDisplays[Me.IDNumber()];
        // The second icon belongs to the claws, and its price tag is found by the icon.
        Assert.True(main.OnizlemeFiyat82(preview.m_pIcons[1], out var count, out var price, out _));
        Assert.Equal((4, 25), (count, price));
        client.Wait(1);
        client.Picture("stalls/own");
        var shown = UiHost.Instance!.NativeSet!.OpenWindows.OfType<PortBridgeWindow>().ToDictionary(one => one.Port!, one => one.Entity);
        Assert.Same(shown[main.m_pUIChatDlg].Parent, shown[preview].Parent);
        Assert.True(shown[preview].SiblingIndex < shown[main.m_pUIChatDlg].SiblingIndex, "a preview lies behind the HUD");

        client.Server.Market.SendCustomer(play.OnServer);
        // The customer takes the axe from the first slot, and the preview empties there.
        client.Until(() => preview.m_pItems[0] == null);
        play.Settle();
        Assert.Equal((money + 1500, null), (Me.m_InfoExt.iGold, play.Inventory.BagSlot(axe)));
        Assert.Contains("WillowTarn takes Peat Axe.", client.InfoLines);
        client.Picture("stalls/sold");

        var place = Me.Position();
        client.Strike(Key.W);
        // A keeper does not walk. The key brings up the question whether to close, and the
        // position stays the same until that has been answered with yes.
        Assert.Equal(place, Me.Position());
        COffline2622ChatRoom.Open(bToggle: false); // over the question, which comes forward at the next step
        client.Strike(Key.E);
        client.Wait(1);
        Assert.Equal(place, Me.Position());
        client.Click("Btn_Yes");
        client.Until(() => !main.m_bOfflineMerchant);
        client.Step();
        // Closing must leave nothing behind: the player stands again, the preview is hidden and
        // the shape of the stall is gone.
        Assert.Equal(("Stall closed.", false, false, 0), (client.InfoLines[^1], Me.m_bSitDown, preview.m_bVisible, main.m_StallShapes25.Count));
    }

    /// <summary>
    /// Follows a pie from the village stall into the pet: bought with the mouse, laid into the
    /// feeding window and confirmed. The pet starts at a satisfaction of 900, and only a feeding
    /// that reached the server and came back lifts it above 9000.
    /// </summary>
    [Fact]
    public void A_hungry_pet_is_fed_with_what_the_village_sells()
    {
        const uint crab = 610001000, pie = 389590000;
        using var play = new BagPlay(new ClientSetup { IsLively = true });
        var (client, hero, stall) = (play.Client, play.OnServer, play.Main.m_pUIMerchantBuy!);
        // The pet lives in the item worn as a cloak, so that must be in place before the pet is
        // summoned.
        hero.Character.Items[WornSlot.Cloak] = play.World.Bags.Make(crab) with { Pet = new PetLife { Id = 5, Name = "Clicker", Satisfaction = 900 } };
        play.World.Pets.Summon(hero);
        client.VisitStall(play.World.Players.Named("MarlaSedge")!, stall);
        // The pie is looked up by its number, so the order of goods on the stall does not matter
        // here.
        client.Click(stall.m_pAreaSlot[Array.FindIndex(stall.m_Stall, offer => offer?.ItemId == pie)]!);
        client.Enter("1");
        client.Click(stall.m_pUIConfirm!.m_pBtn_Ok!);
        client.Until(() => play.CountOf(pie) == 1);
        client.Strike(Key.Escape);

        client.Click(COffline2622Pet.s_pBar!);
        var window = COffline2622PetWindow.s_pInstance!;
        client.ClickIn(window, "btn_item");
        client.ClickIn(window.m_pPageItem, "area_pet");
        client.Click(window.m_pBagAreas[play.SlotOf(pie) - ItemSlot.Bag]!);
        client.Picture("stalls/pie");
        client.ClickIn(window.m_pFeedMsg, "btn_ok");
        client.Until(() => COffline2622Pet.State.Satisfaction > 9000);
    }

    /// <summary>
    /// The stall is opened on the server directly, with the axe as lot 0 at 40. Neither a drag nor
    /// the sorting of the bag may move the axe, since the lot refers to its bag slot. The ring is
    /// not on offer and moves freely.
    /// </summary>
    [Fact]
    public void What_a_stall_offers_stays_in_its_slot()
    {
        using var play = new BagPlay();
        var (client, items) = (play.Client, play.OnServer.Character.Items);
        play.Give(Axe, Claw, ReedRing);
        var (axe, ring) = (play.SlotOf(Axe), play.SlotOf(ReedRing));
        play.World.Stalls.Open(play.OnServer, "Axes", [(0, new Stall.Lot(items[axe], 40, axe - ItemSlot.Bag))]);
        client.Until(() => play.Main.m_bOfflineMerchant);
        play.OpenBag();
        play.Drag(axe, ring);
        Refused(1);
        client.Click(COfflineUI.Find(play.Inventory, "btn_item_arrangement")!);
        client.Click(COfflineUI.Find(play.Inventory, "btn_inven_notice_ok")!);
        Refused(2);
        Assert.Equal((Axe, 40u), (items[axe].Number, play.World.Stalls.Of(play.OnServer)!.Lots[0]!.Price));
        client.Wait(1); // the bag's list, which comes with the refusal, would end a drag
        play.Drag(ring, ring + 1); // what is not on offer may
        play.Settle();
        Assert.Equal(ReedRing, items[ring + 1].Number);

        void Refused(int times)
        {
            // Counts the refusals since the start, so the number passed in is the total so far and
            // not that of the last attempt.
            client.Until(() => client.ChatLines.Count(line => line.Contains("What your stall offers must stay where it is.", StringComparison.Ordinal)) == times);
            play.Settle();
        }
    }

    /// <summary>
    /// Visits both village stalls and then the merchant list, with money that can be followed to
    /// the last coin: 100 at first, 45 after buying, 141 after selling.
    /// </summary>
    [Fact]
    public void The_village_has_a_stall_to_buy_from_one_to_sell_to_and_a_list_that_leads_there()
    {
        using var play = new BagPlay(new ClientSetup { IsLively = true });
        var client = play.Client;
        var main = play.Main;
        var stall = play.Main.m_pUIMerchantBuy!;
        var wishes = play.Main.m_pUIBuyStoreInven25!;
        var (seller, buyer) = (play.World.Players.Named("MarlaSedge")!, play.World.Players.Named("TobinCreel")!);
        client.Until(() => main.m_OfflineStalls.Count == 2);
        // Set to zero first, so that the player has exactly 100 whatever he started with.
        play.OnServer.Character.Money = 0;
        play.World.Bags.GiveMoney(play.OnServer, 100);
        play.World.Bags.Give(play.OnServer, Claw, 12);
        var broth = Bags.CountOf(play.OnServer.Character, Broth);

        client.VisitStall(seller, stall, "stalls/market");
        client.Click(stall.m_pAreaSlot[0]!);
        client.Enter("3");
        // Three at 15 each, which leaves 55. The offer in the next slot costs more than that and
        // is refused before anything is bought.
        Assert.Equal("Nettle Broth x3 : 45 Crell", stall.m_pUIConfirm!.m_pText_Message!.m_szString);
        client.Picture("stalls/buying");
        client.Click(stall.m_pUIConfirm.m_pBtn_Ok!);
        client.Until(() => stall.m_Stall[0]!.Count == 27);
        client.Click(stall.m_pAreaSlot[1]!);
        client.Strike(Key.Enter);
        Assert.Equal("You do not have enough Crell.", client.InfoLines[^1]);
        client.Click(stall.m_pAreaSlot[2]!);
        client.Enter("1");
        client.Strike(Key.Enter);
        client.Until(() => stall.m_Stall[2]!.Count == 4);
        client.Point(stall.m_pAreaSlot[1]!);
        client.Picture("stalls/bought");
        client.Strike(Key.Escape);
        play.Settle();
        // 100 less 45 for the broth and 10 for the item in slot 2.
        Assert.Equal((45, broth + 3, false), ((int)Me.m_InfoExt.iGold, Bags.CountOf(play.OnServer.Character, Broth), stall.m_bVisible));
        Assert.Contains("You receive Nettle Broth.", client.InfoLines); // also of what joins a stack

        client.VisitStall(buyer, wishes);
        client.Click(wishes.m_A[play.SlotOf(Stalls.BoardScroll) - ItemSlot.Bag]!);
        Assert.Equal("Wanted item: -", client.InfoLines[^1]);
        client.Click(wishes.m_U[2]!);
        Assert.Equal("You have none of these.", client.InfoLines[^1]);
        client.Click(wishes.m_U[0]!); // what he wants, or the same in the bag
        // Emptied before the picture, so that a card found afterwards can only have come up while
        // it was taken.
        CUIImageTooltipDlg.s_spMobilSon82 = null;
        client.Picture("stalls/selling");
        Assert.Null(CUIImageTooltipDlg.s_spMobilSon82); // its card would lie over the question
        // Thirty are typed, but only twelve are in the bag. So twelve are sold, the wish falls
        // from 50 to 38, and at 8 each they bring 96.
        client.Enter("30");
        client.Click("btn_msg_ok");
        client.Until(() => wishes.m_Wish[0]!.Count == 38);
        client.Click("btn_ok");
        play.Settle();
        Assert.Equal((45 + 12 * 8, 12), ((int)Me.m_InfoExt.iGold, Bags.CountOf(buyer.Character, Claw)));

        // Away from the stalls, so that ending up within 3 of the seller shows that the list led
        // there.
        client.StandBefore(NpcSteps.Guard);
        play.OpenBag();
        client.Until(() => !play.Inventory.m_bOpenningNow);
        play.RightClick(play.SlotOf(Stalls.BoardScroll));
        client.Until(() => COffline2622MerchantList.s_pInstance?.m_bVisible == true);
        var list = COffline2622MerchantList.s_pInstance!;
        Assert.Equal("> MarlaSedge  (7 items)", list.Str("text0")!.m_szString);
        Assert.EndsWith("Market Roll 10, Barrel Lid 70 +3 more", list.Str("text4")!.m_szString);
        client.Picture("stalls/list");
        client.Click("btn_msg_ok");
        client.Until(() => Me.Distance(seller.Place.X, Me.Position().y, seller.Place.Z) < 3);
    }

    /// <summary>
    /// Both wishes are for Claws, at 3 and at 8, so the item alone does not tell them apart and the
    /// clicked slot has to be sent along. Two at 8 take 16 from the keeper's 100, and the first
    /// wish stays at five.
    /// </summary>
    [Fact]
    public void Who_wants_one_thing_at_two_prices_gets_it_at_the_one_that_was_clicked()
    {
        using var play = new BagPlay();
        var (client, wishes) = (play.Client, play.Main.m_pUIBuyStoreInven25!);
        play.World.Bags.Give(play.OnServer, Claw, 2);
        var keeper = client.OpenStallNearby("Keeper", buys: true, new(Claw, 5, 3), new(Claw, 5, 8));
        keeper.Character.Money = 100;
        client.VisitStall(keeper, wishes);
        client.Click(wishes.m_U[1]!);
        client.Enter("2");
        client.Strike(Key.Enter);
        client.Until(() => wishes.m_Wish[1]!.Count == 3);
        Assert.Equal((100 - 2 * 8, 5), ((int)keeper.Character.Money, wishes.m_Wish[0]!.Count));
    }

    /// <summary>
    /// The stall closes while the list is still showing it. The player must be told that nobody is
    /// there, and not get the message about a missing list instead.
    /// </summary>
    [Fact]
    public void Who_wants_to_go_to_a_stall_that_has_closed_reads_that()
    {
        using var play = new BagPlay();
        var client = play.Client;
        var keeper = client.OpenStallNearby("Keeper", buys: false, new StallPlan.Ware(Axe, 1, 30));
        play.Give(Stalls.BoardScroll);
        play.OpenBag();
        play.RightClick(play.SlotOf(Stalls.BoardScroll));
        client.Until(() => COffline2622MerchantList.s_pInstance?.m_bVisible == true);
        play.World.Stalls.Close(keeper);
        client.Click("btn_msg_ok");
        client.Until(() => client.ChatLines.Any(line => line.StartsWith("Nobody keeps a stall there any more,", StringComparison.Ordinal)));
        Assert.DoesNotContain(client.InfoLines, line => line.StartsWith("The merchant list is not", StringComparison.Ordinal));
    }

    /// <summary>
    /// The window is already open when a broth is drunk, so a count taken at its opening would be
    /// one too high. Accepting the proposed count must offer the nine that are left.
    /// </summary>
    [Fact]
    public void What_is_drunk_while_a_stall_is_set_up_is_not_offered()
    {
        using var play = new BagPlay();
        var (client, window) = (play.Client, play.Main.m_pUIOfflineMerchant!);
        client.Say("/stall");
        client.Click("btn_sell");
        client.Until(() => window.m_bVisible);
        var slot = play.SlotOf(Broth) - ItemSlot.Bag;
        client.Strike(Key.Digit2);
        client.Until(() => play.Inventory.BagSlot(slot)!.iCount == 9);
        client.Click(window.m_pAreaInv[slot]!);
        client.Strike(Key.Enter); // all that is left
        client.Enter("5");
        client.Picture("stalls/drunk");
        client.Until(() => window.m_Confirmed25[0]);
        Assert.Equal(9, window.m_Slots[0]!.Count);
    }

    /// <summary>
    /// The worn axe is given first and so comes first in the bag; taking the first match would
    /// offer that one. The wait ends only when the keeper has paid his 30.
    /// </summary>
    [Fact]
    public void Of_a_worn_and_a_new_axe_the_new_one_is_sold_to_who_wants_one()
    {
        using var play = new BagPlay();
        var (client, wishes) = (play.Client, play.Main.m_pUIBuyStoreInven25!);
        var axe = play.World.Bags.Make(Axe);
        play.World.Bags.Give(play.OnServer, axe with { Durability = 1 });
        play.World.Bags.Give(play.OnServer, axe);
        var keeper = client.OpenStallNearby("Keeper", buys: true, new StallPlan.Ware(Axe, 1, 30));
        keeper.Character.Money = 100;
        client.VisitStall(keeper, wishes);
        client.Click(wishes.m_U[0]!);
        client.Click("btn_msg_ok");
        client.Until(() => keeper.Character.Money == 100 - 30);
    }

    /// <summary>
    /// Sets up a wish for two Crab Claws at 40 with the search window and has two customers fill
    /// it. Each sells one, so the stall must stay open after the first and close by itself after
    /// the second.
    /// </summary>
    [Fact]
    public void A_buying_merchant_is_set_up_by_searching_and_closes_when_it_has_all()
    {
        using var play = new BagPlay();
        var client = play.Client;
        var main = play.Main;
        var list = play.Main.m_pUIBuyStoreIndex25!;
        var search = play.Main.m_pUIBuyStoreFind25!;
        play.World.Bags.GiveMoney(play.OnServer, 1000);
        play.Settle();
        var money = Me.m_InfoExt.iGold;

        client.Say("/stall");
        client.Picture("stalls/kind");
        client.Click("btn_buy");
        client.Until(() => list.m_bVisible);
        client.Click(list.m_Area[3]!);
        client.Enter("E"); // the caret is there already: else the keys would walk away from the list
        client.Click(search.m_Area[6]!);
        client.Click("btn_find_list");
        client.Picture("stalls/search");
        var names = client.Find("list_find").GetPos();
        client.Click(names.x + 30, names.y + 40);
        // The click 40 below the top of the list hits the entry with index 2, and choosing it
        // folds the list away.
        Assert.Equal((2, false), (search.m_iSel, search.F("base_find")!.m_bVisible));
        // The name is found despite the spaces around it and the mixed case.
        Fill("edit_name", " crab CLAW ");
        client.Click("edit_num");
        client.Type("2"); // in place of the 1 that stood there
        client.Strike(Key.Tab);
        // Two at this price are far beyond the player's money, so the search window refuses the
        // wish and stays open for a better price.
        client.Enter("99999999");
        client.Click("btn_ok");
        Assert.Equal("You do not have enough Crell.", client.InfoLines[^1]);
        Fill("edit_crell", "40");
        client.Click("btn_ok");
        // 2 * 40. The wish is now in the list, though no request for a stall has gone out yet.
        Assert.Equal((false, 80), (search.m_bVisible, list.Total()));
        client.Click("btn_ok");
        client.Picture("stalls/wishes");
        client.Click("btn_msg_ok");
        client.Until(() => main.m_BuyStalls25.Contains(Me.IDNumber()));
        // While the stall is open the player is held in place, and he is free again once it has
        // closed, as the check after the customers shows.
        Assert.Equal(("Buying Merchant: 1", false, true), (client.InfoLines[^1], list.m_bVisible, main.MerchantNoMove25(false)));
        client.Wait(1);
        client.Picture("stalls/own-buying");

        client.Server.Market.SendCustomer(play.OnServer);
        client.Server.Market.SendCustomer(play.OnServer);
        client.Until(() => !main.m_bBuyMerchant25);
        play.Settle();
        Assert.Equal((money - 80, 2, false), (Me.m_InfoExt.iGold, play.At(play.SlotOf(Claw))!.iCount, main.MerchantNoMove25(false)));
        Assert.Equal(2, client.InfoLines.Count(line => line == "WillowTarn sold Crab Claw to your stall."));

        void Fill(string edit, string text)
        {
            client.Click(edit);
            // The old text is cleared first, as typing would otherwise be added to what stands
            // there.
            CQ7UIBase.s_pFocusedEdit!.SetString("");
            client.Step(2);
            client.Enter(text);
        }
    }

    /// <summary>
    /// Leads through the refusals a buyer may meet, one after the other: no wish at all, no item,
    /// no price and a count above one for something that does not stack. It ends with a wish for a
    /// knife of grade three, which a customer then delivers.
    /// </summary>
    [Fact]
    public void A_buying_merchant_gets_an_improved_knife_and_reads_what_his_wish_lacks()
    {
        const uint knife = 110_001_000;
        using var play = new BagPlay();
        var client = play.Client;
        var search = play.Main.m_pUIBuyStoreFind25!;
        play.World.Bags.GiveMoney(play.OnServer, 1000);
        play.Settle();
        client.Say("/stall");
        client.Click("btn_buy");
        client.Until(() => play.Main.m_pUIBuyStoreIndex25!.m_bVisible);
        client.Click("btn_ok");
        Assert.Equal("Click an empty slot and choose what you want to buy.", client.InfoLines[^1]);
        client.Click(play.Main.m_pUIBuyStoreIndex25!.m_Area[0]!);
        Refused("First search for an item by its name.");
        client.Click("edit_name");
        client.Enter("Eel Knife");
        Refused("Type what you pay for one.");
        client.Click("btn_affect");
        client.Click("btn_upgrade_list");
        client.Picture("stalls/magic-knives");
        // The names must differ from each other, since the player has nothing else to choose by in
        // that list.
        Assert.Equal(6, search.m_Variants.Select(number => CUIBuyStoreFind25.VariantName(CGameBase.BasicRowOf(knife)!, number)).Distinct().Count());
        client.Click("btn_upgrade_list");
        client.Click("btn_nomal");
        client.Click("btn_upgrade_list");
        var grades = client.Find("list_upgrade").GetPos();
        // A click 56 below the top of the list falls on the third grade, as the text checked next
        // confirms.
        client.Click(grades.x + 30, grades.y + 56);
        client.Picture("stalls/improved-knife");
        Assert.Equal("+3", COffline2622Window.Str(search, "text_upgrade")!.m_szString);
        client.Click("edit_crell");
        client.Type("300");
        client.Click("edit_num");
        client.Type("2");
        Refused("Of this item a wish takes only one. For more, add another wish.");
        client.Click("edit_num");
        CQ7UIBase.s_pFocusedEdit!.SetString("");
        client.Type("1");
        // The first click accepts the wish in the search window, the second goes on from the list
        // to the final question.
        client.Click("btn_ok");
        client.Click("btn_ok");
        client.Picture("stalls/improved-wish");
        Assert.Equal("Eel Knife (+3)", COffline2622Window.Str(play.Main.m_pUIBuyStoreIndex25, "text0")!.m_szString);
        client.Click("btn_msg_ok");
        client.Until(() => play.Main.m_bBuyMerchant25);
        client.Server.Market.SendCustomer(play.OnServer);
        client.Until(() => !play.Main.m_bBuyMerchant25);
        play.Settle();
        // The grade is added to the item's number: 110001000 becomes 110001003.
        Assert.Equal(knife + 3, play.At(play.SlotOf(knife + 3))!.GetItemID());
        Assert.Contains("WillowTarn sold Eel Knife (+3) to your stall.", client.InfoLines);

        // A refusal must give the reason and also leave the search window open, so that what was
        // entered can be corrected.
        void Refused(string why)
        {
            client.Click("btn_ok");
            Assert.Equal((why, true), (client.InfoLines[^1], search.m_bVisible));
        }
    }

    /// <summary>
    /// Pins down the requests byte by byte, with numbers in little-endian order, and feeds the
    /// client answers made by hand. The claws exist only in the client's bag, so the window is
    /// opened directly and the server has no part in what is compared.
    /// </summary>
    [Fact]
    public void Requests_have_their_bytes_and_a_refused_item_goes_back()
    {
        using var play = new BagPlay();
        var client = play.Client;
        var main = play.Main;
        var window = play.Main.m_pUIOfflineMerchant!;
        var list = play.Main.m_pUIBuyStoreIndex25!;
        play.Inventory.SetBagSlot(27, CGameProcMain.MakeInvIcon25(Claw, 5, 1));
        window.Open();
        CUIMerchant.s_bTC25 = true;
        // 68 03 is the request to add, then come the item, 0200 for two, E8030000 for 1000, 1B for
        // bag slot 27 and 00 for the stall slot. The last byte is 01 because TC is switched on.
        Assert.Equal("6803A81897160200E80300001B000001", client.SentBy(() => window.AddToSlot(27, 2, 1000)));
        Assert.Equal("6803A81897160300FFFFFF7F1B010001", client.SentBy(() => window.AddToSlot(27, 3, int.MaxValue)));
        Assert.Throws<ArgumentException>(() => BuyStore25.Send((byte)1, 7)); // as wide as what?
        // 2 * 1000 + 3 * 2,147,483,647, which no longer fits into 32 bits, so the sum must be kept
        // in a wider type.
        Assert.Equal(("2", "1000 TC", "6,442,452,941"), (window.TextOf("sn0"), window.m_pStrPrice[0]!.m_szString, ((CQ7UIString)client.Find("text_sell_money")).m_szString));
        client.Hear(Stalls.Message(3).U16(0).Skip(13).U8(1));
        client.Hear(Stalls.Message(3).U16(1).Skip(13).U8(0));
        // The first answer refuses stall slot 1, the second accepts slot 0. Of five claws two stay
        // on offer, and the three refused ones are back in the bag.
        Assert.Equal((3, "This item can not be put on the stall."), (window.m_InvLeft[27], client.InfoLines[^1]));
        window.m_pEdit_Message!.SetString("ab");
        // The message goes out with its length in two bytes, 0200, followed by 6162 for ab. The
        // other request takes back slot 0.
        Assert.Equal("680702006162 680400", client.SentBy(window.MsgSend_Insert) + " " + client.SentBy(() => window.RemoveSlot(0)));
        Assert.Equal("6802", client.SentBy(CGameProcedure.s_pUIMgr!.UserMoveHideUIs));

        main.m_pUIMerchantBuy!.Open(7, [.. Enumerable.Repeat((int)Claw, 12)], [.. Enumerable.Repeat(9, 12)], new int[12], new int[12], null);
        Assert.Equal("9", main.m_pUIMerchantBuy.TextOf("sn4"));
        // Nine from stall slot 4, to go to bag slot 27 (1B), where claws lie already.
        Assert.Equal("6806A81897160900041B", client.SentBy(() => main.m_pUIMerchantBuy.MsgSend_Buy(4, 9)));
        Assert.Equal("6808", client.SentBy(CGameProcedure.s_pUIMgr.UserMoveHideUIs));

        list.Open25();
        Assert.True(list.SetWish(5, new BuyStore25.Wish { ItemId = (int)Claw, Count = 3, Price = 16 }));
        // An item number that does not exist makes no wish, and the request below therefore counts
        // only one.
        Assert.False(list.SetWish(6, new BuyStore25.Wish { ItemId = 12345, Count = 1, Price = 1 }));
        // 01 wish for the item, 0300 for three and 10000000 for a price of 16. The slot in the
        // list, 5, is not sent.
        Assert.Equal("682201A8189716030010000000", client.SentBy(list.MsgSend_Insert));
        Assert.Equal("6827", client.SentBy(CGameProcedure.s_pUIMgr.UserMoveHideUIs));
        Assert.Equal("683001F0264A30", client.SentBy(main.MsgSend_MerchantDravosaList25));
        Assert.Equal("6830020700", client.SentBy(() => COffline2622MerchantList.HostMove!(7)));
    }

    /// <summary>
    /// Client ids are used again, so what was known of a buying stall must be gone when its owner
    /// leaves: the open window, the kind of stall and the preview. A premium stall under the same
    /// id then has to come up with its own goods and shape.
    /// </summary>
    [Fact]
    public void A_stall_goes_with_its_owner_and_leaves_nothing_to_the_next_one_with_his_id()
    {
        using var play = new BagPlay();
        var (client, main) = (play.Client, play.Main);
        var keeper = client.OpenStallNearby("Keeper", buys: true, new StallPlan.Ware(Claw, 5, 3));
        client.Step(2);
        main.MsgSend_BuyList25(keeper.Id);
        client.Until(() => main.m_pUIBuyStoreInven25!.m_bVisible);
        var preview = main.m_OfflineStallDisplays[keeper.Id];

        client.Hear(Surroundings.Leaving(keeper));
        client.Until(() => main.m_OfflineStalls.Count == 0);
        Assert.Equal((false, 0), (main.m_pUIBuyStoreInven25!.m_bVisible, main.m_BuyStalls25.Count));
        Assert.Equal("This stall has closed.", client.InfoLines[^1]);

        // A premium stall of an owner who is not in view yet, with the same item twice.
        var answer = Stalls.Message(49).U8(1).U32(keeper.Id).U8(0).U8(1).U32(Claw).U32(Claw).Skip(5 * 4).U32(Axe);
        // Eight item numbers come first, then seven bytes for each of the eight: price, count and
        // a currency flag. Two entries are filled in, and the skipped 6 * 7 bytes leave the rest
        // at zero.
        client.Hear(answer.U32(10).U16(1).U8(0).U32(20).U16(2).U8(1).Skip(6 * 7));
        client.Step(2);
        var premium = main.m_OfflineStallDisplays[keeper.Id];
        Assert.Equal((false, Axe, @"Misc\obj_counter_g.q7shape"),
            (premium.m_bVisible, premium.m_pItems[7]!.GetItemID(), main.StallShapeFN25(keeper.Id)));
        // The preview of the departed owner is handed out again rather than lost.
        Assert.Same(preview, main.StallDispAl88(main.m_szTradeItemDisplayFN));
        // A premium stall that is known already needs no question, so nothing is sent. The unknown
        // owner 5 is asked about with 6831 and his id. If the flag no longer matches what is known
        // of the keeper, the client asks as well.
        Assert.Equal(("", "683105000000"), (Asked(keeper.Id, 1), Asked(5, 0)));
        Assert.NotEmpty(Asked(keeper.Id, 0));
        client.Hear(PacketWriter.Of(Packets.WIZ_MERCHANT_INOUT).U8(2).U32(keeper.Id).Skip(2).U8(0));
        Assert.True(main.OnizlemeFiyat82(premium.m_pIcons[1], out var count, out var price, out var isTC));
        // Both icons show a Claw. The second must give 2 at 20 in TC, and not 1 at 10 from the
        // first, so the price has to be found by icon and not by item.
        Assert.Equal((2, 20, true), (count, price, isTC));

        string Asked(uint owner, byte flag) =>
            client.SentBy(() => client.Hear(PacketWriter.Of(Packets.WIZ_MERCHANT_INOUT).U8(1).U16(1).U32(owner).U8(0).U8(flag)));
    }

    /// <summary>
    /// The language is set on the server's account and the world entered again, so that the sign is
    /// sent anew in that language. The bracketed part in front of it is left out of the comparison.
    /// </summary>
    [Theory]
    [InlineData("EN", "Broth and blades")]
    [InlineData("TR", "Çorba ve bıçak")]
    public void The_sign_of_a_resident_greets_a_player_in_his_language(string language, string sign)
    {
        using var client = new WholeClient(new ClientSetup { Language = language, IsLively = true }).Start();
        client.EnterWorld();
        client.OnServer.Account.Language = language;
        client.ReenterWorld();
        var marla = client.Server.World.Players.Named("MarlaSedge")!;
        client.Until(() => CGameBase.s_pOPMgr!.UPCGetByID(marla.Id, false)?.m_pInfoFont is { } shown && Q7Lang.Plain(shown.m_szText25).EndsWith("] " + sign, StringComparison.Ordinal));
        client.Server.World.Travel.Send(client.OnServer, marla.Zone, marla.Place.Towards(new Spot(0, 0), 4));
        client.Wait(2);
        client.Picture("stalls/signs-" + language);
    }

    /// <summary>
    /// The server's silence holds the answers back, so the client must make three purchases without
    /// knowing the outcome of any. Each request names a bag slot to fill; they must not get in each
    /// other's way when the server takes them up.
    /// </summary>
    [Fact]
    public void Whoever_buys_faster_than_the_keeper_answers_gets_everything()
    {
        using var play = new BagPlay();
        var (client, goods) = (play.Client, play.Main.m_pUIMerchantBuy!);
        client.VisitStall(client.OpenStallNearby("Keeper", buys: false, new(Axe, 1, 1), new(Sword, 1, 1), new(Helmet, 1, 1)), goods);
        client.IsServerSilent = true;
        for (var slot = 0; slot < 3; slot++)
        {
            client.Click(goods.m_pAreaSlot[slot]!);
            client.Wait(0.1f);
            client.Strike(Key.Enter);
        }
        client.IsServerSilent = false;
        client.Wait(2);
        Assert.DoesNotContain(client.ChatLines, line => line.StartsWith("Nothing was bought", StringComparison.Ordinal));
        play.Settle();
        Assert.All([Axe, Sword, Helmet], item => Assert.Equal(1, Bags.CountOf(play.OnServer.Character, item)));
    }

    /// <summary>
    /// The helmet comes into the bag while the client hears nothing, so the request names a slot
    /// that has been filled meanwhile. The server must find room elsewhere and keep the helmet.
    /// </summary>
    [Fact]
    public void What_is_bought_goes_beside_what_has_fallen_into_its_slot()
    {
        using var play = new BagPlay();
        var (client, goods) = (play.Client, play.Main.m_pUIMerchantBuy!);
        client.VisitStall(client.OpenStallNearby("Keeper", buys: false, new StallPlan.Ware(Axe, 1, 1)), goods);
        client.IsServerSilent = true;
        play.World.Bags.Give(play.OnServer, Helmet);
        client.Click(goods.m_pAreaSlot[0]!);
        client.Strike(Key.Enter);
        client.IsServerSilent = false;
        client.Until(() => Bags.CountOf(play.OnServer.Character, Axe) == 1);
        play.Settle();
        Assert.Equal(1, Bags.CountOf(play.OnServer.Character, Helmet));
    }

    /// <summary>
    /// The requests go past the client straight to the server, as its windows would not let most of
    /// them out. After each group, money and bag slot 27 show whether anything has moved.
    /// </summary>
    [Fact]
    public void The_server_moves_nothing_for_a_purchase_that_does_not_fit()
    {
        using var play = new BagPlay();
        var (stalls, player) = (play.World.Stalls, play.OnServer);
        var keeper = play.Client.OpenStallNearby("Keeper", buys: false, new(Claw, 5, 1), new(Axe, 1, 1), new(Shield, 1, 2_000_000));
        play.World.Bags.GiveMoney(player, 100);
        var money = player.Character.Money;

        Buy(Claw, 1, 0, 27); // without a visit
        Send(Stalls.Message(5).U32(keeper.Id));
        // Now that the player is a visitor, the cases differ by one fault each: six of five, none
        // at all, a Claw from the axe's slot, a bag slot that is refused, and a price beyond his
        // money.
        Buy(Claw, 6, 0, 27);
        Buy(Claw, 0, 0, 27);
        Buy(Claw, 1, 1, 27);
        Buy(Claw, 1, 0, 28);
        Buy(Shield, 1, 2, 27);
        // The lot is still on the stall, but its keeper no longer has the axe.
        play.World.Bags.Take(keeper, Axe);
        Buy(Axe, 1, 1, 27);
        Assert.Equal((money, null), (player.Character.Money, Bags.At(player.Character, 27)));

        Buy(Claw, 5, 0, 27);
        // The five before this emptied the lot, so only 5 are paid in the end and one more gets
        // nothing.
        Buy(Claw, 1, 0, 27);
        Assert.Equal((money - 5, 5, 0), (player.Character.Money, Bags.CountOf(player.Character, Claw), Bags.CountOf(keeper.Character, Claw)));

        void Buy(uint item, ushort count, byte slot, byte to) => Send(Stalls.Message(6).U32(item).U16(count).U8(slot).U8(to));

        void Send(PacketWriter request) => StallShuffle.Request(play, request);
    }
}
