using System.Diagnostics;
using System.Text;

namespace Velquor.Protocol;

/// <summary>The text encoding of buffers, and the clocks.</summary>
public static class Utilities
{
    /// <summary>One byte for each character, of the same code; "?" for every character above 255.</summary>
    public static readonly Encoding Enc = new ByteTextEncoding();

    /// <summary>Seconds added to <see cref="TimeGet"/>; the host lowers it to hide a stall from the game.</summary>
    public static double TimeOffset;

    /// <summary>Replaces the clock behind <see cref="RealTime"/>, which the game's time follows.</summary>
    public static Func<double>? HostRealTime;

    /// <summary>Replaces the clock behind <see cref="UnscaledTime"/>.</summary>
    public static Func<double>? HostUnscaledTime;

    /// <summary>Replaces the calendar behind <see cref="LocalTime"/>.</summary>
    public static Func<DateTime>? HostLocalTime;

    /// <summary>Replaces the clock behind <see cref="WorkTime"/>. One that stands still lets all work be done in one frame, on any machine.</summary>
    public static Func<double>? HostWorkTime;

    /// <summary>Replaces the count behind <see cref="FrameCount"/>.</summary>
    public static Func<int>? HostFrameCount;

    private static readonly long s_start = Stopwatch.GetTimestamp();
    private static double s_frameStart;
    private static int s_frames;

    /// <summary>The largest value that <see cref="TimeGet"/> has given.</summary>
    public static double TimeLast { get; private set; }

    /// <summary>Game time: seconds since the start plus <see cref="TimeOffset"/>. It never runs backwards.</summary>
    public static double TimeGet() => TimeLast = TimePeek();

    /// <summary>What <see cref="TimeGet"/> would give, without holding later calls to it.</summary>
    public static double TimePeek() => Math.Max(TimeLast, RealTime() + TimeOffset);

    /// <summary>Milliseconds since the start; wraps after 49 days.</summary>
    public static uint timeGetTime() => (uint)(long)(RealTime() * 1000);

    /// <summary>Seconds since the start that no stall shifts, running on within a frame.</summary>
    public static double RealTime() => HostRealTime?.Invoke() ?? Elapsed();

    /// <summary><see cref="RealTime"/> in whole milliseconds.</summary>
    public static long RealTimeMs() => (long)(RealTime() * 1000);

    /// <summary>Seconds since the start that no stall shifts, as they stood when the frame began.</summary>
    public static double UnscaledTime() => HostUnscaledTime?.Invoke() ?? s_frameStart;

    /// <summary>The player's date and time of day.</summary>
    public static DateTime LocalTime() => HostLocalTime?.Invoke() ?? DateTime.Now;

    /// <summary>Seconds by which a <see cref="FrameSlice"/> is measured.</summary>
    public static double WorkTime() => HostWorkTime?.Invoke() ?? Elapsed();

    /// <summary>The number of the current frame.</summary>
    public static int FrameCount() => HostFrameCount?.Invoke() ?? s_frames;

    /// <summary>Begins the next frame for the clocks that no host has replaced.</summary>
    public static void NextFrame()
    {
        s_frameStart = Elapsed();
        s_frames++;
    }

    private static double Elapsed() => Stopwatch.GetElapsedTime(s_start).TotalSeconds;

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        TimeOffset = s_frameStart = TimeLast = 0;
        HostRealTime = HostUnscaledTime = HostWorkTime = null;
        (HostFrameCount, HostLocalTime) = (null, null);
        s_frames = 0;
    }
}
