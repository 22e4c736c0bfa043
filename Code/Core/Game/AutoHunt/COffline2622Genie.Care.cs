namespace Velquor.Core;

// Healing and potions.
public sealed partial class COffline2622Genie
{
    private const float SecondsBetweenPotions = 2, SecondsBetweenWarnings = 8, HealingReach = 25;

    // When the "mana warning" of a skill was shown
    private readonly Dictionary<uint, float> m_ManaUyariAn = [];
    private float m_fNextPotion;

    private bool HasHeals => m_dwAttack.AsSpan(AttackSlots).ContainsAnyExcept(0u);

    // It can be turned on with nothing in the slots.
    private bool HealsBySkill => m_bAutoRecovery && HasHeals;

    private static int PercentOf(int value, int most) => most < 1 ? Percent : (int)((long)value * Percent / most);

    // A cast would end a way on which he is.
    private void Recover(bool mayCast)
    {
        var health = PercentOf(Me.m_InfoBase.iHP, Me.m_InfoBase.iHPMax);
        if (mayCast && m_bAutoRecovery && TimeGet() >= m_fNextSkill && (health < LimitOfHealth(m_iSkillRate) ? Me : WeakestMember()) is { } patient)
            UseFirstReady(m_dwAttack.AsSpan(AttackSlots), patient, LackOf(patient));
        if (!m_bAutoRecovery && HasHeals && (health < LowWith(m_bPotionOn[HpPotion]) || WeakestMember() != null))
            RemindOfUntouchedHeals();
        if (!m_bPotionOn[HpPotion] && health < LowWith(HealsBySkill))
            RemindOfUntouchedPotions(HpPotion);
        if (TimeGet() >= m_fNextPotion && (UsePotion(HpPotion, health) || UsePotion(MpPotion, PercentOf(Me.m_InfoExt.iMSP, Me.m_InfoExt.iMSPMax))
            || UsePotion(PetPotion, COffline2622PetHooks.PetHpPercent)))
            m_fNextPotion = TimeGet() + SecondsBetweenPotions;
    }

    // Whom a small heal or potion does not save needs the other as well.
    private static int LowWith(bool otherMeans) => otherMeans ? Percent / 4 : Percent / 2;

    // Whoever drinks and heals only far below half his health would never come to town, and use up his last potions.
    private int LimitOfHealth(int chosen) => _leavesWhenFit ? Math.Max(chosen, Percent / 2) : chosen;

    private CPlayerBase? WeakestMember()
    {
        var (weakest, least) = ((CPlayerBase?)null, m_iSkillRate);
        foreach (var member in Party)
        {
            var health = PercentOf(member.iHP, member.iHPMax);
            if (member.iID != Me.IDNumber() && member.iHP >= 1 && health < least
                && CGameBase.s_pOPMgr?.UPCGetByID(member.iID, false) is { } friend && friend.Distance(Me.Position()) <= HealingReach && IsHealed(friend)
                && !Me.IsHostileTarget(friend)) // the two may be in a duel
                (weakest, least) = (friend, health);
        }
        return weakest;
    }

    // Whether a healing skill reaches so far: one who stands beyond must not keep it from the others.
    private bool IsHealed(CPlayerBase friend)
    {
        foreach (var id in m_dwAttack.AsSpan(AttackSlots))
        {
            if (LearnedSkill(id) is { } skill && Skills.CheckValidDistance(skill, friend.Position(), friend.Radius(), true))
                return true;
        }
        return false;
    }

    private int LackOf(CPlayerBase patient)
    {
        var (health, most) = HealthOf(patient);
        return most - health;
    }

    private (int Health, int Most) HealthOf(CPlayerBase patient)
    {
        if (patient == Me)
            return (Me.m_InfoBase.iHP, Me.m_InfoBase.iHPMax);
        return m_pMain.m_pUIPartyOrForce.MemberInfoGetByID(patient.IDNumber(), out _) is { } member ? (member.iHP, member.iHPMax) : default;
    }

    // True when it has used one. With the health that a patient lacks, a better heal may come before the first one.
    private bool UseFirstReady(ReadOnlySpan<uint> slots, CPlayerBase target, int lack = 0)
    {
        foreach (var id in slots)
        {
            if (LearnedSkill(id) is not { } skill || (skill.iTarget == SkillTarget.Self && target != Me) || LacksItem(skill))
                continue;
            if (!Skills.GenieHazir25(skill, target))
                RemindOfNeeds(skill);
            else if (target != Me && Me.IsHostileTarget(target) && TakesManaOfHelp(skill))
                continue;
            else if ((BetterHeal(skill, target, lack) is { } better && Cast(better, target.IDNumber())) || Cast(skill, target.IDNumber()))
                return true;
        }
        return false;
    }

    // Who drinks no mana keeps enough for any of his heals and support skills, and goes on with his weapon. Who fights with skills alone would stand there.
    private bool TakesManaOfHelp(__TABLE_UPC_SKILL attack)
    {
        if (attack.iExhaustMSP < 1 || m_bNoBasicAttack || (m_bPotionOn[MpPotion] && CountInBag(m_dwPotion[MpPotion]) > 0))
            return false;
        var left = Me.m_InfoExt.iMSP - attack.iExhaustMSP;
        return (m_bAssist && IsBeyond(m_dwAssist)) || (m_bAutoRecovery && IsBeyond(m_dwAttack.AsSpan(AttackSlots)));

        bool IsBeyond(ReadOnlySpan<uint> slots)
        {
            foreach (var id in slots)
            {
                if (SkillOf(id) is { } help && help.iExhaustMSP > left && help.iExhaustMSP <= Me.m_InfoExt.iMSPMax && m_pMain.m_pUISkillTreeDlg.IsSkillUsable(help))
                    return true;
            }
            return false;
        }
    }

    // Whoever fills the slots in the order of the tree has the weakest heals first, and they save nobody who is hurt badly.
    private __TABLE_UPC_SKILL? BetterHeal(__TABLE_UPC_SKILL skill, CPlayerBase patient, int lack)
    {
        var (best, most) = ((__TABLE_UPC_SKILL?)null, Math.Max(0, HealthBy(skill)));
        foreach (var id in m_dwAttack.AsSpan(AttackSlots))
        {
            if (most < lack && SkillOf(id) is { dwExhaustItem: 0 } other && HealthBy(other) is var health && health > most
                && (other.iTarget != SkillTarget.Self || patient == Me) && m_pMain.m_pUISkillTreeDlg.IsSkillUsable(other) && Skills.GenieHazir25(other, patient))
                (best, most) = (other, health);
        }
        return best;
    }

    private int HealthBy(__TABLE_UPC_SKILL skill) => Skills.m_pTbl_Type_3.Find(skill.dwID) is { } heal ? heal.iStartDamage + heal.iDuraDamage : 0;

    private bool Cast(__TABLE_UPC_SKILL skill, int targetId)
    {
        var isSent = Skills.UseUnaimed(targetId, skill);
        if (isSent)
            m_fNextSkill = TimeGet() + SecondsBetweenSkills;
        return isSent;
    }

    // uyarı: warning
    private void ManaUyari(__TABLE_UPC_SKILL skill)
    {
        if (Skills.HasRequiredMana(skill) || (m_ManaUyariAn.TryGetValue(skill.dwID, out var last) && TimeGet() - last < SecondsBetweenWarnings))
            return;
        m_ManaUyariAn[skill.dwID] = TimeGet();
        var (name, mana) = (ContentText.SkillName(skill.dwID), skill.iExhaustMSP);
        Say(Q7Lang.L($"Not enough mana for {name} ({mana} needed).", $"{name} için yeterli mana yok ({mana} gerekli)."));
        if (!m_bPotionOn[MpPotion])
            RemindOfUntouchedPotions(MpPotion);
    }

    private bool UsePotion(int potion, int percentLeft)
    {
        var item = m_dwPotion[potion];
        var limit = potion == HpPotion ? LimitOfHealth(m_iPotionRate[potion]) : m_iPotionRate[potion];
        if (!m_bPotionOn[potion] || percentLeft < 0 || percentLeft >= limit)
            return false;
        if (CountInBag(item) < 1)
        {
            RemindOfPotion(potion);
            return false;
        }
        return SkillOfItem(item) is { } skill && Skills.GenieHazir25(skill, null) && Skills.MsgSend_MagicProcess(Me.IDNumber(), skill);
    }
}
