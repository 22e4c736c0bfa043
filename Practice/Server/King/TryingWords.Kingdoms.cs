namespace Velquor.Practice.Server;

// The word that takes an election on.
internal sealed partial class TryingWords
{
    private bool HoldElection(Visitor visitor, int[] numbers)
    {
        if (numbers.Length > 0)
            return false;
        _world.Kingdoms.MoveOn(_world.Kingdoms.Of(visitor));
        return true;
    }
}
