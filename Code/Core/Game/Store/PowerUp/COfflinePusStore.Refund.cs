/*
 * Lists the purchases that can still be given back, requests a refund and shows the answer in the
 * same pop-up. OpenRefund asks for the list and at once draws what Store.Refunds holds; OnRefunds
 * and OnRefundResult draw again when news comes, but only while the window and this pop-up are
 * open. ShowRefundPopup builds everything from m_iRefundTop and m_szRefundStatus, so these must be
 * set before it is called. OpenWeb is separate and leaves the store for the browser.
 */
using System.Globalization;
using Store = Velquor.Core.COffline2622PowerUpStore;

namespace Velquor.Core;

// Taking back what was bought lately, and the way to the store in the browser.
public sealed partial class COfflinePusStore
{
    public const int REFUND_ROWS = 5;

    private bool m_bRefundOpen;
    /// <summary>
    /// Index of the first row on the page, counted among the refundable rows only, not in
    /// Store.Refunds.
    /// </summary>
    private int m_iRefundTop;
    private string m_szRefundStatus = "";

    /// <summary>The list of refundable purchases has changed.</summary>
    public static void OnRefunds()
    {
        if (s_pInstance is { m_bVisible: true, m_bRefundOpen: true } store)
        {
            // Restarts the waiting time in MouseProc, which ignores presses for the next 500
            // milliseconds. The new list may have put another row under the mouse, and a second
            // click would refund that one.
            store.m_iPopupChanged = Now();
            store.ShowRefundPopup();
        }
    }

    /// <summary>The server has answered a refund.</summary>
    public static void OnRefundResult(string? text)
    {
        if (s_pInstance is not { m_bVisible: true, m_bRefundOpen: true } store)
            return;
        store.m_iPopupChanged = Now();
        store.m_szRefundStatus = text ?? "";
        store.ShowRefundPopup();
    }

    public void OpenRefund()
    {
        m_iRefundTop = 0;
        m_szRefundStatus = Q7Lang.L("Unused items can be refunded within one hour of the purchase.",
            "Kullanılmamış ürün, satın almadan sonra bir saat içinde iade edilebilir.");
        // Without a host nothing is requested, and the pop-up shows the list as it stands.
        Store.HostRefundList?.Invoke();
        ShowRefundPopup();
    }

    public void ShowRefundPopup()
    {
        const uint header = 0xFF151516, headerText = 0xFFA0A0A0, status = 0xFFFFCC33;
        // The picture belongs to the finished purchase, so the fills below cover its title and
        // column heads before the new texts are written.
        var (x, y) = Popup("popup_buyComplete");
        m_bRefundOpen = true;
        Fill(m_pPop, TitleBar, x + 12, y + 9, 200, 26);
        PopTxt("Refund", x + 18, y + 12, 190, 20, 13, Title, LEFT);
        Fill(m_pPop, header, x + 19, y + 53, 444, 28);
        PopTxt("Item", x + 27, y + 58, 167, 20, 12, headerText, CENTER);
        PopTxt("Refund price", x + 194, y + 58, 90, 20, 12, headerText, CENTER);
        PopTxt("Refund until", x + 284, y + 58, 90, 20, 12, headerText, CENTER);

        var rows = Store.Refunds.FindAll(IsRefundable);
        // Rows run out while the pop-up is open, so the page may no longer exist. The limit is the
        // start of the last page: 11 rows give 10 / 5 * 5 = 10, while 5 rows give 0.
        m_iRefundTop = Math.Clamp(m_iRefundTop, 0, Math.Max(0, (rows.Count - 1) / REFUND_ROWS * REFUND_ROWS));
        if (rows.Count == 0)
            PopTxt(Q7Lang.L("There are no items that can be refunded.", "İade edilebilecek ürün yok."), x + 18, y + 130, 446, 20, 12, LightGrey, CENTER);
        foreach (var (i, row) in rows.Skip(m_iRefundTop).Take(REFUND_ROWS).Index())
            RefundLine(row, x, y, i);

        PopHit(x + 468, y + 52, 18, 16, () => Turn(-REFUND_ROWS));
        PopHit(x + 468, y + 203, 18, 16, () => Turn(REFUND_ROWS));
        PopTxt(m_szRefundStatus, x + 18, y + 218, 446, 16, 11, status, CENTER);
        PopHit(x + 232.1f, y + 235.4f, ButtonWidth, ButtonHeight, ClosePopup);

        void Turn(int by)
        {
            // A step beyond either end does nothing. With seven rows, 0 may go to 5, but 10 is
            // refused.
            if (m_iRefundTop + by < 0 || m_iRefundTop + by >= rows.Count)
                return;
            m_iRefundTop += by;
            ShowRefundPopup();
        }
    }

    public void DoRefund(ulong serial, string name)
    {
        const int nameLength = 30;
        // False from GiveBack means the request was not accepted now, and the status asks the
        // player to wait. Otherwise it says only that the refund was requested; the result comes
        // through OnRefundResult.
        m_szRefundStatus = Store.GiveBack(serial)
            ? Q7Lang.L("Refund requested: ", "İade istendi: ") + Cut(name, nameLength)
            : Store.RefundText(Store.PleaseWait)!;
        ShowRefundPopup();
    }

    public void OpenWeb()
    {
        // Checked before Close, so the window stays open when there is nothing to lead to.
        if (Store.HostWeb is not { } open)
            return;
        Close();
        open();
    }

    private void RefundLine(Store.RefundRow row, float x, float y, int index)
    {
        // Lower than the rows of a purchase: five fit above the status.
        const float firstRow = 83, height = 27;
        const uint buttonEdge = 0xFF0C0C0C, button = 0xFF5C4B37;
        // The fifth row ends at 83 + 5 * 27 = 218, exactly where the status begins, so a larger
        // height or REFUND_ROWS would run into it.
        var (top, name) = (y + firstRow + height * index, ItemName(row.ItemId));
        PicRect(m_pPop, "la_buyListTable", x + 18, top, 446, height);
        PopTxt(Cut(name, NameLength), x + 27, top + 3, 167, 21, 12, Grey, CENTER);
        PopTxt(Num(row.Price), x + 194, top + 3, 90, 21, 12, Grey, CENTER);
        PopTxt(TimeOfDay(row.Expire), x + 284, top + 3, 90, 21, 12, Grey, CENTER);
        Fill(m_pPop, buttonEdge, x + 384, top + 3, 66, 21);
        Fill(m_pPop, button, x + 385, top + 4, 64, 19);
        PopTxt("Refund", x + 384, top + 4, 66, 19, 11, LineColor.White, CENTER);
        PopHit(x + 384, top + 3, 66, 21, () => DoRefund(row.Serial, name));
    }

    // A minute longer than the period, so that the server's clock decides.
    private static bool IsRefundable(Store.RefundRow row) => row.Expire == 0 || ItemTime.SecondsUntil(row.Expire + ItemTime.Minute) >= 0;

    /// <summary>
    /// Takes Unix seconds and shows the player's local time; zero means no time is known. The
    /// invariant culture keeps the colon, which some cultures replace.
    /// </summary>
    private static string TimeOfDay(uint moment) =>
        moment == 0 ? "-" : DateTimeOffset.FromUnixTimeSeconds(moment).ToLocalTime().ToString("HH:mm", CultureInfo.InvariantCulture);
}
