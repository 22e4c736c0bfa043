using System.Collections;
using System.Globalization;

namespace Velquor.View;

/// <summary>
/// Decides when the content of zones comes from the server: all of it before the game, or at first only what everybody needs. Then a zone
/// is fetched when somebody enters it, and the others one by one while he plays.
/// </summary>
public static partial class ZonePrefetch
{
    /// <summary>The start option that says when: "all" or "core".</summary>
    public const string ModeArg = "zoneprefetch";

    /// <summary>Attempts for a zone that somebody wants to enter.</summary>
    public const int MaxTries = 3;

    private const double RetrySec = 3;
    private const long MB = 1 << 20;

    /// <summary>The zones that everybody needs.</summary>
    public static readonly string[] CoreZones = ["pellisar", "dorvask_intro", "vantiel_intro"];

    private static readonly HashSet<string> s_Ready = new(StringComparer.OrdinalIgnoreCase);
    private static readonly HashSet<string> s_GaveUp = new(StringComparer.OrdinalIgnoreCase);
    private static bool? s_Deferred;
    private static Component? s_Host;
    private static string? s_Fg;

    /// <summary>Whether the game begins without most zones.</summary>
    public static bool Deferred => s_Deferred ??= TessunGame.CommandArg(ModeArg)?.Trim().ToLowerInvariant() switch
    {
        "all" => false,
        "core" => true,
        _ => MobileBoot.TouchPlatform,
    };

    /// <summary>How much of the zone that somebody enters has come, in per cent; -1 while none is fetched.</summary>
    public static int Percent { get; private set; } = -1;

    /// <summary>Lets the game wait for its zones, and begins to fetch the others.</summary>
    /// <param name="host">Runs the downloads.</param>
    public static void Install(Component host)
    {
        s_Host = host;
        CGameProcMain.HostZoneContentReady25 = Ready;
        CGameProcMain.HostZoneContentPercent25 = static () => Percent;
        if (s_BgStarted || !Deferred || !SignedCatalogProvider.RemoteRequested)
            return;
        s_BgStarted = true;
        host.Run(Background(IsPlaying, BackgroundDelay));
    }

    /// <summary>Whether a zone can be entered, by its file of the terrain. If not, its download begins; ask again in the next frame.</summary>
    public static bool Ready(string? terrainFn)
    {
        if (!Deferred || !SignedCatalogProvider.RemoteRequested || !s_Host)
            return true;
        var zone = TessunGame.ZoneSceneName(terrainFn);
        if (zone.Length == 0 || s_Ready.Contains(zone) || s_GaveUp.Remove(zone)) // whoever comes again tries again
            return true;
        if (s_Fg == null)
            s_Host.Run(Foreground(zone));
        return false;
    }

    /// <summary>Says that the zones that everybody needs are here.</summary>
    public static void MarkCoreReady() => s_Ready.UnionWith(CoreZones);

    /// <summary>Begins anew.</summary>
    [Reset(Lifetime.Host)]
    internal static void Reset()
    {
        s_Deferred = null;
        s_Host = null;
        s_Fg = null;
        s_BgStarted = false;
        Percent = -1;
        BackgroundState = "";
        BackgroundDone = 0;
        BackgroundTotal = 0;
        (CGameProcMain.HostZoneContentReady25, CGameProcMain.HostZoneContentPercent25) = (null, null);
        s_Ready.Clear();
        s_GaveUp.Clear();
    }

    private static IEnumerator Foreground(string zone)
    {
        (s_Fg, Percent) = (zone, 0);
        try
        {
            for (var attempt = 1; attempt <= MaxTries; attempt++)
            {
                var r = new Result();
                foreach (var wait in Download(zone, r, foreground: true))
                    yield return wait;
                if (r.Ok)
                {
                    s_Ready.Add(zone);
                    yield break;
                }
                EngineLog.Warn(string.Create(CultureInfo.InvariantCulture, $"[Velquor] bölge içeriği indirilemedi ({zone}, deneme {attempt}/{MaxTries}): {r.Error}"));
                if (r.Fatal)
                    break;
                for (var end = Clock.Live + RetrySec; Clock.Live < end;)
                    yield return null;
            }
            s_GaveUp.Add(zone);
            EngineLog.Error("[Velquor] bölge içeriği indirilemedi, yükleme sürüyor: " + zone);
        }
        finally
        {
            (s_Fg, Percent) = (null, -1);
        }
    }

    private static IEnumerable Download(string zone, Result r, bool foreground)
    {
        var keys = KeysOf(zone);
        var need = Assets.BytesMissing(keys);
        if (need == 0)
        {
            r.Ok = true;
            yield break;
        }
        if (!ContentUpdateScreen.HasDiskSpace(out var free, need))
        {
            r.Fatal = true;
            r.Error = string.Create(CultureInfo.InvariantCulture, $"diskte yer yok ({free / MB} MB boş, bölge {need / MB} MB)");
            yield break;
        }
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture,
            $"[Velquor] bölge içeriği indiriliyor{(foreground ? "" : " (arka plan)")}: {zone} {(double)need / MB:0.0} MB"));
        var download = Assets.Fetch(keys);
        while (!download.Finished)
        {
            if (foreground)
                Percent = Math.Clamp((int)(download.Fraction * 100), 0, 99);
            yield return null;
        }
        (r.Ok, r.Error) = (download.Ok, download.Error);
        if (foreground && r.Ok)
            Percent = 100;
    }

    /// <summary>How the download of a zone ended.</summary>
    private sealed class Result
    {
        public bool Ok;

        /// <summary>Another attempt would fail too.</summary>
        public bool Fatal;

        public string? Error;
    }
}
