namespace Velquor.Core;

public sealed partial class CUIShoppingMall : CQ7UIBase
{
    public static Func<List<OfflineStoreEntry>>? HostCatalog;

    public static Func<int>? HostBalance, HostBalanceTL;

    public readonly record struct OfflineStoreEntry(int ItemId, int CatalogId, int Price, string Name, int Category, int BuyCount, byte PriceType);

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostCatalog = null;
        HostBalance = null;
        HostBalanceTL = null;
    }
}
