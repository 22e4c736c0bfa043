/*
 * Handlers for points, promotion and rebirth with empty bodies: they read nothing from the packet
 * and change no state.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void MsgRecv_AllPointInit(Packet pkt)
    {
    }

    public void MsgRecv_SkillPointInit(Packet pkt)
    {
    }

    public void MsgRecv_PointChangePriceQueryRequest(Packet pkt)
    {
    }

    public void MsgRecv_ClassPromotion(Packet pkt)
    {
    }

    public void MsgRecv_Rebirth25(byte sub, Packet pkt)
    {
    }
}
