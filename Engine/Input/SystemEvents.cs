namespace Ombra;

/// <summary>The queue between the window, which fills it, and those who read it in the same frame.</summary>
internal static class SystemEvents
{
    /// <summary>Seconds after which a hand presses a button again at the earliest.</summary>
    private const double SoonestPress = 0.05;

    // The last press of a mouse button, and when the events before it were read: that is all that is known of its time.
    private static SystemEvent press;
    private static double pressedAfter;
    private static bool isEcho;

    /// <summary>What arrived since the last frame, in order. Emptied when the input phase is over.</summary>
    internal static List<SystemEvent> Queue { get; } = [];

    /// <summary>
    /// Adds what a mouse button did. A very quick click, as a touchpad's, arrives a second time where the window manager passes clicks on:
    /// it counts once.
    /// </summary>
    /// <param name="e">The press or the release.</param>
    /// <param name="after">When the events before were read.</param>
    internal static void AddButton(in SystemEvent e, double after)
    {
        if (e.Kind == SystemEventKind.MouseDown)
        {
            isEcho = e.Number == press.Number && e.Position == press.Position && e.Time - pressedAfter < SoonestPress;
            (press, pressedAfter) = (e, after);
        }
        else if (isEcho && Queue is [.., { Kind: SystemEventKind.MouseDown } last] && last.Number == e.Number)
        {
            Queue.RemoveAt(Queue.Count - 1);
            return;
        }
        Queue.Add(e);
    }
}
