using System.Runtime.InteropServices;
using SDL;

namespace Ombra;

/// <summary>
/// How far the hand goes, by X11. It tells first what a device has sent, and then where the pointer is by that. A mouse sends movements, which count
/// wherever the pointer is. Other hands send places, and some put the pointer there without any device: then its way counts.
/// </summary>
public static unsafe partial class AppWindow
{
    // By this name of a mouse, which none has, the window library hands on what was heard here.
    private const SDL_MouseID Hand = unchecked((SDL_MouseID)(-3));

    private const string XInput = "libXi.so.6";

    // X11's name for what all devices move; 0 where there is none
    private static int pointer;

    // What a device has sent for the event that comes next; not a number on an axis of which it said nothing
    private static (double X, double Y)? sent;

    // Where a hand that sends places was last, on the whole screen, and where code has put the pointer since, in the window
    private static Vector2? hand, put;

    // Whether all that a hand does is heard here. The pointer must be put away from the edges meanwhile, which not every system allows.
    private static bool HearsHand => pointer != 0 && CanWarp;

    private static void ListenToX11(nint display)
    {
        (pointer, sent, hand, put) = (0, null, null, null);
        if (display != 0 && NativeLibrary.TryLoad(XInput, out _))
            XIGetClientPointer(display, 0, out pointer);
    }

    private static void HearHand(byte* e)
    {
        const int movement = 6, sending = 17, sentAxes = 64;
        var device = Details(e, sending);
        if (device != null)
            sent = Axes(device + sentAxes);
        var moved = Details(e, movement);
        if (moved != null)
            HearMovement(moved);
    }

    private static void HearMovement(byte* e)
    {
        const int device = 48, onScreen = 88, inWindow = 104, axes = 144;
        if (*(int*)(e + device) != pointer || !HearsHand)
            return; // it is told once more of the pointer
        var (there, inside) = (Place(e + onScreen), Place(e + inWindow));
        var byMouse = sent is { } moved && !IsPlace(moved, Axes(e + axes)) ? new Vector2(Known(moved.X), Known(moved.Y)) : (Vector2?)null;
        sent = null;
        if (byMouse == null && inside == put)
        {
            put = null; // that was no hand, but the next one may be
            return;
        }
        var way = byMouse ?? there - (hand ?? there);
        (hand, isMouse) = (there, byMouse != null);
        if (isPointerHeld && !isCaught && way != default)
            Tell(inside, way);

        static float Known(double axis) => double.IsNaN(axis) ? 0 : (float)axis;
    }

    // What a device has sent is a place when its axes stand there now. So do those of a mouse that comes from their very beginning, where both ways are the same.
    private static bool IsPlace((double X, double Y) sent, (double X, double Y) now) =>
        (double.IsNaN(sent.X) || sent.X == now.X) && (double.IsNaN(sent.Y) || sent.Y == now.Y);

    // The window library hands it on, in order with the buttons.
    private static void Tell(Vector2 place, Vector2 way)
    {
        var e = new SDL_Event
        {
            motion = new SDL_MouseMotionEvent
            {
                type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, windowID = SDL3.SDL_GetWindowID(window), which = Hand,
                x = place.X, y = place.Y, xrel = way.X, yrel = way.Y,
            },
        };
        SDL3.SDL_PushEvent(&e);
    }

    private static Vector2 Place(byte* e) => new((float)((double*)e)[0], (float)((double*)e)[1]);

    // The first two, of which an event has only those that changed
    private static (double X, double Y) Axes(byte* e)
    {
        const int mask = 8, values = 16;
        var which = *(int*)e == 0 ? 0 : **(byte**)(e + mask);
        var next = *(double**)(e + values);
        return ((which & 1) != 0 ? *next++ : double.NaN, (which & 2) != 0 ? *next : double.NaN);
    }

    [LibraryImport(XInput)]
    private static partial int XIGetClientPointer(nint display, nint window, out int device);
}
