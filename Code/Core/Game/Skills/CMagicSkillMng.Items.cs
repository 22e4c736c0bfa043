/*
 * Decides whether the player's bag and character allow a skill that uses up an item; nothing is
 * taken from the bag here. CheckExhaustItem puts the question to HasRequiredExhaustItem and words
 * the refusal. Carries marks a shortage in a span that reaches back to CheckExhaustItem, which
 * picks the message by it. MayUse comes after the count, so a shortage is reported before an unmet
 * requirement.
 */
using static Velquor.Core.GameDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// The items that skills use up.
public sealed partial class CMagicSkillMng
{
    public const int OFFLINE_TRANSFORM_SCROLL = 381001000;
    public const int OFFLINE_TOTEM_GEM_COUNT = 2;

    private const int Totem = 379090000, SecondTotem = 379093000;
    private const int LastExtensionTable = 44;

    /// <param name="isLacking">Its one element, if it has one, is set when the bag holds too few.</param>
    public bool HasRequiredExhaustItem(__TABLE_UPC_SKILL skill, Span<bool> isLacking = default)
    {
        if (skill.dwExhaustItem == 0)
            return true;
        var needed = 1;
        if (skill.dw1stTableType == SkillKind.Transformation)
        {
            // These skills name an item where others have their second animation.
            if (skill.iSelfAnimID2 == OFFLINE_TRANSFORM_SCROLL)
                return Carries(OFFLINE_TRANSFORM_SCROLL, 1, isLacking);
            // With enough gems the check goes on below, where MayUse still has its say.
            if (skill.iSelfAnimID2 is Totem or SecondTotem && !Carries(skill.dwExhaustItem, OFFLINE_TOTEM_GEM_COUNT, isLacking))
                return false;
        }
        if (skill.Is(SkillKind.Arrow))
        {
            if (m_pTbl_Type_2.Find(skill.dwID) is not { } arrows)
                return false;
            // A volley of five needs five arrows in the bag, not one.
            needed = arrows.iNumArrow;
        }
        return Carries(skill.dwExhaustItem, needed, isLacking) && MayUse(skill.dwExhaustItem);
    }

    private bool CheckExhaustItem(__TABLE_UPC_SKILL skill)
    {
        var isLacking = false;
        // The span lies over the local, so a Fill in Carries changes isLacking itself.
        if (HasRequiredExhaustItem(skill, new(ref isLacking)))
            return true;
        return isLacking
            ? Refuse(IDS_SKILL_FAIL_LACK_ITEM)
            : RefuseSeldom(Q7Lang.L("You do not meet this item's requirements (race / class / level / stats).",
                "Bu eşyanın koşullarını karşılamıyorsun (ırk / sınıf / seviye / stat)."));
    }

    private bool Carries(uint item, int count, Span<bool> isLacking)
    {
        if (Main.m_pUIInventory.GetCountInInvByID(item) >= count)
            return true;
        // On the default, empty span this does nothing, so a caller may leave it out.
        isLacking.Fill(true);
        return false;
    }

    private static bool MayUse(uint item)
    {
        // The table number is bounded before FindItemExt25 is asked with it.
        if (BasicRowOf(item) is not { byExtIndex: <= LastExtensionTable } basic
            || FindItemExt25(basic, item) is not { } ext)
        {
            DebugUtils.__ASSERT(false, "NULL Item");
            Log.warn("MyInfo - Inv - Unknown Item {}, IDNumber", item);
            return false;
        }
        // Only items of this attach point have requirements to meet.
        if (basic.byAttachPoint != ITEM_POS_SONGPYUN)
            return true;
        var info = Me.m_InfoBase;
        var own = Me.m_InfoExt;
        var race = ItemRace25(basic.byNeedRace);
        return (race == 0 || race == info.eRace) && IsForClass(basic.byNeedClass, info.eClass) && info.iLevel >= basic.cNeedLevel + ext.siNeedLevel
            && Reaches(own.iStrength, basic.byNeedStrength, ext.siNeedStrength)
            && Reaches(own.iStamina, basic.byNeedStamina, ext.siNeedStamina)
            && Reaches(own.iDexterity, basic.byNeedDexterity, ext.siNeedDexterity)
            && Reaches(own.iIntelligence, basic.byNeedInteli, ext.siNeedInteli)
            && Reaches(own.iAttack, basic.byNeedMagicAttack, ext.siNeedMagicAttack);

        // A need of 0 ignores the extension's share. Need 60 with 5 more asks for 65; with -60
        // more, any value passes.
        static bool Reaches(int value, int need, int more) => need == 0 || need + more <= 0 || value >= need + more;
    }

    private static bool IsForClass(int need, byte ownClass) => need switch
    {
        0 => true,
        <= 4 => IsOfGroup(ownClass * 10, need - 1),
        <= 12 => ownClass == 100 + need || ownClass == 200 + need,
        _ => ownClass == need,
    };
}
