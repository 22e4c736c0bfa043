using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// Placing items by right click and by dragging.
public partial class CUIItemUpgrade
{
    private __IconItemSkill? m_pItemBeingDragged;
    private int m_iItemBeingDraggedSourcePos = None;

    public bool RightClickInv25(int position) => HandleInventoryIconRightClick(CopyAt(position)?.pUIIcon);

    /// <summary>What lies in the slots stays there until all is put back; the result goes back into the bag.</summary>
    public PlacingAction? ActionOf(CQ7UIBase icon) =>
        IndexOfIcon(m_pMyUpgradeInv, icon) < 0 || icon.m_rcRegion == m_pAreaUpgrade?.m_rcRegion ? PlacingAction.None
        : icon.m_rcRegion == m_pAreaResult?.m_rcRegion ? PlacingAction.TakeBack : PlacingAction.Place;

    /// <summary>Puts an item of the bag where it belongs; the result of an upgrade goes back into the bag.</summary>
    public bool HandleInventoryIconRightClick(CQ7UIBase? icon)
    {
        if (icon is not { m_bVisible: true } || m_bUpgradeInProgress)
            return false;
        if (RightClick25(icon))
            return true;
        if (Touch(icon, out var position) is not UIWND_DISTRICT_UPGRADE_INV and var district)
            return district == UIWND_DISTRICT_UPGRADE_RESULT_SLOT;
        var copy = m_pMyUpgradeInv[position]!;
        if (IsAllowedUpgradeItem(copy))
        {
            SetTarget(position, m_pAreaUpgrade);
            return true;
        }
        if (PlaceMaterial(position, _ => true))
            return true;
        RedNedeni80(copy);
        return false;
    }

    public void CancelIconDrop()
    {
        if (m_pItemBeingDragged == null)
            return;
        RestoreInvItemStackSize(CopyAt(m_iItemBeingDraggedSourcePos));
        m_iItemBeingDraggedSourcePos = None;
        ClearIcon25(ref m_pItemBeingDragged);
        SetState(UI_STATE_COMMON_NONE);
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible || m_eState != UI_STATE_ICON_MOVING || m_pItemBeingDragged == null)
            return base.MouseProc(flags, current, previous);
        HoldAtPointer();
        return base.MouseProc(flags, current, previous) | UI_MOUSEPROC_DONESOMETHING;
    }

    /// <summary>True when the window has placed the item by rules of its own.</summary>
    protected virtual bool RightClick25(CQ7UIBase icon) => false;

    /// <summary>The item at a position of the bag was dragged to a point; true when it was placed.</summary>
    protected virtual bool Drop25(int position, _POINT point)
    {
        var copy = m_pMyUpgradeInv[position]!;
        var isTarget = IsAllowedUpgradeItem(copy);
        if (isTarget && Covers(m_pAreaUpgrade, point))
        {
            SetTarget(position, m_pAreaUpgrade);
            return true;
        }
        if (!isTarget && PlaceMaterial(position, area => Covers(area, point)))
            return true;
        if (GetWndDistrict(point) == UIWND_DISTRICT_UPGRADE_SLOT)
            RedNedeni80(copy);
        return false;
    }

    private bool ReceiveIconMessage(CQ7UIBase icon, uint message) => message switch
    {
        UIMSG_ICON_RDOWN_FIRST => HandleInventoryIconRightClick(icon),
        UIMSG_ICON_DOWN_FIRST => PickUp(icon),
        UIMSG_ICON_UP => ReceiveIconDrop(),
        _ => true,
    };

    // The district of an icon that was pressed. The result of the last upgrade makes room when it, or the next item, is touched.
    private byte Touch(CQ7UIBase icon, out int position)
    {
        GetSelectedIconInfo(icon, out position, out var district, out _);
        if (district == UIWND_DISTRICT_UPGRADE_RESULT_SLOT || district == UIWND_DISTRICT_UPGRADE_INV && m_bUpgradeSucceeded)
            ResetUpgradeInventory();
        return district;
    }

    private bool PickUp(CQ7UIBase icon)
    {
        CancelIconDrop();
        if (m_bUpgradeInProgress || Touch(icon, out var position) != UIWND_DISTRICT_UPGRADE_INV)
        {
            SetState(UI_STATE_COMMON_NONE);
            return false;
        }
        var copy = m_pMyUpgradeInv[position]!;
        (m_pItemBeingDragged, m_iItemBeingDraggedSourcePos) = (MakeIcon25(copy, null, 1), position);
        HoldAtPointer();

        // The carried icon takes the mouse over: that of an emptied stack is hidden, and would never hear of the release.
        // A finger's drag holds no mouse.
        if (icon.GiveCaptureBack())
            m_pItemBeingDragged.pUIIcon!.TakeCapture();
        ReduceInvItemStackSize(copy);
        return true;
    }

    private void HoldAtPointer()
    {
        var pointer = CUIManager.MousePoint;
        var halfWidth = m_pAreaResult!.GetWidth() / 2;
        var halfHeight = m_pAreaResult.GetHeight() / 2;
        m_pItemBeingDragged!.PlaceIcon(new _RECT(pointer.x - halfWidth, pointer.y - halfHeight, pointer.x + halfWidth, pointer.y + halfHeight));
    }

    private bool ReceiveIconDrop()
    {
        var (position, point) = (m_iItemBeingDraggedSourcePos, CUIManager.MousePoint);
        CancelIconDrop();
        return CopyAt(position) != null && Drop25(position, point);
    }

    private bool PlaceMaterial(int position, Func<CQ7UIArea, bool> isMeant)
    {
        var copy = m_pMyUpgradeInv[position]!;
        if (!IsValidRequirementItem(copy) || MalzemeKullanimda80(position))
            return false;
        for (var slot = 0; slot < MaterialSlots; slot++)
        {
            if (m_pRequirementSlot[slot] != null || m_pSlotArea[slot] is not { } area || !isMeant(area) || !ReqSlotFits25(copy, slot))
                continue;
            SetRequirementItemSlot(MakeIcon25(copy, area, 1), position, slot);
            ReduceInvItemStackSize(copy);
            return true;
        }
        return false;
    }
}
