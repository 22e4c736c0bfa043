using static Velquor.Core.GameDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// The classic chat commands that look at the character first.
public partial class CGameProcMain
{
    private const int MinutesBetweenSaves = 5;

    /// <summary>Seconds since the player last asked the server to save.</summary>
    public float m_fRequestGameSave = MinutesBetweenSaves * 60;

    private void CommandTown()
    {
        const int Tower = 950;
        var player = s_pPlayer!;
        if (player.m_bStun || !IsFitToGoHome())
            return;
        if (player.m_InfoExt.iZoneCur == Tower)
            COffline2622TorvekRank.AskTown();
        else if (EventExit.IsNeeded)
            EventExit.Ask();
        else
            GoHome();
    }

    /// <summary>Asks the server to take the character to its camp in this zone, or out of an event.</summary>
    public void GoHome()
    {
        if (IsFitToGoHome()) // he may have been hurt since he was asked
            Send(Request(Packets.WIZ_HOME).U8(0));
    }

    // The server says nothing to those who are too weak.
    private bool IsFitToGoHome()
    {
        const uint TooWeakText = 1903, Magenta = 0xFFFF00FF;
        var isFit = 2L * s_pPlayer!.m_InfoBase.iHP >= s_pPlayer.m_InfoBase.iHPMax;
        if (!isFit)
            MsgOutput(fmt.format_text_resource(TooWeakText), Magenta);
        return isFit;
    }

    private void CommandGesture(int gesture)
    {
        if (s_pPlayer!.State() == PSA_BASIC && s_pPlayer.StateMove() == PSM_STOP)
            MsgSend_StateChange(Q7_SP_STATE_CHANGE_ACTION, gesture);
    }

    private void CommandSave()
    {
        const uint SavedText = 6525, TooSoonText = 6526;
        if (m_fRequestGameSave <= MinutesBetweenSaves * 60)
        {
            MsgOutput(fmt.format_text_resource(TooSoonText, MinutesBetweenSaves), LineColor.Yellow);
            return;
        }
        Send(Request(Packets.WIZ_DATASAVE));
        m_fRequestGameSave = 0;
        MsgOutput(fmt.format_text_resource(SavedText), LineColor.Yellow);
    }

    private void CommandTrade(string name)
    {
        const float Reach = 5;
        var player = s_pPlayer!;
        if (IsTradingWithPlayer || ChosenPlayer(name) is not { } other)
            return;
        if (other.Distance(player.Position()) >= other.Height() + Reach)
        {
            MsgOutput(TooFarAway, LineColor.Yellow);
            return;
        }
        if (m_pUITransactionDlg.m_bVisible)
        {
            MsgOutput(Q7Lang.L("Close the shop first.", "Önce dükkânı kapat."), LineColor.Yellow);
            return;
        }
        if (other.Nation() != player.Nation() && !player.m_InfoExt.bCanTradeWithOtherNation)
        {
            MsgOutput(Q7Lang.L("You can trade only with players of your own nation.", "Yalnız kendi ulusundan oyuncularla takas edebilirsin."), LineColor.Yellow);
            return;
        }
        MsgOutput(other.IDString() + fmt.format_text_resource(IDS_PERSONAL_TRADE_REQUEST), LineColor.Yellow);
        MsgSend_PerTradeReq(other.IDNumber());
        if (ActiveWare25.m_bVisible)
            ActiveWare25.LeaveWareHouseState(); // the trade needs the bag
        HideNpcTalk();
        m_pSubProcPerTrade.EnterWaitMsgFromServerStatePerTradeReq(other.IDString());
    }

    // Who is named may be anywhere: a leader's board brings him requests from far away.
    private void CommandInvite(string name)
    {
        if (name.Length > 0)
            PartyMessages.Invite(name);
        else if (ChosenPlayer("") is { } other)
            PartyMessages.Invite(other.IDString());
    }

    // Whom the line names, else the target.
    private CPlayerOther? ChosenPlayer(string name)
    {
        var other = s_pOPMgr!.UPCGetByID(name.Length > 0 ? UPCIdByName25(name) : s_pPlayer!.m_iIDTarget, false);
        if (other?.IsAlive() == true)
            return other;
        MsgOutput(other == null ? Q7Lang.L("Click the player first, then use the command.", "Önce oyuncuya tıkla, sonra komutu kullan.")
            : Q7Lang.Fill(Q7Lang.L("{0} is dead.", "{0} şu an ölü."), other.IDString()), LineColor.Yellow);
        return null;
    }
}
