/*
 * Reads a WIZ_DAILYRANK packet, shows it in m_pUIDailyRank25 when that window is set to the same
 * type, and hands it to Feed25 whether the window took it or not; a packet for which Read gives
 * null is dropped.
 */
namespace Velquor.Core;

/// <summary>The daily ranking.</summary>
internal static class DailyRank
{
    public const byte DailyRankList = 1;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [GameMessage(Packets.WIZ_DAILYRANK)]
    public static void Take(Packet pkt)
    {
        if (COffline2622DailyRank.Read(pkt) is not var (type, answer))
            return;
        if (Main.m_pUIDailyRank25?.m_iType == type)
            Main.m_pUIDailyRank25.Show((int)answer.Rank, answer.Change, answer.Names);
        COffline2622DailyRank.Feed25(type, (int)answer.Rank, answer.Change, answer.Names);
    }
}
