/*
 * Ties the answer given in a message box to the request it confirms, through a static table in
 * CUIMessageBox keyed by behavior number. Entries are set by index, so registering again replaces
 * the handlers. The method groups bind the window objects held at that moment, so the windows must
 * exist before TakeBoxAnswers runs.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>Says which request follows the answer to a message box.</summary>
    private void TakeBoxAnswers()
    {
        // A refusal is sent too for these two, with yes as false; the boxes registered through
        // OnYes send nothing when declined.
        CUIMessageBox.s_Behaviors25[BEHAVIOR_CLAN_JOIN] = (yes, _) => MsgSend_KnightsJoinReq(yes);
        CUIMessageBox.s_Behaviors25[BEHAVIOR_PARTY_PERMIT] = (yes, _) => MsgSend_PartyOrForcePermit(yes);
        OnYes(BEHAVIOR_MOBIL_DUZENLE25, m_pUIInventory.MobilDuzenleGonder25);
        OnYes(BEHAVIOR_REGENERATION, MsgSend_Regen);
        OnYes(BEHAVIOR_PARTY_DISBAND, m_pUICmd.Disband);
        OnYes(BEHAVIOR_PARTY_BBS_REGISTER, m_pUIPartyBBS.MsgSend_Register);
        OnYes(BEHAVIOR_PARTY_BBS_CANCEL, m_pUIPartyBBS.MsgSend_RegisterCancel);
        OnYes(BEHAVIOR_KNIGHTS_CREATE, m_pUICreateClanName.MsgSend_MakeClan);
        OnYes(BEHAVIOR_KNIGHTS_DESTROY, m_pUIKnightsOp.MsgSend_KnightsDestroy);
        OnYes(BEHAVIOR_KNIGHTS_WITHDRAW, m_pUIKnightsOp.MsgSend_KnightsWithdraw);
        OnYes(BEHAVIOR_REQUEST_BINDPOINT, BindToSelectedObject);
        CUIMessageBox.s_Unasked.UnionWith(
        [
            BEHAVIOR_CLAN_JOIN, BEHAVIOR_PARTY_PERMIT, BEHAVIOR_PERSONAL_TRADE_PERMIT, BEHAVIOR_REGENERATION,
            BEHAVIOR_OFFLINE_ALLY_REQ, BEHAVIOR_OFFLINE_CHALLENGE, COffline2622Commander.BEHAVIOR_OFFLINE_COMMANDER,
            // These wait for another's answer, meanwhile one writes to him.
            BEHAVIOR_OFFLINE_CHALLENGE_SENT, BEHAVIOR_PERSONAL_TRADE_FMT_WAIT,
        ]);
    }

    private static void OnYes(int behavior, Action request) => CUIMessageBox.s_Behaviors25[behavior] = (yes, _) =>
    {
        if (yes)
            request();
    };

    private void BindToSelectedObject()
    {
        // The target is read when the player agrees, not when the box opens; with none selected by
        // then, nothing is sent.
        if (s_pPlayer!.m_pObjectTarget is { } stone)
            MsgSend_ObjectEvent(stone.m_iEventID, 0);
    }
}
