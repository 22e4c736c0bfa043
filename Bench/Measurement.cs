using System.Diagnostics;

namespace Velquor.Bench;

/// <summary>
/// One measurement. Its figure is a ratio of two things measured in the same run, so that it means the same on every
/// machine, and it fails above its limit.
/// </summary>
internal abstract class Measurement(string name, double limit)
{
    public string Name { get; } = name;

    public double Limit { get; } = limit;

    /// <summary>What the last run also found, for whoever reads the list; machines differ in it.</summary>
    public string Remark { get; protected set; } = "";

    /// <summary>Measures anew and gives the figure.</summary>
    public abstract double Run();

    /// <summary>Managed bytes that each of many calls allocates, once everything is set up and compiled.</summary>
    protected static double AllocatedBy(Action body, int calls = 10_000)
    {
        WarmUp(body);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < calls; i++)
            body();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)calls;
    }

    /// <summary>The shortest of several runs in seconds: what disturbs a run only ever makes it longer.</summary>
    protected static double ShortestOf(int runs, Action body)
    {
        WarmUp(body);
        var shortest = double.MaxValue;
        for (var i = 0; i < runs; i++)
        {
            var start = Stopwatch.GetTimestamp();
            body();
            shortest = Math.Min(shortest, Stopwatch.GetElapsedTime(start).TotalSeconds);
        }
        return shortest;
    }

    // The runtime compiles well what has been called often, a little later and on another thread.
    private static void WarmUp(Action body)
    {
        for (var i = 0; i < 4; i++)
        {
            var start = Stopwatch.GetTimestamp();
            for (var call = 0; call < 40 && Stopwatch.GetElapsedTime(start).TotalSeconds < 0.1; call++)
                body();
            Thread.Sleep(120);
        }
    }
}
