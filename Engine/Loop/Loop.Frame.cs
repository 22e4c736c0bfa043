using System.Diagnostics;

namespace Ombra;

public static partial class Loop
{
    private const double ShortestRender = 1 / 60.0;

    // The steps of the running frame. Copied at its start, so that a step may change the phases.
    private static readonly List<(LoopPhase Phase, LoopStep Step)> Road = [];

    private const string PumpStep = "pump";

    // The step of the road that runs; null between frames.
    private static int? at;

    private static double lastRender;

    /// <summary>Which phase runs; none between frames.</summary>
    internal static LoopPhase? Now { get; private set; }

    /// <summary>Whether the frame has been drawn and is being closed.</summary>
    internal static bool Ending => Now == End;

    /// <summary>Whether <see cref="RenderNow"/> draws. What was drawn for this frame only then stays for the frame itself.</summary>
    internal static bool OutOfTurn { get; private set; }

    /// <summary>
    /// Lays out, draws and shows what stands, without game code, input or a new frame number.
    /// At most 60 times a second: a call that comes sooner returns at once, as does one made while the frame is being drawn.
    /// </summary>
    public static void RenderNow()
    {
        MainThread.Check();
        if (!running || OutOfTurn || Now == Layout || Now == Drawing || Clock.Real - lastRender < ShortestRender)
            return;
        var phase = Now;
        OutOfTurn = true;
        AppWindow.Pump();
        RunSteps(Layout);
        RunSteps(Drawing);
        OutOfTurn = false;
        Now = phase;
        lastRender = Clock.Real;
    }

    private static void Frame()
    {
        if (Now is not null)
            throw new InvalidOperationException("A frame cannot run inside another one; RenderNow shows what stands.");
        Road.Clear();
        foreach (var phase in Phases)
            foreach (var step in phase.Steps)
                Road.Add((phase, step));
        var draws = RenderEvery <= 1 || (Clock.Frame + 1) % RenderEvery == 0;
        for (var i = 0; i < Road.Count; i++)
        {
            var (phase, step) = Road[i];
            if (phase == Drawing && !draws)
                continue;
            Now = phase;
            at = i;
            RunStep(phase, step);
        }
        Now = null;
        at = null;
        if (quit is not null)
            Shut();
    }

    /// <summary>
    /// Runs a whole frame from within <see cref="AppWindow.Pump"/>, which Windows holds back for as long as the player moves the window. Does
    /// nothing when the window is pumped for another reason.
    /// </summary>
    internal static void FrameWithinPump()
    {
        if (!MainThread.Here || OutOfTurn || at is not { } pump || Road[pump].Step.Name != PumpStep)
            return;
        for (var i = pump + 1; i < Road.Count; i++)
        {
            Now = Road[i].Phase;
            at = i;
            RunStep(Road[i].Phase, Road[i].Step);
        }
        Now = Road[pump].Phase;
        at = pump;
    }

    private static void RunSteps(LoopPhase phase)
    {
        Now = phase;
        for (var i = 0; i < phase.Steps.Count; i++)
            RunStep(phase, phase.Steps[i]);
    }

    private static void RunStep(LoopPhase phase, LoopStep step)
    {
        var start = Stopwatch.GetTimestamp();
        try
        {
            step.Run();
        }
        catch (Exception e)
        {
            Faults.Report(e, null, $"Step \"{step.Name}\" of \"{phase.Name}\"");
        }
        if (!OutOfTurn)
            Profiler.AddTime(step.Time, Stopwatch.GetTimestamp() - start);
    }
}
