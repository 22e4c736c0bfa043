/*
 * Puts the hero into a state where a deal is only just possible, sends the request and compares
 * what the server keeps before and after. The large test lists its deals as data, and Check runs
 * each of them: first with one thing lacking at a time, then with exactly enough, while
 * KilledDuring gathers the states that a killed server would leave. The smaller tests follow
 * clans, chests, lottery prizes, trades and bought-back pieces through full bags, full mail boxes
 * and restarts. Hero, Own and World are shared by the deals of a test, so Check sets bag, money
 * and level anew for each.
 */
using Velquor.Practice.Server;
using static Velquor.Practice.Server.NpcRole;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>
/// What players pay for and are given at the practice server. One Crell, one piece, one slot or a tenth of a pound too little, and all stays as it
/// was; with just enough they get all of it.
/// </summary>
public sealed class DealTests : RequestTest
{
    private const uint Knife = 110001000, Ballast = ItemSeals.ReleaseItem; // stacks, weighs one, and no deal has it
    private const int LastSlot = Bags.Slots - 1;

    [Fact]
    public void Just_enough_is_enough_and_less_of_anything_changes_nothing()
    {
        var shelf = World.NpcTalk.PlanOf(Before(Smith))!.Goods;
        // From here to the list of deals, everything is laid out that a deal will fetch later.
        // Numbers and amounts have to agree with the requests below: letter 900 with 70 Crells and
        // an axe, for example, is what the deal "a letter" asks for and expects.
        Own.Letters.Add(new Letter("Osric", "Yours", "It lay here.", World.Date) { Id = 900, Item = World.Bags.Make(Axe), Money = 70 });
        Own.Deliveries[5] = World.Bags.Make(Axe);
        Own.Quests[QuestSteps.Errand] = new QuestProgress { Stage = QuestStage.Finished };
        Own.Quests[QuestSteps.Stockings] = new QuestProgress { Stage = QuestStage.Complete, Kills = [5, 0, 0, 0] };
        Own.Deeds.Achievements[621] = new AchievementProgress { State = AchieveState.RewardWaits };
        // The progress has to carry today's date by the world's clock to count as today's hunt.
        foreach (var hunt in (int[])[0, 1])
            Own.DailyHunts[hunt] = new DailyHunt.Progress { Day = DateOnly.FromDateTime(World.LocalTime), Kills = 8 };
        Hero.Account.Warehouse.Items[30] = World.Bags.Make(Axe);
        World.BuyBack.Keep(Own, World.Bags.Make(Knife), 70);
        // Takes chance out of the upgrade and whatever else asks the forge, so that a deal with
        // enough of everything has to succeed.
        World.Forge.Wins = _ => true;
        // The castle goes to the hero's new clan and the crown to the hero, for the taxes and the
        // tribute below.
        World.Sieges.GiveCastle(World.Clans.Found(Hero, "Eelers"));
        World.Kingdoms.Of(Hero).Crown(Own);
        Own.Puppet = new PuppetStall { Income = 70 };

        // Each request runs several times: once for each thing that is lacking, then for good, and
        // for free deals once more. So the lambdas walk up to the NPC themselves and rely on
        // nothing that an earlier call has left.
        Deal[] deals =
        [
            // What somebody sells
            new("a cart of two", () => Send(PacketWriter.Of(WIZ_ITEM_TRADE).U8(Shops.Buy).I32(shelf).U32(Before(Smith).Id).U8(2)
                .U32(Knife).U8(LastSlot - 1).U16(1).U8(0).U8(0).U32(Sword).U8(LastSlot).U16(1).U8(0).U8(1)))
            {
                Price = PriceOf(Knife) + PriceOf(Sword), Brings = [new(Knife), new(Sword)],
            },
            new("what was sold", () => SendBefore(Smith, PacketWriter.Of(WIZ_ITEM_TRADE).U8(BuyBack.Family).U8(2).U8(0).U32(Knife).U16(0)))
            {
                Price = 70, Brings = [new(Knife)],
            },
            new("the paper for a rebirth", () => Choose(NpcRole.ClassMaster, 3102, 3103))
            {
                Price = 20_000, Brings = [new(Rebirth.Scroll)], Level = Growth.HighestLevel, // who is far from it is sold none
            },
            new("a rented knife", () => SendBefore(Lender, PacketWriter.Of(WIZ_RENTAL).U8(Rentals.Family).U8(RENTAL_REPORT),
                PacketWriter.Of(WIZ_RENTAL).U8(Rentals.Family).U8(RENTAL_LEND).I16(1)))
            {
                Price = 30, Brings = [new(Knife + 1)],
            },
            new("two hats of the store", () => Send(Extension.Of(Extension.Store).U8(PowerUpStore.Buy).U32(401).U8(2)))
            {
                Price = 1800, InTc = true, Brings = [new(Hat), new(Hat)],
            },
            new("three of a stall", () => BuyClaws(3)) { Price = 21, Brings = [new(Claw, 3)] },

            // What somebody makes
            new("a recipe", () => SendBefore(13001, Extension.OfMobile(4, 2).U8(2).U8(0).U8(1), Extension.OfMobile(4, 3).U16(1)))
            {
                Price = 50, Uses = [new(Broth, 2), new(Claw)], Brings = [new(389161000)],
            },
            new("a combination", () => Send(Forge.Answer(Combinations.Request).U32(Before(Forgemaster).Id).U32(0).U8(0).U8(1).U8(0).U8(0).Bytes("379001000003"u8)))
            {
                Uses = [new(Claw, 3)], Brings = [new(Forge.Scrap)],
            },
            new("a box of two", () => Send(Extension.Of(Extension.RightExchange).U8(Boxes.Give).U8(2).U32(379215000).U32(0)))
            {
                Uses = [new(379215000)], Brings = [new(Wings), new(Hat)],
            },

            // What waits for the player
            new("a letter", () => Send(PacketWriter.Of(WIZ_SHOPPING_MALL).U8(Post.Family).U8(4).U32(900))) { Earns = 70, Brings = [new(Axe)] },
            new("the system inventory", () => Send(Extension.OfMobile(SystemInventory.Feature, SystemInventory.TakeOut).U8(5))) { Brings = [new(Axe)] },
            new("the warehouse", () => Send(PacketWriter.Of(WIZ_WAREHOUSE).U8(WAREHOUSE_OUTPUT).U32(Before(Innkeeper).Id).U32(Axe).U8(1).U8(6).U8(LastSlot).U32(1)))
            {
                Brings = [new(Axe)],
            },
            new("a quest", () => SendBefore(QuestSteps.Nan, Quests.Message(4).U32(QuestSteps.Stockings))) { Brings = [new(389199000)] },
            new("an achievement", () => Send(AchieveCode.Of(AchieveCode.Reward).U16(621))) { Brings = [new(Broth, 10)] },
            new("a reward for coming", () => Send(Extension.Of(Extension.Attendance).U8(1).U32(Broth))) { Brings = [new(Broth)] },
            new("a daily hunt", () => Send(Extension.Of(Extension.DailyQuests).U8(1).U8(0))) { Earns = 150, Brings = [new(Broth, 5)] },
            new("the gift of a level", () => Send(Extension.OfMobile(2, 2).U8(5))) { Earns = 500, Brings = [new(389161000, 10), new(389165000, 5)] },
            new("the taxes of a castle", () => Send(SiegeCode.Of(SiegeCode.Taxes, SiegeCode.Levy).I16(0))) { Earns = 30_000 },
            new("a king's tribute", () => Send(KingCode.Of(KingCode.Tax, KingCode.CollectTribute))) { Earns = 50_000 },
            new("the income of a puppet", () => Send(Extension.OfMobile(CUIMobilKukla25.SYS_KUKLA79, 4))) { Earns = 70 },

            // What somebody does
            new("an upgrade", () => Send(Forge.Answer(ITEM_UPGRADE_PROCESS).U8(1).U32(Before(Forgemaster).Id).U32(Sword + 1).U8(0).U32(Upgrades.Scroll).U8(1).Skip(8 * 5)))
            {
                Price = 200, Uses = [new(Sword + 1), new(Upgrades.Scroll)],
            },
            new("a seal", () => Send(Forge.Answer(ItemSeals.Request).U8(1).U32(0).U32(Axe).U8(0).Text16(World.Realm.Info.SealCode)))
            {
                Price = ItemSeals.Fee, Uses = [new(Axe)],
            },
            new("postage", () => Send(PacketWriter.Of(WIZ_SHOPPING_MALL).U8(Post.Family).U8(6).Text8("Osric").Text8("Eels").U8(1).Text8("Come."))) { Price = 1000 },
            new("a ticket", () => Send(Extension.Of(Extension.Lottery).U8(3))) { Price = 300 },
        ];
        // Runs the remaining deals even when one fails, and reports the failures together.
        Assert.Multiple([.. deals.Select(deal => (Action)(() => Check(deal)))]);
    }

    [Fact]
    public void A_clan_has_what_its_member_has_given_also_when_the_server_is_killed()
    {
        var clan = World.Clans.Found(Hero, "Eelers");
        Own.Money = 100;
        var host = Before(Innkeeper).Id;
        // Pays 70 in and takes it out again: player and clan have 30 and 70 after the first move,
        // 100 and 0 after the second.
        foreach (var (move, kept) in new[] { (WAREHOUSE_INPUT, 70u), (WAREHOUSE_OUTPUT, 0u) })
        {
            // Exactly two states, the one before and the one after. A third would mean that the
            // money could be lost or doubled between player and clan.
            Assert.Equal(2, KilledDuring(() => Send(PacketWriter.Of(WIZ_PVORL_CLAN).U8(move).U16((ushort)host).U32(Bags.Money).U8(0).U8(0).U8(0).U32(70))).Length);
            Assert.Equal((100 - kept, kept), (Own.Money, clan.Bank.Money));
        }
    }

    [Fact]
    public void Clan_and_player_know_of_his_application_also_when_the_server_is_killed()
    {
        // Needs a clan of the hero's own nation that advertises on the board.
        var clan = World.Clans.Store.All.First(clan => clan.Nation == Hero.Nation && clan.Ad != null);
        foreach (var request in (PacketWriter[])[ClanBoard.Message(ClanBoard.Apply).I16(clan.Id), ClanBoard.Message(ClanBoard.Withdraw)])
            Assert.Equal(2, KilledDuring(() => Send(request)).Length);
    }

    [Fact]
    public void Nobody_lives_on_buying_and_selling_back()
    {
        World.Premiums.Give(Hero, 5, 1); // for which shops pay most
        // The average worth of the prizes, weighted by their chances, must not be above the price
        // of the piece that is put in. With chances of 1 and 3 for prizes worth 800 and 0, it
        // would be 800 / 4 = 200.
        foreach (var (piece, prizes) in CraftingPlan.Of(World.Realm).Pieces)
            Assert.InRange(prizes.Sum(prize => prize.Chance * Worth(prize)) / prizes.Sum(prize => prize.Chance), 0, World.Realm.Items[piece].Price);
        // What the starting Tc of a new account buys of any one product may bring at most 15,000
        // in the shops. Products sold for Tl are left out.
        Assert.InRange(World.Store.Plan.Products.Where(product => !product.Tl)
            .Max(product => World.Store.Plan.NewAccountTc / product.Price * Worth(new Prize(product.Item, product.Units))), 0, 15_000);

        long Worth(Prize prize) => World.Shops.Worth(Hero, prize.Item) * prize.Count;
    }

    [Fact]
    public void The_chest_of_an_event_finds_room_somewhere()
    {
        // Closes one refuge after the other: first the bag, then the system inventory, then the
        // mail box. After each step the next chest has to turn up one place further on.
        for (var slot = 0; slot < Bags.Slots; slot++)
            Put(slot, new Prize(Axe));
        EventPay.Give(World, Hero, "border", hasWon: true);
        Assert.Equal(EventPay.VictorsChest, Own.Deliveries[0].Number);
        // The loop ends when PutAside returns false, that is when the system inventory is full.
        while (SystemInventory.PutAside(Own, World.Bags.Make(Axe)))
        {
        }
        EventPay.Give(World, Hero, "border", hasWon: true);
        Assert.Equal(EventPay.VictorsChest, Assert.Single(Own.Letters).Item?.Number);

        // Nowhere: it comes when a letter is read, also after a restart.
        while (World.Post.Deliver(Hero.Account, Own, new Letter("Osric", "Eels", "Come.", World.Date)))
        {
        }
        EventPay.Give(World, Hero, "border", hasWon: true);
        // Still the one chest from before; the new one is held back and not yet a letter in the
        // box.
        Assert.Single(Chests());
        World.Players.SaveAll();
        Assert.Single(Server.KeptAccounts.Find("Ada")!.Characters[0]!.HeldLetters);
        // Reading any letter lets the held one in, which makes two chests in the box and none
        // waiting.
        Send(PacketWriter.Of(WIZ_SHOPPING_MALL).U8(Post.Family).U8(5).U32(Own.Letters[0].Id));
        Assert.Equal(2, Chests().Count());
        Assert.Empty(Own.HeldLetters);

        IEnumerable<Letter> Chests() => Own.Letters.Where(letter => letter.Item?.Number == EventPay.VictorsChest);
    }

    [Fact]
    public void A_prize_of_the_lottery_waits_for_a_full_mail_box()
    {
        while (World.Post.Deliver(Hero.Account, Own, new Letter("Osric", "Eels", "Come.", World.Date)))
        {
        }
        Own.LotteryTickets = 10_000; // nearly certain
        World.Lottery.Draw();
        Assert.NotNull(Assert.Single(Own.HeldLetters).Item);
        // The draw uses the tickets up, also when the prize has to wait.
        Assert.Equal(0, Own.LotteryTickets);
    }

    [Fact]
    public void Who_is_only_asked_to_trade_goes_on_with_what_he_does()
    {
        Own.Money = 21;
        Own.Puppet = new PuppetStall { Income = 70 };
        // Takes the last fitting resident, because BuyClaws takes the first one.
        var partner = Hero.Zone.Players.Last(one => one.IsResident && one.Nation == Hero.Nation && World.Stalls.Of(one) == null);
        Hero.Place = partner.Place;
        World.Trades.TakeRequest(partner, Packet.Wrap(BitConverter.GetBytes(Hero.Id), 0, sizeof(ushort)));
        Send(Extension.OfMobile(CUIMobilKukla25.SYS_KUKLA79, 4));
        BuyClaws(3);
        // 21 + 70 from the puppet - 3 * 7 for the claws = 70, and the request to trade still
        // stands.
        Assert.Equal((70u, 3, partner), (Own.Money, Bags.CountOf(Own, Claw), World.Trades.SideOf(Hero)?.Other.Player));

        // Nobody trades who keeps a stall.
        Send(Stalls.Message(MERCHANT_OPEN), Stalls.Message(MERCHANT_ITEM_ADD).U32(Claw).U16(1).U32(7).U8(LastSlot).Skip(3), Stalls.Message(MERCHANT_INSERT).Text16("Claws"));
        Assert.Equal((true, null), (World.Stalls.Keeps(Hero), World.Trades.SideOf(Hero)));
    }

    [Fact]
    public void The_tickets_of_a_short_game_are_drawn_with_its_end()
    {
        Own.LotteryTickets = 10_000; // nearly certain
        // Stopping has to draw the lottery before it saves, so the test looks at the stored
        // account and not at the hero in memory.
        Server.Stop();
        var kept = Server.KeptAccounts.Find("Ada")!.Characters[0]!;
        Assert.Equal(0, kept.LotteryTickets);
        Assert.NotNull(Assert.Single(kept.Letters).Item);
    }

    [Fact]
    public void Each_piece_that_was_sold_comes_back_at_its_own_price()
    {
        // The pieces are all axes, so only the price tells them apart.
        Sell(10, 20, 30);
        World.Players.SaveAll();
        Assert.Equal(3, Server.KeptAccounts.Find("Ada")!.Characters[0]!.Sold.Count); // also after a restart
        // Takes one from the middle and sells another before the rest come back, so that an index
        // remembered from an older list would hit the wrong piece.
        TakeBack(20);
        Sell(40);
        foreach (var price in (uint[])[30, 10, 40])
            TakeBack(price);

        void Sell(params uint[] prices) => Array.ForEach(prices, price => World.BuyBack.Keep(Own, World.Bags.Make(Axe), price));

        void TakeBack(uint price)
        {
            const byte buy = 2, refresh = 4;
            const int head = 6, row = 13;
            Own.Items.Clear();
            Own.Money = 100;
            Before(Smith);
            var list = Ask(PacketWriter.Of(WIZ_ITEM_TRADE).U8(BuyBack.Family).U8(refresh));
            // The number of rows stands at byte 4, and the rows of 13 bytes begin at byte 6. The
            // third one starts at 6 + 2 * 13 = 32, with its price at 36 and, in its last byte at
            // 44, the index to buy it by.
            var place = Enumerable.Range(0, BitConverter.ToUInt16(list, 4)).Select(index => head + index * row).First(at => BitConverter.ToUInt32(list, at + 4) == price);
            Send(PacketWriter.Of(WIZ_ITEM_TRADE).U8(BuyBack.Family).U8(buy).U8(list[place + row - 1]).U32(Axe).U16(0));
            // Price 20 has to leave 80 of the 100. The price stands on both sides only to show up
            // in a failure.
            Assert.Equal((price, 100 - price), (price, Own.Money));
        }
    }

    private uint PriceOf(uint item) => (uint)World.Realm.Items[item].Price;

    private int WeightOf(Prize one) => World.Realm.Items[one.Item].Weight * one.Count;

    /// <summary>
    /// Fills the bag with the used pieces first and ballast after them, and leaves one empty slot
    /// for each entry of Brings. Uses must be shorter than the filled part, because its last slot
    /// has to hold ballast for the weight.
    /// </summary>
    private void Check(Deal deal)
    {
        Own.Level = deal.Level;
        var free = Bags.Slots - deal.Brings.Length;
        Own.Items.Clear();
        for (var slot = 0; slot < free; slot++)
            Put(slot, deal.Uses.ElementAtOrDefault(slot) ?? new Prize(Ballast));
        World.Sheet.Refresh(Hero);
        // What the hero could still carry once the goods are there. As ballast weighs one, a stack
        // of 1 + spare brings him exactly to his limit.
        var spare = (int)Hero.Values.MaxWeight - (int)Hero.Values.Weight - deal.Brings.Sum(WeightOf);
        Put(free - 1, new Prize(Ballast, (ushort)(1 + spare)));
        Pay(deal.Price);

        if (deal.Price > 0)
            Refuses("a Crell", () => Pay(deal.Price - 1));
        // Each used piece in turn is one short in its own slot; a single one goes down to a count
        // of 0.
        foreach (var (slot, used) in deal.Uses.Index())
            Refuses("a piece", () => Put(slot, used with { Count = (ushort)(used.Count - 1) }));
        // Used pieces earn no credit: with one unit of weight too much or one slot too few, the
        // deal must be refused even if it would free some of both.
        if (deal.Brings.Length > 0)
        {
            Refuses("strength", () => Put(free - 1, new Prize(Ballast, (ushort)(2 + spare))));
            // One unit moves from the stack into the next slot, so the weight stays the same and
            // only the slot is lacking.
            Refuses("a slot", () =>
            {
                Put(free - 1, new Prize(Ballast, (ushort)spare));
                Put(free, new Prize(Ballast));
            });
        }
        var before = Kept();
        // The request that counts. At most two different states may be found, before and after;
        // the comparison with Kept then shows that the deal has really happened.
        var states = KilledDuring(deal.Ask);
        Assert.True(states.Length <= 2, $"{deal.Name} is half done when the server is killed:\n{string.Join('\n', states.ElementAtOrDefault(1)?.Split('\n').Except(states[0].Split('\n')) ?? [])}");
        Assert.False(before.SequenceEqual(Kept()), $"{deal.Name} is refused, though nothing is lacking");
        // The price was paid to the last Crell, so only Earns is left, or 0 Tc for a deal of the
        // store.
        Assert.Equal((deal.Name, deal.InTc ? 0 : deal.Earns), (deal.Name, deal.InTc ? World.Store.Of(Hero).Tc : Own.Money));
        // Equal entries are added up first: the two hats are expected as a count of 2.
        foreach (var brought in deal.Brings.GroupBy(one => one.Item))
            Assert.Equal((deal.Name, brought.Key, brought.Sum(one => one.Count)), (deal.Name, brought.Key, Bags.CountOf(Own, brought.Key)));

        // What costs nothing is there only once.
        if (deal is { Price: 0, Uses.Length: 0 })
        {
            Own.Items.Clear();
            World.Sheet.Refresh(Hero);
            before = Kept();
            deal.Ask();
            Assert.True(before.SequenceEqual(Kept()), $"{deal.Name} can be had twice");
        }

        // Takes one thing away, sends the request and expects the same kept state as before. The
        // first comparison state is read after take, so the lack itself does not count as a
        // change. Afterwards the bag and the money are as they were, ready for the next lack.
        void Refuses(string lack, Action take)
        {
            var items = Own.Items.ToArray();
            take();
            World.Sheet.Refresh(Hero);
            var before = Kept();
            deal.Ask();
            var after = Kept();
            Assert.True(before.SequenceEqual(after), $"{deal.Name}, short of {lack}, changes something:\n{string.Join('\n', before.Except(after).Concat(after.Except(before)))}");
            Own.Items.Clear();
            Array.ForEach(items, item => Own.Items.Add(item.Key, item.Value));
            World.Sheet.Refresh(Hero);
            Pay(deal.Price);
        }

        // Sets both currencies and leaves the other one at 0, so a deal that charges the wrong one
        // cannot succeed.
        void Pay(uint money)
        {
            Own.Money = deal.InTc ? 0 : money;
            World.Store.Of(Hero).Tc = deal.InTc ? money : 0;
        }
    }

    /// <summary>
    /// Opens a fresh stall with five claws at 7 each in place 4 and buys from it into LastSlot.
    /// Closing it at the end lets the next call find the same resident without a stall again, which
    /// matters because Check calls this several times.
    /// </summary>
    private void BuyClaws(ushort count)
    {
        var merchant = Hero.Zone.Players.First(one => one.IsResident && one.Nation == Hero.Nation && World.Stalls.Of(one) == null);
        Hero.Place = merchant.Place;
        merchant.Character.Items[ItemSlot.Bag] = World.Bags.Make(Claw, 9);
        World.Stalls.Open(merchant, "Claws", [(4, new Stall.Lot(World.Bags.Make(Claw, 5), 7, 0))]);
        Send(Stalls.Message(MERCHANT_ITEM_LIST).U32(merchant.Id), Stalls.Message(MERCHANT_ITEM_BUY).U32(Claw).U16(count).U8(4).U8(LastSlot));
        World.Stalls.Close(merchant);
    }

    /// <summary>Something to get at the server.</summary>
    private sealed record Deal(string Name, Action Ask)
    {
        public byte Level { get; init; } = 5;

        /// <summary>
        /// Exactly this much is in the purse when the deal must succeed, and one less when it must
        /// fail; 0 skips the test with one less.
        /// </summary>
        public uint Price { get; init; }

        /// <summary>Whether the price is in the power-up store's currency.</summary>
        public bool InTc { get; init; }

        /// <summary>The money that it gives.</summary>
        public uint Earns { get; init; }

        /// <summary>What lies for it in the first slots of the bag.</summary>
        public Prize[] Uses { get; init; } = [];

        /// <summary>
        /// One entry stands for one slot, whatever its count. Left empty, it also skips the tests
        /// for strength and room.
        /// </summary>
        public Prize[] Brings { get; init; } = [];
    }
}
