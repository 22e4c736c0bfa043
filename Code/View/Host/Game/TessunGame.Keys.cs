namespace Velquor.View;

// Typed text and the keys that edit it, delivered to the client as messages of its window.
public sealed partial class TessunGame
{
    private const char LargestAscii = (char)127;
    private const int LongestPaste = 1024; // more than any box of the game takes

    private static readonly (Key Key, int VirtualKey, bool Repeats)[] s_MsgKeys =
    [
        (Key.Backspace, 8, false), (Key.Tab, 9, false), (Key.Enter, 13, false), (Key.NumpadEnter, 13, false), (Key.Escape, 27, false),
        (Key.LeftArrow, 37, true), (Key.UpArrow, 38, true), (Key.RightArrow, 39, true), (Key.DownArrow, 40, true), (Key.Delete, 46, true),
        (Key.Home, 36, false), (Key.End, 35, false), (Key.PageUp, 33, false), (Key.PageDown, 34, false),
    ];

    private Keyboard? _keyboard;

    // The device's keyboard or a box of the engine has what is typed, and tells the game's box of it; or the settings wait for a key.
    private static bool IsTypedElsewhere => SoftKeyboard.Active || PortBridge.NativeEditFocused || UiHost.SettingsOpen;

    /// <summary>The virtual key that a key is delivered as; 0 for one that is not.</summary>
    public static int KeyToVk(Key key) => Array.Find(s_MsgKeys, known => known.Key == key).VirtualKey;

    /// <summary>Delivers a typed character.</summary>
    public static void InjectChar(char typed)
    {
        if (Instance is not { Running: true })
            return;
        uint character = typed > LargestAscii ? ClientCodePage.FromUnicode(typed) : typed;
        if (character > 31 || typed is '\b' or '\t' or '\r')
            CHaldrethMain.OnChar(character);
    }

    /// <summary>Delivers a key by its virtual key.</summary>
    public static void InjectKeyDown(int virtualKey)
    {
        if (Instance is { Running: true })
            CHaldrethMain.OnKeyDown(virtualKey);
    }

    private void ListenToKeyboard()
    {
        if (Keyboard.Current is not { } keyboard)
            return;
        _keyboard = keyboard;
        keyboard.Text.Add(OnTyped);
        keyboard.Struck.Add(OnStruck);
    }

    private void LeaveKeyboard()
    {
        _keyboard?.Text.Remove(OnTyped);
        _keyboard?.Struck.Remove(OnStruck);
        _keyboard = null;
    }

    private static void OnTyped(char typed)
    {
        if (!IsTypedElsewhere)
            InjectChar(typed);
    }

    // A key that moves through a text goes on while it is held.
    private static void OnStruck(Key key)
    {
        if (IsTypedElsewhere)
            return;
        var keyboard = Keyboard.Current!;
        if (Array.Exists(s_MsgKeys, known => known.Key == key && known.Repeats) && !keyboard[key].WentDown)
            InjectKeyDown(KeyToVk(key));
        else if (keyboard.Commands && Binding.Display(keyboard[key].Path) == "V")
            Paste();
    }

    // Without the ends of lines, which would send the text.
    private static void Paste()
    {
        foreach (var letter in AppWindow.Clipboard.Take(LongestPaste))
        {
            if (!char.IsControl(letter))
                InjectChar(letter);
        }
    }

    private static void ForwardMessageKeys()
    {
        if (Keyboard.Current is not { } keyboard)
            return;
        foreach (var (key, virtualKey, _) in s_MsgKeys)
        {
            if (keyboard[key].WentDown && (!IsTypedElsewhere || key == Key.Escape))
                CHaldrethMain.OnKeyDown(virtualKey);
        }
    }
}
