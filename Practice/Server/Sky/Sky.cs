/*
 * Works out the time of day from the world's clock whenever it is asked, so that nothing has to
 * advance it, and moves the zones' weather on in turns of 600 seconds, for which Tick has to be
 * called again and again. Changes are told to whole zones, while Describe sends one visitor the
 * state as it is now.
 */
namespace Velquor.Practice.Server;

/// <summary>The time of day, which is the same in all zones, and their weather.</summary>
internal sealed class Sky(GameWorld world, DateTime openingDay)
{
    public const double SecondsOfAWeather = 600;

    // As fast as the client lets its own sky run.
    private const double GameSecondsPerSecond = 10;

    private static readonly TimeSpan s_openingHour = new(15, 20, 0);

    private DateTime _atOpening = openingDay + s_openingHour;
    private int _weatherTurn;

    public DateTime Time => _atOpening.AddSeconds(world.Now * GameSecondsPerSecond);

    public void SetTime(int hour, int minute)
    {
        var now = Time;
        // Shifts the starting point and keeps the date: at 15:20, asking for 6:00 moves it back by
        // 9:20, to the morning of the same day.
        _atOpening += new TimeSpan(hour, minute, 0) - now.TimeOfDay;
        foreach (var zone in world.Zones)
            zone.Tell(TimePacket());
    }

    /// <summary>Holds until the zone's next weather is due.</summary>
    public static void SetWeather(Zone zone, Weather weather)
    {
        zone.Weather = weather;
        zone.Tell(WeatherPacket(weather));
    }

    public void Describe(Visitor visitor)
    {
        visitor.Send(TimePacket());
        visitor.Send(WeatherPacket(visitor.Zone.Weather));
    }

    public void Tick()
    {
        // At 1250 seconds this is turn 2. _weatherTurn starts at 0, so Tick changes no weather in
        // the first 600 seconds.
        var turn = (int)Math.Max(0, world.Now / SecondsOfAWeather);
        if (turn == _weatherTurn)
            return;
        _weatherTurn = turn;
        // The turn is already noted, so a zone whose weather still holds is passed over until the
        // next one. A plan needs at least one weather, or the remainder divides by zero.
        foreach (var zone in world.Zones.Where(zone => world.Now >= zone.WeatherHolds))
            SetWeather(zone, zone.Plan.Weathers[turn % zone.Plan.Weathers.Length]);
    }

    private static PacketWriter WeatherPacket(Weather weather) => PacketWriter.Of(Packets.WIZ_WEATHER).U8(weather.Kind).I16(weather.Percent);

    private PacketWriter TimePacket()
    {
        var now = Time;
        return PacketWriter.Of(Packets.WIZ_TIME)
            .I16((short)now.Year).I16((short)now.Month).I16((short)now.Day).I16((short)now.Hour).I16((short)now.Minute);
    }
}
