namespace Velquor.Core;

// The main windows, as taskbar and keys open and close them. Each gives true when its window is open afterwards.
public partial class CGameProcMain
{
    /// <summary>The skill tree takes the place of bag, shop and storage.</summary>
    public bool CommandToggleUISkillTree()
    {
        if (IsTradingWithPlayer)
            return m_pUISkillTreeDlg.m_bVisible;
        if (m_pUISkillTreeDlg.m_bVisible)
        {
            m_pUISkillTreeDlg.Close();
            return false;
        }
        if (m_pUIInventory.m_bVisible)
            m_pUIInventory.Close(false);
        if (m_pUITransactionDlg.m_bVisible)
            m_pUITransactionDlg.LeaveTransactionState();
        if (ActiveWare25.m_bVisible)
            ActiveWare25.LeaveWareHouseState();
        s_pUIMgr!.SetFocusedUI(m_pUISkillTreeDlg);
        m_pUISkillTreeDlg.Open();
        return true;
    }

    public bool CommandToggleUIState()
    {
        if (m_pUIVar.m_bVisible)
        {
            m_pUIVar.Close();
            return false;
        }
        s_pUIMgr!.SetFocusedUI(m_pUIVar);
        m_pUIVar.Open();
        return true;
    }

    /// <summary>The bag stays shut beside a shop or a storage, which show its items themselves.</summary>
    public bool CommandToggleUIInventory()
    {
        if (IsTradingWithPlayer || m_pUINpcEvent.m_bVisible || m_pUIInn.m_bVisible || m_pUICreateClanName.m_bVisible)
            return false;
        if (m_pUIInventory.m_bVisible)
        {
            m_pUIInventory.Close(true);
            return false;
        }
        if (ActiveWare25.m_bVisible || m_pUITransactionDlg.m_bVisible)
            return false;
        if (m_pUISkillTreeDlg.m_bVisible)
            m_pUISkillTreeDlg.Close();
        s_pUIMgr!.SetFocusedUI(m_pUIInventory);
        m_pUIInventory.Open(CUIInventory.INV_STATE_NORMAL);
        return true;
    }

    public bool CommandToggleUIMiniMap() => m_pUIStateBarAndMiniMap.ToggleMiniMap();
}
