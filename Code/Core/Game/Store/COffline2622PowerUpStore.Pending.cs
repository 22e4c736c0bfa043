/*
 * Keeps the store's catalogue, purchases and balances in static fields, and lets callers reach the
 * host through nullable delegates. Catalog, Categories, Balance and the other methods that take
 * answers leave these fields as they are, so a reader finds only what was put into them directly.
 * RefundText gives null for each code, which a caller must expect before showing a text.
 * ResetHooks, marked for the client lifetime, drops the delegates but does not touch the lists and
 * balances.
 */
namespace Velquor.Core;

public static partial class COffline2622PowerUpStore
{
    public static readonly List<PusItem> Items = [];

    public static readonly List<PusCat> Cats = [];

    public static readonly List<RefundRow> Refunds = [];

    public static uint TC, TL;

    public static bool BalanceKnown;

    public static Action? HostRequest, HostBalance, HostRefundList, HostWeb;

    public static Action<uint, byte>? HostBuy;

    public static Action<byte, uint, string?>? HostGift;

    public static Action<List<(uint Id, byte Count)>>? HostBasket;

    public static Action<ulong>? HostReturn;

    public readonly record struct PusItem(uint Id, uint ItemId, uint Price, uint BuyCount, byte Cat, byte PriceType);

    public readonly record struct PusCat(byte Id, string? Name, byte Status);

    public readonly record struct RefundRow(ulong Serial, uint ItemId, uint Price, uint Expire);

    public static void Catalog(List<PusItem> items)
    {
    }

    public static void BasketResult(List<(uint Id, bool IsBought)> results)
    {
    }

    public static void Categories(List<PusCat> categories)
    {
    }

    public static void Balance(uint tc, uint tl)
    {
    }

    public static void RefundList(List<RefundRow> rows)
    {
    }

    public static void RefundResult(byte code)
    {
    }

    public static string? RefundText(byte code) => null;

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostRequest = null;
        HostBalance = null;
        HostRefundList = null;
        HostWeb = null;
        HostBuy = null;
        HostGift = null;
        HostBasket = null;
        HostReturn = null;
    }
}
