using SDL;

namespace Ombra;

/// <summary>
/// The buttons of the mouse. Where one is let go in another program, some window systems tell nobody: SDL takes the button for held ever after, and
/// passes over its next press.
/// </summary>
public static unsafe partial class AppWindow
{
    private static readonly SDLButton[] Buttons =
        [SDLButton.SDL_BUTTON_LEFT, SDLButton.SDL_BUTTON_RIGHT, SDLButton.SDL_BUTTON_MIDDLE, SDLButton.SDL_BUTTON_X1, SDLButton.SDL_BUTTON_X2];

    // By number: whether the button is up, and SDL does not know.
    private static readonly bool[] LetGo = new bool[Buttons.Length];

    // By number: whether it went down on the window's content since.
    private static readonly bool[] IsPressed = new bool[Buttons.Length];

    private static void ReadButton(in SDL_MouseButtonEvent e)
    {
        var number = Array.IndexOf(Buttons, e.Button);
        var at = Pixel(e.x, e.y);
        if (number >= 0 && LetGo[number])
        {
            LetGo[number] = false;
            if (Focused && IsOurs(number))
                AddButton(number, true, at); // pressed and released since the last frame
        }
        AddButton(number, e.down, at);
    }

    /// <summary>Tells what SDL does not know of the buttons that it takes for held.</summary>
    private static void FindUntoldButtons()
    {
        float x, y;
        var held = SDL3.SDL_GetMouseState(&x, &y);
        if (held == 0 || (Focused && !LetGo.AsSpan().Contains(true)))
            return;
        var down = SDL3.SDL_GetGlobalMouseState(&x, &y);
        for (var number = 0; number < Buttons.Length; number++)
        {
            var mask = (SDL_MouseButtonFlags)(1 << ((int)Buttons[number] - 1));
            var isDown = (down & mask) != 0;
            var isNews = isDown == LetGo[number] && (held & mask) != 0;
            if (!isNews || (isDown && !(Focused && IsOurs(number)))) // what is pressed elsewhere is none of ours
                continue;
            LetGo[number] = !isDown;
            IsPressed[number] = false;
            AddButton(number, isDown, PointerPosition!.Value);
        }
    }

    private static void AddButton(int number, bool isDown, Vector2 at)
    {
        if (!Platform.Touch)
            SystemEvents.AddButton(New(isDown ? SystemEventKind.MouseDown : SystemEventKind.MouseUp) with { Number = number, Position = at }, pumpedAt);
        else if (number == 0)
            AddTouch(isDown ? SystemEventKind.TouchDown : SystemEventKind.TouchUp, MouseFinger, at);
    }
}
