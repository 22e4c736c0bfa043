using static System.FormattableString;

namespace Velquor.Core;

/// <summary>How the windows of the events keep and write their times. An end is a moment of the client's clock.</summary>
internal static class EventClock
{
    public static float EndIn(int seconds) => CQ7Base.TimeGet() + Math.Max(0, seconds);

    /// <summary>The whole seconds until an end.</summary>
    public static int LeftUntil(float end) => (int)Math.Max(0, end - CQ7Base.TimeGet());

    public static string Minutes(int seconds, string separator = ":") => Invariant($"{seconds / 60:00}{separator}{seconds % 60:00}");

    /// <summary>Minutes without a leading zero.</summary>
    public static string ShortMinutes(long seconds) => Invariant($"{seconds / 60}:{seconds % 60:00}");
}
