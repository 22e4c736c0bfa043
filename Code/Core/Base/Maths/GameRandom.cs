namespace Velquor.Core;

/// <summary>The game's one row of random numbers, for all layers.</summary>
public static class GameRandom
{
    public static readonly CrtRandom Row = new();

    /// <summary>The next number, 0 to 32767.</summary>
    public static int Next() => Row.rand();
}
