namespace Velquor.Core;

/// <summary>The power-up store. Its static members are what every store window reads, and asks the server through.</summary>
public sealed partial class COffline2622PowerUpStore : COffline2622Window
{
    /// <summary>The code of a refund for which it is too early.</summary>
    public const byte PleaseWait = 4;

    public static COffline2622PowerUpStore? s_pInstance;

    /// <summary>What is on sale, in the server's order.</summary>
    public static readonly List<PusItem> Items = [];

    /// <summary>The categories that are offered.</summary>
    public static readonly List<PusCat> Cats = [];

    /// <summary>The purchases that can be given back.</summary>
    public static readonly List<RefundRow> Refunds = [];

    /// <summary>What the account has of the two currencies.</summary>
    public static uint TC, TL;

    /// <summary>Whether the server has told the balances since this character entered.</summary>
    public static bool BalanceKnown;

    /// <summary>Another number tells that something else is on sale, or at another price.</summary>
    public static int CatalogueNumber { get; private set; }

    /// <summary>Asks for the catalogue, the balances and the refunds, and opens the store of the web.</summary>
    public static Action? HostRequest, HostBalance, HostRefundList, HostWeb;

    /// <summary>Buys a product so many times.</summary>
    public static Action<uint, byte>? HostBuy;

    /// <summary>Buys a product for somebody: price type, product and name.</summary>
    public static Action<byte, uint, string?>? HostGift;

    public static Action<List<(uint Id, byte Count)>>? HostBasket;

    /// <summary>Gives back a purchase, by its serial number.</summary>
    public static Action<ulong>? HostReturn;

    // The window manager may have released the window.
    private static COffline2622PowerUpStore? Living => s_pInstance is { m_pParent: not null } window ? window : null;

    /// <summary>Takes a new catalogue. Whoever was about to buy sees the new prices first.</summary>
    public static void Catalog(List<PusItem> items)
    {
        if (!Items.SequenceEqual(items))
        {
            Refill(Items, items);
            CatalogueNumber++;
            Living?.FollowCatalogue();
        }
        RebuildShown();
    }

    public static void Categories(List<PusCat> categories)
    {
        Refill(Cats, categories.FindAll(category => category.Status != 0));
        CatalogueNumber++;
        RebuildShown();
    }

    public static void Balance(uint tc, uint tl)
    {
        TC = tc;
        TL = tl;
        BalanceKnown = true;
        Living?.ShowBalance();
    }

    public static void RefundList(List<RefundRow> rows)
    {
        Refill(Refunds, rows);
        if (Living is { m_pRefund.m_bVisible: true } window)
            window.ShowRefunds();
    }

    /// <summary>Takes the answer to a basket, whichever window sent it.</summary>
    public static void BasketResult(List<(uint Id, bool IsBought)> results)
    {
        Living?.TakeResults(results);
        CGameProcedure.s_pProcMain?.m_pUIPowerUp25?.TakeResults(results);
    }

    public static void RefundResult(byte code)
    {
        const byte refunded = 7, changed = 8;
        s_refund.End();
        if (RefundText(code) is { } text)
            SystemMsg(text);
        if (code == refunded || code == changed && Living is { m_pRefund.m_bVisible: true })
            HostRefundList?.Invoke();
    }

    /// <summary>What the player is told of a refund; null for a code without a text.</summary>
    public static string? RefundText(byte code) => code switch
    {
        2 => Q7Lang.L("The item was not found.", "Eşya bulunamadı."),
        3 => Q7Lang.L("The refund time has expired.", "İade süresi doldu."),
        PleaseWait => Q7Lang.L("Please wait a moment.", "Lütfen biraz bekle."),
        5 => Q7Lang.L("The item is not in your inventory.", "Eşya çantanda değil."),
        6 => Q7Lang.L("The item has been used.", "Eşya kullanılmış."),
        7 => Q7Lang.L("The item was refunded.", "Eşya iade edildi."),
        _ => null,
    };

    /// <summary>What a player has to know before he pays in TL.</summary>
    public static string NoRefundOfTL => Q7Lang.L("What is paid in TL cannot be refunded.", "TL ile ödenen iade edilemez.");

    /// <summary>An amount with its currency.</summary>
    public static string Money(long amount, byte priceType) => Num(amount) + (priceType != 0 ? " TL" : " TC");

    private static void RebuildShown()
    {
        if (Living is { m_bVisible: true } window)
            window.Rebuild();
    }

    private static void Refill<T>(List<T> list, List<T> content)
    {
        list.Clear();
        list.AddRange(content);
    }

    // The next character may be of another account.
    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        WindowSetUp.Drop(ref s_pInstance);
        Items.Clear();
        Cats.Clear();
        Refunds.Clear();
        s_refund.End();
        CatalogueNumber = 0;
        TC = TL = 0;
        BalanceKnown = false;
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics()
    {
        HostRequest = HostBalance = HostRefundList = HostWeb = null;
        HostBuy = null;
        HostGift = null;
        HostBasket = null;
        HostReturn = null;
    }

    /// <summary>A product.</summary>
    /// <param name="Id">What requests and results name it by.</param>
    /// <param name="Price">Of one purchase.</param>
    /// <param name="BuyCount">The items that one purchase brings.</param>
    /// <param name="PriceType">0 for TC, anything else for TL.</param>
    public readonly record struct PusItem(uint Id, uint ItemId, uint Price, uint BuyCount, byte Cat, byte PriceType);

    /// <param name="Status">0 when it is not offered.</param>
    public readonly record struct PusCat(byte Id, string? Name, byte Status);

    /// <param name="Expire">Until when, in seconds since 1970 (UTC); 0 when the server does not say.</param>
    public readonly record struct RefundRow(ulong Serial, uint ItemId, uint Price, uint Expire);
}
