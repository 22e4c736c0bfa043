/*
 * Checks CQ7Camera from its lens and look-at points through to the device, its frustum test and
 * its file format. LookAt and the key tracks supply the position, Tick brings it into m_Data, and
 * Apply passes that to the device and to the static s_CameraData. Because that camera is shared,
 * the constructor copies it and Dispose copies it back after each test.
 */
namespace Velquor.Tests.Core;

public class CQ7CameraTests : IDisposable
{
    private readonly __CameraData _before = new();

    public CQ7CameraTests()
    {
        _before.CopyFrom(CQ7Base.s_CameraData);
        CQ7Base.s_lpD3DDev = new IDirect3DDevice9();
    }

    public void Dispose() => CQ7Base.s_CameraData.CopyFrom(_before);

    [Fact]
    public void Applied_it_is_the_camera_of_the_game_with_fog_up_to_the_far_plane()
    {
        var device = CQ7Base.s_lpD3DDev!;
        // 1000 by 500 gives the aspect ratio of 2 expected below.
        device.SetViewport(new __D3DViewport9(0, 0, 1000, 500));
        var camera = new CQ7Camera { m_FogColor = 0xFF102030 };
        camera.m_Data.fFP = 200;
        camera.LookAt(new(1, 2, 3), new(1, 2, 4), new(0, 1, 0));
        camera.Tick(0);
        camera.Apply();

        Assert.Equal((1000, 2f, 3f), (CQ7Base.s_CameraData.vp.Width, CQ7Base.s_CameraData.fAspect, CQ7Base.s_CameraData.vEye.z));
        device.GetTransform(D3D9.D3DTS_VIEW, out var view);
        // The camera looks along positive z from z = 3, so the view matrix shifts the world by -3.
        Assert.Equal(-3, view[3, 2]);
        Assert.Equal(0xFF102030, State(D3D9.D3DRS_FOGCOLOR));
        Assert.Equal((2u, 2u, 1u), (State(35), State(140), State(48)));
        // The second number is the far plane of 200 set above.
        Assert.Equal((150f, 200f, 1 / 74f), (Number(36), Number(37), Number(38)));

        uint State(int state)
        {
            device.GetRenderState(state, out uint value);
            return value;
        }

        // Float states travel through the device as the bit pattern of a uint, which this turns
        // back.
        float Number(int state) => BitConverter.UInt32BitsToSingle(State(state));
    }

    /// <summary>
    /// The sphere has radius 2. With a 90 degree view the side plane at depth 50 is at x = 50: a
    /// centre at 51 is about 0.7 outside it and still reaches in, while one at 54 is about 2.8 away
    /// and does not.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 50, false)]
    [InlineData(0, 0, -1, false)] // the sphere reaches into the view
    [InlineData(0, 0, -5, true)]
    [InlineData(0, 0, 99, false)]
    [InlineData(0, 0, 103, true)]
    [InlineData(51, 0, 50, false)]
    [InlineData(54, 0, 50, true)]
    [InlineData(0, -54, 50, true)]
    public void A_sphere_is_out_of_the_frustum_when_no_part_of_it_reaches_in(float x, float y, float z, bool isOut)
    {
        var data = new __CameraData { vEye = default, vAt = new(0, 0, 1), fFOV = MathF.PI / 2, fAspect = 1, fNP = 0.5f, fFP = 100 };
        data.Update();
        Assert.Equal(isOut, data.IsOutOfFrustum(new(x, y, z), 2));
    }

    [Fact]
    public void Its_file_keeps_lens_fog_and_flight()
    {
        using var files = new EngineFiles();
        var source = new CQ7Camera { m_bFogUse = false, m_FogColor = 5 };
        source.LookAt(new(1, 2, 3), new(4, 5, 6), new(0, 0, 1));
        source.m_Data.fFOV = 1.5f;
        source.m_Data.fFP = 99;
        source.m_KeyPos.Duplicate(CQ7AnimKeyTests.Track(30, new(1, 1, 1), new(3, 3, 3)));
        source.m_KeyRot.Duplicate(CQ7AnimKeyTests.Track(30, new(0, 0, 0), new(8, 8, 8)));
        source.m_KeyScale.Duplicate(CQ7AnimKeyTests.Track(30, new(0, 1, 0), new(0, 1, 0)));

        var camera = files.Reload(source);
        Assert.Equal((false, 5u, 1.5f, 99f, 6f), (camera.m_bFogUse, camera.m_FogColor, camera.m_Data.fFOV, camera.m_Data.fFP, camera.m_vAt.z));
        camera.Tick(0.5f);
        // Halfway between the keys the position track gives 2. The rotation track holds look-at
        // points and gives 4, and the scale track holds the up direction, so m_vScale stays 1.
        Assert.Equal((2f, 4f, 1f, 1f), (camera.m_Data.vEye.x, camera.m_Data.vAt.x, camera.m_Data.vUp.y, camera.m_vScale.x));

        files.Damage(source);
    }

    [Fact]
    public void A_file_with_another_tail_gives_its_tracks()
    {
        using var files = new EngineFiles();
        // Five stray bytes follow a plain transform. Loading still succeeds with the position, and
        // the far plane is 512.
        files.Content = [.. EngineFiles.Of(new CQ7Transform { m_vPos = new(1, 2, 3) }), 1, 2, 3, 4, 5];
        var camera = new CQ7Camera();
        Assert.True(camera.LoadFromFile("a.q7camera"));
        Assert.Equal((3f, 512f), (camera.m_vPos.z, camera.m_Data.fFP));
    }
}
