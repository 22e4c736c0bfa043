/*
 * Handles the stealth message and decides whether a hiding player is drawn. Take stores the
 * detection radius in the main procedure and calls Update for those who hide; Update relies on
 * that stored radius, so it can also be called for one player alone.
 */
using static Velquor.Core.CGameBase;

namespace Velquor.Core;

/// <summary>Players who hide, and how far the player's character sees through it.</summary>
internal static class HiddenPlayers
{
    private const byte StealthDetects = 1;
    private const float DetectedOpacity = 0.5f;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [GameMessage(Packets.WIZ_STEALTH)]
    public static void Take(Packet pkt)
    {
        var (mode, radius) = (pkt.read<byte>(), pkt.read<ushort>());
        // Any mode but StealthDetects ends detection, whatever radius came with it.
        Main.m_iStealthDetectRadius25 = mode == StealthDetects ? radius : 0;
        foreach (var (_, player) in s_pOPMgr!.m_UPCs)
        {
            if (player.m_byInvisibility25 != 0)
                Update(player);
        }
    }

    public static void Update(CPlayerBase player)
    {
        var hides = player.m_byInvisibility25 != 0;
        // Players who do not hide are visible at any distance. The radius matters only for the
        // others.
        player.m_bVisible = !hides || Main.m_iStealthDetectRadius25 > 0 && IsWithinReach(player, Main.m_iStealthDetectRadius25);
        if (player.m_bVisible)
            player.FlickerFactorSet(hides ? DetectedOpacity : 1);
    }

    // Heights do not count.
    public static bool IsWithinReach(CPlayerBase other, float reach)
    {
        // Without an own character there is nothing to measure from, so nobody is in reach.
        if (s_pPlayer == null)
            return false;
        var way = other.Position() - s_pPlayer.Position();
        return way.x * way.x + way.z * way.z <= reach * reach;
    }
}
