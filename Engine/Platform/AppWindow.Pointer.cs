using SDL;

namespace Ombra;

/// <summary>The system's pointer. The window system counts in units of its own from the top left, the engine in pixels from the bottom left.</summary>
public static unsafe partial class AppWindow
{
    // Far enough that coarser coordinates see it too, and that nothing shows of a pointer that the game draws.
    private const float Away = 64;

    // Where in its pixel the pointer is, from the top left. The system knows whole pixels only. What code puts between them stays there as it moves on:
    // else a hand that only moves sideways would also seem to move up or down.
    private static Vector2 inPixel;

    private static bool isShown, isPointerHeld;
    private static PointerTrail trail;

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

    internal static void ShowPointer(bool visible)
    {
        isShown = visible;
        if (window == null)
            return;
        if (visible && !isPointerHeld)
            SDL3.SDL_ShowCursor();
        else
            SDL3.SDL_HideCursor();
    }

    /// <summary>Lets the hand move on and on: no edge stops the pointer, only its movements arrive, and it does not show. False without a window.</summary>
    internal static bool HoldPointer()
    {
        if (window == null || isPointerHeld)
            return window != null;
        isPointerHeld = true;
        if (!CanWarp)
        {
            Hold(true);
            SDL3.SDL_PumpEvents(); // sends it now: what the hand moves before it arrives is lost
            return true;
        }
        SDL3.SDL_HideCursor(); // there are window systems that put no pointer elsewhere while it shows
        float x, y;
        SDL3.SDL_GetMouseState(&x, &y);
        trail = new PointerTrail(new Vector2(x, y));
        KeepFromEdges();
        return true;
    }

    /// <summary>The player has the pointer back, at that place.</summary>
    internal static void LetPointerGo(Vector2 at)
    {
        if (window == null || !isPointerHeld)
            return;
        isPointerHeld = false;
        if (!CanWarp)
            Hold(false);
        MovePointer(at);
        SDL3.SDL_ShowCursor(); // there are window systems that take it over only then
        ShowPointer(isShown);
    }

    internal static void MovePointer(Vector2 to)
    {
        if (window == null)
            return;
        var place = new Vector2(to.X, PixelSize().Height - to.Y);
        inPixel = place - Floor(place);
        SDL3.SDL_WarpMouseInWindow(window, MathF.Floor(place.X) / Density, MathF.Floor(place.Y) / Density);
    }

    // Seldom, as some systems drop what the hand moves meanwhile.
    private static void KeepFromEdges()
    {
        if (!isPointerHeld || !CanWarp || !Focused)
            return;
        int width, height;
        SDL3.SDL_GetWindowSize(window, &width, &height);
        var middle = new Vector2(width / 2, height / 2);
        var off = Vector2.Abs(trail.Last - middle);
        if (off.X < width / 8f && off.Y < height / 8f)
            return;
        trail.Put(middle);
        SDL3.SDL_WarpMouseInWindow(window, middle.X, middle.Y);
    }

    // The system's own way, which on X11 begins only once no button is down.
    private static void Hold(bool hold) => Try(SDL3.SDL_SetWindowRelativeMouseMode(window, hold), "The pointer could not be held");

    private static Vector2 MovedBy(in SDL_MouseMotionEvent e)
    {
        var way = isPointerHeld && CanWarp ? trail.Follow(new Vector2(e.x, e.y)) : new Vector2(e.xrel, e.yrel);
        return new Vector2(way.X, -way.Y) * Density;
    }

    // Nothing of the window is below the pointer any more, and its position shall say so.
    private static Vector2 Outside(Vector2 last)
    {
        var (width, height) = PixelSize();
        float left = last.X, right = width - last.X, bottom = last.Y, top = height - last.Y;
        var nearest = Math.Min(Math.Min(left, right), Math.Min(bottom, top));
        if (nearest < 0)
            return last;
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

    private static Vector2 Floor(Vector2 place) => new(MathF.Floor(place.X), MathF.Floor(place.Y));
}
