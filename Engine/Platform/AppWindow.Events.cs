using System.Buffers;
using System.Text;
using SDL;

namespace Ombra;

public static unsafe partial class AppWindow
{
    // What the mouse is called where it plays a finger.
    private const ulong MouseFinger = ulong.MaxValue;

    // The system's names of the fingers that are down, and ours. The system calls none 0.
    private static readonly (ulong System, int Id)[] Fingers = new (ulong, int)[16];
    private static int lastFinger;

    // When the system's events were read last.
    private static double pumpedAt;

    /// <summary>Moves what the system has to say into <see cref="SystemEvents"/>.</summary>
    internal static void Pump()
    {
        if (window == null)
            return;
        if (ScreenFaults.IsScreenGone())
        {
            Loop.Quit();
            return;
        }
        SDL_Event e;
        while (isHeld ? HasArrived(&e) : SDL3.SDL_PollEvent(&e))
            Read(e);
        EndFrameOfHand();
        FindUntoldButtons();
        FollowRoom();
        pumpedAt = Clock.Real;
    }

    // Leaves alone what the system has not handed over yet: while it moves the window, the release of the button is meant for it.
    private static bool HasArrived(SDL_Event* e) =>
        SDL3.SDL_PeepEvents(e, 1, SDL_EventAction.SDL_GETEVENT, (uint)SDL_EventType.SDL_EVENT_FIRST, (uint)SDL_EventType.SDL_EVENT_LAST) > 0;

    private static void Read(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_RESIZED:
                NoteSize();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                Add(SystemEventKind.Resized);
                break;
            case >= SDL_EventType.SDL_EVENT_DISPLAY_FIRST and <= SDL_EventType.SDL_EVENT_DISPLAY_LAST:
                hasOtherRoom = true;
                mayReachOut |= e.display.displayID == screen.Now || e.display.displayID == SDL3.SDL_GetDisplayForWindow(window); // the first may have gone
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                hasOtherRoom = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED or SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                ApplySmallestSize();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                Add(SystemEventKind.FocusGained);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Add(SystemEventKind.FocusLost);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE or SDL_EventType.SDL_EVENT_WINDOW_MOVED:
                SystemEvents.Queue.Add(New(SystemEventKind.MouseMove) with { Position = PointerPosition!.Value });
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
            case SDL_EventType.SDL_EVENT_QUIT when OperatingSystem.IsMacOS(): // also what the player chose in the menu
                Add(SystemEventKind.CloseAsked);
                break;
            case SDL_EventType.SDL_EVENT_QUIT: // the session ends or the screen has gone, and nobody could answer any more
                Loop.Quit();
                break;
            case SDL_EventType.SDL_EVENT_DID_ENTER_BACKGROUND:
                Add(SystemEventKind.Suspended);
                break;
            case SDL_EventType.SDL_EVENT_WILL_ENTER_FOREGROUND:
                Add(SystemEventKind.Resumed);
                break;
            case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                Add(SystemEventKind.LowMemory);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                ReadKey(e.key);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                SystemEvents.Queue.Add(New(SystemEventKind.KeyUp) with { Key = ScanCodes.KeyOf(e.key.scancode) });
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                ReadText(e.text.text);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when Platform.Touch:
                AddTouch(SystemEventKind.TouchMove, MouseFinger, Pixel(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                SystemEvents.Queue.Add(New(SystemEventKind.MouseMove) with
                {
                    Position = Pixel(e.motion.x, e.motion.y),
                    Delta = MovedBy(e.motion),
                });
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                ReadButton(e.button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                SystemEvents.Queue.Add(New(SystemEventKind.Wheel) with { Position = new Vector2(e.wheel.x, e.wheel.y) * 120 });
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                ReadFinger(e.tfinger, SystemEventKind.TouchDown);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                ReadFinger(e.tfinger, SystemEventKind.TouchMove);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                ReadFinger(e.tfinger, SystemEventKind.TouchUp);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                ReadFinger(e.tfinger, SystemEventKind.TouchCanceled);
                break;
        }
    }

    private static SystemEvent New(SystemEventKind kind) => new(kind, Clock.Real);

    private static void Add(SystemEventKind kind) => SystemEvents.Queue.Add(New(kind));

    private static void ReadKey(in SDL_KeyboardEvent e)
    {
        var key = ScanCodes.KeyOf(e.scancode);
        if (key == Key.None)
            return;
        SystemEvents.Queue.Add(New(SystemEventKind.KeyDown) with { Key = key, Repeat = e.repeat });
        // The system sends no text for these; with a modifier they are commands.
        var typed = key switch
        {
            Key.Backspace => '\b',
            Key.Tab => '\t',
            Key.Enter or Key.NumpadEnter => '\r',
            _ => '\0',
        };
        if (typed != 0 && (e.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_ALT | SDL_Keymod.SDL_KMOD_GUI)) == 0)
            AddText(typed);
    }

    private static void ReadText(byte* text)
    {
        var length = 0;
        while (text[length] != 0)
            length++;
        var left = new ReadOnlySpan<byte>(text, length);
        Span<char> units = stackalloc char[2];
        while (Rune.DecodeFromUtf8(left, out var rune, out var used) == OperationStatus.Done)
        {
            left = left[used..];
            var count = rune.EncodeToUtf16(units);
            for (var i = 0; i < count; i++)
                AddText(units[i]);
        }
    }

    private static void AddText(char unit) => SystemEvents.Queue.Add(New(SystemEventKind.Text) with { Text = unit });

    private static void ReadFinger(in SDL_TouchFingerEvent e, SystemEventKind kind)
    {
        var (width, height) = PixelSize();
        AddTouch(kind, (ulong)e.fingerID, new Vector2(e.x * width, (1 - e.y) * height));
    }

    private static void AddTouch(SystemEventKind kind, ulong finger, Vector2 at)
    {
        var i = PlaceOf(kind == SystemEventKind.TouchDown ? 0 : finger);
        if (i < 0)
            return;
        if (kind == SystemEventKind.TouchDown)
            Fingers[i] = (finger, ++lastFinger);
        SystemEvents.Queue.Add(New(kind) with { Number = Fingers[i].Id, Position = at });
        if (kind is SystemEventKind.TouchUp or SystemEventKind.TouchCanceled)
            Fingers[i] = default;
    }

    private static int PlaceOf(ulong finger)
    {
        for (var i = 0; i < Fingers.Length; i++)
            if (Fingers[i].System == finger)
                return i;
        return -1;
    }
}
