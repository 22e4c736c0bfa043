/*
 * Plays one daily hunt against the practice server: the kill that completes it also lifts the hero
 * past the hunt's last level. It must still count and be rewarded, while a kill on the next day
 * leaves the new count at zero.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class DailyHuntTests : RequestTest
{
    private const int Crabs = 0, Wanted = 8, LastLevel = 15;

    [Fact]
    public void Whom_the_last_monster_raises_beyond_a_hunts_levels_has_done_it()
    {
        const byte claim = 1;
        World.Growth.SetLevel(Hero, LastLevel);
        Fell(Wanted - 1);
        // One point short of level 16, so the eighth crab fills the count and raises the level at
        // once.
        Own.Experience = Growth.Needed(LastLevel) - 1;
        Fell(1);
        Assert.Equal((LastLevel + 1, Wanted), (Own.Level, Own.DailyHunts[Crabs].Kills));

        Send(Extension.Of(Extension.DailyQuests).U8(claim).U8(Crabs));
        Assert.True(Own.DailyHunts[Crabs].IsRewarded);
        Clock.Now += TimeSpan.FromDays(1);
        Fell(1);
        Assert.Equal(0, Own.DailyHunts[Crabs].Kills);
    }

    private void Fell(int count)
    {
        for (; count > 0; count--)
        {
            var crab = World.Monsters.Spawn(Hero.Zone, new CreaturePlace(101, Hero.Place.X, Hero.Place.Z + 3));
            World.Fights.Damage(Hero, crab, crab.Health);
        }
    }
}
