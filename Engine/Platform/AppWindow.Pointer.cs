using SDL;

namespace Ombra;

/// <summary>The system's pointer. The window system counts in units of its own from the top left, the engine in pixels from the bottom left.</summary>
public static unsafe partial class AppWindow
{
    // Far enough that coarser coordinates see it too, and that nothing shows of a pointer that the game draws.
    private const float Away = 256;

    // Where in its pixel the pointer is, from the top left. The system knows whole pixels only. What code puts between them stays there as it moves on:
    // else a hand that only moves sideways would also seem to move up or down.
    private static Vector2 inPixel;

    private static bool isShown, isPointerHeld, isLocked, isCaught;

    // Nothing is to be seen of it either. Xwayland catches a pointer that was put elsewhere, and lets it go only once there is one again.
    private static SDL_Cursor* clear;

    /// <summary>Whether programs may move the pointer here.</summary>
    internal static bool CanWarp { get; set; } = true;

    /// <summary>Where the pointer is now, or beyond the edge over which it left; none without a window.</summary>
    internal static Vector2? PointerPosition
    {
        get
        {
            if (window == null)
                return null;
            float x, y;
            int left = 0, top = 0;
            SDL3.SDL_GetMouseState(&x, &y);
            if (CanWarp)
            {
                // That was the last movement, and since then the window may have gone from under the pointer.
                SDL3.SDL_GetGlobalMouseState(&x, &y);
                SDL3.SDL_GetWindowPosition(window, &left, &top);
            }
            var place = Pixel(x - left, y - top);
            return IsPointerInside ? place : Outside(place);
        }
    }

    /// <summary>Whether the pointer is over the window, and over nothing in front of it.</summary>
    internal static bool IsPointerInside => window != null && SDL3.SDL_GetMouseFocus() == window;

    private static float Density => window == null ? 1 : Math.Max(0.1f, SDL3.SDL_GetWindowPixelDensity(window));

    private static void OpenPointer()
    {
        CanWarp = !IsWayland;
        clear = SDL3.SDL_GetCurrentVideoDriver() == "x11" ? MakeClear() : null;
        inPixel = new(0.5f);
        (isShown, isPointerHeld, isLocked, isCaught) = (true, false, false, false);
        ForgetHand();
    }

    // One pixel, as faint as can be.
    private static SDL_Cursor* MakeClear()
    {
        var pixel = stackalloc byte[] { 0, 0, 0, 1 };
        var surface = SDL3.SDL_CreateSurfaceFrom(1, 1, SDL3.SDL_PIXELFORMAT_RGBA32, (nint)pixel, 4);
        var made = SDL3.SDL_CreateColorCursor(surface, 0, 0);
        SDL3.SDL_DestroySurface(surface);
        return made;
    }

    internal static void ShowPointer(bool visible)
    {
        isShown = visible;
        if (window == null)
            return;
        if (isPointerHeld || (!visible && clear == null))
        {
            SDL3.SDL_HideCursor();
            return;
        }
        SDL3.SDL_SetCursor(visible ? SDL3.SDL_GetDefaultCursor() : clear);
        SDL3.SDL_ShowCursor();
    }

    /// <summary>
    /// Lets the hand move on and on: no edge stops it, only its movements arrive, and the pointer does not show. False without a window.
    /// </summary>
    /// <param name="locked">Whether that lasts when no button is down, so that no other window may come under the pointer.</param>
    internal static bool HoldPointer(bool locked = false)
    {
        isLocked = locked;
        if (window == null || isPointerHeld)
            return window != null;
        isPointerHeld = begins = true;
        ShowPointer(isShown); // there are window systems that put no pointer elsewhere while it shows
        KeepFromEdges();
        return true;
    }

    /// <summary>The player has the pointer back, at that place. True when the system may not put it there at once.</summary>
    internal static bool LetPointerGo(Vector2 at)
    {
        if (window == null || !isPointerHeld)
            return false;
        var wasCaught = isCaught;
        isPointerHeld = false;
        if (wasCaught || told != Unit(at)) // some systems drop what the hand moves meanwhile
            MovePointer(at); // while it is caught, that only says where it comes back
        if (wasCaught)
            Catch(false);
        ShowPointer(isShown);
        return wasCaught && !CanWarp;
    }

    internal static void MovePointer(Vector2 to)
    {
        if (window != null)
            Put(Unit(to));
    }

    private static void Put(Vector2 there)
    {
        if (isCaught || told != put)
            left = isCaught ? null : told; // a hand that was told nowhere may be anywhere
        told = put = there;
        SDL3.SDL_WarpMouseInWindow(window, there.X, there.Y);
    }

    // The system's own way to hold it, in which it tells movements alone
    private static void Catch(bool hold)
    {
        isCaught = hold;
        Try(SDL3.SDL_SetWindowRelativeMouseMode(window, hold), "The pointer could not be held");
        if (hold && !CanWarp)
            SDL3.SDL_PumpEvents(); // sends it now: what the hand moves before it arrives is lost
    }

    // Nothing of the window is below the pointer any more, and its position shall say so.
    private static Vector2 Outside(Vector2 last)
    {
        var (width, height) = PixelSize();
        last = Vector2.Clamp(last, default, new Vector2(width, height));
        float left = last.X, right = width - last.X, bottom = last.Y, top = height - last.Y;
        var nearest = Math.Min(Math.Min(left, right), Math.Min(bottom, top));
        if (nearest == left)
            return last with { X = -Away };
        if (nearest == right)
            return last with { X = width + Away };
        return last with { Y = nearest == bottom ? -Away : height + Away };
    }

    /// <summary>Window pixels from the bottom left for a place in the window system's units.</summary>
    private static Vector2 Pixel(float x, float y)
    {
        // A hair more, since a pixel's number may come back a hair too small.
        var place = Floor(new Vector2(x, y) * Density + new Vector2(0.001f)) + inPixel;
        return new Vector2(place.X, PixelSize().Height - place.Y);
    }

    // The other way round, for a pointer that goes on from there
    private static Vector2 Unit(Vector2 position)
    {
        var place = new Vector2(position.X, PixelSize().Height - position.Y);
        inPixel = place - Floor(place);
        return Floor(place) / Density;
    }

    private static Vector2 Floor(Vector2 place) => new(MathF.Floor(place.X), MathF.Floor(place.Y));
}
