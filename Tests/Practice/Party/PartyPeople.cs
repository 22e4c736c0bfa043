/*
 * Lets the people of the random shuffle invite, leave, hand over the lead and expel, and holds the
 * rule that a client must list the same party as the server. The actions go through the client's
 * own calls; Lists compares the outcome for each player.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What parties add to the <see cref="PeopleShuffle"/>.</summary>
internal static class PartyPeople
{
    /// <summary>
    /// Two people without a party both have null, which must not count as a bond.
    /// </summary>
    [PeopleBond]
    public static bool Party(GameWorld world, Visitor one, Visitor other) => world.Parties.Of(one) is { } party && party == world.Parties.Of(other);

    [PeopleAction(10), FightAction(8)]
    public static void Invite(Person person) => person.Main.MiniMenuCommand25(person.Other, UICmdListDef.CMD_PARTY);

    [PeopleAction(3), FightAction(1)]
    public static void Leave(Person person) => person.Main.MsgSend_PartyOrForceLeave();

    [PeopleAction(1)]
    public static void HandOver(Person person)
    {
        // A negative id means that the client knows nobody of that name, and then nothing is sent.
        if (CGameProcMain.UPCIdByName25(person.Other) is >= 0 and var id)
            person.Main.MsgSend_PartyPromote25(id);
    }

    [PeopleAction(1)]
    public static void SendAway(Person person)
    {
        if (CGameProcMain.UPCIdByName25(person.Other) is >= 0 and var id)
            person.Main.MsgSend_PartyKick25(id);
    }

    [PeopleRule, FightRule]
    public static IEnumerable<string> Lists(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            var name = player.Character.Name;
            var members = string.Join(", ", shuffle.World.Parties.Of(player)?.Members.Select(member => member.Character.Name) ?? []);
            var shown = shuffle.See(name, static _ => string.Join(", ", CGameProcedure.s_pProcMain!.m_pUIPartyOrForce.m_Members.Select(member => member.szID)));
            // Who waits for an answer to his first invitation already sees himself in a list,
            // while the server has no party yet. This is allowed as long as somebody is asked.
            if (shown != members && (shuffle.IsNobodyAsked || shown != name))
                yield return $"{name} sees the party \"{shown}\", which is \"{members}\".";
            // A party of one must have been dissolved; no party at all gives an empty text and
            // passes.
            if (members == name)
                yield return $"{name} is in a party alone.";
        }
    }
}
