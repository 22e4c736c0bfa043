using static Velquor.Core.DInput;

namespace Velquor.View;

/// <summary>The game's scan codes of the engine's keys.</summary>
public static class DikTable
{
    // The place of a key is its scan code.
    private static readonly Key[] s_first =
    [
        Key.None, Key.Escape,
        Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.Digit5, Key.Digit6, Key.Digit7, Key.Digit8, Key.Digit9, Key.Digit0,
        Key.Minus, Key.Equals, Key.Backspace, Key.Tab,
        Key.Q, Key.W, Key.E, Key.R, Key.T, Key.Y, Key.U, Key.I, Key.O, Key.P, Key.LeftBracket, Key.RightBracket, Key.Enter, Key.LeftCtrl,
        Key.A, Key.S, Key.D, Key.F, Key.G, Key.H, Key.J, Key.K, Key.L, Key.Semicolon, Key.Quote, Key.Backquote, Key.LeftShift, Key.Backslash,
        Key.Z, Key.X, Key.C, Key.V, Key.B, Key.N, Key.M, Key.Comma, Key.Period, Key.Slash, Key.RightShift,
        Key.NumpadMultiply, Key.LeftAlt, Key.Space, Key.CapsLock,
        Key.F1, Key.F2, Key.F3, Key.F4, Key.F5, Key.F6, Key.F7, Key.F8, Key.F9, Key.F10, Key.NumLock, Key.ScrollLock,
        Key.Numpad7, Key.Numpad8, Key.Numpad9, Key.NumpadMinus, Key.Numpad4, Key.Numpad5, Key.Numpad6, Key.NumpadPlus,
        Key.Numpad1, Key.Numpad2, Key.Numpad3, Key.Numpad0, Key.NumpadPeriod,
    ];

    private static readonly (Key Key, int Code)[] s_others =
    [
        (Key.F11, DIK_F11), (Key.F12, DIK_F12), (Key.NumpadEnter, DIK_NUMPADENTER), (Key.RightCtrl, DIK_RCONTROL),
        (Key.NumpadDivide, DIK_NUMPADSLASH), (Key.PrintScreen, DIK_SYSRQ), (Key.RightAlt, DIK_RMENU),
        (Key.Home, DIK_HOME), (Key.UpArrow, DIK_UP), (Key.PageUp, DIK_PRIOR), (Key.LeftArrow, DIK_LEFT), (Key.RightArrow, DIK_RIGHT),
        (Key.End, DIK_END), (Key.DownArrow, DIK_DOWN), (Key.PageDown, DIK_NEXT), (Key.Insert, DIK_INSERT), (Key.Delete, DIK_DELETE),
    ];

    /// <summary>All keys that the game knows, with their scan codes.</summary>
    public static readonly (Key Key, int Code)[] Map = [.. s_first.Select(static (key, code) => (key, code)).Skip(1), .. s_others];

    /// <summary>The scan code of a key, 0 when the game does not know it.</summary>
    public static int Of(Key key) => Array.Find(Map, entry => entry.Key == key).Code;
}
