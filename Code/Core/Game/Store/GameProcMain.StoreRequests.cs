/*
 * Opens the power-up store and connects the store classes to the server and to each other. The two
 * wiring methods fill the Host delegates, through which those classes send requests and read the
 * catalogue and balances without knowing CGameProcMain. PowerUpStoreOpen25 chooses between the
 * small-screen view and the premium store, which PusFlashOpen25 opens after asking for the
 * catalogue.
 */
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Core;

// The power-up store: how it opens, and what it asks of the server.
public partial class CGameProcMain
{
    /// <summary>
    /// The byte that follows HOOK_PUS and names the request.
    /// </summary>
    private const byte StoreCatalogue = 0, StoreBuy = 1, StoreGift = 3, StoreBasket = 4, StoreBalance = 5;
    private const byte RefundItem = 0, RefundRows = 1;

    public COfflinePusStore? m_pUIPusFlash25;

    public void PowerUpStoreOpen25()
    {
        // The small-screen store needs the mode, the window and its prefab; if one is lacking, the
        // premium store opens.
        if (COfflineUI.Mobil25 && m_pUIPowerUp25 is { } view && CMobilVeri25.MobilPrefab(view))
        {
            InitHookWindows25();
            view.MobilMagazaAc25();
        }
        else
        {
            PusFlashOpen25();
        }
    }

    public void PusFlashOpen25()
    {
        InitHookWindows25();
        Store.HostRequest?.Invoke();
        if (COfflinePusStore.OpenStore())
        {
            m_pUIPusFlash25 = COfflinePusStore.s_pInstance;
            return;
        }
        MsgOutput(
            Q7Lang.L(@"The Power-Up Store cannot be opened (UI\pus_flash_*.dxt).", @"Power-Up Store açılamadı (UI\pus_flash_*.dxt)."), LineColor.Loss);
    }

    /// <summary>What the premium store sells: what has a price, and a category that is offered when any is known.</summary>
    public List<CUIShoppingMall.OfflineStoreEntry> PusFlashCatalog25()
    {
        // An empty set means that no category is known, and then every priced item passes.
        var offered = Store.Cats.Select(category => category.Id).ToHashSet();
        // Numbers too large for an int stop at its maximum instead of turning negative, and a
        // BuyCount of 0 is given as 1.
        return [.. Store.Items.Where(item => item.Price > 0 && (offered.Count == 0 || offered.Contains(item.Cat))).Select(item =>
            new CUIShoppingMall.OfflineStoreEntry(
                ItemId: (int)item.ItemId, CatalogId: (int)item.Id, Price: int.CreateSaturating(item.Price),
                Name: COffline2622Window.ItemName(item.ItemId), Category: item.Cat,
                BuyCount: Math.Max(1, int.CreateSaturating(item.BuyCount)), PriceType: item.PriceType))];
    }

    public void BB11_Tick_Pus() => COfflinePusStore.Tick25();

    [Wiring(WiringGroup.Extension)]
    private void WireStoreRequests()
    {
        Store.HostRequest = () => Send(Hook(HOOK_PUS).U8(StoreCatalogue));
        Store.HostBalance = () => Send(Hook(HOOK_PUS).U8(StoreBalance));
        Store.HostBuy = (id, count) => Send(Hook(HOOK_PUS).U8(StoreBuy).U32(id).U8(count));
        Store.HostGift = (priceType, id, name) => Send(Hook(HOOK_PUS).U8(StoreGift).U8(priceType).U32(id).Text16(name));
        Store.HostBasket = SendBasket;
        Store.HostRefundList = () => Send(Hook(HOOK_PUS_REFUND).U8(RefundRows));
        Store.HostReturn = serial => Send(Hook(HOOK_PUS_REFUND).U8(RefundItem).U64(serial).U8(0));
        Store.HostWeb = OfflinePowerUpStoreButton;
    }

    [Wiring(WiringGroup.Stores)]
    private void WireStoreViews()
    {
        m_pUIPusFlash25 = null;
        CUIShoppingMall.HostCatalog = PusFlashCatalog25;
        CUIShoppingMall.HostBalance = () => Shown(Store.TC);
        CUIShoppingMall.HostBalanceTL = () => Shown(Store.TL);
        COfflinePusStore.HostCategories = () => Store.Cats.ConvertAll(category => (category.Id, category.Name ?? ""));

        // -1 stands for a balance not known yet, apart from a true 0; 3,000,000,000 is shown as
        // 2,147,483,647.
        static int Shown(uint balance) => Store.BalanceKnown ? (int)Math.Min(balance, int.MaxValue) : -1;
    }

    private void SendBasket(List<(uint Id, byte Count)> lines)
    {
        // The number of lines goes first as one byte, then five bytes for each line. Buy keeps to
        // 7 lines a request, well within that byte.
        var request = Hook(HOOK_PUS).U8(StoreBasket).U8((byte)lines.Count);
        foreach (var (id, count) in lines)
            request.U32(id).U8(count);
        Send(request);
    }
}
