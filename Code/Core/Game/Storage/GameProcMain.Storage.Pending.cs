namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_WareHouse(Packet pkt)
    {
    }

    public void MsgRecv_VipWare25(Packet pkt)
    {
    }

    public void MsgRecv_ClanWare25(Packet pkt)
    {
    }
}
