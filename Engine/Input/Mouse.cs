namespace Ombra;

public sealed class Mouse : InputDevice
{
    public static Mouse? Current { get; private set; }

    /// <summary>Window pixels from the bottom left.</summary>
    public Vector2 Position { get; internal set; }

    public Vector2 Delta { get; internal set; }

    /// <summary>120 a notch, up positive.</summary>
    public Vector2 Scroll { get; internal set; }

    public ButtonControl Left { get; } = new("<Mouse>/leftButton");
    public ButtonControl Right { get; } = new("<Mouse>/rightButton");
    public ButtonControl Middle { get; } = new("<Mouse>/middleButton");
    public ButtonControl Forward { get; } = new("<Mouse>/forwardButton");
    public ButtonControl Back { get; } = new("<Mouse>/backButton");

    public bool CursorVisible { get; set; } = true;

    /// <summary>The pointer stands still and only <see cref="Delta"/> tells of movement.</summary>
    public bool Locked { get; set; }

    /// <summary>Puts the pointer there.</summary>
    public void Warp(Vector2 position) => Position = position;

    public override void MakeCurrent() => Current = this;
}
