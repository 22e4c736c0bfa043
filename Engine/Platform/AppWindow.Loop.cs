using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Ombra;

public static unsafe partial class AppWindow
{
    private static SDL_Window* window;
    private static SDL_Window* unseen; // only holds the context of an offscreen run
    private static SDL_GLContextState* context;
    private static int interval;
    private static bool swapWaits; // for the screen; on Wayland that might be for ever, since it can go
    private static bool isHeld; // while a frame runs that Windows only lets in

    /// <summary>Makes the window and its OpenGL context. Headless there is none.</summary>
    internal static void Open(LoopOptions options)
    {
        mode = WindowMode.Window;
        Focused = true;
        HasIcon = false;
        RoomChanges = 0;
        IsCarried = false;
        dpiWithoutScreen = options.Dpi;
        Insets = ParseInsets(Platform.Option("safe-area"));
        if (options is { Headless: true, Offscreen: true })
            OpenOffscreen(options);
        if (options.Headless)
            return;
        PictureLibrary.Check();
        SDL3.SDL_SetHint(SDL3.SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_WINDOWS_CLOSE_ON_ALT_F4, "0"u8); // Alt with a function key is the program's
        SDL3.SDL_SetHint(SDL3.SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"u8); // whoever closes the window is asked, a session that ends is not
        SDL3.SDL_SetHint(SDL3.SDL_HINT_MOUSE_EMULATE_WARP_WITH_RELATIVE, "0"u8); // or a quick turn would change its speed midway
        SDL3.SDL_SetHint(SDL3.SDL_HINT_MOUSE_RELATIVE_SYSTEM_SCALE, "1"u8); // as fast as before, once the pointer is caught at an edge
        // A desktop takes fingers for the mouse.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_TOUCH_MOUSE_EVENTS, Platform.Touch ? "0"u8 : "1"u8);
        OpenOnScreen(options);
        ScreenFaults.Watch(window);
        HearPresses();
        interval = -1;
        swapWaits = SDL3.SDL_GetCurrentVideoDriver() != "wayland";
        OpenPointer();
        Focused = (SDL3.SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) != 0;
        SDL3.SDL_StartTextInput(window);
        Resize(options.Width, options.Height);
        WatchRoom();
        ApplySleepTimeout();
        EndSignals.Open();
        SDL3.SDL_AddEventWatch(&GoOnWhileHeld, 0);
    }

    // While the player moves the window or its edge, Windows keeps the thread, and only asks for a new picture again and again.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool GoOnWhileHeld(nint data, SDL_Event* e)
    {
        const int whileHeld = 1;
        if (isHeld || e->Type != SDL_EventType.SDL_EVENT_WINDOW_EXPOSED || e->window.data1 != whileHeld || !MainThread.Here)
            return true;
        isHeld = true;
        Pump(); // the frame has to know the size that the window has by now
        Loop.FrameWithinPump();
        isHeld = false;
        return true;
    }

    private static void OpenOffscreen(LoopOptions options)
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        var driver = SDL3.SDL_GetHint(SDL3.SDL_HINT_VIDEO_DRIVER);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        bool started = SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, driver);
        if (!started)
            throw Failed("Nothing can be drawn without a screen here");
        try
        {
            OpenWindow(options);
        }
        catch
        {
            Close();
            throw;
        }
        unseen = window;
        window = null;
    }

    private static void OpenWindow(LoopOptions options)
    {
        Ask(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        Ask(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        Ask(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL3.SDL_GL_CONTEXT_PROFILE_CORE);
        Ask(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, SDL3.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        window = SDL3.SDL_CreateWindow(options.Title, options.Width, options.Height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (window == null)
            throw Failed("The window could not be opened; a newer graphics driver may help");
        // Only a window knows how many of the window system's units a point has.
        if (Units(options.Width) != options.Width)
            SDL3.SDL_SetWindowSize(window, Units(options.Width), Units(options.Height));
        context = SDL3.SDL_GL_CreateContext(window);
        // Without a driver of the card's maker, Windows gives a context of OpenGL 1.1 all the same.
        if (context == null || !IsNewEnough(GlVersion()))
            throw Failed("The graphics card offers no OpenGL 3.3; a newer driver may help");

        static void Ask(SDL_GLAttr what, int value) => SDL3.SDL_GL_SetAttribute(what, value);
    }

    /// <summary>Whether a driver that calls its version so can draw the game. Its number comes first, and what else it says follows a blank.</summary>
    internal static bool IsNewEnough(string? version)
    {
        const int major = 3, minor = 3;
        var numbers = (version ?? "").Split(' ')[0].Split('.');
        return numbers.Length > 1 && int.TryParse(numbers[0], CultureInfo.InvariantCulture, out var first) &&
            int.TryParse(numbers[1], CultureInfo.InvariantCulture, out var second) && (first, second).CompareTo((major, minor)) >= 0;
    }

    private static string? GlVersion()
    {
        const uint version = 0x1F02; // GL_VERSION
        var getString = (delegate* unmanaged<uint, nint>)GlFunction("glGetString");
        return getString == null ? null : Marshal.PtrToStringUTF8(getString(version));
    }

    /// <summary>The screen has gone, and the system ends the program after this.</summary>
    internal static void Lose()
    {
        window = null;
        Loop.SaveAll();
    }

    internal static void Close()
    {
        if (unseen != null)
            window = unseen;
        unseen = null;
        if (Loop.Headless && window == null)
            return;
        EndSignals.Close();
        SDL3.SDL_RemoveEventWatch(&GoOnWhileHeld, 0);
        if (context != null)
            SDL3.SDL_GL_DestroyContext(context);
        context = null;
        WaylandMouse.Close();
        if (window != null)
            SDL3.SDL_DestroyWindow(window);
        window = null;
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>Acts on size, focus, close and suspend, and tells the components.</summary>
    internal static void Deliver()
    {
        // A listener may pump the window, which adds events.
        for (var i = 0; i < SystemEvents.Queue.Count; i++)
        {
            switch (SystemEvents.Queue[i].Kind)
            {
                case SystemEventKind.Resized when window != null:
                    var (width, height) = PixelSize();
                    SetSize(width, height);
                    break;
                case SystemEventKind.FocusGained:
                    SetFocus(true);
                    break;
                case SystemEventKind.FocusLost:
                    SetFocus(false);
                    break;
                case SystemEventKind.Suspended:
                    World.Tell(Hooks.Pause, true);
                    break;
                case SystemEventKind.Resumed:
                    World.Tell(Hooks.Pause, false);
                    break;
                case SystemEventKind.LowMemory:
                    LowMemory.Raise();
                    break;
                case SystemEventKind.CloseAsked:
                    if (!StaysOpen())
                        Loop.Quit();
                    break;
            }
        }
    }

    /// <summary>The window's content in pixels; 0 x 0 without a window.</summary>
    internal static (int Width, int Height) PixelSize()
    {
        int width = 0, height = 0;
        if (window != null)
            SDL3.SDL_GetWindowSizeInPixels(window, &width, &height);
        return (width, height);
    }

    /// <summary>A thread draws with one context at a time: who runs several engines on one calls this before each turn.</summary>
    internal static void TakeThread()
    {
        if (context != null)
            SDL3.SDL_GL_MakeCurrent(window != null ? window : unseen, context);
    }

    /// <summary>The address of an OpenGL function; 0 when the driver lacks it.</summary>
    internal static nint GlFunction(string name) => SDL3.SDL_GL_GetProcAddress(name);

    /// <summary>How many frames a second the screen shows where <see cref="Swap"/> does not wait for it; 0 where it does.</summary>
    internal static float RateToKeep => window == null || swapWaits || Loop.VSync == 0 ? 0 : RefreshRate;

    /// <summary>Shows what was drawn.</summary>
    internal static void Swap()
    {
        if (window == null)
            return;
        var wanted = swapWaits ? Loop.VSync : 0;
        if (interval != wanted)
            SDL3.SDL_GL_SetSwapInterval(interval = wanted);
        SDL3.SDL_GL_SwapWindow(window);
    }

    private static InvalidOperationException Failed(string what) => new($"{what} ({SDL3.SDL_GetError()}).");

    private static bool StaysOpen()
    {
        try
        {
            return CloseAsked?.Invoke() == true;
        }
        catch (Exception e)
        {
            Faults.Report(e, null, "The answer to the close button");
            return false;
        }
    }

    private static void SetFocus(bool focused)
    {
        if (Focused == focused)
            return;
        Focused = focused;
        World.Tell(Hooks.Focus, focused);
    }
}
