namespace Velquor.View;

// The window of the program.
public static partial class OmbraOptionWindow
{
    // Room for the system's task bar below a window
    private const int WindowFrameMargin = 80;
    private const int SmallestWidth = 640, SmallestHeight = 480;

    /// <summary>What the last change of the screen came to.</summary>
    public static string LastApply { get; private set; } = "";

    /// <summary>The sizes that the screen has, once for each of its rates.</summary>
    public static IEnumerable<Resolution> EnumDisplayModes() =>
        AppWindow.Modes.Select(static mode => new Resolution((uint)mode.Width, (uint)mode.Height));

    /// <summary>Makes the program's window one of this size, or lets it fill the screen.</summary>
    public static void ApplyScreen(bool windowMode, int width, int height, bool vsync)
    {
        Loop.VSync = vsync ? 1 : 0;
        var screen = AppWindow.Screen;
        if (windowMode)
            FitWindow(ref width, ref height, screen.Width, screen.Height);
        else
            (width, height) = (screen.Width, screen.Height);
        LastApply = FormattableString.Invariant($"{(windowMode ? "pencere" : "tam ekran")} {width}x{height}");
        if (VelquorGraphics.Mobile)
            return;
        AppWindow.Mode = windowMode ? WindowMode.Window : WindowMode.FullScreen;
        if (windowMode)
            AppWindow.Resize(width, height);
    }

    /// <summary>Makes a window large enough to be used and small enough for the screen, where that is known.</summary>
    public static void FitWindow(ref int width, ref int height, int screenWidth, int screenHeight)
    {
        width = Math.Max(width, SmallestWidth);
        height = Math.Max(height, SmallestHeight);
        if (screenWidth < 1 || screenHeight < 1)
            return;
        width = Math.Min(width, screenWidth);
        height = Math.Min(height, Math.Max(SmallestHeight, screenHeight - WindowFrameMargin));
    }

    // The player chose another screen in the game's options.
    private static void TakeScreen(bool windowMode, int width, int height, bool vsync)
    {
        if (width < 1 || height < 1)
            (width, height) = (IniWidth, IniHeight);
        var isOther = (windowMode, width, height) != (IniWindowMode, IniWidth, IniHeight);
        IniWindowMode = windowMode;
        IniWidth = width;
        IniHeight = height;
        IniVSync = vsync;
        if (isOther)
            ApplyScreen(windowMode, width, height, vsync);
        else
            Loop.VSync = vsync ? 1 : 0; // the window keeps the size to which it was dragged
        if (VelquorSettings.Current.vsync != vsync)
        {
            VelquorSettings.Current.vsync = vsync;
            VelquorSettings.Save();
        }
        VelquorFrameRate.Apply();
    }

    [Reset(Lifetime.Host)]
    private static void ResetScreenStatics() => LastApply = "";
}
