/*
 * Turns each report of the hooks into a count and, the first time, into a line of the log. Rec
 * finds the counter for the kind, source and normalized path, adds to it, and calls Write only
 * when the counter is new; the summary later reads the totals. Begin resets this state for a new
 * log. The counters, the seen paths and the line buffer are shared between threads, so Rec works
 * on them under s_Lock, and whoever calls Write must hold it too.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Velquor.View;

// The lines of the log, and the account of what was read again and again. Any thread may read.
public static partial class ContentReadLog
{
    /// <summary>The first line: milliseconds, kind, path, source, root, bytes, microseconds, phase, whether it is the first of the path, and more.</summary>
    public const string Header = "ms\ttür\tyol\tkaynak\tkök\tbayt\tµs\tevre\tilk\tek";

    private static readonly Lock s_Lock = new();
    private static readonly Dictionary<(string Kind, string Source, string Path), Counter> s_Keys = [];
    /// <summary>
    /// Regardless of kind and source: when a path is checked and then read, both get a line, but
    /// only the check is marked as first.
    /// </summary>
    private static readonly HashSet<string> s_SeenPaths = new(StringComparer.Ordinal);
    private static readonly StringBuilder s_Line = new(256);
    private static readonly Stopwatch s_Clock = new();

    private static double s_StartMs;
    private static int s_MainThread;
    /// <summary>
    /// Time spent in Write itself, which the summary reports so that the log's own cost can be told
    /// apart.
    /// </summary>
    private static long s_LogTicks;
    private static long s_Rows;
    private static CGameProcedure? s_LastProc;
    private static string s_LastProcName = "-";

    private static void Begin()
    {
        s_Keys.Clear();
        s_SeenPaths.Clear();
        s_LastProc = null;
        s_LastProcName = "-";
        s_Rows = 0;
        s_LogTicks = 0;
        // The thread that installs the log is the one whose reports look for a change of phase.
        s_MainThread = Environment.CurrentManagedThreadId;
        s_StartMs = Clock.Real * 1000;
        s_Clock.Restart();
    }

    private static void Rec(string kind, string? path, string source, string? root, long bytes, long ticks, string extra)
    {
        if (!Active)
            return;
        var key = ContentSource.Normalize(path);
        lock (s_Lock)
        {
            // Done before the read is written, so that the line of a new phase stands above the
            // first read in it.
            if (Environment.CurrentManagedThreadId == s_MainThread)
                WatchPhase();
            var known = s_Keys.TryGetValue((kind, source, key), out var counter);
            if (!known)
                s_Keys[(kind, source, key)] = counter = new Counter();
            // Repeats end here: three reads of one file give one line and a count of 3.
            counter!.Add(bytes, ticks);
            if (!known)
                Write(kind, key, source, root, bytes, ticks, s_SeenPaths.Add(key), extra);
        }
    }

    private static void WatchPhase()
    {
        if (ReferenceEquals(CGameProcedure.s_pProcActive, s_LastProc))
            return;
        s_LastProc = CGameProcedure.s_pProcActive;
        s_LastProcName = s_LastProc?.GetType().Name ?? "-";
        Write("evre", s_LastProcName, "-", "", 0, 0, false, Memory());
    }

    private static void Write(string kind, string path, string source, string? root, long bytes, long ticks, bool first, string extra)
    {
        // Asked again because the phase line just before may have failed and closed the log.
        if (!Active)
            return;
        var start = Stopwatch.GetTimestamp();
        // The order of the columns must match Header.
        s_Line.Clear().Append(CultureInfo.InvariantCulture,
            $"{s_StartMs + s_Clock.Elapsed.TotalMilliseconds:0.0}\t{kind}\t{Clean(path)}\t{source}\t{Clean(root)}\t{bytes}\t{Microseconds(ticks)}\t{Clean($"{s_LastProcName}|{HangWatchdog.LastMark ?? "-"}")}\t{(first ? 1 : 0)}\t{Clean(extra)}\n");
        try
        {
            File.AppendAllText(s_Path!, s_Line.ToString()); // closed each time, so that a crash loses nothing
            s_Rows++;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warn("Velquor: içerik okuma günlüğü yazılamadı " + e.Message);
            // Ends the log after one failure. The wrappers stay in place and only pass calls
            // through, since Rec returns at once.
            s_Path = null;
        }
        s_LogTicks += Stopwatch.GetTimestamp() - start;
    }

    /// <summary>
    /// A tab or line break inside a value would shift the columns or split the row.
    /// </summary>
    private static string Clean(string? text) => (text ?? "").Replace('\t', ' ').Replace('\n', ' ').Replace('\r', ' ');

    /// <summary>What was read of one file in one way.</summary>
    private sealed class Counter
    {
        public long Count { get; private set; }
        public long Bytes { get; private set; }
        public long Ticks { get; private set; }

        public void Add(long bytes, long ticks)
        {
            Count++;
            Bytes += bytes;
            Ticks += ticks;
        }
    }
}
