using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Velquor.View;

/// <remarks>Two timelines stand beside the frames: the steps of a zone change, and the way from the start to the first playable frame.</remarks>
public static partial class VelquorPerfStats
{
    private static readonly Stopwatch s_zoneSw = new();
    private static readonly StringBuilder s_zoneSb = new(256);
    private static readonly List<(string Name, double Seconds)> s_cold = new(16);
    private static bool s_zoneFirstFramePending;
    private static bool s_coldInGame;

    /// <summary>Whether the player plays: the main procedure is active and the player's character is there.</summary>
    public static Func<bool>? HostInGame;

    /// <summary>Called once, when the player plays for the first time.</summary>
    public static Action? HostColdStartDone;

    /// <summary>The steps of the last finished zone change.</summary>
    public static string LastZoneTimeline { get; private set; } = "";

    /// <summary>Whether a zone change is being timed.</summary>
    public static bool ZoneLoading => s_zoneSw.IsRunning;

    /// <summary>Records a step of a zone change; "istek" begins it, and only there the zone counts.</summary>
    public static void ZoneMark(string step, int zone)
    {
        if (step == "istek")
        {
            s_zoneSw.Restart();
            s_zoneFirstFramePending = false;
            s_zoneSb.Clear().Append(CultureInfo.InvariantCulture, $"istek {zone} +0");
            return;
        }
        if (!ZoneLoading)
            return;
        s_zoneSb.Append(CultureInfo.InvariantCulture, $" | {step} +{Math.Round(s_zoneSw.Elapsed.TotalMilliseconds)}");
        if (step is "sahne yuklendi" or "sahne yok" or "ayni sahne")
            s_zoneFirstFramePending = true;
        if (step != "ilk kare")
            return;
        s_zoneFirstFramePending = false;
        s_zoneSw.Stop();
        LastZoneTimeline = s_zoneSb.ToString();
        EngineLog.Info($"VelquorZone: {LastZoneTimeline} ms");
    }

    /// <summary>Records a milestone of the cold start, each name once, until the player plays.</summary>
    public static void ColdMark(string name)
    {
        if (!s_coldInGame && !s_cold.Exists(milestone => milestone.Name == name))
            s_cold.Add((name, Clock.Real));
    }

    /// <summary>Closes the cold start when the player plays and no zone is loading.</summary>
    public static void CheckColdInGame()
    {
        if (s_coldInGame || ZoneLoading || HostInGame?.Invoke() != true)
            return;
        ColdMark("oyunda");
        s_coldInGame = true;
        HostColdStartDone?.Invoke();
        EngineLog.Info("VelquorColdStart: " + ColdStartReport());
    }

    /// <summary>The milestones in one line.</summary>
    public static string ColdStartReport() =>
        string.Join(" | ", s_cold.Select(mark => string.Create(CultureInfo.InvariantCulture, $"{mark.Name} {mark.Seconds:0.0} s")));

    /// <summary>Appends the milestones as a JSON object of seconds.</summary>
    public static void ColdStartJson(StringBuilder builder)
    {
        builder.Append('{');
        for (var i = 0; i < s_cold.Count; i++)
            builder.Append(CultureInfo.InvariantCulture, $"{(i > 0 ? "," : "")}\"{s_cold[i].Name}\":{s_cold[i].Seconds:0.00}");
        builder.Append('}');
    }

    private static void ResetTimelines()
    {
        s_zoneSw.Reset();
        s_cold.Clear();
        s_zoneFirstFramePending = s_coldInGame = false;
        LastZoneTimeline = "";
    }

    [Reset(Lifetime.Host)]
    private static void ResetTimelinesStatics()
    {
        HostInGame = null;
        HostColdStartDone = null;
    }
}
