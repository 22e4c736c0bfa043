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

    public void OfflineProcessPacketASystems(int iCmd, Packet pkt, out bool handled) => handled = false;

    public bool OfflineProcessPacketB_Dispatch(int iCmd, Packet pkt) => false;
}
