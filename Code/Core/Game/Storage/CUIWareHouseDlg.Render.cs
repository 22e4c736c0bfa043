/*
 * Draws the window and picks the item whose tooltip to show, in one pass over the children. The
 * dragged icon, the tooltip and the count labels are skipped in that pass, because they are
 * handled after it.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// From back to front: the controls and icons, their counts, the dragged icon, the tooltip.
public sealed partial class CUIWareHouseDlg
{
    /// <summary>
    /// Bag labels count from 0 and storage labels from here: slot 3 has label 3 in the bag and 103
    /// in the storage.
    /// </summary>
    private const int FirstStoredLabel = 100;

    private readonly CountLabels _countLabels = new();

    private CQ7UIIcon? DraggedIcon => m_eState == UI_STATE_ICON_MOVING ? Selected?.pUIIcon : null;

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        var (dragged, pointer) = (DraggedIcon, CUIManager.MousePoint);
        __IconItemSkill? hovered = null;
        foreach (var child in m_Children.BackToFront)
        {
            if (!child.m_bVisible || child == dragged || child == m_pUITooltipDlg || _countLabels.Contains(child))
                continue;
            child.Render();
            // A later child lies further in front and overwrites the earlier find, so the topmost
            // icon wins. During a drag the state differs and no tooltip shows.
            if (m_eState == UI_STATE_COMMON_NONE && child is CQ7UIIcon icon && COfflineIconTooltip.IsPointedAt(icon, pointer))
                hovered = GetHighlightIconItem(icon);
        }
        for (var slot = 0; slot < m_iSlots25; slot++)
            _countLabels.Render(GetChildStringByiOrder(FirstStoredLabel + slot), m_pMyWare[m_iCurPage, slot], dragged);
        for (var slot = 0; slot < BagSlots; slot++)
            _countLabels.Render(GetChildStringByiOrder(slot), m_pMyWareInv[slot], dragged);
        dragged?.Render();
        if (hovered != null)
            m_pUITooltipDlg?.DisplayTooltipsEnable(pointer.x, pointer.y, hovered, false, true);
        else
            m_pUITooltipDlg?.DisplayTooltipsDisable();
    }
}
