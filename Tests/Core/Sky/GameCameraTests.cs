/*
 * Checks where CGameEng puts the eye and how it colours the sun, frame by frame. Each test changes
 * the engine through a call or a field and then uses Run, which ticks the engine and applies
 * camera and light. The eye ends up in the static CQ7Base.s_CameraData, so tests read it only
 * after Run.
 */
using static Velquor.Core.GameEngDef;

namespace Velquor.Tests.Core;

public sealed class GameCameraTests : IDisposable
{
    private readonly SampleZone _zone = new();
    private readonly CGameEng _eng = new();

    /// <summary>
    /// Facing west is facing -x. The backward view therefore has the eye behind the character at
    /// +3.274 and the forward view has it in front at -4. The third-person view stands off along z
    /// and does not follow the facing.
    /// </summary>
    [Theory]
    [InlineData(VP_BACKWARD, 3.274f, 1.6f, 0)]
    [InlineData(VP_FIRST_PERSON, 0, 1.9f, 0)]
    [InlineData(VP_FOWARD, -4, 1.6f, 0)]
    [InlineData(VP_THIRD_PERSON, 0, 4.558f, -6.344f)]
    public void The_eye_stands_by_a_character_that_faces_west(sbyte viewPoint, float x, float y, float z)
    {
        _eng.ViewPointChange(viewPoint);
        Run(2);
        SampleZone.Near(new(x, y, z), CQ7Base.s_CameraData.vEye);
    }

    [Fact]
    public void A_zoom_goes_on_from_a_distance_that_it_does_not_reach_itself()
    {
        _eng.m_fOffsetVPGod = 16; // as the touch set's buttons can put it
        _eng.CameraZoom(-CGameEng.PerGesture);
        // The outer limit is 10, but a distance already beyond it must not jump back when zooming
        // out. Zooming in goes on from 16 in a small step. From 9.99 a zoom out stops at exactly
        // 10.
        Assert.Equal(16, _eng.m_fOffsetVPGod);
        _eng.CameraZoom(CGameEng.PerGesture);
        Assert.InRange(_eng.m_fOffsetVPGod, 15.5f, 15.99f);
        _eng.m_fOffsetVPGod = 9.99f;
        _eng.CameraZoom(-CGameEng.PerGesture);
        Assert.Equal(10, _eng.m_fOffsetVPGod);
    }

    [Fact]
    public void Shake_and_vibration_move_the_eye_and_end()
    {
        Run(1);
        var still = _eng.m_vEyeToReach.y;
        _eng.OfflineShakeStart(2, .5f);
        // The shake begins after a delay, so the first 14 frames keep the resting height. In the
        // 90 after them the eye sinks by 1 to 2 units and comes to rest again.
        Assert.All(Run(14), height => Assert.Equal(still, height));
        Assert.InRange(Run(90).Min() - still, -2, -1);
        _eng.OfflineVibrate(.01f, 10, 1);
        Assert.InRange(Run(60).Min() - still, -.01f, -.001f);
        Assert.Equal((false, false, still), (_eng.m_bOfflineShake, _eng.m_bOfflineVibrate, _eng.m_vEyeToReach.y));
    }

    [Fact]
    public void Lightning_turns_the_sun_blue_white_for_its_time()
    {
        var sun = new CQ7Light();
        _eng.SetDefaultLight(sun, null, null);
        _eng.Lightning();
        Run(1);
        SampleZone.Near(new(.4f, .5f, 1), new(sun.m_Data.Diffuse.r, sun.m_Data.Diffuse.g, sun.m_Data.Diffuse.b));
        // One frame shows the flash at full strength. After 61 more its time is over and the blue
        // is back to 0.
        Run(61);
        Assert.Equal(0, sun.m_Data.Diffuse.b);
    }

    public void Dispose() => _zone.Dispose();

    /// <summary>Runs frames and gives the height of the eye in each.</summary>
    private float[] Run(int frames)
    {
        // A quarter turn about the upright axis, the facing on which the expected eye positions
        // rest.
        __Quaternion west = default;
        west.RotationAxis(new __Vector3(0, 1, 0), -MathF.PI / 2);
        // Filling the array runs the lazy Select at once, so the frames pass even where the caller
        // drops the result.
        return [.. Enumerable.Range(0, frames).Select(_ =>
        {
            _eng.Tick([0, 0, 0], [0, 0, 0], 0, default, west, 2, 0);
            _eng.ApplyCameraAndLight();
            return _eng.m_vEyeToReach.y;
        })];
    }
}
