namespace Ombra;

/// <summary>Markers and counters. Everything here is cheap enough to stay in the code; main thread only.</summary>
public static partial class Profiler
{
    private static readonly string[] Names = [.. Enum.GetNames<Counter>().Select(static n => char.ToLowerInvariant(n[0]) + n[1..])];
    private static readonly long[] Running = new long[Names.Length];
    private static readonly long[] Last = new long[Names.Length];
    private static readonly int[] Users = new int[Names.Length];

    private static long allocatedBefore;

    /// <summary>Has a counter kept. Each start needs its <see cref="Stop"/>; an unknown name does nothing.</summary>
    public static void Start(string counter)
    {
        var i = Array.IndexOf(Names, counter);
        if (i >= 0 && Users[i]++ == 0)
            Last[i] = -1;
    }

    public static void Stop(string counter)
    {
        var i = Array.IndexOf(Names, counter);
        if (i >= 0 && Users[i] > 0)
            Users[i]--;
    }

    /// <summary>
    /// A started counter's value of the last finished frame, or the nanoseconds that a marker took in it; -1 when there is none.
    /// </summary>
    public static long Read(string counter)
    {
        var i = Array.IndexOf(Names, counter);
        if (i < 0)
            return ReadMarker(counter);
        return Users[i] > 0 ? Last[i] : -1;
    }

    /// <summary>What a started counter has reached in the frame that still runs; -1 when there is none.</summary>
    public static long ReadSoFar(string counter)
    {
        var i = Array.IndexOf(Names, counter);
        return i >= 0 && Users[i] > 0 ? Value((Counter)i) : -1;
    }

    internal static void Count(Counter counter, long by = 1) => Running[(int)counter] += by;

    /// <summary>Closes the counters and times of the frame.</summary>
    internal static void EndFrame()
    {
        for (var i = 0; i < Names.Length; i++)
        {
            if (Users[i] > 0)
                Last[i] = Value((Counter)i);
            Running[i] = 0;
        }
        allocatedBefore = GC.GetAllocatedBytesForCurrentThread();
        EndTimes();
        EndMarkers();
    }

    private static long Value(Counter counter) => counter switch
    {
        Counter.GcAlloc => GC.GetAllocatedBytesForCurrentThread() - allocatedBefore,
        Counter.GcUsed => GC.GetTotalMemory(false),
        Counter.SystemUsed => ProcessMemory.Resident(),
        _ => Running[(int)counter],
    };
}
