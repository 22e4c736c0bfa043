using SDL;

namespace Ombra;

public static unsafe partial class AppWindow
{
    private static bool? hasScreen; // as the last start found

    /// <summary>Whether the system can show windows.</summary>
    internal static bool HasScreen()
    {
        if (hasScreen == null && StartVideo())
            SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        return hasScreen == true;
    }

    // On X11 OpenGL comes by GLX, which the servers of remote desktops lack or have in a very old version. EGL needs nothing of them.
    private static void OpenOnScreen(LoopOptions options)
    {
        if (TryToOpen(options, out var isX11) is not { } fault)
            return;
        if (!isX11)
            throw fault;
        InvalidOperationException? other;
        try
        {
            SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_FORCE_EGL, "1"u8);
            other = TryToOpen(options, out _);
        }
        finally
        {
            SDL3.SDL_ResetHint(SDL3.SDL_HINT_VIDEO_FORCE_EGL); // the next start may find another screen
        }
        if (other != null)
        {
            EngineLog.Warn(other.Message);
            throw fault;
        }
        EngineLog.Info("GLX does not do here, so EGL is used.");
    }

    private static InvalidOperationException? TryToOpen(LoopOptions options, out bool isX11)
    {
        isX11 = false;
        if (!StartVideo())
            return Failed("There is no screen to open a window on; start it from a desktop");
        try
        {
            isX11 = SDL3.SDL_GetCurrentVideoDriver() == "x11";
            if (isX11)
                ScreenFaults.Outlive();
            OpenWindow(options);
            return null;
        }
        catch (InvalidOperationException fault)
        {
            Close();
            return fault;
        }
        catch
        {
            Close();
            throw;
        }
    }

    // Wayland's library prints an error where it doesn't know in which folder to look for a desktop. Where nothing speaks of one, it isn't asked.
    private static bool StartVideo()
    {
        var isWithoutWayland = OperatingSystem.IsLinux() && SDL3.SDL_GetHint(SDL3.SDL_HINT_VIDEO_DRIVER) == null &&
            IsUnset("XDG_RUNTIME_DIR") && IsUnset("WAYLAND_DISPLAY") && IsUnset("WAYLAND_SOCKET");
        if (isWithoutWayland)
            SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "x11,kmsdrm"u8); // all others that it would try by itself
        bool started = SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        hasScreen = started;
        if (isWithoutWayland)
            SDL3.SDL_ResetHint(SDL3.SDL_HINT_VIDEO_DRIVER);
        return started;

        static bool IsUnset(string variable) => string.IsNullOrEmpty(Platform.Env(variable));
    }
}
