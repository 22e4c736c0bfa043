using Velquor.Practice.Server;
using static Velquor.Core.SubProcPerTradeDef;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

public sealed class TradeTests : IDisposable
{
    private const int ClawCell = 14, AxeCell = 16, Wood = 71;

    private readonly Talk _talk = new(isLively: true);

    public TradeTests()
    {
        _talk.See(_talk.Bob);

        // Two stacks of one kind: each must return to its own cell.
        World.Bags.AddAt(_talk.Own, ClawCell, World.Bags.Make(Claw, 10));
        World.Bags.AddAt(_talk.Own, ClawCell + 1, World.Bags.Make(Claw));
        World.Bags.AddAt(_talk.Own, AxeCell, World.Bags.Make(Axe) with { Durability = 77 });
        World.Bags.AddAt(_talk.Bob, AxeCell, World.Bags.Make(Staff));
        World.Bags.GiveMoney(_talk.Own, 1000);
        World.Bags.GiveMoney(_talk.Bob, 1000);
        Inventory.Settle();
        AssertAtRest();
    }

    private enum Step
    {
        Asking,
        Asked,
        Offered,
        Counting,
        TypingMoney,
        Confirmed,
    }

    private WholeClient Client => _talk.Client;

    private GameWorld World => Client.Server.World;

    private CUIInventory Inventory => _talk.Main.m_pUIInventory;

    private CSubProcPerTrade Trade => _talk.Main.m_pSubProcPerTrade;

    private CUIPerTradeDlg Window => Trade.m_pUIPerTradeDlg!;

    public void Dispose() => _talk.Dispose();

    [Fact]
    public void Whoever_asks_a_shopper_does_not_close_the_shop()
    {
        Client.OpenShop(NpcSteps.Grocer);
        Client.PutIntoCart(ShopSteps.Ware(Broth), 2);
        World.Travel.Send(_talk.Bob, _talk.Own.Zone, _talk.Own.Place);
        _talk.See(_talk.Bob);
        BobSends(Trades.Message(EXCHANGE_REQ).U16(_talk.Own.Id));
        _talk.UntilTold("Bob wants to trade with you. Close this window first, and ask in turn.");
        Assert.Equal(0, _talk.OtherGets(WIZ_EXCHANGE, EXCHANGE_AGREE).read_short());
        Client.CheckOut("btn_buy");
        Client.UntilBagAgrees();
    }

    [Fact]
    public void One_trades_with_a_player_and_not_with_the_puppet_beside_him()
    {
        using (var before = _talk.Third("Carl"))
        {
            var market = World.Players.Named("Carl")!.Character.Puppet = new PuppetStall { Seconds = 600 };
            World.Bags.AddAt(World.Players.Named("Carl")!, AxeCell, World.Bags.Make(Staff));
            before.Send(Stalls.Message(MERCHANT_OPEN));
            before.Send(Stalls.Message(MERCHANT_ITEM_ADD).U32(Staff).U16(1).U32(7).U8(AxeCell).U8(0).Skip(2));
            before.Send(Extension.OfMobile(CUIMobilKukla25.SYS_KUKLA79, CUIMobilKukla25.OpenMarket).Text16("Staffs"));
            Client.Until(() => market.IsOpen);
        }
        Client.Until(() => World.Players.Named("Carl") == null);

        // When he comes back, the client knows the puppet longer than him.
        using var dora = _talk.Third("Dora");
        using var carl = _talk.Third("Carl");
        _talk.See(World.Players.Named("Carl")!);
        Client.Wait(1);
        _talk.Main.MiniMenuCommand25("Carl", UICmdListDef.CMD_TRADE);
        Client.Until(() => World.Trades.SideOf(World.Players.Named("Carl")!) != null);

        // Who is not even asked is not said to have refused.
        BobSends(Trades.Message(EXCHANGE_REQ).U16(World.Players.Named("Carl")!.Id));
        Assert.Contains("Carl is busy with another trade, and was not asked.", _talk.OtherHears().Text, StringComparison.Ordinal);
    }

    [Fact]
    public void Who_lies_dead_has_not_turned_a_trade_down()
    {
        var bob = _talk.See(_talk.Bob);
        World.Fights.Damage(_talk.Own, _talk.Bob, _talk.Bob.Health);
        Client.Until(() => bob.State() == GameDef.PSA_DEATH);
        Client.Say("/trade Bob");
        _talk.UntilTold("Bob is dead.");
        CGameProcMain.Send(Trades.Message(EXCHANGE_REQ).U16(_talk.Bob.Id)); // he fell while that was on its way
        Client.Until(() => Client.ChatLines.Any(line => line.StartsWith("Bob has fallen, and was not asked.", StringComparison.Ordinal)));
    }

    [Fact]
    public void Who_was_asked_on_his_way_is_not_led_on_by_a_press_on_a_window()
    {
        Client.Point(600, 250);
        Client.Press();
        Client.Wait(.3f);
        Assert.True(Me.IsMovingNow());
        Reach(Step.Asked);
        Client.Release();
        BobSends(Trades.Message(EXCHANGE_CANCEL));
        AssertAtRest();
        Client.Strike(Key.I);
        Client.Wait(1);
        Client.Point(Inventory.BagCell(0)!);
        Client.Press();
        Client.Wait(.3f);
        Assert.False(Me.IsMovingNow());
        Client.Release();
    }

    [Fact]
    public void Money_that_was_typed_before_a_stack_is_counted_is_offered_and_nothing_confirmed()
    {
        BeginTrade();
        Client.IsServerSilent = true;
        Client.Click(Inventory.BagCell(AxeCell)!, WholeClient.RightButton);
        Client.Click(Inventory.BagCell(ClawCell)!, WholeClient.RightButton);
        Client.Click("btn_gold");
        Client.Enter("150");
        Client.Click("btn_trade_my");
        Client.IsServerSilent = false;
        Client.Until(() => CQ7UIWndBase.s_pCountableItemEdit!.m_bVisible);
        Client.Enter("4");
        Client.Until(() => !CQ7UIBase.MustWait);
        Client.Wait(1);
        var offers = World.Trades.SideOf(_talk.Own)!;
        Assert.Equal((150, 2, false), (offers.Money, offers.Items.Count, offers.HasConfirmed));
    }

    [Fact]
    public void Whoever_adds_money_reads_how_much_lies_there_already()
    {
        BeginTrade();
        foreach (var (question, amount) in new[] { ("How many Crell?", 800), ("Add to 800 Crell:", 150) })
        {
            Client.Click("btn_gold");
            Client.Step(2);
            Client.Picture($"trade/money-{amount}");
            Assert.Equal(question, Trade.m_pUITradeEditDlg!.TextOf("String_PersonTradeEdit_Msg"));
            Client.Enter($"{amount}");
            Client.Until(() => !CQ7UIBase.MustWait);
            Client.Wait(1);
        }
        Assert.Equal(950, World.Trades.SideOf(_talk.Own)!.Money);
    }

    [Fact]
    public void All_that_was_clicked_before_the_confirmation_is_in_the_trade()
    {
        BeginTrade();
        Client.IsServerSilent = true;
        Client.Click(Inventory.BagCell(AxeCell)!, WholeClient.RightButton);
        Client.Click(Inventory.BagCell(ClawCell + 1)!, WholeClient.RightButton);
        Client.Click("btn_gold");
        Client.Enter("150");
        Client.Click("btn_trade_my");
        Client.IsServerSilent = false;
        var offers = World.Trades.SideOf(_talk.Own)!;
        Client.Until(() => offers.HasConfirmed);
        Assert.Equal((150, 2), (offers.Money, offers.Items.Count));
    }

    [Fact]
    public void Who_offers_more_kinds_of_items_than_a_trade_takes_reads_that()
    {
        for (var cell = 0; cell < MAX_ITEM_PER_TRADE + 1; cell++)
            _talk.Own.Character.Items[ItemSlot.Bag + cell] = World.Bags.Make(Axe);
        Inventory.Settle();
        AssertAtRest();
        BeginTrade();
        for (var cell = 0; cell < MAX_ITEM_PER_TRADE + 1; cell++)
        {
            Client.Click(Inventory.BagCell(cell)!, WholeClient.RightButton);
            Client.Until(() => !CQ7UIBase.s_bWaitFromServer);
        }
        _talk.UntilTold("You cannot offer more than 12 kinds of items in one trade.");
    }

    [Fact]
    public void Money_that_comes_to_mind_after_the_confirmation_is_offered_and_the_confirmation_taken_back()
    {
        BeginTrade();
        ConfirmBeforeTheAnswer();
        Client.Click("btn_gold");
        Client.Enter("150");
        Assert.Equal((150, 1, false), OffersOnceAnswered());
    }

    [Fact]
    public void Whoever_confirms_again_after_money_has_come_to_mind_gives_it_too()
    {
        BeginTrade();
        ConfirmBeforeTheAnswer();
        Client.Click("btn_gold");
        Client.Enter("150");
        Client.Click("btn_trade_my");
        Assert.Equal((150, 1, true), OffersOnceAnswered());
    }

    [Fact]
    public void An_item_that_comes_to_mind_after_the_confirmation_is_offered_and_the_confirmation_taken_back()
    {
        BeginTrade();
        ConfirmBeforeTheAnswer();
        Client.Click(Inventory.BagCell(ClawCell + 1)!, WholeClient.RightButton);
        Assert.Equal((0, 2, false), OffersOnceAnswered());
    }

    [Fact]
    public void A_trade_is_not_confirmed_without_an_item_that_was_refused_meanwhile()
    {
        BeginTrade();
        _talk.Own.Character.Items[ItemSlot.Bag + AxeCell] = Bags.At(_talk.Own.Character, AxeCell)! with { Flag = ItemFlag.Bound };
        ConfirmBeforeTheAnswer();
        Assert.Equal((0, 0, false), OffersOnceAnswered());
    }

    [Fact]
    public void A_trade_goes_on_while_the_window_changes()
    {
        var (own, bob) = (_talk.Own.Character, _talk.Bob.Character);
        Reach(Step.Offered);
        Client.TurnTo(game: false);
        BobSends(Trades.Message(EXCHANGE_ADD).U8(AxeCell).U32(Staff).U32(1));
        AppWindow.Resize(1000, 700);
        Client.Wait(1);
        Client.TurnTo(game: true);
        CUIOption.HostSetUIScale!(80);
        AppWindow.Resize(1920, 1080);
        BobSends(Trades.Message(EXCHANGE_DECIDE));
        Client.Until(() => Window.GetChildByID("btn_trade_other_done")!.m_bVisible);
        Client.Wait(1);
        Client.Picture("trade/resized");
        Client.Click("btn_trade_my");

        _talk.UntilTold("The trade was completed.");
        AssertAtRest();
        Assert.Equal((0, 1, 1, 0), (Bags.CountOf(own, Axe), Bags.CountOf(own, Staff), Bags.CountOf(bob, Axe), Bags.CountOf(bob, Staff)));
    }

    [Fact]
    public void Items_and_money_change_hands()
    {
        var (own, bob) = (_talk.Own.Character, _talk.Bob.Character);
        var (money, bobsMoney) = (own.Money, bob.Money);
        Reach(Step.Offered);
        Assert.Equal([Axe, Claw], Window.m_pPerTradeMy.OfType<__IconItemSkill>().Select(item => item.GetItemID()));
        BobSends(Trades.Message(EXCHANGE_ADD).U8(AxeCell).U32(Staff).U32(1));
        BobSends(Trades.Message(EXCHANGE_ADD).U8(AxeCell).U32(Staff).U32(1)); // he has only one
        BobSends(Trades.Message(EXCHANGE_ADD).U8(255).U32(Bags.Money).U32(uint.MaxValue));
        BobSends(Trades.Message(EXCHANGE_ADD).U8(255).U32(Bags.Money).U32(30));
        BobSends(Trades.Message(EXCHANGE_ADD).U8(255).U32(Bags.Money).U32(bobsMoney - 29)); // he has it, but not both
        BobSends(Trades.Message(EXCHANGE_DECIDE));
        Client.Until(() => Window.GetChildByID("btn_trade_other_done")!.m_bVisible);
        Client.Point(Window.m_pPerTradeOther[0]!.pUIIcon!);
        Client.Step(3);
        Client.Picture("trade/offers");
        Client.Click("btn_trade_my");

        _talk.UntilTold("The trade was completed.");
        AssertAtRest();
        Assert.Equal((money - 120, 6, 0, 1), (own.Money, Bags.CountOf(own, Claw), Bags.CountOf(own, Axe), Bags.CountOf(own, Staff)));
        Assert.Equal((bobsMoney + 120, 5, 0), (bob.Money, Bags.CountOf(bob, Claw), Bags.CountOf(bob, Staff)));
        Assert.Contains(new Item(Axe, 1, 77), bob.Items.Values);

        // The next trade begins with nothing on either side.
        Reach(Step.Asked);
        Client.Click("btn_yes");
        Client.Until(() => Window.m_bVisible);
        Assert.Equal(("0", "0"), (Offered("my"), Offered("other")));
        Client.Wait(1); // until the server has the player's yes
        BobSends(Trades.Message(EXCHANGE_ADD).U8(255).U32(Bags.Money).U32(40));
        Client.Until(() => Offered("other") != "0");
        Assert.Equal("40", Offered("other"));

        string Offered(string side) => COffline2622Window.Str(Window, "string_money_" + side)!.m_szString;
    }

    [Fact]
    public void A_trade_ends_at_every_step_by_either_side_and_leaves_all_as_it_was()
    {
        var before = Holdings();
        Action<Step>[] endings =
        [
            step =>
            {
                if (step is Step.Counting or Step.TypingMoney)
                    Client.Click("btn_cancel");
                Client.Click(step switch { Step.Asking => "Btn_Cancel", Step.Asked => "Btn_No", _ => "btn_close" });
            },
            step =>
            {
                if (step is Step.Counting or Step.TypingMoney)
                    Client.Strike(Key.Escape);
                Client.Strike(Key.Escape);
            },
            step => BobSends(step == Step.Asking ? Trades.Message(EXCHANGE_AGREE).U8(0) : Trades.Message(EXCHANGE_CANCEL)),
            _ =>
            {
                CGameProcedure.s_pMsgBoxMgr!.MessageBoxCloseAll();
                Window.SetVisibleWithNoSound(false, work: true);
            },
        ];
        foreach (var step in Enum.GetValues<Step>())
        {
            foreach (var end in endings)
            {
                Reach(step);
                end(step);
                AssertAtRest();
                Assert.Equal(before, Holdings());
            }
        }
        AssertWalks();
    }

    [Theory]
    [InlineData("death", true)]
    [InlineData("death", false)]
    [InlineData("zone change", true)]
    [InlineData("zone change", false)]
    [InlineData("lost connection", true)]
    [InlineData("lost connection", false)]
    public void What_breaks_a_trade_off_at_any_step_loses_nothing(string cause, bool isOwn)
    {
        var before = Holdings();
        var (village, place) = (_talk.Own.Zone, _talk.Own.Place);
        foreach (var step in Enum.GetValues<Step>())
        {
            Reach(step);
            var (struck, spared) = isOwn ? (_talk.Own, _talk.Bob) : (_talk.Bob, _talk.Own);
            if (cause == "death")
                DieAndRise(struck, spared);
            else if (cause == "zone change")
                Travel(struck, World.ZoneOf(Wood)!, World.ZoneOf(Wood)!.Plan.HomeOf(struck.Nation));
            else
                LoseConnectionAndReturn(struck);
            AssertAtRest();
            Assert.Equal((step, before, null), (step, Holdings(), World.Trades.SideOf(_talk.Bob)));
            AssertWalks();

            Travel(_talk.Own, village, place);
            Travel(_talk.Bob, village, place);
            _talk.See(_talk.Bob);
        }
    }

    [Fact]
    public void What_a_pet_gives_back_meanwhile_lies_in_no_cell_from_which_something_is_offered()
    {
        const uint crab = 610001000, collar = 389601000;
        var life = new PetLife { Id = 5, Name = "Clicker" };
        life.Items[0] = World.Bags.Make(collar);
        _talk.Own.Character.Items[WornSlot.Cloak] = World.Bags.Make(crab) with { Pet = life };
        World.Pets.Summon(_talk.Own);
        var free = Inventory.FirstFreeInv();
        World.Bags.AddAt(_talk.Own, free, World.Bags.Make(Sword));
        Inventory.Settle();
        AssertAtRest();
        Client.Strike(Key.P);
        Client.ClickIn(COffline2622PetWindow.s_pInstance!, "btn_item");
        Reach(Step.Offered);
        Client.Click(Inventory.BagCell(free)!, WholeClient.RightButton);
        Client.Until(() => World.Trades.SideOf(_talk.Own)!.Items.Count == 4);
        Client.Click(COffline2622PetWindow.s_pInstance!.m_pPetAreas[0]!);
        Client.Until(() => Bags.CountOf(_talk.Own.Character, collar) == 1);
        Client.Wait(1);
        Client.Picture("trade/pet");
        Assert.True(Trade.IsUnderWay);
        COffline2622PetWindow.s_pInstance!.Close();
        Client.Click("btn_close");
        AssertAtRest();
    }

    [Fact]
    public void Filling_an_offered_jar_ends_the_trade()
    {
        const uint amount = 100_000_000;
        var cell = (byte)World.Bags.Add(_talk.Bob, SealedExperience.EmptyJar, 1)!.Value;
        _talk.Bob.Character.SealedExperience = amount;
        Reach(Step.Offered);
        BobSends(Trades.Message(EXCHANGE_ADD).U8(cell).U32(SealedExperience.EmptyJar).U32(1));
        BobSends(PacketWriter.Of(WIZ_EXP_SEAL).U8(SealedExperience.Fill).U32(SealedExperience.EmptyJar).U8(cell).U64(amount));
        AssertAtRest();
        Assert.Equal(SealedExperience.Jars[amount], Bags.At(_talk.Bob.Character, cell)!.Number);

        // Bob hasn't given up, and nobody says so.
        _talk.UntilTold("The trade with Bob is off.");
        Client.Until(() => Client.ChatLines.Any(line => line.StartsWith("What Bob carries has changed.", StringComparison.Ordinal)));
    }

    [Fact]
    public void Who_takes_his_skill_points_back_ends_his_trade_and_counts_no_money_twice()
    {
        _talk.Own.Character.Skills[5] = 1;
        Reach(Step.Offered);
        Client.Say("/resetskill");
        Client.Click("Btn_Yes");
        Client.Until(() => _talk.Own.Character.Skills[5] == 0);
        AssertAtRest();
    }

    [Fact]
    public void What_the_player_still_does_for_a_trade_that_has_ended_moves_neither_him_nor_his_windows()
    {
        Reach(Step.Offered);
        var place = Me.Position();
        Client.Point(Inventory.BagCell(ClawCell)!);
        Client.Press();
        Client.Point(Window.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_PER_TRADE_MY, 5)!);
        BobSends(Trades.Message(EXCHANGE_CANCEL));
        Client.Until(() => Trade.m_ePerTradeState == PER_TRADE_STATE_NONE);
        Client.Wait(1);
        Client.Release();
        Client.Wait(1);
        Assert.Equal(place, Me.Position());

        Reach(Step.Offered);
        Client.Point(Inventory.BagCell(ClawCell)!);
        BobSends(Trades.Message(EXCHANGE_CANCEL));
        Client.Until(() => Trade.m_ePerTradeState == PER_TRADE_STATE_NONE);
        Client.ClickAtOnce();
        Client.Wait(1);
        Assert.Equal(place, Me.Position());

        Reach(Step.TypingMoney);
        BobSends(Trades.Message(EXCHANGE_CANCEL));
        while (Trade.m_ePerTradeState != PER_TRADE_STATE_NONE)
            Client.Strike(Key.Digit1);
        Client.Strike(Key.I);
        Assert.False(Inventory.m_bVisible);
        Client.Wait(1);
        Client.Strike(Key.I);
        Assert.True(Inventory.m_bVisible);
    }

    [Fact]
    public void Whoever_asks_for_a_trade_leaves_the_storage_and_has_his_bag_back()
    {
        var warehouse = _talk.Main.m_pUIWareHouseDlg;
        World.Inn.OpenWarehouse(_talk.Own);
        Client.Until(() => warehouse.m_bVisible);
        Reach(Step.Asking);
        Assert.Equal((false, Inventory), (warehouse.m_bVisible, Inventory.BagHolder));
        Client.Click("Btn_Cancel");
        AssertAtRest();
    }

    [Theory]
    [InlineData(false, false, "Bob wants to trade with you. Ask in turn after the fight.")]
    [InlineData(false, true, "Bob wants to trade with you. Ask in turn after the fight.")]
    [InlineData(true, true, "You are in a fight. Ask Bob again after it.")]
    public void A_question_gives_way_to_a_fight(bool isOwn, bool isSpell, string news)
    {
        const short boar = 103;
        const uint spark = 203001;
        var enemy = World.Monsters.Spawn(_talk.Own.Zone, new CreaturePlace(boar, _talk.Own.Place.X + 2, _talk.Own.Place.Z));
        Client.Until(() => CGameBase.s_pOPMgr!.NPCGetByID(enemy.Id, false) != null);
        Reach(isOwn ? Step.Asking : Step.Asked);
        if (isSpell)
            World.Magic.Effects.Apply(enemy, World.Realm.Skills[spark]!, new MagicRecord(spark, enemy.Id, _talk.Own.Id));
        else
            World.Fights.Strike(enemy, _talk.Own);
        Client.Within(2, () => Client.InfoLines.Contains(news), news);
        AssertAtRest();
        AssertWalks();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Money_that_the_party_finds_or_somebody_pays_leaves_a_trade_as_it_is(bool isFound)
    {
        var body = _talk.Own.Zone.Creatures.First();
        Assert.True(World.Parties.TryJoin(_talk.Own, _talk.Bob));
        Reach(Step.Offered);
        var (money, shown) = (_talk.Own.Character.Money, Me.m_InfoExt.iGold);
        Find(100);
        Client.Until(() => Me.m_InfoExt.iGold == shown + 50);

        // An offer that the server has not heard of yet is not taken out twice.
        List<Action> held = [];
        Client.Server.Door = (_, answer) => held.Add(answer);
        Client.Click("btn_gold");
        Client.Enter("20");
        Find(100);
        Client.Until(() => Me.m_InfoExt.iGold == shown + 100 - 20);
        Client.Server.Door = (_, answer) => answer();
        held.ForEach(answer => answer());
        Client.Until(() => World.Trades.SideOf(_talk.Own)?.Money == 170);
        Client.Click("btn_trade_my");
        BobSends(Trades.Message(EXCHANGE_DECIDE));
        _talk.UntilTold("The trade was completed.");
        AssertAtRest();
        Assert.Equal(money + 100 - 170, _talk.Own.Character.Money);

        void Find(ushort amount)
        {
            if (!isFound)
            {
                World.Bags.GiveMoney(_talk.Own, amount / 2u); // as for what he has lent
                return;
            }
            World.Loot.Drop(body, _talk.Bob, [(Bags.Money, amount)]);
            World.Loot.FetchLast(_talk.Bob);
        }
    }

    [Fact]
    public void What_comes_beside_the_offers_leaves_a_trade_alone_and_money_that_comes_as_it_is_cancelled_shows()
    {
        Reach(Step.Offered);
        Assert.True(World.Bags.Give(_talk.Own, Helmet) && World.Bags.Take(_talk.Own, Broth));
        Client.Until(() => Inventory.GetCountInInvByID(Helmet) == 1);
        Client.Wait(1);
        Assert.True(Trade.IsUnderWay && World.Trades.IsTrading(_talk.Own));

        // The server pays before it reads the cancelling.
        List<Action> held = [];
        Client.Server.Door = (_, answer) => held.Add(answer);
        Client.Click("btn_close");
        var money = Me.m_InfoExt.iGold;
        World.Bags.GiveMoney(_talk.Own, 100);
        Client.Until(() => Me.m_InfoExt.iGold != money);
        Client.Server.Door = (_, answer) => answer();
        held.ForEach(answer => answer());
        Client.Within(2, () => Me.m_InfoExt.iGold == money + 100);
        AssertAtRest();
    }

    [Fact]
    public void Who_become_enemies_trade_no_more()
    {
        World.Clans.Found(_talk.Own, "Eelers");
        Client.Answer("The clan is founded.");
        World.Clans.Found(_talk.Bob, "Herons");
        Reach(Step.Offered);
        _talk.Own.Zone.IsBesieged = true;
        Client.Within(2, () => !Trade.IsUnderWay);
        AssertAtRest();
    }

    [Fact]
    public void What_loots_by_itself_waits_for_the_end_of_a_trade()
    {
        const short crab = 101;
        const int fairySlot = 7;
        Me.m_dwOfflineCospre[fairySlot] = CUIDroppedItemDlg.OFFLINE_FENWYRD_BASE;
        var body = World.Monsters.Spawn(_talk.Own.Zone, new CreaturePlace(crab, _talk.Own.Place.X + 2, _talk.Own.Place.Z));
        Client.Until(() => CGameBase.s_pOPMgr!.NPCGetByID(body.Id, false) != null);
        Reach(Step.Offered);
        World.Loot.Drop(body, _talk.Own, [(Helmet, 1)]);
        World.Loot.Fetch(_talk.Own); // as a pet does
        Client.Wait(3);
        Assert.NotNull(World.Trades.SideOf(_talk.Own));
        Client.Click("btn_trade_my");
        BobSends(Trades.Message(EXCHANGE_DECIDE));
        _talk.UntilTold("The trade was completed.");
        Client.Until(() => Inventory.GetCountInInvByID(Helmet) == 1);
        AssertAtRest();
    }

    [Fact]
    public void What_a_trade_brings_shows_whether_it_is_bound_and_the_bag_keeps_its_order_until_then()
    {
        _talk.Bob.Character.Items[ItemSlot.Bag + AxeCell] = World.Bags.Make(Staff) with { Flag = ItemFlag.Unbound };
        Reach(Step.Offered);

        // The question stood open when the trade began.
        CGameProcedure.MessageBoxPost("Rearrange the inventory?", "", Q7UIDef.MB_YESNO, GameDef.BEHAVIOR_MOBIL_DUZENLE25);
        Client.Answer("Rearrange the inventory?", "Btn_Yes");
        Client.Wait(1);
        Assert.Null(Inventory.BagSlot(AxeCell));
        Assert.Equal(Axe, Bags.At(_talk.Own.Character, AxeCell)?.Number);

        BobSends(Trades.Message(EXCHANGE_ADD).U8(AxeCell).U32(Staff).U32(1));
        Client.Click("btn_trade_my");
        BobSends(Trades.Message(EXCHANGE_DECIDE));
        _talk.UntilTold("The trade was completed.");
        Client.Until(() => Inventory.Bag.Any(item => item?.GetItemID() == Staff && item.byFlag25 == COffline2622Seal.FLAG_NOT_BOUND));
    }

    [Theory]
    [InlineData(true, "The bag of Bob has no room for Crab Claw.")]
    [InlineData(false, "The purse of Bob has no room for that much.")]
    public void A_full_bag_or_purse_undoes_the_whole_trade(bool isBag, string why)
    {
        while (isBag && World.Bags.Add(_talk.Bob, Earring, 1) != null)
        {
        }
        if (!isBag)
            _talk.Bob.Character.Money = Bags.MostMoney;
        var before = Holdings();
        Reach(Step.Confirmed);
        BobSends(Trades.Message(EXCHANGE_DECIDE));
        _talk.UntilTold("The trade failed.");
        Client.Until(() => Client.ChatLines.Any(line => line.Contains(why, StringComparison.Ordinal)));
        AssertAtRest();
        Assert.Equal(before, Holdings());
        AssertWalks();
    }

    // A file that cannot be written leaves the folder as a kill before that write would.
    [Theory]
    [InlineData("journal.json", false)]
    [InlineData("account-merel.json", true)]
    [InlineData("account-bob.json", true)]
    public void A_server_that_is_killed_at_any_write_has_the_trade_whole_or_not_at_all(string file, bool isKept)
    {
        Client.AllowError("could not be written");
        World.Players.SaveAll();
        var before = Holdings();
        Reach(Step.Confirmed);
        var obstacle = Directory.CreateDirectory(Path.Combine(Client.Server.Data, file + ".tmp"));
        BobSends(Trades.Message(EXCHANGE_DECIDE));
        _talk.UntilTold("The trade was completed.");
        World.Bags.GiveMoney(_talk.Bob, 1); // a later save must neither pass the trade nor be undone by it
        Client.Server.Poll();
        obstacle.Delete();

        var started = Client.Server.KeptAccounts;
        Assert.Equal(isKept ? Holdings() : before, Holdings(started.Find(WholeClient.Account)!.Characters[0]!, started.Find("bob")!.Characters[0]!));
        Assert.False(File.Exists(Path.Combine(Client.Server.Data, "journal.json")));
    }

    [Fact]
    public void Answers_out_of_turn_double_nothing()
    {
        var money = Me.m_InfoExt.iGold;
        Reach(Step.Offered);
        Client.Hear(Trades.Message(EXCHANGE_AGREE).U16(1));
        Client.Hear(Trades.Message(EXCHANGE_ADD).U8(0));
        Assert.Equal((5, money - 150), (Window.m_pPerTradeMy[1]!.iCount, Me.m_InfoExt.iGold));

        // The player's cancelling crosses the result.
        Client.Click("btn_trade_my");
        _talk.OtherGets(WIZ_EXCHANGE, EXCHANGE_OTHER_DECIDE);
        BobSends(Trades.Message(EXCHANGE_DECIDE));
        _talk.OtherGets(WIZ_EXCHANGE, EXCHANGE_DONE);
        Trade.Abandon();
        _talk.UntilTold("The trade was completed.");
        AssertAtRest();
        Assert.Equal(0, Bags.CountOf(_talk.Own.Character, Axe));
    }

    [Fact]
    public void A_resident_asks_offers_and_confirms()
    {
        var resident = _talk.VisitorNamed("GarrowKiln");
        World.Travel.Send(resident, resident.Zone, _talk.Own.Place);
        Client.Say("+trade");
        Client.Until(() => Client.Message != null);
        Client.Picture("trade/asked");
        Client.Answer("Tilda, do you want to trade with", "Btn_Yes");
        Client.Until(() => Window.m_pPerTradeOther[0] != null);
        var gift = Window.m_pPerTradeOther[0]!.GetItemID();
        var owned = Bags.CountOf(_talk.Own.Character, gift);
        Client.Click("btn_trade_my");
        _talk.UntilTold("The trade was completed.");
        AssertAtRest();
        Assert.Equal(owned + 1, Bags.CountOf(_talk.Own.Character, gift));
    }

    private static string Holdings(params Character[] characters) =>
        string.Join('\n', characters.Select(character => $"{character.Money} {string.Join(' ', character.Items)}"));

    private string Holdings() => Holdings(_talk.Own.Character, _talk.Bob.Character);

    private void DieAndRise(Visitor victim, Visitor killer)
    {
        World.Fights.Damage(killer, victim, victim.Health);
        Client.Until(() => Trade.m_ePerTradeState == PER_TRADE_STATE_NONE && Me.IsDead() == (victim == _talk.Own));
        World.Vitals.Revive(victim);
        Client.Until(() => !Me.IsDead());
    }

    private void Travel(Visitor player, Zone zone, Spot place)
    {
        var changesZone = player.Zone != zone;
        World.Travel.Send(player, zone, place);
        if (changesZone && player == _talk.Bob)
        {
            BobSends(PacketWriter.Of(WIZ_ZONE_CHANGE).U8(ZONE_CHANGE_LOADING));
            BobSends(PacketWriter.Of(WIZ_ZONE_CHANGE).U8(ZONE_CHANGE_LOADED));
        }
        Client.Until(() => player.Stage == Stage.Playing);
        Client.UntilInWorld();
        Client.Wait(1);
    }

    private void LoseConnectionAndReturn(Visitor player)
    {
        if (player == _talk.Bob)
        {
            _talk.Other.Dispose();
            Client.Until(() => player.Stage == Stage.Stranger && Trade.m_ePerTradeState == PER_TRADE_STATE_NONE);
            _talk.Other.Enter("bob", Talk.OtherName);
            Client.Until(() => World.Players.Named(Talk.OtherName) != null);
            return;
        }
        World.Players.Kick(player.Account);
        Client.Wait(1);
        Client.Restart();
        Client.EnterWorld();
    }

    private void BobSends(PacketWriter message) => _talk.Other.Send(message);

    private void BeginTrade()
    {
        Reach(Step.Asking);
        BobSends(Trades.Message(EXCHANGE_AGREE).U8(1));
        Client.Until(() => Window.m_bVisible);
        Client.Wait(1);
    }

    private void ConfirmBeforeTheAnswer()
    {
        Client.IsServerSilent = true;
        Client.Click(Inventory.BagCell(AxeCell)!, WholeClient.RightButton);
        Client.Click("btn_trade_my");
    }

    private (long Money, int Items, bool HasConfirmed) OffersOnceAnswered()
    {
        Client.IsServerSilent = false;
        Client.Until(() => !CQ7UIBase.MustWait);
        Client.Wait(1);
        var offers = World.Trades.SideOf(_talk.Own)!;
        return (offers.Money, offers.Items.Count, offers.HasConfirmed);
    }

    private void Reach(Step step)
    {
        if (step == Step.Asked)
        {
            BobSends(Trades.Message(EXCHANGE_REQ).U16(_talk.Own.Id));
            Client.Until(() => Client.Message != null);
            return;
        }
        _talk.Main.MiniMenuCommand25("Bob", UICmdListDef.CMD_TRADE);
        Client.Until(() => World.Trades.SideOf(_talk.Bob) != null);
        if (step == Step.Asking)
            return;
        BobSends(Trades.Message(EXCHANGE_AGREE).U8(1));
        Client.Until(() => Window.m_bVisible);
        Client.Wait(0.6f); // what has just come takes no press yet
        Drag(AxeCell);
        Answered();
        Drag(ClawCell);
        Client.Enter("4");
        Answered();
        Client.Click(Inventory.BagCell(ClawCell + 1)!, WholeClient.RightButton); // nobody asks how many of one
        Answered();
        Client.Click("btn_gold");
        Client.Enter("150");
        Answered();
        Assert.Equal((150, 3), (World.Trades.SideOf(_talk.Own)!.Money, World.Trades.SideOf(_talk.Own)!.Items.Count));

        if (step == Step.Counting)
            Drag(ClawCell);
        else if (step != Step.Offered)
            Client.Click(step == Step.TypingMoney ? "btn_gold" : "btn_trade_my");

        void Drag(int cell) => Client.Drag(Inventory.BagCell(cell)!, Window.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_PER_TRADE_MY, 5)!);

        void Answered() => Client.Until(() => !CQ7UIBase.s_bWaitFromServer);
    }

    private void AssertAtRest()
    {
        Client.Until(() => Trade.m_ePerTradeState == PER_TRADE_STATE_NONE && World.Trades.SideOf(_talk.Own) == null && !Inventory.IsUnsettled);
        var character = _talk.Own.Character;
        Client.Until(() => character.Money == Me.m_InfoExt.iGold);
        Assert.Equal(
            Enumerable.Range(0, Bags.Slots).Select(slot => Bags.At(character, slot)),
            Inventory.m_pMyInvWnd.Select(item => item == null ? null : new Item(item.GetItemID(), (ushort)item.iCount, (short)item.iDurability)));
        Assert.Empty(Window.m_Children.OfType<CQ7UIIcon>());
        Assert.False(Window.m_bVisible || Trade.m_pUITradeEditDlg!.m_bVisible || CQ7UIWndBase.s_pCountableItemEdit!.m_bVisible
            || Client.Message != null);
    }

    private void AssertWalks()
    {
        var from = Me.Position();
        Client.Wait(3); // one who has risen needs a moment
        Client.Hold(Key.W);
        Client.Wait(1);
        Client.LetGo(Key.W);
        Assert.True(Me.Distance(from) > 0.5f, "The character does not move.");
    }
}
