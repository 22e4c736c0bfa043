/*
 * Three receivers for trade and Crell packets that read nothing and change no state.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_ItemTradeResult(Packet pkt)
    {
    }

    public void MsgRecv_ItemTradeStart(Packet pkt)
    {
    }

    public void MsgRecv_CrellChange(Packet pkt)
    {
    }
}
