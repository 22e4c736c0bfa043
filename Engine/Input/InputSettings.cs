namespace Ombra;

/// <summary>Copied, replaced and put back as a whole.</summary>
public sealed record InputSettings
{
    /// <summary>Devices go on while the window has no focus.</summary>
    public bool BackgroundInput { get; init; }

    /// <summary>The mouse plays a finger with its left button: it is over nothing until it presses, and forgives what a finger is forgiven.</summary>
    public bool MouseIsFinger { get; init; }

    /// <summary>Kept and read back; it changes nothing.</summary>
    public bool GameViewOnly { get; init; }
}
