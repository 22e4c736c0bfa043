namespace Ombra;

/// <summary>The queue between the window, which fills it, and those who read it in the same frame.</summary>
internal static class SystemEvents
{
    /// <summary>What arrived since the last frame, in order. Emptied when the input phase is over.</summary>
    internal static List<SystemEvent> Queue { get; } = [];
}
