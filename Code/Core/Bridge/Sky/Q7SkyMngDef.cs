namespace Velquor.Core;

/// <summary>The game's clock, and the kinds of change in a sky's day.</summary>
public static class Q7SkyMngDef
{
    /// <summary>Game seconds in a real one, and the other way round.</summary>
    public const float TIME_REAL_PER_GAME = 10, TIME_GAME_PER_REAL = 0.1f;

    public const uint SecondsPerMinute = 60, SecondsPerHour = 3600, SecondsPerDay = 86400;
    public const int MAX_GAME_LIGHT = 3;

    public const int SDC_UNKNOWN = -1, SDC_SKYCOLOR = 0, SDC_FOGCOLOR = 1, SDC_STARCOUNT = 2, SDC_MOONPHASE = 3;

    /// <summary>A colour, and a size in thousandths.</summary>
    public const int SDC_SUNCOLOR = 4, SDC_GLOWCOLOR = 5, SDC_FLARECOLOR = 6;

    public const int SDC_CLOUD1COLOR = 7, SDC_CLOUD2COLOR = 8;

    /// <summary>The kinds of both layers.</summary>
    public const int SDC_CLOUDTEX = 9;

    /// <summary>A diffuse and an ambient colour.</summary>
    public const int SDC_LIGHT0COLOR = 10, SDC_LIGHT1COLOR = 11, SDC_LIGHT2COLOR = 12;

    public const int NUM_SKYDAYCHANGE = 13;

    public static uint CONVERT_SEC(int hours, int minutes, int seconds) => (uint)(hours * SecondsPerHour + minutes * SecondsPerMinute + seconds);
}
