namespace Ombra;

// Typed text is heard at once, but the game acts on keys and the mouse only later in the frame, and looks at each once. So that nothing overtakes
// a Tab, Enter or click, however slow the frame is, what is typed or done with the mouse after one of those waits for the next frame, and with it
// all that follows. A click also waits for the keys before it: it may end the typing, and the game would take the letters for commands.
public static partial class Input
{
    /// <summary>Seconds after which the mouse waits no more, or who clicks faster than frames come would be left ever further behind.</summary>
    private const double LongestWait = 1;

    private static readonly Key[] Steering =
    [
        Key.Tab, Key.Enter, Key.NumpadEnter, Key.Escape, Key.LeftArrow, Key.RightArrow, Key.UpArrow, Key.DownArrow, Key.Home, Key.End, Key.Delete,
    ];

    /// <summary>What spells a code.</summary>
    private static readonly Key[] Spelling =
    [
        Key.Digit0, Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.Digit5, Key.Digit6, Key.Digit7, Key.Digit8, Key.Digit9, Key.Backspace,
        Key.Numpad0, Key.Numpad1, Key.Numpad2, Key.Numpad3, Key.Numpad4, Key.Numpad5, Key.Numpad6, Key.Numpad7, Key.Numpad8, Key.Numpad9,
    ];

    /// <summary>Events of the system that are not applied yet, in order.</summary>
    private static readonly List<SystemEvent> Backlog = new(16);

    /// <summary>The steering and spelling keys that the last frame saw down. Who compares frames has to see one up before it is pressed again.</summary>
    private static KeyboardState seenDown = new();

    /// <summary>
    /// Whether digits and Backspace come one a frame, for a keypad: it hears keys, not text, and who compares frames can't tell in which order two
    /// went down. Otherwise nothing waits for them, however fast a player strikes them in slow frames.
    /// </summary>
    public static bool IsSpelling { get; set; }

    /// <summary>Whether the last frame heard the system: what came before the player turned to another program still counts.</summary>
    private static bool wasHeard = true;

    private static void ApplyInOrder(bool heard)
    {
        // Somebody who hears a typed character may pump the window; what that adds is for the next frame.
        foreach (var e in SystemEvents.Queue)
            if (heard || wasHeard || !Begins(e.Kind))
                Backlog.Add(e);
        SystemEvents.Queue.Clear();
        wasHeard = heard;

        bool steered = false, spelt = false, struck = false;
        var done = 0;
        for (; done < Backlog.Count; done++)
        {
            var e = Backlog[done];
            bool steers = IsStruck(e, Steering), spells = IsSpelling && IsStruck(e, Spelling);
            if (steered && (Types(e) || Points(e)) || spelt && spells || (steers || spells) && seenDown[e.Key] && !keys[e.Key].Down
                || struck && e.Kind is SystemEventKind.MouseDown && Points(e))
                break;
            Apply(e);
            steered |= steers || e.Kind is SystemEventKind.MouseDown or SystemEventKind.MouseUp;
            spelt |= spells;
            struck |= e is { Kind: SystemEventKind.KeyDown, Repeat: false };
        }
        Backlog.RemoveRange(0, Math.Min(done, Backlog.Count));
        foreach (var key in Steering)
            See(key);
        foreach (var key in Spelling)
            See(key);

        static void See(Key key) => seenDown[key] = keys[key].Down || keys[key].WentDown;
    }

    private static bool IsStruck(in SystemEvent e, Key[] among) =>
        e is { Kind: SystemEventKind.KeyDown, Repeat: false } && Array.IndexOf(among, e.Key) >= 0;

    // A control character belongs to the key that came just before it.
    private static bool Types(in SystemEvent e) => e is { Kind: SystemEventKind.KeyDown } or { Kind: SystemEventKind.Text, Text: >= ' ' };

    private static bool Points(in SystemEvent e) =>
        e.Kind is SystemEventKind.MouseMove or SystemEventKind.MouseDown or SystemEventKind.MouseUp && Clock.Live - e.Time < LongestWait;
}
