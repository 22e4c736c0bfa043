namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflineInitShoppingMallUI(__TABLE_UI_RESRC row, int width, int height)
    {
    }

    public void OfflineInitNameChangeUI(__TABLE_UI_RESRC row, int width, int height)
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

    public void MsgSend_PpCard25(string code)
    {
    }
}
