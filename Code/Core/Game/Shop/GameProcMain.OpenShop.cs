namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>Opens the shop of the NPC whose menu was open last, in place of bag and skill tree.</summary>
    public void DoCommercialTransaction(int iTradeID)
    {
        if (m_pUITransactionDlg.m_bVisible)
            return;
        m_pUITransactionDlg.m_iTradeID = iTradeID;
        m_pUITransactionDlg.m_iNpcID = m_iNpcEventID25;
        m_pUITransactionDlg.SetVisible(true);
        if (m_pUIInventory.m_bVisible)
            CommandToggleUIInventory();
        if (m_pUISkillTreeDlg.m_bVisible)
            m_pUISkillTreeDlg.Close();
        m_pUITransactionDlg.EnterTransactionState();
    }

    /// <summary>Hands the rest of the packet to the window in which sold items are bought back.</summary>
    public void Rebuy25_Recv(Packet pkt)
    {
        if (BytesLeft(pkt) > 0)
            COffline2622Rebuy.Recv([.. Enumerable.Range(0, BytesLeft(pkt)).Select(_ => pkt.read_byte())]);
    }
}
