/*
 * Takes the vanguard packet with an empty body, leaving it unread.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_Vanguard25(Packet pkt)
    {
    }
}
