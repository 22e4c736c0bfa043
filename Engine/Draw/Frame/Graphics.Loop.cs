namespace Ombra;

public static partial class Graphics
{
    private static RenderTarget? screen;

    // The shader and the material's values of the draw before.
    private static (int Program, int Material) last;

    /// <summary>All calls of the graphics card go through this one. A measurement may put a listener in between.</summary>
    internal static IGpu Gpu { get; set; } = new NullGpu();

    /// <summary>What the window will show. Everything is drawn here first, so the finished frame can still be read after it was shown.</summary>
    internal static RenderTarget Screen
    {
        get
        {
            var (width, height) = (Math.Max(1, Width), Math.Max(1, Height));
            if (!screen)
                screen = new RenderTarget(width, height) { Name = "screen" };
            screen.Resize(width, height);
            return screen;
        }
    }

    internal static void Open(LoopOptions options)
    {
        (Width, Height) = options.Headless ? (options.Width, options.Height) : AppWindow.PixelSize();
        Gpu = options is { Headless: true, Offscreen: false } ? new NullGpu() : new GlGpu(AppWindow.GlFunction);
        if (!options.Headless)
            EngineLog.Info($"Drawing with {DeviceName}, {ApiName} {ApiVersion}.");
    }

    internal static void Close()
    {
        TargetPool.Clear();
        Gpu.Dispose();
        Gpu = new NullGpu();
    }

    internal static void Draw(in GpuDraw draw)
    {
        FrameValues.HandOver();
        Gpu.Draw(draw);
        Profiler.Count(draw.Instances > 1 ? Counter.Instanced : Counter.Standard);
        if (last != (draw.Program, draw.Material))
            Profiler.Count(Counter.States);
        last = (draw.Program, draw.Material);
        if (draw.Kind == MeshKind.Triangles)
            Profiler.Count(Counter.Triangles, draw.Count / 3 * Math.Max(1, draw.Instances));
    }

    /// <summary>Shows the frame in the window.</summary>
    internal static void Present()
    {
        if (Width > 0 && Height > 0)
            Gpu.Present(Screen.Open(), Width, Height);
        AppWindow.Swap();
        Profiler.GpuMs = Gpu.Milliseconds;
    }
}
