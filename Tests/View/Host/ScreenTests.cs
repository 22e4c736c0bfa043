/*
 * Checks the arithmetic between the window and the game's virtual screen. ComputeViewSize chooses
 * how large the virtual screen is, ViewportPixels where it lies in the window, and ScreenToClient
 * and ClientToScreen convert points between the two. The virtual size is static, so the
 * constructor sets it before each test.
 */
using System.Numerics;

namespace Velquor.Tests.View;

public sealed class ScreenTests
{
    public ScreenTests()
    {
        UiSets.Override = UiSet.PC;
        (VirtualScreen.VirtualW, VirtualScreen.VirtualH) = (1024, 768);
    }

    [Theory]
    [InlineData(UiSet.PC, 1920, 1080, 100, 1365, 768)]
    [InlineData(UiSet.PC, 1024, 768, 100, 1064, 798)]
    [InlineData(UiSet.PC, 1280, 720, 100, 1365, 768)]
    [InlineData(UiSet.PC, 1920, 1080, 50, 2731, 1536)]
    [InlineData(UiSet.PC, 1920, 1080, 10, 2731, 1536)]
    [InlineData(UiSet.PC, 0, 0, 100, 1064, 1064)]
    [InlineData(UiSet.Mobil, 2400, 1080, 100, 2587, 1164)]
    [InlineData(UiSet.Mobil, 2400, 1080, 10, 4311, 1940)]
    public void The_game_gets_as_much_room_as_the_window_and_the_scale_give(UiSet set, int width, int height, int percent, int viewWidth, int viewHeight)
    {
        UiSets.Override = set;
        // On PC the height is 768 and the width follows the window: 768 * 1920 / 1080 = 1365. If
        // that falls below 1064, the width is 1064 and the height follows, 798 at 4:3. Scale 50
        // doubles the room, and 10 counts as 50; on Mobil it counts as 60, 1164 / 0.6 = 1940.
        Assert.Equal(new _SIZE(viewWidth, viewHeight), OmbraUIScale.ComputeViewSize(width, height, percent));
    }

    [Theory]
    [InlineData(1365, 768, 1920, 1080, 0, 0, 1920, 1080)]
    [InlineData(1024, 768, 2400, 1080, 480, 0, 1440, 1080)]
    [InlineData(1024, 768, 1025, 768, 0, 0, 1024, 768)]
    [InlineData(1024, 768, 1027, 768, 2, 0, 1024, 768)]
    public void The_game_lies_in_the_middle_of_the_window(int viewWidth, int viewHeight, int width, int height, int x, int y, int shownWidth, int shownHeight)
    {
        (VirtualScreen.VirtualW, VirtualScreen.VirtualH) = (viewWidth, viewHeight);
        // Scale 1080 / 768 makes 1024 into 1440 and leaves (2400 - 1440) / 2 = 480 at the side.
        // Halves round to the even number: 0.5 gives 0, 1.5 gives 2.
        Assert.Equal(new RectI(x, y, shownWidth, shownHeight), VirtualScreen.ViewportPixels(width, height));
    }

    [Fact]
    public void A_point_of_the_window_and_one_of_the_game_lead_to_each_other()
    {
        Loop.Init(new LoopOptions { Headless = true, Width = 2400, Height = 1080 });
        var corner = VirtualScreen.ScreenToClient(0, 0);
        // The window's origin is at the bottom left, the game's at the top left, hence y = 768.
        // The 480 pixels at the side are 480 / 1.40625 = 341.33 units left of the game.
        Assert.Equal((-341.33f, 768), (MathF.Round(corner.X, 2), corner.Y));
        Assert.Equal(Vector2.Zero, VirtualScreen.ClientToScreen(corner.X, corner.Y), (a, b) => Vector2.Distance(a, b) < 0.01f);
    }
}
