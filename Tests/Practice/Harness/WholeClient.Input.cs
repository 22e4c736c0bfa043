using System.Numerics;

namespace Velquor.Tests.Practice;

// Mouse, finger and keyboard, as the events that a window would bring. Points are pixels of the game's screen, from its top left.
internal sealed partial class WholeClient
{
    public const int LeftButton = 0, RightButton = 1, MiddleButton = 2;

    private const int Notch = 120;
    private const int DragFrames = 4;
    private const int Fingers = 4; // the last one is the thumb on the joystick

    // Seconds for which a hand holds a button down when it clicks.
    private const float ShortestHold = 0.07f, LongestHold = 0.2f;

    private bool _isHurried;

    // Where the mouse or each finger is, and the number of each finger's last touch.
    private readonly Vector2[] _pointers = new Vector2[Fingers];
    private readonly int[] _touches = new int[Fingers];
    private int _lastTouch;

    /// <summary>The pixel of the window under the pointer, from its top left.</summary>
    public (int X, int Y) PointerInWindow => ((int)_pointers[0].X, AppWindow.Size.Height - 1 - (int)_pointers[0].Y);

    /// <summary>Brings all that the player does within to the client at once, as after a frame that took long.</summary>
    public void InOneFrame(Action play)
    {
        _isHurried = true;
        play();
        _isHurried = false;
        Step();
    }

    /// <summary>The player turns to another program, or comes back.</summary>
    public void TurnTo(bool game)
    {
        Send(Event(game ? SystemEventKind.FocusGained : SystemEventKind.FocusLost));
        Step();
    }

    /// <summary>Moves the pointer or, on a touch screen, one of the fingers.</summary>
    public void Point(int x, int y, int finger = 0)
    {
        var place = VirtualScreen.ClientToScreen(x + 0.5f, y + 0.5f);
        var to = new Vector2(MathF.Floor(place.X) + 0.5f, MathF.Floor(place.Y) + 0.5f); // a mouse knows whole pixels only
        var kind = Setup.Touch ? SystemEventKind.TouchMove : SystemEventKind.MouseMove;
        TurnAway();
        Send(Event(kind) with { Number = _touches[finger], Position = to, Delta = to - _pointers[finger] });
        _pointers[finger] = to;
        Step();
    }

    public void Point(CQ7UIBase control)
    {
        var (x, y) = Middle(control);
        Point(x, y);
    }

    public void Press(int button = LeftButton, int finger = 0)
    {
        LiftThumb();
        TurnAway();
        SendPress(button, finger);
        Step();
    }

    public void Release(int button = LeftButton, int finger = 0)
    {
        SendRelease(button, finger);
        Step(2);
    }

    /// <summary>Clicks where the pointer is, without the look before it: as a click that was on its way.</summary>
    public void ClickAtOnce() => PressAndLetGo();

    public void Click(int x, int y, int button = LeftButton) => Click(x, y, button, null);

    public void Click(CQ7UIBase control, int button = LeftButton)
    {
        FinishClicks();
        var (x, y) = Middle(control);
        Click(x, y, button, control);
    }

    /// <summary>Clicks a control as <see cref="Find"/> finds it.</summary>
    public void Click(string id, int button = LeftButton)
    {
        FinishClicks();
        Click(Find(id), button);
    }

    public void DoubleClick(CQ7UIBase control)
    {
        if (Setup.Touch)
        {
            DoubleTap(control);
            return;
        }
        Click(control);
        PressAndLetGo();
    }

    public void Drag(int fromX, int fromY, int toX, int toY, int button = LeftButton)
    {
        RestThumb();
        Point(fromX, fromY);
        SendPress(button, finger: 0);
        Step();
        for (var frame = 1; frame <= DragFrames; frame++)
            Point(fromX + (toX - fromX) * frame / DragFrames, fromY + (toY - fromY) * frame / DragFrames);
        Release(button);
    }

    public void Drag(CQ7UIBase from, CQ7UIBase to) => Drag(Middle(from).X, Middle(from).Y, Middle(to).X, Middle(to).Y);

    /// <summary>Turns the wheel, forward for positive notches.</summary>
    public void Roll(int notches)
    {
        for (var i = 0; i < Math.Abs(notches); i++)
        {
            Send(Event(SystemEventKind.Wheel) with { Position = new Vector2(0, Math.Sign(notches) * Notch) });
            Step();
        }
    }

    /// <summary>Types a text, all in one frame.</summary>
    public void Type(string text)
    {
        TurnAway();
        foreach (var letter in text)
            Send(Event(SystemEventKind.Text) with { Text = letter });
        Step();
    }

    /// <summary>Strikes the keys of a text within one slow frame; \t and \r are Tab and Return.</summary>
    public void TypeInOneFrame(string text)
    {
        TurnAway();
        foreach (var letter in text)
        {
            var key = letter switch { '\t' => Key.Tab, '\r' => Key.Enter, _ => Key.X };
            Send(Event(SystemEventKind.KeyDown) with { Key = key });
            Send(Event(SystemEventKind.Text) with { Text = letter });
            Send(Event(SystemEventKind.KeyUp) with { Key = key });
        }
        Step(10);
    }

    /// <summary>Presses keys in their order, as in Ctrl and V, and lets go of them.</summary>
    public void Strike(params Key[] keys)
    {
        foreach (var key in keys)
            Hold(key);
        foreach (var key in keys.Reverse())
            LetGo(key);
    }

    /// <summary>Strikes two keys as fast fingers do: the second goes down in the frame in which the first is let go.</summary>
    public void Roll(Key first, Key second)
    {
        Hold(first);
        Send(Event(SystemEventKind.KeyUp) with { Key = first });
        Hold(second);
        LetGo(second);
    }

    public void Hold(Key key)
    {
        TurnAway();
        Send(Event(SystemEventKind.KeyDown) with { Key = key });
        if (key switch { Key.Backspace => '\b', Key.Tab => '\t', Key.Enter or Key.NumpadEnter => '\r', _ => '\0' } is not '\0' and var typed)
            Send(Event(SystemEventKind.Text) with { Text = typed });
        Step();
    }

    public void LetGo(Key key)
    {
        Send(Event(SystemEventKind.KeyUp) with { Key = key });
        Step();
    }

    private void Click(int x, int y, int button, object? thing)
    {
        RestThumb();
        Point(x, y);
        LookFirst(thing);
        if (Setup.Touch)
        {
            Tap();
        }
        else
        {
            PressAndLetGo(button);
        }
        if (button == LeftButton)
            LosePatience(thing);
    }

    private void PressAndLetGo(int button = LeftButton)
    {
        Press(button);
        Wait(ShortestHold + (LongestHold - ShortestHold) * _hand.NextSingle() - Setup.FrameTime); // the press has run one frame
        Release(button);
    }

    private void SendPress(int button, int finger)
    {
        if (Setup.Touch)
            _touches[finger] = ++_lastTouch;
        Send(Setup.Touch
            ? Event(SystemEventKind.TouchDown) with { Number = _lastTouch, Position = _pointers[finger] }
            : Event(SystemEventKind.MouseDown) with { Number = button });
    }

    private void SendRelease(int button, int finger) => Send(Setup.Touch
        ? Event(SystemEventKind.TouchUp) with { Number = _touches[finger], Position = _pointers[finger] }
        : Event(SystemEventKind.MouseUp) with { Number = button });

    internal static (int X, int Y) Middle(CQ7UIBase control) =>
        !UiNative25.PortMouse && PortBridge.Current is { } bridge && bridge.TryGetNode(control, out var shown)
        ? Middle(shown)
        : ((control.m_rcRegion.left + control.m_rcRegion.right) / 2, (control.m_rcRegion.top + control.m_rcRegion.bottom) / 2);

    private static SystemEvent Event(SystemEventKind kind) => new(kind, Clock.Live);

    private static void Send(SystemEvent systemEvent) => SystemEvents.Queue.Add(systemEvent);
}
