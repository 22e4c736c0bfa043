using System.Runtime.ExceptionServices;

namespace Ombra;

/// <summary>Spreads work over the processor's cores. Any thread may start and complete jobs; nothing is allocated for them.</summary>
public static class Jobs
{
    private static readonly object Gate = new();

    // Where workers sleep. A semaphore would have each turn in circles for a while before it sleeps, in every frame.
    private static readonly object Bed = new();

    private static readonly List<Job> All = [];
    private static int calls;
    private static bool started;

    /// <summary>Threads besides the one that waits.</summary>
    public static int Workers { get; } = Math.Max(1, Environment.ProcessorCount - 1);

    /// <summary>Starts working on <paramref name="count"/> items at once, <paramref name="unit"/> at a time.</summary>
    public static JobHandle Start(IJobBody body, int count, int unit)
    {
        if (count <= 0)
            return default;
        unit = Math.Clamp(unit, 1, count);
        JobHandle handle;
        lock (Gate)
        {
            if (!started)
                StartWorkers();
            var job = Take();
            job.Fill(body, count, unit);
            handle = new JobHandle(job);
        }
        Wake(Math.Min(Workers, (count + unit - 1) / unit));
        return handle;
    }

    internal static bool IsDone(Job job, int run)
    {
        lock (Gate)
            return job.Run != run || job.Finished;
    }

    internal static void Complete(Job job, int run)
    {
        lock (Gate)
        {
            if (job.Run != run)
                return;
            job.Enter();
        }
        job.Work();
        ExceptionDispatchInfo? wrong;
        lock (Gate)
        {
            job.Leave();
            while (job.Run == run && !job.Finished)
                Monitor.Wait(Gate);
            if (job.Run != run)
                return; // another thread waited too and was first
            wrong = job.Reset();
            Monitor.PulseAll(Gate);
        }
        wrong?.Throw();
    }

    // A finished job whose handle was dropped serves again.
    private static Job Take()
    {
        foreach (var job in All)
            if (job.Free)
                return job;
        foreach (var job in All)
            if (job.Finished)
            {
                if (job.Reset() is { } wrong)
                    Faults.Report(wrong.SourceException, null, "A job that nobody waited for");
                return job;
            }
        var made = new Job();
        All.Add(made);
        return made;
    }

    private static void StartWorkers()
    {
        started = true;
        for (var i = 0; i < Workers; i++)
            new Thread(Work) { IsBackground = true, Name = $"Job {i + 1}" }.Start();
    }

    private static void Wake(int workers)
    {
        lock (Bed)
        {
            calls += workers;
            for (var i = 0; i < workers; i++)
                Monitor.Pulse(Bed);
        }
    }

    private static void Sleep()
    {
        lock (Bed)
        {
            while (calls == 0)
                Monitor.Wait(Bed);
            calls--;
        }
    }

    private static void Work()
    {
        while (true)
        {
            Sleep();
            while (Next() is { } job)
            {
                job.Work();
                lock (Gate)
                {
                    job.Leave();
                    if (job.Finished)
                        Monitor.PulseAll(Gate);
                }
            }
        }
    }

    private static Job? Next()
    {
        lock (Gate)
        {
            foreach (var job in All)
                if (job.Open)
                {
                    job.Enter();
                    return job;
                }
        }
        return null;
    }
}
