namespace Velquor.Core;

/// <summary>The game's random numbers, for stars and weather.</summary>
public static class Q7SkyBridgeCrt
{
    private const int Steps = 10000;

    public static int rand() => GameRandom.Next();

    /// <summary>From 0 to just below 1.</summary>
    public static float Share() => rand() % Steps / (float)Steps;
}
