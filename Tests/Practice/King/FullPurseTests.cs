using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class FullPurseTests
{
    [Fact]
    public void The_treasury_keeps_what_a_full_purse_cannot_hold()
    {
        using var server = new ServerHost();
        using var player = new Player(server);
        player.Enter("ada", "Ada");
        var hero = server.World.Players.Named("Ada")!;
        var kingdom = server.World.Kingdoms.Of(hero);
        kingdom.Crown(hero.Character);
        var (treasury, tribute) = (kingdom.Treasury, kingdom.Tribute);
        hero.Character.Money = Bags.MostMoney - tribute + 1;
        player.Send(KingCode.Of(KingCode.Tax, KingCode.CollectTribute));
        player.Send(KingCode.Of(KingCode.Command, KingCode.Prize).U32(tribute).Text8("Ada"));
        player.SkipTo(Packets.WIZ_CHAT);
        player.SkipTo(Packets.WIZ_CHAT);
        Assert.Equal((treasury, tribute, Bags.MostMoney - tribute + 1), (kingdom.Treasury, kingdom.Tribute, hero.Character.Money));

        hero.Character.Money--; // exactly enough room
        player.Send(KingCode.Of(KingCode.Tax, KingCode.CollectTribute));
        player.Until(() => kingdom.Tribute == 0);
        Assert.Equal(Bags.MostMoney, hero.Character.Money);
    }
}
