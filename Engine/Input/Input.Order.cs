namespace Ombra;

// Typed text is heard at once, but the game acts on keys and clicks only later in the frame. So that text never overtakes the Tab, Enter or
// click before it, however slow the frame is, what is typed after one of those waits for the next frame, and with it all that follows.
public static partial class Input
{
    private static readonly Key[] Steering =
    [
        Key.Tab, Key.Enter, Key.NumpadEnter, Key.Escape, Key.LeftArrow, Key.RightArrow, Key.UpArrow, Key.DownArrow, Key.Home, Key.End, Key.Delete,
    ];

    /// <summary>Events of the system that are not applied yet, in order.</summary>
    private static readonly List<SystemEvent> Backlog = new(16);

    /// <summary>The steering keys that the last frame saw down. Who compares frames has to see one up before it is pressed again.</summary>
    private static KeyboardState seenDown = new();

    private static void ApplyInOrder(bool heard)
    {
        // Somebody who hears a typed character may pump the window; what that adds is for the next frame.
        Backlog.AddRange(SystemEvents.Queue);
        SystemEvents.Queue.Clear();

        bool steered = false;
        int done = 0;
        for (; done < Backlog.Count; done++)
        {
            var e = Backlog[done];
            if (!heard && Begins(e.Kind)) continue;
            bool steers = e is { Kind: SystemEventKind.KeyDown, Repeat: false } && Array.IndexOf(Steering, e.Key) >= 0;
            if (steered && Types(e) || steers && seenDown[e.Key] && !keys[e.Key].Down) break;
            Apply(e);
            steered |= steers || e.Kind == SystemEventKind.MouseDown;
        }
        Backlog.RemoveRange(0, Math.Min(done, Backlog.Count));
        foreach (var key in Steering) seenDown[key] = keys[key].Down || keys[key].WentDown;
    }

    // A control character belongs to the key that came just before it.
    private static bool Types(in SystemEvent e) => e is { Kind: SystemEventKind.KeyDown } or { Kind: SystemEventKind.Text, Text: >= ' ' };
}
