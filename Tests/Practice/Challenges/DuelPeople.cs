/*
 * Adds duels to a shuffle of simulated people, through members that attributes mark as bond,
 * action or rule. The actions drive a person's client; the rule compares what that client thinks
 * of its neighbours with the opponent known to the server.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What duels add to the <see cref="PeopleShuffle"/>.</summary>
internal static class DuelPeople
{
    [PeopleBond]
    public static bool Duel(GameWorld world, Visitor one, Visitor other) => one.Opponent == other;

    [PeopleAction(6)]
    public static void AskToFight(Person person) => person.Main.MsgSend_Challenge(Challenge.Ask, person.FreeOther);

    [PeopleAction(4)]
    public static void Strike(Person person)
    {
        // The target is selected before the key goes down, because the strike goes to whatever is
        // selected.
        person.Main.TargetSelect(CGameProcMain.UPCIdByName25(person.Other), true);
        person.Client.Strike(Key.R);
    }

    [PeopleRule]
    public static IEnumerable<string> Opponents(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            foreach (var other in shuffle.Players.Where(other => other != player && other.Zone == player.Zone && other.IsAlive))
            {
                var id = other.Id;
                // Somebody the client doesn't know counts as not hostile, so an opponent missing
                // there is reported too.
                var isHostile = shuffle.See(player.Character.Name,
                    _ => CGameBase.s_pOPMgr!.UPCGetByID(id, false) is { } seen && CGameBase.s_pPlayer!.IsHostileTarget(seen));
                if (isHostile != (player.Opponent == other))
                    yield return $"{player.Character.Name}'s opponent is {player.Opponent?.Character.Name ?? "nobody"}, and he {(isHostile ? "may" : "may not")} strike {other.Character.Name}.";
            }
        }
    }
}
