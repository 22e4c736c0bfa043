using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Ombra;

/// <summary>
/// X11 ends a program whose request it cannot fulfil, although some fail by chance: a window manager may take the frame of a window away
/// while the place of that frame is asked for. Here such a request is told and forgotten. Where the screen itself has gone, as when the player
/// logs out, the program ends in order.
/// </summary>
internal static unsafe partial class ScreenFaults
{
    // Where X11 tells what went wrong and which request it was.
    private const int Code = 32, Request = 33;

    private const short HangUp = 0x10;

    private static int wayland = -1; // the connection

    /// <summary>For X11. Opening the window may already meet such a request.</summary>
    internal static void Outlive()
    {
        XSetErrorHandler(&Tell);
        XSetIOErrorHandler(&Save);
    }

    /// <summary>Has <see cref="IsScreenGone"/> look after the window's connection, if it is one to Wayland.</summary>
    internal static void Watch(SDL_Window* window)
    {
        var display = SDL3.SDL_GetPointerProperty(SDL3.SDL_GetWindowProperties(window), SDL3.SDL_PROP_WINDOW_WAYLAND_DISPLAY_POINTER, 0);
        wayland = display == 0 ? -1 : wl_display_get_fd(display);
    }

    /// <summary>Whether the Wayland desktop has gone. Whoever then asks for its events may wait for ever.</summary>
    internal static bool IsScreenGone()
    {
        if (wayland < 0)
            return false;
        var connection = new Watched { File = wayland };
        return poll(&connection, 1, 0) > 0 && (connection.Happened & HangUp) != 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Tell(nint display, byte* fault)
    {
        EngineLog.Warn($"The screen refused request {fault[Request]} with error {fault[Code]}.");
        return 0;
    }

    // X11 ends the program after this.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Save(nint display)
    {
        if (MainThread.Here)
            AppWindow.Lose();
        return 0;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, byte*, int> handler);

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    [LibraryImport("libwayland-client.so.0")]
    private static partial int wl_display_get_fd(nint display);

    [LibraryImport("libc")]
    private static partial int poll(Watched* files, nuint count, int milliseconds);

    private struct Watched
    {
        public int File;
        public short Wanted, Happened;
    }
}
