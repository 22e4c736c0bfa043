namespace Velquor.Tests.View;

public sealed class UiCameraTests : UiTest
{
    private readonly Camera _world;

    public UiCameraTests() => _world = new Entity("world").Add<Camera>();

    [Fact]
    public void The_windows_camera_lies_where_the_worlds_does()
    {
        _world.View = new RectF(0.1f, 0, 0.8f, 1);
        _world.Near = 20;
        _world.Fov = 40;
        var camera = UiCamera.Sync(_world);
        Assert.Equal((_world.View, 40, 21), (camera.View, camera.Fov, camera.Far));
        (_world.View, _world.Near) = (new RectF(0, 0, 0, 1), 0.3f);
        UiCamera.Sync(_world);
        Assert.Equal((0.8f, 10), (camera.View.Width, camera.Far));
        Assert.Same(camera, UiCamera.Sync(null));
    }

    [Fact]
    public void Of_several_windows_cameras_one_stays()
    {
        UiCamera.Ensure().Entity.Destroy();
        var first = new Entity(UiCamera.Name).Add<Camera>();
        var second = new Entity(UiCamera.Name).Add<Camera>();
        Assert.Same(first, UiCamera.Ensure());
        Assert.False(second.Alive);
    }

    [Fact]
    public void A_picture_of_the_world_has_the_windows_in_it()
    {
        UiCamera.BeginCapture(_world);
        Assert.False(UiCamera.Capturing);
        var camera = UiCamera.Sync(_world);
        Host.Canvases.SyncCamera(camera, 1);
        UiCamera.BeginCapture(_world);
        Assert.True(UiCamera.Capturing);
        Assert.All(Host.Canvases.Canvas, canvas => Assert.Same(_world, canvas.Camera));
        Host.Canvases.Canvas[1].Entity.Destroy();
        UiCamera.EndCapture();
        Assert.Same(camera, Host.Canvases.Canvas[0].Camera);
    }

    [Fact]
    public void The_windows_are_drawn_after_everything_else_that_their_camera_sees()
    {
        UiAfterPost.Install();
        UiCamera.Sync(_world);
        Pipeline.CameraBegin.Raise(new Entity("other").Add<Camera>());
        _world.Mask = 1;
        Pipeline.CameraBegin.Raise(_world);
        Assert.False(UiAfterPost.Active);
        _world.Mask = uint.MaxValue;
        Pipeline.CameraBegin.Raise(_world);
        Assert.True(UiAfterPost.Active);

        using var log = Warnings();
        Assert.False(UiAfterPost.IsFit([new RendererLayers("good", 1, 1), new RendererLayers("bad", 1, uint.MaxValue)]));
        Assert.Contains("'bad'", Assert.Single(log), StringComparison.Ordinal);
    }
}
