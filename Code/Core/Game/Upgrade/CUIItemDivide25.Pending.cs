/*
 * Accepts an NPC number or a packet without acting on it.
 */
namespace Velquor.Core;

public sealed partial class CUIItemDivide25 : CQ7UIBase
{
    public void Open25(int npcId)
    {
    }

    public void MsgRecvDivide25(Packet pkt)
    {
    }
}
