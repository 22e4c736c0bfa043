namespace Ombra;

internal enum SystemEventKind
{
    None, Resized, FocusGained, FocusLost, CloseAsked, Suspended, Resumed, LowMemory,
    KeyDown, KeyUp, Text, MouseMove, MouseDown, MouseUp, Wheel, TouchDown, TouchMove, TouchUp, TouchCanceled,
}

/// <summary>One event of the window system. What does not belong to its kind is 0.</summary>
internal readonly record struct SystemEvent(SystemEventKind Kind, double Time)
{
    internal Key Key { get; init; }

    /// <summary>The key did not go down now, it repeats because it is held.</summary>
    internal bool Repeat { get; init; }

    /// <summary>One 16-bit unit of typed text.</summary>
    internal char Text { get; init; }

    /// <summary>The mouse button (left, right, middle, back, forward), or the id of the finger.</summary>
    internal int Number { get; init; }

    /// <summary>Window pixels from the bottom left; for the wheel, 120 a notch.</summary>
    internal Vector2 Position { get; init; }

    internal Vector2 Delta { get; init; }
}
