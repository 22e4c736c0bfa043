/*
 * Sends the hero to the home of his nation in five lands and takes a picture there with the first
 * and the last graphics preset. Apart from checking that the two nations start in different
 * places, it leaves the judgement to whoever looks at the pictures.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The lands of wars and dungeons as the player sees them who has just come there, with the usual and the lowest preset.</summary>
public sealed class BattlefieldStartTests
{
    [Fact]
    public void Each_nation_starts_in_sight_of_what_the_land_is_there_for()
    {
        using var play = new BagPlay(new ClientSetup { Size = (1280, 720) });
        var (client, hero) = (play.Client, play.OnServer);
        // The settings in force and the local variable are the same object, so a preset applied to
        // it below is what VelquorGraphics.Apply finds.
        var graphics = VelquorSettings.Current.graphics = new VelquorGraphicsSettings();
        foreach (var (zone, name) in new[] { (30, "mirvane"), (84, "border"), (87, "mountain"), (81, "pit"), (95, "tower") })
        {
            var there = play.World.ZoneOf(zone)!;
            there.Creatures.RemoveAll(creature => creature.Breed.IsMonster);
            Assert.NotEqual(there.Plan.Dorvask, there.Plan.Vantiel);
            play.World.Travel.Send(hero, there, there.Plan.HomeOf(hero.Nation));
            // Client and server must both have arrived: the client counts zones in tens, so that
            // 30 is 300 there. The scene is waited for separately.
            client.Until(() => BagPlay.Me.m_InfoExt.iZoneCur == zone * 10 && hero.Stage == Stage.Playing && there.Players.Contains(hero));
            client.Until(() => TessunGame.Instance!.ZoneSceneActive);
            foreach (var preset in (string[])[VelquorGraphicsSettings.Presets[0], VelquorGraphicsSettings.Presets[^1]])
            {
                graphics.ApplyPreset(preset, touch: false);
                VelquorGraphics.Apply(true);
                client.Wait(2);
                client.Picture($"land/start-{name}-{preset}");
            }
        }
    }
}
