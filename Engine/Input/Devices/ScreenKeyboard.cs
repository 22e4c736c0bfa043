namespace Ombra;

public enum ScreenKeyboardStatus { Visible, Done, Canceled, LostFocus }

/// <summary>
/// The keyboard that a touch device shows on its screen. A desktop that plays one (<see cref="Platform.Touch"/>) has the real keys write into it:
/// Enter confirms and Escape cancels.
/// </summary>
public sealed class ScreenKeyboard
{
    private static ScreenKeyboard? open;

    private readonly bool multiline;
    private readonly int limit;
    private string text;

    private ScreenKeyboard(string text, bool masked, bool multiline, string placeholder, int limit)
    {
        this.text = text;
        Masked = masked;
        this.multiline = multiline;
        Placeholder = placeholder;
        this.limit = limit;
    }

    public static bool Supported => Platform.Touch;

    public string Text
    {
        get => text;
        set => text = limit > 0 ? TextEdit.Cut(value, limit) : value;
    }

    /// <summary>Whether the whole text is marked: the next key replaces it.</summary>
    public bool Marked { get; set; }

    public bool Masked { get; }
    public string Placeholder { get; }
    public ScreenKeyboardStatus Status { get; private set; }

    /// <summary>Whether it is shown. Setting it to false takes it away.</summary>
    public bool Active
    {
        get => ReferenceEquals(open, this);
        set
        {
            if (value == Active)
                return;
            if (value)
                Show();
            else
                Close(ScreenKeyboardStatus.LostFocus);
        }
    }

    /// <summary>Shows the keyboard with this text in the place of another one; none where there is no such keyboard.</summary>
    public static ScreenKeyboard? Open(string text, bool masked = false, bool multiline = false, string placeholder = "", int limit = 0)
    {
        if (!Supported)
            return null;
        var keyboard = new ScreenKeyboard(text, masked, multiline, placeholder, limit);
        keyboard.Show();
        return keyboard;
    }

    /// <summary>Writes a typed character into the keyboard that is shown.</summary>
    internal static void Type(char typed) => open?.Write(typed);

    internal static void Cancel() => open?.Close(ScreenKeyboardStatus.Canceled);

    private void Write(char typed)
    {
        if (typed == '\t')
            return;
        if (typed == '\r' && !multiline)
        {
            Close(ScreenKeyboardStatus.Done);
            return;
        }
        var before = Marked ? "" : text;
        Marked = false;
        if (typed != '\b')
            Text = before + (typed == '\r' ? '\n' : typed);
        else
            Text = TextEdit.Cut(before, Math.Max(0, before.Length - 1));
    }

    private void Show()
    {
        open?.Close(ScreenKeyboardStatus.LostFocus);
        open = this;
        Status = ScreenKeyboardStatus.Visible;
    }

    private void Close(ScreenKeyboardStatus status)
    {
        open = null;
        Status = status;
    }
}
