/*
 * Takes two kinds of message and leaves their packets unread.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_OstrelSp25(Packet pkt)
    {
    }

    public void MsgRecv_Misc25(byte opcode, Packet pkt)
    {
    }
}
