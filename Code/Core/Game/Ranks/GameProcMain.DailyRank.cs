namespace Velquor.Core;

// The daily ranking.
public partial class CGameProcMain
{
    private const byte DailyRankList = 1;

    public CUIDailyRank25? m_pUIDailyRank25;

    /// <summary>Asks for the list of one kind of ranking.</summary>
    public static void MsgSend_DailyRank25(byte type) => SendToGame(PacketWriter.Of(Packets.WIZ_DAILYRANK).U8(DailyRankList).U8(type));

    private void InitDailyRank25(__TABLE_UI_RESRC row) => m_pUIDailyRank25 = LoadNpcWnd25<CUIDailyRank25>(row.szUiReDailyOverallRank);
}
