/*
 * Carries out two typed words, one granting experience and one storing a seal code; arguments of
 * the wrong form return false and change nothing.
 */
namespace Velquor.Practice.Server;

internal sealed partial class TryingWords
{
    // No hunt in this realm earns what a jar holds.
    private bool Earn(Visitor visitor, int[] numbers)
    {
        // Takes exactly one number, above 0, which keeps the cast to ulong from wrapping.
        if (numbers is not [> 0 and var experience])
            return false;
        _world.Growth.Gain(visitor, (ulong)experience);
        return true;
    }

    private bool SetSealCode(Visitor visitor, string[] parts)
    {
        if (parts is not [{ Length: SealCodes.Length } code] || !code.All(char.IsAsciiDigit))
            return false;
        _world.SealCodes.Set(visitor, code);
        Chat.Tell(visitor, "Your seal code is set. / Mühür kodun belirlendi.");
        return true;
    }
}
