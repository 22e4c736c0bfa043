namespace Ombra;

public sealed class Mouse : InputDevice
{
    // Code that counts whole pixels from the top left, and cuts off the rest, shall find the point where it put the pointer.
    private static readonly Vector2 Hair = new(0.01f, -0.01f);

    private readonly VectorControl position, delta, scroll;
    private readonly ButtonControl[] buttons;

    // Where the pointer was when each button last went down or up.
    private readonly Vector2[] changedAt = new Vector2[5];
    private bool visible = true, locked;

    // Where the system lets nobody move its pointer, it is held and this device moves one of its own.
    private bool own, warped;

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
            if (!Real)
                return;
            AppWindow.HoldPointer(value || own);
            if (!value && !own)
                AppWindow.MovePointer(Position);
        }
    }

    private bool AnyDown => Left.Down || Right.Down || Middle.Down || Forward.Down || Back.Down;

    /// <summary>Puts the pointer there.</summary>
    public void Warp(Vector2 position)
    {
        Position = position + Hair;
        if (!Real || locked)
            return;
        if (AppWindow.CanWarp)
        {
            AppWindow.MovePointer(Position);
            return;
        }
        warped = true;
        if (own)
            return;
        own = true;
        AppWindow.HoldPointer(true);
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
        if (own && !warped && !AnyDown)
            ReturnPointer();
        warped = false;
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
        if (!own && !locked)
            Position = AppWindow.PointerPosition ?? Position;
    }

    internal void Move(Vector2 to, Vector2 by)
    {
        Delta += by;
        if (own)
            Position = Vector2.Clamp(Position + by, Vector2.Zero, new Vector2(Graphics.Width, Graphics.Height));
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
        Touched();
    }

    // The drag that moved the pointer is over: the system's own goes on from there.
    private void ReturnPointer()
    {
        own = false;
        AppWindow.HoldPointer(locked);
        if (!locked)
            AppWindow.MovePointer(Position);
    }
}
