/*
 * Adds two words to the world's TryingWords as it is built; both lead to Vanguards.Offer, one for
 * the player who typed it, the other for residents of the enemy nation.
 */
namespace Velquor.Practice.Server;

/// <summary>The words that ask for vanguards, on either side.</summary>
[JoinsWorld]
internal sealed class VanguardWords
{
    private readonly GameWorld _world;

    public VanguardWords(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(
            new("+vanguard", "(you are asked to be one) / (öncü olman istenir)", OfferVanguard) { IsEvent = true },
            new("+wanted", "(the enemy's residents become vanguards) / (düşman ulusun diyar sakinleri öncü olur)", WantEnemies) { IsEvent = true });
    }

    private bool OfferVanguard(Visitor visitor, int[] numbers)
    {
        // Neither word takes numbers: with any, it returns false and offers nothing.
        if (numbers.Length > 0)
            return false;
        _world.Vanguards.Offer(visitor);
        return true;
    }

    // Those of the enemy nation whom the server plays accept.
    private bool WantEnemies(Visitor visitor, int[] numbers)
    {
        if (numbers.Length > 0)
            return false;
        // ToList fixes who is asked before Offer raises its event and handlers run.
        foreach (var enemy in _world.Players.InWorld.Where(other => other.IsResident && other.Nation != visitor.Nation).ToList())
            _world.Vanguards.Offer(enemy);
        return true;
    }
}
