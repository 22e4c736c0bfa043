/*
 * Gives a shuffle's people their part in elections: Question turns the bytes of a king request
 * into the yes-or-no question that belongs to it, and the actions move the stage on, nominate and
 * vote.
 */
using System.Text;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>What elections add to the <see cref="PeopleShuffle"/>.</summary>
internal static class ElectionPeople
{
    /// <summary>
    /// The byte skipped before the name is its length: 78 01 04 02 03 and "Bob" give "Do you vote
    /// for Bob?".
    /// </summary>
    [PeopleRequest(Packets.WIZ_KING)]
    public static string? Question(byte[] request) => request switch
    {
        [_, KingCode.Election, KingCode.Nominate, _, .. var name] => $"Do you nominate {Encoding.ASCII.GetString(name)}?",
        [_, KingCode.Election, KingCode.Ballot, KingCode.Vote, _, .. var name] => $"Do you vote for {Encoding.ASCII.GetString(name)}?",
        _ => null,
    };

    [PeopleAction(2)]
    public static void GoOn(PeopleShuffle shuffle, Visitor player) => shuffle.World.Kingdoms.MoveOn(shuffle.World.Kingdoms.Of(player));

    [PeopleAction(4)]
    public static void Nominate(Person person) => KingRequests.Nominate(person.Other);

    [PeopleAction(4)]
    public static void Vote(Person person)
    {
        // Vote takes an index, so the list must first hold the same people that the dice choose
        // among.
        person.Main.m_OfflineKingNominees.Clear();
        person.Main.m_OfflineKingNominees.AddRange(person.Others);
        ElectionWindows.Vote(person.Dice.Next(person.Others.Length), readsPledge: false);
    }
}
