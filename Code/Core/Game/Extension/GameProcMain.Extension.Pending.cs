namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Hook25(Packet pkt)
    {
    }

    public void MsgRecv_OstrelSp25(Packet pkt)
    {
    }

    public void MsgRecv_Misc25(byte opcode, Packet pkt)
    {
    }

    public void TickHook25()
    {
    }

    public void MsgSend_Hook25(byte sub, byte[] body)
    {
    }

    public void BB11_Init_Pencere(__TABLE_UI_RESRC row, int width, int height)
    {
    }
}
