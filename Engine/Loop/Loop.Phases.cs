/*
 * Lays down what a frame does and which services surround the run. Frame flattens Phases into one
 * list and runs it in order, so input is applied before the updates, and late updates come before
 * layout and drawing. FrameWithinPump finds the pump by its step name and runs all that follows
 * it. Init opens Services from first to last; if one throws, those opened before it are closed
 * backwards.
 */
namespace Ombra;

public static partial class Loop
{
    /// <summary>
    /// Has to stand above Phases, as do the next two: static initializers run in textual order, and
    /// the list would otherwise take in null.
    /// </summary>
    private static readonly LoopPhase Layout = new("Layout",
        new LoopStep("gui", GuiCanvas.UpdateAll));

    /// <summary>
    /// Frame and RunStep compare with this very object to leave out both steps, in undrawn frames
    /// or once a quit is pending.
    /// </summary>
    private static readonly LoopPhase Drawing = new("Draw",
        new LoopStep("cameras and gui", Pipeline.DrawFrame) { Time = StepTime.Render },
        new LoopStep("present", Graphics.Present) { Time = StepTime.PresentWait });

    /// <summary>
    /// Runs in undrawn frames too. The pace comes last because it fills up the time since the clock
    /// tick.
    /// </summary>
    private static readonly LoopPhase End = new("End",
        new LoopStep("waits", static () => Routine.ResumeAll(true)),
        new LoopStep("captures", Capture.Finish),
        new LoopStep("draws of this frame", Draw.Clear),
        new LoopStep("sound", Sound.EndFrame),
        new LoopStep("counters", Profiler.EndFrame),
        new LoopStep("pace", FramePace.Wait) { Time = StepTime.Idle });

    /// <summary>The road of a frame. Each step is a method of the folder that does the work.</summary>
    public static List<LoopPhase> Phases { get; } =
    [
        new("Window",
            new LoopStep(PumpStep, AppWindow.Pump),
            new LoopStep("deliver", AppWindow.Deliver),
            new LoopStep("sizes", GuiPass.Measure)),
        new("Clock",
            new LoopStep("tick", Clock.Tick)),
        new("Input",
            new LoopStep("devices", Input.Apply)),
        new("Assets",
            new LoopStep("posted", RunPosted),
            new LoopStep("loads", Assets.FinishLoads)),
        new("Pointers",
            new LoopStep("gestures", GuiEvents.DeliverAll)),
        new("Update",
            new LoopStep("components", FrameLists.RunUpdates)),
        new("Routines",
            new LoopStep("resume", static () => Routine.ResumeAll(false)),
            new LoopStep("late starters", FrameLists.RunFresh)),
        new("Late",
            new LoopStep("components", FrameLists.RunLates)),
        Layout,
        Drawing,
        End,
    ];

    /// <summary>What starts with the engine, in this order; it ends in the reverse one.</summary>
    private static readonly EngineService[] Services =
    [
        new("preferences", static _ => { }, Prefs.Close),
        new("window", AppWindow.Open, AppWindow.Close),
        new("graphics", Graphics.Open, Graphics.Close),
        new("input", Input.Open, Input.Close),
        new("sound", Sound.Open, Sound.Close),
        new("assets", Assets.Open, Assets.Close),
    ];
}
