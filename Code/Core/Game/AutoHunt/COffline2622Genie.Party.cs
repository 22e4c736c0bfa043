namespace Velquor.Core;

// Support skills for the other members of the party. Each has his own turn, whatever the hunter has himself.
public sealed partial class COffline2622Genie
{
    // How long somebody is left without. His own skill, which may be better, would be refused on top of this, and whoever has given him
    // another one renews it, if not at the first try.
    // Two who saw the friend's own skill end would do it in the same moment, so the one who gave him the last one comes first.
    private const float SecondsForHimself = 5, SecondsForAnother = 25, SecondsForLastGiver = 5, SecondsForAll = 90;

    // By player and kind: what he has got, and when it is the hunter's turn again. Who has fallen or was in another zone is a new character, and the hunter knows of nothing that he has.
    // A cast counts as if it had worked for a while, and longer each time that it has not.
    private readonly Dictionary<(CPlayerBase Friend, int Kind), (int Strength, float DueAt, int Tries, bool IsLastGiver)> _supportOf = [];

    /// <summary>Somebody's skill has worked on somebody.</summary>
    public static void NotifyEffect(__TABLE_UPC_SKILL skill, CPlayerBase caster, int target)
    {
        if (s_pInstance is not { } genie)
            return;
        if (target == Me.IDNumber() && caster != Me && !Me.IsHostileTarget(caster))
            genie.SaveItemsFor(skill);
        if (CGameBase.s_pOPMgr?.UPCGetByID(target, true) is not { } friend)
            return;
        foreach (var (key, given) in genie._supportOf)
        {
            if (TimeGet() > given.DueAt + MostAssistFails * ASSIST_FAIL_RETRY)
                genie._supportOf.Remove(key);
        }
        var (kind, strength, seconds) = genie.SupportBy(skill);
        var isLastGiver = caster == Me || (caster == friend && genie._supportOf.GetValueOrDefault((friend, kind)).IsLastGiver);
        var wait = caster == Me ? SecondsForHimself : SecondsForAnother + (isLastGiver ? 0 : SecondsForLastGiver);
        genie._supportOf[(friend, kind)] = (strength, TimeGet() + seconds + wait, 0, isLastGiver);
    }

    // A friend's skill ends some time before he renews it: others may come first, or a short skill of the hunter's own. A scroll that got in
    // then would be used up for nothing.
    private void SaveItemsFor(__TABLE_UPC_SKILL given)
    {
        var (kind, strength, seconds) = SupportBy(given);
        foreach (var id in m_dwAssist)
        {
            if (SkillOf(id) is { dwExhaustItem: not 0 } own && SupportBy(own) is var scroll && scroll.Kind == kind && scroll.Strength <= strength)
                m_AssistNext[id] = TimeGet() + seconds + SecondsForAll;
        }
    }

    // Another zone may have ended what friends gave him. Those who came along renew it, one after the other; else his scrolls have waited long enough.
    private void WaitForFriendsHere()
    {
        foreach (var id in m_dwAssist)
            m_AssistNext[id] = Math.Min(m_AssistNext.GetValueOrDefault(id), TimeGet() + SecondsForAll);
    }

    private bool AssistParty()
    {
        foreach (var member in Party)
        {
            if (member.iHP >= 1 // he may still be falling, and what is meant for him would go to the hunter himself
                && CGameBase.s_pOPMgr?.UPCGetByID(member.iID, true) is { } friend && !Me.IsHostileTarget(friend) && Assist(friend))
                return true;
        }
        return false;
    }

    private bool Assist(CPlayerBase friend)
    {
        for (var i = 0; i < AssistSlots; i++)
        {
            if (SupportForParty(i) is not { } skill || IsDueForHimself(skill) || !Lacks(friend, skill) || IsSurpassed(i, skill) || !Skills.GenieHazir25(skill, friend))
                continue;
            PauseAttack();
            var (kind, strength, _) = SupportBy(skill);
            var given = _supportOf.GetValueOrDefault((friend, kind));
            var tries = Math.Min(given.Tries + 1, MostAssistFails);
            _supportOf[(friend, kind)] = given with { Strength = strength, DueAt = TimeGet() + tries * ASSIST_FAIL_RETRY, Tries = tries };
            return Cast(skill, friend.IDNumber());
        }
        return false;
    }

    private __TABLE_UPC_SKILL? SupportForParty(int slot) =>
        m_bAssistParty[slot] && LearnedSkill(m_dwAssist[slot]) is { iTarget: SkillTarget.FriendOrSelf or SkillTarget.Friend or SkillTarget.PartyMember } skill ? skill : null;

    // The hunter's own comes first, or he would wait for its recast.
    private bool IsDueForHimself(__TABLE_UPC_SKILL skill) =>
        skill.Is(SkillKind.Buff) && !HasBuff(skill) && m_AssistNext.GetValueOrDefault(skill.dwID) <= TimeGet() + ASSIST_RETRY;

    private bool Lacks(CPlayerBase friend, __TABLE_UPC_SKILL skill)
    {
        var (kind, strength, _) = SupportBy(skill);
        return IsOfUse(skill, friend)
            && (!_supportOf.TryGetValue((friend, kind), out var given) || given.Strength < strength || TimeGet() >= given.DueAt || IsUrgent(skill, friend));
    }

    // Two skills of a kind take each other's place, so only the best one is for the party. While its mana is lacking, another one is better than none.
    private bool IsSurpassed(int slot, __TABLE_UPC_SKILL skill)
    {
        var (kind, strength, _) = SupportBy(skill);
        for (var i = 0; i < AssistSlots; i++)
        {
            if (i != slot && SupportForParty(i) is { } other && Skills.HasRequiredMana(other) && SupportBy(other) is var rival && rival.Kind == kind
                && (rival.Strength > strength || (rival.Strength == strength && i < slot)))
                return true;
        }
        return false;
    }

    // What is no buff, such as a lasting heal, is of no kind but its own.
    private (int Kind, int Strength, float Seconds) SupportBy(__TABLE_UPC_SKILL skill) => Skills.m_pTbl_Type_4.Find(skill.dwID) is { } buff
        ? (buff.iBuffType, CMagicSkillMng.StrengthOf(buff), buff.iDuration)
        : (-(int)skill.dwID, 0, UsualAssistSeconds);
}
