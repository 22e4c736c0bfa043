namespace Velquor.Practice.Server;

/// <summary>The words for what is sealed: experience to fill a jar with, and the code.</summary>
[JoinsWorld]
internal sealed class SealWords
{
    private readonly GameWorld _world;

    public SealWords(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(
            new("+exp", "AMOUNT / MİKTAR", Earn),
            new("+sealcode", $"CODE ({SealCodes.Length} digits: your seal code from now on) / KOD ({SealCodes.Length} rakam: artık mühür kodun)", SetSealCode));
    }

    // No hunt in this realm earns what a jar holds.
    private bool Earn(Visitor visitor, int[] numbers)
    {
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
