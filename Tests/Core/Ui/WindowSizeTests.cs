/*
 * Checks the arithmetic that changes a window's size: pulling it by a grip, scaling it about a
 * point, and stretching a picture over the screen. The pull test drives the stage's mouse, which
 * reaches COffline2622Resize through Resizable.MouseProc. The expected rectangles are exact
 * pixels, so a change in rounding or in the order of steps shows.
 */
namespace Velquor.Tests.Core;

public sealed class WindowSizeTests : IDisposable
{
    private readonly UiStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_window_is_pulled_larger_with_what_fills_it_and_its_neighbour()
    {
        var window = _stage.Add(new Resizable());
        var text = window.Add(new CQ7UIString(), 110, 120, 280, 260);
        var send = window.Add(new CQ7UIButton(), 250, 270, 290, 290);
        var close = window.Add(new CQ7UIButton(), 110, 105, 120, 115);
        var panel = window.Add(new CQ7UIBase(), 110, 120, 290, 290);
        var grip = window.Add(new CQ7UIImage(), 290, 100, 300, 110);
        var neighbour = _stage.Add(new TestWindow(302, 150, 400, 200));
        // Counts the calls of the callback, one for each move while the grip is held.
        var resized = 0;
        window.Resize = new COffline2622Resize(window, grip, false, 0.5f, () => resized++, panel)
        {
            LinkedWindow = neighbour, MinSize = new _SIZE(150, 100),
        };

        _stage.Press(295, 105);
        // The mouse goes 50 right and 20 up. The right and top edges follow, while left and bottom
        // stay. The text grows, the send button keeps to the right edge and the close button to
        // the top. The panel handed to the resizer keeps its size, and the neighbour keeps its gap
        // of 2.
        _stage.Move(345, 85);
        Assert.Equal(new _RECT(100, 80, 350, 300), window.m_rcRegion);
        Assert.Equal(new _RECT(110, 100, 330, 260), text.m_rcRegion);
        Assert.Equal(new _RECT(300, 270, 340, 290), send.m_rcRegion);
        Assert.Equal(new _RECT(110, 85, 120, 95), close.m_rcRegion);
        Assert.Equal((180, 170), (panel.GetWidth(), panel.GetHeight()));
        Assert.Equal(352, neighbour.m_rcRegion.left);

        // A pull of 705 would make the width 905, but it stops at 512.
        _stage.Move(1000, 105);
        Assert.Equal(512, window.GetWidth());
        _stage.Move(0, 700);
        Assert.Equal((150, 100), (window.GetWidth(), window.GetHeight()));
        // Back at the point of the press, all is as it began although both limits were hit on the
        // way: the size is reckoned from the press, not summed from move to move.
        _stage.Move(295, 105);
        Assert.Equal(new _RECT(110, 120, 280, 260), text.m_rcRegion);
        _stage.Release(295, 105);
        _stage.Move(500, 105);
        Assert.Equal((200, 4), (window.GetWidth(), resized));
    }

    [Fact]
    public void A_window_is_scaled_about_its_middle_and_pictures_cover_the_screen()
    {
        var window = _stage.Add(new TestWindow(100, 100, 400, 301));
        // 300 by 201 becomes 450 by 301.5, rounded to 302. Half of each is taken from the middle:
        // 640 - 225 = 415 and 360 - 151 = 209.
        COfflineUI.MobilOlcekleMerkez25(window, 1.5f, 640, 360);
        Assert.Equal(new _RECT(415, 209, 865, 511), window.m_rcRegion);

        CQ7Base.s_CameraData.vp = new __D3DViewport9(0, 0, 2400, 1080);
        var picture = new CQ7UIImage();
        picture.SetRegion(new _RECT(0, 0, 1024, 768));
        // The larger ratio wins: 2400 / 1024 = 2.34 against 1080 / 768 = 1.41. The height becomes
        // 1800, and the 720 too many are split between top and bottom.
        COffline2622FullScreen.Cover([picture], new _RECT(0, 0, 1024, 768));
        Assert.Equal(new _RECT(0, -360, 2400, 1440), picture.m_rcRegion);
    }

    private sealed class Resizable() : TestWindow(100, 100, 300, 300)
    {
        /// <summary>
        /// Set after construction, since the resizer needs the window first. It must be there
        /// before any mouse input.
        /// </summary>
        public COffline2622Resize? Resize;

        public override int MouseProc(int flags, _POINT current, _POINT previous) =>
            Resize!.MouseProc(flags, current, previous) ? 5 : base.MouseProc(flags, current, previous);
    }
}
