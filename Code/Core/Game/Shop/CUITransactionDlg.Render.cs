/*
 * Draws the shop and finds the item for the tooltip in the same pass. OnRender draws the visible
 * children but skips those that need a later turn or a count. On the way it remembers the
 * highlighted icon, and RenderTooltip then looks that icon up among the cells and in the cart.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// From back to front: the controls and icons, their counts, the dragged icon, the question, the tooltip.
public sealed partial class CUITransactionDlg
{
    /// <summary>
    /// Cart labels start here and bag labels at 0, so the ranges stay apart: cart slot 3 has label
    /// 203, bag slot 3 label 3.
    /// </summary>
    private const int FirstCartLabel = 200;

    // Of bag and cart
    private readonly CountLabels _countLabels = new();

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        var dragged = DraggedIcon;
        CQ7UIIcon? hovered = null;
        foreach (var child in m_Children.BackToFront)
        {
            if (!child.m_bVisible || child == dragged || child == m_pUITooltipDlg || child == m_pUIMsgBoxOkCancel || _countLabels.Contains(child))
                continue;
            child.Render();
            // Icons further in front come later and overwrite this, so the frontmost highlighted
            // one wins.
            if (m_eState == UI_STATE_COMMON_NONE && child is CQ7UIIcon icon && (icon.m_dwStyle & UISTYLE_ICON_HIGHLIGHT) != 0)
                hovered = icon;
        }
        for (var slot = 0; slot < BagSlots; slot++)
            _countLabels.Render(GetChildStringByiOrder(slot), m_pMyTradeInv[slot], dragged);
        RenderCart25();
        dragged?.Render();
        if (m_pUIMsgBoxOkCancel is { m_bVisible: true })
            m_pUIMsgBoxOkCancel.Render();
        RenderTooltip(hovered);
    }

    private void RenderCart25()
    {
        for (var slot = 0; slot < MAX_CART25; slot++)
        {
            var count = m_Cart25[slot] is { } entry && IsCountable25(entry.Item) ? entry.Count : CountLabels.None;
            _countLabels.Render(GetChildStringByiOrder(FirstCartLabel + slot), count);
        }
    }

    private void RenderTooltip(CQ7UIIcon? hovered)
    {
        var (pointer, cell) = (CUIManager.MousePoint, CellOf(hovered));
        var inCart = CartSlotOf(hovered) is >= 0 and var slot ? m_Cart25[slot] : null;
        if (m_pUITooltipDlg is not { } tooltip)
            return;
        tooltip.m_bPoints = m_bNPShop25;
        // Without a cell the item comes from the cart, and the tab tells whether it is a ware.
        if ((cell?.Item ?? inCart?.Item) is { } item)
            tooltip.DisplayTooltipsEnable(pointer.x, pointer.y, item, true, cell?.IsWare ?? !m_bSellMode25);
        else
            tooltip.DisplayTooltipsDisable();
    }
}
