/*
 * Changes the health, mana, experience and effects of players on the server and checks that their
 * clients show the same. The actions that take a Visitor work on the server's world directly;
 * GetUp uses the client's window. The rules run when all is quiet, read the client through See and
 * yield a sentence for each difference, so an empty sequence means agreement.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What the players of the <see cref="FightShuffle"/> are told of themselves: health, growth, and what works on them.</summary>
internal static class HealthFights
{
    /// <summary>
    /// Seconds by which the time left of an effect may differ; the other rules compare exactly.
    /// </summary>
    private const float Leeway = 2;
    private const uint StonyStare = 300106;

    private static readonly uint[] s_effects = [500031, 500032, 500033, 500034, 500035, 500036, 500050];

    [FightAction(3)]
    public static void BeStunned(FightShuffle shuffle, Visitor player)
    {
        if (player.IsAlive)
            Apply(shuffle, player, StonyStare);
    }

    [FightAction(5)]
    public static void BeStrengthened(FightShuffle shuffle, Visitor player)
    {
        if (player.IsAlive)
            Apply(shuffle, player, s_effects[shuffle.Dice.Next(s_effects.Length)]);
    }

    [FightAction(4)]
    public static void BeWeakened(FightShuffle shuffle, Visitor player)
    {
        // Half of what he has never kills him. The blow comes from the zone's first creature, so
        // the zone must have one.
        if (player.IsAlive)
            shuffle.World.Fights.Damage(player.Zone.Creatures[0], player, player.Health / 2);
        // Takes none, half or all of the mana: of 100 it is 0, 50 or 100. This happens to the dead
        // as well.
        Vitals.ChangeMana(player, -player.Mana * shuffle.Dice.Next(3) / 2);
    }

    /// <summary>
    /// Gives just what is missing for the next level: with 300 of 1000 he gains 700.
    /// </summary>
    [FightAction(2)]
    public static void Rise(FightShuffle shuffle, Visitor player) =>
        shuffle.World.Growth.Gain(player, Growth.Needed(player.Character.Level) - player.Character.Experience);

    [FightAction(8)]
    public static void GetUp(Person person)
    {
        // Next excludes its upper end, so the draw runs from 0 to the number of scrolls, one
        // choice more than there are scrolls. Without an open window nothing happens.
        if (person.Main.m_pOffline2622Resurrection is { m_bVisible: true } window)
            LifePeople.RiseBy(person, person.Dice.Next(window.m_Scrolls.Count + 1));
    }

    [FightRule]
    public static IEnumerable<string> Values(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            var (name, character) = (player.Character.Name, player.Character);
            var shown = shuffle.See(name, static _ =>
            {
                var (me, own) = (CGameBase.s_pPlayer!.m_InfoBase, CGameBase.s_pPlayer.m_InfoExt);
                // The client keeps attack as a base and a change, which are added to match the
                // server's single value.
                return FormattableString.Invariant($"health {me.iHP}/{me.iHPMax}, mana {own.iMSP}/{own.iMSPMax}, level {me.iLevel}, experience {own.iExp}/{own.iExpNext}, attack {own.iAttack + own.iAttack_Delta}, guard +{own.iGuard_Delta}");
            });
            // Must keep the wording, order and number format of the text above, since the two are
            // compared as strings.
            var kept = FormattableString.Invariant($"health {player.Health}/{player.MaxHealth}, mana {player.Mana}/{player.MaxMana}, level {character.Level}, experience {character.Experience}/{Growth.Needed(character.Level)}, attack {player.Attack}, guard +{player.Skills.Guard}");
            if (shown != kept)
                yield return $"{name} sees {shown},\non the server {kept}.";
        }
    }

    [FightRule]
    public static IEnumerable<string> States(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            var shown = shuffle.See(player.Character.Name, static _ =>
                (IsAlive: CGameBase.s_pPlayer!.IsAlive(), IsSitting: CGameBase.s_pPlayer.m_bSitDown, IsStunned: CGameBase.s_pPlayer.m_bStun));
            // Tuples compare by position, not by name, so the order has to be that of the tuple
            // above.
            var kept = (player.IsAlive, player.IsSitting, player.Skills.IsStunned);
            if (shown != kept && (shown.IsAlive || player.IsAlive)) // what the dead were before ends when they rise
                yield return $"{player.Character.Name} is alive, sits, is stunned: {shown}, on the server {kept}.";
        }
    }

    [FightRule]
    public static IEnumerable<string> Effects(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            var (name, now) = (player.Character.Name, shuffle.World.Now);
            // Buffs, doses and forms share one dictionary. Buffs and doses are keyed by the
            // objects of the realm's skills, a form by its skill number; boxed numbers are equal
            // only if their types are too.
            var kept = new Dictionary<object, double>();
            foreach (var (buff, until) in player.Skills.Buffs)
                kept[buff] = until - now;
            // A dose stores its start, not its end: since 90, for 20 seconds, at 100 leaves 10.
            foreach (var lasting in player.Skills.Doses)
                kept[lasting.Dose] = lasting.Since + lasting.Dose.Seconds - now;
            if (player.Skills.Form is var (form, end))
                kept[form] = end - now;
            var shown = new Dictionary<object, double>();
            // ToArray takes a copy inside See, as the loop runs outside it.
            foreach (var (skill, seconds) in shuffle.See(name, static _ =>
                CGameProcedure.s_pProcMain!.m_pUIStateBarAndMiniMap.m_pMagic.Select(magic => (magic.dwSkillID, magic.fDuration)).ToArray()))
            {
                var row = shuffle.World.Realm.Skills[skill]!;
                // The client knows only skill numbers, so each is turned into the key used for the
                // server: form first, then buff, then dose.
                shown[row.FormSeconds > 0 ? skill : (object?)row.Buff ?? row.Dose!] = seconds;
            }
            // An effect missing on one side counts as 0 seconds there: 1.5 seconds left on the
            // other side pass, 3 do not.
            foreach (var effect in kept.Keys.Union(shown.Keys))
            {
                var (left, seen) = (kept.GetValueOrDefault(effect), shown.GetValueOrDefault(effect));
                if (Math.Abs(left - seen) > Leeway)
                    yield return FormattableString.Invariant($"{name} has {effect} for {seen:0.0} s, on the server {left:0.0} s.");
            }
        }
    }

    /// <summary>Who is dead is asked how to rise.</summary>
    [FightRule]
    public static IEnumerable<string> Choices(GroupShuffle shuffle)
    {
        // Looks at the dead only; a window still open for the living is not reported here.
        foreach (var player in shuffle.Players.Where(player => !player.IsAlive))
        {
            if (!shuffle.See(player.Character.Name, static _ => CGameProcedure.s_pProcMain!.m_pOffline2622Resurrection!.m_bVisible))
                yield return $"{player.Character.Name} is dead and not asked how to rise.";
        }
    }

    [FightRule]
    public static IEnumerable<string> Supplies(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            // Both sides count the same items in the same order, so the joined numbers can be
            // compared as text.
            var shown = shuffle.See(player.Character.Name, static _ => string.Join(' ', Fighters.Supplies.Select(CGameProcedure.s_pProcMain!.m_pUIInventory.GetCountInInvByID)));
            var kept = string.Join(' ', Fighters.Supplies.Select(item => Bags.CountOf(player.Character, item)));
            if (shown != kept)
                yield return $"{player.Character.Name} carries {shown}, on the server {kept}.";
        }
    }

    /// <summary>
    /// The player is named twice in the record, so the effect comes from himself and lands on
    /// himself, without a cast or a request.
    /// </summary>
    private static void Apply(FightShuffle shuffle, Visitor player, uint skill) =>
        shuffle.World.Magic.Effects.Apply(player, shuffle.World.Realm.Skills[skill]!, new MagicRecord(skill, player.Id, player.Id));
}
