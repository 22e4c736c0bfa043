using System.Globalization;

namespace Velquor.View;

// Once for each machine: ten seconds of play show whether its graphics settings are too high.
public static partial class VelquorHardwareDetect
{
    private const string ValidatedKey = "velquor.validated";
    private const double WarmUp = 3, Measuring = 10;
    private const int UsualFrameRate = 60;

    // A frame that waits for its turn takes all of its time, and a little more or less. The graphics card needs room.
    private const double MostOfFrame = 1.15, MostOfGpu = 0.8;

    private static double s_Started;
    private static double s_Until = -1;
    private static double s_SumMs, s_SumGpu;
    private static int s_N, s_NGpu;

    /// <summary>A lower preset would suit the machine better; told with the reason.</summary>
    public static event Action<string, string>? Suggested;

    /// <summary>The last suggested preset, else empty.</summary>
    public static string Suggestion { get; private set; } = "";

    /// <summary>Starts measuring, unless this machine was measured before. Called when the player first stands in the world.</summary>
    public static void BeginValidation()
    {
        if (VelquorGraphics.G is not { } graphics || s_Until > 0)
            return;
        if (string.IsNullOrEmpty(graphics.deviceKey)) // settings of older versions have none
            graphics.deviceKey = DeviceKey();
        if (Prefs.Text(ValidatedKey) == graphics.deviceKey)
            return;
        s_SumMs = 0;
        s_SumGpu = 0;
        s_N = 0;
        s_NGpu = 0;
        s_Started = Clock.Real + WarmUp;
        s_Until = s_Started + Measuring;
        VelquorPerfStats.Acquire();
    }

    /// <summary>Measures the last frame; called once a frame, after all updates.</summary>
    public static void Tick()
    {
        if (s_Until >= 0)
            Tick(Clock.Real, VelquorPerfStats.LastFrameMs, VelquorPerfStats.GpuMs);
    }

    internal static void Tick(double now, double frameMs, double gpuMs)
    {
        if (now < s_Started)
            return;
        if (AppWindow.Focused && !VelquorBench.Busy) // else the client runs slower on purpose, or with other settings
        {
            s_N++;
            s_SumMs += frameMs;
            if (gpuMs > 0)
            {
                s_NGpu++;
                s_SumGpu += gpuMs;
            }
        }
        if (now < s_Until)
            return;
        s_Until = -1;
        VelquorPerfStats.Release();
        if (s_N == 0) // the player was elsewhere all the time: the next run measures
            return;
        Prefs.Set(ValidatedKey, VelquorGraphics.G!.deviceKey);
        Prefs.Save();
        Judge(s_SumMs / s_N, s_SumGpu / Math.Max(1, s_NGpu), 1000 / FrameRate());
    }

    private static void Judge(double frame, double gpu, double budget)
    {
        var graphics = VelquorGraphics.G!;
        if (frame <= budget * MostOfFrame && gpu <= budget * MostOfGpu)
        {
            EngineLog.Info(string.Create(CultureInfo.InvariantCulture,
                $"[Velquor] grafik doğrulama: {graphics.preset} uygun (kare {frame:0.0} ms, GPU {gpu:0.0} ms)"));
            return;
        }
        var preset = graphics.preset == VelquorGraphicsSettings.Custom ? graphics.detected : graphics.preset;
        if (VelquorGraphicsSettings.PresetIndex(preset) is var index && index < 1)
            return;
        Suggestion = VelquorGraphicsSettings.Presets[index - 1];
        var reason = Q7Lang.IsTurkish
            ? string.Create(CultureInfo.InvariantCulture, $"ortalama kare {frame:0.0} ms / GPU {gpu:0.0} ms, hedef {budget:0.0} ms")
            : string.Create(CultureInfo.InvariantCulture, $"a frame takes {frame:0.0} ms, the GPU {gpu:0.0} ms, for a goal of {budget:0.0} ms");
        EngineLog.Info($"[Velquor] grafik doğrulama: önerilen {Suggestion} ({reason})");
        Suggested?.Invoke(Suggestion, reason);
    }

    // The frames that the machine was asked for: no more than the limit, and no more than the screen shows when they wait for it.
    private static double FrameRate()
    {
        var limit = VelquorSettings.Current.frameLimit < 1 ? UsualFrameRate : VelquorSettings.Current.frameLimit;
        return Loop.VSync > 0 ? Math.Min(limit, AppWindow.RefreshRate) : limit;
    }

    [Reset(Lifetime.Host)]
    private static void ResetValidationStatics()
    {
        s_Started = s_SumMs = s_SumGpu = 0;
        s_Until = -1;
        s_N = s_NGpu = 0;
        Suggested = null;
        Suggestion = "";
    }
}
