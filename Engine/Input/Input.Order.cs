namespace Ombra;

// Typed text is heard at once, but the game acts on keys and clicks only later in the frame. So that text never overtakes the Tab, Enter or
// click before it, however slow the frame is, what is typed after one of those waits for the next frame, and with it all that follows.
// Keypads hear keys, not text, and who compares frames can't tell in which order two keys went down: so digits come one a frame.
// Only a box to type into takes them as they come.
// The game reads the mouse once a frame, too: what follows a press or a release waits, or a quick click would end where the pointer went next.
// Nothing waits for longer than a moment, and what came before the player turned to another program still counts.
public static partial class Input
{
    // Seconds
    private const double LongestWait = 2;

    private static readonly Key[] Steering =
    [
        Key.Tab, Key.Enter, Key.NumpadEnter, Key.Escape, Key.LeftArrow, Key.RightArrow, Key.UpArrow, Key.DownArrow, Key.Home, Key.End, Key.Delete,
    ];

    /// <summary>What a keypad takes: each changes what the one before it has written.</summary>
    private static readonly Key[] Spelling =
    [
        Key.Digit0, Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.Digit5, Key.Digit6, Key.Digit7, Key.Digit8, Key.Digit9, Key.Backspace,
        Key.Numpad0, Key.Numpad1, Key.Numpad2, Key.Numpad3, Key.Numpad4, Key.Numpad5, Key.Numpad6, Key.Numpad7, Key.Numpad8, Key.Numpad9,
    ];

    /// <summary>Events of the system that are not applied yet, in order.</summary>
    private static readonly List<SystemEvent> Backlog = new(16);

    /// <summary>The steering and spelling keys that the last frame saw down. Who compares frames has to see one up before it is pressed again.</summary>
    private static KeyboardState seenDown = new();

    /// <summary>Since when something has waited, in <see cref="Clock.Live"/>.</summary>
    private static double waitingSince;

    /// <summary>Whether the window had the focus after the last event that was taken in.</summary>
    private static bool attentive = true;

    private static bool IsWriting => GuiEvents.Current?.Selected?.Get<GuiInput>() is { Accepting: true };

    private static void ApplyInOrder(bool heard)
    {
        if (Backlog.Count == 0) waitingSince = Clock.Live;
        // Somebody who hears a typed character may pump the window; what that adds is for the next frame.
        TakeIn(heard);
        // Who hammers on a key faster than frames come shall not have to wait for ever longer.
        bool waiting = heard && Clock.Live - waitingSince < LongestWait;

        bool steered = false, spelt = false, clicked = false;
        int done = 0;
        for (; done < Backlog.Count; done++)
        {
            var e = Backlog[done];
            bool steers = IsStruck(e, Steering), spells = IsStruck(e, Spelling) && !IsWriting;
            if (waiting && (steered && Types(e) || spelt && spells || clicked && Points(e) || (steers || spells) && seenDown[e.Key] && !keys[e.Key].Down)) break;
            Apply(e);
            steered |= steers || e.Kind == SystemEventKind.MouseDown;
            spelt |= spells;
            clicked |= e.Kind is SystemEventKind.MouseDown or SystemEventKind.MouseUp;
        }
        Backlog.RemoveRange(0, Math.Min(done, Backlog.Count));
        foreach (var key in Steering) See(key);
        foreach (var key in Spelling) See(key);

        static void See(Key key) => seenDown[key] = keys[key].Down || keys[key].WentDown;
    }

    // Without the focus nothing begins, but for the click that brings it: some systems tell of that first.
    private static void TakeIn(bool heard)
    {
        foreach (var e in SystemEvents.Queue)
        {
            if (e.Kind is SystemEventKind.FocusGained or SystemEventKind.FocusLost) attentive = e.Kind == SystemEventKind.FocusGained;
            else if (attentive || heard || !Begins(e.Kind)) Backlog.Add(e);
        }
        SystemEvents.Queue.Clear();
        attentive = AppWindow.Focused;
    }

    private static bool IsStruck(in SystemEvent e, Key[] among) =>
        e is { Kind: SystemEventKind.KeyDown, Repeat: false } && Array.IndexOf(among, e.Key) >= 0;

    private static bool Points(in SystemEvent e) => e.Kind is SystemEventKind.MouseMove or SystemEventKind.MouseDown or SystemEventKind.MouseUp;

    // A control character belongs to the key that came just before it.
    private static bool Types(in SystemEvent e) => e is { Kind: SystemEventKind.KeyDown } or { Kind: SystemEventKind.Text, Text: >= ' ' };
}
