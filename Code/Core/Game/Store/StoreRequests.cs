/*
 * Opens the power-up store and connects it to the server and to its views through delegates.
 * WireRequests fills the Host delegates that send packets, whose answers come back through
 * StoreAnswers. WireViews gives the premium store its catalogue and balances and binds Open to the
 * button and the key. The delegates read Store when they are called, so the views get its present
 * content.
 */
using static Velquor.Core.CGameProcMain;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Core;

/// <summary>The power-up store: how it opens, and what it asks of the server.</summary>
internal static class StoreRequests
{
    public const byte RefundRows = 1;

    private const byte StoreCatalogue = 0, StoreBuy = 1, StoreGift = 3, StoreBasket = 4, StoreBalance = 5;
    private const byte RefundItem = 0;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// The mobile panel is taken only in mobile mode, when it exists and MobilPrefab accepts it. In
    /// the other cases OpenFlash runs, which WebStore also uses when it has no site to open.
    /// </summary>
    public static void Open()
    {
        if (COfflineUI.Mobil25 && Main.m_pUIPowerUp25 is { } view && CMobilVeri25.MobilPrefab(view))
        {
            Main.InitHookWindows25();
            view.MobilMagazaAc25();
        }
        else
        {
            OpenFlash();
        }
    }

    public static void OpenFlash()
    {
        Main.InitHookWindows25();
        // The request goes out before the window opens. The answer comes later as a packet, so the
        // window must be able to open with what the store holds at that moment.
        Store.HostRequest?.Invoke();
        if (COfflinePusStore.OpenStore())
        {
            Main.m_pUIPusFlash25 = COfflinePusStore.s_pInstance;
            return;
        }
        Main.MsgOutput(
            Q7Lang.L(@"The Power-Up Store cannot be opened (UI\pus_flash_*.dxt).", @"Power-Up Store açılamadı (UI\pus_flash_*.dxt)."), LineColor.Loss);
    }

    /// <summary>What the premium store sells: what has a price, and a category that is offered when any is known.</summary>
    public static List<CUIShoppingMall.OfflineStoreEntry> Catalogue()
    {
        // An empty set means that no categories have arrived, and then the filter lets items of
        // any category through.
        var offered = Store.Cats.Select(category => category.Id).ToHashSet();
        // Prices and counts arrive unsigned and are capped at the largest int: 3,000,000,000
        // becomes 2,147,483,647, not a negative price. A BuyCount of 0 is sold as 1.
        return [.. Store.Items.Where(item => item.Price > 0 && (offered.Count == 0 || offered.Contains(item.Cat))).Select(item =>
            new CUIShoppingMall.OfflineStoreEntry(
                ItemId: (int)item.ItemId, CatalogId: (int)item.Id, Price: int.CreateSaturating(item.Price),
                Name: COffline2622Window.ItemName(item.ItemId), Category: item.Cat,
                BuyCount: Math.Max(1, int.CreateSaturating(item.BuyCount)), PriceType: item.PriceType))];
    }

    /// <summary>
    /// The first byte after the extension's number selects the operation, and the fields after it
    /// must keep their order and width.
    /// </summary>
    [Wiring(WiringGroup.Extension)]
    private static void WireRequests()
    {
        Store.HostRequest = () => Send(Extension.Of(Extension.Store).U8(StoreCatalogue));
        Store.HostBalance = () => Send(Extension.Of(Extension.Store).U8(StoreBalance));
        Store.HostBuy = (id, count) => Send(Extension.Of(Extension.Store).U8(StoreBuy).U32(id).U8(count));
        Store.HostGift = (priceType, id, name) => Send(Extension.Of(Extension.Store).U8(StoreGift).U8(priceType).U32(id).Text16(name));
        Store.HostBasket = SendBasket;
        Store.HostRefundList = () => Send(Extension.Of(Extension.Refunds).U8(RefundRows));
        Store.HostReturn = serial => Send(Extension.Of(Extension.Refunds).U8(RefundItem).U64(serial).U8(0));
        Store.HostWeb = WebStore.TakeButton;
    }

    [Wiring(WiringGroup.Stores)]
    private static void WireViews()
    {
        Main.m_pUIPusFlash25 = null;
        CUIShoppingMall.HostCatalog = Catalogue;
        CUIShoppingMall.HostBalance = () => Shown(Store.TC);
        CUIShoppingMall.HostBalanceTL = () => Shown(Store.TL);
        COfflinePusStore.HostCategories = () => Store.Cats.ConvertAll(category => (category.Id, category.Name ?? ""));
        TaskbarButtons.Register(Open, "btn_powerup");
        PanelKeys.Otherwise(Open, "store");

        // Gives -1 while no balance is known, so that it differs from a true 0. A balance above
        // the int range is capped, because the cast would make it negative.
        static int Shown(uint balance) => Store.BalanceKnown ? (int)Math.Min(balance, int.MaxValue) : -1;
    }

    private static void SendBasket(List<(uint Id, byte Count)> lines)
    {
        // The number of lines goes ahead of them in one byte, then four bytes of id and one of
        // count for each. Two lines make 4, 2 and ten more bytes.
        var request = Extension.Of(Extension.Store).U8(StoreBasket).U8((byte)lines.Count);
        foreach (var (id, count) in lines)
            request.U32(id).U8(count);
        Send(request);
    }
}
