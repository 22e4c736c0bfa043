/*
 * Loads the shop and warning windows and hands each message of the family to its handler. The
 * warning's OK sends the request to open the store. The answer reaches TakeStoreOpen, which opens
 * a store or tells why not.
 */
namespace Velquor.Core;

// The family of messages that the stores and the mail share, and the windows before the stores.
public partial class CGameProcMain
{
    private const byte WebStoreOpen = Packets.STORE_OPEN;

    public CUIShoppingMall? m_pUIShoppingMall;

    /// <summary>Asks whether the player means it, before the store of the web opens.</summary>
    public CUIOfflineDlgB? m_pUIStoreWarning;

    public void OfflineInitShoppingMallUI(__TABLE_UI_RESRC row, int width, int height)
    {
        m_pUIShoppingMall = OfflineLoadWindowB<CUIShoppingMall>(row.szShopMall, width, height, Q7UIDef.UISTYLE_SHOW_ME_ALONE);
        m_pUIStoreWarning = OfflineLoadWindowB(new CUIOfflineDlgB(editId: ""), row.szMsgBoxOkCancel, width, height, Q7UIDef.UISTYLE_USER_MOVE_HIDE);
        // Nothing is set when the warning did not load; OfflinePowerUpStoreButton then sends the
        // request without asking.
        m_pUIStoreWarning?.OnOk = MsgSend_StoreOpen;
        ChatCommandWords.Register(COffline2622PowerUpStore.Open25, "powerup", "guclendirme", "güçlendirme");
        ChatCommandWords.Register(() => m_pUIShoppingMall?.Open(), "mall", "carsi", "çarşı");
    }

    public void OfflineMsgRecv_ShoppingMall(Packet pkt)
    {
        // The first byte chooses the handler, which reads the rest; other values are ignored.
        switch (pkt.read_byte())
        {
            case WebStoreOpen: TakeStoreOpen(pkt.read_short()); break;
            case WebStoreClose: MsgRecv_StoreClose25(pkt); break;
            case Mail25.STORE_LETTER25: MsgRecv_Letter25(pkt); break;
        }
    }

    private void TakeStoreOpen(short result)
    {
        const short opens = 1;
        // Both -2 and -9 give text 10501; a result without its own text, such as 0, gives 10505.
        if (result != opens)
            MsgOutput(OfflineUI.Text(result switch { -2 or -9 => 10501, -3 => 10502, -4 => 10503, -7 => 10504, -8 => 10714, _ => 10505 }), LineColor.Loss);
        else if (!OpenPowerUp25())
            PusFlashOpen25();
    }
}
