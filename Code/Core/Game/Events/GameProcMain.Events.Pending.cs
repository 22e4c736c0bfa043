namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_MapEvent25(Packet pkt)
    {
    }

    public void MsgRecv_BattleEvent25(Packet pkt)
    {
    }

    public void MsgRecv_Event25(Packet pkt)
    {
    }

    public void MsgRecv_Kelvaret25(Packet pkt)
    {
    }

    public void MsgRecv_UtcMovie25(Packet pkt)
    {
    }
}
