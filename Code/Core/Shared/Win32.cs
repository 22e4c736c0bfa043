namespace Velquor.Core;

/// <summary>The few calls of the desktop platform that the game makes, answered by the host or here.</summary>
public static class Win32
{
    /// <summary>Asked to end the program, with its exit code.</summary>
    public static Action<int>? HostPostQuitMessage;

    /// <summary>Moves the pointer to a point of the client area.</summary>
    public static Action<int, int>? HostSetCursorPos;

    /// <summary>Turns a point of a window's client area into a point of the screen.</summary>
    public static Func<object?, _POINT, _POINT>? HostClientToScreen;

    /// <summary>The text up to its first zero character.</summary>
    public static string c_str(string? text)
    {
        if (text == null)
            return "";
        var end = text.IndexOf('\0');
        return end < 0 ? text : text[..end];
    }

    /// <summary>The number of characters, 0 for null.</summary>
    public static int lstrlen(string? text) => text?.Length ?? 0;

    /// <summary>Lower case by the client code page, the same on every system: "I" gives "i". The same object when nothing changes.</summary>
    public static string CharLower(string? text)
    {
        if (text == null)
            return "";
        for (var i = 0; i < text.Length; i++)
        {
            if (Lower(text[i]) != text[i])
            {
                return string.Create(text.Length, text, static (to, from) =>
                {
                    for (var i = 0; i < to.Length; i++)
                        to[i] = Lower(from[i]);
                });
            }
        }
        return text;
    }

    /// <summary>Whether the point lies in the rectangle, whose right and bottom do not belong to it.</summary>
    public static bool PtInRect(_RECT rect, _POINT point) =>
        point.x >= rect.left && point.x < rect.right && point.y >= rect.top && point.y < rect.bottom;

    /// <summary>Sets all four sides.</summary>
    public static void SetRect(ref _RECT rect, int left, int top, int right, int bottom) =>
        rect = new _RECT(left, top, right, bottom);

    /// <summary>Asks the host to end the program.</summary>
    public static void PostQuitMessage(int code) => HostPostQuitMessage?.Invoke(code);

    /// <summary>Asks the host to move the pointer.</summary>
    public static bool SetCursorPos(int x, int y)
    {
        HostSetCursorPos?.Invoke(x, y);
        return true;
    }

    /// <summary>Turns a point of a window's client area into a point of the screen; unchanged without a host.</summary>
    public static bool ClientToScreen(object? window, ref _POINT point)
    {
        if (HostClientToScreen is { } convert)
            point = convert(window, point);
        return true;
    }

    /// <summary>One character of <see cref="CharLower"/>.</summary>
    internal static char Lower(char c) => c switch
    {
        < '\u0080' => c is >= 'A' and <= 'Z' ? (char)(c + 32) : c,
        '\u00DD' or '\u0130' => 'i', // dotted capital I, as a byte and as a character
        < '\u0100' => ByteOf(ClientCodePage.ToUnicode((byte)c), c),
        >= '\uE100' and <= '\uE17F' => (char)(char.ToLowerInvariant((char)(c - ClientCodePage.InGameOffset)) + ClientCodePage.InGameOffset),
        _ => char.ToLowerInvariant(c),
    };

    // A character of 128 to 255 is a byte of the code page, and so is its lower case.
    private static char ByteOf(char letter, char c)
    {
        var lower = char.ToLowerInvariant(letter);
        return lower == letter ? c : (char)ClientCodePage.FromUnicode(lower);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        HostPostQuitMessage = null;
        HostSetCursorPos = null;
        HostClientToScreen = null;
    }
}
