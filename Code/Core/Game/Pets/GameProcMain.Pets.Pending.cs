namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Pet25(Packet pkt)
    {
    }

    public __Pet25? m_Pet25;
}
