namespace Velquor.Core;

// Walking straight to a place. Where a window names one, WayRound leads around what stands in between.
public partial class CGameProcMain
{
    private const float NearEnoughToStay = 1.5f;

    public void WalkTo25(__Vector3 position)
    {
        var player = s_pPlayer!;
        var way = position - player.Position();
        if (way.Magnitude() < NearEnoughToStay)
            return;
        CommandSitDown(false, false, true);
        CommandEnableAttackContinous(false, null); // or the fight would call him back
        HeadOnFor(position);
    }

    /// <summary>Has the character walk straight to a place, however near that is.</summary>
    internal void HeadOnFor(__Vector3 place)
    {
        s_pPlayer!.SetMoveTargetPos(place); // first: he may stand exactly on the goal before, which would end his first step
        SetOutFor(place);
        if (!s_pPlayer.IsMovingNow())
            s_pPlayer.m_bTargetOrPosMove = false;
        HeadFor(place);
    }

    /// <summary>Has the character walk towards a place, and on beyond it until it gets a target to stop at.</summary>
    internal void SetOutFor(__Vector3 place)
    {
        if (IsTradingWithPlayer)
        {
            Reply(Q7Lang.L("You are trading. Close the trade before you walk on.", "Takas yapıyorsun. Yürümeden önce takası kapat."), LineColor.Yellow);
            return; // the first step would end the trade
        }
        var player = s_pPlayer!;
        var way = place - player.Position();
        if (way.x != 0 || way.z != 0)
            player.RotateTo(MathUtils.Yaw2D(way.x, way.z), true);
        CommandMove(GameDef.MD_FORWARD, true);
    }

    // Gives the walk its goal. Whom something stopped at the first step gets none: a click starts only those who have no goal yet.
    private void HeadFor(__Vector3 place)
    {
        if (s_pPlayer!.IsMovingNow())
            s_pPlayer.SetMoveTargetPos(place);
        else if (s_pPlayer.m_bStun)
            _walkOrdered = (place, TimeGet());
    }
}
