/*
 * Turns the start options into the switches that steer loading, and words the one-line summary
 * that Exit stores in LastReport and logs when a phase ends. ReadOptions runs at the beginning of
 * Install and also hands the core a callback through which it can prefetch from packs. Summary
 * joins the heap figures that Enter and Collect measured with counters that the core keeps itself.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Velquor.View;

// The start options of loading, and the summary of a phase.
public sealed partial class VelquorLoadPhase
{
    private static bool s_GcOnEnd = true;

    /// <summary>Whether garbage is collected once something has loaded.</summary>
    public static bool Collects => s_GcOnEnd;

    /// <summary>The summary of the last phase.</summary>
    public static string LastReport { get; private set; } = "";

    private static string Preload => CGameProcMain.s_bPreloadAll25 ? "tam" : "tembel";

    /// <summary>Reads the start options that steer how the client loads.</summary>
    public static void ReadOptions() => ReadOptions(TessunGame.CommandArg);

    internal static void ReadOptions(Func<string, string?> option)
    {
        CGameProcMain.s_bPreloadAll25 = string.Equals(option("content-preload"), "full", StringComparison.OrdinalIgnoreCase);
        // An unreadable, zero or negative budget leaves the core's own value as it is.
        if (int.TryParse(option("init-budget-ms"), CultureInfo.InvariantCulture, out var budget) && budget > 0)
            CGameProcMain.s_iInitBudgetMs25 = budget;
        // Packs is looked up at each call, so the callback follows the content source of that
        // moment and does nothing while that is no pack source.
        CGameProcMain.HostPrefetchFiles25 = static (folder, names, first, count) => Packs?.Prefetch(folder, names, first, count);
        // Only exactly "0" switches collecting off; a missing option is null, which differs from
        // "0", and leaves it on.
        s_GcOnEnd = option("load-gc") != "0";
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture,
            $"Velquor yükleme: önyükleme {Preload}{(CGameProcMain.s_bPreloadAll25 ? " (başta hepsi)" : " (ilk istekte, kalıcı)")}, adım bütçesi {CGameProcMain.s_iInitBudgetMs25} ms, yük sonu toplama {(Collects ? "açık" : "kapalı")}"));
    }

    /// <summary>
    /// The figure after is taken in the first quiet frame, before Collect frees anything, so it
    /// shows what loading left behind. The heap size read below describes the latest collection
    /// instead.
    /// </summary>
    private static string Summary(string why, double seconds, long before, long after)
    {
        var text = new StringBuilder();
        var numbers = CultureInfo.InvariantCulture;
        text.Append(numbers, $"evre={why} sure={seconds:0.00} s yonetilen_MB basta={Mb(before)} sonda={Mb(after)}");
        text.Append(numbers, $" yigin_MB={Mb(GC.GetGCMemoryInfo().HeapSizeBytes)}");
        text.Append(numbers, $" tablo_ms={Ms(CQ7TableBaseImpl.s_LoadTicks25)} tablo={CQ7TableBaseImpl.s_LoadCount25}");
        if (CQ7TableBaseImpl.s_Slowest25.Length > 0)
            text.Append(numbers, $" en_yavas={CQ7TableBaseImpl.s_Slowest25}:{Ms(CQ7TableBaseImpl.s_SlowestTicks25)}ms");
        text.Append(" onyukleme=").Append(Preload);
        text.Append(numbers, $" tutulan doku/eklem/deri/ag/anim={CQ7Base.s_MngTex.PinnedCount25}/{CQ7Base.s_MngJoint.PinnedCount25}");
        text.Append(numbers, $"/{CQ7Base.s_MngSkins.PinnedCount25}/{CQ7Base.s_MngPMesh.PinnedCount25}/{CQ7Base.s_MngAniCtrl.PinnedCount25}");
        text.Append(numbers, $" yonetici doku/eklem/deri/ag={CQ7Base.s_MngTex.Count}/{CQ7Base.s_MngJoint.Count}");
        text.Append(numbers, $"/{CQ7Base.s_MngSkins.Count}/{CQ7Base.s_MngPMesh.Count}");
        text.Append(numbers, $" bolge_dokusu_ertelenen={CQ7SPart.s_iTexDeferred25} sonradan={CQ7SPart.s_iTexDeferredLoaded25}");
        if (Packs != null)
            text.Append(" | ").Append(Packs.Describe());
        return text.ToString();
    }

    /// <summary>
    /// Whole MiB, rounded down: 1,572,864 bytes give 1.
    /// </summary>
    private static long Mb(long bytes) => bytes / (1024 * 1024);

    /// <summary>
    /// Multiplies before it divides, since whole seconds would lose the rest: at 10,000,000 ticks a
    /// second, 25,000 ticks give 2 ms.
    /// </summary>
    private static long Ms(long ticks) => ticks * 1000 / Stopwatch.Frequency;

    [Reset(Lifetime.Host)]
    private static void ResetReportStatics()
    {
        CGameProcMain.HostPrefetchFiles25 = null;
        s_GcOnEnd = true;
        LastReport = "";
    }
}
