/*
 * Handles the mouse on an extra skill bar: its buttons, and skills dragged into, out of and
 * between bars. ReceiveMessage starts a drag with TakeIcon, moves the icon with FollowMouse and
 * ends in IconUp25, which either uses the skill or offers it to what lies under the pointer
 * through Leaves. The drag lives in m_iDragSlot, m_ptDragOffset and the window's state.
 */
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.SkillSlots;

namespace Velquor.Core;

// Clicks, and skills that come and go.
public sealed partial class COffline2622HotkeyBar
{
    /// <summary>
    /// None while nothing is dragged. Freeing the slot's icon or turning the bar also resets it, so
    /// a drag can end before the button is released.
    /// </summary>
    private int m_iDragSlot = None;
    private _POINT m_ptDragOffset;

    private __IconItemSkill? Dragged => m_eState == UI_STATE_ICON_MOVING && m_iDragSlot != None ? m_Icons[m_iDragSlot] : null;

    /// <summary>A skill from the tree or the main bar; true when a slot took it.</summary>
    public static bool DropSkill(__IconItemSkill? record, _POINT point) => record?.pSkill is { } skill && BarAt(point)?.Take(skill.dwID, point) == true;

    /// <summary>Always false: the bag keeps its item.</summary>
    public override bool ReceiveIconDrop(__IconItemSkill? item, _POINT point)
    {
        // 0 stands for no skill, and then no slot is touched.
        if (SkillOfPicked(item) is not 0 and var id)
            Take(id, point);
        return false;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        FollowMouse();
        return base.MouseProc(flags, current, previous);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        switch (message)
        {
            case UIMSG_BUTTON_CLICK when sender.m_szID is "btn_up" or "btn_down":
                m_iPage = Math.Clamp(m_iPage + (sender.m_szID == "btn_up" ? -1 : 1), 0, PAGES - 1);
                Refresh();
                break;
            case UIMSG_BUTTON_CLICK when sender.m_szID == "btn_close":
                // SetCount shows this button on the last open bar alone, so one fewer closes the
                // very bar that was clicked.
                ChangeCount(-1, m_bVertical);
                break;
            case UIMSG_ICON_DOWN_FIRST:
                TakeIcon(sender);
                break;
            case UIMSG_ICON_DOWN:
                FollowMouse();
                break;
            case UIMSG_ICON_UP:
                IconUp25(CUIManager.MousePoint);
                break;
            default:
                return false;
        }
        return true;
    }

    private static COffline2622HotkeyBar? BarAt(_POINT point) => s_Bars.Find(bar => bar.m_bVisible && bar.IsIn(point.x, point.y));

    private static bool RefusesSkills()
    {
        if (CUIHotKeyDlg.OfflineHotkeyLocked())
            CUIHotKeyDlg.OfflineLockedNotice();
        return CUIHotKeyDlg.OfflineHotkeyLocked();
    }

    private bool Take(uint id, _POINT point)
    {
        // The slot is tested first, so a drop beside the slots fails without the notice about the
        // lock.
        if (SlotAt(point) is not (not None and var slot) || RefusesSkills())
            return false;
        SetSlot(slot, id);
        return true;
    }

    private void TakeIcon(CQ7UIBase icon)
    {
        m_iDragSlot = IconSlot(icon);
        // Where in the icon it was gripped; the icon keeps this offset under the pointer, and
        // IconUp25 uses it to tell a click from a drag.
        m_ptDragOffset = new _POINT(CUIManager.MousePoint.x - icon.m_rcRegion.left, CUIManager.MousePoint.y - icon.m_rcRegion.top);
        if (m_iDragSlot == None)
            SetState(UI_STATE_COMMON_NONE);
    }

    private void FollowMouse() => Dragged?.PlaceIcon(SkillBarGroups.AtPointer(m_ptDragOffset, Slot(m_iDragSlot)));

    private void IconUp25(_POINT point)
    {
        // The drag is ended before anything else, because RefreshSlot does not place an icon that
        // is still being dragged.
        var from = m_iDragSlot;
        m_iDragSlot = None;
        SetState(UI_STATE_COMMON_NONE);
        if (from == None || m_Icons[from] is not { } record)
            return;
        if (SlotAt(point) == from || SkillBarGroups.IsClick(m_ptDragOffset, Slot(from)))
            Use(from);
        else if (!RefusesSkills() && Leaves(record, from, point))
            SetSlotNoRefresh(from, 0);
        // Puts the icon back in its slot when the skill stayed, and drops it when the slot was
        // emptied.
        Refresh();
    }

    // Hands the skill to whatever is under the point; true when its slot is to be empty then.
    private bool Leaves(__IconItemSkill record, int from, _POINT point)
    {
        var id = SkillAt(from);
        // A move within the bar overwrites the target and does not swap. A drop between two slots
        // fails, so the skill stays where it was.
        if (IsIn(point.x, point.y))
            return Take(id, point);
        // Below 0 the main bar has no say and the search goes on; 0 means it kept the skill out.
        // If both bars show page 2 and slot 3 is dropped on slot 3, emptying the source would
        // erase the skill just placed.
        if (Bar0() is { } main && main.DropFromBar25(id, point) is >= 0 and var taken)
            return taken > 0 && !IsSameSlot(main.m_iCurPage, main.SlotAt(point));
        if (BarAt(point) is { } other)
            return other.Take(id, point) && !IsSameSlot(other.m_iPage, other.SlotAt(point));
        // Dropped on open ground, the skill is removed. It stays if a preset or the genie took it,
        // or if the point is an unused spot of the main bar.
        return !COffline2622HotkeyPreset.DropSkill(record, point) && !COffline2622Genie.DropSkill(record, point) && Bar0()?.IsUnused(point) != true;

        // Two bars that show one page share its first slots.
        bool IsSameSlot(int page, int slot) => from < MIRROR && (page, slot) == (m_iPage, from);
    }
}
