namespace Velquor.Core;

public sealed partial class CUIShoppingMall : CQ7UIBase
{
    public static Func<List<OfflineStoreEntry>>? HostCatalog;

    public static Func<int>? HostBalance, HostBalanceTL;

    public sealed class OfflineStoreEntry;

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostCatalog = null;
        HostBalance = null;
        HostBalanceTL = null;
    }
}
