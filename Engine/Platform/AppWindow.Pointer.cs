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
            SDL3.SDL_GetMouseState(&x, &y);
            var place = Pixel(x, y);
            return SDL3.SDL_GetMouseFocus() == window ? place : Outside(place);
        }
    }

    private static float Density => window == null ? 1 : Math.Max(0.1f, SDL3.SDL_GetWindowPixelDensity(window));

    internal static void ShowPointer(bool visible)
    {
        if (window == null)
            return;
        if (visible)
            SDL3.SDL_ShowCursor();
        else
            SDL3.SDL_HideCursor();
    }

    /// <summary>Holds the pointer where it is; only its movements arrive.</summary>
    internal static void HoldPointer(bool hold)
    {
        if (window != null)
            Try(SDL3.SDL_SetWindowRelativeMouseMode(window, hold), "The pointer could not be held");
    }

    internal static void MovePointer(Vector2 to)
    {
        if (window == null)
            return;
        var place = new Vector2(to.X, PixelSize().Height - to.Y);
        inPixel = place - Floor(place);
        SDL3.SDL_WarpMouseInWindow(window, MathF.Floor(place.X) / Density, MathF.Floor(place.Y) / Density);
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

    private static int Units(int pixels) => (int)MathF.Round(pixels / Density);
}
