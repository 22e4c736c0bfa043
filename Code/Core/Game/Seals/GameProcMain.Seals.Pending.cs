namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_SealExp25(Packet pkt)
    {
    }
}
