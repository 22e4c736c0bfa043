using System.Diagnostics;

namespace Ombra;

public static partial class Loop
{
    // The steps of the running frame. Copied at its start, so that a step may change the phases.
    private static readonly List<(LoopPhase Phase, LoopStep Step)> Road = [];

    private const string PumpStep = "pump";

    // The step of the road that runs; null between frames.
    private static int? at;

    /// <summary>Which phase runs; none between frames.</summary>
    internal static LoopPhase? Now { get; private set; }

    /// <summary>Whether the frame has been drawn and is being closed.</summary>
    internal static bool Ending => Now == End;

    private static void Frame()
    {
        if (Now is not null)
            throw new InvalidOperationException("A frame cannot run inside another one.");
        Road.Clear();
        foreach (var phase in Phases)
            foreach (var step in phase.Steps)
                Road.Add((phase, step));
        Draws = !HoldsDrawing && (RenderEvery <= 1 || (Clock.Frame + 1) % RenderEvery == 0);
        for (var i = 0; i < Road.Count; i++)
        {
            var (phase, step) = Road[i];
            if (phase == Drawing && !Draws)
                continue;
            Now = phase;
            at = i;
            RunStep(phase, step);
        }
        Now = null;
        at = null;
        Draws = true;
        if (quit is not null)
            Shut();
    }

    /// <summary>
    /// Runs a whole frame from within <see cref="AppWindow.Pump"/>, which Windows holds back for as long as the player moves the window. Does
    /// nothing when the window is pumped for another reason.
    /// </summary>
    internal static void FrameWithinPump()
    {
        if (!MainThread.Here || at is not { } pump || Road[pump].Step.Name != PumpStep)
            return;
        var draws = Draws;
        Draws = true;
        for (var i = pump + 1; i < Road.Count; i++)
        {
            Now = Road[i].Phase;
            at = i;
            RunStep(Road[i].Phase, Road[i].Step);
        }
        Now = Road[pump].Phase;
        at = pump;
        Draws = draws;
    }

    private static void RunStep(LoopPhase phase, LoopStep step)
    {
        // Who quits has often cleared away half of what there was to see. The last whole picture stays until the window goes.
        if (phase == Drawing && quit is not null)
            return;
        var start = Stopwatch.GetTimestamp();
        try
        {
            step.Run();
        }
        catch (Exception e)
        {
            Faults.Report(e, null, $"Step \"{step.Name}\" of \"{phase.Name}\"");
        }
        Profiler.AddTime(step.Time, Stopwatch.GetTimestamp() - start);
    }
}
