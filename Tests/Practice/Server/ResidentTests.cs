using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class ResidentTests
{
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
        Assert.All(kills.Values, times => Assert.InRange(times.Zip(times.Skip(1).Append(Hour), (one, next) => next - one).Max(), 0, LongestWithoutPrey));
    }
}
