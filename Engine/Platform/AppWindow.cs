using System.Globalization;
using SDL;

namespace Ombra;

/// <summary>The program's one window, and the screen that it is on.</summary>
public static unsafe partial class AppWindow
{
    internal const float PlainDpi = 96;

    private static WindowMode mode;
    private static string clipboard = "";
    private static int sleepTimeout = -1;
    private static float dpiWithoutScreen = PlainDpi;

    /// <summary>In pixels.</summary>
    public static (int Width, int Height) Size => (Graphics.Width, Graphics.Height);

    public static Signal Resized { get; } = new();

    /// <summary>What covers the edges of the screen, in pixels: left, bottom, right, top. The start option "safe-area" sets it, as in "132,0,132,60".</summary>
    public static Vector4 Insets { get; set; }

    /// <summary>The part of the window that nothing covers.</summary>
    public static RectI SafeArea => new((int)Insets.X, (int)Insets.Y,
        Math.Max(0, Graphics.Width - (int)(Insets.X + Insets.Z)), Math.Max(0, Graphics.Height - (int)(Insets.Y + Insets.W)));

    /// <summary>Pixels an inch, as far as the system tells; 96 on a plain screen.</summary>
    public static float Dpi => window == null ? dpiWithoutScreen : PlainDpi * Math.Max(0.5f, SDL3.SDL_GetWindowDisplayScale(window));

    /// <summary>The size of the whole screen and how often a second it shows a picture.</summary>
    public static ScreenMode Screen
    {
        get
        {
            var now = window == null ? null : SDL3.SDL_GetDesktopDisplayMode(SDL3.SDL_GetDisplayForWindow(window));
            return now == null ? new ScreenMode(Graphics.Width, Graphics.Height, 60) : Read(now);
        }
    }

    public static float RefreshRate => Screen.Rate;

    /// <summary>The sizes that the screen offers, largest first.</summary>
    public static IReadOnlyList<ScreenMode> Modes
    {
        get
        {
            if (window == null)
                return [];
            var modes = new List<ScreenMode>();
            int count;
            var found = SDL3.SDL_GetFullscreenDisplayModes(SDL3.SDL_GetDisplayForWindow(window), &count);
            for (var i = 0; found != null && i < count; i++)
                modes.Add(Read(found[i]));
            SDL3.SDL_free((nint)found);
            return modes;
        }
    }

    /// <summary>A window, or one that fills the screen and leaves its resolution alone.</summary>
    public static WindowMode Mode
    {
        get => window == null ? mode : (SDL3.SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0 ? WindowMode.Window : WindowMode.FullScreen;
        set
        {
            if (Mode == value)
                return;
            mode = value;
            if (window != null)
                Try(SDL3.SDL_SetWindowFullscreen(window, value == WindowMode.FullScreen), "The window could not change its mode");
        }
    }

    public static bool Focused { get; private set; } = true;

    /// <summary>Asked before the window closes; true = the game took it over, and the window stays.</summary>
    public static Func<bool>? CloseAsked { get; set; }

    /// <summary>Text that the player copied, here or elsewhere.</summary>
    public static string Clipboard
    {
        get => window == null ? clipboard : SDL3.SDL_GetClipboardText() ?? "";
        set
        {
            clipboard = value;
            if (window != null)
                Try(SDL3.SDL_SetClipboardText(value), "The text could not be copied");
        }
    }

    /// <summary>0 to 1; -1 = the system's own. A desktop does not let programs change it.</summary>
    public static float Brightness
    {
        get => -1;
        set { }
    }

    /// <summary>-1 keeps the screen awake; anything else leaves it to the system.</summary>
    public static int SleepTimeout
    {
        get => sleepTimeout;
        set
        {
            sleepTimeout = value;
            ApplySleepTimeout();
        }
    }

    public static Signal LowMemory { get; } = new();

    /// <summary>Whether <see cref="SetIcon"/> was given a picture since the window opened.</summary>
    public static bool HasIcon { get; private set; }

    /// <summary>Gives the window the icon in a PNG file.</summary>
    public static void SetIcon(ReadOnlySpan<byte> png)
    {
        if (Texture.ReadImage(png, topFirst: true) is not var (width, height, pixels))
        {
            EngineLog.Warn("The window's icon is no picture.");
            return;
        }
        HasIcon = true;
        if (window == null)
            return;
        fixed (byte* first = pixels)
        {
            var surface = SDL3.SDL_CreateSurfaceFrom(width, height, SDL3.SDL_PIXELFORMAT_RGBA32, (nint)first, width * 4);
            SDL3.SDL_SetWindowIcon(window, surface); // some window systems have no icons
            SDL3.SDL_DestroySurface(surface);
        }
    }

    private static void SetSize(int width, int height)
    {
        if (Size == (width, height))
            return;
        (Graphics.Width, Graphics.Height) = (width, height);
        Resized.Raise();
    }

    private static void ApplySleepTimeout()
    {
        if (window == null)
            return;
        if (sleepTimeout == -1)
            SDL3.SDL_DisableScreenSaver();
        else
            SDL3.SDL_EnableScreenSaver();
    }

    private static ScreenMode Read(SDL_DisplayMode* m)
    {
        var density = m->pixel_density > 0 ? m->pixel_density : 1;
        return new ScreenMode((int)MathF.Round(m->w * density), (int)MathF.Round(m->h * density), m->refresh_rate > 0 ? m->refresh_rate : 60);
    }

    private static Vector4 ParseInsets(string? text)
    {
        float[] sides = [.. (text ?? "").Split(',').Select(Number)];
        return sides.Length == 4 ? new Vector4(sides) : default;

        static float Number(string s) => int.TryParse(s, CultureInfo.InvariantCulture, out var n) ? Math.Max(0, n) : 0;
    }

    private static void Try(bool done, string otherwise)
    {
        if (!done)
            EngineLog.Warn($"{otherwise} ({SDL3.SDL_GetError()}).");
    }
}
