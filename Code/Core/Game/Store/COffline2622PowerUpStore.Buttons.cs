/*
 * Routes clicks to the panel they belong to and picks the tooltip for the icon under the pointer.
 * OnButton asks the visible panels first and falls back to OnMainButton, where RowOf turns the
 * clicked control into a row, and the row into a product or basket line. OnRender corrects the
 * confirmation, draws, and then shows the item that ItemAt finds in the arrays filled together
 * with the rows.
 */
using System.Globalization;

namespace Velquor.Core;

// Buttons, and the tooltips of what the window shows.
public sealed partial class COffline2622PowerUpStore
{
    private const string TabPrefix = "btn_tab";

    // The icons are pictures.
    public override bool OfflineOwnTooltip => true;

    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_previous", "btn_next");

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        // Panels share ids such as btn_cancel with the main window, so the sender's place decides,
        // not the id alone.
        if (IsOf(m_pConfirm, sender))
        {
            OnConfirmButton(id);
            return true;
        }
        if (IsOf(m_pBasketConfirm, sender))
        {
            if (id == "btn_all_confirm")
                BuyBasket();
            // Every button of this panel closes it; only btn_all_confirm buys first.
            m_pBasketConfirm!.SetVisible(false);
            return true;
        }
        if (IsOf(m_pRefund, sender))
        {
            OnRefundButton(id, sender);
            return true;
        }
        return OnMainButton(id, sender);

        static bool IsOf(CQ7UIBase? panel, CQ7UIBase sender) => panel is { m_bVisible: true } && sender.IsBelow25(panel);
    }

    public override void OnRender()
    {
        // Ahead of the drawing, so that a count set back to one is already right in this frame.
        TickConfirm();
        base.OnRender();
        ShowItemTooltip(m_bVisible && CGameProcedure.PointerIn(this) is { } pointer ? ItemAt(pointer) : null);
    }

    protected override void OnHidden25() => ShowItemTooltip(null);

    /// <summary>
    /// The index of the row that contains the sender, or -1. Rows missing from the layout are
    /// skipped but keep their index, so it fits the arrays beside them.
    /// </summary>
    private static int RowOf(CQ7UIBase sender, IReadOnlyList<CQ7UIBase?> rows)
    {
        for (var row = 0; row < rows.Count; row++)
        {
            if (rows[row] is { } parent && sender.IsBelow25(parent))
                return row;
        }
        return -1;
    }

    private bool OnMainButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            case "btn_previous" or "btn_next":
                m_iPage = Math.Max(0, m_iPage + (id == "btn_next" ? 1 : -1));
                Rebuild();
                return true;
            case "btn_search":
                ApplySearch();
                return true;
            case "btn_add_basket" or "btn_purchase":
                // The cell holds an index into Items, or NoProduct when it is empty; a click on an
                // empty cell is taken and does nothing.
                if (RowOf(sender, m_Cells) is >= 0 and var cell && m_CellItem[cell] is not NoProduct and var product)
                    (id == "btn_purchase" ? ShowConfirm : (Action<PusItem>)AddToBasket)(Items[product]);
                return true;
            case "btn_cancel":
                // Rows and lines share their index; the check against Count covers a row without a
                // line.
                if (RowOf(sender, m_pBasketRows) is >= 0 and var line && line < m_Basket.Count)
                    m_Basket.RemoveAt(line);
                ShowBasket();
                return true;
            case "btn_refund":
                OpenRefunds();
                return true;
            case "btn_reseller":
                HostWeb?.Invoke();
                return true;
            case "btn_buyall":
                AskForBasket();
                return true;
            case "btn_clearall":
                m_Basket.Clear();
                ShowBasket();
                return true;
            default:
                return TakeTab(id) || base.OnButton(id, sender);
        }
    }

    /// <summary>
    /// Tabs count from 1 and categories from 0: "btn_tab3" chooses category 2. A number outside 1
    /// to Tabs is left to the base class.
    /// </summary>
    private bool TakeTab(string id)
    {
        if (!id.StartsWith(TabPrefix, StringComparison.Ordinal) || !int.TryParse(id.AsSpan(TabPrefix.Length), CultureInfo.InvariantCulture, out var tab)
            || tab is < 1 or > Tabs)
            return false;
        // A tab without a category is still taken, but changes nothing. A valid one starts at page
        // 0, as the old page belonged to another category.
        if (tab <= Cats.Count)
        {
            (m_iCat, m_iPage) = (tab - 1, 0);
            Rebuild();
        }
        return true;
    }

    // A panel lies over the products, so what is below it has no tooltip.
    private __IconItemSkill? ItemAt(_POINT point)
    {
        // Returns even when the pointer misses the icon, so the search never goes on to the
        // products underneath.
        if (m_pConfirm is { m_bVisible: true })
            return IsOver(m_pConfirm, "shopping_icon") ? m_pConfirmSpec : null;
        if (m_pRefund is { m_bVisible: true })
            return ItemOf(m_pRefundRows, m_RefundSpecs);
        return ItemOf(m_Cells, m_CellSpecs) ?? ItemOf(m_pBasketRows, m_BasketSpecs);

        bool IsOver(CQ7UIBase? row, string icon)
        {
            if (row is not { m_bVisible: true } || OfflineUI.Child<CQ7UIImage>(row, icon) is not { m_bVisible: true } image || !image.IsIn(point.x, point.y))
                return false;
            CUIImageTooltipDlg.MobilCapa25(row.m_rcRegion); // beside it a phone shows the card, and leaves its buttons free
            return true;
        }

        // Both lists must run in parallel. The first row hit decides, even if its entry is null.
        __IconItemSkill? ItemOf(IReadOnlyList<CQ7UIBase?> rows, __IconItemSkill?[] specs)
        {
            for (var row = 0; row < rows.Count; row++)
            {
                if (IsOver(rows[row], "item_icon"))
                    return specs[row];
            }
            return null;
        }
    }
}
