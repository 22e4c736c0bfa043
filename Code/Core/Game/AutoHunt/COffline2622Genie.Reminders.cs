namespace Velquor.Core;

// What only the player can see to while the hunt goes on.
public sealed partial class COffline2622Genie
{
    private const float SecondsBetweenReminders = 60;

    // When each was given last, by the item that is broken or used up, or the number of the empty slot
    private readonly Dictionary<uint, float> _remindedAt = [];

    private void Remind(uint about, string line)
    {
        if (_remindedAt.TryGetValue(about, out var last) && TimeGet() - last < SecondsBetweenReminders)
            return;
        _remindedAt[about] = TimeGet();
        Say(line, LineColor.Loss);
    }

    private void RemindOfPotion(int potion)
    {
        var item = m_dwPotion[potion];
        if (item != 0)
            RemindOfUsedUp(item);
        else
            Remind((uint)potion, Q7Lang.L("Ridod has no potion to use. Put one into the slot, or turn it off.", "Ridod'un kullanacağı iksir yok. Yuvaya bir tane koy ya da kapat."));
    }

    // He drinks none before the player has turned that on, and a beginner would die with his bag full of them.
    private void RemindOfUntouchedPotions()
    {
        foreach (var (item, skill) in UsableItems())
        {
            if (!IsPotionFor(FirstPotion, skill))
                continue;
            var name = ContentText.ItemName(item.GetItemID());
            Remind(FirstPotion, Q7Lang.L(
                $"Your health is low, and Ridod does not use your {name}. Turn potions on in his window.",
                $"Canın azaldı, Ridod ise {name} kullanmıyor. İksirleri penceresinden aç."));
            return;
        }
    }

    private void RemindOfUsedUp(uint item)
    {
        var name = ContentText.ItemName(item);
        Remind(item, Q7Lang.L($"You have no {name} left for Ridod to use.", $"Ridod'un kullanacağı {name} kalmadı."));
    }

    // Whoever hunts with skills alone would stand there without a word.
    private void RemindOfNeeds(__TABLE_UPC_SKILL skill)
    {
        if (!m_bNoBasicAttack || HoldsWeaponFor(skill))
        {
            ManaUyari(skill);
            return;
        }
        var name = ContentText.SkillName(skill.dwID);
        Remind(skill.dwID, Q7Lang.L($"Ridod cannot use {name} with what you hold.", $"Ridod elindekiyle {name} kullanamaz."));
    }

    private bool HoldsWeaponFor(__TABLE_UPC_SKILL skill) => Skills.HasEquippedRequiredItemGroup(skill) && Skills.HasRequiredWeaponEquipped(skill);

    // Each shot that is tried would be refused with a word.
    private bool LacksMissiles()
    {
        var item = Me.MissingMissile;
        if (item != 0)
            RemindOfUsedUp(item);
        return item != 0;
    }

    // Scrolls and potions lie in the slots of skills by what they do.
    private bool LacksItem(__TABLE_UPC_SKILL skill)
    {
        var isLacking = skill.dwExhaustItem != 0 && CountInBag(skill.dwExhaustItem) < 1;
        if (isLacking)
            RemindOfUsedUp(skill.dwExhaustItem);
        return isLacking;
    }

    // A slot keeps a skill whose points were taken back, and takes one for later. The server refuses both, and the next slots would never have their turn.
    private __TABLE_UPC_SKILL? LearnedSkill(uint id)
    {
        var skill = SkillOf(id);
        if (skill == null || id >= Q7UIWndBaseDef.UIITEM_TYPE_USABLE_ID_MIN || m_pMain.m_pUISkillTreeDlg.IsSkillUsable(skill))
            return skill;
        var name = ContentText.SkillName(id);
        Remind(id, Q7Lang.L($"Ridod cannot use {name} before you have learned it.", $"Sen öğrenmeden Ridod {name} kullanamaz."));
        return null;
    }

    private void RemindOfBroken()
    {
        foreach (var item in Worn)
        {
            if (item is not { MaxDurability: > 1, iDurability: <= 0 })
                continue;
            var name = ContentText.ItemName(item.GetItemID());
            Remind(item.GetItemID(), Q7Lang.L($"{name} is broken, and Ridod fights on. Have it repaired.", $"{name} kırık, Ridod yine de savaşıyor. Onu tamir ettir."));
        }
    }
}
