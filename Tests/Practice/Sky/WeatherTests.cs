/*
 * Steps a server through three hours on a clock that moves only when told, one spell of weather at
 * a time, and checks which kinds of weather its first zone has had.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class WeatherTests
{
    [Fact]
    public void In_the_village_it_rains_and_snows_now_and_then_and_snows_within_half_an_hour()
    {
        const int hours = 3, inHalfAnHour = (int)(1800 / Sky.SecondsOfAWeather);
        var clock = new StoppedClock();
        using var server = new ServerHost(clock: clock);
        var seen = new List<byte>();
        for (double passed = 0; passed < TimeSpan.FromHours(hours).TotalSeconds; passed += Sky.SecondsOfAWeather)
        {
            // Read before the clock moves on, so the first entry is the weather the server starts
            // with.
            seen.Add(server.World.Zones[0].Weather.Kind);
            clock.Now += TimeSpan.FromSeconds(Sky.SecondsOfAWeather);
            server.Poll();
        }
        Assert.Equal([Packets.WEATHER_FINE, Packets.WEATHER_RAIN, Packets.WEATHER_SNOW], seen.Distinct().Order());
        Assert.Contains(Packets.WEATHER_SNOW, seen.Take(inHalfAnHour));
    }
}
