using System.Numerics;

namespace Velquor.View;

/// <summary>The screen that the game lays itself out for, and where it lies in the window: as large as fits, in the middle.</summary>
public static class VirtualScreen
{
    /// <summary>The size of the game's screen.</summary>
    public static int VirtualW = 1024, VirtualH = 768;

    /// <summary>A size that counts instead of the window's, when above 0.</summary>
    public static int DebugTargetW, DebugTargetH;

    public static int TargetW => DebugTargetW > 0 ? DebugTargetW : AppWindow.Size.Width;

    public static int TargetH => DebugTargetH > 0 ? DebugTargetH : AppWindow.Size.Height;

    /// <summary>Where the game's screen lies in one of <paramref name="w"/> x <paramref name="h"/> pixels, counted from the bottom left.</summary>
    public static RectI ViewportPixels(int w, int h)
    {
        var scale = MathF.Min((float)w / VirtualW, (float)h / VirtualH);
        float width = scale * VirtualW, height = scale * VirtualH;
        return new RectI(Round((w - width) / 2), Round((h - height) / 2), Round(width), Round(height));
    }

    /// <summary>The point of the game's screen, from its top left, under a pixel of the window, from its bottom left.</summary>
    public static Vector2 ScreenToClient(float x, float y)
    {
        var there = ViewportPixels(AppWindow.Size.Width, AppWindow.Size.Height);
        return new Vector2((x - there.X) * VirtualW / there.Width, (there.Height + there.Y - y) * VirtualH / there.Height);
    }

    /// <summary>The pixel of the window, from its bottom left, at a point of the game's screen, from its top left.</summary>
    public static Vector2 ClientToScreen(float x, float y)
    {
        var there = ViewportPixels(AppWindow.Size.Width, AppWindow.Size.Height);
        return new Vector2(there.X + there.Width * x / VirtualW, there.Y + there.Height - there.Height * y / VirtualH);
    }

    private static int Round(float value) => (int)MathF.Round(value);

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        VirtualW = 1024;
        VirtualH = 768;
        DebugTargetW = DebugTargetH = 0;
    }
}
