using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What trades add to the <see cref="PeopleShuffle"/>.</summary>
internal static class TradePeople
{
    private static CSubProcPerTrade Own => CGameProcedure.s_pProcMain!.m_pSubProcPerTrade;

    [PeopleBond]
    public static bool Trade(GameWorld world, Visitor one, Visitor other) => world.Trades.SideOf(one) is { IsOpen: true } side && side.Other.Player == other;

    [PeopleAction(8)]
    public static void AskToTrade(Person person) => person.Main.MiniMenuCommand25(person.FreeOther, UICmdListDef.CMD_TRADE);

    [PeopleAction(4)]
    public static void Offer(Person person)
    {
        if (!Own.IsUnderWay)
            return;
        Own.RequestItemCountEdit();
        Own.m_pUITradeEditDlg!.SetQuantity(person.Dice.Next(50));
        Own.ItemCountEditOK();
    }

    [PeopleAction(8)]
    public static void Confirm(Person person)
    {
        if (Own.IsUnderWay)
            person.Client.Click(COfflineUI.Find(Own.m_pUIPerTradeDlg, "btn_trade_my")!);
    }

    [PeopleAction(2)]
    public static void Cancel(Person person) => Own.Abandon();

    [PeopleRule]
    public static IEnumerable<string> Sides(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            var side = shuffle.World.Trades.SideOf(player);
            var (state, partner) = shuffle.See(player.Character.Name, static _ => (Own.m_ePerTradeState, Own.m_iOtherID));
            if ((side == null) != (state == SubProcPerTradeDef.PER_TRADE_STATE_NONE) || side is { IsOpen: true } != state >= SubProcPerTradeDef.PER_TRADE_STATE_NORMAL)
                yield return $"{player.Character.Name}'s trade with {side?.Other.Player.Character.Name ?? "nobody"} is in state {state}, with {partner}.";
        }
    }
}
