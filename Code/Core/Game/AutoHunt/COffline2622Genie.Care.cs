namespace Velquor.Core;

// Healing, potions and support skills.
public sealed partial class COffline2622Genie
{
    /// <summary>Seconds until a support skill is looked at again, and more of them for each cast that left no buff to be seen.</summary>
    public const float ASSIST_RETRY = 3, ASSIST_FAIL_RETRY = 20;

    private const int MostAssistFails = 6, UsualAssistSeconds = 60;
    private const float SecondsBetweenPotions = 2, SecondsBetweenWarnings = 8, SecondsToShow = 5, HealingReach = 25;

    // By skill; the last is when its "mana warning" was shown.
    private readonly Dictionary<uint, float> m_AssistNext = [], m_ManaUyariAn = [];
    private readonly Dictionary<uint, int> m_AssistFails = [];
    private float m_fNextPotion;

    private bool HasHeals => m_dwAttack.AsSpan(AttackSlots).ContainsAnyExcept(0u);

    // It can be turned on with nothing in the slots.
    private bool HealsBySkill => m_bAutoRecovery && HasHeals;

    /// <summary>The server has reported a cast of the player's character, whether it worked or not.</summary>
    public static void NotifyCastFail(uint dwSkillID)
    {
        if (s_pInstance is not { m_bRunning: true } genie || !genie.m_dwAssist.Contains(dwSkillID))
            return;
        if (genie.ShowsBuffOf(dwSkillID) || Me.m_bStun)
            return; // what has worked may be over before a failed one would be looked at again, and what a stun breaks off is soon ready
        var fails = genie.m_AssistFails[dwSkillID] = Math.Min(genie.m_AssistFails.GetValueOrDefault(dwSkillID) + 1, MostAssistFails);
        genie.m_AssistNext[dwSkillID] = TimeGet() + fails * ASSIST_FAIL_RETRY;
    }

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

    // With the health that a patient lacks, a better heal may come before the first one.
    private void UseFirstReady(ReadOnlySpan<uint> slots, CPlayerBase target, int lack = 0)
    {
        foreach (var id in slots)
        {
            if (LearnedSkill(id) is not { } skill || (skill.iTarget == SkillTarget.Self && target != Me) || LacksItem(skill))
                continue;
            if (!Skills.GenieHazir25(skill, target))
                RemindOfNeeds(skill);
            else if ((BetterHeal(skill, target, lack) is { } better && Cast(better, target.IDNumber())) || Cast(skill, target.IDNumber()))
                return;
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
        return COffline2622Window.ItemTables(item, out var basic, out _) && CUIInventory.Offline2622ItemSkill(basic, item) is { } skill
            && Skills.GenieHazir25(skill, null) && Skills.MsgSend_MagicProcess(Me.IDNumber(), skill);
    }

    private void Assist()
    {
        if (!m_bAssist || TimeGet() < m_fNextSkill)
            return;
        __TABLE_UPC_SKILL? better = null;
        for (var i = 0; i < AssistSlots; i++)
        {
            if (LearnedSkill(m_dwAssist[i]) is not { } skill || (TimeGet() < m_AssistNext.GetValueOrDefault(skill.dwID) && !IsUrgent(skill, Me)))
                continue;
            m_AssistNext[skill.dwID] = TimeGet() + (Skills.IsFreeFor(skill) ? ASSIST_RETRY : 0); // or a caster would seldom be free just when he looks
            if (skill.Is(SkillKind.Buff) && HasBuff(skill))
            {
                if (!SurpassesBuff(skill))
                    m_AssistFails.Remove(skill.dwID);
                else if (IsBestReady(skill))
                    better = skill;
            }
            else if (!LacksItem(skill) && IsOfUse(skill, Me) && IsBestReady(skill) && CastSupport(skill))
            {
                return;
            }
        }
        if (AssistParty() || better == null) // friends who have nothing come first
            return;
        PauseAttack();
        Cast(better, -1); // aimed at himself, it would be refused while the weaker one lasts
    }

    // Of a lasting heal half has to be, or what the healthy get would leave no mana for the rest.
    private bool IsOfUse(__TABLE_UPC_SKILL skill, CPlayerBase patient) => skill.Is(SkillKind.Buff) || LackOf(patient) * 2 >= HealthBy(skill);

    // Whoever clicks his skills into the slots has his best heals here, and perhaps no others: the badly hurt do not wait for their turn.
    private bool IsUrgent(__TABLE_UPC_SKILL skill, CPlayerBase patient)
    {
        var (health, most) = HealthOf(patient);
        return !skill.Is(SkillKind.Buff) && PercentOf(health, most) < m_iSkillRate;
    }

    private bool IsBestReady(__TABLE_UPC_SKILL skill) => Skills.GenieHazir25(skill, null) && !HasBetterReady(skill);

    // Two skills of a kind take each other's place, and whoever fills the slots in the order of the tree has the weakest one first.
    // What uses up an item, such as a scroll, comes before no other, and waits for one that is ready soon: it would last, and keep that away.
    private bool HasBetterReady(__TABLE_UPC_SKILL skill)
    {
        var (kind, worth) = WorthOf(skill);
        var patience = skill.dwExhaustItem != 0 ? SecondsForAnother : 0;
        foreach (var id in m_dwAssist)
        {
            if (SkillOf(id) is { dwExhaustItem: 0 } other && WorthOf(other) is var better && better.Kind == kind && better.Worth > worth
                && m_AssistNext.GetValueOrDefault(id) <= TimeGet() + ASSIST_RETRY && LearnedSkill(id) != null
                && Skills.CheckValidSkillMagic(other) && IsToCome(other, patience)) // one that needs free hands has them in a moment
                return true;
        }
        return false;
    }

    // What has just been used may not show its effect yet.
    private bool IsToCome(__TABLE_UPC_SKILL skill, float patience)
    {
        var wait = Skills.GetCooldown(skill);
        return wait <= patience || wait > skill.iReCastTime / 10f - SecondsToShow;
    }

    // In a party, what reaches all of it is worth more than what strengthens the hunter alone.
    private (int Kind, int Worth) WorthOf(__TABLE_UPC_SKILL skill)
    {
        const int ForAll = 10_000;
        var (kind, strength, _) = SupportBy(skill);
        return (kind, strength + (skill.iTarget == SkillTarget.WholeParty && IsInParty ? ForAll : 0));
    }

    // What a friend has given of the same kind counts too: the attack would stop for a cast that is refused.
    private bool HasBuff(__TABLE_UPC_SKILL skill) => Skills.HasBuffLike(skill) || ShowsBuffOf(skill.dwID);

    // A weaker one gets in by a friend who has no better, or while this one recovers, lacks its mana or was broken off by a stun.
    // What an item gave is not thrown away, nor what lasts longer, or the two would take turns for ever.
    private bool SurpassesBuff(__TABLE_UPC_SKILL skill)
    {
        var (kind, _, seconds) = SupportBy(skill);
        return skill is { iTarget: SkillTarget.FriendOrSelf or SkillTarget.WholeParty, dwExhaustItem: 0 }
            && CMagicSkillMng.BuffFind(Skills.m_ListBuffTypeID, kind, out var id) && SkillOf(id) is { dwExhaustItem: 0 } present
            && SupportBy(present).Seconds <= seconds && WorthOf(present).Worth < WorthOf(skill).Worth;
    }

    private bool ShowsBuffOf(uint skill)
    {
        foreach (var buff in m_pMain.m_pUIStateBarAndMiniMap.m_pMagic)
        {
            if (buff.dwSkillID == skill)
                return true;
        }
        return false;
    }

    private bool CastSupport(__TABLE_UPC_SKILL skill)
    {
        PauseAttack();
        if (!Cast(skill, Me.IDNumber()))
            return false;
        if (!skill.Is(SkillKind.Buff))
            m_AssistNext[skill.dwID] = TimeGet() + (Skills.m_pTbl_Type_4.Find(skill.dwID)?.iDuration is >= 1 and { } seconds ? seconds : UsualAssistSeconds);
        return true;
    }
}
