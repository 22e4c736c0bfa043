namespace Ombra;

/// <summary>Markers and counters. While nobody looks, a marker costs one test.</summary>
public static class Profiler
{
    private static long writes;

    public static bool On { get; set; }

    public static FrameTimes Times => default;

    /// <summary>The number of a marker, the same for the same name.</summary>
    public static int Marker(string name) => 0;

    public static void Begin(int marker) { }

    public static void End(int marker) { }

    /// <summary>Starts a counter; reading an unknown one gives -1 all the same.</summary>
    public static void Start(string counter) { }

    public static void Stop(string counter) { }

    /// <summary>A counter of the last finished frame; -1 when there is none.</summary>
    public static long Read(string counter) => -1;

    /// <summary>A setter was given another value than it had.</summary>
    internal static void CountWrite() => writes++;

    internal static void EndFrame() => writes = 0;
}
