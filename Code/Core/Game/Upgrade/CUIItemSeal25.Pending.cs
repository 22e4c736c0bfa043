/*
 * Takes a packet without reading it, and holds a static flag.
 */
namespace Velquor.Core;

public sealed partial class CUIItemSeal25 : CQ7UIBase
{
    public void MsgRecvSeal25(Packet pkt)
    {
    }

    public static bool s_b2622Pending25;
}
