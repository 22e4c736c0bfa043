/*
 * Shows a tick box whose state lives in m_bRiftParty25 of the main procedure, not in the window.
 * Opening redraws the tick from that flag and prints a hint. A click either sends the sign-up
 * request, for a party leader, or flips the flag and redraws.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A box to tick: a party's leader enters the full-moon rift with it, anybody else switches between the kinds of party invitations.</summary>
public sealed class CUIFullMoon25 : CUIClanSub25
{
    public override void Open25()
    {
        base.Open25();
        if (CGameProcedure.s_pProcMain is not { } main)
            return;
        ShowTick(main.m_bRiftParty25);
        main.MsgOutput(Q7Lang.L("Full Moon Rift: as party leader tick the box to enter; otherwise it toggles Full Moon party invitations.",
            "Dolunay Yarığı: parti lideriyken kutuyu işaretleyince giriş istenir; değilse Dolunay partisi davet kipi açılır/kapanır."), LineColor.Yellow);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        // The box and its caption count as the same button. Everything else goes to the base
        // class, as does a click while there is no main procedure.
        if (message != UIMSG_BUTTON_CLICK || !(sender.HasId("btn_check") || sender.HasId("btn_check_text")) || CGameProcedure.s_pProcMain is not { } main)
            return base.ReceiveMessage(sender, message);
        // A leader's click leaves the flag and the tick as they were; the server's answer arrives
        // later as a message.
        if (main.IsPartyLeader25())
        {
            main.MsgSend_DungeonDefenceSign25();
            SetVisible(false);
            return true;
        }
        main.m_bRiftParty25 = !main.m_bRiftParty25;
        ShowTick(main.m_bRiftParty25);
        main.MsgOutput(main.m_bRiftParty25
            ? Q7Lang.L("Full Moon party invitations on (members need a Full Moon Rift Voucher).", "Dolunay partisi davetleri açık (üyelerde Dolunay kuponu olmalı).")
            : Q7Lang.L("Full Moon party invitations off.", "Dolunay partisi davetleri kapalı."), LineColor.Yellow);
        return true;
    }

    /// <summary>
    /// Nothing happens when the layout has no btn_check or it is not a button.
    /// </summary>
    private void ShowTick(bool ticked) => (F("btn_check") as CQ7UIButton)?.SetState(ticked ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
}
