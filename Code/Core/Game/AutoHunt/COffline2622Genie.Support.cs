namespace Velquor.Core;

// Support skills for the hunter himself. Two of a kind take each other's place, so the best that is ready counts.
public sealed partial class COffline2622Genie
{
    /// <summary>Seconds until a support skill is looked at again, and more of them for each cast that left no buff to be seen.</summary>
    public const float ASSIST_RETRY = 3, ASSIST_FAIL_RETRY = 20;

    private const int MostAssistFails = 6, UsualAssistSeconds = 60;
    private const float SecondsToShow = 5;

    // By skill: when it is looked at again, and how many casts have left no buff to be seen
    private readonly Dictionary<uint, float> m_AssistNext = [];
    private readonly Dictionary<uint, int> m_AssistFails = [];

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

    private bool ShowsBuffOf(uint skill) => m_pMain.m_pUIStateBarAndMiniMap.ShowsMagic(skill);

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
