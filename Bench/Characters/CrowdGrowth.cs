namespace Velquor.Bench.Characters;

/// <summary>
/// Whether anything is done for each pair of characters, or searched for each. The smaller crowds are two, so that as many characters
/// pass through the processor's caches: one of 200 alone fits where one of 400 does not, and the ratio would tell the size of the cache.
/// </summary>
internal sealed class CrowdGrowth() : Measurement("characters: tick and render of a crowd of 400, times those of two of 200", limit: 1.1)
{
    // What a frame costs goes round: orders come in one of 60, and characters far away are posed in every few. A turn has all of it.
    private const int FramesOfATurn = 60;

    public override double Run()
    {
        PlayerCrowd.Install();
        using PlayerCrowd one = new(200), other = new(200), large = new(400);
        var ratio = TimesAsLongAtBest(40, () => Turn(large), () => Turn(one, other));
        Remark = $"400 take {ShortestOf(100, large.Frame) * 1000:0.00} ms, 200 alone {ShortestOf(100, one.Frame) * 1000:0.00}";
        PlayerCrowd.Remove();
        return ratio;
    }

    private static void Turn(params ReadOnlySpan<PlayerCrowd> crowds)
    {
        for (var frame = 0; frame < FramesOfATurn; frame++)
            PlayerCrowd.Frame(crowds);
    }
}
