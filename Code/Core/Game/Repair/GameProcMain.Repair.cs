/*
 * Sends a repair request for one item and hands the server's answer to the inventory.
 */
namespace Velquor.Core;

// The messages of a repair.
public partial class CGameProcMain
{
    /// <summary>
    /// The NPC comes from the inventory's repair manager, so its m_iNpcID must be set before this
    /// is called.
    /// </summary>
    public void MsgSend_ItemRepair(int place, int slot, uint item) =>
        Send(Request(Packets.WIZ_ITEM_REPAIR).U8((byte)place).U8((byte)slot).I32(m_pUIInventory.m_cItemRepairMgr.m_iNpcID).U32(item));

    [GameMessage(Packets.WIZ_ITEM_REPAIR)]
    public void MsgRecv_ItemRepair(Packet pkt) => m_pUIInventory.ReceiveResultFromServer((sbyte)pkt.read_byte(), (int)pkt.read_uint());
}
