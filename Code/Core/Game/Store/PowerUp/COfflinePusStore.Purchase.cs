using Entry = Velquor.Core.CUIShoppingMall.OfflineStoreEntry;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Core;

// A purchase goes out in lines, each of which the server answers. What was bought leaves the cart, whenever the answer comes.
public sealed partial class COfflinePusStore
{
    /// <summary>The most lines of one request, and the most units of one line.</summary>
    public const int PUS_BASKET_MAX = 7, PUS_COUNT_MAX = 28;

    private const int AnswerMilliseconds = 15000;

    /// <summary>The lines that were sent and are not answered yet.</summary>
    public readonly List<PendLine> m_Pending = [];

    /// <summary>What the running purchase has bought, one entry for each unit.</summary>
    public readonly List<Entry> m_Bought = [];

    // Lines that were given up. Their answer may still come, also after another purchase.
    private readonly List<PendLine> m_GivenUp = [];

    // What the open pop-up offers for its price; null when it offers nothing.
    private List<Entry>? m_Asked;

    private bool m_bAnyFail;
    private int m_iPendingStart;

    /// <summary>The server has answered lines of a purchase.</summary>
    public static void OnBasketResult(List<(uint Id, bool IsBought)> results) => s_pInstance?.BuyResult(results);

    public void Purchase(List<Entry> list)
    {
        var (tc, tl) = Totals(list);
        if (Refusal(tc, tl, Store.HostBasket != null) is { } refusal)
        {
            Message(refusal, error: true);
            return;
        }
        if (m_Pending.Count > 0)
        {
            Message(Q7Lang.L("Please wait for the previous purchase.", "Önceki satın almanın bitmesini bekle."), error: true);
            return;
        }
        ClosePopup();
        m_Bought.Clear();
        m_bAnyFail = false;
        foreach (var e in list)
        {
            if (m_Pending.Find(line => line.E.CatalogId == e.CatalogId && line.Count < PUS_COUNT_MAX) is { } line)
                line.Count++;
            else
                m_Pending.Add(new PendLine { E = e });
        }
        m_iPendingStart = Now();
        // The answer may come while the requests still go out.
        foreach (var request in m_Pending.ConvertAll(line => ((uint)line.E.CatalogId, (byte)line.Count)).Chunk(PUS_BASKET_MAX))
            Store.HostBasket!([.. request]);
    }

    public void BuyResult(List<(uint Id, bool IsBought)> results)
    {
        var wasPending = m_Pending.Count > 0;
        foreach (var (id, isBought) in results)
        {
            if (Take(m_Pending, id) is { } line)
            {
                m_bAnyFail |= !isBought;
                if (isBought)
                    m_Bought.AddRange(Enumerable.Repeat(line.E, line.Count));
            }
            else if (Take(m_GivenUp, id) is { } late && isBought)
            {
                TakeOutOfCart(Enumerable.Repeat(late.E, late.Count));
            }
        }
        ShowBalance();
        if (wasPending && m_Pending.Count == 0)
            FinishPurchase();
    }

    public void PendingTimeout()
    {
        if (m_Pending.Count == 0 || Now() - m_iPendingStart < AnswerMilliseconds)
            return;
        m_GivenUp.AddRange(m_Pending);
        m_Pending.Clear();
        m_bAnyFail = true;
        if (m_Bought.Count > 0)
            FinishPurchase();
        else if (m_bVisible)
            Message(Q7Lang.L("There was no answer from the store.\nPlease check your bag and balance.",
                "Mağazadan yanıt gelmedi.\nÇantanı ve bakiyeni denetle."), error: true);
    }

    public void FinishPurchase()
    {
        TakeOutOfCart(m_Bought);
        if (!m_bVisible)
            m_Bought.Clear();
        else if (m_Bought.Count == 0)
            Message("The item could not be bought.\nIf you are going to purchase many items, please check the space in your bag first.", error: true);
        else
            Completed(m_Bought, m_bAnyFail);
    }

    private void TakeOutOfCart(IEnumerable<Entry> bought)
    {
        foreach (var e in bought)
        {
            if (m_Cart.Find(line => line.E.CatalogId == e.CatalogId) is { } line && --line.Count <= 0)
                m_Cart.Remove(line);
        }
        if (m_bVisible && m_iPage == PAGE_CART)
            Rebuild();
    }

    // Why the player cannot pay; null when he can, or when only the server knows.
    private static string? Refusal(long tc, long tl, bool isConnected)
    {
        if (Balance() is >= 0 and var balance && balance < tc)
            return "There are not enough cash.";
        if (BalanceTL() is >= 0 and var second && second < tl)
            return Q7Lang.L("Your TL balance is not enough.", "TL bakiyen yetersiz.");
        return isConnected ? null : Q7Lang.L("The store is not available now.", "Mağaza şu an kullanılamıyor.");
    }

    private static PendLine? Take(List<PendLine> lines, uint id)
    {
        var i = lines.FindIndex(line => (uint)line.E.CatalogId == id);
        if (i < 0)
            return null;
        var line = lines[i];
        lines.RemoveAt(i);
        return line;
    }

    private static int Now() => unchecked((int)(long)(Utilities.RealTime() * 1000));

    /// <summary>Units of one entry that were ordered together.</summary>
    public sealed class PendLine
    {
        public required Entry E;
        public int Count = 1;
    }
}
