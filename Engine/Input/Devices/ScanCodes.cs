using SDL;

namespace Ombra;

/// <summary>The window system's numbers for the places on a keyboard.</summary>
internal static class ScanCodes
{
    // The system numbers keys in the order of Key, but for the gaps and the modifiers at the end.
    private static readonly (SDL_Scancode From, Key First, Key Last)[] Runs =
    [
        (SDL_Scancode.SDL_SCANCODE_A, Key.A, Key.Backslash),
        (SDL_Scancode.SDL_SCANCODE_NONUSHASH, Key.Backslash, Key.Backslash),
        (SDL_Scancode.SDL_SCANCODE_SEMICOLON, Key.Semicolon, Key.Slash),
        (SDL_Scancode.SDL_SCANCODE_NONUSBACKSLASH, Key.Oem1, Key.Oem1),
        (SDL_Scancode.SDL_SCANCODE_CAPSLOCK, Key.CapsLock, Key.NumpadPeriod),
        (SDL_Scancode.SDL_SCANCODE_KP_EQUALS, Key.NumpadEquals, Key.NumpadEquals),
        (SDL_Scancode.SDL_SCANCODE_APPLICATION, Key.ContextMenu, Key.ContextMenu),
        (SDL_Scancode.SDL_SCANCODE_LCTRL, Key.LeftCtrl, Key.RightMeta),
    ];

    private static readonly Key[] Keys = MakeKeys();

    /// <summary>The key at this place; none where games have no use for it.</summary>
    internal static Key KeyOf(SDL_Scancode code) => (uint)code < Keys.Length ? Keys[(int)code] : Key.None;

    internal static SDL_Scancode Of(Key key) => (SDL_Scancode)Math.Max(0, Array.IndexOf(Keys, key));

    private static Key[] MakeKeys()
    {
        var keys = new Key[(int)SDL_Scancode.SDL_SCANCODE_COUNT];
        foreach (var (from, first, last) in Runs)
            for (var key = first; key <= last; key++)
                keys[(int)from + (key - first)] = key;
        return keys;
    }
}
