namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Quest25(Packet pkt)
    {
    }

    public void GorevYanitDenetle25()
    {
    }

    public void MsgSend_Quest25(byte sub, int id)
    {
    }
}
