/*
 * Offers the word "+level" with exactly one number from 1 to 80, which goes to Growth.SetLevel;
 * anything else returns false and changes nothing.
 */
namespace Velquor.Practice.Server;

/// <summary>The word that raises and lowers a player's level.</summary>
[JoinsWorld]
internal sealed class LevelWord
{
    public LevelWord(GameWorld world) =>
        world.TryingWords.Add(new TryingWord("+level", $"1-{Growth.HighestLevel}", (visitor, numbers) =>
        {
            if (numbers is not [>= 1 and <= Growth.HighestLevel and var level])
                return false;
            world.Growth.SetLevel(visitor, level);
            return true;
        }));
}
