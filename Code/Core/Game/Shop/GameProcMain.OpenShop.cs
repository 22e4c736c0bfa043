namespace Velquor.Core;

public partial class CGameProcMain
{
    private const int PointsShop = 249000;
    private const byte TradeFailed = 0, TradeSucceeded = 1, TradeBuyBack = 5;

    /// <summary>Opens the shop of the NPC whose menu was open last, in place of bag and skill tree.</summary>
    public void DoCommercialTransaction(int iTradeID)
    {
        if (m_pUITransactionDlg.m_bVisible)
            return;
        m_pUITransactionDlg.m_iTradeID = iTradeID;
        m_pUITransactionDlg.m_bNPShop25 = iTradeID == PointsShop;
        m_pUITransactionDlg.m_iNpcID = m_iNpcEventID25;
        m_pUITransactionDlg.SetVisible(true);
        if (m_pUIInventory.m_bVisible)
            CommandToggleUIInventory();
        if (m_pUISkillTreeDlg.m_bVisible)
            m_pUISkillTreeDlg.Close();
        m_pUITransactionDlg.EnterTransactionState();
    }

    [GameMessage(Packets.WIZ_ITEM_TRADE)]
    public void MsgRecv_ItemTradeResult(Packet pkt)
    {
        var result = pkt.read_byte();
        if (result == TradeBuyBack)
            Rebuy25_Recv(pkt);
        else if (result == TradeSucceeded && pkt.BytesLeft >= sizeof(int))
            m_pUITransactionDlg.ReceiveResultTradeFromServer(result, 0, pkt.read_int());
        else if (result == TradeFailed)
            m_pUITransactionDlg.ReceiveResultTradeFromServer(result, pkt.read_byte(), 0);
    }

    /// <summary>Hands the rest of the packet to the window in which sold items are bought back.</summary>
    public void Rebuy25_Recv(Packet pkt)
    {
        if (pkt.BytesLeft > 0)
            COffline2622Rebuy.Recv([.. Enumerable.Range(0, pkt.BytesLeft).Select(_ => pkt.read_byte())]);
    }

    /// <summary>Sends a request of the window in which sold items are bought back.</summary>
    public void MsgSend_Rebuy25(byte[]? body)
    {
        if (body is { Length: > 0 })
            Send(Request(Packets.WIZ_ITEM_TRADE).Bytes(body));
    }
}
