using Velquor.Practice.Server;
using static Velquor.Core.SubProcPerTradeDef;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

/// <summary>What trades add to the <see cref="ItemShuffle"/>. The partner answers as a resident does.</summary>
internal static class TradeShuffle
{
    /// <summary>Among the fates once a trade was made.</summary>
    public const string Made = "The trade was completed.";

    private static CSubProcPerTrade Trade => CGameProcedure.s_pProcMain!.m_pSubProcPerTrade;

    [ShuffleRequest(WIZ_EXCHANGE)]
    public static PacketWriter? Refuse(byte[] request) => request[1] == EXCHANGE_ADD ? Trades.Message(EXCHANGE_ADD).U8(0) : null;

    [ShuffleRequest(WIZ_EXCHANGE, SubCode = EXCHANGE_CANCEL, IsAlwaysHeard = true)]
    public static PacketWriter? RefuseCancelling(byte[] request) => null;

    [ShuffleRest]
    public static void Rest(ItemShuffle shuffle)
    {
        SendPartnersAway(shuffle.Play.World);
        if (shuffle.Client.InfoLines.Contains(Made))
            shuffle.Fates[Made] = 1;
    }

    [ShuffleAction(6)]
    public static void TradeWithAPlayer(ItemShuffle shuffle)
    {
        var (partner, main) = (NewPartner(shuffle), shuffle.Play.Main);
        main.MiniMenuCommand25(partner.Character.Name, UICmdListDef.CMD_TRADE);
        WaitAWhile(shuffle, () => Trade.m_ePerTradeState != PER_TRADE_STATE_WAIT_FOR_REQ);
        for (var offers = shuffle.Dice.Next(5); offers > 0 && Trade.IsUnderWay; offers--)
        {
            shuffle.Pick<Action<ItemShuffle>>(OfferItem, OfferItem, OfferMoney)(shuffle);
            if (shuffle.Dice.Next(8) == 0)
                shuffle.Pick<Action<ItemShuffle>>(BagShuffle.Gift, BagShuffle.UseUp, BagShuffle.Money)(shuffle);
            if (shuffle.Dice.Next(4) > 0)
                WaitAWhile(shuffle, () => !CQ7UIBase.s_bWaitFromServer);
        }
        if (shuffle.Dice.Next(5) == 0)
            shuffle.Play.World.Trades.Cancel(partner);
        if (Trade.m_ePerTradeState == PER_TRADE_STATE_NORMAL && shuffle.Dice.Next(5) > 0)
        {
            Trade.PerTradeMyDecision();
            shuffle.Client.Step(shuffle.Dice.Next(8, 30)); // often just too few: the cancelling then crosses the result
        }
        Trade.Abandon();
        Assert.Same(shuffle.Play.Inventory, shuffle.Play.Inventory.BagHolder);
    }

    // Its answer may never come.
    private static void WaitAWhile(ItemShuffle shuffle, Func<bool> done)
    {
        var frames = 0;
        shuffle.Client.Until(() => done() || ++frames > 20);
    }

    private static void OfferItem(ItemShuffle shuffle)
    {
        var bag = shuffle.Play.Inventory;
        var cell = shuffle.Pick([0, .. Enumerable.Range(0, Bags.Slots).Where(slot => bag.BagSlot(slot) != null)]);
        shuffle.Client.Drag(bag.BagCell(cell)!, Trade.m_pUIPerTradeDlg!.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_PER_TRADE_MY, 0)!);
        if (!Trade.m_pUIPerTradeDlg.IsAskingForCount)
            return;
        CQ7UIWndBase.s_pCountableItemEdit!.SetQuantity(shuffle.Pick(1, 2, bag.BagSlot(cell)?.iCount ?? 0));
        Trade.ItemCountOK();
        Trade.ItemCountCancel();
    }

    private static void OfferMoney(ItemShuffle shuffle)
    {
        Trade.RequestItemCountEdit();
        Trade.m_pUITradeEditDlg!.SetQuantity(shuffle.Dice.Next(50));
        Trade.ItemCountEditOK();
        Trade.ItemCountEditCancel();
    }

    private static void SendPartnersAway(GameWorld world) =>
        world.Players.InWorld.Where(other => other.Peer == null).ToList().ForEach(world.Players.Leave);

    /// <summary>Somebody who has come to the player, in place of whoever came last.</summary>
    public static Visitor NewPartner(ItemShuffle shuffle)
    {
        var (world, player) = (shuffle.Play.World, shuffle.Play.OnServer);
        SendPartnersAway(world);
        var name = $"Pedlar{shuffle.Dice.Next(100_000)}";
        var character = new Character { Name = name, Race = 12, Class = 201, Face = 0, Hair = 0, Strength = 90, Stamina = 60 };
        var own = BagPlay.Me.Position();
        var partner = new Visitor(null) { Character = character, Zone = player.Zone, Place = new Spot(own.x + 1, own.z) };
        world.Players.Add(partner, new Account { Name = name, Nation = player.Nation });
        world.Players.Enter(partner);
        world.Sheet.Refresh(partner);
        world.Bags.Give(partner, shuffle.Pick(BagPlay.Broth, BagPlay.Claw, BagPlay.Axe));
        Surroundings.Introduce(partner);
        shuffle.Client.Until(() => CGameProcMain.UPCIdByName25(name) >= 0);
        return partner;
    }
}
