namespace Velquor.Core;

// Whom he hunts. One rank counts for the monster that he has and for those that he looks for.
public sealed partial class COffline2622Genie
{
    private const float SecondsToReach = 5, SecondsToHurt = 6, SecondsShunned = 10;

    // So many blows in a row may miss a target that he can hurt.
    private const int BlowsThatMayMiss = 2;

    // In metres: what stands so near counts as on his ground in any case; and how far he has to get on a way before that lengthens his patience.
    private const int CloseReach = 3;
    private const float Progress = 1;

    // kara liste: the targets that are shunned, and until when.
    private readonly Dictionary<int, float> m_GenieKara = [];

    // Those that he has fought without hurting them, and until when he leaves them alone though they seem to be within reach.
    private readonly Dictionary<int, float> _foughtInVain = [];

    // Whom he fights, since when and with how many blows, shots and spells he has not hurt it, and when the last of them was.
    private (int Foe, float Since, int Blows, float Last) _fight;

    // When he last cast a skill at his prey
    private float _castAt;

    // Since when a target "cannot be hit", 0 while it can, and which one
    private float m_fVuramadan;
    private int _awaited;

    // Where he was on his way round something when that lengthened his patience last
    private __Vector3 _placeOnWay;

    // What a monster is to him where he stands, from the least to the best. What is hidden from his shots he can only go round to.
    private enum Rank
    {
        None,
        Hidden,
        Far,
        AtOnce,
    }

    private int Reach => Math.Max(m_iRange, CloseReach);

    private CPlayerBase? PresentTarget =>
        CGameBase.s_pOPMgr?.CharacterGetByID(Me.m_iIDTarget, true) is { } target && !target.IsDoomed() ? target : null;

    // Whom the player has just chosen and the hunt would give up at once: a friend, or a monster whose name he wants for the bar.
    private bool IsPlayerWithOther => m_pMain.JustChosen is { } chosen && RankOf(chosen) == Rank.None && !(Me.IsHostileTarget(chosen) && chosen.IsDoomed());

    private static bool IsEnemy(CPlayerBase other) => !other.IsDoomed() && Me.IsHostileTarget(other);

    private Rank RankOf(CPlayerBase target)
    {
        if (!IsEnemy(target) || !IsPrey(target) || !IsOnGround(target) || IsLeftInPeace(target))
            return Rank.None;
        if (IsIn(_foughtInVain, target) && !CPlayerMySelf.IsStruckBy(target)) // or he would be bitten without striking back
            return Rank.None;
        if (CanStrike(target))
            return Rank.AtOnce; // also if it was out of reach before, or it would bite him for as long as it is shunned
        if (IsIn(m_GenieKara, target))
            return Rank.None;
        return !Me.IsShotBlocked(target) ? Rank.Far : m_bHuntInPlace ? Rank.None : Rank.Hidden;
    }

    // The one he has, or else the best there is.
    private CPlayerBase? SelectTarget()
    {
        if (PresentTarget is { } present)
        {
            if (!IsOnGround(present) || IsOutOfReach(present))
                Shun(present);
            if (IsFoughtInVain(present))
            {
                Shun(present, _foughtInVain);
                _fight = default;
            }
            if (IsKept(present))
                return present;
            StopAttack();
        }
        m_fVuramadan = 0;
        var target = FindTarget(Rank.Hidden);
        if (target != null)
            m_pMain.TargetSelect(target.IDNumber(), false);
        return target;
    }

    // Only one that he can strike at once draws him away. Any other may turn out to be hidden too, and he would go to and fro between them for ever.
    private bool IsKept(CPlayerBase present) => RankOf(present) switch
    {
        Rank.None => false,
        Rank.AtOnce => true,
        _ => m_pMain.HasChosenTarget || FindTarget(Rank.AtOnce) == null,
    };

    // The nearest of the best rank; of two as near, the one with the lower id.
    private CPlayerNPC? FindTarget(Rank least)
    {
        var (best, rank, away) = ((CPlayerNPC?)null, least, float.MaxValue);
        foreach (var (_, npc) in CGameBase.s_pOPMgr!.m_NPCs)
        {
            var distance = Me.Distance(npc.Position());
            if (rank == Rank.AtOnce && distance >= away)
                continue;
            var other = RankOf(npc);
            if (other > rank || (other == rank && distance < away))
                (best, rank, away) = (npc, other, distance);
        }
        return best;
    }

    // For some seconds, of which those on the way there do not count.
    private bool IsOutOfReach(CPlayerBase target)
    {
        if (CanStrike(target) || Skills.IsCasting())
        {
            m_fVuramadan = 0;
        }
        else if (m_fVuramadan == 0 || _awaited != target.IDNumber())
        {
            m_fVuramadan = TimeGet() + (m_bHuntInPlace ? 0 : Me.SecondsFor(Me.Distance(target.Position())));
            _awaited = target.IDNumber();
        }
        else if (WayRound.IsLeading && Me.Distance(_placeOnWay) > Progress)
        {
            m_fVuramadan = Math.Max(m_fVuramadan, TimeGet()); // nobody knows before how long a way round is
            _placeOnWay = Me.Position();
        }
        return m_fVuramadan != 0 && TimeGet() - m_fVuramadan > SecondsToReach;
    }

    // Whatever the reason: a shot may end in something that he cannot see, or the server may find a wall where he finds none.
    private bool IsFoughtInVain(CPlayerBase target)
    {
        var last = Math.Max(Me.m_fAttackTimeRecent, _castAt);
        if (_fight.Foe != target.IDNumber() || target.m_fHurtByMe > _fight.Since)
            _fight = (target.IDNumber(), TimeGet(), 0, last);
        else if (_fight.Last != last)
            _fight = (_fight.Foe, _fight.Blows == 0 ? TimeGet() : _fight.Since, _fight.Blows + 1, last);
        return _fight.Blows > BlowsThatMayMiss && TimeGet() - _fight.Since > SecondsToHurt;
    }

    private void Shun(CPlayerBase target) => Shun(target, m_GenieKara);

    private static void Shun(CPlayerBase target, Dictionary<int, float> list)
    {
        // Monsters return under new ids, so the list would grow for as long as the hunt lasts.
        foreach (var (id, until) in list)
        {
            if (until <= TimeGet())
                list.Remove(id);
        }
        list[target.IDNumber()] = TimeGet() + SecondsShunned;
    }

    private static bool IsIn(Dictionary<int, float> list, CPlayerBase target) => TimeGet() < list.GetValueOrDefault(target.IDNumber());

    // From where he stands, with whatever he fights with
    private bool CanStrike(CPlayerBase target) => m_bNoBasicAttack
        ? BeceriMenzilde(target)
        : Me.IsWithinReach(target) && !Me.IsShotBlocked(target);

    // beceri menzilde: a skill is in range, and nothing is in its way. While that one is not ready he comes nearer for another that is, but not with empty hands.
    private bool BeceriMenzilde(CPlayerBase target)
    {
        var (hasSkills, isAnyReady, reachesInVain) = (false, false, false);
        foreach (var id in m_dwAttack.AsSpan(0, AttackSlots))
        {
            if (LearnedSkill(id) is not { } skill || !HoldsWeaponFor(skill))
                continue;
            var isReady = IsReadySoon(skill);
            if (Skills.CheckValidDistance(skill, target.Position(), target.Radius(), true) && Sight.WouldArrive(target, skill))
            {
                if (isReady)
                    return true;
                reachesInVain = true;
            }
            (hasSkills, isAnyReady) = (true, isAnyReady || isReady);
        }
        return hasSkills ? reachesInVain && !isAnyReady : IsClose(target);
    }

    private bool IsReadySoon(__TABLE_UPC_SKILL skill) =>
        Skills.HasRequiredExhaustItem(skill) && Skills.HasRequiredMana(skill) && Skills.GetCooldown(skill) < SecondsToReach;

    private bool IsOnGround(CPlayerBase target) =>
        IsWithin(m_vAnchor, target) && (!m_bHuntInPlace || IsWithin(Me.Position(), target)) || IsClose(target); // which would bite him to death

    private bool IsWithin(__Vector3 middle, CPlayerBase target) => target.Distance(middle) <= target.Radius() + Reach;

    private static bool IsClose(CPlayerBase target) => Me.Distance(target.Position()) <= target.Radius() + CloseReach;

    // What bites him is fought too when there has been nothing to hunt for a while, or he would stand there until he is dead.
    private bool IsPrey(CPlayerBase target) => TargetAllowed(target) || (HasWaited && target.m_iIDTarget == Me.IDNumber() && IsClose(target));

    private bool IsNamed(int row) => m_bTarget[row] && m_szTarget[row].Length > 0;

    // The names are those of monsters. A player is never hunted, but the hunter may have chosen his opponent himself.
    private bool TargetAllowed(CPlayerBase target)
    {
        var isAnyNamed = false;
        for (var row = 0; row < TargetRows; row++)
        {
            if (!IsNamed(row))
                continue;
            if (m_szTarget[row].Equals(target.IDString(), StringComparison.OrdinalIgnoreCase))
                return true;
            isAnyNamed = true;
        }
        return !isAnyNamed || target is CPlayerOther;
    }

    // Who leaves the game only ends his fights.
    private bool IsLeftInPeace(CPlayerBase target) =>
        m_pMain.m_eExitType != CGameProcMain.NoExit && target.m_iIDTarget != Me.IDNumber() && target.IDNumber() != Me.m_iIDTarget;
}
