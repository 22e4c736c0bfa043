namespace Ombra;

public partial class GuiEvents
{
    // More than this no frame counts between two clicks: who clicks again while the picture stands has not seen what the first one did.
    private const float LongestFrame = 0.1f;

    private readonly PointerGesture[] buttons, fingers;

    public GuiEvents()
    {
        buttons = [new(this, PointerButton.Left), new(this, PointerButton.Right), new(this, PointerButton.Middle)];
        fingers = new PointerGesture[16];
        for (var i = 0; i < fingers.Length; i++)
            fingers[i] = new PointerGesture(this, PointerButton.Left);
    }

    /// <summary>Seconds that the player has seen go by.</summary>
    internal double Seen { get; private set; }

    /// <summary>Delivers what the pointers did since the last frame, before any update.</summary>
    internal static void DeliverAll() => Current?.Deliver();

    protected override void OnEnable() => Listening.Add(this);

    protected override void OnDisable()
    {
        Cancel(buttons);
        Cancel(fingers);
        Listening.Remove(this);
    }

    // Who switches to another window has not clicked on what is pressed.
    protected override void OnFocus(bool focused)
    {
        if (focused || Input.Settings.BackgroundInput)
            return;
        Cancel(buttons);
        Cancel(fingers);
    }

    private void Deliver()
    {
        Seen += Math.Min(Clock.RealDelta, LongestFrame);
        PressedNow = UsedPress = false;
        if (Mouse.Current is { } mouse)
            Follow(mouse);
        else
            Cancel(buttons);
        for (var i = 0; i < fingers.Length; i++)
            Follow(fingers[i], TouchScreen.Current?.Touches[i] ?? default);
    }

    private void Follow(Mouse mouse)
    {
        Follow(buttons[0], mouse.Left, mouse);
        Follow(buttons[1], mouse.Right, mouse);
        Follow(buttons[2], mouse.Middle, mouse);
        Position = mouse.Position;
        var hit = Top(Position);
        foreach (var gesture in buttons)
            gesture.Move(Position, hit);
        buttons[0].Hover();
        if (mouse.Scroll.Y != 0)
            buttons[0].Roll(mouse.Scroll.Y / 120);
    }

    // Presses and releases count where they were made. Both may have happened since the last frame, in either order.
    private void Follow(PointerGesture gesture, ButtonControl button, Mouse mouse)
    {
        var ends = gesture.Held && (button.WentUp || !button.Down);
        if (!ends && !button.WentDown)
            return;
        var at = mouse.ChangedAt(button);
        gesture.Move(at, Top(at));
        if (ends)
            gesture.Release();
        if (!button.WentDown)
            return;
        if (ReferenceEquals(gesture, buttons[0]))
            gesture.Hover();
        Press(gesture, PointerEvent.Mouse);
        if (!button.Down)
            gesture.Release();
    }

    private void Follow(PointerGesture finger, in Touch touch)
    {
        if (!finger.Held)
        {
            // One that came and went within a frame has only ended; one whose gesture was broken off is known.
            if (touch.Phase is not (TouchPhase.Began or TouchPhase.Ended) || touch.Id == finger.Pointer)
                return;
            finger.Appear(touch.Start);
            finger.Move(touch.Start, Top(touch.Start));
            finger.Hover();
            Press(finger, touch.Id);
        }
        if (touch.Phase is TouchPhase.Canceled or TouchPhase.None)
        {
            finger.Cancel();
        }
        else
        {
            Position = touch.Position;
            finger.Move(Position, Top(Position));
            finger.Hover();
            if (touch.Phase == TouchPhase.Ended)
                finger.Release();
        }
        if (!finger.Held)
            finger.Leave();
    }

    private void Press(PointerGesture gesture, int pointer)
    {
        UsedPress |= gesture.Press(pointer);
        PressedNow |= !gesture.Stray;
    }

    private static void Cancel(PointerGesture[] gestures)
    {
        foreach (var gesture in gestures)
        {
            gesture.Cancel();
            gesture.Leave();
        }
    }

    private Vector2? PlaceOf(int pointer)
    {
        if (pointer == PointerEvent.Mouse)
            return Mouse.Current?.Position ?? Position;
        foreach (var touch in TouchScreen.Current?.Touches ?? [])
            if (touch.Id == pointer)
                return touch.Position;
        return null;
    }
}
