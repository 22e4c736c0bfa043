using SDL;

namespace Ombra;

// How large the window is, and the room that it has. Its sizes count in points, the pixels of a plain screen: so it shows as large on a dense one.
public static unsafe partial class AppWindow
{
    private static (int Width, int Height) smallest, given;
    private static bool hasOtherRoom, mayReachOut;

    // The screen on which the window is, the one before, and since when.
    private static (SDL_DisplayID Now, SDL_DisplayID Before, double Since) screen;

    /// <summary>How many pixels wide a point is: 1 on a plain screen, 2 where the system shows everything twice as large.</summary>
    public static float PointPixels => window == null ? 1 : Math.Max(1, Dpi / PlainDpi);

    /// <summary>
    /// The size in points that the window's content was given. On a screen of another density it may show larger or smaller, since some systems leave
    /// its pixels alone.
    /// </summary>
    public static (int Width, int Height) PointSize => window == null ? Size : given;

    /// <summary>Whether the window shows as large as <see cref="PointSize"/> says, and the screen has room for that.</summary>
    public static bool IsAsGiven
    {
        get
        {
            if (window == null)
                return true;
            int width, height;
            SDL3.SDL_GetWindowSize(window, &width, &height);
            return AsRoomAllows(Units(given.Width), Units(given.Height)) == (width, height);
        }
    }

    /// <summary>The player cannot make the window smaller than this, in points, unless the screen has less room.</summary>
    public static (int Width, int Height) SmallestSize
    {
        get => smallest;
        set
        {
            smallest = value;
            ApplySmallestSize();
        }
    }

    /// <summary>How often the screen has got more or less room for the window, or another density. The window keeps its size until somebody calls <see cref="Resize"/>.</summary>
    public static int RoomChanges { get; private set; }

    /// <summary>Whether the last of these changes was that the window came to another screen. Unlike a screen that changes, this leaves its size to the player.</summary>
    public static bool CameOver { get; private set; }

    /// <summary>Whether the player holds the window while its room changes, which counts once he lets it go.</summary>
    public static bool IsCarried { get; private set; }

    /// <summary>Whether the window's size is its own, and not that of a screen which it fills, also by the system's button for that.</summary>
    public static bool HasOwnSize => window == null ||
        (SDL3.SDL_GetWindowFlags(window) & (SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) == 0;

    /// <summary>As many points as that many pixels are wide.</summary>
    public static int Points(int pixels) => (int)MathF.Round(pixels / PointPixels);

    /// <summary>Gives the window's content this size in points, as far as the screen has room. A window has it from the next frame on, and moves when it would reach out of the screen.</summary>
    public static void Resize(int width, int height)
    {
        if (PointSize == (width, height) && IsAsGiven)
            return;
        if (window == null)
        {
            SetSize(width, height);
            return;
        }
        SDL3.SDL_SyncWindow(window); // after the full screen it may be maximized again
        if (IsMaximized)
        {
            SDL3.SDL_RestoreWindow(window); // or it would keep its size
            SDL3.SDL_SyncWindow(window);
            ApplySmallestSize(); // once the window has its new size, this would take it back
        }
        (width, height) = AsRoomAllows(Units(width), Units(height));
        Try(SDL3.SDL_SetWindowSize(window, width, height), "The window could not change its size");
        SDL3.SDL_SyncWindow(window); // one that filled the screen just now has no place of its own before
        KeepOnScreen();
        NoteSize();
    }

    private static void NoteSize()
    {
        var (width, height) = PixelSize();
        given = (Points(width), Points(height));
    }

    private static bool IsWayland => SDL3.SDL_GetCurrentVideoDriver() == "wayland";

    private static bool IsMaximized => (SDL3.SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0;

    private static void WatchRoom()
    {
        ScreenNews.Ask(window);
        screen = (SDL3.SDL_GetDisplayForWindow(window), 0, 0);
        hasOtherRoom = mayReachOut = false;
        ApplySmallestSize();
        NoteSize();
    }

    // Whoever drags the window to another screen lets it go first.
    private static void FollowRoom()
    {
        if (!hasOtherRoom)
            return;
        var wasCarried = IsCarried;
        IsCarried = SDL3.SDL_GetGlobalMouseState(null, null) != 0;
        if (IsCarried)
            return;
        var now = SDL3.SDL_GetDisplayForWindow(window);
        if (now == 0)
            return; // all are off
        hasOtherRoom = false;
        if (now != screen.Now)
        {
            // One that reaches over to another screen may be back by taking that one's size, and must not go to and fro for ever.
            const double soon = 2;
            if (!wasCarried && now == screen.Before && Clock.Real < screen.Since + soon)
                return;
            screen = (now, screen.Now, Clock.Real);
        }
        ApplySmallestSize();
        if (mayReachOut && HasOwnSize)
            KeepOnScreen();
        CameOver = !mayReachOut;
        mayReachOut = false;
        RoomChanges++;
    }

    // One that fills the screen has to follow it, also when that becomes smaller. The window library brings back the size from before with each new limit:
    // on Wayland even that of a maximized window, which needs none there.
    private static void ApplySmallestSize()
    {
        if (window == null || (IsMaximized && IsWayland))
            return;
        var (width, height) = IsMaximized ? (0, 0) : AsRoomAllows(Units(smallest.Width), Units(smallest.Height));
        int lastWidth, lastHeight;
        SDL3.SDL_GetWindowMinimumSize(window, &lastWidth, &lastHeight);
        if ((width, height) != (lastWidth, lastHeight))
            SDL3.SDL_SetWindowMinimumSize(window, width, height);
    }

    private static void KeepOnScreen()
    {
        if (!FindRoom(out var room))
            return;
        int x, y, width, height;
        SDL3.SDL_GetWindowPosition(window, &x, &y);
        SDL3.SDL_GetWindowSize(window, &width, &height);
        var there = (Fit(x, room.x, room.x + room.w - width), Fit(y, room.y, room.y + room.h - height));
        if (there != (x, y))
            SDL3.SDL_SetWindowPosition(window, there.Item1, there.Item2);

        // What does not fit keeps its left and its title on the screen.
        static int Fit(int at, int first, int last) => Math.Max(first, Math.Min(at, last));
    }

    private static (int Width, int Height) AsRoomAllows(int width, int height) =>
        FindRoom(out var room) ? (Math.Min(width, room.w), Math.Min(height, room.h)) : (width, height);

    // Where the window's content may lie: the screen without the system's bars and the window's own frame, in the window system's units.
    private static bool FindRoom(out SDL_Rect room)
    {
        SDL_Rect found;
        int left, right, top, bottom;
        bool isKnown = SDL3.SDL_GetDisplayUsableBounds(SDL3.SDL_GetDisplayForWindow(window), &found);
        SDL3.SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
        room = new SDL_Rect { x = found.x + left, y = found.y + top, w = found.w - left - right, h = found.h - top - bottom };
        return isKnown && room.w > 0 && room.h > 0;
    }

    // The window system counts pixels on some systems, and points on others.
    private static int Units(int points) => (int)MathF.Round(points * PointPixels / Density);
}
