/*
 * Opens and closes the devices that the window system feeds and, once a frame, turns waiting
 * events and states into device state. Open has to run before Apply, because keys is null until
 * then. Apply begins the frame of each device, lets ApplyInOrder pass the system's events one by
 * one to the private Apply, and then hands over the states in Queued. Events held back stay in
 * Backlog for a later frame. Close empties these lists and resets what the order of events depends
 * on.
 */
namespace Ombra;

public static partial class Input
{
    /// <summary>The keyboard, mouse and touch screen that the window system feeds.</summary>
    private static Keyboard keys = null!;
    private static Mouse? mouse;
    private static TouchScreen? screen;

    internal static void Open(LoopOptions options)
    {
        Settings = new InputSettings();
        keys = AddReal<Keyboard>("Keyboard");
        (mouse, screen) = (null, null);
        if (Platform.Touch)
            screen = AddReal<TouchScreen>("Touchscreen");
        else
            mouse = AddReal<Mouse>("Mouse");
        mouse?.FindAgain();
    }

    internal static void Close()
    {
        if (mouse is not null)
            (mouse.Locked, mouse.CursorVisible) = (false, true);
        // Remove takes the device out of All, so the walk starts at the end and the indexes still
        // to come stay right.
        for (var i = All.Count - 1; i >= 0; i--)
            Remove(All[i]);
        Queued.Clear();
        SystemEvents.Queue.Clear();
        Backlog.Clear();
        // A steering key remembered as down would hold back its first press after the next Open by
        // a frame.
        seenDown = new KeyboardState();
        IsSpelling = false;
        // With true here, presses that wait for the first frame after the next Open count even if
        // that frame has no focus.
        wasHeard = true;
        ScreenKeyboard.Cancel();
        Rebind.StopAll();
    }

    /// <summary>Applies what the system and code queued, in order, and freezes the result for the frame.</summary>
    internal static void Apply()
    {
        var heard = AppWindow.Focused || Settings.BackgroundInput;
        for (var i = 0; i < All.Count; i++)
        {
            All[i].BeginFrame();
            if (!heard)
                All[i].Release();
        }

        ApplyInOrder(heard);
        if (Backlog.Count == 0 && SystemEvents.Queue.Count == 0)
            mouse?.EndDrag(); // the places in what still waits are those of the held pointer

        // These come after the system's events, so a queued state is applied last to its device.
        // Without focus, or with the device disabled, it is dropped and not kept, since the list
        // is emptied below.
        foreach (var state in Queued)
            if (heard && state.Device.Enabled)
                state.Device.Take(state);
        Queued.Clear();
        Rebind.Listen();
    }

    private static T AddReal<T>(string name) where T : InputDevice, new()
    {
        var device = Add<T>(name);
        device.Real = true;
        return device;
    }

    // Without the focus the pointer is still followed and what was held let go, so that the click that brings the focus finds its place.
    private static bool Begins(SystemEventKind kind) =>
        kind is SystemEventKind.KeyDown or SystemEventKind.Text or SystemEventKind.MouseDown or SystemEventKind.Wheel or SystemEventKind.TouchDown;

    private static void Apply(in SystemEvent e)
    {
        // An event whose device is null or disabled matches no case and is dropped.
        switch (e.Kind)
        {
            case SystemEventKind.Resized:
                mouse?.FindAgain();
                break;
            case SystemEventKind.KeyDown when keys.Enabled:
                // A held key repeats: three KeyDown events, two of them with Repeat, set the key
                // once but raise Struck three times.
                if (!e.Repeat)
                    keys.Set(e.Key, true);
                if (e.Key == Key.Escape)
                    ScreenKeyboard.Cancel();
                keys.Struck.Raise(e.Key);
                break;
            case SystemEventKind.KeyUp when keys.Enabled:
                keys.Set(e.Key, false);
                break;
            case SystemEventKind.Text when keys.Enabled:
                ScreenKeyboard.Type(e.Text);
                keys.Text.Raise(e.Text);
                break;
            case SystemEventKind.MouseMove when mouse is { Enabled: true }:
                mouse.Move(e.Position, e.Delta);
                break;
            case SystemEventKind.MouseDown or SystemEventKind.MouseUp when mouse is { Enabled: true }:
                mouse.Press(e.Number, e.Kind == SystemEventKind.MouseDown);
                break;
            case SystemEventKind.Wheel when mouse is { Enabled: true }:
                mouse.Roll(e.Position);
                break;
            case SystemEventKind.TouchDown when screen is { Enabled: true }:
                screen.Set(e.Number, TouchPhase.Began, e.Position);
                break;
            case SystemEventKind.TouchMove when screen is { Enabled: true }:
                screen.Set(e.Number, TouchPhase.Moved, e.Position);
                break;
            case SystemEventKind.TouchUp when screen is { Enabled: true }:
                screen.Set(e.Number, TouchPhase.Ended, e.Position);
                break;
            case SystemEventKind.TouchCanceled when screen is { Enabled: true }:
                screen.Set(e.Number, TouchPhase.Canceled, e.Position);
                break;
        }
    }
}
