namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Pet25(Packet pkt)
    {
    }

    public void BB11_Init_Pet(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public __Pet25? m_Pet25;
}
