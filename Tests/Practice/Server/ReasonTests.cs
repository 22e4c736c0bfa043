using Velquor.Practice.Server;
using static Velquor.Practice.Server.NpcRole;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>Where the client has no text for a refusal, or one for many reasons, the player reads the reason in the chat.</summary>
public sealed class ReasonTests : RequestTest
{
    private const string TooFar = "You are too far away to be heard.", Sealed = "it is sealed.", Bound = "it is bound to you.", Lent = "it is yours only for a time.";
    private const uint Box = 379215000, Piece = 810952000, Crab = 610001000, Collar = 389601000;

    [Fact]
    public void Whoever_has_left_an_NPC_whose_window_is_open_reads_that_he_is_too_far_away()
    {
        Own.Level = Growth.HighestLevel;
        World.Clans.Found(Hero, "Eelers").Flag = Clan.FirstCapeFlag;
        AllTell(
            new("a price", TooFar, () => SendFrom(NpcRole.ClassMaster, PacketWriter.Of(WIZ_CLASS_CHANGE).U8(CLASS_RESET_COST_REQ).U8(1))),
            new("skill points", TooFar, () => SendFrom(NpcRole.ClassMaster, PacketWriter.Of(WIZ_CLASS_CHANGE).U8(CLASS_RESET_SKILL_REQ))),
            new("stat points", TooFar, () => SendFrom(NpcRole.ClassMaster, PacketWriter.Of(WIZ_CLASS_CHANGE).U8(CLASS_RESET_STAT_REQ))),
            new("a rebirth", TooFar, () => SendFrom(NpcRole.ClassMaster, PacketWriter.Of(WIZ_CLASS_CHANGE).U8(CLASS_REBIRTH).U8(2).Skip(4))),
            new("a name", TooFar, () => SendFrom(NpcRole.ClassMaster, NameChange.Of(NameChange.Character).Text16("Tilly"))),
            new("a loan", TooFar, () => SendFrom(Lender, PacketWriter.Of(WIZ_RENTAL).U8(Rentals.Family).U8(RENTAL_LEND).I16(1))),
            new("a cape", TooFar, () => SendFrom(Weaver, PacketWriter.Of(WIZ_CAPE).U8(0).I16(1).Skip(3))),
            new("a crest", TooFar, () => SendFrom(Weaver, ClanCode.Of(ClanCode.CrestPermission))),
            new("a quest", TooFar, () => SendFrom(Innkeeper, Quests.Message(12).U32(QuestSteps.Errand))));

        void SendFrom(NpcRole role, PacketWriter request)
        {
            Before(role);
            Hero.Place = default;
            Send(request);
        }
    }

    [Fact]
    public void Whoever_cannot_carry_a_prize_reads_what_is_in_the_way()
    {
        AllTell(
            new("a box for a full bag", "2 free places", () => OpenWith(1, Bags.Slots - 1)),
            new("a box for the weary", "You carry too much", () => OpenWith(9999, 1)),
            new("the generator for a full bag", "1 free place", () =>
            {
                Fill(Piece, 1, Bags.Slots - 1);
                Send(Forge.Answer(ITEM_KELVARET_EXCHANGE).U32(Before(Tinker).Id).U32(Piece).U8(0));
            }));

        void OpenWith(ushort count, int slots)
        {
            Fill(Box, count, slots);
            Send(Extension.Of(Extension.RightExchange).U8(Boxes.Give).U8(2).U32(Box).U32(0));
        }

        void Fill(uint first, ushort count, int slots)
        {
            Own.Items.Clear();
            Put(0, new(first));
            for (var slot = 1; slot <= slots; slot++)
                Put(slot, new(Axe, count));
            World.Sheet.Refresh(Hero);
        }
    }

    [Fact]
    public void Whose_class_has_one_race_is_not_sold_another()
    {
        const int Goods = 138000;
        Hero.Account.Nation = 1;
        (Own.Race, Own.Class, Own.Money) = (1, 101, 10_000);
        AllTell(new Vain("another race", "Your class has only one race", Buy));
        (Own.Race, Own.Class) = (2, 104);
        Buy();
        Assert.Equal(1, Bags.CountOf(Own, Appearances.RaceItem));

        void Buy() => Send(PacketWriter.Of(WIZ_ITEM_TRADE).U8(Shops.Buy).I32(Goods).U32(Before(Barber).Id).U8(1)
            .U32(Appearances.RaceItem).U8(9).U16(1).U8(0).U8(1));
    }

    [Fact]
    public void Whose_thing_is_bound_to_him_reads_that_wherever_it_would_go()
    {
        var life = new PetLife { Id = 1, Name = "Clicker" };
        Own.Items[WornSlot.Cloak] = World.Bags.Make(Crab) with { Pet = life };
        World.Pets.Summon(Hero);
        AllTell(
            new("a combination", Sealed, () => Send(Forge.Answer(Combinations.Request).U32(Before(Forgemaster).Id).U32(0).U8(0).U8(1).U8(Has(Claw, ItemFlag.Sealed, 3)).U8(0)
                .Bytes("379001000003"u8))),
            new("a division", Bound, () => Send(Forge.Answer(Divisions.Request).U32(Axe).U8(Has(Axe, ItemFlag.Bound)).U32(Before(Forgemaster).Id))),
            new("the bin", Sealed, () => Send(PacketWriter.Of(WIZ_ITEM_REMOVE).U8(2).U8(Has(Axe, ItemFlag.Sealed)).U32(Axe))),
            new("a pet", Bound, () => Send(Move(12, Collar, Has(Collar, ItemFlag.Bound)))),
            new("the pet keeper", Bound, () =>
            {
                Has(Crab, ItemFlag.Bound);
                Own.Items[ItemSlot.Bag] = Own.Items[ItemSlot.Bag] with { Pet = new PetLife { Id = 2, Name = "Snap" } };
                Send(Forge.Answer(Hatchery.Change).U32(Before(PetKeeper).Id).U32(Crab).U8(0).Skip(3 * 5));
            }),
            new("an egg", Sealed, () => Send(Forge.Answer(Hatchery.Hatch).U32(Before(PetKeeper).Id).U32(CUIPetQuest25.EGG).U8(Has(CUIPetQuest25.EGG, ItemFlag.Sealed)).Text16("Snap"))),
            new("a stall", Lent, () =>
            {
                Own.Items[ItemSlot.Bag] = TimedItems.ForHours(World.Bags.Make(Axe), 1);
                Send(Stalls.Message(MERCHANT_OPEN), Stalls.Message(MERCHANT_ITEM_ADD).U32(Axe).U16(1).U32(70).U8(0).U8(0).Skip(2));
                World.Stalls.Close(Hero);
            }),
            new("a character of the other nation", "is of the other nation", () =>
            {
                var label = new RingLabel(World.Players.Accounts.FreeRingId(), "Ottmar", 1, 5, Race: 1);
                Hero.Account.Sealed[label.Id] = new Character { Name = label.Name, Race = label.Race, Class = 101, Face = 1, Hair = 0 };
                Own.Items[ItemSlot.Bag] = World.Bags.Make(CharacterSeals.Ring) with { Ring = label };
                Send(CharacterSeals.Answer(CharacterSeals.Release).U32(0).U8(0).U32(CharacterSeals.Ring).U8(2));
            }),
            new("what a pet has for the weary", "too heavy", () =>
            {
                life.Items[0] = World.Bags.Make(Collar);
                Put(0, new(Claw, 9999));
                World.Sheet.Refresh(Hero);
                Send(Move(13, Collar, 0, 5));
            }));

        byte Has(uint item, ItemFlag flag, ushort count = 1)
        {
            Own.Items[ItemSlot.Bag] = World.Bags.Make(item, count) with { Flag = flag };
            return 0;
        }

        static PacketWriter Move(byte direction, uint item, byte from, byte to = 0) => PacketWriter.Of(WIZ_ITEM_MOVE).U8(ItemMoves.Move).U8(direction).U32(item).U8(from).U8(to);
    }

    [Fact]
    public void Whoever_asks_somebody_in_vain_reads_why()
    {
        Visitor[] residents = [.. Hero.Zone.Players.Where(one => one.IsResident && one.Nation == Hero.Nation).OrderBy(one => World.Stalls.Keeps(one)).ThenBy(one => one.Clan != null)];
        var (friend, stranger, merchant) = (residents[0], residents[1], residents[^1]);
        World.Clans.Found(Hero, "Eelers");
        AllTell(
            new("a duel with a merchant", "keeps a stall", () => Send(Duel(merchant.Character.Name))),
            new("a duel with nobody", "Nobody here is called Nobody.", () => Send(Duel("Nobody"))),
            new("a second duel", "only one duel at a time", () => Send(Duel(friend.Character.Name), Duel(stranger.Character.Name))),
            new("an alliance with a player", "to the leader of another clan", () => Send(Alliance(friend))),
            new("an alliance with an ally", "Reeders has an alliance", () =>
            {
                World.Clans.Found(friend, "Reeders").Alliance = 99;
                Send(Alliance(friend));
            }),
            new("an alliance of another's", "Another clan leads", () =>
            {
                Hero.Clan!.Alliance = 99;
                Send(Alliance(friend));
            }),
            new("what a player drops", "Only monsters drop", () =>
            {
                Hero.TargetId = friend.Id;
                Send(Extension.Of(Extension.Drops).U8(1).U32(0));
            }),
            new("the drops of a monster that has gone", "This monster has gone", () =>
            {
                Hero.TargetId = uint.MaxValue;
                Send(Extension.Of(Extension.Drops).U8(1).U32(0));
            }),
            new("a duel after a fall", "before you have risen", () =>
            {
                World.Fights.Damage(Hero, Hero, Hero.Health);
                Send(Duel(friend.Character.Name));
            }));

        static PacketWriter Duel(string name) => Challenge.Of(Challenge.Ask).Text8(name);

        static PacketWriter Alliance(Visitor other) => ClanCode.Of(ClanCode.AllyCreate).U16((ushort)other.Id);
    }

    private void AllTell(params Vain[] attempts) => Assert.Multiple([.. attempts.Select(vain => (Action)(() =>
    {
        var read = ReadDuring(vain.Ask);
        Assert.True(read.Contains(vain.Reason, StringComparison.Ordinal), $"Whoever does not get {vain.Name} reads \"{read}\".");
    }))]);

    /// <summary>Something that a player asks for and does not get.</summary>
    private sealed record Vain(string Name, string Reason, Action Ask);
}
