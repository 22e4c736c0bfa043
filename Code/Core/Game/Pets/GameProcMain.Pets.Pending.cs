namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Pet25(Packet pkt)
    {
    }
}
