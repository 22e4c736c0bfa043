namespace Velquor.Practice.Server;

/// <summary>The word for what other realms do on their web site: a player's trusted devices are forgotten.</summary>
[JoinsWorld]
internal sealed class DeviceWord
{
    public DeviceWord(GameWorld world) => world.TryingWords.Add(new TryingWord("+forget",
        "PLACE (a secure device of yours, 1 for the first; 0 ends the protection) / SIRA (güvenli bir cihazın, ilki 1; 0 korumayı bitirir)",
        (Visitor visitor, int[] numbers) => numbers is [var place] && world.Devices.Forget(visitor, place)));
}
