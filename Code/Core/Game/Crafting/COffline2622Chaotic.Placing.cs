/*
 * Lets the player put a piece into the generator with the mouse or a finger. OnIconDown remembers
 * the pressed bag icon, ReceiveMessage moves it through DragTo while it is held, and LetGo ends
 * the drag and decides whether the piece was meant for the cell. All ways of placing end in
 * PutPiece, which checks the item and hands its slot to Select. m_pDrag is set just while an icon
 * is held.
 */
using static Velquor.Core.ControlNumbers;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// A piece is placed with a right click, by dragging it onto its cell, or with a tap.
public sealed partial class COffline2622Chaotic
{
    private const int Tremble = 3;

    private __IconItemSkill? m_pDrag;
    private _POINT _dragStart;
    private bool m_bDragMoved;

    public override bool OnIconDown(CQ7UIBase icon)
    {
        if (IsBusy || BagIndexOf(icon) is not (>= 0 and var slot))
            return false;
        m_pDrag = m_pBag[slot];
        _dragStart = CUIManager.MousePoint;
        m_bDragMoved = false;
        return true;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        switch (message)
        {
            case UIMSG_ICON_DOWN when sender == m_pDrag?.pUIIcon:
                DragTo(sender, CUIManager.MousePoint);
                return true;
            case UIMSG_ICON_UP:
                LetGo(BagIndexOf(sender), CUIManager.MousePoint);
                return true;
            case UIMSG_ICON_RUP when !IsBusy && sender == m_pOnSlot?.pUIIcon:
                Select(-1);
                return true;
            // While the generator is busy, a right click on the placed piece lands here too, and
            // PutPiece then ignores it.
            case UIMSG_ICON_RUP:
                PutPiece(BagIndexOf(sender));
                return true;
            default:
                return base.ReceiveMessage(sender, message);
        }
    }

    protected override bool IsDragging => m_pDrag != null;

    protected override bool IsPlaced(CQ7UIBase icon) => icon == m_pOnSlot?.pUIIcon;

    private void DragTo(CQ7UIBase icon, _POINT point)
    {
        // The two distances are added: 2 across and 1 down make 3 and still count as a click, 2
        // and 2 make 4 and start the drag. Once it has started, small steps count too.
        if (!m_bDragMoved && Math.Abs(point.x - _dragStart.x) + Math.Abs(point.y - _dragStart.y) <= Tremble)
            return;
        if (!m_bDragMoved && icon.m_pParent?.m_Children is { } siblings)
            siblings.Move(siblings.IndexOf(icon), 0);
        m_bDragMoved = true;
        icon.SetPos(point.x - icon.GetWidth() / 2, point.y - icon.GetHeight() / 2);
    }

    private void PutBack(int slot)
    {
        if (m_pDrag != null && m_bDragMoved && slot >= 0)
            Find(Numbered("a_slot_", slot)).Hold(m_pDrag);
        m_pDrag = null;
    }

    private void LetGo(int slot, _POINT point)
    {
        // Read before PutBack, which clears m_pDrag.
        var wasDragged = m_pDrag != null && m_bDragMoved;
        PutBack(slot);
        if (IsMobile || (wasDragged && Find("a_piece")?.IsIn(point.x, point.y) == true))
            PutPiece(slot);
    }

    private void PutPiece(int slot)
    {
        if (IsBusy || COffline2622Seal.BagItem(slot) is not { } item)
            return;
        if (IsPiece(item))
            Select(slot);
        else
            Bildir25(Q7Lang.L("Only gems and fragments can be placed.", "Yalnız gem ve parçalar konabilir."));
    }
}
