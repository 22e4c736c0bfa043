namespace Ombra;

/// <summary>Keeps frames from being shorter than the limit asks.</summary>
internal static class FramePace
{
    /// <summary>No frame is shorter, whatever the limit: code that counts in whole milliseconds takes shorter ones for a stall.</summary>
    private const double Shortest = 0.002;

    // The system wakes a sleeper late by up to a millisecond; the rest is spun away.
    private const double SleepFrom = 0.002;

    /// <summary>Waits until the frame, counted from its clock tick, was long enough.</summary>
    internal static void Wait()
    {
        if (Clock.Fixed)
            return;
        var end = Clock.Unscaled + (Loop.TargetRate > 0 ? Math.Max(Shortest, 1.0 / Loop.TargetRate) : Shortest);
        for (var left = end - Clock.Real; left > 0; left = end - Clock.Real)
        {
            if (left > SleepFrom)
                Thread.Sleep(1);
            else
                Thread.SpinWait(50);
        }
    }
}
