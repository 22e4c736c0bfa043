/*
 * Gives callers static entry points to a store window: OpenStore answers false, so a caller must
 * not count on an open window, and the notifications return without changing anything.
 */
namespace Velquor.Core;

public sealed partial class COfflinePusStore : CQ7UIBase
{
    public static COfflinePusStore? s_pInstance;

    public static Func<List<(byte Id, string Name)>>? HostCategories;

    public static bool OpenStore() => false;

    public static void Tick25()
    {
    }

    public static void OnCatalog()
    {
    }

    public static void OnBasketResult(List<(uint Id, bool IsBought)> results)
    {
    }

    public static void Refresh()
    {
    }

    public static void OnRefunds()
    {
    }

    public static void OnRefundResult(string text)
    {
    }

    [Reset(Lifetime.Client)]
    private static void ResetHooks() => HostCategories = null;
}
