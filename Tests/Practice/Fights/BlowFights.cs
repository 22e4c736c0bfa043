/*
 * Gives the FightShuffle its actions for striking, walking and meeting monsters, and a rule for
 * the quiet afterwards. Methods that take a Person work the controls of his client, while those
 * that take a Visitor change the server's world directly. Hunt brings a player to monsters, which
 * BeBitten and Kill need near him. Hands then checks that the client has let go of everything once
 * the enemies are gone.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Blows in the <see cref="FightShuffle"/>, and where they lead.</summary>
internal static class BlowFights
{
    /// <summary>
    /// Hunt, BeBitten and Kill share this distance, so Hunt moves a player just when the other two
    /// would find nobody.
    /// </summary>
    private const float Near = 20;

    [FightAction(14)]
    public static void Attack(Person person) => TargetFights.Press(person.Client, Key.R, "btn_saldir");

    [FightAction(10)]
    public static void Walk(Person person)
    {
        // From 0 to 11 frames; with 0 the key goes down and up without a step between.
        var (client, frames) = (person.Client, person.Dice.Next(12));
        if (client.Setup.Touch)
        {
            // Each axis runs from -1 up to, but not including, 1: a draw of 0.75 steers by 0.5.
            client.Steer(person.Dice.NextSingle() * 2 - 1, person.Dice.NextSingle() * 2 - 1);
            client.Step(frames);
            client.LiftThumb();
            return;
        }
        var key = person.Pick(Key.W, Key.W, Key.S);
        client.Hold(key);
        client.Step(frames);
        client.LetGo(key);
    }

    /// <summary>Takes him to the monsters, if there are none around him.</summary>
    [FightAction(8)]
    public static void Hunt(FightShuffle shuffle, Visitor player)
    {
        Creature[] monsters = [.. player.Zone.Creatures.Where(creature => creature is { IsAlive: true, Breed.IsMonster: true })];
        // The var pattern always matches and only names the place. It must stay behind the test of
        // the length, or an empty array would be indexed.
        if (player.IsAlive && monsters.Length > 0 && !Array.Exists(monsters, monster => monster.DistanceTo(player) < Near)
            && monsters[shuffle.Dice.Next(monsters.Length)].Place is var place)
            shuffle.World.Travel.Send(player, player.Zone, player.Zone.FreeAbout(place, place with { X = place.X + 3 }));
    }

    [FightAction(10)]
    public static void BeBitten(FightShuffle shuffle, Visitor player)
    {
        // Enemy: null leaves out monsters that are already fighting, so nobody's fight is taken
        // over.
        if (player.IsAlive && player.Zone.Creatures.Find(creature => creature is { IsAlive: true, Breed.IsMonster: true, Enemy: null } && creature.DistanceTo(player) < Near) is { } monster)
            shuffle.World.Monsters.Provoke(monster, player);
    }

    /// <summary>He kills whom another may be fighting.</summary>
    [FightAction(5)]
    public static void Kill(FightShuffle shuffle, Visitor player)
    {
        // Unlike BeBitten this does not look at Enemy, so a monster can die in the middle of
        // somebody else's fight.
        Creature[] near = [.. player.Zone.Creatures.Where(creature => creature is { IsAlive: true, Breed.IsMonster: true } && creature.DistanceTo(player) < Near)];
        if (player.IsAlive && near.Length > 0 && near[shuffle.Dice.Next(near.Length)] is var monster)
            shuffle.World.Fights.Damage(player, monster, monster.Health);
    }

    /// <summary>
    /// Up to 2 seconds. KeepBusy sets the end anew, so a second call replaces the first wait and
    /// may even shorten it.
    /// </summary>
    [FightAction(4)]
    public static void WaitForServer(FightShuffle shuffle, Visitor player) => shuffle.KeepBusy(2 * shuffle.Dice.NextDouble());

    /// <summary>No enemy is left, so nobody is at anything.</summary>
    [FightRule]
    public static IEnumerable<string> Hands(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            var name = player.Character.Name;
            // See gives the view of the named player, so the static s_pPlayer is read only inside
            // the lambda. Walking towards a target or a place does not count as a move here.
            var (action, attacks, moves, target) = shuffle.See(name, static _ =>
                (CGameBase.s_pPlayer!.State(), CGameBase.s_pPlayer.m_bAttackContinous, CGameBase.s_pPlayer is { m_bTargetOrPosMove: false } me && me.IsMovingNow(), CGameBase.s_pPlayer.m_iIDTarget));
            if (action is not (GameDef.PSA_BASIC or GameDef.PSA_SITDOWN or GameDef.PSA_DEATH))
                yield return $"{name} is still at the action {action}.";
            if (attacks && player.IsAlive)
                yield return $"{name} goes on attacking {target}.";
            if (moves)
                yield return $"{name} goes on walking, and nowhere.";
            // A negative number means no target and must be sorted out before the cast, which
            // would turn -1 into a huge id.
            if (target >= 0 && player.Zone.Find((uint)target) == null)
                yield return $"{name} has chosen {target}, who is not there.";
        }
    }
}
