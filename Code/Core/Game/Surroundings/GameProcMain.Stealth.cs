/*
 * Works out which hiding players the own character can see. The server's message sets
 * m_iStealthDetectRadius25, and UpdateOtherVisibility25 then runs again for each player in m_UPCs
 * who hides.
 */
namespace Velquor.Core;

// Players who hide, and how far the own character sees through it.
public partial class CGameProcMain
{
    private const byte StealthDetects = 1;
    private const float DetectedOpacity = 0.5f;

    public void MsgRecv_Stealth25(Packet pkt)
    {
        var (mode, radius) = (pkt.read<byte>(), pkt.read<ushort>());
        m_iStealthDetectRadius25 = mode == StealthDetects ? radius : 0;
        foreach (var (_, player) in s_pOPMgr!.m_UPCs)
        {
            if (player.m_byInvisibility25 != 0)
                UpdateOtherVisibility25(player);
        }
    }

    public void UpdateOtherVisibility25(CPlayerBase player)
    {
        var hides = player.m_byInvisibility25 != 0;
        // A radius of 0 means no detection, so whoever hides is unseen even at the same spot.
        player.m_bVisible = !hides || m_iStealthDetectRadius25 > 0 && IsWithinReach(player, m_iStealthDetectRadius25);
        if (player.m_bVisible)
            player.FlickerFactorSet(hides ? DetectedOpacity : 1);
    }

    // Heights do not count.
    private static bool IsWithinReach(CPlayerBase other, float reach)
    {
        if (s_pPlayer == null)
            return false;
        // Squares are compared, which saves the root: 3 and 4 apart with a reach of 5 gives 25 <=
        // 25, so the edge counts.
        var way = other.Position() - s_pPlayer.Position();
        return way.x * way.x + way.z * way.z <= reach * reach;
    }
}
