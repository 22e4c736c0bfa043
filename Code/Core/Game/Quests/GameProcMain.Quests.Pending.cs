namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Quest25(Packet pkt)
    {
    }
}
