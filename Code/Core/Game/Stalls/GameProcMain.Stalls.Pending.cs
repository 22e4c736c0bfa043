/*
 * Gives the game's stall hooks bodies that do nothing: packets are left unread, nothing is loaded,
 * drawn or sent, and the public fields keep whatever callers put in them.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public bool m_bOfflineMerchant;

    public bool m_bBuyMerchant25;

    public CUIMerchant? m_pUIMerchant;

    public void OfflineMsgRecv_Merchant(Packet pkt)
    {
    }

    public void MsgRecv_MerchantInOut25(Packet pkt)
    {
    }

    public void OfflineInitMerchantUI(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public void OfflineInitUIB_Merchant(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public void OfflineTickB_Merchant()
    {
    }

    public void TickMerchantNotice25()
    {
    }

    public void RenderStallShapes25()
    {
    }

    public bool MerchantNoMove25(bool tell) => false;

    /// <summary>
    /// False means that no stall took the click.
    /// </summary>
    public bool OfflineMerchantRClick(_POINT pointer) => false;

    public void OfflineMerchantCommand()
    {
    }

    public void MsgSend_MerchantDravosaList25()
    {
    }

    public void OfflineMerchantStallClear(int ownerId)
    {
    }
}
