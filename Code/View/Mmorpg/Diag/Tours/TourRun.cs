using System.Collections;

namespace Velquor.View;

/// <summary>Runs the tour that the start option <see cref="Switch"/> names, and quits: with 0 when everything passed.</summary>
/// <remarks>It waits until the client is ready. Somebody else has to log in, be it a player or <see cref="AutoFlow25"/>.</remarks>
public sealed class TourRun : Component
{
    public const string Switch = "-tour";

    private const double LongestWait = 240;
    private const float SettlingSeconds = 3, SampleAt = 0.2f, ProbeSeconds = 8;
    private const int ProbeEffects = 6;

    private static readonly Tour[] s_tours =
    [
        new("input", false, InputTour.Begin, static () => InputTour.Running, static () => InputTour.Passed, static () => InputTour.Summary),
        new("settings", true, SettingsPanelTour.Begin, static () => SettingsPanelTour.Running, static () => SettingsPanelTour.Passed, static () => SettingsPanelTour.Summary),
        new("effects", true, static () => FxTour.Begin(0, true, SampleAt), static () => FxTour.Running, static () => FxTour.Passed, static () => FxTour.Summary),
        new("brightness", true, static () => BrightnessProbe.Begin(ProbeSeconds, ProbeEffects, ""), static () => BrightnessProbe.Running,
            static () => BrightnessProbe.Passed, static () => BrightnessProbe.Summary),
    ];

    /// <summary>Whether the command line asks for a tour.</summary>
    public static bool Active => DiagSwitches.Has(Switch);

    private static bool IsRunning => TessunGame.Instance is { Running: true } && CGameProcedure.s_pProcPrev != null;

    private static bool IsInGame => CGameProcedure.s_pProcMain is { IsPlayed: true } && !VelquorPerfStats.ZoneLoading;

    /// <summary>Starts to wait when the command line asks for a tour; called once the first scene stands.</summary>
    public static void Boot()
    {
        if (Active)
            new Entity("VelquorTourRun") { KeepAcrossScenes = true }.Add<TourRun>();
    }

    protected override void OnStart() => Run(Play(DiagSwitches.Value(Switch)));

    private static IEnumerator Play(string? name)
    {
        if (Array.Find(s_tours, tour => tour.Name == name) is not { } tour)
        {
            Quit($"there is no tour \"{name}\", only {string.Join(", ", s_tours.Select(static tour => tour.Name))}");
            yield break;
        }
        while (!(tour.NeedsGame ? IsInGame : IsRunning))
        {
            if (Clock.Unscaled > LongestWait)
            {
                Quit($"after {LongestWait} seconds {(tour.NeedsGame ? "nobody plays" : "the game has not started")}");
                yield break;
            }
            yield return null;
        }
        yield return Wait.Real(SettlingSeconds);
        if (COffline2622MainStory.Showing)
        {
            COffline2622MainStory.MobilGec25(); // a new character's prologue hides everything else
            yield return Wait.Real(SettlingSeconds);
        }
        COffline2622RookieTip.s_pInstance?.Close(); // it lies over the place where effects play
        var answer = tour.Begin();
        EngineLog.Info($"{Switch} {name}: {answer}");
        yield return Wait.Frames(2);
        while (tour.Runs())
            yield return null;
        Quit(tour.Passed() ? null : $"{name} has failed: {(tour.Summary() is { Length: > 0 } summary ? summary : answer)}");
    }

    // The game ends in order when it runs.
    private static void Quit(string? error)
    {
        if (error != null)
            EngineLog.Error($"{Switch}: {error}");
        var code = error == null ? 0 : 1;
        if (TessunGame.Instance is { Running: true })
            Win32.PostQuitMessage(code);
        else
            Loop.Quit(code);
    }

    private sealed record Tour(string Name, bool NeedsGame, Func<string> Begin, Func<bool> Runs, Func<bool> Passed, Func<string> Summary);
}
