/*
 * Registers a typed word that hands Sieges.Begin a length in seconds: without a number 600, for 30
 * minutes 1,800, and for 0 it passes 0.
 */
namespace Velquor.Practice.Server;

/// <summary>The word that begins and ends a siege.</summary>
[JoinsWorld]
internal sealed class SiegeWord
{
    private const int UsualMinutes = 10, MostMinutes = 120, SecondsOfAMinute = 60;

    private readonly GameWorld _world;

    public SiegeWord(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(new TryingWord("+siege", $"[MINUTES] (0-{MostMinutes}; 0 ends it) / [DAKİKA] (0-{MostMinutes}; 0 bitirir)", LaySiege) { IsEvent = true });
    }

    private bool LaySiege(Visitor visitor, int[] numbers)
    {
        // More than one number, or one above 120, returns false before any siege is touched.
        if (numbers is not ([] or [<= MostMinutes]))
            return false;
        _world.Sieges.Begin((numbers is [var minutes] ? minutes : UsualMinutes) * SecondsOfAMinute);
        return true;
    }
}
