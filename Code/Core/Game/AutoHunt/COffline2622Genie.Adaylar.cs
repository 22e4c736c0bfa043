using System.Globalization;

namespace Velquor.Core;

// What the phone offers for a slot. In English: "candidates".
public sealed partial class COffline2622Genie
{
    private const int HpKind = 1, MpKind = 2;

    /// <summary>What fits a slot: what the player has learnt or carries, each once. In English: "mobile: candidates".</summary>
    public static List<MobilAday25> MobilAdaylar25(int s)
    {
        List<MobilAday25> found = [];
        if (s_pInstance is not { } genie)
            return found;
        if (IsPotionSlot(s))
            genie.AddPotions(s, found);
        else if (s is >= FirstAttack and <= LastSlot)
            genie.AddSkills(s, found);
        return found;
    }

    /// <summary>Whether the player holds what a candidate needs. Potions need nothing.</summary>
    public static bool SuitsWeapon(uint candidate) =>
        SkillOf(candidate) is not { } skill || s_pInstance?.Skills is not { } skills
        || skills.HasEquippedRequiredItemGroup(skill) && skills.HasRequiredWeaponEquipped(skill);

    // What a skill costs and how long it takes to come back; the table has tenths of seconds. In English: "mobile: below the skill".
    private static string MobilBeceriAlt25(__TABLE_UPC_SKILL skill)
    {
        const float tenths = 10;
        var mana = skill.iExhaustMSP > 0 ? string.Create(CultureInfo.InvariantCulture, $"Mana {skill.iExhaustMSP}") : "";
        if (skill.iReCastTime <= 0)
            return mana;
        var wait = (skill.iReCastTime / tenths).ToString("0.#", CultureInfo.InvariantCulture) + Q7Lang.L(" s", " sn");
        return mana.Length > 0 ? mana + " · " + wait : wait;
    }

    private static string InBag(uint item) => Q7Lang.L("In bag: ", "Çantada: ") + CountInBag(item).ToString(CultureInfo.InvariantCulture);

    private static void Add(List<MobilAday25> found, MobilAday25 candidate)
    {
        if (!found.Exists(known => known.Id == candidate.Id))
            found.Add(candidate);
    }

    private void AddPotions(int slot, List<MobilAday25> found)
    {
        foreach (var (item, skill) in UsableItems())
        {
            if (!IsPotionFor(slot, skill))
                continue;
            var id = item.GetItemID();
            Add(found, new MobilAday25(id, ContentText.ItemName(id), InBag(id), ItemIconFN(id), SlotValue(slot) == id));
        }
    }

    private bool IsPotionFor(int slot, __TABLE_UPC_SKILL skill) =>
        skill.dw1stTableType == SkillKind.Health && !(Skills.m_pTbl_Type_3.Find(skill.dwID) is { } effect && !Restores(effect, slot));

    // A pet drinks everything.
    private static bool Restores(__TABLE_UPC_SKILL_TYPE_3 effect, int slot) => effect.iStartDamage >= 1 && (slot - FirstPotion) switch
    {
        HpPotion => effect.iDDType != MpKind,
        MpPotion => effect.iDDType != HpKind,
        _ => true,
    };

    private void AddSkills(int slot, List<MobilAday25> found)
    {
        var held = SlotValue(slot);
        foreach (var record in m_pMain.m_pUISkillTreeDlg.m_pMySkillTree)
        {
            if (record is { pSkill: { } skill, szIconFN: not Unlearned } && SlotFits(slot, skill))
                Add(found, new MobilAday25(skill.dwID, ContentText.SkillName(skill.dwID), MobilBeceriAlt25(skill), CGameBase.OfflineSkillIconFN(skill.dwID), held == skill.dwID));
        }
        foreach (var (item, skill) in UsableItems())
        {
            var id = item.GetItemID();
            if (skill.dw1stTableType != SkillKind.Health && SlotFits(slot, skill))
                Add(found, new MobilAday25(skill.dwID, ContentText.ItemName(id), InBag(id), ItemIconFN(id), held == skill.dwID));
        }
        if (SkillOf(held) != null && !found.Exists(known => known.Id == held))
            found.Insert(0, new MobilAday25(held, ContentText.SkillName(held), "", CGameBase.OfflineSkillIconFN(held), true));
    }

    private IEnumerable<(__IconItemSkill Item, __TABLE_UPC_SKILL Skill)> UsableItems()
    {
        foreach (var item in m_pMain.m_pUIInventory.Bag)
        {
            if (item?.pItemBasic is { } basic && CUIInventory.Offline2622ItemSkill(basic, item.GetItemID()) is { } skill)
                yield return (item, skill);
        }
    }

    /// <summary>Something to put into a slot. In English: "mobile: candidate".</summary>
    /// <param name="Id">A skill or, for potions, an item.</param>
    /// <param name="Ad">The name.</param>
    /// <param name="Alt">What stands below it.</param>
    /// <param name="Doku">The texture of its picture.</param>
    /// <param name="Secili">The slot holds it now.</param>
    public readonly record struct MobilAday25(uint Id, string Ad, string Alt, string? Doku, bool Secili);
}
