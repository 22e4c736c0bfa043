/*
 * Runs the panel that lists purchases and asks the server to take one back. OpenRefunds shows the
 * rows already in Refunds and requests a new list, which RefundList draws when it comes. A click
 * on a row's return button goes through GiveBack, and s_refund holds back further requests until
 * RefundResult ends the wait. FindRefunds has to run first, as the other instance methods use the
 * controls it finds.
 */
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

// What can be given back.
public sealed partial class COffline2622PowerUpStore
{
    public const int REFUND_ROWS = 18;

    private readonly CQ7UIBase?[] m_pRefundRows = new CQ7UIBase?[REFUND_ROWS];
    private readonly __IconItemSkill?[] m_RefundSpecs = new __IconItemSkill?[REFUND_ROWS];
    private CQ7UIBase? m_pRefund;

    private static readonly AnswerWait s_refund = new(TellOfSilence);

    private void FindRefunds()
    {
        m_pRefund = Find("base_refund");
        for (var row = 0; row < REFUND_ROWS; row++)
            m_pRefundRows[row] = COfflineUI.Find(m_pRefund, Numbered("refund_items_", row));
        m_pRefund?.SetVisible(false);
    }

    /// <summary>Asks the server to take a purchase back; false while it has not answered the last such request.</summary>
    public static bool GiveBack(ulong serial)
    {
        if (s_refund.IsOn)
            return false;
        // Begun before the hook runs, so that an answer given within the call finds a wait to end.
        s_refund.Begin();
        HostReturn?.Invoke(serial);
        return true;
    }

    /// <summary>Once a frame, also while no store is open.</summary>
    public static void TickRefund() => s_refund.Tick();

    // The purchase may have been taken back all the same, so the list comes anew.
    private static void TellOfSilence()
    {
        var text = Q7Lang.L("The store did not answer. Please try again.", "Mağaza yanıt vermedi. Lütfen yeniden dene.");
        SystemMsg(text);
        COfflinePusStore.OnRefundResult(text);
        HostRefundList?.Invoke();
    }

    private void ShowRefunds()
    {
        m_pRefund?.TakeNewMeaning();
        for (var row = 0; row < REFUND_ROWS; row++)
        {
            // Cleared before the row is judged, so a row that falls empty does not keep the item
            // it showed before.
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
            // Visible before the request goes out, because RefundList redraws only a visible
            // panel.
            m_pRefund.SetVisible(true);
            ShowRefunds();
        }
        HostRefundList?.Invoke();
    }

    /// <summary>
    /// The last test of the chain sends the request: GiveBack runs only for a row with a purchase,
    /// and its false brings the text for PleaseWait.
    /// </summary>
    private void OnRefundButton(string id, CQ7UIBase sender)
    {
        if (id == "btn_close")
            m_pRefund!.SetVisible(false);
        else if (id == "btn_ireturn" && RowOf(sender, m_pRefundRows) is >= 0 and var row && row < Refunds.Count && !GiveBack(Refunds[row].Serial))
            SystemMsg(RefundText(PleaseWait));
    }
}
