using static Velquor.Core.GameDef;
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// Starting and ending the attack that repeats by itself.
public partial class CGameProcMain
{
    private const uint AutoHuntOffText = 31009;

    public void CommandEnableAttackContinous(bool bEnable, CPlayerBase? pTarget)
    {
        if (bEnable == s_pPlayer!.m_bAttackContinous)
            return;
        if (bEnable && pTarget != null)
            StartAutoAttack(pTarget);
        else
            StopAutoAttack(pTarget);
    }

    /// <summary>True when the character attacks from now on.</summary>
    public bool CommandToggleAttackContinous()
    {
        CommandEnableAttackContinous(!s_pPlayer!.m_bAttackContinous, s_pPlayer.TargetPointerCheck(false));
        return s_pPlayer.m_bAttackContinous;
    }

    /// <summary>The player orders an attack, or ends his own.</summary>
    public void ToggleAttack()
    {
        var goesOn = PressesForAttack;
        _attackPressedAt = TimeGet();
        if (!s_pPlayer!.m_bAttackContinous || AwaitsTarget)
            TryStartAttack();
        else if (!goesOn)
            CommandEnableAttackContinous(false, null);
    }

    /// <summary>Attacks the target; with the free camera the character walks up to it first. False without a living target.</summary>
    public bool TryStartAttack()
    {
        if (MustWaitToAttack && ChosenTarget != Nobody) // whoever clicks the ground again and again wants to get away
        {
            _attackOrderedAt = TimeGet();
            ForgetOrderedWalk();
            return true;
        }
        var player = s_pPlayer!;
        if (player.TargetPointerCheck(true) is not { m_InfoBase.iAuthority: not AUTHORITY_MANAGER, m_fTimeAfterDeath: <= 0 } target)
        {
            player.m_iIDTarget = -1;
            return false;
        }
        if (!IsFreeCamera)
        {
            RestartAttack();
        }
        else if (player.IsAttackableTarget(target, false))
        {
            CommandMove(MD_STOP, true);
            CommandEnableAttackContinous(true, target);
        }
        else
        {
            ApproachAndAttack(target);
        }
        return true;
    }

    public void StartAutoAttack(CPlayerBase pTarget)
    {
        var player = s_pPlayer!;
        if (player.m_bAttackContinous)
            return;
        HideForMove();
        if (player.m_bStun || player.IsDead())
            return;
        player.RotateTo(pTarget);
        if (!player.IsHostileTarget(pTarget))
            return;
        if (!player.IsAttackableTarget(pTarget, false) && !m_bOfflineAttackStartApproaching) // he turns by himself
            MsgOutput(fmt.format_text_resource(IDS_MSG_ATTACK_DISABLE), LineColor.Yellow);

        PutAimAway();
        player.m_bAttackContinous = true;
        _attackPressedAt = TimeGet();
        SetGameCursor(s_hCursorAttack, false);
        MsgOutput(fmt.format_text_resource(IDS_MSG_ATTACK_START, pTarget.IDString()), LineColor.Cyan);
        PlayBGM_Battle();
        TakeStance(player, pTarget);
        m_pUICmd.m_pBtn_Act_Attack?.SetState(UI_STATE_BUTTON_DOWN);
    }

    public void StopAutoAttack(CPlayerBase? pTarget)
    {
        var player = s_pPlayer!;
        if (!player.m_bAttackContinous)
            return;
        player.m_bAttackContinous = false;
        if (player is { m_bTargetOrPosMove: true, m_iMoveTarget: >= 0 })
            CommandMove(MD_STOP, true); // it still ran up to the one it attacks, and would begin anew there
        SetGameCursor(player.Nation() == NATION_VANTIEL ? s_hCursorNormal1 : s_hCursorNormal, false);
        TakeStance(player, pTarget);
        MsgOutput(fmt.format_text_resource(IDS_MSG_ATTACK_STOP), LineColor.Cyan);
        m_pUICmd.m_pBtn_Act_Attack?.SetState(UI_STATE_BUTTON_NORMAL);
    }

    // With the weapon raised or lowered. A cast goes on, and the attack waits for its end.
    private static void TakeStance(CPlayerMySelf player, CPlayerBase? target)
    {
        if (!player.HasCastUnderWay)
            player.Action(PSA_BASIC, true, target);
    }

    // No shot leaves while another skill is being aimed. A thumb lets its aim go soon, a mouse only for a click. Ridod does not take it away.
    private void PutAimAway()
    {
        if (s_pPlayer!.Shoots && !COfflineUI.Mobil25 && !COffline2622Genie.IsHunting)
            m_pMagicSkillMng.MobilAlanBitir25(false);
    }

    private void RestartAttack()
    {
        s_pPlayer!.m_bAttackContinous = false;
        CommandToggleAttackContinous();
    }

    private void ApproachAndAttack(CPlayerBase target)
    {
        if (!s_pPlayer!.HasCastUnderWay && !m_pMagicSkillMng.AwaitsMoment) // a caster sets out by himself afterwards
            CommandMove(MD_FORWARD, true);
        if (s_pPlayer.IsMovingNow())
            s_pPlayer.SetMoveTargetID(target.IDNumber());
        m_bOfflineAttackStartApproaching = true;
        CommandEnableAttackContinous(true, target);
        m_bOfflineAttackStartApproaching = false;
    }
}
