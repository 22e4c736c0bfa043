namespace Velquor.View;

/// <summary>Shows the device's own keyboard for the text boxes of the game, and types into them what the player writes there.</summary>
public static class SoftKeyboard
{
    private const char Backspace = '\b';
    private const int VK_RETURN = 13;

    // A keyboard that just opened may say that it lost the focus.
    private const double OpenGraceSec = 0.7;

    private static CQ7UIEdit? s_Edit;
    private static string s_Applied = "";
    private static double s_OpenedAt;
    private static int s_TapsSeen;
    private static ScreenKeyboardStatus? s_LastStatus;

    /// <summary>The keyboard that shows, or that ended a moment ago.</summary>
    internal static ScreenKeyboard? Keyboard { get; private set; }

    public static bool Supported => ScreenKeyboard.Supported && MobileBoot.TouchPlatform;

    /// <summary>Whether the keyboard shows.</summary>
    public static bool IsOpen => Keyboard is { Status: ScreenKeyboardStatus.Visible };

    /// <summary>Whether the keyboard types, or has just ended; then the keys of a real one do not count.</summary>
    public static bool Active => Keyboard != null;

    /// <summary>Follows the game's focus and the keyboard; called once a frame, after <see cref="TouchInput.Tick"/>.</summary>
    public static void Tick()
    {
        if (!Supported)
            return;
        var edit = CQ7UIBase.s_pFocusedEdit;
        if (PortBridge.HasNativeEdit(edit)) // it has a keyboard of its own
            edit = null;
        if (edit != s_Edit)
        {
            if (TouchInput.Verbose)
                EngineLog.Info(FormattableString.Invariant($"Velquor klavye: odak {Named(s_Edit)} → {Named(edit)} (kare {Clock.Frame})"));
            Close();
            s_Edit = edit;
            if (edit != null)
                Open(edit);
            return;
        }
        LogStatus();
        if (edit == null)
            return;
        if (Keyboard != null)
            Follow(Keyboard);
        else if (TouchInput.Taps != s_TapsSeen) // the player wants it back
            Open(edit);
    }

    /// <summary>Shows the keyboard with the text of a box.</summary>
    public static void Open(CQ7UIEdit edit)
    {
        // The box keeps such letters in the game's own form, which the keyboard cannot show: it begins empty and adds to them.
        var text = edit.GetString();
        s_Applied = text.All(char.IsAscii) ? text : "";
        Keyboard = ScreenKeyboard.Open(s_Applied, masked: IsPassword(edit));
        s_LastStatus = null;
        s_OpenedAt = Clock.Unscaled;
        s_TapsSeen = TouchInput.Taps;
    }

    public static void Close()
    {
        if (Keyboard != null)
            Keyboard.Active = false;
        Keyboard = null;
        s_Applied = "";
    }

    /// <summary>Types what makes the box's text into the keyboard's.</summary>
    public static void ApplyDiff(string text)
    {
        var same = text.AsSpan().CommonPrefixLength(s_Applied);
        for (var i = same; i < s_Applied.Length; i++)
            TessunGame.InjectChar(Backspace);
        foreach (var typed in text.AsSpan(same))
            TessunGame.InjectChar(typed);
        s_Applied = text;
    }

    private static void Follow(ScreenKeyboard keyboard)
    {
        switch (keyboard.Status)
        {
            case ScreenKeyboardStatus.Canceled or ScreenKeyboardStatus.LostFocus when Clock.Unscaled - s_OpenedAt < OpenGraceSec:
                return;
            case ScreenKeyboardStatus.Visible:
                ApplyDiff(keyboard.Text);
                break;
            case ScreenKeyboardStatus.Done:
                ApplyDiff(keyboard.Text);
                Keyboard = null;
                TessunGame.InjectKeyDown(VK_RETURN);
                break;
            default:
                Keyboard = null;
                break;
        }
        s_TapsSeen = TouchInput.Taps;
    }

    private static bool IsPassword(CQ7UIEdit edit) => (edit.m_dwStyle & Q7UIDef.UISTYLE_EDIT_PASSWORD) != 0;

    private static void LogStatus()
    {
        if (!TouchInput.Verbose || Keyboard == null || Keyboard.Status == s_LastStatus)
            return;
        s_LastStatus = Keyboard.Status;
        EngineLog.Info($"Velquor klavye: durum {Keyboard.Status} metin {Shown(Keyboard.Text)} uygulanan {Shown(s_Applied)}");
    }

    // A password is nobody's business: only its length.
    private static string Shown(string text) =>
        s_Edit != null && IsPassword(s_Edit) ? FormattableString.Invariant($"({text.Length})") : $"'{text}'";

    private static string Named(CQ7UIEdit? edit) => edit == null ? "-" : "kutu";

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_Edit = null;
        s_Applied = "";
        s_OpenedAt = 0;
        s_TapsSeen = 0;
        s_LastStatus = null;
        Keyboard = null;
    }
}
