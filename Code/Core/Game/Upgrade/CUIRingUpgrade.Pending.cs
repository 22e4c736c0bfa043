/*
 * Takes an upgrade packet and returns without reading it.
 */
namespace Velquor.Core;

public sealed partial class CUIRingUpgrade : CQ7UIBase
{
    public void MsgRecv_ItemUpgrade(Packet pkt)
    {
    }
}
