/*
 * Sends the requests by which a pet's item can leave its owner, first with a thing inside the pet
 * and then without. The first attempt must leave the item where it is and tell the owner why, and
 * the second must succeed, which shows that the load was the only obstacle. The other test turns
 * this round: a thing that is offered in the owner's stall cannot be handed to the pet until the
 * stall is closed.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

/// <summary>Nobody sees what a pet carries, so it must not go with the pet to somebody else or into the bin.</summary>
public sealed class LadenPetTests : RequestTest
{
    /// <summary>
    /// Crab is the item that holds the pet, and Collar is a thing that the pet carries.
    /// </summary>
    private const uint Crab = 610001000, Collar = 389601000;

    [Fact]
    public void A_pet_is_given_away_only_when_it_carries_nothing_and_its_owner_reads_why()
    {
        // The partner for the trade is of the hero's nation and keeps no stall.
        var other = Hero.Zone.Players.First(one => one.IsResident && one.Nation == Hero.Nation && World.Stalls.Of(one) == null);
        var (merchant, innkeeper) = (Before(NpcRole.Merchant), Hero.Zone.Creatures.First(npc => World.NpcTalk.PlanOf(npc)?.Role == NpcRole.Innkeeper));
        // The way into the clan's bank needs a clan, so it is founded before the ways are tried.
        World.Clans.Found(Hero, "Eelers");
        (string Name, Action Give, Func<bool> IsGiven)[] ways =
        [
            ("the bin", () => Send(PacketWriter.Of(WIZ_ITEM_REMOVE).U8(2).U8(0).U32(Crab)), IsGone),
            ("a shop", () =>
            {
                // The hero is put beside the one he deals with, here and in the ways below, so
                // that distance is no reason for a refusal.
                Hero.Place = merchant.Place;
                Send(PacketWriter.Of(WIZ_ITEM_TRADE).U8(Shops.Sell).I32(World.NpcTalk.PlanOf(merchant)!.Goods).U32(merchant.Id).U8(1).U32(Crab).U8(0).U16(1));
            }, IsGone),
            ("the clan's bank", () =>
            {
                Hero.Place = innkeeper.Place;
                Send(PacketWriter.Of(WIZ_PVORL_CLAN).U8(WAREHOUSE_INPUT).U16((ushort)innkeeper.Id).U32(Crab).U8(0).U8(0).U8(0).U32(1));
            }, IsGone),
            ("a trade", () =>
            {
                Hero.Place = other.Place;
                // Each way is tried twice, so the trade of the refused attempt is ended before the
                // next one is asked for.
                World.Trades.Cancel(Hero);
                World.Trades.TakeRequest(other, Packet.Wrap(BitConverter.GetBytes(Hero.Id), 0, sizeof(ushort)));
                Send(Trades.Message(EXCHANGE_AGREE).U8(1), Trades.Message(EXCHANGE_ADD).U8(0).U32(Crab).U32(1));
            }, () => World.Trades.SideOf(Hero)!.Items.Count > 0),
            ("a stall", () =>
            {
                // Ends the trade that the way before has left open.
                World.Trades.Cancel(Hero);
                Send(Stalls.Message(MERCHANT_OPEN), Stalls.Message(MERCHANT_ITEM_ADD).U32(Crab).U16(1).U32(70).U8(0).U8(0).Skip(2));
            }, () => !World.Stalls.Of(Hero)!.IsEmpty),
        ];
        // Assert.Multiple goes on after a failure, so one run names every way by which the collar
        // gets lost.
        Assert.Multiple([.. ways.Select(way => (Action)(() =>
        {
            var life = new PetLife { Id = 1, Name = "Clicker" };
            life.Items[2] = World.Bags.Make(Collar);
            Own.Items[ItemSlot.Bag] = World.Bags.Make(Crab) with { Pet = life };
            var told = ReadDuring(way.Give);
            Assert.False(way.IsGiven(), $"The collar is lost to {way.Name}.");
            Assert.Contains("it carries things. Call it and take them back first.", told, StringComparison.Ordinal);
            // Emptied through the same object that the item in the bag holds, so the pet is
            // unladen without a new item being made.
            life.Items[2] = null;
            way.Give();
            Assert.True(way.IsGiven(), $"A pet that carries nothing does not go to {way.Name}.");
        }))]);

        // Serves the ways that take the item out of the bag. The trade and the stall have lists of
        // their own, which are looked at instead.
        bool IsGone() => !Own.Items.ContainsKey(ItemSlot.Bag);
    }

    [Fact]
    public void A_pet_is_not_handed_what_its_owners_stall_sells()
    {
        // Summon takes the pet from the item worn in the cloak's slot, so that is filled first.
        Own.Items[WornSlot.Cloak] = World.Bags.Make(Crab) with { Pet = new PetLife { Id = 1, Name = "Clicker" } };
        World.Pets.Summon(Hero);
        Own.Items[ItemSlot.Bag] = World.Bags.Make(Collar);
        Send(Stalls.Message(MERCHANT_OPEN), Stalls.Message(MERCHANT_ITEM_ADD).U32(Collar).U16(1).U32(70).U8(0).U8(0).Skip(2),
            Stalls.Message(MERCHANT_INSERT).Text16("Collars"));
        Assert.Contains("must stay where it is.", ReadDuring(() => World.Pets.HandOver(Hero, Collar, 0, 0)), StringComparison.Ordinal);
        World.Stalls.Close(Hero);
        // The same call as before, now with the stall closed, so nothing but the stall can have
        // refused it.
        Assert.True(World.Pets.HandOver(Hero, Collar, 0, 0));
    }
}
