namespace Velquor.Core;

// Commands that only open and close windows.
public partial class CGameProcMain
{
    /// <summary>The storage window that is open; the plain one when none is.</summary>
    public CUIWareHouseDlg ActiveWare25 =>
        m_pUISistemWare79 is { m_bVisible: true } ? m_pUISistemWare79
        : m_pUIVipWare25 is { m_bVisible: true } ? m_pUIVipWare25
        : m_pUIClanWare25 is { m_bVisible: true } ? m_pUIClanWare25
        : m_pUIWareHouseDlg;

    public void CommandToggleUIChat() => SwapForms(m_pUIChatDlg, m_pUIChatDlg2);

    public void CommandToggleUIMsgWnd() => SwapForms(m_pUIMsgDlg, m_pUIMsgDlg2);

    /// <summary>True when the list of commands was hidden before.</summary>
    public bool CommandToggleCmdList()
    {
        var opens = !m_pUICmdList.m_bVisible;
        if (IsTradingWithPlayer)
            return opens;
        if (opens)
        {
            s_pUIMgr!.SetFocusedUI(m_pUICmdList);
            m_pUICmdList.Open();
        }
        else
        {
            m_pUICmdList.Close();
        }
        return opens;
    }

    public bool CommandToggleLevelGuide()
    {
        var opens = !m_pUILevelGuide.m_bVisible;
        m_pUILevelGuide.SetVisible(opens);
        return opens;
    }

    /// <summary>Asks for the rest of a command; false when that prompt is open already.</summary>
    public bool OpenCmdEdit(string msg)
    {
        if (m_pUICmdEdit.m_bVisible)
            return false;
        s_pUIMgr!.SetFocusedUI(m_pUICmdEdit);
        m_pUICmdEdit.Open(msg);
        return true;
    }

    private static void SwapForms(CQ7UIBase large, CQ7UIBase small)
    {
        var wasLarge = large.m_bVisible;
        large.SetVisibleWithNoSound(!wasLarge);
        small.SetVisibleWithNoSound(wasLarge);
    }
}
