namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_PartyOrForce(Packet pkt)
    {
    }

    public void MsgRecv_PartyHp25(Packet pkt)
    {
    }
}
