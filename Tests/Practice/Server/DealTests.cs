using System.Text.Json;
using Velquor.Practice.Server;
using static Velquor.Practice.Server.NpcRole;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>
/// What players pay for and are given at the practice server. One Crell, one piece, one slot or a tenth of a pound too little, and all stays as it
/// was; with just enough they get all of it.
/// </summary>
public sealed class DealTests : IDisposable
{
    private const uint Knife = 110001000, Ballast = ItemSeals.ReleaseItem; // stacks, weighs one, and no deal has it
    private const int LastSlot = Bags.Slots - 1, Dorvask = 1;

    private static readonly JsonSerializerOptions s_byLine = new() { WriteIndented = true };

    private readonly ServerHost _server = new(clock: new StoppedClock(), isLively: true);
    private readonly Player _player;
    private readonly Visitor _hero;
    private int _answered;
    private byte[] _menu = [];

    public DealTests()
    {
        _player = new Player(_server);
        _player.Prepare("Bob", "Osric");
        _player.Enter("Ada", "Tilda");
        _player.Until(() => World.Players.Named("Tilda") is { } tilda && tilda.Zone.Players.Contains(tilda));
        _hero = World.Players.Named("Tilda")!;
        _hero.Hears = packet => _menu = packet[0] == WIZ_SELECT_MSG ? packet : _menu;
        _server.Door = (_, answer) =>
        {
            answer();
            _answered++;
        };
    }

    private GameWorld World => _server.World;

    private Character Own => _hero.Character;

    public void Dispose()
    {
        _player.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Just_enough_is_enough_and_less_of_anything_changes_nothing()
    {
        var shelf = World.NpcTalk.PlanOf(Before(Smith))!.Goods;
        Own.Letters.Add(new Letter("Osric", "Yours", "It lay here.", World.Date) { Id = 900, Item = World.Bags.Make(Axe), Money = 70 });
        Own.Deliveries[5] = World.Bags.Make(Axe);
        Own.Quests[QuestSteps.Errand] = new QuestProgress { Stage = QuestStage.Finished };
        Own.Quests[QuestSteps.Stockings] = new QuestProgress { Stage = QuestStage.Complete, Kills = [5, 0, 0, 0] };
        Own.Deeds.Achievements[621] = new AchievementProgress { State = AchieveState.RewardWaits };
        foreach (var hunt in (int[])[0, 1])
            Own.DailyHunts[hunt] = new DailyHunt.Progress { Day = DateOnly.FromDateTime(World.LocalTime), Kills = 8 };
        Own.Level = 5;
        _hero.Account.Warehouse.Items[30] = World.Bags.Make(Axe);
        World.BuyBack.Keep(Own, World.Bags.Make(Knife), 70);
        World.Forge.Wins = _ => true;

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
            new("the paper for a rebirth", () => Choose(NpcRole.ClassMaster, 3102, 3103)) { Price = 20_000, Brings = [new(Rebirth.Scroll)] },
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
        Assert.Multiple([.. deals.Select(deal => (Action)(() => Check(deal)))]);
    }

    [Fact]
    public void The_chest_of_an_event_finds_room_somewhere()
    {
        for (var slot = 0; slot < Bags.Slots; slot++)
            Put(slot, new Prize(Axe));
        EventPay.Give(World, _hero, hasWon: true);
        Assert.Equal(EventPay.VictorsChest, Own.Deliveries[0].Number);
        while (SystemInventory.PutAside(Own, World.Bags.Make(Axe)))
        {
        }
        EventPay.Give(World, _hero, hasWon: true);
        Assert.Equal(EventPay.VictorsChest, Assert.Single(Own.Letters).Item?.Number);

        // Nowhere: it comes when a letter is read, also after a restart.
        while (World.Post.Deliver(_hero.Account, Own, new Letter("Osric", "Eels", "Come.", World.Date)))
        {
        }
        EventPay.Give(World, _hero, hasWon: true);
        Assert.Single(Chests());
        Assert.Single(new AccountStore(_server.Data).Find("Ada")!.Characters[0]!.HeldLetters);
        Send(PacketWriter.Of(WIZ_SHOPPING_MALL).U8(Post.Family).U8(5).U32(Own.Letters[0].Id));
        Assert.Equal(2, Chests().Count());
        Assert.Empty(Own.HeldLetters);

        IEnumerable<Letter> Chests() => Own.Letters.Where(letter => letter.Item?.Number == EventPay.VictorsChest);
    }

    private uint PriceOf(uint item) => (uint)World.Realm.Items[item].Price;

    private int WeightOf(Prize one) => World.Realm.Items[one.Item].Weight * one.Count;

    private void Check(Deal deal)
    {
        var free = Bags.Slots - deal.Brings.Length;
        Own.Items.Clear();
        for (var slot = 0; slot < free; slot++)
            Put(slot, deal.Uses.ElementAtOrDefault(slot) ?? new Prize(Ballast));
        World.Sheet.Refresh(_hero);
        var spare = (int)_hero.Values.MaxWeight - (int)_hero.Values.Weight - deal.Brings.Sum(WeightOf);
        Put(free - 1, new Prize(Ballast, (ushort)(1 + spare)));
        Pay(deal.Price);

        if (deal.Price > 0)
            Refuses("a Crell", () => Pay(deal.Price - 1));
        foreach (var (slot, used) in deal.Uses.Index())
            Refuses("a piece", () => Put(slot, used with { Count = (ushort)(used.Count - 1) }));
        if (deal.Brings.Length > 0)
        {
            Refuses("strength", () => Put(free - 1, new Prize(Ballast, (ushort)(2 + spare))));
            Refuses("a slot", () =>
            {
                Put(free - 1, new Prize(Ballast, (ushort)spare));
                Put(free, new Prize(Ballast));
            });
        }
        var before = Kept();
        deal.Ask();
        Assert.False(before.SequenceEqual(Kept()), $"{deal.Name} is refused, though nothing is lacking");
        Assert.Equal((deal.Name, deal.InTc ? 0 : deal.Earns), (deal.Name, deal.InTc ? World.Store.Of(_hero).Tc : Own.Money));
        foreach (var brought in deal.Brings.GroupBy(one => one.Item))
            Assert.Equal((deal.Name, brought.Key, brought.Sum(one => one.Count)), (deal.Name, brought.Key, Bags.CountOf(Own, brought.Key)));

        void Refuses(string lack, Action take)
        {
            var items = Own.Items.ToArray();
            take();
            World.Sheet.Refresh(_hero);
            var before = Kept();
            deal.Ask();
            var after = Kept();
            Assert.True(before.SequenceEqual(after), $"{deal.Name}, short of {lack}, changes something:\n{string.Join('\n', before.Except(after).Concat(after.Except(before)))}");
            Own.Items.Clear();
            Array.ForEach(items, item => Own.Items.Add(item.Key, item.Value));
            World.Sheet.Refresh(_hero);
            Pay(deal.Price);
        }

        void Pay(uint money)
        {
            Own.Money = deal.InTc ? 0 : money;
            World.Store.Of(_hero).Tc = deal.InTc ? money : 0;
        }
    }

    // All that the account has, but for the place where the player stands.
    private string[] Kept()
    {
        _hero.Place = default;
        return JsonSerializer.Serialize(_hero.Account, s_byLine).Split('\n');
    }

    private void Put(int slot, Prize one)
    {
        if (one.Count > 0)
            Own.Items[ItemSlot.Bag + slot] = World.Bags.Make(one.Item, one.Count);
        else
            Own.Items.Remove(ItemSlot.Bag + slot);
    }

    private void BuyClaws(ushort count)
    {
        var merchant = _hero.Zone.Players.First(one => one.IsResident && one.Nation == _hero.Nation && World.Stalls.Of(one) == null);
        _hero.Place = merchant.Place;
        merchant.Character.Items[ItemSlot.Bag] = World.Bags.Make(Claw, 9);
        World.Stalls.Open(merchant, "Claws", [(4, new Stall.Lot(World.Bags.Make(Claw, 5), 7, 0))]);
        Send(Stalls.Message(MERCHANT_ITEM_LIST).U32(merchant.Id), Stalls.Message(MERCHANT_ITEM_BUY).U32(Claw).U16(count).U8(4).U8(LastSlot));
        World.Stalls.Close(merchant);
    }

    /// <summary>Goes to an NPC and has spoken to it.</summary>
    private Creature Before(NpcRole role) => Before(_hero.Zone.Creatures.First(npc => World.NpcTalk.PlanOf(npc)?.Role == role && npc.Nation != Dorvask));

    private Creature Before(short prototype) => Before(_hero.Zone.Creatures.First(npc => npc.Origin.Prototype == prototype));

    private Creature Before(Creature npc)
    {
        _hero.Place = npc.Place;
        World.NpcTalk.Ask(_hero, npc, 0, []);
        return npc;
    }

    private void SendBefore(NpcRole role, params PacketWriter[] requests)
    {
        Before(role);
        Send(requests);
    }

    private void SendBefore(short prototype, params PacketWriter[] requests)
    {
        Before(prototype);
        Send(requests);
    }

    // Picks rows of the table "Quest_Menu".
    private void Choose(NpcRole role, params int[] texts)
    {
        const int head = 14;
        Send(PacketWriter.Of(WIZ_NPC_EVENT).U8(1).U32(Before(role).Id).U32(0));
        foreach (var text in texts)
        {
            var place = Enumerable.Range(0, 12).First(entry => BitConverter.ToInt32(_menu, head + 4 * entry) == text);
            Send(PacketWriter.Of(WIZ_SELECT_MSG).U8((byte)place).Bytes(_menu.AsSpan(head + 4 * 12)).U8(0));
        }
    }

    private void Send(params PacketWriter[] requests)
    {
        foreach (var request in requests)
        {
            var before = _answered;
            _player.Send(request);
            _player.Until(() => _answered > before);
        }
    }

    /// <summary>Something to get at the server.</summary>
    private sealed record Deal(string Name, Action Ask)
    {
        public uint Price { get; init; }

        /// <summary>Whether the price is in the power-up store's currency.</summary>
        public bool InTc { get; init; }

        /// <summary>The money that it gives.</summary>
        public uint Earns { get; init; }

        /// <summary>What lies for it in the first slots of the bag.</summary>
        public Prize[] Uses { get; init; } = [];

        public Prize[] Brings { get; init; } = [];
    }
}
