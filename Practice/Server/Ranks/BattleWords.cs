/*
 * Registers two words with the world's TryingWords, each with its help text and the method that
 * plays it. The methods return false unless the numbers fit, and otherwise hand them to
 * BattleNews. PlayKills changes the stored tally, while PlayAssists only sends a message.
 */
namespace Velquor.Practice.Server;

/// <summary>The words that play streaks of kills and assists.</summary>
[JoinsWorld]
internal sealed class BattleWords
{
    private readonly GameWorld _world;

    public BattleWords(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(
            new("+kills", $"0-{BattleNews.LongestStreak} (your streak) / 0-{BattleNews.LongestStreak} (art arda öldürdüklerin)", PlayKills),
            new("+assists", $"COUNT GRADE (0-{BattleNews.HighestGrade}) / ADET DERECE (0-{BattleNews.HighestGrade})", PlayAssists));
    }

    private static bool PlayAssists(Visitor visitor, int[] numbers)
    {
        // Matches exactly two numbers within their ranges, so the casts below lose nothing.
        if (numbers is not [>= 0 and <= BattleNews.LongestStreak and var count, >= 0 and <= BattleNews.HighestGrade and var grade])
            return false;
        BattleNews.TellAssists(visitor, (ushort)count, (byte)grade);
        return true;
    }

    private bool PlayKills(Visitor visitor, int[] numbers)
    {
        if (numbers is not [>= 0 and <= BattleNews.LongestStreak and var streak])
            return false;
        _world.BattleNews.SetStreak(visitor, (ushort)streak);
        return true;
    }
}
