/*
 * Drives the camera rig frame by frame to check that a change from Select to Create blends, while
 * changes to or from Gameplay cut.
 */
namespace Velquor.Tests.Practice;

public sealed class CameraRigTests
{
    [Theory]
    [InlineData(CameraRigMode.Select, CameraRigMode.Create, true)]
    [InlineData(CameraRigMode.Create, CameraRigMode.Gameplay, false)]
    [InlineData(CameraRigMode.Gameplay, CameraRigMode.Select, false)]
    public void The_camera_blends_between_stages_and_cuts_to_and_from_the_world(CameraRigMode from, CameraRigMode to, bool blends)
    {
        using var client = new WholeClient(new ClientSetup { FrameTime = .125f }).Start();
        Assert.Equal(0, EyeAfterAFrame(from, 0));
        float[] way = [.. Enumerable.Range(0, 4).Select(_ => EyeAfterAFrame(to, 32))];
        // Four frames of .125 make half a second. The blend follows 3t² - 2t³: at t = .25 that is
        // .156, and .156 * 32 = 5.
        Assert.Equal(blends ? [5, 16, 27, 32] : [32, 32, 32, 32], way);

        float EyeAfterAFrame(CameraRigMode mode, float x)
        {
            client.Step();
            var eye = new __Vector3(x, 0, 0);
            var at = new __Vector3(x, 0, 5);
            var up = new __Vector3(0, 1, 0);
            var fov = 1f;
            Assert.True(CameraRigHost.Rig!.Resolve(mode, ref eye, ref at, ref up, ref fov, .7f, 512, collide: false));
            return MathF.Round(eye.x);
        }
    }
}
