/*
 * Builds the benchmark's JSON by hand and writes it to disk. RunJson turns the samples of one run
 * into an object, while AddZone and AddWindow append theirs to shared builders as results come in.
 * WriteReport comes last: it puts the machine's data in front, joins the collected lists into one
 * text, keeps that in LastJson and saves it as UTF-8. Commas and braces are placed by hand, so a
 * new member must bring its own.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Velquor.View;

// The report: one JSON object without blanks, its members always in the same order.
public static partial class VelquorBench
{
    private const long Mb = 1024 * 1024;

    private static string RunJson(string scenario, string preset, float seconds, Acc acc)
    {
        // Sorts a copy, so that acc.Ms keeps the order in which the frames came.
        var sorted = CollectionsMarshal.AsSpan(acc.Ms).ToArray();
        Array.Sort(sorted);
        // The divisor is at least 1, so a run without frames gives 0 and not NaN, which JSON
        // cannot hold; the "frames" member still tells the true count. An average of 20 ms gives
        // 1000 / 20 = 50 fps.
        var (avg, frames) = (sorted.Length > 0 ? sorted.Average() : 0, Math.Max(1, sorted.Length));
        var text = new StringBuilder();
        text.Append(Inv, $$"""{"scenario":"{{scenario}}","preset":"{{preset}}","seconds":{{seconds:0}},"frames":{{sorted.Length}}""");
        text.Append(Inv, $$""","fps":{{(avg > 0 ? 1000 / avg : 0):0.0}},"avgMs":{{avg:0.00}},"p50Ms":{{P(0.5f):0.00}},"p95Ms":{{P(0.95f):0.00}}""");
        text.Append(Inv, $$""","p99Ms":{{P(0.99f):0.00}},"maxMs":{{P(1):0.0}},"cpuMs":{{acc.Cpu / frames:0.00}},"mainMs":{{acc.Main / frames:0.00}}""");
        text.Append(Inv, $$""","renderMs":{{acc.Render / frames:0.00}},"gpuMs":{{acc.Gpu / frames:0.00}},"draw":{{acc.Draw.Avg}},"setpass":{{acc.SetPass.Avg}}""");
        text.Append(Inv, $$""","tris":{{acc.Tris.Avg}},"shadowCasters":{{acc.Shadow.Avg}},"skinned":{{acc.Skinned.Avg}}""");
        // The two peaks are divided as whole numbers, so 1.5 MB is written as 1.
        text.Append(Inv, $$""","gcAllocKBPerFrame":{{acc.Gc / frames / 1024:0.00}},"gcHeapMB":{{acc.PeakGcHeap / Mb}},"sysMemMB":{{acc.PeakSys / Mb}}""");
        text.Append(",\"drawParts\":{").AppendJoin(',', acc.DrawParts.Select((part, kind) => $"\"{VelquorPerfStats.DrawPartNames[kind]}\":{part.Avg}"));
        text.Append("},\"blocks\":{").AppendJoin(',', acc.Blocks.Select((sum, slot) => string.Create(Inv, $"\"{ClientProf.Names[slot]}\":{sum / frames:0.000}")));
        // The first brace closes the blocks, the second the run.
        return text.Append("}}").ToString();

        float P(float share) => FrameTimeList.Percentile(sorted, share);
    }

    /// <summary>
    /// "ok" compares the zone at the moment of this call, so call it only once the change of zone
    /// is over.
    /// </summary>
    private static void AddZone(int from, int to, double seconds) => Separate(s_zones).Append(Inv,
        $$"""{"from":{{from}},"to":{{to}},"seconds":{{seconds:0.0}},"ok":{{Bool(Zone == to)}},"timeline":"{{VelquorPerfStats.LastZoneTimeline}}"}""");

    /// <summary>
    /// Both lists need at least one value, as Average and Max throw on an empty one.
    /// </summary>
    private static void AddWindow(string name, List<double> opening, List<double> frames) => Separate(s_windows).Append(Inv,
        $$"""{"name":"{{name}}","openMsAvg":{{opening.Average():0.000}},"openMsMax":{{opening.Max():0.000}},"nextFrameMsAvg":{{frames.Average():0.00}},"nextFrameMsMax":{{frames.Max():0.00}}}""");

    private static void WriteReport(int vsync, int rate)
    {
        var now = Utilities.LocalTime();
        var (gpu, cpu) = (Escape(Graphics.DeviceName), Escape(Platform.Processor));
        var text = new StringBuilder();
        text.Append(Inv, $$"""{"schema":1,"version":"{{Platform.Version}}","date":"{{now:s}}","editor":false,"devBuild":{{Bool(Platform.Development)}}""");
        text.Append(Inv, $$""","platform":"{{Platform.System}}","gpu":"{{gpu}}","gfxApi":"{{Graphics.ApiName}}","cpu":"{{cpu}}","cpuCores":{{Platform.Cores}}""");
        text.Append(Inv, $$""","ramMB":{{Platform.MemoryMb}},"resolution":"{{Graphics.Width}}x{{Graphics.Height}}","vSync":{{Loop.VSync}}""");
        text.Append(Inv, $$""","uncapped":true,"userVSync":{{vsync}},"userTargetFrameRate":{{rate}},"coldStart":""");
        VelquorPerfStats.ColdStartJson(text);
        text.Append(",\"runs\":[").Append(s_runs).Append("],\"zones\":[").Append(s_zones).Append("],\"census\":").Append(s_census);
        // Set before the file is written, so the report can still be read from memory when writing
        // fails; LastPath changes only on success.
        LastJson = text.Append(",\"windows\":[").Append(s_windows).Append("]}").ToString();

        var path = Path.GetFullPath(s_out.Length > 0 ? s_out : Path.Combine(Files.Logs, string.Create(Inv, $"bench_{Platform.Version}_{now:yyyyMMdd_HHmm}.json")));
        try
        {
            Files.Replace(path, Encoding.UTF8.GetBytes(LastJson));
            LastPath = path;
            EngineLog.Info("VelquorBench: TAMAM " + path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error("VelquorBench: yazilamadi " + e.Message); // could not be written
        }
    }

    /// <summary>
    /// Backslashes must go first, or the ones put before quotes would themselves be doubled.
    /// </summary>
    private static string Escape(string text) => text.Replace("\\", "\\\\").Replace("\"", "\\\"");

    /// <summary>
    /// C# would print True and False, which JSON does not accept.
    /// </summary>
    private static string Bool(bool value) => value ? "true" : "false";

    /// <summary>
    /// Returns the list itself, after adding a comma if it already has an entry, so the first entry
    /// gets none.
    /// </summary>
    private static StringBuilder Separate(StringBuilder list) => list.Length > 0 ? list.Append(',') : list;
}
