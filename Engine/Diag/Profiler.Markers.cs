using System.Diagnostics;

namespace Ombra;

public static partial class Profiler
{
    private static readonly Dictionary<string, int> Markers = new(StringComparer.Ordinal);
    private static readonly Stack<(int Marker, long Start)> Open = new(64);

    // Ticks by marker: of the running frame, and of the last one.
    private static long[] spent = new long[64], lastSpent = new long[64];

    /// <summary>Whether markers are timed.</summary>
    public static bool On { get; set; }

    /// <summary>The number of a marker, the same for the same name and never 0.</summary>
    public static int Marker(string name)
    {
        if (Markers.TryGetValue(name, out var marker))
            return marker;
        marker = Markers.Count + 1;
        Markers[name] = marker;
        if (marker >= spent.Length)
        {
            Array.Resize(ref spent, marker * 2);
            Array.Resize(ref lastSpent, marker * 2);
        }
        return marker;
    }

    /// <summary>Begins a sample. 0 is no marker and does nothing.</summary>
    public static void Begin(int marker)
    {
        if (On && marker > 0)
            Open.Push((marker, Stopwatch.GetTimestamp()));
    }

    /// <summary>Ends the sample begun last on this marker, and with it those begun inside that were never ended.</summary>
    public static void End(int marker)
    {
        if (!On || marker <= 0)
            return;
        var now = Stopwatch.GetTimestamp();
        var begun = false;
        foreach (var (open, _) in Open)
            begun |= open == marker;
        while (begun && Open.TryPop(out var sample))
        {
            if (sample.Marker < spent.Length)
                spent[sample.Marker] += now - sample.Start;
            if (sample.Marker == marker)
                return;
        }
    }

    private static long ReadMarker(string name) =>
        On && Markers.TryGetValue(name, out var marker) ? lastSpent[marker] * 1_000_000_000 / Stopwatch.Frequency : -1;

    private static void EndMarkers()
    {
        if (!On)
            return;
        (spent, lastSpent) = (lastSpent, spent);
        Array.Clear(spent);
        Open.Clear();
    }
}
