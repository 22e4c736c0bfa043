/*
 * Draws the window and finds the item whose tooltip is due. The pass over the children skips what
 * IsDrawnApart names, so that counts, dragged icon and question are not covered by a later child.
 * The same pass notes the hovered record, which decides at the end whether the tooltip is shown or
 * hidden.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// From back to front: the controls and icons, the counts of the bag, the dragged icon, the question, the tooltip.
public partial class CUIItemUpgrade
{
    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        __IconItemSkill? hovered = null;
        foreach (var child in m_Children.BackToFront)
        {
            if (!child.m_bVisible || IsDrawnApart(child))
                continue;
            child.Render();
            // A later child lies further in front, so its record replaces an earlier one. The
            // preview is compared separately because it is in neither array that
            // GetHighlightIconItem searches.
            if (m_eState == UI_STATE_COMMON_NONE && child is CQ7UIIcon && (child.m_dwStyle & UISTYLE_ICON_HIGHLIGHT) != 0)
                hovered = GetHighlightIconItem(child) ?? (child == m_pPreview25?.pUIIcon ? m_pPreview25 : hovered);
        }
        for (var position = 0; position < BagSlots; position++)
            RenderCount(m_pStrInv[position], m_pMyUpgradeInv[position]);
        m_pItemBeingDragged?.pUIIcon?.Render();
        if (m_pUIMsgBoxOkCancel is { m_bVisible: true })
            m_pUIMsgBoxOkCancel.Render();
        if (hovered != null)
            m_pUITooltipDlg?.DisplayTooltipsEnable(CUIManager.MousePoint.x, CUIManager.MousePoint.y, hovered, false, false);
        else
            HideTooltip();
    }

    private static void RenderCount(CQ7UIString? label, __IconItemSkill? copy)
    {
        // The count is that of the copy: a stack of 5 with two pieces in slots shows 3.
        label?.SetVisible(copy is { iCount: > 0, pUIIcon.m_bVisible: true } && copy.IsStackable());
        if (label is not { m_bVisible: true })
            return;
        label.SetStringAsInt(copy!.iCount);
        label.Render();
    }

    private bool IsDrawnApart(CQ7UIBase child) =>
        child == m_pItemBeingDragged?.pUIIcon || child == m_pUITooltipDlg || child == m_pUIMsgBoxOkCancel
        || child is CQ7UIString label && Array.IndexOf(m_pStrInv, label) >= 0;

    private void HideTooltip()
    {
        if (m_pUITooltipDlg is { m_bVisible: true } tooltip)
            tooltip.DisplayTooltipsDisable();
    }
}
