namespace Ombra;

/// <summary>The next state of a device. Only the member of its kind counts.</summary>
internal readonly record struct QueuedState(InputDevice Device)
{
    internal KeyboardState Keys { get; init; }
    internal MouseState Mouse { get; init; }
    internal Touch Touch { get; init; }
}
