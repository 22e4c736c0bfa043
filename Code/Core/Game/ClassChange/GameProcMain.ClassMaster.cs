/*
 * Reads the first byte of a class change packet and passes the rest to the handler for it. That
 * byte is consumed here, so each handler starts reading at the one after it. A code without a case
 * is ignored.
 */
namespace Velquor.Core;

// Leads the answers of a class master to their handlers.
public partial class CGameProcMain
{
    [GameMessage(Packets.WIZ_CLASS_CHANGE)]
    public void MsgRecv_NpcChangeOpen(Packet pkt)
    {
        var subCode = pkt.read_byte();
        switch (subCode)
        {
            case Packets.CLASS_CHANGE_STATUS_REQ:
                m_pUINpcChange?.Open();
                break;
            case Packets.CLASS_CHANGE_RESULT:
                MsgRecv_ClassChange(pkt);
                break;
            case Packets.CLASS_RESET_STAT_REQ:
                MsgRecv_AllPointInit(pkt);
                break;
            case Packets.CLASS_RESET_SKILL_REQ:
                MsgRecv_SkillPointInit(pkt);
                break;
            case Packets.CLASS_RESET_COST_REQ:
                MsgRecv_PointChangePriceQueryRequest(pkt);
                break;
            case Packets.CLASS_PROMOTION_REQ:
                MsgRecv_ClassPromotion(pkt);
                break;
            case Packets.CLASS_REBIRTH or Packets.CLASS_REBIRTH_RESET:
                // Two codes share this handler, so it is given the code, which it could no longer
                // read from the packet.
                MsgRecv_Rebirth25(subCode, pkt);
                break;
        }
    }
}
