namespace Velquor.Practice.Server;

// The words that ask for vanguards, on either side.
internal sealed partial class TryingWords
{
    private bool OfferVanguard(Visitor visitor, int[] numbers)
    {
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
        foreach (var enemy in _world.Players.InWorld.Where(other => other.IsResident && other.Nation != visitor.Nation).ToList())
            _world.Vanguards.Offer(enemy);
        return true;
    }
}
