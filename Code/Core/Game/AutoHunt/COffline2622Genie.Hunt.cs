using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The loop: twice a second it looks after the character, then fights what is near the place where it began, or walks back there.
public sealed partial class COffline2622Genie
{
    private const float SecondsBetweenSteps = 0.5f, SecondsBetweenSkills = 1, SecondsToReach = 5, SecondsShunned = 10, SecondsBeforeReturn = 3, SecondsToAim = 5;

    // In metres: beyond the range it has strayed, or was carried off; at the anchor it is home; a skill is tried from so near in any case.
    private const float Strayed = 1, CarriedOff = 50, AtAnchor = 2;
    private const int CloseReach = 3;

    // kara liste: the targets that are shunned, and until when.
    private readonly Dictionary<int, float> m_GenieKara = [];
    private float m_fNextTick, m_fNextSkill;

    // Since when there is nothing to hunt, and since when the target "cannot be hit"; 0 while that is not so.
    private float m_fNoTargetSince, m_fVuramadan;

    // takas dur: halted for a trade
    private bool m_bTakasDur82;

    // The player has him led to a place. The hunt waits meanwhile, and goes on there.
    private bool _isSentElsewhere;

    // Since when the player aims a skill at the ground; 0 while he does not
    private float _aimsSince;

    /// <summary>The middle of the hunting ground.</summary>
    public __Vector3 m_vAnchor;

    private int Reach => Math.Max(m_iRange, CloseReach);

    // By key, thumb or click, or along the way from a map. A cast would stop him, and an attack call him back.
    private bool IsLedByPlayer => WayRound.IsPlayersChoice || m_pMain.IsWalkedByKey
        || Me is { m_bTargetOrPosMove: true, m_iMoveTarget: < 0, m_vTargetPos: var goal } && !WayRound.IsLeading
            && (goal.x != m_vAnchor.x || goal.z != m_vAnchor.z);

    // Whom the player has just chosen and the hunt would give up at once: a friend, or a monster whose name he wants for the bar.
    private bool IsPlayerWithOther => m_pMain.JustChosen is { } chosen && (!Me.IsHostileTarget(chosen)
        || !chosen.IsDoomed() && !(TargetAllowed(chosen) && IsWithinRange(chosen, m_vAnchor) && !IsShunned(chosen)));

    private bool HasWaited => m_fNoTargetSince != 0 && TimeGet() - m_fNoTargetSince >= SecondsBeforeReturn;

    private static bool IsWalkingSomewhere => Me.m_bTargetOrPosMove && Me.m_eStateMove != PSM_STOP;

    /// <summary>The character was carried to another place: the hunt goes on there, and does not lead it back.</summary>
    public static void GoOnHere()
    {
        if (s_pInstance is not { } genie)
            return;
        genie.m_vAnchor = Me.Position();
        genie.m_bWasInParty = false; // another zone has the party's list sent anew, which has not ended
    }

    private static bool IsEnemy(CPlayerBase other) => !other.IsDoomed() && Me.IsHostileTarget(other);

    private void Run()
    {
        if (Me.IsDead())
        {
            StopAndTellServer(Q7Lang.L("Ridod stopped: you died.", "Ridod durdu: öldün."));
            return;
        }
        if (PausesForTrade() || TimeGet() < m_fNextTick)
            return;
        m_fNextTick = TimeGet() + SecondsBetweenSteps;
        if (m_pMain.GenieEngel82() is { } obstacle)
        {
            StopAndTellServer(obstacle);
            return;
        }
        var wasSentElsewhere = _isSentElsewhere;
        _isSentElsewhere = WayRound.IsPlayersChoice;
        if (wasSentElsewhere || Me.Distance(m_vAnchor) > m_iRange + CarriedOff)
            m_vAnchor = Me.Position();
        if (m_bAutoAttack)
            m_pMain.m_pUIDroppedItemDlg.StayBesideHunt();
        if (CheckTown())
            return;
        RemindOfBroken();
        var (isAiming, isLed) = (IsPlayerAiming(), IsLedByPlayer);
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
        // Round a wall even the way to a monster on his ground may lead beyond it.
        if (Me.Distance(m_vAnchor) > Reach + Strayed && !WayRound.LeadsAwayFrom(m_vAnchor))
        {
            StopAttack();
            if (!IsWalkingSomewhere)
                WalkToAnchor();
        }
        else if (Me.IsFinishing || IsPlayerWithOther)
        {
            return;
        }
        else if ((KeptTarget() ?? SelectNewTarget()) is { } target)
        {
            Attack(target);
        }
        else
        {
            Idle();
        }
    }

    private CPlayerBase? KeptTarget()
    {
        if (CGameBase.s_pOPMgr?.CharacterGetByID(Me.m_iIDTarget, true) is not { } target || target.IsDoomed() || IsShunned(target))
            return null;
        if ((Me.IsAttackableTarget(target) && !Me.IsShotBlocked(target)) || Skills.IsCasting())
            m_fVuramadan = 0;
        else if (m_fVuramadan == 0)
            m_fVuramadan = TimeGet() + SecondsOnWayTo(target);
        else if (WayRound.IsLeading && Me.IsMovingNow())
            m_fVuramadan = Math.Max(m_fVuramadan, TimeGet()); // nobody knows before how long a way round is
        if (!IsWithinRange(target, m_vAnchor) || (m_fVuramadan != 0 && TimeGet() - m_fVuramadan > SecondsToReach))
            Shun(target);
        else if (IsEnemy(target) && IsPrey(target) && IsWorthTheWay(target))
            return target;
        StopAttack();
        return null;
    }

    // He goes round to a monster that is hidden from his shots, or waits for one to come up, only while there is no other.
    // One beyond his shots is no better: it may be hidden too, and he would turn from the one to the other for ever.
    private bool IsWorthTheWay(CPlayerBase target) => target is CPlayerOther || !(Me.IsShotBlocked(target) || IsAwaited(target))
        || (FindTarget() is { } best && (best == target || (!m_bHuntInPlace && !Me.IsAttackableTarget(best, false))));

    // In place he cannot go to it, and another may bite him meanwhile.
    private bool IsAwaited(CPlayerBase target) =>
        m_bHuntInPlace && target != m_pMain.JustChosen && !Me.IsAttackableTarget(target, false) && !BeceriMenzilde(target);

    // They do not count, or he would turn back half-way from what is far.
    private float SecondsOnWayTo(CPlayerBase target) => m_bHuntInPlace ? 0 : Me.SecondsFor(Me.Distance(target.Position()));

    private CPlayerNPC? SelectNewTarget()
    {
        m_fVuramadan = 0;
        var target = FindTarget();
        if (target != null)
            m_pMain.TargetSelect(target.IDNumber(), false);
        return target;
    }

    // The nearest; of two as near, the one with the lower id. Whom something hides from his shots comes last, and in place never.
    // For a player who leaves the game, only one that attacks him.
    private CPlayerNPC? FindTarget()
    {
        const float BehindAllOthers = 1000;
        var isLeaving = m_pMain.m_eExitType != CGameProcMain.NoExit;
        var (nearest, least) = ((CPlayerNPC?)null, float.MaxValue);
        foreach (var (_, npc) in CGameBase.s_pOPMgr!.m_NPCs)
        {
            var distance = Me.Distance(npc.Position());
            if (distance >= least || !IsEnemy(npc) || (isLeaving && npc.m_iIDTarget != Me.IDNumber()) || !IsPrey(npc) || IsShunned(npc)
                || !IsWithinRange(npc, m_vAnchor) || (m_bHuntInPlace && !IsWithinRange(npc, Me.Position())))
                continue;
            if (Me.IsShotBlocked(npc))
                distance += m_bHuntInPlace ? float.MaxValue : BehindAllOthers;
            if (distance < least)
                (nearest, least) = (npc, distance);
        }
        return nearest;
    }

    // What stands next to the hunter is never out of range, or it would bite him to death.
    private bool IsWithinRange(CPlayerBase target, __Vector3 middle) =>
        target.Distance(middle) <= target.Radius() + Reach || Me.Distance(target.Position()) <= target.Radius() + CloseReach;

    // Not once it has come up to him, or it would bite him for as long.
    private bool IsShunned(CPlayerBase target) =>
        TimeGet() < m_GenieKara.GetValueOrDefault(target.IDNumber()) && (!Me.IsAttackableTarget(target, false) || IsTooFar(target));

    private void Shun(CPlayerBase target)
    {
        // Monsters return under new ids, so the list would grow for as long as the hunt lasts.
        foreach (var (id, until) in m_GenieKara)
        {
            if (until <= TimeGet())
                m_GenieKara.Remove(id);
        }
        m_GenieKara[target.IDNumber()] = TimeGet() + SecondsShunned;
    }

    // The names are those of monsters. A player is never hunted, but the hunter may have chosen his opponent himself.
    private bool TargetAllowed(CPlayerBase target)
    {
        var isAnyNamed = false;
        for (var row = 0; row < TargetRows; row++)
        {
            if (!m_bTarget[row] || m_szTarget[row].Length == 0)
                continue;
            if (m_szTarget[row].Equals(target.IDString(), StringComparison.OrdinalIgnoreCase))
                return true;
            isAnyNamed = true;
        }
        return !isAnyNamed || target is CPlayerOther;
    }

    // What bites him is fought too when there has been nothing to hunt for a while, or he would stand there until he is dead.
    private bool IsPrey(CPlayerBase target) => TargetAllowed(target)
        || HasWaited && target.m_iIDTarget == Me.IDNumber() && Me.Distance(target.Position()) <= target.Radius() + CloseReach;

    private void Attack(CPlayerBase target)
    {
        if (TargetAllowed(target))
            m_fNoTargetSince = 0;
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
        var isTooFar = !m_bHuntInPlace && IsTooFar(target);
        if (isTooFar || m_bNoBasicAttack || LacksMissiles() || Me.IsShotBlocked(target) || (m_bHuntInPlace && !Me.IsAttackableTarget(target)))
            StopAttack();
        else
            StartAttack(target);

        if (isTooFar)
            Approach(target);
        else
            UseSkills(target);
    }

    // From wherever he stands on his ground: one who uses nothing but skills would wait for ever for a target at its other side.
    private void UseSkills(CPlayerBase target)
    {
        if (TimeGet() >= m_fNextSkill && !Skills.AwaitsMoment)
            UseFirstReady(m_dwAttack.AsSpan(0, AttackSlots), target);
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

    // Blows walk up to their target by themselves, skills and shots do not.
    private bool IsTooFar(CPlayerBase target) =>
        m_bNoBasicAttack ? !BeceriMenzilde(target) : Me.Shoots && (Me.Distance(target.Position()) > Me.AttackableDistance(target) || Me.IsShotBlocked(target));

    // beceri menzilde: a skill is in range, and nothing is in its way
    private bool BeceriMenzilde(CPlayerBase target)
    {
        var hasSkills = false;
        foreach (var id in m_dwAttack.AsSpan(0, AttackSlots))
        {
            if (LearnedSkill(id) is not { } skill || !HoldsWeaponFor(skill))
                continue;
            if (Skills.CheckValidDistance(skill, target.Position(), target.Radius(), true) && CMagicSkillMng.WouldArrive(target, skill))
                return true;
            hasSkills = true;
        }
        return !hasSkills && Me.Distance(target.Position()) <= target.Radius() + CloseReach;
    }

    private void Approach(CPlayerBase target)
    {
        if (IsWalkingSomewhere)
            return;
        if (Me.IsShotBlocked(target))
            WayRound.SetOut(target.Position(), isPlayersChoice: false); // a walk to somebody ends within reach of the bow, and so would not begin
        else if (SetOutFor(target.Position()))
            Me.SetMoveTargetID(target.IDNumber());
        else if (!GoesRoundTo(target.Position()))
            Shun(target);
    }

    private void Idle()
    {
        if (m_bStay)
            StopAttack();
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
    private static bool GoesRoundTo(__Vector3 place)
    {
        if (!WayFinder.IsBlocked(Me, place))
            return true; // he stands for another reason, such as a stun
        WayRound.SetOut(place, isPlayersChoice: false);
        return Me.IsMovingNow();
    }

    private bool SetOutFor(__Vector3 place)
    {
        m_pMain.SetOutFor(place);
        return Me.IsMovingNow();
    }
}
