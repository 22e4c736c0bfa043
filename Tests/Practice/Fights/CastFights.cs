/*
 * Presses skill slots for the players and checks, once all is quiet, that client and server agree
 * on the recasts and that no cast is left over. UseSlot and Raise are drawn by weight;
 * UseAttackSkill and Heal carry no attribute and are called by FightShuffle when it demands that a
 * skill works. SlotsFor finds the slots by kind of target, and the presses all go through Press.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Skills and drinks in the <see cref="FightShuffle"/>.</summary>
internal static class CastFights
{
    // What both sides may know of a recast at different times.
    private const float Leeway = 1;

    /// <summary>
    /// Read anew at each use, because the static behind it belongs to whichever client is being
    /// looked at; the rules use it inside See.
    /// </summary>
    private static CMagicSkillMng Skills => CGameProcedure.s_pProcMain!.m_pMagicSkillMng;

    /// <summary>
    /// Any slot may come up, also an empty one or a drink.
    /// </summary>
    [FightAction(40)]
    public static void UseSlot(Person person) => Press(person.Client, person.Dice.Next(Fighters.Slots));

    /// <summary>Uses one of the skills on the bar that hurt an enemy.</summary>
    public static void UseAttackSkill(Person person) => Press(person.Client, person.Pick(SlotsFor(person, SkillTarget.Enemy)));

    /// <summary>Uses one of those that help a friend.</summary>
    public static void Heal(Person person) => Press(person.Client, SlotsFor(person, SkillTarget.FriendOrSelf)[0]);

    /// <summary>Whoever can raises somebody who has fallen.</summary>
    [FightAction(4)]
    public static void Raise(Person person)
    {
        // Does nothing unless he has such a skill and sees somebody dead; of several slots the
        // first is used.
        if (SlotsFor(person, SkillTarget.DeadFriend) is not [var slot, ..] || CGameBase.s_pOPMgr!.m_UPCs.Values.FirstOrDefault(other => other.IsDead()) is not { } fallen)
            return;
        // The target has to be chosen before the press, since the key itself names nobody.
        person.Main.ChooseTarget(fallen.IDNumber());
        Press(person.Client, slot);
    }

    /// <summary>The slots of a bar with skills for some kind of target.</summary>
    public static int[] SlotsFor(Person person, int target) =>
        [.. Enumerable.Range(0, Fighters.Slots).Where(slot => person.Main.m_pUIHotKeyDlg.m_pMyHotkey[0, slot]?.pSkill?.iTarget == target)];

    [FightRule]
    public static IEnumerable<string> Recasts(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            var name = player.Character.Name;
            // ToDictionary copies the times and throws if a skill stands in both lists.
            var shown = shuffle.See(name, static _ => Skills.m_RecastTimes.Concat(Skills.m_NonActionRecastTimes).ToDictionary());
            // The union also covers a skill that only one side knows; the other side then counts
            // as 0 seconds.
            foreach (var skill in shown.Keys.Union(player.Skills.ReadyAt.Keys))
            {
                // The client keeps the seconds left, the server the moment of readiness: ready at
                // 104 when it is 100 gives 4. Times already over become 0, so that old entries do
                // not differ.
                var (left, kept) = (Math.Max(0, shown.GetValueOrDefault(skill)), Math.Max(0, player.Skills.ReadyAt.GetValueOrDefault(skill) - shuffle.World.Now));
                // With a longest delay of 2, a client at 1.0 and a server at 3.5 still agree, but
                // 3.5 against 1.0 is reported.
                if (left - kept > Leeway || kept - left > Leeway + shuffle.LongestDelay) // the server counts from when it takes the request
                    yield return FormattableString.Invariant($"{name} waits {left:0.0} s for the skill {skill}, the server {kept:0.0} s.");
            }
        }
    }

    [FightRule]
    public static IEnumerable<string> Casts(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            var name = player.Character.Name;
            var (cast, silent, missiles) = shuffle.See(name, static _ => (CGameBase.s_pPlayer!.m_dwMagicID, Skills.m_dwCastingStateNonAction, Skills.m_MySelf.Count));
            if (cast != CPlayerBase.NoSkill)
                yield return $"{name} still casts {cast}.";
            if (silent != 0)
                yield return $"{name} still waits for a skill without an animation.";
            if (missiles != 0)
                yield return $"{name} has {missiles} missiles that do not end.";
            foreach (var effect in shuffle.See(name, static _ => EffectsOfCasts()))
                yield return $"{name} still sees the effect {effect} of a cast.";
        }
    }

    /// <summary>
    /// Counts just live bundles whose id is the self or flying effect of some skill, so other
    /// effects do not break the rule. Intersect names each id once, however many bundles show it.
    /// </summary>
    private static int[] EffectsOfCasts() =>
    [
        .. CGameProcedure.s_pFX!.m_ListBundle.Where(static bundle => bundle.m_dwState == Q7FXDef.FX_BUNDLE_STATE_LIVE).Select(static bundle => bundle.m_iID)
            .Intersect(CGameBase.s_pTbl_Skill.m_Datas.Values.SelectMany(static skill => (int[])[skill.iSelfFX1, skill.iFlyingFX])),
    ];

    /// <summary>
    /// Slots count from 0: slot 0 is the key 1, slot 7 the key 8, while the button's name is the
    /// slot number itself.
    /// </summary>
    private static void Press(WholeClient client, int slot) => TargetFights.Press(client, Key.Digit1 + slot, $"{slot}");
}
