using System.Globalization;

namespace Velquor.View;

/// <summary>How hot the device is, from 0 for normal to 3 for critical: as the start option "thermal" says, else as the system does.</summary>
public static class VelquorThermal
{
    public const double PollSeconds = 5;

    public const int Highest = 3;

    // The start option is read once: -1 when it says nothing, -2 before.
    private const int NotForced = -1, NotRead = -2;

    private static int s_forced = NotRead;
    private static double s_next;

    /// <summary>The level that counts now.</summary>
    public static int Level { get; private set; }

    /// <summary>Where the level comes from: "zorla" (forced), "ap" (the system) or nowhere.</summary>
    public static string Source { get; private set; } = "";

    /// <summary>Asks how hot it is, at once or when the last time is long enough ago. True when the level has changed.</summary>
    public static bool Poll(bool force)
    {
        var now = Clock.Live;
        if (!force && now < s_next)
            return false;
        s_next = now + PollSeconds;
        var old = Level;
        if (s_forced == NotRead)
            s_forced = ForcedFromCommandLine();
        if (s_forced != NotForced)
        {
            (Level, Source) = (s_forced, "zorla");
            return old != Level;
        }
        (Level, Source) = Platform.Thermal is >= 0 and var told ? (Math.Min(told, Highest), "ap") : (0, "");
        if (old != Level)
            EngineLog.Info($"[Velquor] termal düzey {old} → {Level} ({Source})");
        return old != Level;
    }

    /// <summary>The level of the start option, -1 without one.</summary>
    public static int ForcedFromCommandLine() =>
        int.TryParse(TessunGame.CommandArg("thermal"), CultureInfo.InvariantCulture, out var level) ? Math.Clamp(level, 0, Highest) : NotForced;

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        Level = 0;
        Source = "";
        s_forced = NotRead;
        s_next = 0;
    }
}
