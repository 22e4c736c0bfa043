using static Velquor.Core.GameDef;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Moving, sitting and the view: commands that keys, mouse, command bar and touch HUD share.
public partial class CGameProcMain
{
    private const int NextViewPoint = 255;
    private const int PitchStepFactor = 3;

    /// <summary>Moves in one of the MD_ directions. Only with <paramref name="bStartOrEnd"/> does the server hear of a start.</summary>
    public void CommandMove(byte eMD, bool bStartOrEnd)
    {
        var player = s_pPlayer!;
        if (player.IsDead())
            return;
        if (eMD == MD_STOP)
            StopMoving();
        else if (eMD is MD_FORWARD or MD_BACKWARD && !TryMove(eMD, bStartOrEnd))
            return;

        if (player.m_bAttackContinous && player.TargetPointerCheck(false) is { } target && player.IsAttackableTarget(target))
            player.Action(PSA_ATTACK, true, target);
    }

    public void CommandSitDown(bool bLimitInterval, bool bSitDown, bool bImmediately)
    {
        var player = s_pPlayer!;
        if (bSitDown == player.m_bSitDown || (bSitDown && (player.IsDead() || player.StateMove() != PSM_STOP || m_pMagicSkillMng.IsCasting())))
            return;
        if (bSitDown)
            CommandEnableAttackContinous(false, null);
        player.m_bSitDown = bSitDown;
        player.ChangePosture(bSitDown, bImmediately);

        ShowButton(m_pUICmd.m_pBtn_Act_SitDown, !bSitDown, UI_STATE_BUTTON_DOWN);
        ShowButton(m_pUICmd.m_pBtn_Act_StandUp, bSitDown, UI_STATE_BUTTON_DOWN);
        MsgSend_StateChange(Q7_SP_STATE_CHANGE_SITDOWN, bSitDown ? PlayerStates.PostureSitting : PlayerStates.PostureStanding);
    }

    /// <summary>True when the character runs from now on.</summary>
    public bool CommandToggleWalkRun()
    {
        var runs = s_pPlayer!.ToggleRunMode();
        var state = s_pPlayer.m_bMoveContinous ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL;
        ShowButton(m_pUICmd.m_pBtn_Act_Walk, runs, state);
        ShowButton(m_pUICmd.m_pBtn_Act_Run, !runs, state);
        return runs;
    }

    /// <summary>True when the character goes forward by itself from now on.</summary>
    public bool CommandToggleMoveContinous()
    {
        var player = s_pPlayer!;
        if (player.IsDead() || (!player.m_bMoveContinous && (player.m_bStun || MerchantNoMove25(true))))
            return false;
        player.m_bTargetOrPosMove = false; // or it would stop at the place that was clicked
        CommandSitDown(false, false, true); // also when a wall then keeps it from going
        player.ToggleMoveMode();
        CommandMove(player.m_bMoveContinous ? MD_FORWARD : MD_STOP, true);
        SetMoveButtons(player.m_bMoveContinous ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        return player.m_bMoveContinous;
    }

    /// <summary>
    /// Takes the next view point. Only the free camera knows walking to a clicked place: that walk goes on straight ahead, unless it may be one of Ridod's.
    /// </summary>
    public void CommandCameraChange()
    {
        if (IsFreeCamera && s_pPlayer!.m_bTargetOrPosMove && !COffline2622Genie.IsHunting)
        {
            s_pPlayer.m_bMoveContinous = false;
            CommandToggleMoveContinous();
        }
        s_pEng!.ViewPointChange(NextViewPoint);
    }

    private bool TryMove(byte direction, bool starts)
    {
        var player = s_pPlayer!;
        if (MerchantNoMove25(true))
            return false;
        HideForMove();
        CommandSitDown(false, false, true);
        if (starts && (_isWalkedByKey || (IsStepOfPlayer && !player.m_bAttackContinous))) // an attack steps up to its target by itself
            _setOutAt = TimeGet();
        if (player.m_bStun)
            return false;

        player.ActionMove(direction == MD_BACKWARD ? PSM_WALK_BACKWARD : player.m_bRunning ? PSM_RUN : PSM_WALK);
        if (!starts)
            return true;
        if (player.MoveSpeedCalculationAndCheckCollision() != 0)
            MsgSend_Move(true, false);
        else
            player.ActionMove(PSM_STOP);
        SetMoveButtons(UI_STATE_BUTTON_DOWN);
        return true;
    }

    // Ridod's steps leave the player whatever he has opened meanwhile; of a box see CUIDroppedItemDlg.StayBesideHunt.
    private void HideForMove()
    {
        if (IsStepOfPlayer && !ActiveWare25.StaysForClicks())
            s_pUIMgr!.UserMoveHideUIs();
    }

    private void StopMoving()
    {
        ForgetOrderedWalk();
        s_pPlayer!.m_bMoveContinous = false;
        s_pPlayer.ActionMove(PSM_STOP);
        SetMoveButtons(UI_STATE_BUTTON_NORMAL);
        MsgSend_Move(false, false);
    }

    private void SetMoveButtons(byte state)
    {
        m_pUICmd.m_pBtn_Act_Run?.SetState(state);
        m_pUICmd.m_pBtn_Act_Walk?.SetState(state);
    }

    private static void ShowButton(CQ7UIBase? button, bool visible, byte state)
    {
        button?.SetVisible(visible);
        button?.SetState(state);
    }
}
