using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// From back to front: the controls and icons, their counts, the dragged icon, the tooltip.
public sealed partial class CUIWareHouseDlg
{
    private const int FirstStoredLabel = 100, NoCount = -1;

    // The labels of the slots, with the number that each shows.
    private readonly Dictionary<CQ7UIBase, int> _countLabels = [];

    private CQ7UIIcon? DraggedIcon => m_eState == UI_STATE_ICON_MOVING ? Selected?.pUIIcon : null;

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        var (dragged, pointer) = (DraggedIcon, CUIManager.MousePoint);
        __IconItemSkill? hovered = null;
        foreach (var child in m_Children.BackToFront)
        {
            if (!child.m_bVisible || child == dragged || child == m_pUITooltipDlg || _countLabels.ContainsKey(child))
                continue;
            child.Render();
            if (m_eState == UI_STATE_COMMON_NONE && child is CQ7UIIcon icon && COfflineIconTooltip.IsPointedAt(icon, pointer))
                hovered = GetHighlightIconItem(icon);
        }
        for (var slot = 0; slot < m_iSlots25; slot++)
            RenderCount(GetChildStringByiOrder(FirstStoredLabel + slot), ShownCount(m_pMyWare[m_iCurPage, slot]));
        for (var slot = 0; slot < BagSlots; slot++)
            RenderCount(GetChildStringByiOrder(slot), ShownCount(m_pMyWareInv[slot]));
        dragged?.Render();
        if (hovered != null)
            m_pUITooltipDlg?.DisplayTooltipsEnable(pointer.x, pointer.y, hovered, false, true);
        else
            m_pUITooltipDlg?.DisplayTooltipsDisable();
    }

    private int ShownCount(__IconItemSkill? item) =>
        item?.pUIIcon is { m_bVisible: true } icon && icon != DraggedIcon ? CUIInventory.GosterilenAdet25(item) : NoCount;

    private void RenderCount(CQ7UIString? label, int count)
    {
        if (label == null)
            return;
        if (count != NoCount && count != _countLabels.GetValueOrDefault(label, NoCount))
            label.SetStringAsInt(count);
        _countLabels[label] = count;
        label.SetVisible(count != NoCount);
        if (label.m_bVisible)
            label.Render();
    }
}
