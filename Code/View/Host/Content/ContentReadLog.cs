using System.Diagnostics;
using System.Globalization;

namespace Velquor.View;

/// <summary>
/// Writes down everything that the game reads of its content: a line for each file and way of asking, when it is asked for the first time,
/// and at the end a summary with how often and how long. It stands between the game and the bound content source.
/// </summary>
public static partial class ContentReadLog
{
    /// <summary>The name of the source while there is none.</summary>
    public const string DefaultSourceName = "yok";

    private const string Switch = "-contentlog";
    private const string Env = "VELQUOR_CONTENT_LOG";

    private static string? s_Path;
    private static string s_SummaryPath = "";
    private static string s_Label = "";

    /// <summary>Tells where a file comes from, when the source itself cannot.</summary>
    public static Func<string, string?>? RootOf { get; set; }

    public static bool Active => s_Path != null;

    /// <summary>The log's file; null while there is no log.</summary>
    public static string? FilePath => s_Path;

    /// <summary>The bound source.</summary>
    public static string SourceName => ContentSource.Current?.Name ?? DefaultSourceName;

    /// <summary>The name that the start options give the log; null for no log.</summary>
    public static string? LabelFromEnvironment() =>
        CommandLine.After(Switch) ?? (Environment.GetEnvironmentVariable(Env) is { Length: > 0 } label ? label : null);

    /// <summary>Begins a log; false without a label, while another one is open, and when the file cannot be written.</summary>
    public static bool Install(string? label)
    {
        if (string.IsNullOrEmpty(label) || Active)
            return false;
        s_Label = Safe(label);
        var stem = Path.Combine(Files.Logs, "content_reads", string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyyMMdd_HHmmss}_{s_Label}"));
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(stem)!);
            File.WriteAllText(stem + ".tsv", Header + "\n");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warn("Velquor: içerik okuma günlüğü açılamadı " + e.Message);
            return false;
        }
        (s_Path, s_SummaryPath) = (stem + ".tsv", stem + "_ozet.tsv");
        Begin();
        Wrap();
        var start = $"player ombra={typeof(Loop).Assembly.GetName().Version!.ToString(3)} surum={Platform.Version} kaynak={SourceName} {Memory()}";
        lock (s_Lock)
            Write("basla", s_Label, "-", "", 0, 0, true, start);
        EngineLog.Info("Velquor içerik okuma günlüğü: " + s_Path);
        return true;
    }

    /// <summary>Ends the log with its summary, and leaves the game's reads as they were.</summary>
    public static void Shutdown()
    {
        if (!Active)
            return;
        lock (s_Lock)
        {
            Write("bitir", s_Label, "-", "", 0, 0, false, $"{Memory()} ham_ayristirma={CQ7Texture.s_RawParses}");
            try
            {
                File.WriteAllText(s_SummaryPath, string.Concat(Summary().Select(line => line + "\n")));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                EngineLog.Warn("Velquor: içerik okuma özeti yazılamadı " + e.Message);
            }
        }
        Unwrap();
        s_Path = null;
    }

    private static string Safe(string label) => string.Concat(label.Select(c => char.IsLetterOrDigit(c) || c == '-' ? c : '_'));

    private static string Memory() => string.Create(CultureInfo.InvariantCulture, $"mem={Environment.WorkingSet >> 20}MB gc={GC.GetTotalMemory(false) >> 20}MB");

    private static IEnumerable<string> Summary()
    {
        yield return "# etiket=" + s_Label;
        yield return string.Create(CultureInfo.InvariantCulture, $"# satir={s_Rows} anahtar={s_Keys.Count} gunluk_us={Microseconds(s_LogTicks)}");
        yield return string.Create(CultureInfo.InvariantCulture, $"# ham_ayristirma={CQ7Texture.s_RawParses} {Memory()}");
        if (ContentSource.Current is IContentSourceDiagnostics source)
            yield return $"# saglayici={SourceName} {Clean(source.Describe())}";
        yield return string.Create(CultureInfo.InvariantCulture,
            $"# tablo_paketi bulunan={TablePackage.Hits} yok={TablePackage.Misses} okunamadi={TablePackage.Failures} iskalanan={string.Join(',', TablePackage.MissNames)}");
        yield return "tür\tyol\tkaynak\tkez\tbayt\tµs";
        foreach (var ((kind, from, path), counter) in s_Keys)
            yield return string.Create(CultureInfo.InvariantCulture, $"{kind}\t{Clean(path)}\t{from}\t{counter.Count}\t{counter.Bytes}\t{Microseconds(counter.Ticks)}");
    }

    private static long Microseconds(long ticks) => (long)(ticks * 1e6 / Stopwatch.Frequency);

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => RootOf = null;
}
