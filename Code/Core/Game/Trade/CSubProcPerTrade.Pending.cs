/*
 * Keeps a trade's state, partner and window in fields; its methods have empty bodies, so calling
 * them changes none of these.
 */
namespace Velquor.Core;

public sealed partial class CSubProcPerTrade : CGameBase
{
    public void InitPerTradeDlg(CUIManager manager)
    {
    }

    public int m_ePerTradeState, m_iOtherID;

    public void EnterWaitMsgFromServerStatePerTradeReq()
    {
    }

    public CUIPerTradeDlg? m_pUIPerTradeDlg;

    public void ItemCountOK()
    {
    }

    public void ItemCountCancel()
    {
    }
}
