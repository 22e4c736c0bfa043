/*
 * Covers a monster stone from its drop to the reward, and the cases in which it is refused. The
 * requests go out through the client's main procedure, and the outcome is read on both sides:
 * zone, level and chat from the client, bag, money and creatures from the server. The client's
 * zone number is ten times the server's, so 810 there is zone 81 here. Entering takes a moment, so
 * the tests wait for the zone before they look at what is in it.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Monster stones, from the monster that leaves one to the chief of its dungeon.</summary>
public sealed class StoneDungeonTests
{
    [Theory]
    [InlineData(5, "Mother of Claws")]
    [InlineData(30, "Toad King")]
    [InlineData(70, "The Pale Pike")]
    public void Monsters_chief_and_reward_go_by_the_level(int level, string chiefName)
    {
        using var play = new BagPlay(new ClientSetup { Size = (1280, 720), IsLively = true });
        var (client, hero) = (play.Client, play.OnServer);
        client.Say($"+level {level}");
        client.Until(() => BagPlay.Me.m_InfoBase.iLevel == level);
        play.Give(MonsterStones.Stone);
        play.Main.SendMonsterStone25(MonsterStones.Stone);
        // The client may know the new zone before the server has the hero playing there, so all
        // three must hold before the creatures are counted.
        client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == 810 && hero.Stage == Stage.Playing && hero.Zone.Players.Contains(hero));
        client.Wait(2);
        client.Picture($"events/stone-{level}-start");

        var brood = hero.Zone.Creatures.ToArray();
        // The chief is told from the other six by the greatest health, and his name is then
        // checked as the client shows it.
        var chief = brood.MaxBy(monster => monster.MaxHealth)!;
        Assert.Equal((7, chiefName), (brood.Length, CGameBase.CharacterGetByID(chief.Id, true)!.IDString()));
        Assert.All(brood, monster => Assert.Equal(level, CGameBase.CharacterGetByID(monster.Id, true)!.m_InfoBase.iLevel));

        var (money, began, deaths) = (hero.Character.Money, play.World.Now, 0);
        // Beat raises a fallen hero and fights on, so a death would not stop the test. This count
        // is what shows it.
        play.World.Fights.Died += (fallen, _) => deaths += fallen == hero ? 1 : 0;
        // False sorts before true, so the chief comes last.
        foreach (var monster in brood.OrderBy(monster => monster == chief))
        {
            if (monster == chief || hero.Health < hero.MaxHealth / 2)
                hero.Health = hero.MaxHealth; // as after a rest and some broth
            client.Beat(monster);
        }
        Assert.Equal(0, deaths);
        Assert.InRange(play.World.Now - began, 20, StoneDungeon.Lasts);
        client.Wait(2);
        client.Picture($"events/stone-{level}-chief");

        // Nobody returns, the way closes before the time is up, and what was not taken comes along.
        client.Wait(StoneDungeon.SecondsToLoot);
        client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == 210);
        // The bound grows with the level: more than 200 at level 5, more than 2800 at level 70.
        Assert.True(hero.Character.Money > money + 40 * level);
        Assert.Empty(play.World.ZoneOf(81)!.Creatures);
    }

    /// <summary>
    /// The three dungeons and the rift are opened on the server, so they count as taken without
    /// another party having to enter. Each request must then be answered with its own line in the
    /// chat.
    /// </summary>
    [Fact]
    public void Who_finds_dungeons_and_rift_taken_reads_when_they_are_free()
    {
        const int dungeon = 81, rift = 89;
        using var play = new BagPlay(new ClientSetup { IsLively = true });
        var (client, hero, world) = (play.Client, play.OnServer, play.World);
        play.Give(MonsterStones.Stone);
        Assert.True(world.Parties.TryJoin(hero, world.Players.Named("MarlaSedge")!));
        world.Parties.Of(hero)!.IsForRift = true;
        foreach (var zone in (int[])[dungeon, dungeon + 1, dungeon + 2, rift])
            world.ZoneOf(zone)!.Event!.Open();
        client.Wait(100);
        play.Main.SendMonsterStone25(MonsterStones.Stone);
        Hears("Others have all the dungeons. One is free in 4 min at the latest.");
        play.Main.MsgSend_DungeonDefenceSign25();
        Hears("Another party has the rift. It is free in 4 min at the latest.");

        void Hears(string line) => client.Until(() => client.ChatLines.Any(heard => heard.StartsWith(line, StringComparison.Ordinal)), line);
    }

    [Fact]
    public void A_member_keeps_his_stone_until_he_leads_the_party_or_is_alone()
    {
        using var play = new BagPlay(new ClientSetup { IsLively = true });
        var (client, hero, world) = (play.Client, play.OnServer, play.World);
        play.Give(MonsterStones.Stone);
        // The order of the two decides who leads. Here the other player comes first and the hero
        // is a mere member; in the test above the hero comes first and is not turned away for it.
        Assert.True(world.Parties.TryJoin(world.Players.Named("MarlaSedge")!, hero));
        play.Main.SendMonsterStone25(MonsterStones.Stone);
        client.Until(() => client.ChatLines.Any(line => line.StartsWith("Only your party's leader can use a Monster Stone", StringComparison.Ordinal)));
        // The refusal must cost nothing: the stone is still in the bag and the hero still in zone
        // 21.
        Assert.Equal((1, 21), (Bags.CountOf(hero.Character, MonsterStones.Stone), hero.Zone.Number));
        // The hero names himself in the removal, which is how he leaves. The stone is used again
        // only once the server no longer has him in a party.
        CGameProcMain.Send(PacketWriter.Of(Packets.WIZ_PARTY).U8(Packets.PARTY_REMOVE).I16((short)hero.Id));
        client.Until(() => world.Parties.Of(hero) == null);
        play.Main.SendMonsterStone25(MonsterStones.Stone);
        client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == 810);
        Assert.Equal(0, Bags.CountOf(hero.Character, MonsterStones.Stone));
    }

    [Fact]
    public void Old_Pike_leaves_a_stone_now_and_then()
    {
        const short oldPike = 108;
        using var play = new BagPlay();
        var zone = play.OnServer.Zone;
        // Ends with the first stone, so the client must show exactly one. The limit of 40 kills
        // keeps a drop that never comes from running on without end.
        for (var kills = 0; kills < 40 && Bags.CountOf(play.OnServer.Character, MonsterStones.Stone) == 0; kills++)
        {
            var pike = play.World.Monsters.Spawn(zone, new CreaturePlace(oldPike, play.OnServer.Place.X + 2, play.OnServer.Place.Z));
            play.World.Fights.Damage(play.OnServer, pike, pike.Health);
            play.World.Loot.Fetch(play.OnServer);
        }
        play.Settle();
        Assert.Equal(1, play.At(play.SlotOf(MonsterStones.Stone))!.iCount);
    }
}
