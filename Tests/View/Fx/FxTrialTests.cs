/*
 * Checks how a long list is thinned to an even sample and when a frame counts as too bright.
 */
namespace Velquor.Tests.View;

public class FxTrialTests
{
    [Fact]
    public void A_few_effects_are_taken_from_the_whole_list()
    {
        List<int> all = [.. Enumerable.Range(0, 95)];
        // Pick i stands at i * 95 / 10, rounded down: 3 gives 28 and 9 gives 85. Asking for more
        // than there is returns the whole list.
        Assert.Equal([0, 9, 19, 28, 38, 47, 57, 66, 76, 85], FxTrials.Spread(all, 10));
        Assert.Equal(all, FxTrials.Spread(all, 200));
    }

    // The usual picture has a mean of 100 and one nearly white pixel in a hundred.
    [Theory]
    [InlineData(100, 0.06f, true)]
    [InlineData(100, 0.045f, false)]
    [InlineData(160, 0.02f, false)]
    [InlineData(160, 0.035f, true)]
    [InlineData(40, 0.035f, true)]
    [InlineData(195, 0.01f, true)]
    public void A_frame_is_too_bright_by_its_white_its_mean_or_a_jump(float mean, float white, bool over)
    {
        var probe = new BrightnessProbe();
        // The first frame is what the second is measured against: at a steady mean of 100 a white
        // share of 0.045 passes, but after a jump to 160 or 40 a share of 0.035 is already too
        // much.
        Assert.False(probe.Over(new(1, 100, 0.01f, 255, 0)));
        Assert.Equal(over, probe.Over(new(2, mean, white, 255, 0)));
        StaticState.End(Lifetime.Host);
    }
}
