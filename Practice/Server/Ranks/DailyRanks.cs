/*
 * Answers a request for one list with the asker's own place and at most 100 names. The tower's
 * names come from TowerRanking, the others from the people in the world, sorted by Score. For
 * those others RiseTo also stores the place in the character, so that looking at a list changes
 * what later looks compare with.
 */
namespace Velquor.Practice.Server;

/// <summary>The daily ranking, of who is there, as they are now. The tower alone keeps records. Each player's own place changes from day to day.</summary>
[JoinsWorld]
internal sealed class DailyRanks(GameWorld world)
{
    private const byte List = 1;
    private const byte Merchants = 0, Knights = 1, Hunters = 3, Tower = 5, Unused = 7, LastType = 8;
    private const int Longest = 100;

    [Answers(Packets.WIZ_DAILYRANK, List, Stage.Playing)]
    public void Send(Visitor visitor, Packet packet)
    {
        var type = packet.read_byte();
        if (packet.IsCut() || type is Unused or > LastType)
            return;
        var ranked = (type == Tower ? TowerRanking.Of(world).Select(climber => climber.Name) : Ranked(type)).Take(Longest).ToList();
        // IndexOf gives -1 for a name that is not among the first 100, which makes the place 0.
        var place = ranked.IndexOf(visitor.Character.Name) + 1;
        var answer = PacketWriter.Of(Packets.WIZ_DAILYRANK).U8(List).U8(type).U32((uint)place);
        if (type != Tower)
            answer.I32(RiseTo(place, visitor.Character, type));
        answer.U16((ushort)ranked.Count);
        ranked.ForEach(name => answer.Text8(name));
        visitor.Send(answer);
    }

    // Since the last day on which he looked; 0 on the first.
    private int RiseTo(int place, Character character, byte type)
    {
        if (place == 0)
            return 0;
        var today = DateOnly.FromDateTime(world.LocalTime);
        var known = character.DailyPlaces.GetValueOrDefault(type) ?? new DailyPlace(today, place, place);
        // Having been 9th on an earlier day and 5th now, he keeps 9 as Before and has risen by 4;
        // a second look today at place 6 still compares with 9 and gives 3.
        var now = new DailyPlace(today, place, known.Day == today ? known.Before : known.Place);
        character.DailyPlaces[type] = now;
        return now.Before - place;
    }

    /// <summary>
    /// Equal scores are ordered by name, so that places do not depend on the order of the players.
    /// </summary>
    private IEnumerable<string> Ranked(byte type) => world.Players.People.Select(player => player.Character)
        .OrderByDescending(character => Score(character, type)).ThenBy(character => character.Name, StringComparer.Ordinal)
        .Select(character => character.Name);

    private static uint Score(Character character, byte type) => type switch
    {
        Merchants => character.Money,
        Knights => character.Honour,
        Hunters => character.Deeds.MonstersKilled,
        _ => character.Level,
    };
}
