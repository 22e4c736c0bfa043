/*
 * Ties the trade buttons and the panel key to one action, AskTarget. It shows the first reason
 * that WhyNot finds against a trade, or runs the trade command when there is none.
 */
using static Velquor.Core.CGameBase;

namespace Velquor.Core;

/// <summary>The buttons that ask the target to trade, or tell why that cannot be.</summary>
internal static class TradeButton
{
    /// <summary>
    /// Added to the target's height: a target 2 high can be asked at any distance below 7.
    /// </summary>
    private const float Reach = 5;

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        TaskbarButtons.Register(AskTarget, "btn_trade", "btn_03");
        PanelKeys.Register(AskTarget, "trade");
    }

    private static void AskTarget()
    {
        if (WhyNot() is { } refusal)
            TaskbarButtons.Refuse(refusal);
        else
            TaskbarButtons.RunCommandWord(UICmdListDef.CMD_TRADE);
    }

    /// <summary>
    /// Null means that the target may be asked. The target is looked up first because the checks of
    /// distance and nation need it.
    /// </summary>
    private static string? WhyNot()
    {
        if (s_pPlayer is not { } own || s_pOPMgr?.UPCGetByID(own.m_iIDTarget, true) is not { } target)
            return Q7Lang.L("Target a player next to you to trade.", "Takas için önce yanındaki bir oyuncuyu hedef al.");
        if (target.Distance(own.Position()) >= target.Height() + Reach)
            return Q7Lang.L("Get closer to the player to trade.", "Takas için oyuncuya yaklaş.");
        if (target.Nation() != own.Nation() && !own.m_InfoExt.bCanTradeWithOtherNation)
            return Q7Lang.L("You cannot trade with the other nation here.", "Burada öbür ulusla takas yapılamaz.");
        return null;
    }
}
