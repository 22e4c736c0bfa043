namespace Ombra;

/// <summary>
/// Where cameras without a target of their own draw: on the screen, or first into a picture of another size, depth of colour or
/// number of samples, as the settings want it.
/// </summary>
internal static class SceneTarget
{
    /// <summary>What the camera draws into, and its part of that. Without a world to show, as behind menus, that is the screen.</summary>
    internal static (RenderTarget Target, RectI Part) For(Camera camera, bool showsWorld)
    {
        var part = camera.PixelRect;
        if (camera.Target)
            return (camera.Target, part);
        var screen = Graphics.Screen;
        var scale = Graphics.RenderScale;
        var samples = camera.Msaa ? Graphics.Samples : 1;
        var hdr = camera.Hdr && Graphics.Hdr;
        // A camera that adds to what others drew finds it on the screen.
        var adds = camera.Clear is ClearMode.Depth or ClearMode.Nothing;
        if (adds || !showsWorld || scale == 1 && samples == 1 && !hdr && !PostProcessing.Wanted(camera))
            return (screen, part);

        int width = Scaled(screen.Width), height = Scaled(screen.Height);
        int x = (int)(part.X * scale), y = (int)(part.Y * scale);
        return (TargetPool.Take(width, height, true, hdr, samples),
            new RectI(x, y, Math.Min(width - x, Scaled(part.Width)), Math.Min(height - y, Scaled(part.Height))));

        int Scaled(int pixels) => Math.Max(1, (int)MathF.Ceiling(pixels * scale));
    }

    /// <summary>Brings the finished picture to the screen when it was drawn elsewhere; gives where the camera goes on.</summary>
    internal static (RenderTarget Target, RectI Part) Finish(Camera camera, RenderTarget target, RectI part)
    {
        var screen = Graphics.Screen;
        if (camera.Target || ReferenceEquals(target, screen))
            return (target, part);
        PostProcessing.Run(camera, new PicturePart(target, part), new PicturePart(screen, camera.PixelRect));
        return (screen, camera.PixelRect);
    }
}
