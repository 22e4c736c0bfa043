namespace Velquor.Bench.Characters;

internal sealed class CrowdGrowth() : Measurement("characters: tick and render of a crowd of 400, times those of 200", limit: 2.2)
{
    public override double Run()
    {
        PlayerCrowd.Install();
        using PlayerCrowd small = new(200), large = new(400);
        var ratio = TimesAsLong(300, large.Frame, small.Frame, static () => { });
        Remark = $"200 take {ShortestOf(100, small.Frame) * 1000:0.00} ms";
        PlayerCrowd.Remove();
        return ratio;
    }
}
