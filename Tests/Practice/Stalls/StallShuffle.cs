/*
 * Mixes stall deals into the item shuffle, from both sides of the counter. BuyAtStall and
 * SellToStall go through Visit and Finish, with a resident as keeper; KeepStall and
 * KeepBuyingStall go through Ask and Serve, with a customer sent by the market. Bag changes are
 * thrown in by Disturb, and a deal enters the fates only if money has moved. Both ways end in
 * Leave, which the next action needs in order to find the player free.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>What stalls add to the <see cref="ItemShuffle"/>. A window is opened past the door; what is done in it meets its fate.</summary>
internal static class StallShuffle
{
    private const string Bought = "bought at a stall", Sold = "sold to a stall";
    private const string SoldOwn = "sold from the player's stall", BoughtOwn = "bought by the player's stall";
    private const float Patience = 1;

    /// <summary>Those that happened are among the fates.</summary>
    public static readonly string[] Deals = [Bought, Sold, SoldOwn, BoughtOwn];

    /// <summary>Has the server take a request of the player at once.</summary>
    public static void Request(BagPlay play, PacketWriter request)
    {
        var packet = Packet.Wrap(request.ToArray(), 0, request.Length);
        // The first byte is the opcode; reading starts at the second, which tells the kind of
        // stall request.
        packet.rpos = 1;
        play.World.Stalls.Take(play.OnServer, packet);
    }

    /// <summary>
    /// Makes the answer that refuses a request. Byte 13 of an added item is its slot on the stall
    /// (in 68 03, item, count, price, 1B, 00 it is the 00 after bag slot 1B), and the client needs
    /// it back to know which lot to undo. Other kinds get null.
    /// </summary>
    [ShuffleRequest(WIZ_MERCHANT)]
    public static PacketWriter? Refuse(byte[] request) => request[1] switch
    {
        MERCHANT_ITEM_ADD => Stalls.Message(request[1]).U16(0).Skip(13).U8(request[13]),
        MERCHANT_ITEM_BUY or MERCHANT_BUY_SELL or MERCHANT_INSERT or MERCHANT_BUY_INSERT => Stalls.Message(request[1]).I16(0),
        _ => null,
    };

    /// <summary>
    /// The count is 1 or 2, so the single Earring is sometimes asked for twice.
    /// </summary>
    [ShuffleAction(2)]
    public static void BuyAtStall(ItemShuffle shuffle)
    {
        var keeper = Visit(shuffle, buys: false, new(Claw, 9, 2), new(Broth, 4, 3), new(Earring, 1, 5));
        shuffle.Play.Main.m_pUIMerchantBuy!.MsgSend_Buy(shuffle.Dice.Next(3), 1 + shuffle.Dice.Next(2));
        Finish(shuffle, keeper, Bought);
    }

    /// <summary>
    /// The item is picked before the visit, so that the keeper wants just that one. With an empty
    /// bag he wants a Claw and slot 0 is offered.
    /// </summary>
    [ShuffleAction(2)]
    public static void SellToStall(ItemShuffle shuffle)
    {
        var (slot, item) = AnyItem(shuffle);
        var keeper = Visit(shuffle, buys: true, new StallPlan.Ware(item?.Number ?? Claw, 1, 7));
        CUIBuyStoreInven25.MsgSend_Sell(slot, 0, 1);
        Finish(shuffle, keeper, Sold);
    }

    [ShuffleAction(2)]
    public static void KeepStall(ItemShuffle shuffle)
    {
        var window = shuffle.Play.Main.m_pUIOfflineMerchant!;
        Ask(shuffle, Stalls.Message(MERCHANT_OPEN));
        window.AddToSlot(AnyItem(shuffle).Slot, 1, 11);
        Wait(shuffle);
        window.MsgSend_Insert();
        Serve(shuffle, SoldOwn);
    }

    /// <summary>
    /// Needs no Wait before the insert: wishes travel together in that one request, while lots are
    /// added one by one.
    /// </summary>
    [ShuffleAction(2)]
    public static void KeepBuyingStall(ItemShuffle shuffle)
    {
        var list = shuffle.Play.Main.m_pUIBuyStoreIndex25!;
        Ask(shuffle, Stalls.Message(MERCHANT_BUY_OPEN));
        list.SetWish(0, new BuyStore25.Wish { ItemId = (int)shuffle.Pick(Claw, Earring), Count = 1, Price = 2 });
        list.MsgSend_Insert();
        Serve(shuffle, BoughtOwn);
    }

    /// <summary>
    /// An empty bag yields slot 0 with a null item, through DefaultIfEmpty, so Pick has something
    /// to choose from.
    /// </summary>
    internal static (int Slot, Item? Item) AnyItem(ItemShuffle shuffle) =>
        shuffle.Pick([.. Enumerable.Range(0, Bags.Slots).Select(slot => (slot, Item: Bags.At(shuffle.Play.OnServer.Character, slot)))
            .Where(held => held.Item != null).DefaultIfEmpty()]);

    internal static void Ask(ItemShuffle shuffle, PacketWriter request)
    {
        shuffle.Play.Main.CommandMove(GameDef.MD_STOP, true);
        Request(shuffle.Play, request);
        shuffle.RoundTrip();
    }

    private static Visitor Visit(ItemShuffle shuffle, bool buys, params StallPlan.Ware[] wares)
    {
        var player = shuffle.Play.OnServer;
        var plan = new ResidentPlan("Keeper", 12, 201, 20, player.Zone.Number, [player.Place]);
        var keeper = shuffle.Client.Server.Market.Open(new StallPlan(plan, wares, buys));
        Ask(shuffle, Stalls.Message(buys ? MERCHANT_BUY_LIST : MERCHANT_ITEM_LIST).U32(keeper.Id));
        return keeper;
    }

    internal static void Wait(ItemShuffle shuffle)
    {
        shuffle.RoundTrip();
        shuffle.Client.Wait(shuffle.Dice.NextSingle() * Patience);
        shuffle.RoundTrip();
    }

    internal static void Disturb(ItemShuffle shuffle) =>
        shuffle.Pick<Action<ItemShuffle>>(BagShuffle.Gift, BagShuffle.UseUp, BagShuffle.Money, _ => { })(shuffle);

    /// <summary>
    /// Disturb comes before Wait, so the bag can change while the request is still under way. A
    /// keeper whose money differs from MostMoney / 2 has dealt.
    /// </summary>
    private static void Finish(ItemShuffle shuffle, Visitor keeper, string deal)
    {
        Disturb(shuffle);
        Wait(shuffle);
        if (keeper.Character.Money != Bags.MostMoney / 2)
            shuffle.Fates[deal] = 1;
        shuffle.Play.World.Players.Leave(keeper);
        Leave(shuffle);
    }

    private static void Serve(ItemShuffle shuffle, string deal)
    {
        var (player, market) = (shuffle.Play.OnServer, shuffle.Client.Server.Market);
        Wait(shuffle);
        Disturb(shuffle);
        // Read after Disturb, which may change the money itself; what differs after the customer
        // is then the deal.
        var money = player.Character.Money;
        market.SendCustomer(player);
        market.DismissCustomer();
        if (player.Character.Money != money)
            shuffle.Fates[deal] = 1;
        shuffle.Play.World.Stalls.Close(player);
        Leave(shuffle);
    }

    internal static void Leave(ItemShuffle shuffle)
    {
        shuffle.RoundTrip();
        CGameProcedure.s_pUIMgr!.UserMoveHideUIs();
        Assert.False(shuffle.Play.Main.MerchantNoMove25(false));
    }
}
