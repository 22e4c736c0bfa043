namespace Ombra;

/// <summary>A key or button. Edges count over all events of the frame, so a quick press is never lost.</summary>
public sealed class ButtonControl : InputControl
{
    internal ButtonControl(string path) : base(path) { }

    /// <summary>Held when the frame's last event was read.</summary>
    public bool Down { get; internal set; }

    public bool WentDown { get; internal set; }
    public bool WentUp { get; internal set; }
}
