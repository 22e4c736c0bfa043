using static Velquor.Core.UIInventoryDef;

namespace Velquor.Core;

// Which items may be the target, and which the materials.
public partial class CUIItemUpgrade
{
    public const uint ITEM_BINDING25 = 810890000, ITEM_SHADOW_PIECE25 = 700009000, ACC_TRINA25 = 354000000;
    public const uint ITEM_EFFECT2_ITEM_UPGRADE_REQ = 255, ITEM_EFFECT2_ACCESSORY_UPGRADE_REQ = 253;

    private const uint FirstAccessoryScroll = 379159000, LastAccessoryScroll = 379164000;

    // A talisman takes one of its own materials, and the helper.
    private const uint TalismanMaterial = 811032000, OtherTalismanMaterial = 811055000, TalismanHelper = 379258000;
    private const int TalismanAttachPoint = 113, HighestScrollClass = 3, FirstAccessoryScrollSlot = 2, AccessorySlots = 4;

    public static bool IsUpgradeGear25(__IconItemSkill? item) => item?.pItemBasic?.byAttachPoint < ITEM_ATTACH_POS_EAR;

    public static bool OfflineIsAccessory(__IconItemSkill? item) =>
        (int?)item?.pItemBasic?.byAttachPoint is ITEM_ATTACH_POS_EAR or ITEM_ATTACH_POS_NECK or ITEM_ATTACH_POS_FINGER or ITEM_ATTACH_POS_BELT;

    /// <summary>In English: "talisman".</summary>
    public static bool Tilsim83(__IconItemSkill? item) => item?.pItemBasic?.byAttachPoint == TalismanAttachPoint;

    /// <summary>In English: "talisman material".</summary>
    public static bool TilsimMalzeme83(__IconItemSkill? item) => BaseNumber(item) is TalismanMaterial or OtherTalismanMaterial or TalismanHelper;

    public static bool IsAccScroll25(__IconItemSkill? item) =>
        item?.GetItemID() is ACC_TRINA25 or (>= FirstAccessoryScroll and <= LastAccessoryScroll) && item.GetItemID() == BaseNumber(item);

    /// <summary>Whether the class of a scroll is high enough for an item. One without a class fits all.</summary>
    public static bool OfflineScrollFitsItem(__IconItemSkill? scroll, __IconItemSkill? item) =>
        item is not { pItemBasic: { } basic, pItemExt: { } ext } || OfflineUpgradeItems.FindScroll(BaseNumber(scroll)) is not { } listed
        || listed.Class >= Math.Min(HighestScrollClass, basic.byGrade + ext.bySoulBind);

    public bool IsAllowedUpgradeItem(__IconItemSkill? item)
    {
        if (Target != null || item?.pItemBasic is not { } basic)
            return false;
        if (m_bDivide25)
            return basic.byContable == 0;
        if (m_bSeal25)
            return basic.byContable == 0 && item.byFlag25 is not (FLAG_RENTED25 or FLAG_CHAR_SEAL25 or FLAG_DUPLICATE25);
        if (m_bOfflineAccessoryMode)
            return OfflineIsAccessory(item);
        if (Tilsim83(item))
            return Materials.All(TilsimMalzeme83);
        return IsUpgradeGear25(item) && IsOfImprovableKind(item) && Materials.All(material => OfflineScrollFitsItem(material, item));
    }

    public bool IsValidRequirementItem(__IconItemSkill? item)
    {
        if (m_bUpgradeInProgress || m_bDivide25 || item?.pItemBasic is not { } basic)
            return false;
        if (m_bAcc25)
            return AccReqValid25(item);
        if (m_bSeal25)
            return SealReqValid25(item);
        var isForTalismans = !m_bOfflineAccessoryMode && BaseNumber(item) is TalismanMaterial or OtherTalismanMaterial;
        if (Tilsim83(Target) || Target == null && isForTalismans)
            return TilsimMalzeme83(item) && IsFirstOfItsKind(item, one => BaseNumber(one) == TalismanHelper);
        return !isForTalismans && basic.dwEffectID2 == (m_bOfflineAccessoryMode ? ITEM_EFFECT2_ACCESSORY_UPGRADE_REQ : ITEM_EFFECT2_ITEM_UPGRADE_REQ)
            && OfflineScrollFitsItem(item, Target) && IsFirstOfItsKind(item, one => one.pItemBasic?.byClass == CUIInventory.ITEM_CLASS_CONSUMABLE25);
    }

    public bool ReqSlotFits25(__IconItemSkill item, int slot) =>
        !m_bAcc25 || slot < AccessorySlots && IsAccScroll25(item) == slot >= FirstAccessoryScrollSlot;

    /// <summary>Tells why an item was not placed, on small screens. In English: "reason for the refusal".</summary>
    public void RedNedeni80(__IconItemSkill? item)
    {
        if (COfflineUI.Mobil25 && !m_bCombine25 && item != null)
            Main?.MsgOutput(WhyRefused(item), HintColor);
    }

    private static uint BaseNumber(__IconItemSkill? item) => CGameBase.BaseNumber(item?.GetItemID() ?? 0);

    // Unique and upgrade items, and the reverse kinds of both.
    private static bool IsOfImprovableKind(__IconItemSkill item) => item.pItemExt?.byMagicOrRare is 4 or 5 or 11 or 12;

    private bool IsFirstOfItsKind(__IconItemSkill item, Func<__IconItemSkill, bool> kindOf) =>
        Materials.All(placed => kindOf(placed) != kindOf(item));

    private bool AccReqValid25(__IconItemSkill item) => Target is { } target && (item.GetItemID() == target.GetItemID() || IsAccScroll25(item));

    private bool SealReqValid25(__IconItemSkill item) => Target?.byFlag25 == FLAG_BOUND25 && item.GetItemID() == ITEM_BINDING25;

    private string WhyRefused(__IconItemSkill item)
    {
        if (m_bDivide25 || m_bSeal25)
            return Q7Lang.L("This item cannot be placed here.", "Bu eşya buraya konamaz.");
        if (m_bAcc25 || m_bOfflineAccessoryMode)
            return Q7Lang.L("Only accessories and their compound scroll can be placed here.",
                "Buraya yalnız takılar ve birleştirme parşömeni konabilir.");
        if (IsAllowedUpgradeItem(item))
            return Q7Lang.L("Place the item into the upgrade slot in the middle.", "Eşyayı ortadaki yükseltme yuvasına koyun.");
        if (Target != null && IsUpgradeGear25(item))
            return Q7Lang.L("There is already an item in the upgrade slot.", "Yükseltme yuvasında zaten bir eşya var.");
        return IsValidRequirementItem(item)
            ? Q7Lang.L("The material slots are full or this item is already placed.", "Malzeme yuvaları dolu ya da bu eşya zaten konmuş.")
            : Q7Lang.L("This item cannot be upgraded. Only weapons, armor, shields and upgrade scrolls can be placed.",
                "Bu eşya yükseltilemez. Yalnız silah, zırh, kalkan ve yükseltme parşömenleri konabilir.");
    }
}
