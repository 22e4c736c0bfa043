namespace Velquor.View;

/// <summary>Takes a picture of a frame as the player sees it, in the size of the game's target and whatever the window shows.</summary>
public static class FrameCapture
{
    /// <summary>Draws the world into a PNG file, usually with its windows; without a camera the picture is black.</summary>
    public static void CaptureTo(string path, Camera? camera, bool windows = true)
    {
        int width = VirtualScreen.TargetW, height = VirtualScreen.TargetH;
        var target = new RenderTarget(width, height);
        try
        {
            if (windows)
                RenderPreviews(camera);
            if (camera)
                Render(camera, target, windows);
            Files.Replace(path, target.ToPng(opaque: true));
        }
        finally
        {
            target.Destroy();
        }
    }

    // The pictures of characters and the like that the windows show.
    private static void RenderPreviews(Camera? camera)
    {
        var cameras = new List<Camera>();
        World.Find(cameras, inactive: false);
        foreach (var other in cameras)
        {
            if (!ReferenceEquals(other, camera) && other is { Running: true, Target: not null })
                other.Render();
        }
    }

    private static void Render(Camera camera, RenderTarget target, bool windows)
    {
        var (view, drawnInto) = (camera.View, camera.Target);
        var there = VirtualScreen.ViewportPixels(target.Width, target.Height);
        camera.View = new RectF((float)there.X / target.Width, (float)there.Y / target.Height,
            (float)there.Width / target.Width, (float)there.Height / target.Height);
        camera.Target = target;
        if (windows)
            UiCamera.BeginCapture(camera);
        try
        {
            camera.Render();
        }
        finally
        {
            (camera.View, camera.Target) = (view, drawnInto);
            if (windows)
                UiCamera.EndCapture();
        }
    }
}
