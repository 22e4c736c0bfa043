/*
 * Runs the panel that buys one product or gives it away. ShowConfirm notes the product's number
 * and a count of one, and UpdateConfirm looks the product up again each time it writes price,
 * quantity and remaining balance. The buttons change the count or end in Buy, which chooses
 * between gift and purchase by the receiver's name. TickConfirm runs with every drawing and keeps
 * a gift at one.
 */
namespace Velquor.Core;

// Buying one product, for oneself or as a gift.
public sealed partial class COffline2622PowerUpStore
{
    // The product's number
    private uint m_iConfirmItem;
    /// <summary>
    /// Stays within 1 and COUNT_MAX, which lets Buy cast it to a byte.
    /// </summary>
    private int m_iConfirmCount = 1;
    private CQ7UIBase? m_pConfirm;
    private CQ7UIEdit? m_pGiftName;
    private __IconItemSkill? m_pConfirmSpec;

    private void FindConfirmation()
    {
        m_pConfirm = Find("shopping_confirm");
        m_pGiftName = COfflineUI.Find<CQ7UIEdit>(m_pConfirm, "txt_gift_name");
        Text(m_pConfirm, "shopping_after", "");
        m_pConfirm?.SetVisible(false);
    }

    private void ShowConfirm(PusItem product)
    {
        if (m_pConfirm == null)
            return;
        (m_iConfirmItem, m_iConfirmCount) = (product.Id, 1);
        m_pConfirmSpec = FillItem(m_pConfirm, "shopping_icon", product.ItemId, product.BuyCount);
        Text(m_pConfirm, "shopping_price", ItemName(product.ItemId)); // the layout has the ids of name and price the other way round
        m_pGiftName?.SetString("");
        // Must precede UpdateConfirm, which does nothing while the panel is hidden.
        m_pConfirm.SetVisible(true);
        UpdateConfirm();
    }

    private void UpdateConfirm()
    {
        if (m_pConfirm is not { m_bVisible: true } || Product(m_iConfirmItem) is not { } product)
            return;
        // The price type picks the balance to compare. At a price of 40 and a balance of 100, two
        // leave 20, while three cost 120 and show "Not enough".
        var (total, balance) = ((long)product.Price * m_iConfirmCount, product.PriceType != 0 ? TL : TC);
        Text(m_pConfirm, "shopping_name", Q7Lang.L("Price: ", "Fiyat: ") + Money(total, product.PriceType));
        Text(m_pConfirm, "shopping_quantity", Q7Lang.L("Quantity: ", "Adet: ") + (long)product.BuyCount * m_iConfirmCount);
        Text(m_pConfirm, "str_count", $"{m_iConfirmCount}");
        Text(m_pConfirm, "shopping_after", balance >= total ? Money(balance - total, product.PriceType) : Q7Lang.L("Not enough", "Yetersiz"));
    }

    private void OnConfirmButton(string id)
    {
        switch (id)
        {
            case "btn_up" or "btn_down":
                // With a receiver entered, a raised count lasts only until TickConfirm runs again.
                m_iConfirmCount = Math.Clamp(m_iConfirmCount + (id == "btn_up" ? 1 : -1), 1, COUNT_MAX);
                UpdateConfirm();
                break;
            case "btn_cancel":
                m_pConfirm!.SetVisible(false);
                break;
            // If the product has left the catalogue, the click buys nothing and the panel stays.
            case "btn_confirm" when Product(m_iConfirmItem) is { } product:
                Buy(product);
                break;
        }
    }

    /// <summary>
    /// Trimmed, so a name of spaces alone counts as buying for oneself.
    /// </summary>
    private string Receiver() => m_pGiftName?.GetString()?.Trim() ?? "";

    // A gift is always a single one, and the price must say so before it is confirmed.
    private void TickConfirm()
    {
        if (m_iConfirmCount <= 1 || m_pConfirm is not { m_bVisible: true } || Receiver().Length == 0)
            return;
        m_iConfirmCount = 1;
        UpdateConfirm();
    }

    private void Buy(PusItem product)
    {
        // The gift call carries no count, which is why TickConfirm has to bring the shown price
        // down to a single one beforehand.
        if (Receiver() is { Length: > 0 } receiver)
            HostGift?.Invoke(product.PriceType, product.Id, receiver);
        else
            HostBuy?.Invoke(product.Id, (byte)m_iConfirmCount);
        m_pConfirm!.SetVisible(false);
    }
}
