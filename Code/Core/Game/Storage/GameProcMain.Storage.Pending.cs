/*
 * Holds a static flag and two VIP storage methods with empty bodies.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public static bool s_bOpenCompact25;

    public void MsgSend_VipOpen25(string password, bool compact)
    {
    }

    public void VipPasswordReply25(byte sub, Packet pkt)
    {
    }
}
