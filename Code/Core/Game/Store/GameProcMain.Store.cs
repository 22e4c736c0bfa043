namespace Velquor.Core;

// What the rest of the game knows of the store. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public CUIWebView25? m_pUIPowerUp25;
    public COfflinePusStore? m_pUIPusFlash25;
    public CUIShoppingMall? m_pUIShoppingMall;

    /// <summary>Asks whether the player means it, before the store of the web opens.</summary>
    public CUIOfflineDlgB? m_pUIStoreWarning;

    public void MsgSend_StoreOpen() => Send(Request(Packets.WIZ_SHOPPING_MALL).U8(Packets.STORE_OPEN));

    public void MsgSend_StoreClose25() => WebStore.Close();

    [EachFrame(300)]
    public void BB11_Tick_Pus()
    {
        COfflinePusStore.Tick25();
        COffline2622PowerUpStore.TickRefund();
    }

    public void PowerUpStoreOpen25() => StoreRequests.Open();

    public void OfflineInitShoppingMallUI(__TABLE_UI_RESRC row, int width, int height) => WebStore.Load(row, width, height);
}
