/*
 * Takes a trade packet and returns without reading it.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_PerTrade(Packet pkt)
    {
    }
}
