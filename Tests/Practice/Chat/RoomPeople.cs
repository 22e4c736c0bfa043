/*
 * Gives the shuffle its moves in chat rooms and a rule to check afterwards. The moves send
 * requests as the client of one person, without regard to whether they can succeed; the rule then
 * compares what each client shows with the room the server has for that player.
 */
using Velquor.Practice.Server;
using static Velquor.Core.COffline2622ChatRoom;

namespace Velquor.Tests.Practice;

/// <summary>What chat rooms add to the <see cref="PeopleShuffle"/>.</summary>
internal static class RoomPeople
{
    [PeopleAction(1)]
    public static void OpenRoom(Person person)
    {
        Open(bToggle: false);
        SendCreate($"{person.Name}'s", "", 4);
    }

    [PeopleAction(3)]
    public static void Enter(Person person)
    {
        Open(bToggle: false);
        // The number is a guess and may name no open room.
        SendJoin((ushort)person.Dice.Next(1, 4), "");
    }

    [PeopleAction(1)]
    public static void GoOut(Person person) => SendLeave();

    [PeopleAction(1)]
    public static void SendOut(Person person)
    {
        // A negative number means that this client does not see the other person; then nothing is
        // sent.
        if (CGameProcMain.UPCIdByName25(person.Other) is >= 0 and var id)
            SendKick((ushort)id);
    }

    [PeopleRule]
    public static IEnumerable<string> Rooms(GroupShuffle shuffle)
    {
        foreach (var player in shuffle.Players)
        {
            var members = string.Join(", ", shuffle.World.Chat.Audiences[Chat.Room](player).Select(member => member.Character.Name));
            // With no current room the list of members does not count. The names are compared in
            // order, so a different order is reported too.
            var shown = shuffle.See(player.Character.Name, static _ => CurrentRoom == 0 ? "" : string.Join(", ", Members.Select(member => member.Name)));
            if (shown != members)
                yield return $"{player.Character.Name} sees the room of \"{shown}\", which is that of \"{members}\".";
        }
    }
}
