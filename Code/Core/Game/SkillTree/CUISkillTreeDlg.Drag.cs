using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// Carrying skills to the bars. The tree only ever hands out copies: the main bar keeps one, all others take its skill.
public sealed partial class CUISkillTreeDlg
{
    private const int NoSlot = -1;

    /// <summary>The slot over which the right button went down.</summary>
    public int m_iRBtnDownOffs = NoSlot;

    private static CUIHotKeyDlg? MainBar => CGameProcedure.s_pProcMain?.m_pUIHotKeyDlg;

    private static __IconItemSkill? Copy => s_sSkillSelectInfo.UIWnd == UIWND_SKILL_TREE ? s_sSkillSelectInfo.pSkillDoneInfo : null;

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (m_bVisible && !s_bWaitFromServer)
            FollowMouse();
        return base.MouseProc(flags, current, previous);
    }

    /// <summary>Where a carried icon is: as large as a slot, around the pointer.</summary>
    public _RECT GetSampleRect() => AroundPointer(AreaOf(0));

    /// <summary>The slot under a point, -1 for none.</summary>
    public int GetIndexInArea(_POINT point)
    {
        for (var slot = 0; slot < Slots; slot++)
        {
            if (AreaOf(slot)?.IsIn(point.x, point.y) == true)
                return slot;
        }
        return NoSlot;
    }

    private void TakeIconMessage(CQ7UIIcon? icon, uint message)
    {
        switch (message)
        {
            case UIMSG_ICON_DOWN_FIRST when GetHighlightIconItem(icon) is { } record:
                PutIcon(Carry(record), GetSampleRect());
                break;
            case UIMSG_ICON_DOWN:
                FollowMouse();
                break;
            case UIMSG_ICON_UP:
                Drop(CUIManager.MousePoint);
                break;
            case UIMSG_ICON_DBLCLK:
                SetState(UI_STATE_COMMON_NONE);
                break;
            case UIMSG_ICON_RDOWN_FIRST:
                m_iRBtnDownOffs = GetIndexInArea(CUIManager.MousePoint);
                break;
            case UIMSG_ICON_RUP when m_iRBtnDownOffs != NoSlot && m_iRBtnDownOffs == GetIndexInArea(CUIManager.MousePoint):
                HandOver(GetHighlightIconItem(icon));
                break;
        }
    }

    private __IconItemSkill Carry(__IconItemSkill record)
    {
        DropCopy();
        var copy = NewRecord(record.pSkill, CGameBase.SkillIconFN25(record.pSkill, 0)); // its own picture, also when it is not learned yet: a bar keeps the copy
        copy.pUIIcon!.SetStyle(StyleOf(record.pSkill));
        (s_sSkillSelectInfo.UIWnd, s_sSkillSelectInfo.pSkillDoneInfo) = (UIWND_SKILL_TREE, copy);
        return copy;
    }

    private void FollowMouse()
    {
        if (m_eState == UI_STATE_ICON_MOVING && Copy is { pUIIcon: not null } copy)
            PutIcon(copy, GetSampleRect());
    }

    private void Drop(_POINT point)
    {
        if (Copy is { } copy)
            Offer(copy, point);
        EndDrag();
        MainBar?.CloseIconRegistry();
    }

    private void Offer(__IconItemSkill copy, _POINT point)
    {
        // The cells of the presets count also where they lie over the tree.
        if ((COffline2622HotkeyPreset.HucreAltinda(point) && COffline2622HotkeyPreset.DropSkill(copy, point)) || IsIn(point.x, point.y))
            return;
        if (COffline2622HotkeyPreset.DropSkill(copy, point) || COffline2622HotkeyBar.DropSkill(copy, point)
            || COffline2622Genie.DropSkill(copy, point))
            return;
        if (MainBar is { } bar && bar.Covers(point))
            bar.IsSelectedSkillInRealIconArea();
    }

    private void HandOver(__IconItemSkill? record)
    {
        if (record?.pSkill is not { } skill || COffline2622Genie.RightClickSkill(skill))
            return;
        if (MainBar is not { } bar || !IsSkillUsable(skill))
            return;
        if (!bar.GetEmptySlotIndex(out var slot))
        {
            CUIHotKeyDlg.FullNotice();
            return;
        }
        Carry(record);
        bar.SetReceiveSelectedSkill(slot);
        DropCopy();
        bar.CloseIconRegistry();
    }

    private void EndDrag()
    {
        DropCopy();
        if (m_eState == UI_STATE_ICON_MOVING)
            SetState(UI_STATE_COMMON_NONE);
    }

    // A copy that the main bar has taken is its child now, and stays.
    private void DropCopy()
    {
        if (Copy is not { } copy)
            return;
        if (copy.pUIIcon?.m_pParent == this)
            FreeSkillIcon(copy);
        s_sSkillSelectInfo.pSkillDoneInfo = null;
    }
}
