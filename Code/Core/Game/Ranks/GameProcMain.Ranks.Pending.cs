namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Rank25(Packet pkt)
    {
    }

    public void MsgRecv_DailyRank25(Packet pkt)
    {
    }

    public void InitLadder25()
    {
    }
}
