/*
 * Turns pointer input on the bag's icons into drags, drops, uses and moves. A press records the
 * icon's item and slot in the shared selection, holding redraws it at the pointer, and a release
 * offers it to the windows through the UI manager. A drop that comes back to this window passes
 * its checks and then becomes a destroy question or a move. A right click records the same
 * selection, because the move code reads the source slot from there and not from its argument.
 */
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// Dragging icons, and what a right click on one does.
public sealed partial class CUIInventory
{
    /// <summary>
    /// Bits outside this mask are dropped before ReceiveMessage compares a message with the icon
    /// cases.
    /// </summary>
    private const uint IconMessages = 0x0F1F0000;

    /// <summary>The cell on which the right button went down, as <see cref="GetIndexInArea"/> counts; -1 for none.</summary>
    public int m_iRBtnDownOffs = -1;

    // Whoever changes his armour closes the bag with the last click.
    protected internal override bool TakesLateClicksWhenClosed => true;

    protected internal override CUIWareHouseDlg? RightClickGoal => Main?.m_pUIVipWare25 is { m_bVisible: true, m_bCompact25: true } storage ? storage : null;

    /// <summary>
    /// The selection is static and may name a slot of another window, so the drag state alone does
    /// not show that the icon is the bag's.
    /// </summary>
    private __IconItemSkill? Dragged =>
        m_eState == UI_STATE_ICON_MOVING && s_sSelectedIconInfo.UIWndSelect.UIWnd == UIWND_INVENTORY ? Selected : null;

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_BUTTON_CLICK)
            OnButton(sender);
        // Buttons were served above and still work during repair; icon messages end here, and a
        // drag under way loses its state.
        if (m_eInvenState == INV_STATE_REPAIR)
        {
            SetState(UI_STATE_COMMON_NONE);
            return false;
        }
        switch (message & IconMessages)
        {
            case UIMSG_ICON_DOWN_FIRST:
                return PickUp(sender);
            case UIMSG_ICON_DOWN:
                Dragged?.PlaceIcon(GetSampleRect());
                break;
            case UIMSG_ICON_UP:
                Drop();
                break;
            case UIMSG_ICON_DBLCLK when !m_bDestoyDlgAlive:
                SetState(UI_STATE_COMMON_NONE);
                IconRestore();
                break;
            case UIMSG_ICON_RDOWN_FIRST:
                m_iRBtnDownOffs = GetIndexInArea(CUIManager.MousePoint);
                break;
            case UIMSG_ICON_RUP:
                RightClick(sender);
                break;
        }
        return true;
    }

    /// <summary>
    /// While the destroy question is open, the bag's own controls get no mouse input and only the
    /// question does, unless an answer is awaited or repair is on.
    /// </summary>
    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible)
            return UI_MOUSEPROC_NONE;
        if (!m_bDestoyDlgAlive || s_bWaitFromServer || m_eInvenState == INV_STATE_REPAIR)
        {
            Dragged?.PlaceIcon(GetSampleRect());
            return base.MouseProc(flags, current, previous);
        }
        // Also where the question is a window of its own, a click on the bag is none on the world behind it.
        var result = IsIn(current.x, current.y) ? UI_MOUSEPROC_INREGION : UI_MOUSEPROC_NONE;
        return result | (m_pDlg_Destroy25?.MouseProc(flags, current, previous) ?? 0);
    }

    public override bool ReceiveIconDrop(__IconItemSkill? item, _POINT point)
    {
        // The slot must still hold the very item that was picked up, since its content may have
        // changed during the drag.
        var from = s_sSelectedIconInfo.UIWndSelect;
        if (item == null || from.UIWnd != m_eUIWnd || ItemAt(from.UIWndDistrict, from.iOrder) != item)
            return false;
        // Let go over its own slot, the item has nowhere to go: the selection is dropped and no
        // request is sent.
        if (DistrictArea(from.UIWndDistrict, from.iOrder)?.IsIn(point.x, point.y) == true)
        {
            PlayItemSound(item.pItemBasic);
            Rest();
            return false;
        }
        // This handler goes first. Items from districts other than the worn slots and the bag end
        // with its answer.
        var isTaken = Offline2622IconDrop(item, point, out var isHandled);
        if (isHandled || from.UIWndDistrict is not (Worn or InBag))
            return isTaken;
        if (m_pArea_Destroy?.IsIn(point.x, point.y) != true)
            return InvOpsSomething(item);
        return m_bVisible && AskToDestroy(item);
    }

    public override void IconRestore()
    {
        if (s_sSelectedIconInfo.UIWndSelect is { UIWnd: UIWND_INVENTORY } from)
            ShowSlot(from.UIWndDistrict, from.iOrder);
    }

    public override void CancelIconDrop(__IconItemSkill? item) => Rest();

    public override void AcceptIconDrop(__IconItemSkill? item) => Rest();

    /// <summary>The rectangle of a dragged icon: a cell of the bag around the pointer.</summary>
    public _RECT GetSampleRect() => AroundPointer(GetChildAreaByiOrder(UI_AREA_TYPE_INV, 0));

    private __IconItemSkill? ItemOf(CQ7UIBase? sender) => sender is CQ7UIIcon icon ? GetHighlightIconItem(icon) : null;

    /// <summary>
    /// District and order are looked up from where the item lies now, so slot and item in the
    /// selection belong together.
    /// </summary>
    private void Select(__IconItemSkill item)
    {
        var district = GetWndDistrict(item);
        (s_sSelectedIconInfo.UIWndSelect, s_sSelectedIconInfo.pItemSelect) = (Slot(district, GetItemiOrder(item, district)), item);
    }

    private bool PickUp(CQ7UIBase sender)
    {
        AllHighLightIconFree();
        if (ItemOf(sender) is not { } item)
        {
            SetState(UI_STATE_COMMON_NONE);
            return false;
        }
        Select(item);
        item.PlaceIcon(GetSampleRect());
        AddChild(sender); // in front of the other icons
        PlayItemSound(item.pItemBasic);
        return true;
    }

    private void Drop()
    {
        // When nobody takes the item, its icon returns to its slot; the drag state ends either
        // way.
        var item = Selected;
        if (CGameProcedure.s_pUIMgr?.BroadcastIconDropMsg(item) == true)
            PlayItemSound(item?.pItemBasic);
        else
            IconRestore();
        SetState(UI_STATE_COMMON_NONE);
    }

    // The first that takes the click ends it.
    private void RightClick(CQ7UIBase sender)
    {
        if (DravosaList25(sender) || RightExchange25(sender) || Offline2622RightClick(sender))
            return;
        // Cells count the worn slots first, then the bag: with 14 worn slots, cell 17 would be bag
        // slot 3. Press and release must hit the same cell, and the test for a negative one keeps
        // two misses, -1 and -1, from matching.
        var cell = GetIndexInArea(CUIManager.MousePoint);
        if (cell < 0 || cell != m_iRBtnDownOffs || ItemOf(sender) is not { } item)
            return;
        Select(item);
        if (cell >= m_pMySlot.Length && Use(item, cell - m_pMySlot.Length))
            return;
        PlayItemSound(item.pItemBasic);
        // While this is set, DestinationOf ignores the pointer: a bag item goes to its worn slot,
        // anything else to a free bag slot. Left set, it would misdirect the next drop.
        m_bRBtnProcessing = true;
        InvOpsSomething(item);
        m_bRBtnProcessing = false;
    }
}
