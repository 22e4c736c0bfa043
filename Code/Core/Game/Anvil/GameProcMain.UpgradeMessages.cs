/*
 * Routes a message by its first byte, the sub-opcode, which is read here, so a receiver starts at
 * the byte after it. Two cases read a short themselves: one stores it as the NPC id of the select
 * window, the other hands it to COffline2622Chaotic.Open. The rest pass the packet on, and a
 * sub-opcode without a case is ignored.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>Hands a message of the anvil and its relatives to the window that it is for.</summary>
    [GameMessage(Packets.WIZ_ITEM_UPGRADE)]
    public void MsgRecv_ItemUpgrade(Packet pkt)
    {
        const byte characterSeal = 9;
        var sub = pkt.read_byte();
        switch (sub)
        {
            case Packets.ITEM_UPGRADE_REQ:
                m_pUIUpgradeSelect.SetVisible(true);
                m_pUIUpgradeSelect.m_iNpcID = pkt.read_short();
                break;
            case Packets.ITEM_UPGRADE_PROCESS:
                m_pUIItemUpgrade.MsgRecv_ItemUpgrade(pkt);
                break;
            case Packets.ITEM_UPGRADE_ACCESSORIES:
                m_pUIRingUpgrade?.MsgRecv_ItemUpgrade(pkt);
                break;
            case Packets.ITEM_KELVARET_REQ:
                COffline2622Chaotic.Open(pkt.read_short());
                break;
            case Packets.ITEM_KELVARET_EXCHANGE:
                COffline2622Chaotic.MsgRecv(pkt);
                break;
            // Two sub-opcodes share this receiver, so it is given sub as well: that byte has
            // already been taken from the packet.
            case PET_HATCHING25 or PET_IMAGE25:
                MsgRecv_PetUpgrade25(sub, pkt);
                break;
            case CUIItemUpgrade.ITEM_SEAL25:
                m_pUIItemSeal25.MsgRecvSeal25(pkt);
                break;
            case characterSeal:
                COffline2622CharSeal.MsgRecv(pkt);
                break;
            case CUIItemUpgrade.SPECIAL_PART_SEWING25:
                m_pUICombine25.MsgRecvCombine25(pkt);
                break;
            case CUIItemUpgrade.ITEM_OLDMAN_EXCHANGE25:
                m_pUIItemDivide25.MsgRecvDivide25(pkt);
                break;
        }
    }
}
