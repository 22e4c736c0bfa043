using static Velquor.Core.CLocalInput;

namespace Velquor.View;

/// <summary>Keyboard and mouse as they are, without the player's choice of keys.</summary>
public static class RawInput
{
    // Virtual keys that stand for either of two keys
    private const int VK_SHIFT = 16, VK_CONTROL = 17, VK_MENU = 18;

    internal const byte Down = 0x80;

    private const float PressPoint = 0.5f;

    /// <summary>Presses the keys that tests hold.</summary>
    public static void AddDebugKeys(byte[] state)
    {
        foreach (var code in TessunGame.DebugKeys)
        {
            if ((uint)code < (uint)state.Length)
                state[code] = Down;
        }
    }

    /// <summary>Presses the keys that are held, or were for a part of the frame.</summary>
    /// <param name="skip">Scan codes to leave out.</param>
    public static void FillRaw(Keyboard keyboard, byte[] state, bool[]? skip)
    {
        foreach (var (key, code) in DikTable.Map)
        {
            if (skip?[code] != true && ControlDown(keyboard[key], true))
                state[code] = Down;
        }
    }

    /// <summary>Whether a control is pressed.</summary>
    /// <param name="tap">Also when it was pressed for a part of the frame only.</param>
    public static bool ControlDown(InputControl? control, bool tap) => control switch
    {
        ButtonControl button => button.Down || tap && button.WentDown,
        null => false,
        _ => control.Value >= PressPoint,
    };

    /// <summary>Whether a mouse button or key is pressed, by its virtual key.</summary>
    public static bool VkDown(int virtualKey) => virtualKey switch
    {
        VK_LBUTTON => TessunGame.DebugLButton || ControlDown(Mouse.Current?.Left, true),
        VK_RBUTTON => TessunGame.DebugRButton || ControlDown(Mouse.Current?.Right, true),
        VK_MBUTTON => ControlDown(Mouse.Current?.Middle, false),
        _ => KeyboardVkDown(Keyboard.Current, virtualKey),
    };

    /// <summary>Whether a key is held, by its virtual key.</summary>
    public static bool KeyboardVkDown(Keyboard? keyboard, int virtualKey) => keyboard != null && virtualKey switch
    {
        VK_SHIFT => keyboard.Shift.Down,
        VK_CONTROL => keyboard.Ctrl.Down,
        VK_MENU => keyboard.Alt.Down,
        _ => KeyFromVk(virtualKey) is var key and not Key.None && keyboard[key].Down,
    };

    /// <summary>The key of a virtual key; none for what is not asked by the game.</summary>
    public static Key KeyFromVk(int virtualKey) => virtualKey switch
    {
        8 => Key.Backspace,
        9 => Key.Tab,
        13 => Key.Enter,
        27 => Key.Escape,
        32 => Key.Space,
        37 => Key.LeftArrow,
        38 => Key.UpArrow,
        39 => Key.RightArrow,
        40 => Key.DownArrow,
        46 => Key.Delete,
        '0' => Key.Digit0,
        >= '1' and <= '9' => Key.Digit1 + (virtualKey - '1'),
        >= 'A' and <= 'Z' => Key.A + (virtualKey - 'A'),
        >= 112 and <= 123 => Key.F1 + (virtualKey - 112),
        _ => Key.None,
    };

    /// <summary>How far the wheel turned in this frame.</summary>
    public static float ReadWheel() => Mouse.Current?.Scroll.Y ?? 0;
}
