using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// From back to front: the controls and icons, their counts, the dragged icon, the question, the tooltip.
public sealed partial class CUITransactionDlg
{
    private const int FirstCartLabel = 200, NoCount = -1;
    private const byte ChargedItemClass = 255;

    // The labels of bag and cart, with the number that each shows.
    private readonly Dictionary<CQ7UIBase, int> _countLabels = [];

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        var dragged = DraggedIcon;
        CQ7UIIcon? hovered = null;
        foreach (var child in m_Children.BackToFront)
        {
            if (!child.m_bVisible || child == dragged || child == m_pUITooltipDlg || child == m_pUIMsgBoxOkCancel || _countLabels.ContainsKey(child))
                continue;
            child.Render();
            if (m_eState == UI_STATE_COMMON_NONE && child is CQ7UIIcon icon && (icon.m_dwStyle & UISTYLE_ICON_HIGHLIGHT) != 0)
                hovered = icon;
        }
        for (var slot = 0; slot < BagSlots; slot++)
            RenderCount(GetChildStringByiOrder(slot), ShownCount(m_pMyTradeInv[slot], dragged));
        RenderCart25();
        dragged?.Render();
        if (m_pUIMsgBoxOkCancel is { m_bVisible: true })
            m_pUIMsgBoxOkCancel.Render();
        RenderTooltip(hovered);
    }

    private static int ShownCount(__IconItemSkill? item, CQ7UIIcon? dragged) =>
        item is { pUIIcon.m_bVisible: true } && item.pUIIcon != dragged
        && (IsCountable25(item) || item.pItemBasic?.byClass == ChargedItemClass && !CUIInventory.AdetGizli82(item))
            ? CUIInventory.GosterilenAdet25(item)
            : NoCount;

    private void RenderCart25()
    {
        for (var slot = 0; slot < MAX_CART25; slot++)
            RenderCount(GetChildStringByiOrder(FirstCartLabel + slot), m_Cart25[slot] is { } entry && IsCountable25(entry.Item) ? entry.Count : NoCount);
    }

    private void RenderCount(CQ7UIString? label, int count)
    {
        if (label == null)
            return;
        if (count != _countLabels.GetValueOrDefault(label, NoCount) && count != NoCount)
            label.SetStringAsInt(count);
        _countLabels[label] = count;
        label.SetVisible(count != NoCount);
        if (label.m_bVisible)
            label.Render();
    }

    private void RenderTooltip(CQ7UIIcon? hovered)
    {
        var (pointer, cell) = (CUIManager.MousePoint, CellOf(hovered));
        var inCart = CartSlotOf(hovered) is >= 0 and var slot ? m_Cart25[slot] : null;
        if (m_pUITooltipDlg is not { } tooltip)
            return;
        tooltip.m_bPoints = m_bNPShop25;
        if ((cell?.Item ?? inCart?.Item) is { } item)
            tooltip.DisplayTooltipsEnable(pointer.x, pointer.y, item, true, cell?.IsWare ?? !m_bSellMode25);
        else
            tooltip.DisplayTooltipsDisable();
    }
}
