namespace Velquor.Practice.Server;

/// <summary>The rankings by national points. The realm keeps no history, so the day and the month are what each player has now.</summary>
[JoinsWorld]
internal sealed class Standings(GameWorld world)
{
    private const byte OfZone = 1, OfMonth = 4;
    private const int InList = 100, OnPage = 11;

    /// <summary>The players of a nation, the best first. Puppets only mind their masters' stalls.</summary>
    public static IEnumerable<Visitor> Ranked(GameWorld world, byte nation) => world.Players.People
        .Where(player => player.Nation == nation)
        .OrderByDescending(player => player.Character.Honour).ThenBy(player => player.Character.Name, StringComparer.Ordinal);

    [Answers(Packets.WIZ_RANK, OfZone, Stage.Playing | Stage.Travelling)]
    public void SendZone(Visitor visitor, Packet packet)
    {
        var answer = PacketWriter.Of(Packets.WIZ_RANK).U8(OfZone);
        foreach (var nation in (byte[])[1, 2])
        {
            var side = Ranked(world, nation).Take(InList).ToList();
            answer.U16((ushort)side.Count);
            foreach (var (place, player) in side.Index())
                answer.Text16(player.Character.Name).U8(nation).U32(0).Text16(player.Clan?.Name ?? "").U32(player.Character.Honour).U16(0).U8((byte)(place + 1));
        }
        visitor.Send(answer.U16((ushort)(Ranked(world, visitor.Nation).ToList().IndexOf(visitor) + 1)).U32(visitor.Character.Honour));
    }

    [Answers(Packets.WIZ_RANK, OfMonth, Stage.Playing | Stage.Travelling)]
    public void SendMonth(Visitor visitor, Packet packet)
    {
        var page = packet.read_byte();
        if (packet.IsCut())
            return;
        var pages = Math.Max(1, (int)Math.Ceiling(Math.Max(Ranked(world, 1).Count(), Ranked(world, 2).Count()) / (double)OnPage));
        var answer = PacketWriter.Of(Packets.WIZ_RANK).U8(OfMonth).U8(page).U8((byte)Math.Min(pages, byte.MaxValue));
        foreach (var nation in (byte[])[1, 2])
        {
            var side = Ranked(world, nation).Skip(page * OnPage).Take(OnPage).ToList();
            answer.U8((byte)side.Count);
            foreach (var (place, player) in side.Index())
                answer.U16((ushort)(page * OnPage + place + 1)).Text16(player.Character.Name).Text16(player.Clan?.Name ?? "").U32(player.Character.Honour);
        }
        visitor.Send(answer);
    }
}
