namespace Velquor.Practice.Server;

/// <summary>
/// Has the best of each nation by the month's national points wear a symbol beside their names, and the members of its best clans that of their
/// clan. They are dealt out anew every 15 minutes, and when somebody comes.
/// </summary>
[JoinsWorld]
internal sealed class RankSymbols
{
    private const byte Feature = 19, Ranks = 1;
    private const int Wearers = 200;
    private const double SecondsBetween = 15 * 60;

    public RankSymbols(GameWorld world)
    {
        var next = SecondsBetween;
        world.Ticked += () =>
        {
            if (world.Now < next)
                return;
            next = world.Now + SecondsBetween;
            Deal(world);
        };
        world.Events.Entered += _ => Deal(world); // who plays at home may never stay for so long
    }

    /// <summary>Shows those around a player, and himself, the symbols that he has now.</summary>
    public static void Show(Visitor player) => player.Zone.Tell(News([player]));

    private static void Deal(GameWorld world)
    {
        List<Visitor> players = [.. world.Players.InWorld];
        var worn = players.ConvertAll(SymbolsOf);
        world.Clans.Rank();
        players.ForEach(player => player.Character.RankOfMonth = 0);
        foreach (var nation in (byte[])[1, 2])
        {
            foreach (var (place, player) in Standings.RankedInMonth(world, nation).Where(player => Standings.PointsOfMonth(world, player) > 0).Take(Wearers).Index())
                player.Character.RankOfMonth = (byte)(place + 1);
        }
        if (players.ConvertAll(SymbolsOf).SequenceEqual(worn))
            return; // whoever comes into view brings along what he wears
        var news = News(players);
        players.ForEach(player => player.Send(news));
    }

    private static PacketWriter News(List<Visitor> players)
    {
        var news = Extension.OfMobile(Feature, Ranks).U16((ushort)players.Count);
        foreach (var player in players)
            news.U32(player.Id).U8(SymbolsOf(player).OfClan).U8(SymbolsOf(player).Own);
        return news;
    }

    private static (byte OfClan, byte Own) SymbolsOf(Visitor player) => (player.Clan?.Rank ?? 0, player.Character.RankOfMonth);
}
