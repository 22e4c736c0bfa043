namespace Velquor.Core;

/// <summary>The game's one row of random numbers, for all layers.</summary>
public static class GameRandom
{
    public static readonly CrtRandom Row = new();

    /// <summary>Replaces the time as what the row begins with.</summary>
    public static uint? HostSeed { get; set; }

    /// <summary>Begins the row anew, each time another one.</summary>
    public static void Begin() => Row.srand(HostSeed ?? (uint)DateTimeOffset.UtcNow.ToUnixTimeSeconds());

    /// <summary>The next number, 0 to 32767.</summary>
    public static int Next() => Row.rand();

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => HostSeed = null;
}
