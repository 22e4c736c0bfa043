namespace Velquor.View;

/// <summary>Closes the statistics of each frame, after everything else, and shows them to who wants to see them.</summary>
/// <remarks>The performance overlay has a mode for one line of frame times, and one for all figures.</remarks>
[Order(late: 100)]
public sealed partial class VelquorPerfHost : Component
{
    /// <summary>Has the overlay show from the start on; the stored graphics settings replace it once they apply.</summary>
    public const string Switch = "-perfhud";

    private const int Detailed = 2;

    private static VelquorPerfHost? s_inst;
    private static int s_mode;
    private static bool s_modeHeld;

    /// <summary>0 for no overlay, 1 for its line of frame times, 2 for everything. Only the last one needs the engine's counters.</summary>
    public static int OverlayMode
    {
        get => s_mode;
        set
        {
            var mode = Math.Clamp(value, 0, Detailed);
            if (mode == s_mode)
                return;
            s_mode = mode;
            if (s_modeHeld != (mode == Detailed))
            {
                s_modeHeld = !s_modeHeld;
                if (s_modeHeld)
                    VelquorPerfStats.Acquire();
                else
                    VelquorPerfStats.Release();
            }
            s_inst?.ShowOrHide();
        }
    }

    /// <summary>The component of the running client.</summary>
    internal static VelquorPerfHost? Instance => s_inst;

    protected override void OnCreate()
    {
        s_inst = this;
        if (DiagSwitches.Number(Switch) is { } mode)
            OverlayMode = mode;
        VelquorBench.InitFromCommandLine();
    }

    protected override void OnUpdate() => VelquorBench.Tick();

    protected override void OnLateUpdate()
    {
        VelquorPerfStats.EndFrame();
        VelquorHardwareDetect.Tick();
        VelquorTelemetry.Tick();
        VelquorShaderWarmup.Tick();
        if (s_mode > 0)
            RefreshOverlay();
    }

    // Who waits for the verdict of a flow or a bench must not take an end halfway for success.
    protected override void OnQuit()
    {
        if (AutoFlow25.IsUnderWay || VelquorBench.BreakOff())
            Loop.Quit(1);
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(s_inst, this))
            s_inst = null;
        if (_canvasGo)
            _canvasGo.Destroy();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_inst = null;
        s_mode = 0;
        s_modeHeld = false;
    }
}
