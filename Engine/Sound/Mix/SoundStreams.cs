/*
 * Runs one background thread that refills the rings of streamed sounds. Add queues a sound and
 * starts the thread if there is none; each pass takes in the queue, calls Fill on every open sound
 * and drops those that return false. Close ends the loop and joins the thread before it empties
 * the queue.
 */
using System.Collections.Concurrent;

namespace Ombra;

/// <summary>The thread that reads sound files while they play.</summary>
internal static class SoundStreams
{
    private const int Look = 100; // milliseconds until it looks by itself

    private static readonly ConcurrentQueue<StreamedSamples> Added = new();
    private static readonly AutoResetEvent Work = new(false);
    private static Thread? thread;
    private static volatile bool closing;

    internal static void Add(StreamedSamples samples)
    {
        Added.Enqueue(samples);
        if (thread is null)
        {
            closing = false;
            thread = new Thread(Run) { Name = "Sound files", IsBackground = true, Priority = ThreadPriority.AboveNormal };
            thread.Start();
        }
        Wake();
    }

    internal static void Wake() => Work.Set();

    internal static void Close()
    {
        closing = true;
        Wake();
        thread?.Join();
        thread = null;
        Added.Clear();
    }

    private static void Run()
    {
        var open = new List<StreamedSamples>();
        while (!closing)
        {
            while (Added.TryDequeue(out var samples))
                open.Add(samples);
            open.RemoveAll(static s => !s.Fill());
            // A Wake during the pass stays set, so this wait returns at once and no request is
            // lost.
            Work.WaitOne(open.Count > 0 ? Look : Timeout.Infinite);
        }
        foreach (var samples in open)
        {
            // Once closed, Fill reads nothing more and only gives back decoder and ring.
            samples.Close();
            samples.Fill();
        }
    }
}
