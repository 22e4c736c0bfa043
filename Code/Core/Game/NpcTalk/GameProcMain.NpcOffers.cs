namespace Velquor.Core;

// What a merchant or a smith answers. The messages name the shop alone: the NPC is the one that the player spoke to.
public partial class CGameProcMain
{
    [GameMessage(Packets.WIZ_TRADE_NPC)]
    public void MsgRecv_ItemTradeStart(Packet pkt) => OpenNpcOffer(CUINPCEvent.NPC_EVENT_ITEM_TRADE, pkt.read_int());

    [GameMessage(Packets.WIZ_REPAIR_NPC)]
    public void MsgRecv_NpcEvent(Packet pkt) => OpenNpcOffer(CUINPCEvent.NPC_EVENT_TRADE_REPAIR, pkt.read_int());

    private void OpenNpcOffer(byte offer, int tradeId)
    {
        if (SpokenTo is not { } npc || npc.IsDead())
            return;
        m_iNpcEventID25 = npc.IDNumber();
        m_pUINpcEvent.Open(offer, tradeId, npc.GetNPCOriginID());
    }
}
