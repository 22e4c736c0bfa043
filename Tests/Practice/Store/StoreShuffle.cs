/*
 * Adds store, mall and wheel moves to the item shuffle, together with the refusals that answer a
 * store request in the server's place. The actions send real requests through windows or Host
 * hooks and mostly do not wait for the outcome. At the end, Rest reads from the account, the info
 * lines and the wheel log which of the Deeds succeeded, and notes them in the shuffle's Fates.
 */
using Velquor.Practice.Server;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Tests.Practice;

/// <summary>What the stores add to the <see cref="ItemShuffle"/>.</summary>
internal static class StoreShuffle
{
    /// <summary>What must have succeeded. Those that did are among the fates.</summary>
    public static readonly string[] Deeds = ["bought at the store", "given back to the store", "won at the wheel"];

    private const uint Scrolls = 101, Broths = 201, Hat = 401;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Refuses a whole basket. Byte 3 holds the number of lines, and each line takes five bytes
    /// from byte 4 on, so the third starts at 14. The answer repeats the four bytes of each product
    /// number, followed by 0 for the amount bought. Other store requests give null.
    /// </summary>
    [ShuffleRequest(Packets.WIZ_PVORL_HOOK, SubCode = Extension.Store)]
    public static PacketWriter? RefuseBasket(byte[] request) => request[2] != PowerUpStore.Basket ? null
        : Enumerable.Range(0, request[3]).Aggregate(Extension.Of(Extension.Store).U16(0xFFFF).U8(request[3]),
            (results, line) => results.Bytes(request.AsSpan(4 + 5 * line, 4)).U8(0));

    [ShuffleRequest(Packets.WIZ_PVORL_HOOK, SubCode = Extension.Refunds)]
    public static PacketWriter? RefuseRefund(byte[] request) => request[2] == StoreRefunds.Return ? Extension.Of(Extension.Refunds).U8(4) : null;

    [ShuffleRequest(Packets.WIZ_PVORL_HOOK, SubCode = Extension.Roulette)]
    public static PacketWriter? RefuseSpin(byte[] request) => null;

    [ShuffleRest]
    public static void Rest(ItemShuffle shuffle)
    {
        // Must keep the order of Deeds, as the two are paired by position.
        bool[] done = [shuffle.Play.World.Store.Of(shuffle.Play.OnServer).LastSerial > 0, shuffle.Client.InfoLines.Contains(Store.RefundText(7)), Main.m_WheelLog25.Count > 0];
        foreach (var (deed, isDone) in Deeds.Zip(done))
        {
            if (isDone)
                shuffle.Fates[deed] = 1;
        }
    }

    [ShuffleAction(3)]
    public static void BuyBasket(ItemShuffle shuffle)
    {
        var account = shuffle.Play.World.Store.Of(shuffle.Play.OnServer);
        // Tops up the account on the server, so that a long shuffle does not run out of money.
        account.Tc = Math.Max(account.Tc, 5000);
        Store.Open25();
        shuffle.RoundTrip();
        var window = Store.s_pInstance!;
        if (Store.Items.Count > 0) // or the catalogue is late, or lost
        {
            foreach (var _ in Enumerable.Range(0, 3))
                window.ReceiveMessage(window.m_Cells[shuffle.Dice.Next(4)].Control("btn_add_basket"), Q7UIDef.UIMSG_BUTTON_CLICK);
            // The order is confirmed twice with no round trip between, so the second try meets a
            // store that has not yet answered the first.
            foreach (var button in new[] { "btn_buyall", "btn_all_confirm", "btn_buyall", "btn_all_confirm" })
                window.Push(button);
        }
        window.Close();
    }

    [ShuffleAction(2, By = ShuffleHand.Any)]
    public static void BuyOne(ItemShuffle shuffle)
    {
        AnvilShuffle.Supply(shuffle); // which makes room
        // Asks for one to three packs.
        Store.HostBuy!(shuffle.Pick(Scrolls, Broths, Hat), (byte)(1 + shuffle.Dice.Next(3)));
    }

    [ShuffleAction(2, By = ShuffleHand.Any)]
    public static void GiveBack(ItemShuffle shuffle)
    {
        var (player, purchases) = (shuffle.Play.OnServer, shuffle.Play.World.Store.Of(shuffle.Play.OnServer).Purchases);
        // Prefers a purchase whose full count is still in the bag. Failing that, the oldest entry
        // is tried, which gives the refusals a turn, and with no purchases nothing is sent.
        var whole = purchases.Find(purchase => Bags.CountOf(player.Character, purchase.Item) >= purchase.Count);
        if ((whole ?? purchases.FirstOrDefault()) is { } purchase)
            Store.HostReturn!(purchase.Serial);
    }

    [ShuffleAction(1)]
    public static void Spin(ItemShuffle shuffle) => COffline2622Roulette.HostSpin!();

    [ShuffleAction(2)]
    public static void VisitMall(ItemShuffle shuffle)
    {
        shuffle.Play.World.Chat.Words ??= (_, _) => false; // only a trusting realm gives things away
        var mall = Main.m_pUIShoppingMall!;
        mall.Open();
        mall.Order(shuffle.Dice.Next(mall.Wares.Count));
        BagShuffle.Gift(shuffle);
        // Zero to three frames pass between the gift and the closing, which is when the ordered
        // ware is asked for, so the two can overlap in different ways.
        shuffle.Client.Step(shuffle.Dice.Next(4));
        mall.Close();
    }
}
