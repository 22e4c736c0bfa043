/*
 * Decides whether an item may become the target or a material, and words the refusal. Placing code
 * asks IsAllowedUpgradeItem first and IsValidRequirementItem after it; both check the state of the
 * window and leave the kind of item to the virtual TakesTarget and TakesMaterial. Target and
 * materials may be placed in either order, so each is tested against what already lies in the
 * slots. When nothing fits, RedNedeni80 prints the text of WhyRefused, which runs through the same
 * rules to find the one that failed.
 */
using static Velquor.Core.GameDef;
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
    /// <summary>
    /// The class asked of a scroll stops at HighestScrollClass: an item whose byGrade and
    /// bySoulBind add up to 2 needs class 2, one with a sum of 5 needs Min(3, 5) = 3.
    /// </summary>
    private const int TalismanAttachPoint = 113, HighestScrollClass = 3;

    /// <summary>
    /// A missing item or basic row gives null, and the comparison with null is false.
    /// </summary>
    public static bool IsUpgradeGear25(__IconItemSkill? item) => item?.pItemBasic?.byAttachPoint < ITEM_ATTACH_POS_EAR;

    public static bool OfflineIsAccessory(__IconItemSkill? item) =>
        (int?)item?.pItemBasic?.byAttachPoint is ITEM_ATTACH_POS_EAR or ITEM_ATTACH_POS_NECK or ITEM_ATTACH_POS_FINGER or ITEM_ATTACH_POS_BELT;

    /// <summary>In English: "talisman".</summary>
    public static bool Tilsim83(__IconItemSkill? item) => item?.pItemBasic?.byAttachPoint == TalismanAttachPoint;

    /// <summary>In English: "talisman material".</summary>
    public static bool TilsimMalzeme83(__IconItemSkill? item) => BaseNumber(item) is TalismanMaterial or OtherTalismanMaterial or TalismanHelper;

    /// <summary>
    /// The comparison with the base number applies to both alternatives of the pattern, not just to
    /// the range.
    /// </summary>
    public static bool IsAccScroll25(__IconItemSkill? item) =>
        item?.GetItemID() is ACC_TRINA25 or (>= FirstAccessoryScroll and <= LastAccessoryScroll) && item.GetItemID() == BaseNumber(item);

    /// <summary>Whether the class of a scroll is high enough for an item. One without a class fits all.</summary>
    public static bool OfflineScrollFitsItem(__IconItemSkill? scroll, __IconItemSkill? item) =>
        item is not { pItemBasic: { } basic, pItemExt: { } ext } || OfflineUpgradeItems.FindScroll(BaseNumber(scroll)) is not { } listed
        || listed.Class >= Math.Min(HighestScrollClass, basic.byGrade + ext.bySoulBind);

    /// <summary>What the windows say that take fewer things.</summary>
    protected static string CannotBePlaced => Q7Lang.L("This item cannot be placed here.", "Bu eşya buraya konamaz.");

    protected static string NoSlotLeft =>
        Q7Lang.L("The material slots are full or this item is already placed.", "Malzeme yuvaları dolu ya da bu eşya zaten konmuş.");

    /// <summary>Why a thing never rises as gear does, whatever one pays; null when it may.</summary>
    public static string? WhyNever(__IconItemSkill item)
    {
        if (OfflineIsAccessory(item))
        {
            return Q7Lang.L("Accessories are upgraded on their own anvil: ask for the anvil and choose \"Accessories\".",
                "Takılar kendi örsünde yükseltilir: örsü iste, sonra \"Takılar\"ı seç.");
        }
        if (IsUpgradeGear25(item) && item.pItemExt?.byMagicOrRare is ITEM_ATTRIB_MAGIC or ITEM_ATTRIB_LAIR)
        {
            return Q7Lang.L("Magic and rare items cannot be upgraded. The + in this name is no upgrade grade.",
                "Büyülü ve nadir eşyalar yükseltilemez. Bu addaki + bir yükseltme derecesi değildir.");
        }
        // Plain gear gives null too, although TakesTarget refuses it; WhyRefused has its own text
        // for that case.
        return IsImprovableGear(item) || IsPlainGear(item) ? null : Q7Lang.L("This item cannot be upgraded.", "Bu eşya yükseltilemez.");
    }

    /// <summary>Whether the tables have a higher grade of a piece of gear.</summary>
    public static bool HasNextGrade(__IconItemSkill item) => IsOfImprovableKind(CGameBase.FindItemExt25(item.pItemBasic, item.GetItemID() + 1));

    /// <summary>Whether an item may be the target now.</summary>
    public bool IsAllowedUpgradeItem(__IconItemSkill? item) => Target == null && item?.pItemBasic is { } basic && TakesTarget(item, basic);

    /// <summary>Whether an item may be a material now.</summary>
    public bool IsValidRequirementItem(__IconItemSkill? item) => !m_bUpgradeInProgress && item?.pItemBasic is { } basic && TakesMaterial(item, basic);

    public virtual bool ReqSlotFits25(__IconItemSkill item, int slot) => true;

    /// <summary>Tells why an item was not placed. In English: "reason for the refusal".</summary>
    public void RedNedeni80(__IconItemSkill item) => Main?.MsgOutput(WhyRefused(item), HintColor);

    /// <summary>
    /// With empty slots All is true, so only the item's own kind counts. Otherwise each material
    /// already placed must suit it.
    /// </summary>
    protected virtual bool TakesTarget(__IconItemSkill item, __TABLE_ITEM_BASIC basic) => Tilsim83(item)
        ? Materials.All(TilsimMalzeme83)
        : IsImprovableGear(item) && Materials.All(material => OfflineScrollFitsItem(material, item));

    protected virtual bool TakesMaterial(__IconItemSkill item, __TABLE_ITEM_BASIC basic)
    {
        // The helper is left out here: without a target it does not mark the materials as those of
        // a talisman, and has to pass the test for gear scrolls.
        var isForTalismans = BaseNumber(item) is TalismanMaterial or OtherTalismanMaterial;
        return Tilsim83(Target) || Target == null && isForTalismans
            ? TilsimMalzeme83(item) && IsFirstOfItsKind(item, one => BaseNumber(one) == TalismanHelper)
            : !isForTalismans && basic.dwEffectID2 == ITEM_EFFECT2_ITEM_UPGRADE_REQ && IsFirstFittingScroll(item);
    }

    /// <summary>Whether a scroll fits the target, and no other one lies there.</summary>
    protected bool IsFirstFittingScroll(__IconItemSkill item) => OfflineScrollFitsItem(item, Target)
        && IsFirstOfItsKind(item, one => one.pItemBasic?.byClass == CUIInventory.ITEM_CLASS_CONSUMABLE25);

    /// <summary>
    /// The order of the tests carries meaning, as each text relies on the earlier ones having
    /// failed.
    /// </summary>
    protected virtual string WhyRefused(__IconItemSkill item)
    {
        if (IsAllowedUpgradeItem(item))
            return Q7Lang.L("Place the item into the upgrade slot in the middle.", "Eşyayı ortadaki yükseltme yuvasına koyun.");
        if (Target != null && IsUpgradeGear25(item))
            return Q7Lang.L("There is already an item in the upgrade slot.", "Yükseltme yuvasında zaten bir eşya var.");
        // Improvable gear gets here only while there is no target, so the materials are what keeps
        // it out.
        if (IsImprovableGear(item) || Target == null && Tilsim83(item))
            return Q7Lang.L("What lies in the material slots does not fit this item.", "Malzeme yuvalarındaki bu eşyaya uymuyor.");
        if (IsPlainGear(item))
        {
            return Q7Lang.L("Only gear of +1 or higher can be upgraded here. Combine a +0 piece to make it +1.",
                "Burada yalnız +1 ve üstü eşya yükseltilir. +0 eşya, birleştirilince +1 olur.");
        }
        // WhyNever cannot give null here, since improvable and plain gear have been answered
        // above.
        if (IsUpgradeGear25(item) || OfflineIsAccessory(item))
            return WhyNever(item)!;
        // The rules accept the item, so PlaceMaterial found no slot for it, or the single item is
        // in use.
        if (IsValidRequirementItem(item))
            return NoSlotLeft;
        return TilsimMalzeme83(item) || item.pItemBasic?.dwEffectID2 == ITEM_EFFECT2_ITEM_UPGRADE_REQ
            ? Q7Lang.L("This material does not fit what lies here, or one of its kind is already placed.",
                "Bu malzeme buradakilere uymuyor ya da aynı türden biri zaten konmuş.")
            : Q7Lang.L("This item cannot be upgraded. Only weapons, armor, shields and upgrade scrolls can be placed.",
                "Bu eşya yükseltilemez. Yalnız silah, zırh, kalkan ve yükseltme parşömenleri konabilir.");
    }

    /// <summary>
    /// No item counts as number 0.
    /// </summary>
    private static uint BaseNumber(__IconItemSkill? item) => CGameBase.BaseNumber(item?.GetItemID() ?? 0);

    // Unique and upgrade items, and the reverse kinds of both.
    private static bool IsOfImprovableKind(__TABLE_ITEM_EXT? grade) =>
        grade?.byMagicOrRare is ITEM_ATTRIB_UNIQUE or ITEM_ATTRIB_UPGRADE or ITEM_ATTRIB_UPGRADE_REVERSE or ITEM_ATTRIB_UNIQUE_REVERSE;

    private static bool IsImprovableGear(__IconItemSkill item) => IsUpgradeGear25(item) && IsOfImprovableKind(item.pItemExt);

    /// <summary>
    /// Gear without a row in pItemExt counts as plain.
    /// </summary>
    private static bool IsPlainGear(__IconItemSkill item) => IsUpgradeGear25(item) && item.pItemExt is null or { byMagicOrRare: ITEM_ATTRIB_GENERAL };

    /// <summary>
    /// kindOf splits the materials into two groups, and each may have one member. With
    /// TalismanMaterial placed, OtherTalismanMaterial is refused because both are false for the
    /// helper test, while TalismanHelper passes.
    /// </summary>
    private bool IsFirstOfItsKind(__IconItemSkill item, Func<__IconItemSkill, bool> kindOf) =>
        Materials.All(placed => kindOf(placed) != kindOf(item));
}
