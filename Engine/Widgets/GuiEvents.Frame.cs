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

    /// <summary>Whether the player has pressed or let go of a key, a button or the glass in this frame.</summary>
    internal bool Acts { get; private set; }

    // The mouse plays a finger that does not touch the glass.
    private bool IsLifted => Input.Settings.MouseIsFinger && !buttons[0].Held;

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
        ended.Clear();
        Acts = Mouse.Current is { HasEdges: true } || Keyboard.Current is { HasEdges: true } || TouchScreen.Current is { HasTap: true };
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
        var hit = Top(mouse.Position);
        foreach (var gesture in buttons)
            gesture.Move(mouse.Position, hit);
        if (!IsLifted)
            buttons[0].Hover();
        if (mouse.Scroll.Y != 0)
            buttons[0].Roll(mouse.Scroll.Y / 120);
        if (IsLifted)
            buttons[0].Leave();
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
            Release(gesture);
        if (!button.WentDown)
            return;
        if (ReferenceEquals(gesture, buttons[0]))
            gesture.Hover();
        gesture.Press(PointerEvent.Mouse);
        if (!button.Down)
            Release(gesture);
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
            finger.Press(touch.Id);
        }
        if (touch.Phase is TouchPhase.Canceled or TouchPhase.None)
        {
            finger.Cancel();
        }
        else
        {
            finger.Move(touch.Position, Top(touch.Position));
            finger.Hover();
            if (touch.Phase == TouchPhase.Ended)
                Release(finger);
        }
        if (!finger.Held)
            finger.Leave();
    }

    private void Release(PointerGesture gesture)
    {
        gesture.Release();
        if (!gesture.Stray)
            ended.Add(gesture.Event);
    }

    private static void Cancel(PointerGesture[] gestures)
    {
        foreach (var gesture in gestures)
        {
            gesture.Cancel();
            gesture.Leave();
        }
    }

    /// <summary>Whether another pointer drags this now.</summary>
    internal bool IsDragged(Entity? entity, int pointer)
    {
        if (entity is null)
            return false;
        foreach (var gesture in buttons)
            if (gesture.Pointer != pointer && ReferenceEquals(gesture.Drags, entity))
                return true;
        foreach (var gesture in fingers)
            if (gesture.Pointer != pointer && ReferenceEquals(gesture.Drags, entity))
                return true;
        return false;
    }

    private Vector2? PlaceOf(int pointer)
    {
        if (pointer == PointerEvent.Mouse)
            return IsLifted ? null : Mouse.Current?.Position;
        foreach (var touch in TouchScreen.Current?.Touches ?? [])
            if (touch.Id == pointer)
                return touch.Position;
        return null;
    }
}
