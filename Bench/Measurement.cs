using System.Diagnostics;

namespace Velquor.Bench;

/// <summary>
/// One measurement. Its figure is a ratio of two things measured in the same run, so that it means the same on every
/// machine, and it fails above its limit, if it has one.
/// </summary>
internal abstract class Measurement(string name, double? limit)
{
    public string Name { get; } = name;

    public double? Limit { get; } = limit;

    /// <summary>Whether it takes so many minutes that it runs only when it is asked for by name.</summary>
    public virtual bool IsLong => false;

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
            shortest = Math.Min(shortest, SecondsOf(body));
        return shortest;
    }

    /// <summary>The least processor time of several runs in seconds, of all threads together: a driver that draws in software has its own.</summary>
    protected static double LeastProcessorTime(int runs, Action body)
    {
        WarmUp(body);
        var least = double.MaxValue;
        for (var i = 0; i < runs; i++)
        {
            var before = Environment.CpuUsage.TotalTime;
            body();
            least = Math.Min(least, (Environment.CpuUsage.TotalTime - before).TotalSeconds);
        }
        return least;
    }

    /// <summary>
    /// How many times as long the one takes as the other. They take turns, so that both meet the same load of the machine, and the
    /// median leaves out what disturbed only one of them. What <paramref name="tidy"/> does after each turn of ours is not counted.
    /// </summary>
    /// <param name="collect">For turns that allocate much: neither pays for collecting what the other, or an earlier measurement, left.</param>
    protected static double TimesAsLong(int runs, Action ours, Action bare, Action tidy, bool collect = false)
    {
        WarmUp(() =>
        {
            ours();
            tidy();
        });
        WarmUp(bare);
        var ratios = new double[runs];
        for (var i = 0; i < runs; i++)
        {
            var seconds = Turn(ours);
            tidy();
            ratios[i] = seconds / Turn(bare);
        }
        Array.Sort(ratios);
        return ratios[runs / 2];

        double Turn(Action body)
        {
            if (collect)
                GC.Collect();
            return SecondsOf(body);
        }
    }

    /// <summary>
    /// How many times as long the shortest turn of the one takes as that of the other. They take turns, because the processor may change its pace, and
    /// who else keeps it or its caches busy only ever makes a turn longer. What <paramref name="tidy"/> does after each turn of ours is not counted.
    /// </summary>
    protected static double TimesAsLongAtBest(int runs, Action ours, Action bare, Action? tidy = null)
    {
        WarmUp(() =>
        {
            ours();
            tidy?.Invoke();
        });
        WarmUp(bare);
        double least = double.MaxValue, leastBare = double.MaxValue;
        for (var i = 0; i < runs; i++)
        {
            least = Math.Min(least, SecondsOf(ours));
            tidy?.Invoke();
            leastBare = Math.Min(leastBare, SecondsOf(bare));
        }
        return least / leastBare;
    }

    /// <summary>The seconds that a single run takes.</summary>
    protected static double SecondsOf(Action body)
    {
        var start = Stopwatch.GetTimestamp();
        body();
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    // The runtime compiles well what has been called often, a little later and on another thread. That has several steps, of 30 calls each.
    private static void WarmUp(Action body)
    {
        for (var i = 0; i < 4; i++)
        {
            var start = Stopwatch.GetTimestamp();
            for (var call = 0; call < 40 && Stopwatch.GetElapsedTime(start).TotalSeconds < 0.3; call++)
                body();
            Thread.Sleep(120);
        }
    }
}
