namespace Velquor.View;

/// <summary>
/// Draws the world smaller while the graphics card is too slow for the wanted frame rate, and larger again when it has time to
/// spare. Heat and idleness limit the size too.
/// </summary>
public static partial class VelquorDynamicResolution
{
    public const float MinScale = 0.6f, Step = 0.05f;

    /// <summary>Seconds of frames that are judged together.</summary>
    public const double Window = 2;

    private const float LeastIdleCap = 0.3f;

    // So many good windows in a row let the world grow. Whole frames tell less than the card's own time.
    private const int WindowsUpByCard = 2, WindowsUpByFrame = 5;

    private static double s_windowStart = -1;
    private static int s_frames, s_over, s_under, s_underWindows;

    /// <summary>The size that frame times allow.</summary>
    public static float Scale { get; private set; } = 1;

    /// <summary>The size that is allowed while nobody plays.</summary>
    public static float IdleCap { get; private set; } = 1;

    /// <summary>The size in effect, a factor of the player's own setting.</summary>
    public static float Multiplier { get; private set; } = 1;

    /// <summary>Whether frames are measured: the player wants it, and he is looking.</summary>
    public static bool Active { get; private set; }

    /// <summary>Judges the last frame, and the open window when that is over; called once a frame, after all updates.</summary>
    public static void Tick()
    {
        if (VelquorGraphics.G is not { autoResolution: true } || Suspended())
        {
            Rest();
            return;
        }
        Active = true;
        var now = Clock.Live;
        if (s_windowStart < 0)
            OpenWindow(now);
        Count();
        if (now - s_windowStart < Window)
            return;
        var steps = Decide(s_frames, s_over, s_under, ref s_underWindows, Metric == CardMetric ? WindowsUpByCard : WindowsUpByFrame);
        OpenWindow(now);
        Scale = Math.Min(Math.Clamp(Scale + steps * Step, MinScale, 1), ThermalCap(VelquorThermal.Level));
        Push();
    }

    /// <summary>The device has become hotter or cooler.</summary>
    public static void OnThermalChanged()
    {
        if (Active)
            Scale = Math.Min(Scale, ThermalCap(VelquorThermal.Level));
        Push();
    }

    /// <summary>Limits the size while nobody plays; 1 is no limit.</summary>
    public static void SetIdleCap(float cap)
    {
        IdleCap = Math.Clamp(cap, LeastIdleCap, 1);
        Push();
    }

    /// <summary>The size that all limits allow.</summary>
    public static float Effective()
    {
        var most = Math.Min(Scale, IdleCap);
        return Active ? Math.Min(most, ThermalCap(VelquorThermal.Level)) : most;
    }

    /// <summary>The largest size at a level of heat.</summary>
    public static float ThermalCap(int level) => level switch { < 1 => 1, 1 => 0.85f, 2 => 0.7f, _ => MinScale };

    /// <summary>What a window asks for: -1 for a smaller world, 1 for a larger one.</summary>
    internal static int Decide(int frames, int over, int under, ref int underWindows, int windowsUp)
    {
        if (frames <= 0)
            return 0;
        if (frames < 2 * over)
        {
            underWindows = 0;
            return -1;
        }
        if (under * 10 < frames * 9)
        {
            underWindows = 0;
            return 0;
        }
        if (++underWindows < windowsUp)
            return 0;
        underWindows = 0;
        return 1;
    }

    private static void Count()
    {
        var target = TargetFrameMs();
        if (Sample(target) is not (> 0 and var ms))
            return;
        s_frames++;
        var judged = Classify(ms, target, Metric == CardMetric);
        if (judged > 0)
            s_over++;
        else if (judged < 0)
            s_under++;
    }

    private static void OpenWindow(double now)
    {
        s_windowStart = now;
        s_frames = 0;
        s_over = 0;
        s_under = 0;
    }

    // Nothing is measured, so the size is the player's own again.
    private static void Rest()
    {
        Active = false;
        s_windowStart = -1;
        s_underWindows = 0;
        Scale = 1;
        Push();
    }

    private static void Push()
    {
        var size = Effective();
        if (size.Equals(Multiplier))
            return;
        Multiplier = size;
        VelquorGraphics.ApplyRenderScale();
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        Scale = 1;
        IdleCap = 1;
        Multiplier = 1;
        Active = false;
        Metric = "";
        s_windowStart = -1;
        s_frames = 0;
        s_over = 0;
        s_under = 0;
        s_underWindows = 0;
    }
}
