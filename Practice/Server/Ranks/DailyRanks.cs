namespace Velquor.Practice.Server;

/// <summary>The daily ranking. The realm keeps no history: it ranks who is there, as they are now, so no rank has changed. The tower alone keeps records.</summary>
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
        var answer = PacketWriter.Of(Packets.WIZ_DAILYRANK).U8(List).U8(type).U32((uint)(ranked.IndexOf(visitor.Character.Name) + 1));
        if (type != Tower)
            answer.I32(0);
        answer.U16((ushort)ranked.Count);
        ranked.ForEach(name => answer.Text8(name));
        visitor.Send(answer);
    }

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
