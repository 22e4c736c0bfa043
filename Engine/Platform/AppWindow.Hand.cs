using SDL;

namespace Ombra;

/// <summary>
/// How far the hand goes while the pointer is held. X11 tells that itself. Elsewhere the places of the pointer do, until a mouse comes near an edge: then
/// the system holds it in its own way. In that, a hand that sends places (a pen, a remote desktop, the host of a virtual machine) is told badly or not at all.
/// </summary>
public static unsafe partial class AppWindow
{
    // So near to an edge a quick hand could reach it within a frame.
    private const float NearestEdge = 32, QuickStart = 6000;

    // No hand goes that far before its first movement is told: it was elsewhere than the pointer.
    private const float FarStart = 64;

    // Whether it was a mouse that moved the pointer last; none where the system tells nothing of that.
    private static bool? isMouse;

    // Whether the system told of a mouse since the pointer moved last, and whether the pointer moved in this frame
    private static bool hasMouseMoved, hasPointerMoved;

    // Where the pointer was told or put last, and where the hand was when code put it there. One that sends places goes on from there.
    private static Vector2? told, left;

    // Whether the next movement is the first of a turn
    private static bool begins;

    private static Vector2 wayInFrame, wayBefore;

    /// <summary>The system tells that it was a mouse that moved.</summary>
    internal static void HearMouse() => hasMouseMoved = true;

    private static void ForgetHand()
    {
        (isMouse, hasMouseMoved, hasPointerMoved) = (null, false, false);
        (told, left, begins) = (null, null, false);
        (wayInFrame, wayBefore) = (default, default);
        ListenToX11(Connection(SDL3.SDL_PROP_WINDOW_X11_DISPLAY_POINTER));
        WaylandMouse.Open(Connection(SDL3.SDL_PROP_WINDOW_WAYLAND_DISPLAY_POINTER));

        // None to the other window system
        static nint Connection(ReadOnlySpan<byte> name) => SDL3.SDL_GetPointerProperty(SDL3.SDL_GetWindowProperties(window), name, 0);
    }

    // In pixels. But while it is held, only the hand counts, and a dense screen makes no more of it.
    private static Vector2 MovedBy(in SDL_MouseMotionEvent e)
    {
        var way = isCaught || e.which == Hand ? new Vector2(e.xrel, e.yrel) : WayTo(new Vector2(e.x, e.y));
        wayInFrame += way;
        return new Vector2(way.X, -way.Y) * (isPointerHeld ? 1 : Density);
    }

    private static Vector2 WayTo(Vector2 place)
    {
        var from = told ?? place;
        told = place;
        hasPointerMoved |= place != put;
        if (place != put && !isPointerHeld)
            left = null;
        else if (place == put && place != from)
            left = from;
        if (isPointerHeld && HearsHand)
            return default; // it was told by itself
        if (!isPointerHeld || !begins)
            return place - from;
        begins = false;
        // A mouse begins where the pointer was put, another hand where it was. One that comes from afar begins only now.
        if (isMouse != true && left is { } last && Vector2.Distance(place, last) < Vector2.Distance(place, from))
            from = last;
        return Vector2.Distance(place, from) > Math.Max(FarStart, QuickStart * Clock.RealDelta) ? default : place - from;
    }

    private static void EndFrameOfHand()
    {
        (wayBefore, wayInFrame) = (wayInFrame, default);
        if (hasPointerMoved && !isCaught && WaylandMouse.IsHeard)
            (isMouse, hasMouseMoved) = (hasMouseMoved, false);
        hasPointerMoved = false;
        KeepFromEdges();
    }

    private static void KeepFromEdges()
    {
        if (!isPointerHeld || isCaught || !Focused || !(isLocked || (isMouse != false && IsNearEdge())))
            return;
        if (HearsHand && !isLocked)
            Put(Middle());
        else
            Catch(true);
    }

    private static bool IsNearEdge()
    {
        if (told is not { } at)
            return true;
        var room = 2 * Middle();
        return IsNear(at.X, wayBefore.X, room.X) || IsNear(at.Y, wayBefore.Y, room.Y);

        static bool IsNear(float at, float way, float length)
        {
            var near = Math.Clamp(Math.Max(QuickStart * Clock.RealDelta, 2 * Math.Abs(way)), NearestEdge, Math.Max(NearestEdge, length / 4));
            return at < near || at > length - near;
        }
    }

    private static Vector2 Middle()
    {
        int width, height;
        SDL3.SDL_GetWindowSize(window, &width, &height);
        return new Vector2(width / 2, height / 2);
    }
}
