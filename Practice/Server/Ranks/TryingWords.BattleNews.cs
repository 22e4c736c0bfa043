/*
 * Checks the numbers for two words and hands them to BattleNews, or returns false if they do not
 * fit.
 */
namespace Velquor.Practice.Server;

// The words that play streaks of kills and assists.
internal sealed partial class TryingWords
{
    private static bool PlayAssists(Visitor visitor, int[] numbers)
    {
        if (numbers is not [>= 0 and <= BattleNews.LongestStreak and var count, >= 0 and <= BattleNews.HighestGrade and var grade])
            return false;
        BattleNews.TellAssists(visitor, (ushort)count, (byte)grade);
        return true;
    }

    private bool PlayKills(Visitor visitor, int[] numbers)
    {
        // Matches one number from 0 to 999 and nothing else, so the cast to ushort keeps its
        // value.
        if (numbers is not [>= 0 and <= BattleNews.LongestStreak and var streak])
            return false;
        _world.BattleNews.SetStreak(visitor, (ushort)streak);
        return true;
    }
}
