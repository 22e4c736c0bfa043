using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Ombra;

/// <summary>
/// Whose a press is that SDL passes over. One on the window's frame brings the window back as well, and its drag may lead into the content; but X11
/// tells a program only of the presses on its own content.
/// </summary>
public static unsafe partial class AppWindow
{
    private static bool hearsPresses;

    private static bool IsOurs(int number) => IsPressed[number] || !hearsPresses;

    private static void HearPresses()
    {
        hearsPresses = SDL3.SDL_GetCurrentVideoDriver() == "x11";
        if (hearsPresses)
            SDL3.SDL_SetX11EventHook(&Hear, 0);
    }

    // All that X11 tells comes by here, before the window library acts on it.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Hear(nint data, nint e)
    {
        ScreenNews.Translate((nint*)e);
        HearPress((byte*)e);
        HearHand((byte*)e);
        return true;
    }

    private static void HearPress(byte* e)
    {
        // X11 counts the turns of the wheel as buttons, before the extra ones.
        var number = PressedButton(e) switch
        {
            < 4 and var usual => Array.IndexOf(Buttons, (SDLButton)usual),
            8 => Array.IndexOf(Buttons, SDLButton.SDL_BUTTON_X1),
            9 => Array.IndexOf(Buttons, SDLButton.SDL_BUTTON_X2),
            _ => -1,
        };
        if (number >= 0)
            IsPressed[number] = true;
    }

    // By X11's own numbers; 0 for any other event. Newer servers tell of the mouse by an extension.
    private static int PressedButton(byte* e)
    {
        const int press = 4, button = 84, buttonInDetails = 56;
        if (*(int*)e == press)
            return *(int*)(e + button);
        var more = Details(e, press);
        return more == null ? 0 : *(int*)(more + buttonInDetails);
    }

    // What the extension tells, if it is of that kind
    private static byte* Details(byte* e, int wanted)
    {
        const int extension = 35, kind = 36, details = 48;
        return *(int*)e == extension && *(int*)(e + kind) == wanted ? *(byte**)(e + details) : null;
    }
}
