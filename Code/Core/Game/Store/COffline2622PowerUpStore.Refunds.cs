using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

// What can be given back.
public sealed partial class COffline2622PowerUpStore
{
    public const int REFUND_ROWS = 18;

    private readonly CQ7UIBase?[] m_pRefundRows = new CQ7UIBase?[REFUND_ROWS];
    private readonly __IconItemSkill?[] m_RefundSpecs = new __IconItemSkill?[REFUND_ROWS];
    private CQ7UIBase? m_pRefund;

    // The purchase whose answer is due
    private static ulong? s_returned;

    private void FindRefunds()
    {
        m_pRefund = Find("base_refund");
        for (var row = 0; row < REFUND_ROWS; row++)
            m_pRefundRows[row] = COfflineUI.Find(m_pRefund, Numbered("refund_items_", row));
        m_pRefund?.SetVisible(false);
    }

    /// <summary>Asks the server to take a purchase back, once until it answers.</summary>
    public static void GiveBack(ulong serial)
    {
        if (serial == s_returned)
            return;
        s_returned = serial;
        HostReturn?.Invoke(serial);
    }

    private void ShowRefunds()
    {
        m_pRefund?.TakeNewMeaning();
        for (var row = 0; row < REFUND_ROWS; row++)
        {
            m_RefundSpecs[row] = null;
            var (shown, hasPurchase) = (m_pRefundRows[row], row < Refunds.Count);
            shown?.SetVisible(hasPurchase);
            if (shown == null || !hasPurchase)
                continue;
            var purchase = Refunds[row];
            m_RefundSpecs[row] = FillItem(shown, "item_icon", purchase.ItemId, 1);
            Text(shown, Numbered("refund_item", row), ItemName(purchase.ItemId));
            Text(shown, Numbered("refund_price", row), Q7Lang.L("Refund Price : ", "İade bedeli : ") + Num(purchase.Price));
        }
    }

    private void OpenRefunds()
    {
        if (m_pRefund != null)
        {
            m_pRefund.SetVisible(true);
            ShowRefunds();
        }
        HostRefundList?.Invoke();
    }

    private void OnRefundButton(string id, CQ7UIBase sender)
    {
        if (id == "btn_close")
            m_pRefund!.SetVisible(false);
        else if (id == "btn_ireturn" && RowOf(sender, m_pRefundRows) is >= 0 and var row && row < Refunds.Count)
            GiveBack(Refunds[row].Serial);
    }
}
