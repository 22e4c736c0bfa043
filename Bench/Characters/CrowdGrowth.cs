namespace Velquor.Bench.Characters;

internal sealed class CrowdGrowth() : Measurement("characters: tick and render of a crowd of 400, times those of 200", limit: 2.2)
{
    // What a frame costs goes round: orders come in one of 60, and characters far away are posed in every few. A turn has all of it.
    private const int FramesOfATurn = 60;

    public override double Run()
    {
        PlayerCrowd.Install();
        using PlayerCrowd small = new(200), large = new(400);
        var ratio = TimesAsLongAtBest(40, () => Turn(large), () => Turn(small));
        Remark = $"200 take {ShortestOf(100, small.Frame) * 1000:0.00} ms";
        PlayerCrowd.Remove();
        return ratio;
    }

    private static void Turn(PlayerCrowd crowd)
    {
        for (var frame = 0; frame < FramesOfATurn; frame++)
            crowd.Frame();
    }
}
