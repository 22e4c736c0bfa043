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

    private void TakeIconMessage(CQ7UIBase icon, uint message)
    {
        var bagSlot = BagSlotOf(icon);
        // A finger's drag holds no mouse, and has a picture of its own.
        if (message == UIMSG_ICON_DOWN_FIRST && bagSlot >= 0 && m_iPendingInv < 0 && s_pMouseCapture25 == icon)
        {
            m_iDragInv = bagSlot;
            m_bDragMoved = false;
            m_ptDragStart = CUIManager.MousePoint;
            AddChild(icon);
        }
        else if (message == UIMSG_ICON_DOWN && bagSlot >= 0 && bagSlot == m_iDragInv)
        {
            DragTo(icon, CUIManager.MousePoint);
        }
        if (message is not (UIMSG_ICON_UP or UIMSG_ICON_RUP))
            return;
        SetState(UI_STATE_COMMON_NONE);
        if (bagSlot < 0)
            RemoveSlot(SlotOf(icon));
        else if (message == UIMSG_ICON_UP && bagSlot == m_iDragInv)
            Drop(bagSlot, SlotAt(CUIManager.MousePoint));
        else if (COfflineUI.Mobil25)
            TakeRelease(bagSlot, isRightButton: message == UIMSG_ICON_RUP);
    }

    private void DragTo(CQ7UIBase icon, _POINT pointer)
    {
        m_bDragMoved |= Math.Abs(pointer.x - m_ptDragStart.x) + Math.Abs(pointer.y - m_ptDragStart.y) > DragThreshold;
        if (m_bDragMoved)
            icon.SetPos(pointer.x - icon.GetWidth() / 2, pointer.y - icon.GetHeight() / 2);
    }

    private void Drop(int bagSlot, int slot)
    {
        EndDrag();
        if (slot >= 0 || !m_bDragMoved)
            BeginAdd(bagSlot, slot);
    }

    private void TakeRelease(int bagSlot, bool isRightButton)
    {
        if (!isRightButton)
            MobilSurukleKoy79(bagSlot, SlotAt(CUIManager.MousePoint));
        else if (m_iPendingInv < 0)
            BeginAdd(bagSlot, -1);
    }

    private void EndDrag()
    {
        if (m_InvIcons[m_iDragInv] is { } icon)
            StallUi.Put(icon, m_pAreaInv[m_iDragInv]!);
        StallUi.Raise(m_pStrCount[m_iDragInv]);
        m_iDragInv = -1;
    }
}
