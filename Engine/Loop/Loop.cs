using System.Collections.Concurrent;

namespace Ombra;

/// <summary>Runs the frames. <see cref="Phases"/> says what happens in one, in which order.</summary>
public static partial class Loop
{
    private static readonly ConcurrentQueue<Action> Posted = new();

    private static bool running;
    private static int? quit;

    /// <summary>Frames a second that are not exceeded; -1 = no limit. Holds besides <see cref="VSync"/>.</summary>
    public static int TargetRate { get; set; }

    /// <summary>1 waits for the screen, 0 does not.</summary>
    public static int VSync { get; set; }

    /// <summary>Draws only every so many frames.</summary>
    public static int RenderEvery { get; set; }

    /// <summary>Draws nothing as long as it is set, whatever <see cref="RenderEvery"/> says.</summary>
    public static bool HoldsDrawing { get; set; }

    /// <summary>False within a frame that is not drawn: what only serves a picture can be spared there.</summary>
    public static bool Draws { get; private set; } = true;

    /// <summary>Whether frames go on while the window has no focus.</summary>
    public static bool RunInBackground { get; set; }

    internal static bool Headless { get; private set; }

    /// <summary>Starts the engine on this thread. A second call ends the run before it and starts afresh.</summary>
    public static void Init(LoopOptions options)
    {
        if (Now is not null)
            throw new InvalidOperationException("The engine cannot start inside one of its frames.");
        if (running)
            Shut();
        MainThread.Take();
        Headless = options.Headless;
        TargetRate = -1;
        VSync = 1;
        RenderEvery = 1;
        HoldsDrawing = false;
        RunInBackground = true;
        quit = null;
        Posted.Clear();
        Faults.Forget();
        Clock.Start(options.FixedStep ?? (options.Headless ? 1 / 60f : 0));
        var open = 0;
        try
        {
            for (; open < Services.Length; open++)
                Services[open].Open(options);
        }
        catch
        {
            Close(open);
            throw;
        }
        running = true;
    }

    /// <summary>Runs frames until somebody quits, ends the engine and returns the code given to <see cref="Quit"/>.</summary>
    public static int Run()
    {
        while (running)
        {
            if (RunInBackground || AppWindow.Focused)
                Frame();
            else
                Rest();
        }
        return quit ?? 0;
    }

    /// <summary>Runs this many frames, as headless programs and tests do.</summary>
    public static void Step(int frames = 1)
    {
        for (var i = 0; i < frames && running; i++)
            Frame();
    }

    /// <summary>Runs an action on the main thread, in this frame or the next. Any thread may call it.</summary>
    public static void Post(Action action) => Posted.Enqueue(action);

    /// <summary>Ends the program after this frame. The first code counts, but an error outweighs 0, also while everything ends.</summary>
    public static void Quit(int code = 0) => quit = quit is null or 0 ? code : quit;

    /// <summary>Runs what was posted up to now.</summary>
    internal static void RunPosted()
    {
        for (var left = Posted.Count; left > 0 && Posted.TryDequeue(out var action); left--)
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

    // Without the focus and not wanted in the background: only the window goes on.
    private static void Rest()
    {
        AppWindow.Pump();
        AppWindow.Deliver();
        SystemEvents.Queue.Clear();
        if (quit is not null)
            Shut();
        else
            Thread.Sleep(20);
    }

    /// <summary>Has everything saved in the middle of a frame that does not go on. The graphics card is left alone: it may be at work.</summary>
    internal static void SaveAll()
    {
        Graphics.Gpu = new NullGpu();
        World.Tell(Hooks.Quit);
        World.Clear();
        Prefs.Close();
    }

    // Everything still stands when the components hear of the end.
    private static void Shut()
    {
        running = false;
        World.Tell(Hooks.Quit);
        World.Clear();
        Close(Services.Length);
    }

    private static void Close(int services)
    {
        while (--services >= 0)
        {
            try
            {
                Services[services].Close();
            }
            catch (Exception e)
            {
                Faults.Report(e, null, $"Closing {Services[services].Name}");
            }
        }
    }
}
