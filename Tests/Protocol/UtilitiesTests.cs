/*
 * Checks the static clocks of Utilities: game time never runs backwards, and frame time stands
 * still between two calls of NextFrame.
 */
namespace Velquor.Tests.Protocol;

public sealed class UtilitiesTests
{
    [Fact]
    public void Hiding_a_stall_never_turns_game_time_back()
    {
        var first = Utilities.TimeGet();
        // If first was 100, the shifted clock now says about 95, and the last time given out is
        // held instead.
        Utilities.TimeOffset -= 5;
        Assert.Equal(first, Utilities.TimePeek());
        Assert.Equal((first, first), (Utilities.TimeGet(), Utilities.TimeLast));
        Assert.True(Utilities.RealTime() > first);
        Utilities.TimeOffset += 10;
        // The shifts add up to +5. Peeking shows the new time but does not store it, so TimeLast
        // stays.
        Assert.True(Utilities.TimePeek() > first + 4);
        Assert.Equal(first, Utilities.TimeLast);
    }

    [Fact]
    public void A_frame_has_one_time_and_one_number()
    {
        var frame = Utilities.FrameCount();
        Utilities.NextFrame();
        var time = Utilities.UnscaledTime();
        Thread.Sleep(2);
        Assert.Equal((time, frame + 1), (Utilities.UnscaledTime(), Utilities.FrameCount()));
        Assert.True(Utilities.RealTime() > time);
        Utilities.HostRealTime = () => 77;
        Assert.Equal(77, Utilities.RealTime());
    }
}
