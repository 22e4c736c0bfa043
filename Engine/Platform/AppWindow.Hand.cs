using SDL;

namespace Ombra;

/// <summary>
/// How far the hand goes while the pointer is held. X11 tells that itself. Elsewhere the places of the pointer do, and where an edge is near, the system's
/// way to hold it: a hand that sends places (a pen, a remote desktop, the host of a virtual machine) is told badly there or not at all.
/// </summary>
public static unsafe partial class AppWindow
{
    // So near to an edge a quick hand could reach it within a frame.
    private const float NearestEdge = 32, QuickStart = 6000;

    // No hand goes that far before its first movement is told: it was elsewhere than the pointer.
    private const float FarStart = 64;

    // Where the hand was when a turn ended. One that sends places goes on from there.
    private static Vector2? left;

    // Whether the next movement is the first of a turn
    private static bool begins;

    private static Vector2 wayInFrame, wayBefore;

    // Whether a mouse was the last to move, as far as the system tells. Others are best left where they are.
    private static bool isMouse;

    private static void ForgetHand()
    {
        (left, begins) = (null, false);
        (wayInFrame, wayBefore, isMouse) = (default, default, true);
        ForgetHandOfX11();
    }

    private static void BeginTurn() => begins = true;

    private static void EndTurn() => left = isCaught ? null : Told();

    // In pixels. But while it is held, only the hand counts, and a dense screen makes no more of it.
    private static Vector2 MovedBy(in SDL_MouseMotionEvent e)
    {
        var way = new Vector2(e.xrel, e.yrel);
        if (isPointerHeld && !isCaught && HearsHand)
            way = e.which == Hand ? way : default;
        else if (isPointerHeld && !isCaught && begins)
            way = First(new Vector2(e.x, e.y), way);
        begins = false;
        wayInFrame += way;
        return new Vector2(way.X, -way.Y) * (isPointerHeld ? 1 : Density);
    }

    // A mouse begins where the pointer was put, another hand where it was: whichever is nearer. One that comes from afar begins only now.
    private static Vector2 First(Vector2 place, Vector2 way)
    {
        if (left is { } last && Vector2.Distance(place, last) < way.Length())
            way = place - last;
        return way.Length() > Math.Max(FarStart, QuickStart * Clock.RealDelta) ? default : way;
    }

    private static void KeepFromEdges()
    {
        (wayBefore, wayInFrame) = (wayInFrame, default);
        if (!isPointerHeld || isCaught || !Focused || !(isLocked || (isMouse && IsNearEdge())))
            return;
        if (HearsHand && !isLocked)
            Put(Middle());
        else
            Catch(true);
    }

    private static bool IsNearEdge()
    {
        var (at, room) = (Told(), 2 * Middle());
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

    // Where the system has told the pointer last
    private static Vector2 Told()
    {
        float x, y;
        SDL3.SDL_GetMouseState(&x, &y);
        return new Vector2(x, y);
    }
}
