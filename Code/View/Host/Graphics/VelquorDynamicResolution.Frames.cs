namespace Velquor.View;

// What a frame took, and what it may take.
public static partial class VelquorDynamicResolution
{
    /// <summary>The shares of the wanted time above which the graphics card is too slow, and below which it has time to spare.</summary>
    public const float OverRatio = 0.92f, UnderRatio = 0.7f;

    // A frame that waits for its turn takes all of its time, and a little more or less.
    private const float FrameOverRatio = 1.15f, FrameUnderRatio = 1.03f;

    // A processor that is busier than this is what holds the frame up, and a smaller picture would not help it.
    private const float BusyRatio = 0.85f;

    private const double LeastGpuMs = 0.01, MostMs = 1000;
    private const float UsualRate = 60, LeastRate = 5;
    private const string CardMetric = "gpu", ProcessorMetric = "cpu", FrameMetric = "kare";

    /// <summary>What the last frame was judged by: "gpu", "cpu" (which tells nothing about the size) or "kare", the whole frame.</summary>
    public static string Metric { get; private set; } = "";

    /// <summary>Whether frame times tell nothing now: a measurement or a tour of the settings runs, or a desktop's window is not looked at and runs slower on purpose.</summary>
    public static bool Suspended() => VelquorBench.Busy || SettingsPanelTour.Running || !AppWindow.Focused && !VelquorGraphics.Mobile;

    /// <summary>The milliseconds that a frame may take.</summary>
    public static float TargetFrameMs()
    {
        float rate = VelquorFrameRate.Effective;
        if (rate < 1)
            rate = AppWindow.RefreshRate is > 1 and var shown ? MathF.Round(shown) : UsualRate;
        return 1000 / Math.Max(rate, LeastRate);
    }

    /// <summary>1 for a frame that took too long, -1 for one with time to spare.</summary>
    internal static int Classify(float ms, float target, bool gpu)
    {
        if (ms > target * (gpu ? OverRatio : FrameOverRatio))
            return 1;
        return (gpu ? ms < target * UnderRatio : ms <= target * FrameUnderRatio) ? -1 : 0;
    }

    // The milliseconds by which the last frame is judged; 0 when the processor held it up.
    private static float Sample(float target)
    {
        var times = Profiler.Times;
        var known = times is { Gpu: < MostMs, Cpu: < MostMs };
        if (known && times.Gpu > LeastGpuMs)
        {
            Metric = CardMetric;
            return (float)times.Gpu;
        }
        if (known && times.Cpu > target * BusyRatio)
        {
            Metric = ProcessorMetric;
            return 0;
        }
        Metric = FrameMetric;
        return Clock.RealDelta * 1000;
    }
}
