/*
 * Keeps the products the player means to buy as lines of number and count, and draws them. Clicks
 * change m_Basket, and ShowBasket then redraws rows and totals from it, looking up each product
 * anew. Buying goes from AskForBasket, which shows the confirmation, to BuyBasket, which notes the
 * lines in _asked and hands them to HostBasket. TakeResults later compares the answers with _asked
 * and takes out what was bought.
 */
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

// The basket. It keeps products by their number, since their places change with the catalogue.
public sealed partial class COffline2622PowerUpStore
{
    /// <summary>
    /// BASKET is both the number of rows and the limit of lines. COUNT_MAX bounds the count of the
    /// single purchase too, and must fit a byte.
    /// </summary>
    public const int BASKET = 7, COUNT_MAX = 28;

    private const double AnswerSeconds = 15;

    /// <summary>
    /// A line's index is also its row on screen, and the cancel button removes by it.
    /// </summary>
    public readonly List<(uint Id, byte Count)> m_Basket = [];

    // What was sent and not answered yet
    private readonly Dictionary<uint, byte> _asked = [];
    private readonly CQ7UIBase?[] m_pBasketRows = new CQ7UIBase?[BASKET];
    private readonly __IconItemSkill?[] m_BasketSpecs = new __IconItemSkill?[BASKET];
    private CQ7UIBase? m_pBasketConfirm;
    private CQ7UIString? m_pBasketTotal, m_pBasketTotal2;
    /// <summary>
    /// Only has a meaning while _asked holds something.
    /// </summary>
    private double _askedAt;

    /// <summary>What is sold under a number; null when that is over.</summary>
    public static PusItem? Product(uint id) => Items.FindIndex(item => item.Id == id) is >= 0 and var index ? Items[index] : null;

    private void FindBasket()
    {
        for (var row = 0; row < BASKET; row++)
        {
            m_pBasketRows[row] = Find(Numbered("purchase_list", row + 1));
            m_pBasketRows[row]?.SetVisible(false);
        }
        m_pBasketConfirm = Find("Basket_confirm");
        m_pBasketConfirm?.SetVisible(false);
        // The window and its confirmation use the same id, so the second lookup starts from the
        // confirmation, which must be found by then.
        const string total = "text_basket_total_price";
        (m_pBasketTotal, m_pBasketTotal2) = (OfflineUI.Child<CQ7UIString>(this, total), Str(m_pBasketConfirm, total));
        m_pBasketTotal?.SetString("");
    }

    private void FollowCatalogue()
    {
        // The pattern also fails for null, so lines go when their product is no longer sold or its
        // price type is not 0. The rows show this only after the next ShowBasket.
        m_Basket.RemoveAll(line => Product(line.Id) is not { PriceType: 0 });
        m_pConfirm?.SetVisible(false);
        m_pBasketConfirm?.SetVisible(false);
    }

    private void AddToBasket(PusItem product)
    {
        var line = m_Basket.FindIndex(line => line.Id == product.Id);
        // A product already in the basket can grow even when all rows are taken; at 28 it stays
        // 28.
        if (line >= 0)
            m_Basket[line] = (product.Id, (byte)Math.Min(COUNT_MAX, m_Basket[line].Count + 1));
        else if (m_Basket.Count < BASKET)
            m_Basket.Add((product.Id, 1));
        else
            SystemMsg(Q7Lang.L("The basket is full.", "Sepet dolu."));
        ShowBasket();
    }

    private void ShowBasket()
    {
        var total = 0L;
        for (var row = 0; row < BASKET; row++)
        {
            var former = m_BasketSpecs[row];
            m_BasketSpecs[row] = null;
            if (m_pBasketRows[row] is not { } shown)
                continue;
            // Past the last line this yields a count of 0, which hides the row. A line whose
            // product is gone is hidden too and adds nothing to the total.
            var (id, count) = m_Basket.ElementAtOrDefault(row);
            var product = count > 0 ? Product(id) : null;
            shown.SetVisible(product != null);
            if (product is not { } item)
                continue;
            if (former != null && former.GetItemID() != item.ItemId)
                shown.TakeNewMeaning(); // whoever clicks twice to take a line out keeps the next one
            // Widened before multiplying: 28 times 100,000,000 is 2,800,000,000, more than an int
            // holds.
            var amount = (long)item.Price * count;
            total += amount;
            m_BasketSpecs[row] = FillItem(shown, "item_icon", item.ItemId, item.BuyCount);
            Text(shown, "shopping_name", $"{ItemName(item.ItemId)} x{count}");
            Text(shown, "shopping_price", Num(amount));
        }
        m_pBasketTotal?.SetString(Money(total, 0));
        m_pBasketTotal2?.SetString(Money(total, 0));
    }

    private void AskForBasket()
    {
        if (m_Basket.Count == 0)
        {
            SystemMsg(Q7Lang.L("The basket is empty.", "Sepet boş."));
            return;
        }
        ShowBasket();
        m_pBasketConfirm?.SetVisible(true);
    }

    // The lines stay until they are answered, and until then they are not bought again.
    private void BuyBasket()
    {
        // After 15 seconds without a full answer the basket may be sent again.
        if (_asked.Count > 0 && Utilities.RealTime() - _askedAt < AnswerSeconds)
        {
            SystemMsg(RefundText(PleaseWait));
            return;
        }
        if (m_Basket.Count == 0 || HostBasket == null)
            return;
        _asked.Clear();
        foreach (var (id, count) in m_Basket)
            _asked[id] = count;
        _askedAt = Utilities.RealTime();
        // The host gets a copy, so later clicks do not alter what was sent.
        HostBasket([.. m_Basket]);
    }

    // Takes out what was sent and bought. What the player has added since, or another window bought, stays.
    private void TakeResults(List<(uint Id, bool IsBought)> results)
    {
        foreach (var (id, isBought) in results)
        {
            var line = m_Basket.FindIndex(line => line.Id == id);
            // Remove stands first so that an answered number is struck off even if it was not
            // bought or its line is gone.
            if (!_asked.Remove(id, out var bought) || !isBought || line < 0)
                continue;
            // Sent with 3 and raised to 5 since, a line keeps 2.
            if (m_Basket[line].Count > bought)
                m_Basket[line] = (id, (byte)(m_Basket[line].Count - bought));
            else
                m_Basket.RemoveAt(line);
        }
        ShowBasket();
    }
}
