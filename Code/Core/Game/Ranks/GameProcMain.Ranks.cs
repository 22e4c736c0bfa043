namespace Velquor.Core;

// What the rest of the game knows of rankings. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public CUIDailyRank25? m_pUIDailyRank25;

    [GameMessage(Packets.WIZ_KILLASSIST)]
    public void Rank25_KillAssist(Packet pkt) => RivalLink.Lend(pkt, COffline2622Narration.Recv);

    /// <summary>Asks for the list of one kind of ranking.</summary>
    public static void MsgSend_DailyRank25(byte type) => Send(PacketWriter.Of(Packets.WIZ_DAILYRANK).U8(DailyRank.DailyRankList).U8(type));

    public void InitLadder25() => BattleStatus.Load();

    [EachFrame(170)]
    private void TickLadder()
    {
        if (COffline2622Ladder.HostRequest == null)
            InitLadder25();
        COffline2622Ladder.TickKeys();
    }

    private void InitDailyRank25(__TABLE_UI_RESRC row)
    {
        m_pUIDailyRank25 = LoadNpcWnd25<CUIDailyRank25>(row.szUiReDailyOverallRank);
        TaskbarButtons.Register(COffline2622DailyRank.Open2622, "btn_rank");
    }
}
