namespace Ombra;

public sealed class Mouse : InputDevice
{
    // After so many the window system shows the window as it has become.
    private const int FramesToChange = 3;

    private readonly VectorControl position, delta, scroll;
    private readonly ButtonControl[] buttons;

    // Where the pointer was when each button last went down or up.
    private readonly Vector2[] changedAt = new Vector2[5];
    private bool visible = true, locked;

    // In a drag that puts the pointer back the system's is held, and this device moves one of its own.
    private bool own;

    // The button that went down last, and the one whose drag that is.
    private ButtonControl? pressed, dragged;

    // Until the system's pointer comes to the place that it had in the window: some systems tell nobody where it is before it moves.
    private int framesToFetch;

    public Mouse() : base("Mouse")
    {
        position = Vector("position");
        delta = Vector("delta");
        scroll = Vector("scroll");
        Left = Button("leftButton");
        Right = Button("rightButton");
        Middle = Button("middleButton");
        Forward = Button("forwardButton");
        Back = Button("backButton");
        Alias("press", Left);
        buttons = [Left, Right, Middle, Back, Forward];
    }

    public static Mouse? Current { get; private set; }

    /// <summary>Window pixels from the bottom left: the middle of the pixel under the pointer.</summary>
    public Vector2 Position
    {
        get => position.Vector;
        internal set => position.Vector = value;
    }

    public Vector2 Delta
    {
        get => delta.Vector;
        internal set => delta.Vector = value;
    }

    /// <summary>120 a notch, up positive.</summary>
    public Vector2 Scroll
    {
        get => scroll.Vector;
        internal set => scroll.Vector = value;
    }

    public ButtonControl Left { get; }
    public ButtonControl Right { get; }
    public ButtonControl Middle { get; }
    public ButtonControl Forward { get; }
    public ButtonControl Back { get; }

    public bool CursorVisible
    {
        get => visible;
        set
        {
            if (visible == value)
                return;
            visible = value;
            if (Real)
                AppWindow.ShowPointer(value);
        }
    }

    /// <summary>The pointer stands still and only <see cref="Delta"/> tells of movement.</summary>
    public bool Locked
    {
        get => locked;
        set
        {
            if (locked == value)
                return;
            locked = value;
            if (Real)
                HoldOrLetGo();
        }
    }

    private bool AnyDown => Left.Down || Right.Down || Middle.Down || Forward.Down || Back.Down;

    /// <summary>
    /// Puts the pointer there. While a button is down the hand then moves without end, and the system's pointer does not show, until the button that went
    /// down last is up.
    /// </summary>
    public void Warp(Vector2 position)
    {
        Position = position;
        if (!Real || locked)
            return;
        if (AnyDown)
            dragged ??= pressed;
        if (own || AnyDown || !AppWindow.CanWarp)
            own = AppWindow.HoldPointer();
        else
            AppWindow.MovePointer(position);
    }

    public override void MakeCurrent() => Current = this;

    internal override bool Is(ReadOnlySpan<char> name) => base.Is(name) || name.Equals("Pointer", StringComparison.OrdinalIgnoreCase);

    internal override void GiveWay(InputDevice? next)
    {
        if (ReferenceEquals(Current, this))
            Current = next as Mouse;
    }

    internal override void BeginFrame()
    {
        base.BeginFrame();
        Delta = Scroll = default;
        if (framesToFetch > 0 && --framesToFetch == 0 && !own && !locked && AppWindow.IsPointerInside)
            AppWindow.MovePointer(Position);
    }

    internal override void Take(in QueuedState state)
    {
        var next = state.Mouse;
        Position = next.Position;
        Delta += next.Delta;
        Scroll += next.Scroll;
        Press(0, next.Left);
        Press(1, next.Right);
        Press(2, next.Middle);
        Press(3, next.Back);
        Press(4, next.Forward);
        Touched();
    }

    internal override void Release()
    {
        base.Release();
        Array.Fill(changedAt, Position);
    }

    /// <summary>Where a button last went down or up; within a frame the pointer may have gone on since.</summary>
    internal Vector2 ChangedAt(ButtonControl button) => changedAt[Array.IndexOf(buttons, button)];

    /// <summary>The window changed under the pointer.</summary>
    internal void FindAgain()
    {
        if (own || locked)
            return;
        Position = AppWindow.PointerPosition ?? Position;
        if (!AppWindow.CanWarp)
            framesToFetch = FramesToChange;
    }

    internal void Move(Vector2 to, Vector2 by)
    {
        Delta += by;
        if (own)
            Position += by;
        else if (!locked)
            Position = to;
        Touched();
    }

    internal void Roll(Vector2 by)
    {
        Scroll += by;
        Touched();
    }

    /// <summary>A button by the system events' number: left, right, middle, back, forward.</summary>
    internal void Press(int button, bool down)
    {
        if ((uint)button >= buttons.Length)
            return;
        if (buttons[button].Set(down))
            changedAt[button] = Position;
        if (down)
            pressed = buttons[button];
        Touched();
    }

    /// <summary>Once its button has been up for a frame, the system's pointer goes on from where a drag has put this one.</summary>
    internal void EndDrag()
    {
        if (!own || dragged is { Down: true } || HasEdges)
            return;
        (own, dragged) = (false, null);
        var halfPixel = new Vector2(0.5f);
        Position = Vector2.Clamp(Position, halfPixel, new Vector2(Graphics.Width, Graphics.Height) - halfPixel);
        HoldOrLetGo();
    }

    private void HoldOrLetGo()
    {
        if (own || locked)
            AppWindow.HoldPointer(locked);
        else if (AppWindow.LetPointerGo(Position))
            framesToFetch = FramesToChange;
    }
}
