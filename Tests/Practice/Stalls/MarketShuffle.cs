/*
 * Gives the random play with items its deeds around the market's list, the gifts of levels and the
 * puppets. A method marked as an action sends the client's requests, lets something disturb them,
 * waits, and notes in the shuffle's Fates if the deed came about. A method marked as a request
 * builds the answer that refuses such a request, or null where it has none. Actions must bear both
 * outcomes and tidy up behind them, since others follow in the same world.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>What the market's list, puppets and the gifts of levels add to the <see cref="ItemShuffle"/>.</summary>
internal static class MarketShuffle
{
    private const string Bought = "bought from the market's list", Given = "a level's gift", SoldByPuppet = "sold by a puppet", Returned = "came back from a puppet";

    /// <summary>Those that happened are among the fates.</summary>
    public static readonly string[] Deeds = [Bought, Given, SoldByPuppet, Returned];

    /// <summary>
    /// Byte 2 of the request is the feature and byte 3 the operation. Only operation 2, the
    /// purchase, gets a refusal.
    /// </summary>
    [ShuffleRequest(WIZ_PVORL_HOOK, SubCode = ItemShuffle.OfMobile + CMobil25.SYS_PAZAR)]
    public static PacketWriter? RefusePurchase(byte[] request) =>
        request[3] == 2 ? Extension.OfMobile(request[2], 2).U8(MobileResult.Busy).Skip(11) : null;

    [ShuffleRequest(WIZ_PVORL_HOOK, SubCode = ItemShuffle.OfMobile + CMobil25.SYS_HEDIYE)]
    public static PacketWriter? RefuseGift(byte[] request) => request[3] == 2 ? Extension.OfMobile(request[2], 2).U8(MobileResult.Busy).Skip(4) : null;

    /// <summary>
    /// Here operation 1 is the one let through; the refusals of the others repeat the operation
    /// they answer.
    /// </summary>
    [ShuffleRequest(WIZ_PVORL_HOOK, SubCode = ItemShuffle.OfMobile + CUIMobilKukla25.SYS_KUKLA79)]
    public static PacketWriter? RefusePuppet(byte[] request) => request[3] == 1 ? null : Extension.OfMobile(request[2], request[3]).U8(2).Skip(16);

    [ShuffleAction(3)]
    public static void BuyFromList(ItemShuffle shuffle)
    {
        var (wood, player) = (new ResidentPlan("Keeper", 12, 201, 20, 71, [new Spot(131, 80)]), shuffle.Play.OnServer);
        var keeper = shuffle.Client.Server.Market.Open(new StallPlan(wood, [new(Claw, 9, 2), new(Earring, 1, 5)]));
        CUIMarketList25.Open25();
        shuffle.Await();
        var slot = shuffle.Dice.Next(2);
        // Item and slot must fit each other: slot 0 holds the claws, slot 1 the earring.
        CMobil25.Send(CMobil25.SYS_PAZAR, 2, new CMobil25.Body().U16((int)keeper.Id).U8(slot).U32(slot == 0 ? Claw : Earring).U16(1));
        StallShuffle.Disturb(shuffle);
        shuffle.Await();
        // The keeper's purse is taken to start at half of the most money, so any other sum shows
        // that he was paid.
        if (keeper.Character.Money != Bags.MostMoney / 2)
            shuffle.Fates[Bought] = 1;
        shuffle.Play.World.Players.Leave(keeper);
        CUIMarketList25.Get()!.Close();
        Assert.True(player.IsAlive);
    }

    // A character has each once in his life; here he gets it again and again.
    [ShuffleAction(2)]
    public static void TakeGift(ItemShuffle shuffle)
    {
        const byte level = 5;
        var character = shuffle.Play.OnServer.Character;
        var before = character.Level;
        character.Level = level;
        character.GiftsTaken.Clear();
        CMobil25.Send(CMobil25.SYS_HEDIYE, 2, new CMobil25.Body().U8(level));
        // The same request goes out twice in a row, to see that a second one does not bring the
        // gift again.
        CMobil25.Send(CMobil25.SYS_HEDIYE, 2, new CMobil25.Body().U8(level));
        StallShuffle.Disturb(shuffle);
        shuffle.Await();
        // The level is put back only after the waiting, since the requests are judged by the level
        // he has when they arrive.
        character.Level = before;
        if (character.GiftsTaken.Count > 0)
            shuffle.Fates[Given] = 1;
    }

    [ShuffleAction(3)]
    public static void LetPuppetSell(ItemShuffle shuffle)
    {
        var (player, market, window) = (shuffle.Play.OnServer, shuffle.Client.Server.Market, shuffle.Play.Main.m_pUIOfflineMerchant!);
        (player.Character.Puppet ??= new PuppetStall()).Seconds = 3600;
        StallShuffle.Ask(shuffle, Stalls.Message(MERCHANT_OPEN));
        for (var i = 0; i < 3; i++)
            window.AddToSlot(StallShuffle.AnyItem(shuffle).Slot, 1, 11);
        StallShuffle.Wait(shuffle);
        CMobil25.Send(CUIMobilKukla25.SYS_KUKLA79, CUIMobilKukla25.OpenMarket, new CMobil25.Body().Str("Puppet", 40));
        StallShuffle.Disturb(shuffle);
        shuffle.Await();
        // There is a puppet only if the opening went through; a visitor with a master is one.
        if (shuffle.Play.World.Players.InWorld.FirstOrDefault(visitor => visitor.Master != null) is { } puppet)
        {
            market.SendCustomer(puppet);
            market.DismissCustomer();
        }
        if (player.Character.Puppet.Sales.Count > 0)
            shuffle.Fates[SoldByPuppet] = 1;
        // Operation 4 collects the income, before the market is closed.
        CMobil25.Send(CUIMobilKukla25.SYS_KUKLA79, 4);
        CUIMobilKukla25.KapatOnay79();
        StallShuffle.Leave(shuffle);
        shuffle.Await();
        if (player.Character.Deliveries.Count > 0)
            shuffle.Fates[Returned] = 1;
        // The keys are copied first, because the deliveries shrink as the requests are carried
        // out.
        foreach (var place in player.Character.Deliveries.Keys.ToArray())
            CMobil25.Send(SystemInventory.Feature, SystemInventory.TakeOut, new CMobil25.Body().U8(place));
        shuffle.Await();
    }
}
