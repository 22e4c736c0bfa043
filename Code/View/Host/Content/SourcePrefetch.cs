using System.Collections;
using System.Globalization;
using System.Text;

namespace Velquor.View;

/// <summary>Fetches, before the game starts, all packages that it needs from its first minute on.</summary>
public static class SourcePrefetch
{
    /// <summary>The label of the game's data files.</summary>
    public const string Label = "src";

    /// <summary>The label of everything that belongs to zones.</summary>
    public const string ZoneLabel = "zone";

    private const double Gb = 1 << 30;
    private const double Mb = 1 << 20;

    /// <summary>The labels of what the start and the texts need.</summary>
    public static readonly string[] BootLabels = ["boot", "Locale", "Locale-en", "Locale-tr"];

    /// <summary>Whether everything is here; that lasts for the run.</summary>
    public static bool Done { get; private set; }

    public static bool Running { get; private set; }

    /// <summary>Whether the last attempt failed.</summary>
    public static bool Failed { get; private set; }

    /// <summary>Zones that could not be fetched; the game begins without them.</summary>
    public static int SkippedZoneEntries { get; private set; }

    /// <summary>Whether there is anything to fetch from.</summary>
    public static bool Required => SignedCatalogProvider.RemoteRequested;

    /// <summary>What should be here before the game starts.</summary>
    public static List<string> WantedLabels()
    {
        List<string> labels = [.. BootLabels];
        if (ContentSourceSelect.Selected == ContentSourceSelect.Pack)
            labels.Insert(0, Label);
        if (!ZonePrefetch.Deferred)
            labels.Add(ZoneLabel);
        return labels;
    }

    /// <summary>Whether the installed content has anything under a label or address.</summary>
    public static bool LabelKnown(string label = Label) => Assets.Locate(label).Count > 0;

    /// <summary>The download, with a step in each frame. It ends at once while another one is under way, and when all is done.</summary>
    public static IEnumerator Run()
    {
        if (Running || Done)
            yield break;
        (Running, Failed) = (true, false);
        try
        {
            foreach (var wait in Steps(ContentUpdateStatus.Current))
                yield return wait;
        }
        finally
        {
            Running = false;
        }
    }

    /// <summary>Begins anew.</summary>
    [Reset(Lifetime.Host)]
    internal static void Reset()
    {
        Done = false;
        Running = false;
        Failed = false;
        SkippedZoneEntries = 0;
    }

    private static IEnumerable Steps(ContentUpdateStatus st)
    {
        var labels = WantedLabels().FindAll(IsInCatalog);
        var keys = new List<string>(labels);
        var what = new StringBuilder().AppendJoin(" + ", labels);
        var core = ZonePrefetch.Deferred && LabelKnown(ZoneLabel);
        if (core)
        {
            keys.AddRange(ZonePrefetch.CoreKeys());
            what.Append(what.Length > 0 ? " + " : "").Append("çekirdek bölgeler (").AppendJoin(", ", ZonePrefetch.CoreZones).Append(')');
        }

        var size = Assets.BytesMissing(keys);
        if (size > 0)
        {
            if (!ContentUpdateScreen.HasDiskSpace(out var free, size))
            {
                Fail(st, string.Create(CultureInfo.InvariantCulture, $"Diskte yeterli yer yok ({free / Gb:0.0} GB boş; içerik {size / Gb:0.00} GB + pay gerekli)."));
                yield break;
            }
            st.Set(ContentUpdateState.Downloading, string.Create(CultureInfo.InvariantCulture, $"içerik paketleri ({what}) {size / Mb:0.0} MB"), ContentUpdateError.None);
            st.SetProgress(0, size);
            foreach (var wait in FetchAll(keys, labels, what, st))
                yield return wait;
            if (Failed)
                yield break;
            st.SetProgress(size, size);
        }
        if (core)
            ZonePrefetch.MarkCoreReady();
        Done = true;
        SignedCatalogProvider.KeepVersion();
        st.Set(ContentUpdateState.Ready, string.Create(CultureInfo.InvariantCulture, $"içerik paketleri hazır ({what}, {size / Mb:0.0} MB indirildi)"), ContentUpdateError.None);
    }

    private static bool IsInCatalog(string label)
    {
        if (LabelKnown(label))
            return true;
        EngineLog.Info($"Velquor: içerik — katalogda '{label}' etiketi yok, önindirmesi atlandı");
        return false;
    }

    // When all at once fails, zones are fetched one by one, which "what" then tells.
    private static IEnumerable FetchAll(List<string> keys, List<string> labels, StringBuilder what, ContentUpdateStatus st)
    {
        var download = Assets.Fetch(keys);
        foreach (var wait in Follow(download, st))
            yield return wait;
        if (download.Error is { } error && labels.Remove(ZoneLabel))
        {
            EngineLog.Warn($"Velquor: içerik — toplu önindirme düştü ({error}); bölge paketleri tek tek denenecek");
            download = Assets.Fetch(labels);
            foreach (var wait in Follow(download, st))
                yield return wait;
            if (download.Ok)
            {
                var zones = Assets.Locate(ZoneLabel);
                foreach (var wait in FetchZones(zones, st))
                    yield return wait;
                what.Append(CultureInfo.InvariantCulture, $" (bölgeler tek tek: {zones.Count - SkippedZoneEntries}/{zones.Count})");
            }
        }
        if (download.Error is not { } last)
            yield break;
        EngineLog.Warn("Velquor: içerik — " + last);
        Fail(st, "içerik paketleri indirilemedi: " + Reason(download.Fault));
    }

    private static IEnumerable Follow(Download download, ContentUpdateStatus st)
    {
        while (!download.Finished)
        {
            st.SetProgress(download.Done, download.Total);
            yield return null;
        }
    }

    // A zone that does not come keeps nobody from playing in the others. The next start tries it again.
    private static IEnumerable FetchZones(IReadOnlyList<Location> zones, ContentUpdateStatus st)
    {
        SkippedZoneEntries = 0;
        var total = Assets.BytesMissing([ZoneLabel]);
        foreach (var zone in zones)
        {
            var done = total - Assets.BytesMissing([ZoneLabel]);
            var download = Assets.Fetch([zone.Key]);
            while (!download.Finished)
            {
                st.SetProgress(done + download.Done, total);
                yield return null;
            }
            if (download.Error is not { } error)
                continue;
            SkippedZoneEntries++;
            EngineLog.Warn($"Velquor: içerik — bölge paketi inmedi, atlandı: {zone.Key} ({error})");
        }
    }

    private static string Reason(DownloadFault fault) => fault switch
    {
        DownloadFault.Damaged => "gelen paket bozuk. Yeniden deneyin.",
        DownloadFault.Disk => "diske yazılamadı. Yer açıp yeniden deneyin.",
        _ => "sunucuya ulaşılamadı. İnternet bağlantınızı denetleyip yeniden deneyin.",
    };

    private static void Fail(ContentUpdateStatus st, string message)
    {
        Failed = true;
        st.Set(ContentUpdateState.Failed, message, ContentUpdateError.Network);
    }
}
