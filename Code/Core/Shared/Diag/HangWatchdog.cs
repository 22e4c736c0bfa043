using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Velquor.Core;

/// <summary>Writes down where the main thread was when it stands still.</summary>
/// <remarks>
/// The main thread marks its progress and a background thread looks at the marks. Nothing is locked: a report is written
/// while no marks come, and one that comes in between may at worst show up in it.
/// </remarks>
public static class HangWatchdog
{
    private const int Marks = 40;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(6);

    private static readonly string?[] s_labels = new string?[Marks];
    private static readonly long[] s_times = new long[Marks];
    private static int s_next;
    private static long s_newest;
    private static bool s_reported;
    private static bool s_suspended;
    private static string? s_file;
    private static Thread? s_thread;

    /// <summary>The label of the newest mark, null before the first.</summary>
    public static string? LastMark { get; private set; }

    /// <summary>While true, silence is not reported: the application is paused.</summary>
    public static bool Suspended
    {
        get => Volatile.Read(ref s_suspended);
        set => Volatile.Write(ref s_suspended, value);
    }

    /// <summary>Records what the main thread does now, and allows a new report.</summary>
    public static void Mark(string label)
    {
        var now = Stopwatch.GetTimestamp();
        s_labels[s_next] = LastMark = label;
        s_times[s_next] = now;
        s_next = (s_next + 1) % Marks;
        Volatile.Write(ref s_newest, now);
        Volatile.Write(ref s_reported, false);
    }

    /// <summary>Begins to watch, with reports going to the end of a file.</summary>
    public static void Start(string file)
    {
        s_file = UserFiles.Native(file);
        Volatile.Write(ref s_newest, Stopwatch.GetTimestamp());
        if (s_thread != null)
            return;
        s_thread = new Thread(Watch) { Name = "Tessun hang watchdog", IsBackground = true };
        s_thread.Start();
    }

    /// <summary>Reports when the newest mark is too old at the given time.</summary>
    internal static void Check(long now)
    {
        var silence = Stopwatch.GetElapsedTime(Volatile.Read(ref s_newest), now);
        if (Suspended || silence < Patience || Volatile.Read(ref s_reported) || s_file is not { } file)
            return;
        Volatile.Write(ref s_reported, true);
        try
        {
            File.AppendAllText(file, Report(now, silence));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The report is all that is lost.
        }
    }

    private static void Watch()
    {
        while (true)
        {
            Thread.Sleep(500);
            Check(Stopwatch.GetTimestamp());
        }
    }

    private static string Report(long now, TimeSpan silence)
    {
        var numbers = CultureInfo.InvariantCulture;
        var text = new StringBuilder();
        text.Append(numbers, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} main thread silent for {silence.TotalSeconds:0.0} s; last marks (oldest first, seconds ago):\n");
        for (var i = 0; i < Marks; i++)
        {
            var at = (s_next + i) % Marks;
            if (s_labels[at] is { } label)
                text.Append(numbers, $"  {Stopwatch.GetElapsedTime(s_times[at], now).TotalSeconds:0.000}  {label}\n");
        }
        return text.Append("main thread native stack: (yalniz editorde)\n").ToString();
    }
}
