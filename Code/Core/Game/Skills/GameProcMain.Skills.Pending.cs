/*
 * Holds the switch that MsgRecv_MagicProcess tests before tracing a packet.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public static bool s_bBuyuIz25;
}
