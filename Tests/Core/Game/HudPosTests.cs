/*
 * Checks where windows of the game are kept and put back, relative to a frame in the middle of the
 * screen. The constructor sets a static viewport of 1920 by 1080 and a frame of 4 to 3, on which
 * the expected numbers rest. Dispose clears the kept places, player and viewport again.
 */
namespace Velquor.Tests.Core;

public sealed class HudPosTests : IDisposable
{
    private readonly CQ7UIBase _window = new();

    public HudPosTests()
    {
        CQ7Base.s_CameraData.vp = new __D3DViewport9(0, 0, 1920, 1080);
        CGameBase.s_pPlayer = new CPlayerMySelf();
        CGameBase.s_pPlayer.m_InfoBase.szID = "Merel";
        (CHudPos25.s_bFrameEnabled25, CHudPos25.s_fFrameAspect25) = (true, 4f / 3);
    }

    public void Dispose()
    {
        CHudPos25.ClearAll();
        CGameBase.s_pPlayer = null;
        CQ7Base.s_CameraData.vp = default;
    }

    [Fact]
    public void The_frame_lies_in_the_middle_of_what_the_device_leaves_free()
    {
        // The width is 1080 * 4 / 3 = 1440, and (1920 - 1440) / 2 = 240 is left on either side.
        Assert.Equal((240, 1440, 1680), (CHudPos25.FrameL, CHudPos25.FrameW, CHudPos25.FrameR));
        // Of the 1830 still free the frame takes 1440, so it starts at 90 + (1830 - 1440) / 2 =
        // 285.
        CHudPos25.s_iSafeLeft25 = 90;
        Assert.Equal((285, 1440), (CHudPos25.FrameL, CHudPos25.FrameW));
        CHudPos25.s_bFrameEnabled25 = false;
        Assert.Equal((90, 1830), (CHudPos25.FrameL, CHudPos25.FrameW));
    }

    [Theory]
    [InlineData(1300, 960, "R,80,B,20", 1300, 960)]
    [InlineData(250, 20, "L,10,T,20", 250, 20)]
    [InlineData(1800, -30, "R,-240,T,0", 1620, 0)] // beyond the screen, and brought back
    public void A_window_comes_back_to_where_it_was_left(int x, int y, string kept, int left, int top)
    {
        _window.SetRegion(new _RECT(x, y, x + 300, y + 100));
        // Distances run from the nearer edges: 1680 - (1300 + 300) = 80. The third window is first
        // pushed back to 1620, so its right edge gives 1680 - 1920 = -240.
        CHudPos25.Save(CHudPos25.CHAT, _window);
        Assert.Equal(kept, CHudPos25.GetPos(CHudPos25.CHAT));
        _window.SetPos(0, 0);
        Assert.True(CHudPos25.Restore(CHudPos25.CHAT, _window));
        Assert.Equal(new _POINT(left, top), _window.GetPos());
    }

    [Fact]
    public void What_is_no_place_moves_nothing()
    {
        Assert.False(CHudPos25.Restore(CHudPos25.MAP, _window));
        CHudPos25.SetPos(CHudPos25.MAP, "L,10,T");
        // An incomplete text is kept all the same; it is Restore that turns it down.
        Assert.True(CHudPos25.Has(CHudPos25.MAP));
        Assert.False(CHudPos25.Restore(CHudPos25.MAP, _window));
    }

    [Fact]
    public void Locks_and_places_of_a_character_are_forgotten_together()
    {
        // The second argument is the answer when no lock is kept.
        Assert.True(CHudPos25.GetLock(CHudPos25.INFO, true));
        CHudPos25.SetLock(CHudPos25.INFO, false);
        CHudPos25.SetPos(CHudPos25.INFO, "L,1,T,1");
        Assert.False(CHudPos25.GetLock(CHudPos25.INFO, true));
        CHudPos25.ClearAll();
        Assert.Equal((true, false), (CHudPos25.GetLock(CHudPos25.INFO, true), CHudPos25.Has(CHudPos25.INFO)));
    }
}
