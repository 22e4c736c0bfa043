/*
 * Asks the server for one type of daily ranking, passes the answer on to Feed25 and holds the
 * window that can show it as well.
 */
namespace Velquor.Core;

// The daily ranking.
public partial class CGameProcMain
{
    internal const byte DailyRankList = 1;

    public CUIDailyRank25? m_pUIDailyRank25;

    /// <summary>Asks for the list of one kind of ranking.</summary>
    public static void MsgSend_DailyRank25(byte type) => Send(PacketWriter.Of(Packets.WIZ_DAILYRANK).U8(DailyRankList).U8(type));

    public void MsgRecv_DailyRank25(Packet pkt)
    {
        if (COffline2622DailyRank.Read(pkt) is not var (type, answer))
            return;
        // Without a window the comparison with null is false. Select sets m_iType before it sends,
        // so an answer for a type chosen earlier does not overwrite the newer one.
        if (m_pUIDailyRank25?.m_iType == type)
            m_pUIDailyRank25.Show((int)answer.Rank, answer.Change, answer.Names);
        COffline2622DailyRank.Feed25(type, (int)answer.Rank, answer.Change, answer.Names);
    }

    private void InitDailyRank25(__TABLE_UI_RESRC row) => m_pUIDailyRank25 = LoadNpcWnd25<CUIDailyRank25>(row.szUiReDailyOverallRank);
}
