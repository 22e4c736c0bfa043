using SDL;

namespace Ombra;

public static unsafe partial class AppWindow
{
    private static SDL_Window* window;
    private static SDL_GLContextState* context;
    private static int interval;

    /// <summary>The window system's handle; 0 without a window.</summary>
    internal static nint Handle => (nint)window;

    /// <summary>Makes the window and its OpenGL context. Headless there is none.</summary>
    internal static void Open(LoopOptions options)
    {
        if (options.Headless) return;
        if (!SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw Failed("There is no screen to open a window on");
        Ask(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        Ask(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        Ask(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL3.SDL_GL_CONTEXT_PROFILE_CORE);
        Ask(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, SDL3.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        window = SDL3.SDL_CreateWindow(options.Title, options.Width, options.Height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (window == null) throw Failed("The window could not be opened");
        context = SDL3.SDL_GL_CreateContext(window);
        if (context == null) throw Failed("The graphics card offers no OpenGL 3.3; a newer driver may help");
        interval = -1;

        static void Ask(SDL_GLAttr what, int value) => SDL3.SDL_GL_SetAttribute(what, value);
        static InvalidOperationException Failed(string what) => new($"{what} ({SDL3.SDL_GetError()}).");
    }

    internal static void Close()
    {
        if (context != null) SDL3.SDL_GL_DestroyContext(context);
        if (window == null) return;
        SDL3.SDL_DestroyWindow(window);
        SDL3.SDL_Quit();
        window = null;
        context = null;
    }

    /// <summary>Moves what the system has to say into <see cref="SystemEvents"/>.</summary>
    internal static void Pump()
    {
        if (window == null) return;
        SDL_Event e;
        while (SDL3.SDL_PollEvent(&e))
        {
            var kind = e.Type switch
            {
                SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED => SystemEventKind.Resized,
                SDL_EventType.SDL_EVENT_QUIT => SystemEventKind.CloseAsked,
                _ => SystemEventKind.None,
            };
            if (kind != SystemEventKind.None) SystemEvents.Queue.Add(new SystemEvent(kind, Clock.Real));
        }
    }

    /// <summary>Acts on size, focus, close and suspend, and tells the components.</summary>
    internal static void Deliver()
    {
        // A listener may pump the window, which adds events.
        for (int i = 0; i < SystemEvents.Queue.Count; i++)
        {
            var e = SystemEvents.Queue[i];
            if (e.Kind == SystemEventKind.Resized)
            {
                var (width, height) = PixelSize();
                if ((width, height) == Size) continue;
                (Graphics.Width, Graphics.Height) = (width, height);
                Resized.Raise();
            }
            else if (e.Kind == SystemEventKind.CloseAsked && CloseAsked?.Invoke() != true)
            {
                Loop.Quit();
            }
        }
    }

    /// <summary>The window's content in pixels; 0 x 0 without a window.</summary>
    internal static (int Width, int Height) PixelSize()
    {
        int width = 0, height = 0;
        if (window != null) SDL3.SDL_GetWindowSizeInPixels(window, &width, &height);
        return (width, height);
    }

    /// <summary>The address of an OpenGL function; 0 when the driver lacks it.</summary>
    internal static nint GlFunction(string name) => SDL3.SDL_GL_GetProcAddress(name);

    /// <summary>Shows what was drawn.</summary>
    internal static void Swap()
    {
        if (window == null) return;
        if (interval != Loop.VSync) SDL3.SDL_GL_SetSwapInterval(interval = Loop.VSync);
        SDL3.SDL_GL_SwapWindow(window);
    }
}
