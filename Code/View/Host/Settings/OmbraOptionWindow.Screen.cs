using System.Globalization;

namespace Velquor.View;

// The window of the program. Its sizes are in points, which are pixels on a plain screen.
public static partial class OmbraOptionWindow
{
    // Room for the system's task bar below a window
    private const int WindowFrameMargin = 80;

    // Whoever pulls at the window's edge has let it go by then
    private const double SecondsToSettle = 0.5;

    // The window's size as it was last seen and since when, and the last one that stayed. Null: the program has just given it another one.
    private static Resolution? s_seen, s_settled;
    private static double s_seenSince;

    // The room for which the chosen size was applied
    private static int s_room;

    /// <summary>What the last change of the screen came to.</summary>
    public static string LastApply { get; private set; } = "";

    /// <summary>The sizes that the screen has, once for each of its rates. On a dense one they are those for which it has room.</summary>
    public static IEnumerable<Resolution> EnumDisplayModes()
    {
        var modes = AppWindow.Modes.Select(static mode => new Resolution((uint)mode.Width, (uint)mode.Height));
        if (AppWindow.PointPixels == 1)
            return modes;
        var screen = AppWindow.Screen;
        var (width, height) = (AppWindow.Points(screen.Width), AppWindow.Points(screen.Height));
        return modes.Where(mode => mode.Width <= width && mode.Height <= height).Append(new Resolution((uint)width, (uint)height));
    }

    /// <summary>
    /// The size of the program's window, or the one that it comes back to, while it is maximized. Null while the game shall fill the screen, and on
    /// phones, where it always does.
    /// </summary>
    public static Resolution? WindowSize()
    {
        if (!IniWindowMode || VelquorGraphics.Mobile)
            return null;
        var (width, height) = AppWindow.HasOwnSize ? AppWindow.PointSize : (IniWidth, IniHeight);
        return new Resolution((uint)width, (uint)height);
    }

    /// <summary>Keeps the size that the player gives the window with the mouse, and gives it that size again when the screen has changed; called once a frame.</summary>
    /// <remarks>What is left of a chosen size on a screen with less room is not kept: the next screen may have more.</remarks>
    public static void FollowWindow()
    {
        if (WindowSize() is not { } size)
            return;
        if (size != s_seen)
        {
            (s_seen, s_seenSince) = (size, Clock.Live);
            COption25.ShowAgain();
        }
        if (!AppWindow.HasOwnSize || AppWindow.IsCarried)
            return;
        // Pulled over to another screen, or fitted in there by the system, the window has its size from the player.
        var isPulled = AppWindow.CameOver && s_settled != null && size != s_settled;
        if (s_room != AppWindow.RoomChanges && !isPulled)
        {
            if (AppWindow.CameOver && AppWindow.IsAsGiven && AppWindow.PointSize == (IniWidth, IniHeight))
                s_room = AppWindow.RoomChanges;
            else
                ApplyScreen(IniWindowMode, IniWidth, IniHeight, IniVSync);
            return;
        }
        if (size == s_settled || Clock.Live - s_seenSince < SecondsToSettle)
            return;
        var isPlayers = s_settled != null;
        s_settled = size;
        if (!isPlayers)
            return;
        (IniWidth, IniHeight) = ((int)size.Width, (int)size.Height);
        if (!COption25.Write(IniPath, ("ViewPort", "Width", Text(IniWidth)), ("ViewPort", "Height", Text(IniHeight))))
            CUIOption.NoteNotSaved();

        static string Text(int points) => points.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Makes the program's window one of this size, or lets it fill the screen.</summary>
    public static void ApplyScreen(bool windowMode, int width, int height, bool vsync)
    {
        Loop.VSync = vsync ? 1 : 0;
        var screen = AppWindow.Screen;
        if (windowMode)
            FitWindow(ref width, ref height, AppWindow.Points(screen.Width), AppWindow.Points(screen.Height));
        else
            (width, height) = (screen.Width, screen.Height);
        LastApply = FormattableString.Invariant($"{(windowMode ? "pencere" : "tam ekran")} {width}x{height}");
        if (VelquorGraphics.Mobile)
            return;
        s_seen = s_settled = null;
        s_room = AppWindow.RoomChanges;
        AppWindow.Mode = windowMode ? WindowMode.Window : WindowMode.FullScreen;
        if (windowMode)
            AppWindow.Resize(width, height);
    }

    /// <summary>Makes a window large enough to be used and small enough for the screen, where that is known.</summary>
    public static void FitWindow(ref int width, ref int height, int screenWidth, int screenHeight)
    {
        width = Math.Max(width, (int)COptionDlg.MIN_WINDOW.Width);
        height = Math.Max(height, (int)COptionDlg.MIN_WINDOW.Height);
        if (screenWidth < 1 || screenHeight < 1)
            return;
        width = Math.Min(width, screenWidth);
        height = Math.Min(height, Math.Max((int)COptionDlg.MIN_WINDOW.Height, screenHeight - WindowFrameMargin));
    }

    // The player chose another screen in the game's options.
    private static void TakeScreen(bool windowMode, int width, int height, bool vsync)
    {
        if (width < 1 || height < 1)
            (width, height) = (IniWidth, IniHeight);
        var size = new Resolution((uint)width, (uint)height);
        var isOther = (windowMode, size) != (IniWindowMode, WindowSize() ?? new Resolution((uint)IniWidth, (uint)IniHeight));
        IniWindowMode = windowMode;
        if (size != s_settled) // else it is what the window has anyway, which may be less than was chosen
            (IniWidth, IniHeight) = (width, height);
        IniVSync = vsync;
        if (isOther)
            ApplyScreen(windowMode, width, height, vsync);
        else
            Loop.VSync = vsync ? 1 : 0; // a window that was pulled larger than a chosen one may be stays so
        if (VelquorSettings.Current.vsync != vsync)
        {
            VelquorSettings.Current.vsync = vsync;
            VelquorSettings.Save();
        }
        VelquorFrameRate.Apply();
    }

    [Reset(Lifetime.Host)]
    private static void ResetScreenStatics()
    {
        LastApply = "";
        s_seen = s_settled = null;
        s_room = 0;
    }
}
