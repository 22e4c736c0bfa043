using System.Diagnostics;

namespace Ombra;

/// <summary>The time of the frame. All but <see cref="Real"/> stand still from one frame's start to the next.</summary>
public static class Clock
{
    // Game time goes on by at most this much in a frame.
    private const float LongestDelta = 0.1f;

    private static readonly long Started = Stopwatch.GetTimestamp();
    private static float fixedStep;

    /// <summary>The number of the frame, from 1 on.</summary>
    public static int Frame { get; private set; }

    /// <summary>Seconds of game time since the last frame: scaled, and never more than a tenth unscaled.</summary>
    public static float Delta { get; private set; }

    /// <summary>Seconds since the last frame, neither scaled nor cut.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>Game time.</summary>
    public static double Now { get; private set; }

    /// <summary>Unscaled time at the start of this frame.</summary>
    public static double Unscaled { get; private set; }

    /// <summary>Seconds since the start of the process, live.</summary>
    public static double Real => Stopwatch.GetElapsedTime(Started).TotalSeconds;

    /// <summary><see cref="Real"/>, or <see cref="Unscaled"/> where frames count a fixed time and the machine's speed must not show.</summary>
    public static double Live => Fixed ? Unscaled : Real;

    /// <summary><see cref="Delta"/> without its jitter.</summary>
    public static float Smoothed { get; private set; }

    /// <summary>How fast game time goes; 0 stops it.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Frames count a fixed time, however long they take.</summary>
    internal static bool Fixed => fixedStep > 0;

    internal static void Start(float step)
    {
        fixedStep = step;
        Frame = 0;
        Delta = RealDelta = Smoothed = 0;
        Now = 0;
        Unscaled = step > 0 ? 0 : Real;
        Scale = 1;
    }

    internal static void Tick()
    {
        Frame++;
        var now = fixedStep > 0 ? Unscaled + fixedStep : Real;
        RealDelta = fixedStep > 0 ? fixedStep : (float)(now - Unscaled);
        Unscaled = now;
        Delta = MathF.Min(RealDelta, LongestDelta) * Scale;
        Now += Delta;
        Smoothed = Smoothed == 0 ? Delta : Smoothed + (Delta - Smoothed) * 0.2f;
    }
}
