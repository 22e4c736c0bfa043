/*
 * Adds the word "+election", which takes the election of the writer's own nation one stage on
 * through Kingdoms.MoveOn, as the timer does.
 */
namespace Velquor.Practice.Server;

/// <summary>The word that takes an election on.</summary>
[JoinsWorld]
internal sealed class ElectionWord
{
    private readonly GameWorld _world;

    public ElectionWord(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(new TryingWord("+election",
            "(your nation's next step: nominations, the vote, the count) / (ulusunun sıradaki adımı: adaylık, oylama, sayım)", MoveOn) { IsEvent = true });
    }

    private bool MoveOn(Visitor visitor, int[] numbers)
    {
        // The word takes no numbers: with one behind it, the election stays as it is.
        if (numbers.Length > 0)
            return false;
        _world.Kingdoms.MoveOn(_world.Kingdoms.Of(visitor));
        return true;
    }
}
