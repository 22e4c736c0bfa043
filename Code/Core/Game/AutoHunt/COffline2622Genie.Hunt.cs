using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The loop: twice a second it looks after the character, then fights what is near the place where it began, or walks back there.
public sealed partial class COffline2622Genie
{
    private const float SecondsBetweenSteps = 0.5f, SecondsBetweenSkills = 1, SecondsBeforeReturn = 3, SecondsToAim = 5;

    // In metres: beyond the range it has strayed, or was carried off; at the anchor it is home.
    private const float Strayed = 1, CarriedOff = 50, AtAnchor = 2;

    private float m_fNextTick, m_fNextSkill;

    // Since when there is nothing to hunt; 0 while there is something
    private float m_fNoTargetSince;

    // Whether he has found prey around the anchor, or the player knows that there is none
    private bool _isGroundKnown;

    // takas dur: halted for a trade
    private bool m_bTakasDur82;

    // The player has him led to a place. The hunt waits meanwhile, and goes on there.
    private bool _isSentElsewhere;

    // Since when the player aims a skill at the ground; 0 while he does not
    private float _aimsSince;

    /// <summary>The middle of the hunting ground.</summary>
    public __Vector3 m_vAnchor;

    // By key, thumb or click, or along the way from a map. A cast would stop him, and an attack call him back.
    private bool IsLedByPlayer => WayRound.IsPlayersChoice || m_pMain.IsWalkedByKey
        || Me is { m_bTargetOrPosMove: true, m_iMoveTarget: < 0, m_vTargetPos: var goal } && !WayRound.IsLeading
            && (goal.x != m_vAnchor.x || goal.z != m_vAnchor.z);

    private bool HasWaited => m_fNoTargetSince != 0 && TimeGet() - m_fNoTargetSince >= SecondsBeforeReturn;

    private static bool IsWalkingSomewhere => Me.m_bTargetOrPosMove && Me.m_eStateMove != PSM_STOP;

    /// <summary>The character was carried to another place: the hunt goes on there, and does not lead it back.</summary>
    public static void GoOnHere()
    {
        if (s_pInstance is not { } genie)
            return;
        genie.SettleHere();
        genie.WaitForFriendsHere();
        genie.m_bWasInParty = false; // another zone has the party's list sent anew, which has not ended
    }

    // He has not looked round yet: what was missing elsewhere may be here.
    private void SettleHere()
    {
        (m_vAnchor, _isGroundKnown) = (Me.Position(), false);
        m_fNoTargetSince = m_fVuramadan = 0;
    }

    private void Run()
    {
        if (Me.IsDead())
        {
            StopAndTellServer(Q7Lang.L("Ridod stopped: you died.", "Ridod durdu: öldün."));
            return;
        }
        if (PausesForTrade() || m_pMain.AwaitsArrival || TimeGet() < m_fNextTick) // a skill that the server drops has to recover all the same
            return;
        m_fNextTick = TimeGet() + SecondsBetweenSteps;
        if (m_pMain.HuntEnd is { } obstacle)
        {
            StopAndTellServer(obstacle);
            return;
        }
        var wasSentElsewhere = _isSentElsewhere;
        _isSentElsewhere = WayRound.IsPlayersChoice;
        if (wasSentElsewhere || Me.Distance(m_vAnchor) > m_iRange + CarriedOff)
            SettleHere();
        if (m_bAutoAttack)
            m_pMain.m_pUIDroppedItemDlg.StayBesideHunt();
        if (CheckTown())
            return;
        RemindOfBroken();
        var (isAiming, isLed) = (IsPlayerAiming(), IsLedByPlayer || m_pMain.SetsUpStall);
        Recover(mayCast: !isAiming && !isLed);
        if (isLed)
        {
            PauseAttack();
            m_fNoTargetSince = m_fVuramadan = 0; // both begin anew where he leaves him
        }
        if (isAiming || isLed)
            return;
        Assist();
        if (m_bAutoAttack)
            Hunt();
    }

    // Each skill would put his aim away. One that he has left lying would keep an archer from shooting.
    private bool IsPlayerAiming()
    {
        if (Skills.m_dwRegionMagicState == CMagicSkillMng.NotAiming)
            _aimsSince = 0;
        else if (_aimsSince == 0)
            _aimsSince = TimeGet();
        else if (TimeGet() - _aimsSince > SecondsToAim)
            Skills.MobilAlanBitir25(false);
        return Skills.m_dwRegionMagicState != CMagicSkillMng.NotAiming;
    }

    private bool PausesForTrade()
    {
        var isTrading = m_pMain.GenieTakasta82();
        if (isTrading && !m_bTakasDur82)
        {
            StopAttack();
            m_pMain.CommandMove(MD_STOP, true);
        }
        return m_bTakasDur82 = isTrading;
    }

    private void Hunt()
    {
        if (IsCalledHome())
        {
            StopAttack();
            if (!IsWalkingSomewhere)
                WalkToAnchor();
        }
        else if (Me.IsFinishing || IsPlayerWithOther)
        {
            return;
        }
        else if (SelectTarget() is { } target)
        {
            Attack(target);
        }
        else
        {
            Idle();
        }
    }

    // Whoever has left his ground, but for one on his way round a wall to his prey, or who can strike it from there.
    private bool IsCalledHome() => Me.Distance(m_vAnchor) > Reach + Strayed && !WayRound.LeadsAwayFrom(m_vAnchor)
        && !(PresentTarget is { } present && RankOf(present) == Rank.AtOnce);

    private void Attack(CPlayerBase target)
    {
        if (TargetAllowed(target))
            (m_fNoTargetSince, _isGroundKnown) = (0, true);
        if (Skills.IsCasting())
        {
            if (Me.YayTakili81())
                UseSkills(target); // or there would hardly be a moment for them between the shots
            return;
        }
        if (Me is { m_bTargetOrPosMove: true, m_iMoveTarget: < 0 } && !WayRound.IsLeading)
            m_pMain.CommandMove(MD_STOP, true); // he was on his way back, and would go to its end first
        if (m_bHuntInPlace)
            StandAndFace(target);

        // Blows walk up to their target by themselves, skills and shots do not.
        var isReached = CanStrike(target) || !(m_bNoBasicAttack || m_bHuntInPlace || Me.Shoots);
        if (m_bNoBasicAttack || !isReached || LacksMissiles())
            StopAttack();
        else
            StartAttack(target);

        if (isReached || m_bHuntInPlace)
            UseSkills(target);
        else
            Approach(target);
    }

    // From wherever he stands on his ground: one who uses nothing but skills would wait for ever for a target at its other side.
    private void UseSkills(CPlayerBase target)
    {
        if (TimeGet() >= m_fNextSkill && !Skills.AwaitsMoment && UseFirstReady(m_dwAttack.AsSpan(0, AttackSlots), target))
            _castAt = TimeGet();
    }

    private static void StandAndFace(CPlayerBase target)
    {
        Me.RotateTo(target);
        if (Me.m_bTargetOrPosMove)
            Me.SetMoveTargetPos(Me.Position());
    }

    // The attack walks up to its target by itself, so nobody is told that it is out of reach.
    private void StartAttack(CPlayerBase target)
    {
        var before = m_pMain.m_bOfflineAttackStartApproaching;
        m_pMain.m_bOfflineAttackStartApproaching = true;
        try
        {
            m_pMain.CommandEnableAttackContinous(true, target);
        }
        finally
        {
            m_pMain.m_bOfflineAttackStartApproaching = before;
        }
    }

    private void StopAttack() => m_pMain.CommandEnableAttackContinous(false, null);

    // Only its own, which it takes up again. Where it does not hunt, the attack is the player's.
    private void PauseAttack()
    {
        if (m_bAutoAttack)
            StopAttack();
    }

    private void Approach(CPlayerBase target)
    {
        if (IsWalkingSomewhere)
            return;
        if (Me.IsShotBlocked(target))
            WayRound.SetOut(target.Position(), isPlayersChoice: false, target); // a walk to somebody ends within reach of the bow, and so would not begin
        else if (SetOutFor(target.Position()))
            Me.SetMoveTargetID(target.IDNumber());
        else if (!GoesRoundTo(target.Position(), target))
            Shun(target);
    }

    private void Idle()
    {
        if (m_bStay)
            StopAttack();
        if (HasWaited)
            TellOfEmptyGround();
        if (m_fNoTargetSince == 0)
            m_fNoTargetSince = TimeGet();
        else if (m_bStay && HasWaited && !Me.IsMovingNow() && Me.Distance(m_vAnchor) > AtAnchor)
            WalkToAnchor();
    }

    // After a cast, which a step would break off. Where no way leads back, the hunt goes on here.
    private void WalkToAnchor()
    {
        if (WayRound.IsLeading || Skills.IsCasting())
            return;
        if (SetOutFor(m_vAnchor))
            Me.SetMoveTargetPos(m_vAnchor);
        else if (!GoesRoundTo(m_vAnchor))
            m_vAnchor = Me.Position();
    }

    // Sets out round what has stopped him; false where no way leads there.
    private static bool GoesRoundTo(__Vector3 place, CPlayerBase? foe = null)
    {
        if (!WayFinder.IsBlocked(Me, place))
            return true; // he stands for another reason, such as a stun
        WayRound.SetOut(place, isPlayersChoice: false, foe);
        return Me.IsMovingNow();
    }

    private bool SetOutFor(__Vector3 place)
    {
        m_pMain.SetOutFor(place);
        return Me.IsMovingNow();
    }
}
