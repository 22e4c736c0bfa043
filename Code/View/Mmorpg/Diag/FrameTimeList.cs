namespace Velquor.View;

/// <summary>What the statistics, the sampler and the bench say about a list of times.</summary>
internal static class FrameTimeList
{
    /// <summary>The element below which a share of an ascending list lies; 0 for an empty one.</summary>
    public static float Percentile(ReadOnlySpan<float> ascending, float share) =>
        ascending.IsEmpty ? 0 : ascending[Math.Clamp((int)((ascending.Length - 1) * share), 0, ascending.Length - 1)];
}
