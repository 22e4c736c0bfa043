/*
 * Takes an NPC number or a packet and changes nothing.
 */
namespace Velquor.Core;

public sealed partial class CUICombine25 : CQ7UIBase
{
    public void Open25(int npcId)
    {
    }

    public void MsgRecvCombine25(Packet pkt)
    {
    }
}
