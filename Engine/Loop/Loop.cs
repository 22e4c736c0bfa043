using System.Collections.Concurrent;

namespace Ombra;

/// <summary>Runs the frames. <see cref="Phases"/> says what happens in one, in which order.</summary>
public static partial class Loop
{
    private static readonly ConcurrentQueue<Action> Posted = new();

    private static readonly List<(LoopPhase Phase, LoopStep Step)> Road = [];

    private static bool running;
    private static int? quit;

    public static List<LoopPhase> Phases { get; } = MakePhases();

    /// <summary>Frames a second that are not exceeded; -1 = no limit. Holds besides <see cref="VSync"/>.</summary>
    public static int TargetRate { get; set; } = -1;

    /// <summary>1 waits for the screen, 0 does not.</summary>
    public static int VSync { get; set; } = 1;

    /// <summary>Draws only every so many frames.</summary>
    public static int RenderEvery { get; set; } = 1;

    /// <summary>Whether frames go on while the window has no focus.</summary>
    public static bool RunInBackground { get; set; } = true;

    internal static bool Headless { get; private set; }

    /// <summary>Whether the frame has been drawn and is being closed.</summary>
    internal static bool Ending { get; private set; }

    /// <summary>Starts the engine on this thread. A second call ends the run before it and starts afresh.</summary>
    public static void Init(LoopOptions options)
    {
        if (running) Shut();
        MainThread.Take();
        Headless = options.Headless;
        quit = null;
        Posted.Clear();
        Faults.Forget();
        Clock.Start(options is { Headless: true, FixedStep: 0 } ? 1 / 60f : options.FixedStep);
        foreach (var service in Services) service.Open(options);
        running = true;
    }

    /// <summary>Runs frames until somebody quits, ends the engine and returns the code given to <see cref="Quit"/>.</summary>
    public static int Run()
    {
        while (running) Frame();
        return quit ?? 0;
    }

    /// <summary>Runs this many frames, as headless programs and tests do.</summary>
    public static void Step(int frames = 1)
    {
        for (int i = 0; i < frames && running; i++) Frame();
    }

    /// <summary>Runs an action on the main thread, in this frame or the next. Any thread may call it.</summary>
    public static void Post(Action action) => Posted.Enqueue(action);

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit(int code = 0) => quit ??= code;

    /// <summary>Lays out, draws and shows what stands, without game code and without a new frame; at most 60 times a second.</summary>
    public static void RenderNow() { }

    /// <summary>Keeps the window alive during a long wait; what the player does meanwhile is delivered in the next frame.</summary>
    public static void PumpWindow() => AppWindow.Pump();

    /// <summary>Runs what was posted up to now.</summary>
    internal static void RunPosted()
    {
        for (int left = Posted.Count; left > 0 && Posted.TryDequeue(out var action); left--)
        {
            try
            {
                action();
            }
            catch (Exception e)
            {
                Faults.Report(e, action, "A posted action");
            }
        }
    }

    private static void Frame()
    {
        // Copied first, so that a step may change the phases.
        Road.Clear();
        foreach (var phase in Phases)
            foreach (var step in phase.Steps) Road.Add((phase, step));
        foreach (var (phase, step) in Road)
        {
            Ending = phase.Name == "End";
            try
            {
                step.Run();
            }
            catch (Exception e)
            {
                Faults.Report(e, null, $"Step \"{step.Name}\"");
            }
        }
        Ending = false;
        if (quit is not null) Shut();
    }

    // Everything still stands when the components hear of the end.
    private static void Shut()
    {
        running = false;
        World.Tell(Hooks.Quit);
        World.Clear();
        for (int i = Services.Length - 1; i >= 0; i--) Services[i].Close();
    }
}
