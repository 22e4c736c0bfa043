/*
 * Ranks the people in the world, one nation at a time, through the one sort in Ranked, which is
 * given the measure as a function. RankedNow measures by present honour and serves SendZone, while
 * RankedInMonth measures by the month's points and serves SendMonth and RankSymbols. Nothing is
 * stored here: each call sorts anew.
 */
namespace Velquor.Practice.Server;

/// <summary>The rankings by national points: of the day, which is what each player has now, and of the month.</summary>
[JoinsWorld]
internal sealed class Standings(GameWorld world)
{
    private const byte OfZone = 1, OfMonth = 4;
    private const int InList = 100, OnPage = 11;

    /// <summary>The players of a nation by what they have won in this month, the best first.</summary>
    public static IEnumerable<Visitor> RankedInMonth(GameWorld world, byte nation) => Ranked(world, nation, player => PointsOfMonth(world, player));

    public static uint PointsOfMonth(GameWorld world, Visitor player) => MonthlyHonour.Of(player.Character, world.LocalTime);

    [Answers(Packets.WIZ_RANK, OfZone, Stage.InWorld)]
    public void SendZone(Visitor visitor, Packet packet)
    {
        var answer = PacketWriter.Of(Packets.WIZ_RANK).U8(OfZone);
        foreach (var nation in (byte[])[1, 2])
        {
            var side = RankedNow(nation).Take(InList).ToList();
            answer.U16((ushort)side.Count);
            foreach (var (place, player) in side.Index())
                answer.Text16(player.Character.Name).U8(nation).U32(0).Text16(player.Clan?.Name ?? "").U32(player.Character.Honour).U16(0).U8((byte)(place + 1));
        }
        // The own place is sought in the whole nation, so it may lie beyond the 100 listed; 0
        // would mean not found.
        visitor.Send(answer.U16((ushort)(RankedNow(visitor.Nation).ToList().IndexOf(visitor) + 1)).U32(visitor.Character.Honour));
    }

    [Answers(Packets.WIZ_RANK, OfMonth, Stage.InWorld)]
    public void SendMonth(Visitor visitor, Packet packet)
    {
        var page = packet.read_byte();
        if (packet.IsCut())
            return;
        // Both nations turn pages together, so the larger decides: 23 players make 3 pages, and
        // none still make 1.
        var pages = Math.Max(1, (int)Math.Ceiling(Math.Max(RankedNow(1).Count(), RankedNow(2).Count()) / (double)OnPage));
        var answer = PacketWriter.Of(Packets.WIZ_RANK).U8(OfMonth).U8(page).U8((byte)Math.Min(pages, byte.MaxValue));
        foreach (var nation in (byte[])[1, 2])
        {
            // Pages count from 0: page 2 skips 22 players and begins with place 23. A page past
            // the end gives empty lists.
            var side = RankedInMonth(world, nation).Skip(page * OnPage).Take(OnPage).ToList();
            answer.U8((byte)side.Count);
            foreach (var (place, player) in side.Index())
                answer.U16((ushort)(page * OnPage + place + 1)).Text16(player.Character.Name).Text16(player.Clan?.Name ?? "").U32(PointsOfMonth(world, player));
        }
        visitor.Send(answer);
    }

    // Puppets only mind their masters' stalls.
    private static IOrderedEnumerable<Visitor> Ranked(GameWorld world, byte nation, Func<Visitor, uint> points) => world.Players.People
        .Where(player => player.Nation == nation).OrderByDescending(points).ThenBy(player => player.Character.Name, StringComparer.Ordinal);

    private IEnumerable<Visitor> RankedNow(byte nation) => Ranked(world, nation, player => player.Character.Honour);
}
