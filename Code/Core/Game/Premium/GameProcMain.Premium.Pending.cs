namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflineInitShoppingMallUI(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public void OfflineMsgRecv_Santa(Packet pkt)
    {
    }

    public void OfflineMsgRecv_ShoppingMall(Packet pkt)
    {
    }

    public void OfflineMsgRecv_WebPage(Packet pkt)
    {
    }
}
