namespace Ombra;

public static partial class Graphics
{
    /// <summary>All calls of the graphics card go through this one.</summary>
    internal static IGpu Gpu { get; private set; } = new NullGpu();

    internal static void Open(LoopOptions options)
    {
        (Width, Height) = (options.Width, options.Height);
        Gpu = new NullGpu();
    }

    internal static void Close() { }

    /// <summary>Shows the frame in the window.</summary>
    internal static void Present() => Gpu.Present();
}
