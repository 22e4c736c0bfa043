namespace Velquor.Core;

// What only the player can see to while the hunt goes on.
public sealed partial class COffline2622Genie
{
    private const float SecondsBetweenReminders = 60;

    // When each was given last, by the item that is broken or used up, or the number of the empty slot
    private readonly Dictionary<uint, float> _remindedAt = [];

    // The line is made only when it is told: most reasons last, and are found twice a second.
    private void Remind(uint about, string name, Func<string, string> line)
    {
        if (_remindedAt.TryGetValue(about, out var last) && TimeGet() - last < SecondsBetweenReminders)
            return;
        _remindedAt[about] = TimeGet();
        Say(line(name), LineColor.Loss);
    }

    private void RemindOfPotion(int potion)
    {
        var item = m_dwPotion[potion];
        if (item != 0)
            RemindOfUsedUp(item);
        else
            Remind((uint)potion, "", static _ => Q7Lang.L("Ridod has no potion to use. Put one into the slot, or turn potions off.", "Ridod'un kullanacağı iksir yok. Yuvaya bir iksir koy ya da iksir kullanımını kapat."));
    }

    // He drinks none before the player has turned that on, and a beginner would die with his bag full of them.
    private void RemindOfUntouchedPotions(int potion)
    {
        var slot = FirstPotion + potion;
        var isChosenInBag = CountInBag(m_dwPotion[potion]) > 0;
        foreach (var (item, skill) in UsableItems())
        {
            if (!IsPotionFor(slot, skill) || (isChosenInBag && item.GetItemID() != m_dwPotion[potion]))
                continue;
            Remind((uint)slot, ContentText.ItemName(item.GetItemID()), potion == MpPotion
                ? static name => Q7Lang.L(
                    $"Your mana is low, and Ridod does not use your {name}. Turn potions on in his window.",
                    $"Manan azaldı, ama Ridod {name} kullanmıyor. İksir kullanımını Ridod penceresinden aç.")
                : static name => Q7Lang.L(
                    $"Your health is low, and Ridod does not use your {name}. Turn potions on in his window.",
                    $"Canın azaldı, ama Ridod {name} kullanmıyor. İksir kullanımını Ridod penceresinden aç."));
            return;
        }
    }

    // He heals nobody before the player has turned that on, who may have filled the slots for his friends.
    private void RemindOfUntouchedHeals() => Remind(FirstHeal, "", static _ => Q7Lang.L(
        "Ridod does not use your healing skills. Turn them on in his window.",
        "Ridod iyileştirme yeteneklerini kullanmıyor. Bunu Ridod penceresinden aç."));

    private void RemindOfUsedUp(uint item) => Remind(item, ContentText.ItemName(item), static name =>
        Q7Lang.L($"You have no {name} left for Ridod to use.", $"Ridod'un kullanacağı {name} kalmadı."));

    // Only an archer is taken to town for them, if he has not chosen that already. Others throw them, as one skill of several.
    private void RemindOfMissiles(uint item) => Remind(item, ContentText.ItemName(item), IsArcher && !m_bEtc[NoArrows]
        ? static name => Q7Lang.L(
            $"{name}: too few are left, and Ridod cannot shoot. Get more, or tick in his window that he should return to town when they run out.",
            $"{name} yetmiyor, Ridod atış yapamıyor. Yenilerini al ya da Ridod penceresinde, bitince şehre dönmesini işaretle.")
        : static name => Q7Lang.L($"{name}: too few are left for Ridod to use.", $"{name}: Ridod'un kullanmasına yetecek kadar kalmadı."));

    // Whoever hunts with skills alone would stand there without a word.
    private void RemindOfNeeds(__TABLE_UPC_SKILL skill)
    {
        if (!m_bNoBasicAttack || HoldsWeaponFor(skill))
        {
            ManaUyari(skill);
            return;
        }
        Remind(skill.dwID, ContentText.SkillName(skill.dwID), static name => Q7Lang.L($"Ridod cannot use {name} with what you hold.", $"Ridod elindekiyle {name} kullanamaz."));
    }

    private bool HoldsWeaponFor(__TABLE_UPC_SKILL skill) => Skills.HasEquippedRequiredItemGroup(skill) && Skills.HasRequiredWeaponEquipped(skill);

    // Each shot that is tried would be refused with a word.
    private bool LacksMissiles()
    {
        var item = Me.MissingMissile;
        if (item != 0)
            RemindOfMissiles(item);
        return item != 0;
    }

    // Scrolls and potions lie in the slots of skills by what they do.
    private bool LacksItem(__TABLE_UPC_SKILL skill)
    {
        var isLacking = false;
        Skills.HasRequiredExhaustItem(skill, new(ref isLacking));
        if (isLacking && skill.Is(SkillKind.Arrow))
            RemindOfMissiles(skill.dwExhaustItem);
        else if (isLacking)
            RemindOfUsedUp(skill.dwExhaustItem);
        return isLacking;
    }

    // A slot keeps a skill whose points were taken back, and takes one for later. The server refuses both, and the next slots would never have their turn.
    private __TABLE_UPC_SKILL? LearnedSkill(uint id)
    {
        var skill = SkillOf(id);
        if (skill == null || id >= Q7UIWndBaseDef.UIITEM_TYPE_USABLE_ID_MIN || m_pMain.m_pUISkillTreeDlg.IsSkillUsable(skill))
            return skill;
        Remind(id, ContentText.SkillName(id), static name => Q7Lang.L($"Ridod cannot use {name} before you have learned it.", $"Sen öğrenmeden Ridod {name} kullanamaz."));
        return null;
    }

    // Once for each place: where he has hunted before, the next prey comes by itself.
    private void TellOfEmptyGround()
    {
        if (_isGroundKnown)
            return;
        _isGroundKnown = true;
        Say(Enumerable.Range(0, TargetRows).Any(IsNamed)
            ? Q7Lang.L($"Ridod hunts only those named on his bar, and none of them is within {Reach} m.", $"Ridod yalnız çubuğunda adı yazanları avlar; {Reach} m içinde hiçbiri yok.")
            : Q7Lang.L(
                $"Ridod finds nothing to hunt within {Reach} m. Start him nearer to monsters, or widen his range.",
                $"Ridod {Reach} m içinde avlanacak bir şey bulamıyor. Onu canavarlara daha yakın başlat ya da menzilini artır."), LineColor.Loss);
    }

    private void RemindOfBroken()
    {
        foreach (var item in Worn)
        {
            if (item is { MaxDurability: > 1, iDurability: <= 0 })
                Remind(item.GetItemID(), ContentText.ItemName(item.GetItemID()), static name => Q7Lang.L($"{name} is worn out, and Ridod fights on. Have it repaired.", $"{name} yıprandı, Ridod yine de savaşıyor. Onu tamir ettir."));
        }
    }
}
