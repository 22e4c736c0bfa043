/*
 * Accepts a gold update and an upgrade packet; neither changes anything.
 */
namespace Velquor.Core;

public sealed partial class CUIItemUpgrade : CQ7UIBase
{
    public void GoldUpdate()
    {
    }

    public void MsgRecv_ItemUpgrade(Packet pkt)
    {
    }
}
