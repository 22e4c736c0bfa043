/*
 * Decides whether the player's character may equip an item and which equipment slot takes it. The
 * slot checks first pass the item through MayWear, which tests its kind and the character's class,
 * level, title and stats, and then match its attach point to a slot with Takes. A drop from the
 * bag reads the selected item, while moves between worn slots read source and target from
 * s_sRecoveryJobInfo, so these must be set before the call. The checks are not pure: a refusal may
 * warn the player, and an accepted drop into a hand calls Displace.
 */
using static Velquor.Core.TextResources;
using static Velquor.Core.UIInventoryDef;

namespace Velquor.Core;

// Who may wear an item, and in which slot.
public sealed partial class CUIInventory
{
    /// <summary>
    /// An attach point that Takes admits to the shoulder slot beside cloaks, and that MayWear
    /// exempts from the HasKind test.
    /// </summary>
    public const int ITEM_ATTACH_POS_PET_2622 = 20;

    /// <summary>
    /// These have to stay constants, because the slot patterns below match against them.
    /// </summary>
    private const int RightHand = ITEM_SLOT_POS_HAND_RIGHT, LeftHand = ITEM_SLOT_POS_HAND_LEFT;

    /// <summary>Whether an item that needs a class fits a character's class, of which the last two digits count.</summary>
    public static bool ItemClassAvailable25(int itemClass, int ownClass) => (itemClass, ownClass % 100) is (< 1 or > 15, _)
        or (1, 1 or 2 or (>= 5 and <= 8) or (>= 13 and <= 15))
        or (2, 2 or 7 or 8) or (3, 3 or 9 or 10) or (4, 4 or 11 or 12)
        or (5, (>= 5 and <= 8) or 14 or 15) or (6, (>= 6 and <= 8) or 15)
        or (7, 7 or 8) or (8, 8) or (9, 9 or 10) or (10, 10) or (11, 11 or 12) or (12, 12)
        or (13, >= 13 and <= 15) or (14, 14 or 15) or (15, 15);

    /// <summary>Whether the player's character has what an item needs; the player is told the first thing that it lacks.</summary>
    public bool IsValidRaceAndClass(__TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext)
    {
        // Missing item records or a missing character refuse without a message.
        if (basic == null || ext == null || Me is not { m_InfoBase: var info, m_InfoExt: var own })
            return false;
        // The order decides which text the player sees when several needs are unmet. Needs are the
        // basic value plus the extension's: cNeedLevel 50 with siNeedLevel 5 asks for level 55.
        // The upper level bound, cIDK2, is taken from the basic record alone.
        ReadOnlySpan<(bool IsMet, uint Text)> needs =
        [
            (ItemClassAvailable25(basic.byNeedClass, info.eClass), IDS_MSG_VALID_CLASSNRACE_INVALID_CLASS),
            (info.iLevel >= basic.cNeedLevel + ext.siNeedLevel && info.iLevel <= basic.cIDK2, IDS_MSG_VALID_CLASSNRACE_LOW_LEVEL),
            (own.iTitle >= basic.byNeedTitle + ext.siNeedTitle, IDS_MSG_VALID_CLASSNRACE_LOW_TITLE),
            (own.iStrength >= basic.byNeedStrength + ext.siNeedStrength, IDS_MSG_VALID_CLASSNRACE_LOW_POWER),
            (own.iStamina >= basic.byNeedStamina + ext.siNeedStamina, IDS_MSG_VALID_CLASSNRACE_LOW_STR),
            (own.iDexterity >= basic.byNeedDexterity + ext.siNeedDexterity, IDS_MSG_VALID_CLASSNRACE_LOW_DEX),
            (own.iIntelligence >= basic.byNeedInteli + ext.siNeedInteli, IDS_MSG_VALID_CLASSNRACE_LOW_INT),
            (own.iMagicAttak >= basic.byNeedMagicAttack + ext.siNeedMagicAttack, IDS_MSG_VALID_CLASSNRACE_LOW_CHA),
        ];
        foreach (var (isMet, text) in needs)
        {
            if (isMet)
                continue;
            Warn(text);
            return false;
        }
        return true;
    }

    /// <summary>Whether the selected item of the bag may go into an equipment slot. What leaves a hand for it becomes the move's target.</summary>
    public bool IsValidPosFromInvToArm(int slot)
    {
        // Passing MayWear proves that the item and its basic record are not null, which the next
        // reads rely on.
        if (!MayWear(Selected))
            return false;
        var point = Selected!.pItemBasic!.byAttachPoint;
        if (!Takes(slot, point))
            return RefuseSlot();
        if (slot is not (RightHand or LeftHand))
            return true;

        var other = slot == RightHand ? LeftHand : RightHand;
        // The other hand must be emptied if it holds something and either that item or the new one
        // is two-handed.
        var needsOtherHand = m_pMySlot[other] is { } held && (IsTwoHanded(point) || IsTwoHanded(held.pItemBasic!.byAttachPoint));
        // A move has only one target, so two items cannot leave at once. A two-handed item bound
        // for the right hand is refused when both hands are full, but with only the left full that
        // item gives way.
        if (needsOtherHand && m_pMySlot[slot] != null)
            return RefuseHands();
        Displace(Worn, needsOtherHand ? other : slot);
        return true;
    }

    /// <summary>Whether the move's source may go from its equipment slot into another.</summary>
    public bool IsValidPosFromArmToArm(int slot) => MayChangeSides(s_sRecoveryJobInfo.pItemSource, slot);

    /// <summary>Whether the move's target may go into the slot that the source leaves.</summary>
    public bool IsValidPosFromArmToArmInverse(int slot) => MayChangeSides(s_sRecoveryJobInfo.pItemTarget, slot);

    /// <summary>The equipment slot that an item goes to by itself, -1 for none.</summary>
    public int GetArmDestinationIndex(__IconItemSkill? item)
    {
        if (!MayWear(item))
            return -1;
        var (right, left) = (m_pMySlot[RightHand]?.pItemBasic, m_pMySlot[LeftHand]?.pItemBasic);
        var point = item!.pItemBasic!.byAttachPoint;
        // With just one hand full the search goes on, since only one item would have to leave.
        if (IsTwoHanded(point) && right != null && left != null)
        {
            RefuseHands();
            return -1;
        }
        // A dual item goes left only when the right hand holds something other than a right
        // two-hander and the left is empty; otherwise it goes right, even if both are full. The
        // last case falls back to -1 because 0 is itself a slot index.
        return (int)point switch
        {
            ITEM_ATTACH_POS_DUAL => right == null || left != null || right.byAttachPoint == ITEM_ATTACH_POS_TWOHAND_RIGHT ? RightHand : LeftHand,
            ITEM_ATTACH_POS_EAR => FreeOfPair(ITEM_SLOT_POS_EAR_RIGHT, ITEM_SLOT_POS_EAR_LEFT),
            ITEM_ATTACH_POS_FINGER => FreeOfPair(ITEM_SLOT_POS_RING_RIGHT, ITEM_SLOT_POS_RING_LEFT),
            _ => Enumerable.Range(0, m_pMySlot.Length).FirstOrDefault(slot => Takes(slot, point), -1),
        };

        // When both are taken the first is chosen, so the result may be an occupied slot.
        int FreeOfPair(int first, int second) => m_pMySlot[first] != null && m_pMySlot[second] == null ? second : first;
    }

    /// <summary>
    /// Looks only at the attach point, not at what is worn; callers deal with occupied hands. A
    /// pair not listed here is refused.
    /// </summary>
    private static bool Takes(int slot, int point) => (slot, point) is (ITEM_SLOT_POS_HEAD, ITEM_ATTACH_POS_HEAD)
        or (ITEM_SLOT_POS_EAR_RIGHT or ITEM_SLOT_POS_EAR_LEFT, ITEM_ATTACH_POS_EAR)
        or (ITEM_SLOT_POS_NECK, ITEM_ATTACH_POS_NECK)
        or (ITEM_SLOT_POS_UPPER, ITEM_ATTACH_POS_UPPER)
        or (ITEM_SLOT_POS_SHOULDER, ITEM_ATTACH_POS_CLOAK or ITEM_ATTACH_POS_PET_2622)
        or (RightHand, ITEM_ATTACH_POS_DUAL or ITEM_ATTACH_POS_HAND_RIGHT or ITEM_ATTACH_POS_TWOHAND_RIGHT)
        or (LeftHand, ITEM_ATTACH_POS_DUAL or ITEM_ATTACH_POS_HAND_LEFT or ITEM_ATTACH_POS_TWOHAND_LEFT)
        or (ITEM_SLOT_POS_BELT, ITEM_ATTACH_POS_BELT)
        or (ITEM_SLOT_POS_RING_RIGHT or ITEM_SLOT_POS_RING_LEFT, ITEM_ATTACH_POS_FINGER)
        or (ITEM_SLOT_POS_LOWER, ITEM_ATTACH_POS_LOWER)
        or (ITEM_SLOT_POS_GLOVES, ITEM_ATTACH_POS_ARM)
        or (ITEM_SLOT_POS_SHOES, ITEM_ATTACH_POS_FOOT);

    private static bool IsTwoHanded(int point) => point is ITEM_ATTACH_POS_TWOHAND_RIGHT or ITEM_ATTACH_POS_TWOHAND_LEFT;

    /// <summary>
    /// Always returns false, so that callers can warn and refuse in one expression.
    /// </summary>
    private static bool RefuseSlot()
    {
        Warn(Q7Lang.L("That item does not go there.", "Bu eşya oraya konmaz."));
        return false;
    }

    private static bool RefuseHands()
    {
        Warn(Q7Lang.L("That takes both hands. Free one first.", "Bunun için iki el gerekir. Önce birini boşalt."));
        return false;
    }

    /// <summary>
    /// The needs are tested last because that test warns; a null item or an unknown kind fails
    /// silently before it.
    /// </summary>
    private bool MayWear(__IconItemSkill? item) =>
        item?.pItemBasic is { } basic
        && (basic.byAttachPoint == ITEM_ATTACH_POS_PET_2622 || HasKind(item))
        && IsValidRaceAndClass(basic, item.pItemExt);

    private static bool HasKind(__IconItemSkill item) =>
        CGameBase.MakeResrcFileNameForUPC(item.pItemBasic, item.pItemExt, false, out _, false, out _, out _, out _) != GameDef.ITEM_TYPE_UNKNOWN;

    /// <summary>
    /// Only ear, dual and finger items fit two slots, so only they can change sides: a ring may go
    /// from right to left, while a right-hand item gets the warning of RefuseSlot. A null item is
    /// refused without one.
    /// </summary>
    private bool MayChangeSides(__IconItemSkill? item, int slot)
    {
        if (!MayWear(item))
            return false;
        int point = item!.pItemBasic!.byAttachPoint;
        return (point is ITEM_ATTACH_POS_EAR or ITEM_ATTACH_POS_DUAL or ITEM_ATTACH_POS_FINGER && Takes(slot, point)) || RefuseSlot();
    }
}
