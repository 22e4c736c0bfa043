namespace Velquor.Practice.Server;

/// <summary>Has the best of each nation by national points wear a symbol beside their names, which is dealt out anew every 15 minutes, and when somebody comes.</summary>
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

    private static void Deal(GameWorld world)
    {
        List<Visitor> players = [.. world.Players.InWorld];
        var worn = players.ConvertAll(player => player.Character.RankOfMonth);
        players.ForEach(player => player.Character.RankOfMonth = 0);
        foreach (var nation in (byte[])[1, 2])
        {
            foreach (var (place, player) in Standings.Ranked(world, nation).Where(player => player.Character.Honour > 0).Take(Wearers).Index())
                player.Character.RankOfMonth = (byte)(place + 1);
        }
        if (players.Select(player => player.Character.RankOfMonth).SequenceEqual(worn))
            return; // whoever comes into view brings along what he wears
        var news = Extension.OfMobile(Feature, Ranks).U16((ushort)players.Count);
        foreach (var player in players)
            news.U32(player.Id).U8(0).U8(player.Character.RankOfMonth); // clans have no ranking here
        players.ForEach(player => player.Send(news));
    }
}
