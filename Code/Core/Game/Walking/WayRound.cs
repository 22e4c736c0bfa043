using static Velquor.Core.CGameBase;

namespace Velquor.Core;

/// <summary>Leads the character to a place, or to whom it attacks, around what stands in between. Walking by itself knows only straight ahead, and along what is right in the way.</summary>
internal static class WayRound
{
    private const int MostAttempts = 4;
    private const int Nobody = -1;

    // Where no way led to a target, none is looked for again until it has gone so far.
    private const float ElsewhereFrom = 3;

    // How far before a corner the character may already turn, if the way on is free from there
    private const float TurnsBefore = 3;
    private const float AtCorner = 0.6f;

    // Those still ahead, the next one last
    private static readonly List<__Vector3> s_corners = [];
    private static __Vector3 s_goal;
    private static int s_attempts;

    private static bool s_isPlayersChoice;

    // Whom the way leads to, if it is an attacker's
    private static int s_prey = Nobody;
    private static bool s_isPreyOutOfReach;

    // Who has to be in sight from its end: an attacker's target, or a shooter's
    private static int s_foe = Nobody;

    public static bool IsLeading => s_corners.Count > 0;

    /// <summary>Whether the way leads to a place that the player has chosen.</summary>
    public static bool IsPlayersChoice => IsLeading && s_isPlayersChoice;

    /// <summary>Whether it leads somewhere else than to this place.</summary>
    public static bool LeadsAwayFrom(__Vector3 place) => IsLeading && (s_goal.x != place.x || s_goal.z != place.z);

    /// <param name="goal">Where to.</param>
    /// <param name="isPlayersChoice">Whether the player has chosen that place.</param>
    /// <param name="foe">Who stands there, if the way is to lead to where he can be shot.</param>
    public static void SetOut(__Vector3 goal, bool isPlayersChoice = true, CPlayerBase? foe = null)
    {
        s_corners.Clear();
        s_foe = foe?.IDNumber() ?? Nobody;
        if (s_pPlayer is not { } player || (Away(player, goal) < WayFinder.NearEnough && IsFoeOpenFrom(player.Position())))
            return;
        goal = Places.OnGround(goal); // a map knows no heights
        (s_goal, s_attempts, s_prey, s_isPlayersChoice) = (goal, MostAttempts, Nobody, isPlayersChoice);
        WayFinder.Find(player, goal, s_corners, IsFoeOpenFrom);
        if (s_corners.Count == 0)
            s_corners.Add(goal); // where no way leads, the character goes straight ahead as far as it gets
        CGameProcedure.s_pProcMain?.CommandEnableAttackContinous(false, null); // or the fight would call him back
        CGameProcedure.s_pProcMain?.HeadOnFor(s_corners[^1]);
    }

    /// <summary>Leads an attacker on whom something has stopped. Where no way leads to the target he is told, and waits for it.</summary>
    public static void SetOutAfter(CPlayerBase target)
    {
        var (id, place) = (target.IDNumber(), target.Position());
        if (s_pPlayer is not { } player || s_isPreyOutOfReach && id == s_prey && WayFinder.Away(place, s_goal) < ElsewhereFrom
            || !WayFinder.IsBlocked(player, place))
            return;
        s_corners.Clear();
        (s_goal, s_attempts, s_prey, s_foe, s_isPlayersChoice) = (place, MostAttempts, id, id, false);
        if (Away(player, place) > WayFinder.NearEnough || !WayFinder.IsLevelWith(player.Position(), place) || !IsFoeOpenFrom(player.Position()))
            WayFinder.Find(player, place, s_corners, IsFoeOpenFrom);
        if (s_corners.Count > 0)
            CGameProcedure.s_pProcMain?.HeadOnFor(s_corners[^1]);
        s_isPreyOutOfReach = !player.IsMovingNow();
        if (s_isPreyOutOfReach)
            CGameProcedure.s_pProcMain?.MsgOutput(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_OBJECT_BLOCK), LineColor.Yellow);
    }

    [EachFrame(475)]
    public static void Tick()
    {
        s_isPreyOutOfReach &= s_pPlayer?.m_bAttackContinous == true;
        if (s_corners.Count == 0 || CGameProcedure.s_pProcMain?.AwaitsWalk == true) // he sets out when the stun is over
            return;
        if (s_pPlayer is not { } player || player.IsDead() || player.HasCastUnderWay && !player.IsMovingNow() || !IsHeadingFor(player, s_corners[^1]))
            s_corners.Clear(); // the player steers again, or has stopped for a cast, which a step would break off
        else if (!IsWanted(player))
            Stop(player);
        else if (player.IsMovingNow())
            TurnEarly(player);
        else if (Away(player, s_corners[^1]) < AtCorner)
            GoOn(player);
        else if (s_attempts-- > 0 && Away(player, s_goal) > WayFinder.NearEnough && WayFinder.IsBlocked(player, s_corners[^1]))
            TryAgain(player);
        else
            s_corners.Clear();
    }

    // A character that stands has lost its goal, but still knows where that was.
    private static bool IsHeadingFor(CPlayerMySelf player, __Vector3 corner) =>
        player.m_iMoveTarget < 0 && (player.m_bTargetOrPosMove || !player.IsMovingNow())
        && player.m_vTargetPos.x == corner.x && player.m_vTargetPos.z == corner.z;

    // An attacker goes on until he can strike. Who walks to a place has ended his attack, and a new one ends the walk.
    private static bool IsWanted(CPlayerMySelf player) => s_prey == Nobody
        ? !player.m_bAttackContinous
        : player.m_bAttackContinous && player.m_iIDTarget == s_prey && player.TargetPointerCheck(true) is { } prey
            && !player.IsWithinReach(prey);

    // Right behind a fence he is near, and yet out of reach.
    private static bool IsFoeOpenFrom(__Vector3 place) => CharacterGetByID(s_foe, true) is not { } foe || !Sight.IsCovered(foe, place);

    private static void Stop(CPlayerMySelf player)
    {
        s_corners.Clear();
        if (player.IsMovingNow())
            CGameProcedure.s_pProcMain?.CommandMove(GameDef.MD_STOP, true);
    }

    private static float Away(CPlayerMySelf player, __Vector3 place) => WayFinder.Away(player.Position(), place);

    private static void TurnEarly(CPlayerMySelf player)
    {
        if (s_corners.Count < 2 || Away(player, s_corners[^1]) > TurnsBefore || !WayFinder.IsFree(player, player.Position(), s_corners[^2]))
            return;
        s_corners.RemoveAt(s_corners.Count - 1);
        player.SetMoveTargetPos(s_corners[^1]);
    }

    private static void GoOn(CPlayerMySelf player)
    {
        s_corners.RemoveAt(s_corners.Count - 1);
        if (s_corners.Count > 0 && s_attempts > 0 && WayFinder.IsBlocked(player, s_corners[^1]))
        {
            s_attempts--; // something has come into the way since, such as a gate
            TryAgain(player);
        }
        else if (s_corners.Count > 0)
            CGameProcedure.s_pProcMain?.HeadOnFor(s_corners[^1]);
        else if (Away(player, s_goal) > WayFinder.NearEnough + AtCorner)
            TryAgain(player); // from here the next stage of a long way is known
    }

    private static void TryAgain(CPlayerMySelf player)
    {
        s_corners.Clear();
        WayFinder.Find(player, s_goal, s_corners, IsFoeOpenFrom);
        if (s_corners.Count > 0)
            CGameProcedure.s_pProcMain?.HeadOnFor(s_corners[^1]);
    }

    [Reset(Lifetime.Character)]
    private static void Forget()
    {
        s_corners.Clear();
        s_goal = default;
        s_attempts = 0;
        s_prey = s_foe = Nobody;
        s_isPlayersChoice = s_isPreyOutOfReach = false;
    }
}
