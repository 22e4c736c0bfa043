namespace Ombra;

/// <summary>Spreads work over the processor's cores.</summary>
public static class Jobs
{
    /// <summary>Threads besides the main one.</summary>
    public static int Workers => 0;

    /// <summary>Starts working on <paramref name="count"/> items at once, <paramref name="unit"/> at a time.</summary>
    public static JobHandle Start(IJobBody body, int count, int unit)
    {
        body.Run(0, count);
        return default;
    }
}
