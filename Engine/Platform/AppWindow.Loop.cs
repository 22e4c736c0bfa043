namespace Ombra;

public static partial class AppWindow
{
    /// <summary>The window system's handle; 0 without a window.</summary>
    internal static nint Handle => 0;

    /// <summary>Makes the window and its OpenGL context. Headless there is none.</summary>
    internal static void Open(LoopOptions options) { }

    internal static void Close() { }

    /// <summary>Moves what the system has to say into <see cref="SystemEvents"/>.</summary>
    internal static void Pump() { }

    /// <summary>Acts on size, focus, close and suspend, and tells the components.</summary>
    internal static void Deliver() { }

    /// <summary>The address of an OpenGL function.</summary>
    internal static nint GlFunction(string name) => 0;

    /// <summary>Shows what was drawn.</summary>
    internal static void Swap() { }
}
