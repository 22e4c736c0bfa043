namespace Ombra;

public sealed class Keyboard : InputDevice
{
    private readonly ButtonControl[] keys = new ButtonControl[(int)Key.RightMeta + 1];
    private KeyboardState held = new();

    public Keyboard() : base("Keyboard")
    {
        keys[0] = new ButtonControl("", []);
        for (var key = Key.None + 1; key <= Key.RightMeta; key++)
            keys[(int)key] = Button(KeyNames.Path(key));
        Shift = Button("shift");
        Ctrl = Button("ctrl");
        Alt = Button("alt");
        Any = Button("anyKey");
    }

    public static Keyboard? Current { get; private set; }

    public ButtonControl this[Key key] => keys[(int)key];

    // Either side.
    public ButtonControl Shift { get; }
    public ButtonControl Ctrl { get; }
    public ButtonControl Alt { get; }
    public ButtonControl Any { get; }

    /// <summary>Whether a key of the system is down: Cmd on a Mac, the Windows key elsewhere.</summary>
    public bool HasSystemKey => held[Key.LeftMeta] || held[Key.RightMeta];

    /// <summary>Whether a letter is a command now, as in Ctrl+C, or Cmd+C on a Mac. With Alt it is AltGr, which writes.</summary>
    public bool Commands => (Platform.IsMac ? HasSystemKey : Ctrl.Down) && !Alt.Down;

    /// <summary>
    /// Typed text, one 16-bit unit each, with dead keys resolved. Backspace, Tab and Enter come as 8, 9 and 13.
    /// Keys that are held down repeat.
    /// </summary>
    public Signal<char> Text { get; } = new();

    /// <summary>A key went down, or repeats because it is held. Comes in one order with <see cref="Text"/>, for those who edit text.</summary>
    public Signal<Key> Struck { get; } = new();

    public override void MakeCurrent() => Current = this;

    internal override void GiveWay(InputDevice? next)
    {
        if (ReferenceEquals(Current, this))
            Current = next as Keyboard;
    }

    internal override void Take(in QueuedState state)
    {
        for (var key = Key.None + 1; key <= Key.RightMeta; key++)
            Set(key, state.Keys[key]);
    }

    internal override void Release()
    {
        if (!held.Any)
            return;
        for (var key = Key.None + 1; key <= Key.RightMeta; key++)
            Set(key, false);
    }

    internal void Set(Key key, bool down)
    {
        if (held[key] == down || key == Key.None)
            return;
        held[key] = down;
        keys[(int)key].Set(down);
        Shift.Set(held[Key.LeftShift] || held[Key.RightShift]);
        Ctrl.Set(held[Key.LeftCtrl] || held[Key.RightCtrl]);
        Alt.Set(held[Key.LeftAlt] || held[Key.RightAlt]);
        Any.Set(held.Any);
        Touched();
    }
}
