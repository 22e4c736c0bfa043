using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

// Icons that a finger drags from slot to slot.
public sealed partial class PortBridge
{
    // What is dragged, who owns its slot, and what is not drawn meanwhile because the finger carries its picture.
    private CQ7UIIcon? _dragIcon;
    private CQ7UIBase? _dragOwner, _dragParent;
    private Node? _dragHidden;

    // What a finger began to drag while the last answer was awaited: it is picked up when it is dropped, or when the answer has come.
    private (CQ7UIIcon Icon, CQ7UIBase Owner)? _earlyDrag;

    /// <summary>Breaks off the drag of an item, as before the server changes what lies in the slots; false when there is none.</summary>
    /// <remarks>In English: "cancel the drag".</remarks>
    public static bool SuruklemeIptal82()
    {
        if (!UiHost.Instance || UiHost.Instance.NativeSet is not { Alive: true } set || UiDragIcon.For(set) is not { IsDragging: true } drag)
            return false;
        drag.Abort81();
        return true;
    }

    private void DragStarted(CQ7UIIcon? ic, CQ7UIBase owner)
    {
        var isEarly = ic is { IsTooEarly: true } && WindowPortOf(NodeOf(owner)) is not { TakesEarlyPresses: true };
        _earlyDrag = isEarly ? (ic!, owner) : null;
        if (ic == null || _earlyDrag != null || ic.IsBehindQuestion)
            return;
        PutPointer(MiddleOf(ic.m_rcRegion));
        (_dragIcon, _dragOwner, _dragParent) = (ic, owner, ic.m_pParent);
        _dragParent?.SetState(UI_STATE_ICON_MOVING);
        ic.NotifyParent25(UIMSG_ICON_DOWN_FIRST);
        if (_dragParent is { m_eState: not UI_STATE_ICON_MOVING })
        {
            // Its window does not let go of it.
            (_dragIcon, _dragOwner, _dragParent) = (null, null, null);
            SuruklemeIptal82();
            return;
        }
        if (!Find(ic, out var node) || node.Img is not { Enabled: true } picture)
            return;
        picture.Enabled = false;
        _dragHidden = node;
    }

    private void DragAborted()
    {
        var ic = _dragIcon;
        var window = _dragOwner as CQ7UIWndBase ?? ic?.m_pParent as CQ7UIWndBase;
        (_dragIcon, _dragOwner, _earlyDrag) = (null, null, null);
        ShowDragged();
        if (ic == null)
            return;
        EndMoving();
        try
        {
            window?.IconRestore();
        }
        catch (Exception e)
        {
            // Whoever broke the drag off, as the server's word on the bag does, goes on.
            Log.error("{} could not put a dragged icon back: {}", window!.GetType().Name, e);
        }
    }

    private void OnIconDrop(UiSlot? dst)
    {
        if (_earlyDrag is { Icon: { m_pParent: not null } icon, Owner: var owner })
        {
            if (icon.IsTooEarly)
                CUIManager.DropOnceAnswered(icon, PointOf(AreaOf(dst)), GoalOf(dst));
            else
                DragStarted(icon, owner);
        }
        var ic = _dragIcon;
        (_dragIcon, _dragOwner, _earlyDrag) = (null, null, null);
        if (ic != null)
            Drop(ic, dst);
        ShowDragged();
    }

    private void Drop(CQ7UIIcon ic, UiSlot? dst)
    {
        var before = ic.m_rcRegion;
        var parent = ic.m_pParent;
        var from = WindowOf(NodeOf(ic));
        var to = dst?.Grid?.Window;
        var area = AreaOf(dst);
        PutUnderFinger(ic, area);
        EndMoving();
        var dropped = ic.GetPos();

        // The window of the slot gets the icon, whatever the game has in front there. The slot may lie beside its window, as those of costumes do.
        CUIManager.s_pDropHedef25 = GoalOf(dst);
        try
        {
            ic.NotifyParent25(UIMSG_ICON_UP);
        }
        finally
        {
            CUIManager.s_pDropHedef25 = null;
        }

        // An icon that has a new owner lies where that one put it.
        if (ic.m_pParent != parent || ic.GetPos() == new _POINT(before.left, before.top))
            return;
        var isVisitor = from && to && (from != to || from.Port is CUISkillTreeDlg);
        var isLost = ic.GetPos() == dropped && (dst || from?.Port is not CUIInventory { m_bDestoyDlgAlive: true });
        if (!isVisitor && !isLost)
            return;
        ic.SetRegion(before);
        ic.m_rcMovable = before;
    }

    private CQ7UIWndBase? GoalOf(UiSlot? slot) => AreaOf(slot) != null ? (slot!.Grid?.Window as PortBridgeWindow)?.Port as CQ7UIWndBase : null;

    private _POINT PointOf(CQ7UIArea? area) => area != null ? MiddleOf(area.m_rcRegion) : DesignToPort(PointerDesign());

    private void PutUnderFinger(CQ7UIIcon ic, CQ7UIArea? area)
    {
        var at = PointOf(area);
        PutPointer(at);
        // A pixel beside the slot, which tells apart whether somebody has put it there.
        ic.SetPos(at.x - ic.GetWidth() / 2 + 1, at.y - ic.GetHeight() / 2);
    }

    // The window may have made its icons anew meanwhile, so the icon's own parent is not asked.
    private void EndMoving()
    {
        if (_dragParent is { m_eState: UI_STATE_ICON_MOVING } parent)
            parent.SetState(UI_STATE_COMMON_NONE);
        _dragParent = null;
    }

    private void ShowDragged()
    {
        if (_dragHidden?.Img is { Alive: true, Sprite: not null } picture)
            picture.Enabled = true;
        _dragHidden = null;
    }
}
