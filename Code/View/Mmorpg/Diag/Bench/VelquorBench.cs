using System.Globalization;

namespace Velquor.View;

/// <summary>Measures the running game by itself: frames at fixed places under several presets, a journey through two zones, and the opening of windows.</summary>
/// <remarks>
/// The start option "-bench" asks for it; the flow that plays without a person (<see cref="AutoFlow25"/>) starts it once it is in the game.
/// The character is moved by chat words that the server has to obey. One JSON report has all figures.
/// </remarks>
public static partial class VelquorBench
{
    private const float UsualSeconds = 30;

    private static readonly CultureInfo Inv = CultureInfo.InvariantCulture;

    private static readonly string[] s_scenarios = ["sn1", "sn2", "sn3", LongStay, "sn5"];

    private static string s_scen = "", s_presets = "", s_out = "";
    private static float s_seconds = UsualSeconds;
    private static int s_px = TownX, s_pz = TownZ;
    private static bool s_snap, s_quitAtEnd;
    private static Routine? s_run;

    /// <summary>Whether the command line asks for a run.</summary>
    public static bool Active { get; private set; }

    /// <summary>Whether a run goes on.</summary>
    public static bool Busy { get; private set; }

    /// <summary>The last report, empty while a run goes on.</summary>
    public static string LastJson { get; private set; } = "";

    /// <summary>The file of the last report, empty while a run goes on.</summary>
    public static string LastPath { get; private set; } = "";

    // A mistyped list makes an empty report, which must not pass for a measurement.
    private static bool MeasuresAnything => Array.Exists(s_scenarios, Wants);

    /// <summary>Reads the start options.</summary>
    public static void InitFromCommandLine()
    {
        if (DiagSwitches.Value("-bench") is not { Length: > 0 } scenarios)
            return;
        s_scen = scenarios.ToLowerInvariant();
        s_presets = DiagSwitches.Value("-benchPresets") ?? "";
        s_out = DiagSwitches.Value("-benchOut") ?? "";
        if (float.TryParse(DiagSwitches.Value("-benchSeconds"), NumberStyles.Float, Inv, out var seconds) && seconds > 0 && float.IsFinite(seconds))
            s_seconds = seconds;
        if (DiagSwitches.Value("-benchPoint")?.Split(',') is [var x, var z])
            (s_px, s_pz) = (Whole(x), Whole(z));
        s_snap = DiagSwitches.Has("-benchSnap");
        Active = s_quitAtEnd = true;
        EngineLog.Info(string.Create(Inv, $"VelquorBench: kip acik {s_scen} ({s_seconds} sn)")); // the mode is on

        static int Whole(string text) => int.TryParse(text, Inv, out var number) ? number : 0;
    }

    /// <summary>Starts the run that the command line asks for.</summary>
    public static void Start() => Begin(s_scen, s_presets, s_seconds);

    /// <summary>Starts a run and tells whether it did.</summary>
    /// <param name="scenarios">Names of scenarios, or "all" for all but the long stay "sn4".</param>
    /// <param name="presets">Graphics presets or the engine's quality levels, between semicolons or commas; empty for the three levels.</param>
    /// <param name="seconds">How long each place is measured.</param>
    public static string Begin(string? scenarios, string? presets, float seconds)
    {
        if (Busy)
            return "mesgul"; // busy
        if (VelquorPerfHost.Instance is not { } host)
            return "VelquorPerfHost yok"; // there is none
        s_scen = (scenarios ?? "").ToLowerInvariant();
        if (!MeasuresAnything)
            EngineLog.Warn($"VelquorBench: there is no scenario '{s_scen}'. Known are {string.Join(", ", s_scenarios)} and all.");
        s_presets = presets ?? "";
        s_seconds = seconds > 0 ? seconds : UsualSeconds;
        LastJson = LastPath = "";
        Busy = true;
        s_run = host.Run(Run());
        return "kiyas basladi " + s_scen; // the bench has begun
    }

    /// <summary>Ends a run whose character has left the game, or whose server is gone; called once a frame.</summary>
    public static void Tick()
    {
        if (Busy && (CGameProcedure.s_pProcActive is not CGameProcMain || CGameProcedure.s_pSocket?.IsConnected() != true))
            s_run?.Stop();
    }

    /// <summary>Ends a run because the program ends; false when there is none, or nobody waits for its verdict.</summary>
    internal static bool BreakOff()
    {
        if (!Busy)
            return false;
        s_run?.Stop();
        return Active;
    }

    private static bool Wants(string scenario) => s_scen.Contains(scenario, StringComparison.Ordinal) || scenario != LongStay && s_scen.Contains("all", StringComparison.Ordinal);

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_scen = s_presets = s_out = LastJson = LastPath = "";
        s_seconds = UsualSeconds;
        s_px = TownX;
        s_pz = TownZ;
        s_snap = s_quitAtEnd = Active = Busy = false;
        (s_run, s_SavedGraphics) = (null, null);
    }
}
