namespace Ombra;

public enum ScreenKeyboardStatus { Visible, Done, Canceled, LostFocus }

/// <summary>The keyboard that a touch device shows on its screen.</summary>
public sealed class ScreenKeyboard
{
    private ScreenKeyboard() { }

    public static bool Supported => false;

    public string Text { get; set; } = "";
    public ScreenKeyboardStatus Status => ScreenKeyboardStatus.Canceled;
    public bool Active { get; set; }

    /// <summary>Shows the keyboard with this text; none where there is no such keyboard.</summary>
    public static ScreenKeyboard? Open(string text, bool masked = false, bool multiline = false, string placeholder = "", int limit = 0) => null;
}
