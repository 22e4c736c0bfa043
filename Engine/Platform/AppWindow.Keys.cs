using System.Globalization;
using System.Text;
using SDL;

namespace Ombra;

public static unsafe partial class AppWindow
{
    /// <summary>What the player's keyboard has on a key that writes; none for others, and without a window.</summary>
    internal static string? Printed(Key key)
    {
        if (window == null || key is not (>= Key.A and <= Key.Digit0 or >= Key.Minus and <= Key.Oem1))
            return null;
        var sign = (uint)SDL3.SDL_GetKeyFromScancode(ScanCodes.Of(key), SDL_Keymod.SDL_KMOD_NONE, false);
        if (!Rune.TryCreate(sign, out var rune) || Rune.IsControl(rune) || Rune.IsWhiteSpace(rune))
            return null;
        // Where both i are on the keyboard, each has a capital of its own.
        var twoI = SDL3.SDL_GetScancodeFromKey((SDL_Keycode)'ı', null) != SDL_Scancode.SDL_SCANCODE_UNKNOWN;
        return rune.ToString().ToUpper(twoI ? CultureInfo.GetCultureInfo("tr") : CultureInfo.InvariantCulture);
    }
}
