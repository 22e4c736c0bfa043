using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// An item goes onto the stall by dragging, or into its first free slot by a click; and off it by a click.
public sealed partial class CUIMerchant
{
    private const int DragThreshold = 3;

    private int m_iDragInv = -1;
    private bool m_bDragMoved;
    private _POINT m_ptDragStart;

    public int SlotAt(_POINT point) => StallUi.IndexAt(m_pAreaSlot, point);

    /// <summary>Whether a finger may take something from a slot of the bag. In English: "mobile: the bag is filled".</summary>
    public bool MobilCantaDolu79(int bagSlot) => HasLeft(bagSlot, 1) && m_iPendingInv < 0;

    /// <summary>In English: "mobile: drag and put".</summary>
    public void MobilSurukleKoy79(int bagSlot, int slot)
    {
        if (IsSlot(slot) && MobilCantaDolu79(bagSlot))
            BeginAdd(bagSlot, slot);
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible || m_iDragInv < 0 || m_InvIcons[m_iDragInv] is not { } icon)
            return base.MouseProc(flags, current, previous);
        if ((flags & UI_MOUSE_LBCLICKED) != 0 || (flags & (UI_MOUSE_LBCLICK | UI_MOUSE_LBDOWN)) == 0)
        {
            var bagSlot = m_iDragInv;
            EndDrag();
            if (SlotAt(current) is var slot && (slot >= 0 || !m_bDragMoved))
                BeginAdd(bagSlot, slot);
            return StallUi.Handled;
        }
        m_bDragMoved |= Math.Abs(current.x - m_ptDragStart.x) + Math.Abs(current.y - m_ptDragStart.y) > DragThreshold;
        if (m_bDragMoved)
            icon.SetPos(current.x - icon.GetWidth() / 2, current.y - icon.GetHeight() / 2);
        return StallUi.Handled;
    }

    private void TakeIconMessage(CQ7UIBase icon, uint message)
    {
        var bagSlot = BagSlotOf(icon);
        if (message == UIMSG_ICON_DOWN_FIRST && bagSlot >= 0 && m_iPendingInv < 0)
        {
            m_iDragInv = bagSlot;
            m_bDragMoved = false;
            m_ptDragStart = CUIManager.MousePoint;
            AddChild(icon);
        }
        if (message is not (UIMSG_ICON_UP or UIMSG_ICON_RUP))
            return;
        SetState(UI_STATE_COMMON_NONE);
        if (bagSlot < 0)
            RemoveSlot(SlotOf(icon));
        else if (COfflineUI.Mobil25)
            TakeRelease(bagSlot, isRightButton: message == UIMSG_ICON_RUP);
    }

    private void TakeRelease(int bagSlot, bool isRightButton)
    {
        if (m_iDragInv == bagSlot)
            EndDrag();
        if (!isRightButton)
            MobilSurukleKoy79(bagSlot, SlotAt(CUIManager.MousePoint));
        else if (m_iPendingInv < 0)
            BeginAdd(bagSlot, -1);
    }

    private void EndDrag()
    {
        StallUi.Put(m_InvIcons[m_iDragInv]!, m_pAreaInv[m_iDragInv]!);
        StallUi.Raise(m_pStrCount[m_iDragInv]);
        m_iDragInv = -1;
        EndCapture25();
        SetState(UI_STATE_COMMON_NONE);
    }
}
