namespace Ombra;

/// <summary>The program's one window, and the screen that it is on.</summary>
public static partial class AppWindow
{
    /// <summary>In pixels.</summary>
    public static (int Width, int Height) Size => (Graphics.Width, Graphics.Height);

    public static Signal Resized { get; } = new();

    /// <summary>The part of the window that nothing covers.</summary>
    public static RectI SafeArea => new(0, 0, Graphics.Width, Graphics.Height);

    public static float Dpi => 96;
    public static float RefreshRate => 60;
    public static IReadOnlyList<ScreenMode> Modes => [];
    public static WindowMode Mode { get; set; }
    public static bool Focused { get; private set; } = true;

    /// <summary>Asked before the window closes; true = the game took it over, and the window stays.</summary>
    public static Func<bool>? CloseAsked { get; set; }

    public static string Clipboard { get; set; } = "";

    /// <summary>-1 = the system's own.</summary>
    public static float Brightness { get; set; } = -1;

    /// <summary>Seconds until the screen may sleep; -1 = never.</summary>
    public static int SleepTimeout { get; set; } = -1;

    public static Signal LowMemory { get; } = new();

    public static void Resize(int width, int height)
    {
        if ((Graphics.Width, Graphics.Height) == (width, height)) return;
        (Graphics.Width, Graphics.Height) = (width, height);
        Resized.Raise();
    }
}
