/*
 * Reads the first byte of a skill packet as its sub-code and hands the rest to the skill manager's
 * handler for it; sub-codes without a case go to OfflineMsgRecv_MagicB. Without a manager the
 * packet is dropped.
 */
namespace Velquor.Core;

// Leads what the server says of skills to the skill manager.
public partial class CGameProcMain
{
    [GameMessage(Packets.WIZ_MAGIC_PROCESS)]
    public void MsgRecv_MagicProcess(Packet pkt)
    {
        var subCode = pkt.read_byte();
        // The trace puts the read position back, so the handler still starts right after the
        // sub-code.
        if (s_bBuyuIz25)
            BuyuIzYaz25(subCode, pkt);
        switch (subCode)
        {
            case Packets.MAGIC_CASTING:
                m_pMagicSkillMng?.MsgRecv_Casting(pkt);
                break;
            case Packets.MAGIC_FLYING:
                m_pMagicSkillMng?.MsgRecv_Flying(pkt);
                break;
            case Packets.MAGIC_EFFECTING:
                m_pMagicSkillMng?.MsgRecv_Effecting(pkt);
                break;
            case Packets.MAGIC_FAIL:
                m_pMagicSkillMng?.MsgRecv_Fail(pkt);
                break;
            case Packets.MAGIC_TYPE4_END:
                m_pMagicSkillMng?.MsgRecv_BuffType(pkt);
                break;
            case Packets.MAGIC_TYPE4_EXTEND:
                ExtendBuff(pkt.read_uint());
                break;
            default:
                OfflineMsgRecv_MagicB(subCode, pkt);
                break;
        }
    }

    private void ExtendBuff(uint skill)
    {
        // The duration comes from the table, not the packet; a skill without a row changes
        // nothing.
        if (m_pMagicSkillMng?.m_pTbl_Type_4?.Find(skill) is { } buff)
            m_pUIStateBarAndMiniMap?.ExtendMagic25(skill, buff.iDuration);
    }
}
