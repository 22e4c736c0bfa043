/*
 * Reads the first byte of a shopping mall packet and passes the rest to MsgRecv_Letter25 only when
 * that byte is STORE_LETTER25.
 */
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
        if (pkt.read_byte() == Mail25.STORE_LETTER25)
            MsgRecv_Letter25(pkt);
    }

    public void OfflineMsgRecv_WebPage(Packet pkt)
    {
    }
}
