namespace Velquor.Core;

// Buying one product, for oneself or as a gift.
public sealed partial class COffline2622PowerUpStore
{
    private PusItem _confirmed;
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
        (_confirmed, m_iConfirmCount) = (product, 1);
        m_pConfirmSpec = FillItem(m_pConfirm, "shopping_icon", product.ItemId, product.BuyCount);
        Text(m_pConfirm, "shopping_price", ItemName(product.ItemId)); // the layout has the ids of name and price the other way round
        m_pGiftName?.SetString("");
        m_pConfirm.SetVisible(true);
        UpdateConfirm();
    }

    private void UpdateConfirm()
    {
        if (m_pConfirm is not { m_bVisible: true })
            return;
        var (total, balance) = ((long)_confirmed.Price * m_iConfirmCount, _confirmed.PriceType != 0 ? TL : TC);
        Text(m_pConfirm, "shopping_name", Q7Lang.L("Price: ", "Fiyat: ") + Money(total, _confirmed.PriceType));
        Text(m_pConfirm, "shopping_quantity", Q7Lang.L("Quantity: ", "Adet: ") + (long)_confirmed.BuyCount * m_iConfirmCount);
        Text(m_pConfirm, "str_count", $"{m_iConfirmCount}");
        Text(m_pConfirm, "shopping_after", balance >= total ? Money(balance - total, _confirmed.PriceType) : Q7Lang.L("Not enough", "Yetersiz"));
    }

    private void OnConfirmButton(string id)
    {
        switch (id)
        {
            case "btn_up" or "btn_down":
                m_iConfirmCount = Math.Clamp(m_iConfirmCount + (id == "btn_up" ? 1 : -1), 1, COUNT_MAX);
                UpdateConfirm();
                break;
            case "btn_cancel":
                m_pConfirm!.SetVisible(false);
                break;
            case "btn_confirm":
                Buy();
                m_pConfirm!.SetVisible(false);
                break;
        }
    }

    private string Receiver() => m_pGiftName?.GetString()?.Trim() ?? "";

    // A gift is always a single one, and the price must say so before it is confirmed.
    private void TickConfirm()
    {
        if (m_iConfirmCount <= 1 || m_pConfirm is not { m_bVisible: true } || Receiver().Length == 0)
            return;
        m_iConfirmCount = 1;
        UpdateConfirm();
    }

    private void Buy()
    {
        if (Receiver() is { Length: > 0 } receiver)
            HostGift?.Invoke(_confirmed.PriceType, _confirmed.Id, receiver);
        else
            HostBuy?.Invoke(_confirmed.Id, (byte)m_iConfirmCount);
    }
}
