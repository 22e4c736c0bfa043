/*
 * Checks how CQ7Eng accepts or refuses screen sizes, and how Present measures the length of a
 * frame. Init and Reset write the viewport into the static camera, so it is saved before each test
 * and restored afterwards.
 */
namespace Velquor.Tests.Core;

public class CQ7EngTests : IDisposable
{
    private readonly __CameraData _camera = new();

    public CQ7EngTests() => _camera.CopyFrom(CQ7Base.s_CameraData);

    public void Dispose() => CQ7Base.s_CameraData.CopyFrom(_camera);

    [Fact]
    public void A_new_size_reaches_the_windows_at_once_and_the_same_size_changes_nothing()
    {
        var engine = new CQ7Eng();
        Assert.False(engine.Init(true, null, 0, 768, 32, true));
        Assert.Null(CQ7Base.s_lpD3DDev);
        Assert.True(engine.Init(true, null, 1024, 768, 32, true));

        // Lighting is switched off as a marker: finding it on again shows that the accepted Reset
        // restored the device states.
        CQ7Base.s_lpD3DDev!.SetRenderState(D3D9.D3DRS_LIGHTING, false);
        Assert.False(engine.Reset(true, 1024, 768, 0));
        Assert.False(engine.Reset(true, 1280, 0, 0));
        Assert.True(engine.Reset(true, 1280, 1024, 0));
        CQ7Base.s_lpD3DDev.GetRenderState(D3D9.D3DRS_LIGHTING, out bool lit);
        Assert.Equal((true, 1280, 1024), (lit, CQ7Base.s_CameraData.vp.Width, CQ7Base.s_CameraData.vp.Height));
    }

    [Theory]
    [InlineData(0.02, 0.02f)]
    [InlineData(0.0005, 0.033333f)]
    [InlineData(7, 0.033333f)]
    [InlineData(-3, 0.033333f)]
    public void A_frame_is_as_long_as_measured_unless_that_cannot_be(double seconds, float step)
    {
        var now = 100.0;
        Utilities.HostRealTime = () => now;
        // The first call only sets the starting time; the second measures the step from it. Too
        // short, too long and backward steps all become a thirtieth of a second.
        CQ7Eng.Present(null, default);
        now += seconds;
        CQ7Eng.Present(null, default);
        Assert.Equal(step, CQ7Base.s_fSecPerFrm, 1e-5);
        Assert.Equal(1 / step, CQ7Base.s_fFrmPerSec, 0.1);
    }
}
