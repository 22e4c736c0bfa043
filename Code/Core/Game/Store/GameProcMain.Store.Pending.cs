namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflinePowerUpStoreButton()
    {
    }

    public List<CUIShoppingMall.OfflineStoreEntry> PusFlashCatalog25() => [];
}
