namespace Ombra;

/// <summary>All that a mouse says at one moment.</summary>
public record struct MouseState
{
    /// <summary>Window pixels from the bottom left.</summary>
    public Vector2 Position { get; set; }

    public Vector2 Delta { get; set; }

    /// <summary>120 a notch, up positive.</summary>
    public Vector2 Scroll { get; set; }

    public bool Left { get; set; }
    public bool Right { get; set; }
    public bool Middle { get; set; }
    public bool Forward { get; set; }
    public bool Back { get; set; }
}
