using System.Runtime.ExceptionServices;

namespace Ombra;

/// <summary>One piece of work that several threads share. The object is reused; <see cref="Run"/> tells its uses apart.</summary>
internal sealed class Job
{
    private IJobBody? body;
    private int count, unit, helpers;
    private long next;
    private Exception? fault;

    /// <summary>Counts up each time the object is handed back.</summary>
    internal int Run { get; private set; } = 1;

    /// <summary>Whether there is anything left to take. Read and changed under the lock of <see cref="Jobs"/>, as all below.</summary>
    internal bool Open => body is not null && Volatile.Read(ref next) < count;

    internal bool Free => body is null;

    internal bool Finished => helpers == 0 && !Open;

    internal void Fill(IJobBody work, int items, int step)
    {
        body = work;
        count = items;
        unit = step;
        next = 0;
    }

    internal void Enter() => helpers++;

    internal void Leave() => helpers--;

    /// <summary>Ends this use and returns what went wrong in it.</summary>
    internal ExceptionDispatchInfo? Reset()
    {
        var wrong = fault is null ? null : ExceptionDispatchInfo.Capture(fault);
        (body, fault) = (null, null);
        Run++;
        return wrong;
    }

    /// <summary>Works until nothing is left to take. The caller has entered.</summary>
    internal void Work()
    {
        var work = body!;
        try
        {
            while (true)
            {
                var from = Interlocked.Add(ref next, unit) - unit;
                if (from >= count)
                    return;
                work.Run((int)from, (int)Math.Min(from + unit, count));
            }
        }
        catch (Exception e)
        {
            Interlocked.CompareExchange(ref fault, e, null);
            Volatile.Write(ref next, count); // the rest is left
        }
    }
}
