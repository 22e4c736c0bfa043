/*
 * Takes the mining packet and the mining input and does nothing with either.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Mining25(Packet pkt)
    {
    }

    public void ProcessMiningInput25()
    {
    }
}
