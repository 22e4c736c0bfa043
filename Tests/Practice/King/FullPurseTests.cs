/*
 * Checks on a practice server, with bare players and no game client, how money moves between a
 * kingdom's treasury, its tribute and the purses of its people. Both tests let Ada and Bob enter,
 * crown Ada on the server and then send king packets in her name. As a refused request changes no
 * sum, each test waits for something else that shows the requests were dealt with before it
 * compares.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class FullPurseTests
{
    [Fact]
    public void The_treasury_keeps_what_a_full_purse_cannot_hold()
    {
        using var server = new ServerHost();
        using var player = new Player(server);
        using var other = new Player(server);
        player.Enter("ada", "Ada");
        other.Enter("bob", "Bob");
        var hero = server.World.Players.Named("Ada")!;
        var kingdom = server.World.Kingdoms.Of(hero);
        kingdom.Crown(hero.Character);
        var (treasury, tribute) = (kingdom.Treasury, kingdom.Tribute);
        // One coin too many: the purse plus the tribute would come to MostMoney + 1. Bob's purse
        // gets the same sum below, and his prize is as large as the tribute.
        hero.Character.Money = Bags.MostMoney - tribute + 1;
        player.Send(KingCode.Of(KingCode.Tax, KingCode.CollectTribute));
        server.World.Players.Named("Bob")!.Character.Money = Bags.MostMoney - tribute + 1;
        player.Send(KingCode.Of(KingCode.Command, KingCode.Prize).U32(tribute).Text8("Bob"));
        player.SkipTo(Packets.WIZ_CHAT);
        player.SkipTo(Packets.WIZ_CHAT);
        Assert.Equal((treasury, tribute, Bags.MostMoney - tribute + 1), (kingdom.Treasury, kingdom.Tribute, hero.Character.Money));

        hero.Character.Money--; // exactly enough room
        player.Send(KingCode.Of(KingCode.Tax, KingCode.CollectTribute));
        player.Until(() => kingdom.Tribute == 0);
        Assert.Equal(Bags.MostMoney, hero.Character.Money);
    }

    [Fact]
    public void A_king_rewards_others_from_the_treasury_and_not_himself()
    {
        using var server = new ServerHost();
        using var player = new Player(server);
        using var other = new Player(server);
        player.Enter("ada", "Ada");
        other.Enter("bob", "Bob");
        var (hero, bob) = (server.World.Players.Named("Ada")!.Character, server.World.Players.Named("Bob")!.Character);
        var kingdom = server.World.Kingdoms.Of(server.World.Players.Named("Ada")!);
        kingdom.Crown(hero);
        // Two elements would be called Money, so the compiler names neither, and they are read as
        // Item2 and Item3.
        var before = (kingdom.Treasury, hero.Money, bob.Money);
        // Ada's own prize is sent first, so once Bob's money has changed hers has been dealt with
        // too.
        foreach (var name in (string[])["Ada", "Bob"])
            player.Send(KingCode.Of(KingCode.Command, KingCode.Prize).U32(100).Text8(name));
        player.Until(() => bob.Money != before.Item3);
        Assert.Equal((before.Treasury - 100, before.Item2, before.Item3 + 100), (kingdom.Treasury, hero.Money, bob.Money));
    }
}
