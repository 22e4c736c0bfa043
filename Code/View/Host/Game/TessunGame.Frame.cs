/*
 * Drives the game frame by frame and takes it down at the end. OnUpdate does the host's own
 * chores, then, while Running holds, lets RunFrame take input, poll the network, tick the core,
 * submit the drawing and place the camera. If that throws, the exception is logged and
 * EndFailedFrame makes up for the closing steps. Marks are written before the steps, so a hang can
 * be put down to the one marked last. Running also keeps EndGame and OnDestroy from both shutting
 * the core down.
 */
using System.Diagnostics;

namespace Velquor.View;

// A frame of the game. Whatever fails, the frame is brought to its end and the next one comes.
public sealed partial class TessunGame
{
    /// <summary>
    /// At 60 frames a second this is one look every five seconds.
    /// </summary>
    private const int TicketCheckFrames = 300;

    protected override void OnUpdate()
    {
        EquivalenceRecorder.Tick();
        FlushLogInTime();
        TellOfDamage();
        if (!Running)
            return;
        HangWatchdog.Mark("Update: start");
        // The test for a fetch that is already running keeps a second one from starting beside it.
        if (Clock.Frame % TicketCheckFrames == 0 && LaunchTicketClient.Required && LaunchTicketClient.NeedsRefresh && !LaunchTicketClient.Running)
            Run(LaunchTicketClient.Fetch());
        WatchProcedure();
        AutoFlow25.Tick();
        if (s_AutoEnter)
            PressEnter();
        try
        {
            RunFrame();
        }
        catch (Exception e)
        {
            LogExceptionLimited25(e);
            // Running is already false when the exception came out of the shutdown in EndGame; the
            // core is then no longer there to finish a frame for.
            if (Running)
                EndFailedFrame();
        }
    }

    private void RunFrame()
    {
        HangWatchdog.Mark("Update: UI scale");
        OmbraUIScale.Tick();
        OmbraOptionWindow.FollowWindow();
        HideSystemPointer();
        if (!InputHost.SuspendGame)
            ForwardInput();

        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var start = Stopwatch.GetTimestamp();
        HangWatchdog.Mark("Update: net");
        Net!.Poll();
        HangWatchdog.Mark("Update: client tick");
        var polled = Since(start);
        // False means that the game wants to end; the rest of the frame, with drawing, camera and
        // timing, is skipped.
        if (!CHaldrethMain.Tick())
        {
            EndGame();
            return;
        }
        var ticked = Since(start);
        Input.IsSpelling = CGameProcedure.IsCodeTyped;
        PoseBatch.Schedule();
        HangWatchdog.Mark("Update: submit");
        UiDraw.EndFrame();
        HangWatchdog.Mark("Update: ui chr cameras");
        OmbraUIChrCameras.EndFrame();
        var submitted = Since(start);
        HangWatchdog.Mark("Update: net 2");
        Net.Poll();
        HangWatchdog.Mark("Update: camera");
        SyncCamera();
        HangWatchdog.Mark("Update: done");
        // All times count from the same start, so differences give the parts: readings of 2, 9 and
        // 12 ms become 2, 7 and 3. The fourth value is the whole span.
        Perf.Add(polled, ticked - polled, submitted - ticked, Since(start), GC.GetAllocatedBytesForCurrentThread() - allocated);

        static double Since(long start) => Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    // What the game does not ask for by itself. The wheel counts for one notch a frame, however far it turned.
    private static void ForwardInput()
    {
        const float least = 0.01f;
        const int notch = 120;
        TouchInput.Tick();
        SoftKeyboard.Tick();
        TouchInput.FlushKeyMessages(CHaldrethMain.OnKeyDown);
        // While the settings are open, neither message keys nor the wheel reach the game; the
        // touch keys above have been passed on already.
        if (UiHost.SettingsOpen)
            return;
        ForwardMessageKeys();
        // Only the direction counts: both 0.3 and 3 become 120, and -0.3 becomes -120. Anything
        // within 0.01 of zero is taken as no turn.
        if (InputHost.ReadWheel() is var wheel && MathF.Abs(wheel) > least)
            CHaldrethMain.OnMouseWheel(wheel < 0 ? -notch : notch);
    }

    // Each on its own, so that one failure takes nothing from the others.
    private void EndFailedFrame()
    {
        Try(UiDraw.EndFrame);
        Try(OmbraUIChrCameras.EndFrame);
        Try(Net!.Poll);
        Try(SyncCamera);
    }

    private void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            LogExceptionLimited25(e);
        }
    }

    private static void InstallRenderMarks()
    {
        // Taking the marks out first keeps a second call from registering them twice.
        RemoveRenderMarks();
        Pipeline.FrameBegin.Add(MarkRenderBegin);
        Pipeline.FrameEnd.Add(MarkRenderEnd);
    }

    private static void RemoveRenderMarks()
    {
        Pipeline.FrameBegin.Remove(MarkRenderBegin);
        Pipeline.FrameEnd.Remove(MarkRenderEnd);
    }

    private static void MarkRenderBegin() => HangWatchdog.Mark("begin context render");

    private static void MarkRenderEnd() => HangWatchdog.Mark("end context render");

    private void EndGame()
    {
        // Cleared before Shutdown, so that OnDestroy does not shut the core down again, even if
        // this call throws.
        Running = false;
        Ombra.Loop.Quit(CHaldrethMain.Shutdown());
    }

    protected override void OnFocus(bool focused)
    {
        if (Running)
            CHaldrethMain.OnActivate(focused ? CHaldrethMain.WA_ACTIVE : CHaldrethMain.WA_INACTIVE);
        VelquorFrameRate.SetFocus(focused);
    }

    protected override void OnQuit() => CGameProcedure.s_bHostQuitting = true;

    protected override void OnDestroy()
    {
        HangWatchdog.Suspended = true;
        AppWindow.CloseAsked = null;
        World.SceneLoaded.Remove(OnSceneLoaded);
        RemoveRenderMarks();
        LeaveKeyboard();
        // True only when the game was not ended through EndGame, for instance when the component
        // is destroyed in the middle of play.
        if (Running)
            TryLast(() => CHaldrethMain.Shutdown());
        Running = false;
        TryLast(ContentReadLog.Shutdown);
        TryLast(PoseBatch.Shutdown);
        TryLast(CQ7Chr.ShutdownJoints25);
        if (Net != null)
            TryLast(Net.Dispose);
        TryLast(OmbraHostHooks.DestroyAllTextures);
        // Comes after the guarded steps, since TryLast writes their exceptions to the log.
        CloseLog();
        // An instance that has taken this one's place meanwhile is left alone.
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    /// <summary>
    /// Keeps one failing shutdown from stopping those after it, and logs each exception in full,
    /// without the limit that Try uses.
    /// </summary>
    private static void TryLast(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
    }
}
