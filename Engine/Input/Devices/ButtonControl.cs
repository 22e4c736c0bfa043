namespace Ombra;

/// <summary>A key or button. Edges count over all events of the frame, so a quick press is never lost.</summary>
public sealed class ButtonControl : InputControl
{
    private readonly List<ButtonControl> changed;

    // The device's list of buttons whose edges have to be forgotten in the next frame.
    internal ButtonControl(string path, List<ButtonControl> changed) : base(path) => this.changed = changed;

    /// <summary>Held when the frame's last event was read.</summary>
    public bool Down { get; private set; }

    public bool WentDown { get; private set; }
    public bool WentUp { get; private set; }

    /// <summary>False when nothing changed.</summary>
    internal bool Set(bool down)
    {
        if (Down == down)
            return false;
        if (!WentDown && !WentUp)
            changed.Add(this);
        if (down)
            WentDown = true;
        else
            WentUp = true;
        Down = down;
        Value = down ? 1 : 0;
        return true;
    }

    internal void ForgetEdges() => WentDown = WentUp = false;

    /// <summary>Hides this press from everybody else; the button is up until it is pressed again.</summary>
    internal void Swallow()
    {
        ForgetEdges();
        Down = false;
        Value = 0;
    }
}
