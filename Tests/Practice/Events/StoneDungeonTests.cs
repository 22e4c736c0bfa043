using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The dungeon of a monster stone, fought through by warriors of several levels.</summary>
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
        client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == 810 && hero.Stage == Stage.Playing && hero.Zone.Players.Contains(hero));
        client.Wait(2);
        client.Picture($"events/stone-{level}-start");

        var brood = hero.Zone.Creatures.ToArray();
        var chief = brood.MaxBy(monster => monster.MaxHealth)!;
        Assert.Equal((7, chiefName), (brood.Length, CGameBase.CharacterGetByID(chief.Id, true)!.IDString()));
        Assert.All(brood, monster => Assert.Equal(level, CGameBase.CharacterGetByID(monster.Id, true)!.m_InfoBase.iLevel));

        var (money, deaths) = (hero.Character.Money, 0);
        play.World.Fights.Died += (fallen, _) => deaths += fallen == hero ? 1 : 0;
        var began = play.World.Now;
        foreach (var monster in brood.Where(monster => monster != chief))
            client.Beat(monster);
        var half = play.World.Now;
        client.Beat(chief);
        Console.WriteLine($"LEVEL {level}: {half - began:0} s, chief {play.World.Now - half:0} s, {deaths} deaths");
        client.Wait(2);
        client.Picture($"events/stone-{level}-chief");
        play.World.Loot.Fetch(hero);
        Assert.True(hero.Character.Money > money + 40 * level);

        // Nobody returns, and the way closes before the time is up.
        client.Wait(StoneDungeon.SecondsToLoot);
        client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == 210);
        Assert.Empty(hero.Zone.Creatures.Intersect(brood));
        Assert.Empty(play.World.ZoneOf(81)!.Creatures);
    }
}
