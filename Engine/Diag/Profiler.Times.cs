using System.Diagnostics;

namespace Ombra;

public static partial class Profiler
{
    private static readonly long[] Ticks = new long[Enum.GetValues<StepTime>().Length];

    /// <summary>The last finished frame.</summary>
    public static FrameTimes Times { get; private set; }

    /// <summary>Milliseconds that the graphics card needed for the newest frame of which it is known.</summary>
    internal static double GpuMs { get; set; }

    internal static void AddTime(StepTime kind, long ticks) => Ticks[(int)kind] += ticks;

    private static void EndTimes()
    {
        double main = Ms(StepTime.Main), render = Ms(StepTime.Render);
        Times = new FrameTimes(main + render, main, render, GpuMs, Ms(StepTime.PresentWait));
        Array.Clear(Ticks);

        static double Ms(StepTime kind) => Ticks[(int)kind] * 1000.0 / Stopwatch.Frequency;
    }
}
