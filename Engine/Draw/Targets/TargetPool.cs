namespace Ombra;

/// <summary>Targets that are needed for one frame only, kept for the next one that needs the same.</summary>
internal static class TargetPool
{
    // Frames after which a target that nobody took is given back.
    private const int Patience = 60;

    private static readonly List<Kept> All = [];
    private static (int Width, int Height) lastScreen;

    internal static RenderTarget Take(int width, int height, bool depth, bool hdr, int samples = 1)
    {
        foreach (var kept in All)
        {
            var t = kept.Target;
            if (kept.Taken || (t.Width, t.Height, t.Depth, t.Format == TextureFormat.Rgba16F, t.Samples) != (width, height, depth, hdr, samples))
                continue;
            (kept.Taken, kept.Frame) = (true, Clock.Frame);
            return t;
        }
        var made = new Kept(new RenderTarget(width, height, depth, hdr, samples) { Name = "frame", Wrap = TextureWrap.Clamp }) { Taken = true, Frame = Clock.Frame };
        All.Add(made);
        return made.Target;
    }

    /// <summary>Takes all back at the end of a frame. While the player drags the window's edge, each frame has targets of its own size, and those of the others go at once.</summary>
    internal static void Return(int screenWidth, int screenHeight)
    {
        var patience = lastScreen == (screenWidth, screenHeight) ? Patience : 0;
        lastScreen = (screenWidth, screenHeight);
        for (var i = All.Count - 1; i >= 0; i--)
        {
            All[i].Taken = false;
            if (Clock.Frame - All[i].Frame <= patience)
                continue;
            All[i].Target.Destroy();
            All.RemoveAt(i);
        }
    }

    /// <summary>Gives all back when the engine ends: the next run counts its frames from 0, and would never find them old.</summary>
    internal static void Clear()
    {
        foreach (var kept in All)
            kept.Target.Destroy();
        All.Clear();
    }

    private sealed record Kept(RenderTarget Target)
    {
        internal bool Taken;
        internal int Frame;
    }
}
