/*
 * MsgRecv_DurabilityChange has an empty body and reads nothing from the packet.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_DurabilityChange(Packet pkt)
    {
    }
}
