/*
 * Checks how single frames are judged, how a window of them changes the resolution, and which
 * texture budget goes with the memory.
 */
namespace Velquor.Tests.View;

public class DynamicResolutionTests : SettingsTest
{
    [Theory]
    [InlineData(true, 16, 1)]
    [InlineData(true, 14, 0)]
    [InlineData(true, 11, -1)]
    [InlineData(false, 20, 1)]
    [InlineData(false, 19, 0)]
    [InlineData(false, 17, -1)]
    public void At_60_frames_a_second_a_frame_is_slow_or_has_time_to_spare(bool card, float ms, int judged) =>
        Assert.Equal(judged, VelquorDynamicResolution.Classify(ms, 1000 / 60f, card));

    /// <summary>
    /// More than half the frames over the budget shrink the picture at once, so 6 of 10 do and 5 do
    /// not. Growing needs 9 of 10 with time to spare in two windows running; the count then starts
    /// again at 0.
    /// </summary>
    [Theory]
    [InlineData(10, 6, 0, 1, -1, 0)]
    [InlineData(10, 5, 0, 1, 0, 0)]
    [InlineData(10, 0, 9, 0, 0, 1)]
    [InlineData(10, 0, 9, 1, 1, 0)]
    [InlineData(10, 0, 8, 1, 0, 0)]
    [InlineData(0, 0, 0, 1, 0, 1)] // the processor held every frame up
    public void A_window_asks_for_another_size(int frames, int over, int under, int goodBefore, int step, int goodAfter)
    {
        Assert.Equal(step, VelquorDynamicResolution.Decide(frames, over, under, ref goodBefore, 2));
        Assert.Equal(goodAfter, goodBefore);
    }

    /// <summary>
    /// The limits belong to the lower budget: 4096 still gives 512, 4097 gives 768.
    /// </summary>
    [Theory]
    [InlineData(3072, 384)]
    [InlineData(4096, 512)]
    [InlineData(4097, 768)]
    [InlineData(16384, 1024)]
    public void The_texture_budget_follows_the_memory(int memory, int budget) => Assert.Equal(budget, VelquorTextureBudget.AutoBudgetMB(memory));
}
