/*
 * Lets residents hunt on a lively server inside the test and judges them by the events of
 * world.Fights. Both tests move a StoppedClock on by a tenth of a second and call World.Tick
 * directly, so long stretches of game time pass without waiting. The first hands a resident's prey
 * to a player, the second measures the waits between kills.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class ResidentTests
{
    [Fact]
    public void A_hunter_leaves_his_prey_to_a_player_who_comes_to_it()
    {
        var clock = new StoppedClock();
        using var server = new ServerHost(clock: clock, isLively: true);
        using var ada = new Player(server);
        ada.Enter("Ada", "Ada");
        var (world, hero) = (server.World, server.World.Players.Named("Ada")!);
        var blows = new List<(Creature Prey, Visitor Hunter)>();
        world.Fights.HealthChanged += (target, _, hunter) =>
        {
            // A creature that the blow has killed is left out, as the player could not take it
            // over.
            if (target is Creature { IsAlive: true } prey && hunter.IsResident)
                blows.Add((prey, hunter));
        };
        Pass(() => blows.Count == 0);
        var (crab, rival) = blows[0];
        // Healed first, so that the hero's one point of damage leaves it alive for the last
        // assertion.
        crab.Health = crab.MaxHealth;
        world.Travel.Put(hero, crab.Place);
        world.Fights.Damage(hero, crab, 1);
        // Only blows struck after the hero's own count against the rival.
        blows.Clear();
        var end = world.Now + 60;
        Pass(() => world.Now < end);
        Assert.DoesNotContain((crab, rival), blows);
        Assert.True(crab.IsAlive);

        void Pass(Func<bool> goesOn)
        {
            while (goesOn())
            {
                clock.Now += TimeSpan.FromSeconds(0.1);
                world.Tick();
            }
        }
    }

    [Fact]
    public void Those_who_hunt_in_one_place_all_get_their_turn()
    {
        const double Hour = 3600, LongestWithoutPrey = 200;
        var clock = new StoppedClock();
        using var server = new ServerHost(clock: clock, isLively: true);
        var kills = new Dictionary<string, List<double>> { ["OdoWeir"] = [0], ["IsaudeFen"] = [0] };
        server.World.Fights.Died += (_, killer) => kills.GetValueOrDefault(killer.Player?.Character.Name ?? "")?.Add(server.World.Now);
        while (server.World.Now < Hour)
        {
            clock.Now += TimeSpan.FromSeconds(0.1);
            server.World.Tick();
        }
        // The 0 in front and the Hour behind make the first and last waits count too. Kills at 150
        // and 320 would give 150, 170 and 3280, and so fail.
        Assert.All(kills.Values, times => Assert.InRange(times.Zip(times.Skip(1).Append(Hour), (one, next) => next - one).Max(), 0, LongestWithoutPrey));
    }
}
