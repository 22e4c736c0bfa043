using System.Globalization;
using System.Numerics;

namespace Velquor.View;

// The life of a finger.
public static partial class TouchInput
{
    private const int MostFingers = 10;
    private const float QuickTapShare = 0.025f; // of the window's height
    private const double QuickTapSec = 0.4;
    private const int UiRestFrames = 6;

    private static readonly Finger[] s_Fingers = [.. Enumerable.Range(0, MostFingers).Select(static _ => new Finger())];

    // The one finger on a window, and the one on the joystick; -1 for none
    private static int s_UiFinger = -1, s_JoyFinger = -1;

    // When the last finger left a window
    private static int UiBirakmaKare = -100; // In English: "release frame".

    // What a finger does. Their names stand in the log.
    private enum Kind : byte
    {
        Overlay, // it rests on the menu button, or is ignored until it lifts
        Joystick,
        Ui, // it is the left button on a window
        World, // it has not moved yet
        Camera,
        Done, // its long press is over, or its tap is for nobody
    }

    private sealed class Finger
    {
        public int Id;
        public Kind Kind;
        public Vector2 Start, Last;
        public double T0;
        public int Frame;
        public bool Alive;
        public bool FloatCandidate;
        public int Met; // whom it came down on in the world
    }

    /// <summary>Whether a finger is on a window, or was a moment ago. In English: "the UI's finger".</summary>
    public static bool UiParmagi => s_UiFinger >= 0 || Clock.Frame - UiBirakmaKare < UiRestFrames;

    /// <summary>Lets go of everything as if the fingers had never lifted.</summary>
    public static void CancelAll()
    {
        foreach (var finger in s_Fingers)
        {
            if (finger.Alive)
                End(finger.Id, finger.Last, true);
        }
    }

    /// <summary>Moves the pointer away from everything for this frame.</summary>
    public static void CursorAway()
    {
        const int away = -10000;
        HoldCursor(new _POINT(away, away));
    }

    /// <summary>Puts the pointer to a point, where no finger moves it in this frame.</summary>
    public static void HoldCursor(_POINT point) => (Cursor, CursorLockFrame) = (point, Clock.Frame);

    private static Finger? Find(int id)
    {
        foreach (var finger in s_Fingers)
        {
            if (finger.Alive && finger.Id == id)
                return finger;
        }
        return null;
    }

    private static void Begin(int id, Vector2 at)
    {
        if ((Find(id) ?? Array.Find(s_Fingers, static finger => !finger.Alive)) is not { } finger)
            return;
        finger.Id = id;
        finger.Start = at;
        finger.Last = at;
        finger.T0 = Clock.Unscaled;
        finger.Frame = Clock.Frame;
        (finger.Alive, finger.FloatCandidate) = (true, false);
        var onUi = PressedEngineUi(id) || ZuUiHit(Client(at));
        if (GuiEvents.Current is { } events && (id == MouseFinger ? events.IsStray(PointerButton.Left) : events.IsStray(id)))
        {
            finger.Kind = Kind.Done;
        }
        else if (onUi)
        {
            finger.Kind = s_UiFinger < 0 ? Kind.Ui : Kind.Overlay;
            if (finger.Kind == Kind.Ui)
            {
                s_UiFinger = id;
                MoveCursor(at);
            }
        }
        else if (Overlay is { } overlay && overlay.Hit(at, out var joystick))
        {
            finger.Kind = Kind.Overlay;
            if (joystick && InGameplay && s_JoyFinger < 0)
                TakeJoystick(finger, overlay.JoystickBegin(at));
        }
        else
        {
            finger.Kind = Kind.World;
            finger.FloatCandidate = InGameplay && s_JoyFinger < 0 && Overlay?.FloatZone(at) == true;
            Cursor = Client(at);
            finger.Met = CGameProcMain.CharacterUnder(Cursor);
        }
        if (Verbose)
            LogBegin(finger, onUi);
    }

    private static void Move(int id, Vector2 to)
    {
        if (Find(id) is not { } finger)
            return;
        switch (finger.Kind)
        {
            case Kind.Joystick:
                Joystick = Overlay?.JoystickMove(to) ?? default;
                break;
            case Kind.Ui:
                MoveCursor(to);
                break;
            case Kind.World when Vector2.Distance(finger.Start, to) > Feel.FingerPixels:
                if (finger.FloatCandidate && s_JoyFinger < 0 && Overlay is { } overlay)
                {
                    overlay.JoystickBegin(finger.Start);
                    TakeJoystick(finger, overlay.JoystickMove(to));
                }
                else
                {
                    finger.Kind = Kind.Camera;
                    CameraDrags++;
                }
                break;
            case Kind.Camera when !s_Pinching:
                CameraDrag(VirtualScreen.ScreenToClient(to.X, to.Y) - VirtualScreen.ScreenToClient(finger.Last.X, finger.Last.Y));
                break;
        }
        finger.Last = to;
    }

    private static void End(int id, Vector2 at, bool canceled)
    {
        if (Find(id) is not { } finger)
            return;
        switch (finger.Kind)
        {
            case Kind.Overlay when !canceled && Overlay?.MenuHit(finger.Start) == true && Overlay.MenuHit(at):
                PressMenu();
                break;
            case Kind.Joystick:
                Overlay?.JoystickEnd();
                (Joystick, s_JoyFinger) = (default, -1);
                break;
            case Kind.Ui:
                (s_UiFinger, UiBirakmaKare) = (-1, Clock.Frame);
                MoveCursor(at);
                if (canceled)
                    break;
                Taps++;
                if (finger.Frame == Clock.Frame) // too short to be seen as a held button
                    s_LbPulse = PulseFrames;
                break;
            case Kind.World when !canceled:
                Cursor = Client(finger.Start);
                Taps++;
                if (WorldTapClick)
                    s_LbPulse = PulseFrames;
                else
                    CGameProcedure.s_pProcMain?.MobilDunyaDokunus25(Cursor.x, Cursor.y, IsQuick(finger, at), finger.Met);
                break;
        }
        finger.Alive = false;
        if (Verbose)
            LogEnd(finger, canceled);
    }

    // What the finger did in this frame may have put the pointer somewhere already.
    private static void MoveCursor(Vector2 at)
    {
        if (CursorLockFrame != Clock.Frame)
            Cursor = Client(at);
    }

    private static bool IsQuick(Finger finger, Vector2 at) =>
        Vector2.Distance(finger.Start, at) <= QuickTapShare * AppWindow.Size.Height && Clock.Unscaled - finger.T0 < QuickTapSec;

    private static void TakeJoystick(Finger finger, Vector2 direction)
    {
        finger.Kind = Kind.Joystick;
        (s_JoyFinger, Joystick) = (finger.Id, direction);
    }

    private static void LogBegin(Finger finger, bool onUi) => EngineLog.Info(string.Create(CultureInfo.InvariantCulture,
        $"Velquor dokunma: başla #{finger.Id} {finger.Kind} ekran {finger.Start.X:0},{finger.Start.Y:0} "
        + $"istemci {Cursor.x},{Cursor.y} kare {finger.Frame} ui={onUi} klavye={SoftKeyboard.IsOpen}"));

    private static void LogEnd(Finger finger, bool canceled) => EngineLog.Info(string.Create(CultureInfo.InvariantCulture,
        $"Velquor dokunma: bitti #{finger.Id} {finger.Kind} istemci {Cursor.x},{Cursor.y} "
        + $"kare {Clock.Frame}{(finger.Frame == Clock.Frame ? " (aynı kare)" : "")} iptal={canceled} darbe={s_LbPulse}"));

    [Reset(Lifetime.Host)]
    private static void ResetFingersStatics()
    {
        s_UiFinger = s_JoyFinger = -1;
        UiBirakmaKare = -100;
    }
}
