namespace Ombra;

/// <summary>Keeps frames from being shorter than the limit asks.</summary>
internal static class FramePace
{
    /// <summary>No frame is shorter, whatever the limit: code that counts in whole milliseconds takes shorter ones for a stall.</summary>
    private const double Shortest = 0.002;

    // The system wakes a sleeper late by up to a millisecond; the rest is spun away.
    private const double SleepFrom = 0.002;

    // When the screen took the last picture, where only its rate is known.
    private static double shown;

    /// <summary>Waits until the frame, counted from its clock tick, was long enough.</summary>
    internal static void Wait()
    {
        if (Clock.Fixed)
            return;
        var end = Clock.Unscaled + (Loop.TargetRate > 0 ? Math.Max(Shortest, 1.0 / Loop.TargetRate) : Shortest);
        if (Loop.Draws && AppWindow.RateToKeep is > 0 and var rate)
            end = Math.Max(end, NextPicture(1.0 / rate));
        for (var left = end - Clock.Real; left > 0; left = end - Clock.Real)
        {
            if (left > SleepFrom)
                Thread.Sleep(1);
            else
                Thread.SpinWait(50);
        }
    }

    // A late frame does not move those after it.
    private static double NextPicture(double apart) => shown += Math.Max(1, Math.Floor((Clock.Real - shown) / apart)) * apart;
}
