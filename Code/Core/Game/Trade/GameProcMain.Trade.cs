/*
 * Turns trade packets from the server into calls on m_pSubProcPerTrade. The first byte picks the
 * case, and the fields after it must be read in the order in which they were sent. A request
 * passes the checks of TakeTradeRequest before the trade object is asked to open it. A result goes
 * through TakeTradeResult, which hands over the money first, then the items one by one, then the
 * end.
 */
using static Velquor.Core.SubProcPerTradeDef;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// What the server tells of a trade with another player.
public partial class CGameProcMain
{
    [GameMessage(Packets.WIZ_EXCHANGE)]
    public void MsgRecv_PerTrade(Packet pkt)
    {
        var trade = m_pSubProcPerTrade;
        switch (pkt.read_byte())
        {
            case EXCHANGE_REQ:
                TakeTradeRequest((short)pkt.read_uint());
                break;
            case EXCHANGE_AGREE:
                trade.ReceiveMsgPerTradeAgree((byte)pkt.read_ushort());
                break;
            case EXCHANGE_ADD:
                trade.ReceiveMsgPerTradeAdd(pkt.read_byte());
                break;
            case EXCHANGE_OTHER_ADD:
                var offer = ItemRecord.ReadExchangeOtherAdd(pkt);
                StoreUnique25(offer.Num, offer.Unique);
                // The count is capped before the cast, so that 3,000,000,000 becomes 2,147,483,647
                // and not a negative number.
                trade.ReceiveMsgPerTradeOtherAdd(offer.Num, (int)Math.Min(offer.Count, int.MaxValue), offer.Dur, offer.Unique);
                break;
            case EXCHANGE_OTHER_DECIDE:
                trade.ReceiveMsgPerTradeOtherDecide();
                break;
            case EXCHANGE_DONE:
                TakeTradeResult(pkt);
                break;
            case EXCHANGE_CANCEL:
                trade.ReceiveMsgPerTradeCancel();
                break;
        }
    }

    private void TakeTradeRequest(int partner)
    {
        // The order of these checks matters: a running trade is tested first, so that a second
        // request only gives a message and never reaches LeavePerTradeState, which would act on
        // the current trade.
        if (IsTradingWithPlayer)
        {
            MsgOutput(fmt.format_text_resource(TextResources.IDS_PER_TRADEING_OTHER), LineColor.Item);
        }
        else if (CSubProcPerTrade.Declines(partner))
        {
            return; // nobody closes another's windows
        }
        else if (m_pUITransactionDlg.m_bVisible || ActiveWare25.m_bVisible)
        {
            m_pSubProcPerTrade.LeavePerTradeState(PER_TRADE_RESULT_MY_DISAGREE);
            Reply(Q7Lang.Fill(Q7Lang.L("{0} wants to trade with you. Close this window first, and ask in turn.",
                "{0} seninle takas yapmak istiyor. Önce bu pencereyi kapat, sonra sen teklif et."), UPCName25(partner)), LineColor.Yellow);
        }
        else if (IsInFight || s_pPlayer!.m_bAttackContinous || COffline2622Genie.IsHunting)
        {
            PutTradeOff(partner);
        }
        else
        {
            // The inventory and the talk with an NPC make way before the question of the trade
            // appears.
            if (m_pUIInventory.m_bVisible)
                m_pUIInventory.Close();
            HideNpcTalk();
            m_pSubProcPerTrade.ReceiveMsgPerTradeReq(partner);
        }
    }

    /// <summary>Declines a trade in a fight or on the hunt: the question would hold the player where he stands.</summary>
    internal void PutTradeOff(int partner)
    {
        m_pSubProcPerTrade.LeavePerTradeState(PER_TRADE_RESULT_MY_DISAGREE);
        Reply(Q7Lang.Fill(Q7Lang.L("{0} wants to trade with you. Ask in turn after the fight.",
            "{0} seninle takas yapmak istiyor. Dövüşten sonra sen teklif et."), UPCName25(partner)), LineColor.Yellow);
    }

    private void TakeTradeResult(Packet pkt)
    {
        var trade = m_pSubProcPerTrade;
        // Any byte other than 1 is a failure, and nothing after it is read.
        if (pkt.read_byte() != 1)
        {
            trade.ReceiveMsgPerTradeDoneFail();
            return;
        }
        var (money, count) = (pkt.read_int(), pkt.read_short());
        // A position beyond the size means that the money or the count was cut off, so nothing is
        // booked.
        if (pkt.rpos > pkt.size)
            return;
        trade.ReceiveMsgPerTradeDoneSuccessBegin(money);
        // The record is read before the size is checked, so one that was cut off ends the loop
        // without being moved. With a count of 3 and two whole records, two items move and the
        // closing call still runs.
        for (; count > 0 && ItemRecord.ReadExchangeDone(pkt) is var item && pkt.rpos <= pkt.size; count--)
        {
            StoreUnique25(item.Num, item.Unique);
            // A stack is capped at 32,767 here, so a count of 40,000 arrives as 32,767.
            trade.ReceiveMsgPerTradeDoneItemMove(item.Pos, item.Num, (int)Math.Min(item.Count, (uint)short.MaxValue), item.Dur, item.Unique);
        }
        trade.ReceiveMsgPerTradeDoneSuccessEnd();
    }
}
