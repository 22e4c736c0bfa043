using System.Collections;
using System.Globalization;

namespace Velquor.View;

// The zones that nobody is waiting for.
public static partial class ZonePrefetch
{
    /// <summary>Seconds after the start in which nothing is fetched.</summary>
    public const float BackgroundDelay = 20;

    private static bool s_BgStarted;

    /// <summary>The zone on its way, or what it waits for.</summary>
    public static string BackgroundState { get; private set; } = "";

    /// <summary>Zones dealt with.</summary>
    public static int BackgroundDone { get; private set; }

    /// <summary>Zones to fetch.</summary>
    public static int BackgroundTotal { get; private set; }

    /// <summary>Whether the network is one on which a phone may use much data.</summary>
    public static bool BackgroundAllowed() => !MobileBoot.TouchPlatform || Platform.Network == NetworkKind.Local;

    private static bool IsPlaying() => TessunGame.Instance is { Running: true } && !VelquorFrameRate.StaticScreen && ContentUpdateScreen.ContentUsable;

    /// <param name="begun">Whether the game runs.</param>
    /// <param name="delay">Seconds that it then has for itself.</param>
    internal static IEnumerator Background(Func<bool> begun, double delay)
    {
        while (!begun())
            yield return null;
        for (var end = Clock.Live + delay; Clock.Live < end;)
            yield return null;

        string[] zones = [.. ZoneLabelKeys().Where(key => key.StartsWith(ScenePrefix, StringComparison.Ordinal)).Select(ZoneOfKey).OfType<string>().Distinct().Where(zone => !s_Ready.Contains(zone))];
        (BackgroundTotal, BackgroundDone) = (zones.Length, 0);
        foreach (var zone in zones)
        {
            while (s_Fg != null || !BackgroundAllowed())
            {
                BackgroundState = s_Fg != null ? "ön plan bekleniyor" : "Wi-Fi bekleniyor";
                yield return null;
            }
            if (!s_Ready.Contains(zone))
            {
                BackgroundState = zone;
                var r = new Result();
                foreach (var wait in Download(zone, r, foreground: false))
                    yield return wait;
                if (r.Ok)
                    s_Ready.Add(zone);
                else
                    EngineLog.Warn($"[Velquor] arka plan bölge indirmesi ({zone}): {r.Error}");
                if (r.Fatal)
                {
                    BackgroundState = "durdu: " + r.Error;
                    yield break;
                }
            }
            BackgroundDone++;
        }
        BackgroundState = "bitti";
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture, $"[Velquor] arka plan bölge indirmesi bitti ({BackgroundDone} bölge)"));
    }
}
