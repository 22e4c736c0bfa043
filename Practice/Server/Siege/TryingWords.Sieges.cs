/*
 * Turns the minutes given with the word into seconds for Sieges.Begin.
 */
namespace Velquor.Practice.Server;

// The word that begins and ends a siege.
internal sealed partial class TryingWords
{
    private const int UsualSiege = 10, LongestSiege = 120, SecondsOfAMinute = 60;

    private bool LaySiege(Visitor visitor, int[] numbers)
    {
        // No number means 600 seconds, and 0 ends the siege.
        if (numbers is not ([] or [<= LongestSiege]))
            return false;
        _world.Sieges.Begin((numbers is [var minutes] ? minutes : UsualSiege) * SecondsOfAMinute);
        return true;
    }
}
