using System.Collections.Concurrent;
using System.Diagnostics;

namespace Ombra;

/// <summary>The road of loads: decoded by workers, the most urgent first, then finished by the main thread a slice in each frame.</summary>
internal static class AssetQueue
{
    private static readonly PriorityQueue<AssetLoad, (int, long)> Waiting = new();
    private static readonly List<AssetLoad> Arrived = [], Finished = [];
    private static long count;
    private static int decoding;

    /// <summary>Loads that a thread has decoded.</summary>
    internal static readonly ConcurrentQueue<AssetLoad> Decoded = new();

    /// <summary>Loads that have all they need.</summary>
    internal static readonly Queue<AssetLoad> Ready = new();

    /// <summary>Whether a frame finishes only as many loads as its slice has room for; if not, each ends with its frame.</summary>
    internal static bool InSlices { get; set; } = true;

    /// <summary>Has a worker decode the load, or the end of the frame, which would only wait for the workers.</summary>
    internal static void Add(AssetLoad load, int priority)
    {
        lock (Waiting)
            Waiting.Enqueue(load, load.Turn = (-priority, count++));
        if (InSlices)
            ThreadPool.UnsafeQueueUserWorkItem(static _ => DecodeNext(), null);
    }

    /// <summary>Finishes loads until the slice of the frame is used up, at least one, or else all there are; then tells those who wait.</summary>
    internal static void Finish()
    {
        if (InSlices)
        {
            FinishSlice();
            return;
        }
        do
        {
            while (DecodeNext())
            { }
            SpinWait.SpinUntil(static () => Volatile.Read(ref decoding) == 0);
            FinishSlice();
        }
        while (Ready.Count > 0 || !Decoded.IsEmpty || HasWaiting());
    }

    private static void FinishSlice()
    {
        while (Decoded.TryDequeue(out var load))
            Arrived.Add(load);
        if (!InSlices) // which thread was faster must not show
            Arrived.Sort(static (a, b) => a.Turn.CompareTo(b.Turn));
        foreach (var load in Arrived)
            load.Arrived();
        Arrived.Clear();
        if (Ready.Count == 0)
            return;
        long start = Stopwatch.GetTimestamp(), bytes = 0;
        while (!InSlices || bytes < Assets.UploadMb * 1048576L && Stopwatch.GetElapsedTime(start).TotalMilliseconds < Assets.UploadMs || Finished.Count == 0)
        {
            if (!Ready.TryDequeue(out var load))
                break;
            load.Finish();
            Finished.Add(load);
            bytes += (load.Result as EngineObject)?.MemoryBytes ?? 0;
        }
        for (var i = 0; i < Finished.Count; i++)
            Finished[i].Tell();
        Finished.Clear();
    }

    internal static void Clear()
    {
        lock (Waiting)
            Waiting.Clear();
        while (Decoded.TryDequeue(out var load))
            load.Arrived(); // a dropped one gives its bytes back
        Ready.Clear();
        Finished.Clear();
    }

    private static bool HasWaiting()
    {
        lock (Waiting)
            return Waiting.Count > 0;
    }

    private static bool DecodeNext()
    {
        AssetLoad? load;
        lock (Waiting)
        {
            if (!Waiting.TryDequeue(out load, out _))
                return false;
            Interlocked.Increment(ref decoding);
        }
        load.Decode();
        Interlocked.Decrement(ref decoding);
        return true;
    }
}
