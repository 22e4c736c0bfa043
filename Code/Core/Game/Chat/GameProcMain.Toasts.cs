namespace Velquor.Core;

// On small screens a window hides the message lines, so warnings show in front of it as well.
public partial class CGameProcMain
{
    private const byte LeastWarningRed = 0xD0, MostWarningGreen = 0x90;

    /// <summary>"Is a mobile window open": the mobile layer's own answer, which goes before the host's.</summary>
    public static Func<bool>? MobilPencereAcikMi25;

    /// <summary>Whether the chat is away on a small screen: the player has folded it, or something took its place.</summary>
    public static Func<bool>? HostIsChatHidden;

    /// <summary>"Mobile warning toast": shows a line in a reddish colour as a toast while a window is open.</summary>
    public static void MobilUyariToast25(string? szMsg, uint cr)
    {
        var isWarning = (byte)(cr >> 16) >= LeastWarningRed && (byte)(cr >> 8) <= MostWarningGreen;
        if (isWarning)
            ShowOverWindow(szMsg, cr);
    }

    /// <summary>Prints what a window answers to the player who uses it. On a small screen the window hides the lines, so it also shows before it.</summary>
    public void Reply(string text, uint color)
    {
        MsgOutputBilgi(text, color);
        ShowOverWindow(text, color);
    }

    /// <summary>Prints a red line in the chat that nobody may miss. Where a small screen does not show the chat, the line shows by itself.</summary>
    private void Alarm(string text)
    {
        m_pUIChatDlg.AddChatMsg(CHAT25_GAME, text, LineColor.Alarm);
        ShowOverWindow(text, LineColor.Alarm, HostIsChatHidden?.Invoke() == true);
    }

    private static void ShowOverWindow(string? line, uint color, bool isHidden = false)
    {
        if (string.IsNullOrEmpty(line) || !COfflineUI.Mobil25 || UiHostLink.Current is not { } host)
            return;
        if (isHidden || (MobilPencereAcikMi25?.Invoke() ?? host.HasOpenWindow) && !IsSaidByWindow(Q7Lang.Plain(line)))
            host.Toast(Q7Lang.Plain(line), color);
    }

    // A window that says it itself needs no band across it. The chat and the information lie behind the windows.
    private static bool IsSaidByWindow(string line)
    {
        return s_pUIMgr is { } windows && windows.m_Children.Any(window => window != s_pProcMain?.m_pUIMsgDlg && window != s_pProcMain?.m_pUIChatDlg && Says(window));

        bool Says(CQ7UIBase control) => control.m_bVisible && (control is CQ7UIString text && IsSame(Q7Lang.Plain(text.m_szString).Split('\n')[0]) || control.m_Children.Any(Says));

        // The line may name its window first.
        bool IsSame(string said) => said == line || (said.Contains(' ') && line.EndsWith(": " + said, StringComparison.Ordinal));
    }

    [Reset(Lifetime.Host)]
    private static void ResetToastHooks() => MobilPencereAcikMi25 = HostIsChatHidden = null;
}
