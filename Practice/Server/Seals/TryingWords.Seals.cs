namespace Velquor.Practice.Server;

internal sealed partial class TryingWords
{
    // No hunt in this realm earns what a jar holds.
    private bool Earn(Visitor visitor, int[] numbers)
    {
        if (numbers is not [> 0 and var experience])
            return false;
        _world.Growth.Gain(visitor, (ulong)experience);
        return true;
    }
}
