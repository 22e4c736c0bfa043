namespace Velquor.Core;

// Where the premium store reads what is on sale, and what the account has.
public sealed partial class CUIShoppingMall
{
    public static Func<List<OfflineStoreEntry>>? HostCatalog;

    /// <summary>The balances in TC and TL; -1 until the server has told them.</summary>
    public static Func<int>? HostBalance, HostBalanceTL;

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostCatalog = null;
        HostBalance = null;
        HostBalanceTL = null;
    }

    /// <summary>A product as the premium store sees it.</summary>
    /// <param name="CatalogId">What requests name it by.</param>
    /// <param name="BuyCount">The items that one purchase brings.</param>
    /// <param name="PriceType">0 for TC, anything else for TL.</param>
    public readonly record struct OfflineStoreEntry(int ItemId, int CatalogId, int Price, string Name, int Category, int BuyCount, byte PriceType);
}
