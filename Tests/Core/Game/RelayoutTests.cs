/*
 * Checks how windows are placed anew when the view grows from 1024 x 768 to 1280 x 1024, and which
 * window lies on top at a point. Each test opens windows through the Window helper, which takes a
 * size instead of right and bottom edges, and then reads their regions after OnViewportChanged.
 */
namespace Velquor.Tests.Core;

public sealed class RelayoutTests : IDisposable
{
    private readonly TestClient _client = new TestClient().Start();

    public void Dispose() => _client.Dispose();

    private static CQ7UIBase Window(int left, int top, int width, int height)
    {
        var window = TestClient.Open(new CQ7UIBase());
        window.SetRegion(new _RECT(left, top, left + width, top + height));
        return window;
    }

    /// <summary>
    /// At 824 the right gap is 0, so the new place is 1280 - 200 = 1080. 412 is the exact middle,
    /// and 411 is near enough to count as it; both go to 540. A window wider than the new screen is
    /// centred: (1280 - 1300) / 2 = -10.
    /// </summary>
    [Theory]
    [InlineData(0, 200, 0)]
    [InlineData(824, 200, 1080)]
    [InlineData(412, 200, 540)]
    [InlineData(411, 200, 540)]
    [InlineData(-20, 1300, -10)]
    public void A_window_keeps_its_distance_to_the_nearer_edge_or_its_place_in_the_middle(int left, int width, int expected)
    {
        var window = Window(left, 10, width, 100);
        CHaldrethMain.OnViewportChanged(1280, 1024);
        Assert.Equal((expected, 10, width), (window.m_rcRegion.left, window.m_rcRegion.top, window.GetWidth()));
    }

    [Fact]
    public void What_filled_the_screen_fills_the_new_one()
    {
        var window = Window(0, 0, 1024, 768);
        var centred = new CQ7UIBase();
        centred.SetRegion(new _RECT(412, 284, 612, 484));
        window.AddChild(centred);
        CHaldrethMain.OnViewportChanged(1280, 1024);
        Assert.Equal(new _RECT(0, 0, 1280, 1024), window.m_rcRegion);
        // Children move too, but keep their size: (1280 - 200) / 2 = 540 and (1024 - 200) / 2 =
        // 412.
        Assert.Equal(new _RECT(540, 412, 740, 612), centred.m_rcRegion);
    }

    [Fact]
    public void A_window_is_covered_by_those_in_front_of_it()
    {
        var back = Window(0, 0, 100, 100);
        var child = new CQ7UIBase();
        back.AddChild(child);
        // Opened later, so it lies in front, and covers 50 to 150 both ways.
        var front = Window(50, 50, 100, 100);
        Assert.True(CGameProcedure.OfflineIsTopAt(child, 20, 20));
        Assert.False(CGameProcedure.OfflineIsTopAt(child, 70, 70));
        front.SetVisible(false);
        Assert.True(CGameProcedure.OfflineIsTopAt(child, 70, 70));
    }
}
