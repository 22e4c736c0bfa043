using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;
using static Velquor.Core.SkillSlots;

namespace Velquor.Core;

// Skills come onto the bar, move on it and leave it. A click on a slot is a drag that ends where it began.
public sealed partial class CUIHotKeyDlg
{
    /// <summary>Where the pointer took the dragged icon, from its corner.</summary>
    public _POINT m_ptOffset;

    private static __IconItemSkill? Taken => s_sSkillSelectInfo.UIWnd == UIWND_HOTKEY ? s_sSkillSelectInfo.pSkillDoneInfo : null;

    private __IconItemSkill? Dragged => m_eState == UI_STATE_ICON_MOVING ? Taken : null;

    /// <summary>The slot under the pointer, -1 for none.</summary>
    public int GetAreaiOrder() => SlotAt(CUIManager.MousePoint);

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        var wasMoving = m_eState == UI_STATE_COMMON_MOVE;
        if (m_bVisible && !s_bWaitFromServer)
            FollowMouse();
        var result = base.MouseProc(flags, current, previous);
        if (wasMoving && m_eState != UI_STATE_COMMON_MOVE)
            CHudPos25.Save(CHudPos25.HOTKEY, this);
        return result;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        switch (message)
        {
            case UIMSG_BUTTON_CLICK when sender.m_szID == "btn_up":
                PageUp();
                break;
            case UIMSG_BUTTON_CLICK when sender.m_szID == "btn_down":
                PageDown();
                break;
            case UIMSG_ICON_DOWN_FIRST when sender is CQ7UIIcon icon:
                TakeIcon(icon);
                break;
            case UIMSG_ICON_DOWN:
                FollowMouse();
                break;
            case UIMSG_ICON_UP:
                DropIcon(CUIManager.MousePoint);
                break;
            case UIMSG_ICON_RUP when At(m_iCurPage, GetAreaiOrder()) != null:
                (m_iSelectPage, m_iSelectIndex) = (m_iCurPage, GetAreaiOrder());
                break;
            default:
                return ReceiveMessage25(sender, message);
        }
        return true;
    }

    /// <summary>Takes the skill that the tree carries into the slot under the pointer; false when it does not.</summary>
    public bool IsSelectedSkillInRealIconArea()
    {
        var slot = GetAreaiOrder();
        if (RefusesSkills() || slot == None || s_sSkillSelectInfo.pSkillDoneInfo == null)
            return false;
        SetReceiveSelectedSkill(slot);
        return true;
    }

    /// <summary>Keeps the record that the tree carries. The tree saves the bar afterwards.</summary>
    public void SetReceiveSelectedSkill(int slot)
    {
        if (RefusesSkills() || !IsSlot(m_iCurPage, slot) || s_sSkillSelectInfo.pSkillDoneInfo is not { } record)
            return;
        Empty(m_iCurPage, slot);
        record.pUIIcon?.SetParent(this);
        Put(m_iCurPage, slot, record);
        SetTip(record);
        Grey(record);
    }

    /// <summary>Puts the item that is picked in the bag into an empty slot; false when it has no use.</summary>
    public bool SetReceiveSelectedItem(int slot) => At(m_iCurPage, slot) == null && PutItem(slot, s_sSelectedIconInfo.pItemSelect);

    /// <summary>Always false: the bag keeps its item.</summary>
    public override bool ReceiveIconDrop(__IconItemSkill? item, _POINT point)
    {
        PutItem(SlotAt(point), item);
        return false;
    }

    /// <summary>A skill from an extra bar: 1 when it was taken, 0 when the bar is locked, -1 when the point is on no slot.</summary>
    public int DropFromBar25(uint id, _POINT point)
    {
        if (!m_bVisible || !IsIn(point.x, point.y) || SlotAt(point) is not (not None and var slot))
            return -1;
        if (RefusesSkills())
            return 0;
        OfflineSetSkillAt(m_iCurPage, slot, id);
        return 1;
    }

    /// <summary>Whether the bar lies under a point. On phones its slots also move out of its window.</summary>
    internal bool Covers(_POINT point) => IsIn(point.x, point.y) || SlotAt(point) != None;

    /// <summary>The slot under a point, -1 for none and for one that is not used.</summary>
    internal int SlotAt(_POINT point) => PlaceAt(point) is var slot && Offline2622SlotShown(slot) ? slot : None;

    /// <summary>Whether a point is where a slot would be that is not used: a drop there is no wish to lose the skill.</summary>
    internal bool IsUnused(_POINT point) => PlaceAt(point) != None && SlotAt(point) == None;

    private int PlaceAt(_POINT point) => SkillBarGroups.SlotAt(ActiveBase25, m_bVertical25, point);

    private bool RefusesSkills()
    {
        if (m_bLock25)
            OfflineLockedNotice();
        return m_bLock25;
    }

    private bool PutItem(int slot, __IconItemSkill? item)
    {
        if (m_bLock25 || !IsSlot(m_iCurPage, slot) || SkillOfPicked(item) is not (not 0 and var id))
            return false;
        Empty(m_iCurPage, slot);
        OfflineSetSkillAtNoSave25(m_iCurPage, slot, id);
        Grey(m_pMyHotkey[m_iCurPage, slot]);
        CloseIconRegistry();
        return true;
    }

    private void TakeIcon(CQ7UIIcon icon)
    {
        var slot = GetAreaiOrder();
        if (AreaOf(slot) is not { } area)
        {
            SetState(UI_STATE_COMMON_NONE);
            return;
        }
        s_sSkillSelectInfo.UIWnd = UIWND_HOTKEY;
        s_sSkillSelectInfo.iOrder = slot;
        s_sSkillSelectInfo.pSkillDoneInfo = GetHighlightIconItem(icon);
        m_ptOffset = new _POINT(CUIManager.MousePoint.x - area.m_rcRegion.left, CUIManager.MousePoint.y - area.m_rcRegion.top);
    }

    private void FollowMouse() => Dragged?.PlaceIcon(SkillBarGroups.AtPointer(m_ptOffset, AreaOf(0)));

    private void DropIcon(_POINT point)
    {
        var (record, from) = (Taken, s_sSkillSelectInfo.iOrder);
        s_sSkillSelectInfo.pSkillDoneInfo = null;
        if (record == null || At(m_iCurPage, from) != record)
            return;
        Put(m_iCurPage, from, record);
        if (SlotAt(point) == from || SkillBarGroups.IsClick(m_ptOffset, AreaOf(from)))
        {
            DoOperate(record);
        }
        else if (IsUnused(point))
        {
            return;
        }
        else if (!LockedMoveBlocked25())
        {
            MoveAway(record, from, point);
            Unselect(m_iCurPage, from);
            CloseIconRegistry();
        }
    }

    private void MoveAway(__IconItemSkill record, int from, _POINT point)
    {
        if (SlotAt(point) is not None and var to)
        {
            Empty(m_iCurPage, to);
            m_pMyHotkey[m_iCurPage, from] = null;
            Put(m_iCurPage, to, record);
            return;
        }
        if (COffline2622HotkeyPreset.DropSkill(record, point) || COffline2622Genie.DropSkill(record, point))
            return; // they only note its number, so it stays on the bar too
        if (!IsIn(point.x, point.y))
            COffline2622HotkeyBar.DropSkill(record, point);

        // An extra bar that shows this very slot has filled it anew.
        if (m_pMyHotkey[m_iCurPage, from] == record)
            Empty(m_iCurPage, from);
    }
}
