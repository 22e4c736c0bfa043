namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflinePremiumMessage()
    {
    }

    public int PremiumHours25(byte type) => 0;

    public void UpdatePremium25()
    {
    }

    public void BB11_Tick_Pus()
    {
    }

    public void OfflineInitShoppingMallUI(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public void OfflineInitNameChangeUI(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public void OfflineInitTransformUI(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public void OfflineMsgRecv_Santa(Packet pkt)
    {
    }

    public void OfflineMsgRecv_ShoppingMall(Packet pkt)
    {
    }

    public void OfflineMsgRecv_NameChange(Packet pkt)
    {
    }

    public void OfflineMsgRecv_WebPage(Packet pkt)
    {
    }

    public void MsgRecv_Premium25(Packet pkt)
    {
    }
}
