/*
 * Adds +time and +weather to the world's trying words when it is built. Each handler returns false
 * and changes nothing if its numbers do not fit; otherwise Sky sets the time for all zones, or the
 * weather for the visitor's zone alone.
 */
namespace Velquor.Practice.Server;

/// <summary>The words that change the time of day and the weather.</summary>
[JoinsWorld]
internal sealed class SkyWords
{
    private readonly GameWorld _world;

    public SkyWords(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(
            new("+time", "HOUR [MINUTE] / SAAT [DAKİKA]", SetTime),
            new("+weather", "1-3 [PERCENT] (fine, rain, snow) / 1-3 [YÜZDE] (açık, yağmur, kar)", SetWeather));
    }

    private bool SetTime(Visitor visitor, int[] numbers)
    {
        if (numbers is not ([< 24] or [< 24, < 60]))
            return false;
        // A minute left out counts as 0, so +time 6 sets 6:00.
        _world.Sky.SetTime(numbers[0], numbers.ElementAtOrDefault(1));
        return true;
    }

    private static bool SetWeather(Visitor visitor, int[] numbers)
    {
        const short UsualPercent = 80;
        // The pattern is tested first, so numbers[0] is read only when there is one.
        if (numbers is not ([_] or [_, <= 100]) || numbers[0] is < Packets.WEATHER_FINE or > Packets.WEATHER_SNOW)
            return false;
        Sky.SetWeather(visitor.Zone, new Weather((byte)numbers[0], numbers.Length > 1 ? (short)numbers[1] : UsualPercent));
        return true;
    }
}
