/*
 * Maps the slot numbers to three arrays and handles what fills or empties a slot: skills and items
 * dropped on it, right clicks in the skill tree, icons dragged out, and a change of class. StoreOf
 * turns a number into array, index and key. What the player drops or clicks passes SlotFits or
 * IsPotionFor in PutSkill and PutPotion before it reaches SetSlot, which checks nothing itself but
 * stores the value, saves it and refreshes the icons. A drag begins and ends in MouseProc, with
 * m_iDragOutSlot remembered in between.
 */
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// The numbered slots: 1-8 attacks, 9-16 healing skills, 17-19 potions, 21-32 support skills.
public sealed partial class COffline2622Genie
{
    public const int FirstAttack = 1, FirstHeal = 9, FirstPotion = 17, FirstAssist = 21, LastSlot = 32;

    private const int AttackSlots = 8, AssistSlots = 12, NoSlot = -1;

    // The picture of skills that are not learnt yet.
    private const string Unlearned = @"UI\skillicon_enigma.dxt";

    // The slot whose icon is being dragged out while the window holds the mouse.
    private int m_iDragOutSlot;

    /// <summary>The attacks, then the healing skills.</summary>
    public readonly uint[] m_dwAttack = new uint[2 * AttackSlots];

    public readonly uint[] m_dwPotion = new uint[Potions], m_dwAssist = new uint[AssistSlots];

    private static bool IsLeftButtonDown => (CGameProcedure.s_pLocalInput?.MouseGetFlag() & UI_MOUSE_LBDOWN) > 0;

    private int FirstOfMode => m_bRecoveryMode ? FirstHeal : FirstAttack;

    /// <summary>A skill or potion from the tree or a bar; true when it fell on a slot, which takes it or says why not.</summary>
    public static bool DropSkill(__IconItemSkill? record, _POINT point)
    {
        if (s_pInstance is not { m_bVisible: true } genie || record?.pSkill is not { } skill)
            return false;
        var slot = genie.SlotAt(point);
        if (slot == NoSlot)
            return false;
        // A potion slot stores an item, so a usable item with this skill is looked up. If there is
        // none, PutSkill refuses, since SlotFits accepts nothing for potion slots, and the player
        // gets the notice.
        if (IsPotionSlot(slot) && genie.UsableItems().FirstOrDefault(usable => usable.Skill.dwID == skill.dwID).Item is { } potion)
            genie.PutPotion(slot, potion.GetItemID(), skill);
        else
            genie.PutSkill(slot, skill);
        return true;
    }

    /// <summary>While the window is open it takes the skills that are clicked in the tree with the right button.</summary>
    public static bool RightClickSkill(__TABLE_UPC_SKILL? skill)
    {
        if (s_pInstance is not { m_bVisible: true } genie || skill == null)
            return false;
        // A lasting heal can fit both groups: in recovery mode it is tried in slots 9-16 first,
        // and in 21-32 only when those are full.
        if (genie.AddToGroup(genie.FirstOfMode, AttackSlots, skill) || genie.AddToGroup(FirstAssist, AssistSlots, skill))
            return true;
        if (genie.SlotFits(genie.FirstOfMode, skill) || genie.SlotFits(FirstAssist, skill))
            COffline2622Window.SystemMsg(Q7Lang.L("All slots for this skill are taken. Empty one first.", "Bu yeteneğe uyan tüm yuvalar dolu. Önce birini boşalt."));
        else
            genie.WrongSlotNotice(genie.FirstOfMode);
        return true;
    }

    /// <summary>"Update the skills' ids": a new class has its skills under other numbers.</summary>
    public static void BeceriKimlikleriGuncelle25()
    {
        if (s_pInstance is not { } genie || CGameBase.s_pPlayer == null)
            return;
        var tree = genie.m_pMain.m_pUISkillTreeDlg;
        // The second argument is a count, so this covers 1 to 32 only because FirstAttack is 1.
        // Empty slots and ids from UIITEM_TYPE_USABLE_ID_MIN up are left alone. The list is made
        // before the loop below changes the slots, or the condition would be evaluated again on
        // the new values.
        var lost = Enumerable.Range(FirstAttack, LastSlot)
            .Where(slot => !IsPotionSlot(slot) && genie.SlotValue(slot) is > 0 and < UIITEM_TYPE_USABLE_ID_MIN and var id && !tree.HasIDSkill((int)id))
            .ToList();
        foreach (var slot in lost)
            genie.SetSlot(slot, tree.SuccessorOf(genie.SlotValue(slot)));
        if (lost.Count > 0)
            genie.Say(Q7Lang.L("Ridod skills were updated for your new class.", "Ridod yetenekleri yeni sınıfına göre güncellendi."));
    }

    /// <summary>A skill or, in the slots of potions, an item; 0 for none.</summary>
    public uint SlotValue(int slot) => StoreOf(slot) is ({ } values, var index, _) ? values[index] : 0;

    public void SetSlot(int slot, uint value)
    {
        if (StoreOf(slot) is ({ } values, var index, var key))
        {
            values[index] = value;
            OptSet(key + index, (int)value);
        }
        RefreshIcons();
    }

    public bool SlotFits(int slot, __TABLE_UPC_SKILL? skill)
    {
        const uint WayHome = 8;
        // PutSkill relies on null being refused here: it uses the skill without a further check
        // once this has said yes.
        if (skill == null || skill.dw1stTableType == SkillKind.None || skill.dwNeedItem == CMagicSkillMng.IFADE_GRUBU84)
            return false;
        var isForOwnSide = skill.iTarget is (>= SkillTarget.Self and <= SkillTarget.PartyMember) or SkillTarget.WholeParty or SkillTarget.AreaOfFriends
            or (>= SkillTarget.AroundSelf and <= 15);
        // The pattern binds before the &&, so the type WayHome is kept out of the attack slots for
        // both targets. Potion slots end in the last case, because IsPotionFor decides about them.
        return slot switch
        {
            >= FirstAttack and < FirstHeal => skill.iTarget is SkillTarget.Enemy or SkillTarget.AreaOfEnemies && skill.dw1stTableType != WayHome,
            >= FirstHeal and < FirstPotion => isForOwnSide && skill.Is(SkillKind.Health),
            >= FirstAssist and <= LastSlot => isForOwnSide && (skill.Is(SkillKind.Buff) || skill.dw1stTableType == SkillKind.Resurrection || HealsOverTime()),
            _ => false,
        };

        bool HealsOverTime() => skill.dw1stTableType == SkillKind.Health && Skills.m_pTbl_Type_3.Find(skill.dwID) is { iDurationTime: > 0, iDuraDamage: > 0 };
    }

    /// <summary>
    /// The first case that matches wins: 17 and 19 have their own text, which leaves 18, the pet's
    /// potion, for the case below FirstAssist.
    /// </summary>
    public void WrongSlotNotice(int slot) => COffline2622Window.SystemMsg(slot switch
    {
        < FirstHeal => Q7Lang.L("Only attack skills can be placed in this slot.", "Bu yuvaya yalnız saldırı yetenekleri konur."),
        < FirstPotion => Q7Lang.L("Only healing skills can be placed in this slot.", "Bu yuvaya yalnız iyileştirme yetenekleri konur."),
        FirstPotion + HpPotion => Q7Lang.L("Only potions for health can be placed in this slot.", "Bu yuvaya yalnız can iksiri konur."),
        FirstPotion + MpPotion => Q7Lang.L("Only potions for mana can be placed in this slot.", "Bu yuvaya yalnız mana iksiri konur."),
        < FirstAssist => Q7Lang.L("Only potions can be placed in this slot.", "Bu yuvaya yalnız iksir konur."),
        _ => Q7Lang.L("Only support skills can be placed in this slot.", "Bu yuvaya yalnız destek yetenekleri konur."),
    });

    /// <summary>Always false: the bag keeps its item.</summary>
    public override bool ReceiveIconDrop(__IconItemSkill? item, _POINT point)
    {
        if (s_sSelectedIconInfo.UIWndSelect.UIWnd != UIWND_INVENTORY || item?.pItemBasic == null || SlotAt(point) is not (not NoSlot and var slot))
            return false;
        // A potion slot gets the id of the item itself, the others only that of its skill.
        if (CUIInventory.Offline2622ItemSkill(item.pItemBasic, item.GetItemID()) is not { } skill)
            Say(Q7Lang.L("This item has no skill to use.", "Bu eşyanın kullanılacak bir yeteneği yok."));
        else if (IsPotionSlot(slot))
            PutPotion(slot, item.GetItemID(), skill);
        else
            PutSkill(slot, skill);
        return false;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        // While an icon is dragged, the window keeps the mouse input it gets to itself until the
        // left button is released.
        if (HasCapture)
        {
            if ((flags & UI_MOUSE_LBCLICKED) != 0)
                DropOut(SlotAt(current));
            return UI_MOUSEPROC_DONESOMETHING | RegionBits(current, previous);
        }
        // An empty slot and NoSlot both have the value 0, so such clicks go on to the base class.
        if (m_bVisible && (flags & (UI_MOUSE_LBCLICK | UI_MOUSE_RBCLICK)) != 0 && SlotAt(current) is var slot && SlotValue(slot) != 0)
        {
            if ((flags & UI_MOUSE_RBCLICK) != 0)
                SetSlot(slot, 0);
            else if (TakeCapture())
                m_iDragOutSlot = slot;
            return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
        }
        // The state is noted before the base class can change it, so the place is saved once, at
        // the end of a move, and not at each step.
        var wasMoving = m_eState == UI_STATE_COMMON_MOVE;
        var result = base.MouseProc(flags, current, previous);
        if (wasMoving && m_eState != UI_STATE_COMMON_MOVE)
            SavePos(this, WindowPlace);
        return result;
    }

    private static bool IsPotionSlot(int slot) => slot is >= FirstPotion and < FirstPotion + Potions;

    /// <summary>
    /// Slot 9 gives index 8 and is saved as Atk8; 21 gives Ast0. Changing these keys or the first
    /// numbers would detach saved values from their slots. Slot 20 gets no array.
    /// </summary>
    private (uint[]? Values, int Index, string Key) StoreOf(int slot) => slot switch
    {
        >= FirstAttack and < FirstPotion => (m_dwAttack, slot - FirstAttack, "Atk"),
        >= FirstPotion and < FirstPotion + Potions => (m_dwPotion, slot - FirstPotion, "Pot"),
        >= FirstAssist and <= LastSlot => (m_dwAssist, slot - FirstAssist, "Ast"),
        _ => (null, 0, ""),
    };

    private int SlotAt(_POINT point)
    {
        for (var slot = FirstAttack; slot <= LastSlot; slot++)
        {
            if (ShownArea(slot)?.IsIn(point.x, point.y) == true)
                return slot;
        }
        return NoSlot;
    }

    private bool PutSkill(int slot, __TABLE_UPC_SKILL? skill)
    {
        var fits = SlotFits(slot, skill);
        if (fits)
            SetSlot(slot, skill!.dwID);
        else
            WrongSlotNotice(slot);
        return fits;
    }

    private bool PutPotion(int slot, uint item, __TABLE_UPC_SKILL? skill)
    {
        var fits = skill != null && IsPotionFor(slot, skill);
        if (fits)
            SetSlot(slot, item);
        else
            WrongSlotNotice(slot);
        return fits;
    }

    private bool AddToGroup(int first, int count, __TABLE_UPC_SKILL skill)
    {
        var slots = Enumerable.Range(first, count).ToList();
        // A skill that is already present counts as taken, so a second click does not fill another
        // slot.
        if (slots.Exists(slot => SlotValue(slot) == skill.dwID))
            return true;
        // Find gives 0 when no slot is empty, and no slot has that number. Testing the first slot
        // is enough, as SlotFits treats the slots of a group alike.
        return SlotFits(first, skill) && slots.Find(slot => SlotValue(slot) == 0) is not 0 and var empty && PutSkill(empty, skill);
    }

    private void DropOut(int to)
    {
        GiveCaptureBack();
        // Dropped outside the slots, the icon is removed. On a slot, the old one is emptied only
        // after the new one has accepted the value, so a refused move loses nothing.
        if (to == NoSlot || Moves(m_iDragOutSlot, to))
            SetSlot(m_iDragOutSlot, 0);
    }

    private bool Moves(int from, int to)
    {
        // A filled slot is not overwritten, which also covers an icon dropped back where it came
        // from. Potion slots hold ids of items and the others ids of skills, so nothing moves
        // between them.
        if (SlotValue(to) != 0 || IsPotionSlot(from) != IsPotionSlot(to))
            return false;
        var value = SlotValue(from);
        return IsPotionSlot(to) ? PutPotion(to, value, SkillOfItem(value)) : PutSkill(to, SkillOf(value));
    }

    private static __TABLE_UPC_SKILL? SkillOfItem(uint item) =>
        COffline2622Window.ItemTables(item, out var basic, out _) ? CUIInventory.Offline2622ItemSkill(basic, item) : null;
}
