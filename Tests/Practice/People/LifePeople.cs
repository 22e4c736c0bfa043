/*
 * Brings death, journeys and broken lines upon the players, and checks that they still see one
 * another where the server has them. Methods that take a Visitor change the server's world
 * directly, while those that take a Person press buttons in that player's own client. The journeys
 * go through Travel, which decides whether the player may be moved and shifts the landing place a
 * little. Sight is the rule for it all: it compares the server's zone, place and life of each
 * player with what the others' clients hold, and yields a line of text for each mismatch.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What befalls the players of the <see cref="PeopleShuffle"/>: death, journeys, and lines that break.</summary>
internal static class LifePeople
{
    private const int Wood = 71;
    private const float Apart = 4;

    /// <summary>
    /// Next(4) gives 0 to 3 and only 0 refuses, so three answers in four are yes. With no question
    /// open, Person.Answer returns without a click.
    /// </summary>
    [PeopleAction(5), FightAction(3)]
    public static void Answer(Person person) => person.Answer(yes: person.Dice.Next(4) > 0);

    /// <summary>
    /// The blow equals the player's whole health, and its striker is the first creature of the
    /// first zone, wherever the player himself stands. That zone therefore has to hold at least one
    /// creature.
    /// </summary>
    [PeopleAction(2), FightAction(3)]
    public static void Die(GroupShuffle shuffle, Visitor player) =>
        shuffle.World.Fights.Damage(shuffle.World.Zones[0].Creatures[0], player, player.Health);

    [PeopleAction(6), FightAction(8)]
    public static void Rise(Person person)
    {
        // Does nothing unless the resurrection window is visible, so Person.ComeToRest can call it
        // for the living too.
        if (person.Main.m_pOffline2622Resurrection is { m_bVisible: true } window)
            person.Client.Click(person.Client.Setup.Touch ? window.m_pRowBtns[0]! : COfflineUI.Find(window, "btn_ok")!);
    }

    [PeopleAction(2), FightAction(1)]
    public static void TravelFar(GroupShuffle shuffle, Visitor player) => Travel(shuffle, player, shuffle.World.ZoneOf(Wood)!, new Spot(129, 78));

    // Or few would be near enough to trade.
    [PeopleAction(8), FightAction(4)]
    public static void Follow(GroupShuffle shuffle, Visitor player)
    {
        // The length is tested before the dice are thrown, so a player who is alone leaves here
        // without indexing an empty array. A leader in the same zone and no more than 4 away is
        // not followed.
        if (shuffle.Players.Where(other => other != player).ToArray() is { Length: > 0 } others && others[shuffle.Dice.Next(others.Length)] is var leader
            && (leader.Zone != player.Zone || leader.DistanceTo(player) > Apart))
            Travel(shuffle, player, leader.Zone, leader.Place);
    }

    [PeopleAction(4), FightAction(2)]
    public static void TravelHome(GroupShuffle shuffle, Visitor player)
    {
        // Travel alone would let a living player be sent within his own zone, so whoever is
        // already in the first zone is left out here.
        if (player.Zone != shuffle.World.Zones[0])
            Travel(shuffle, player, shuffle.World.Zones[0], shuffle.World.Zones[0].Plan.Vantiel);
    }

    /// <summary>
    /// Goes through PeopleShuffle.Lose, which notes the name before it kicks: bonds found with that
    /// player until the next rest then need no agreement.
    /// </summary>
    [PeopleAction(1)]
    public static void LoseLine(PeopleShuffle shuffle, Visitor player) => shuffle.Lose(player);

    // The dead rise in another zone, and lie where they fell in this one.
    private static void Travel(GroupShuffle shuffle, Visitor player, Zone zone, Spot place)
    {
        // The living may go anywhere, the dead only to another zone. The shift in X runs from 0 to
        // just under 4: a throw of 0.5 lands a follower 2 from his leader, within the distance
        // that Follow accepts.
        if (player.IsAlive || player.Zone != zone)
            shuffle.World.Travel.Send(player, zone, place with { X = place.X + Apart * shuffle.Dice.NextSingle() });
    }

    /// <summary>
    /// Where the player's own client puts him, which tells in a failure whether the watcher or the
    /// watched is out of step.
    /// </summary>
    private static string PlaceOf(GroupShuffle shuffle, Visitor player) =>
        shuffle.See(player.Character.Name, static _ => $"{CGameBase.s_pPlayer!.Position().x:0.0} {CGameBase.s_pPlayer.Position().z:0.0}");

    [PeopleRule, FightRule]
    public static IEnumerable<string> Sight(GroupShuffle shuffle)
    {
        const float near = 1, nearInARun = 4; // who falls in a run has got farther on some screens
        foreach (var name in GroupShuffle.People.Except(shuffle.Players.Select(player => player.Character.Name)))
            yield return $"{name} is not in the world, but {shuffle.World.Players.Named(name)?.Stage.ToString() ?? "gone"}.";
        foreach (var player in shuffle.Players)
        {
            // One visit to the watcher's client fetches everybody he sees, and the pairs below are
            // compared from that copy. The names are the keys, so two characters of the same plain
            // name would make this throw.
            var seen = shuffle.See(player.Character.Name, static _ => CGameBase.s_pOPMgr!.m_UPCs.Values.ToDictionary(one => Q7Lang.Plain(one.IDString()), one =>
            {
                var place = one.IsDead() ? one.m_vPosFromServer : one.Position(); // a blow that kills throws the body aside
                return (place.x, place.z, one.IsDead());
            }));
            foreach (var other in shuffle.Players.Where(other => other != player))
            {
                var name = $"{player.Character.Name} sees {other.Character.Name}";
                // Being seen and being in the same zone must be both true or both false. Two
                // players in different zones who rightly don't see each other pass this test with
                // an empty entry, hence the zone is asked again before place and life are
                // compared.
                if (seen.TryGetValue(other.Character.Name, out var shown) != (player.Zone == other.Zone))
                    yield return player.Zone == other.Zone ? $"{player.Character.Name} does not see {other.Character.Name}." : $"{name} from another zone.";
                else if (player.Zone == other.Zone && new Spot(shown.x, shown.z).DistanceTo(other.Place) > (other.IsAlive ? near : nearInARun))
                    yield return $"{name} at {shown.x:0.0} {shown.z:0.0}, who is at {other.Place.X:0.0} {other.Place.Z:0.0}, and sees himself at {PlaceOf(shuffle, other)}.";
                else if (player.Zone == other.Zone && shown.Item3 == other.IsAlive)
                    yield return $"{name} {(other.IsAlive ? "dead, who lives" : "alive, who is dead")}.";
            }
        }
    }
}
