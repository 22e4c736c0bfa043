using System.Globalization;

namespace Velquor.Core;

// Message boxes, and pictures of the screen.
public partial class CGameProcedure
{
    private const int OperatorQuality = 100, PlayerQuality = 90;

    /// <summary>Saves a picture of the screen under a name, in a quality up to 100; null when it is saved, else what went wrong.</summary>
    public static Func<string, int, string?>? HostCaptureScreen;

    /// <summary>Shows a message box and gives the text by which <see cref="MessageBoxClose(string)"/> knows it.</summary>
    public static string MessageBoxPost(string text, string title, int style, int behaviour = 0)
    {
        if (s_pProcActive != null && s_pProcActive == s_pProcMain)
            COffline2622Narration.OnSystemText(text);
        return s_pMsgBoxMgr?.MessageBoxPost(text, title, style, behaviour) ?? text;
    }

    /// <summary>Tells what the player has done nothing for: a key that was on its way to something else does not close it unread.</summary>
    public static void TellUnasked(string text, string title)
    {
        MessageBoxPost(text, title, Q7UIDef.MB_OK);
        s_pMsgBoxMgr?.m_pMsgBoxLatestRef?.AskUnasked();
    }

    /// <summary>Shows an invitation, or another question, in place of an earlier one of its kind: only the last one can be answered.</summary>
    public static void AskInvited(string question, int behaviour)
    {
        s_pMsgBoxMgr?.CloseAllOf(behaviour);
        MessageBoxPost(question, "", Q7UIDef.MB_YESNO, behaviour);
    }

    /// <summary>Closes all message boxes, for -1.</summary>
    public static void MessageBoxClose(int index)
    {
        if (index == -1)
            s_pMsgBoxMgr?.MessageBoxCloseAll();
    }

    public static void MessageBoxClose(string text) => s_pMsgBoxMgr?.MessageBoxClose(text);

    /// <summary>Saves a picture of the screen where the host keeps them; false when it could not.</summary>
    public static bool CaptureScreenAndSaveToFile(string? name)
    {
        if (string.IsNullOrEmpty(name) || HostCaptureScreen == null)
            return false;
        var quality = s_pPlayer?.m_InfoBase.iAuthority == 0 ? OperatorQuality : PlayerQuality;
        if (HostCaptureScreen(name, quality) is { } fault)
        {
            CLogWriter.Write("Failed to capture screen: {}", fault.Length > 0 ? fault : "<NULL>");
            return false;
        }
        CLogWriter.Write("Screen captured: {}", name);
        return true;
    }

    // What answered boxes do that any procedure may show; the features add theirs.
    private static void FillBehaviors()
    {
        CUIMessageBox.s_OtherBehavior25 = static (behaviour, yes) => s_pProcMain?.OfflineMsgBoxBehaviorA(behaviour, yes);
        CUIMessageBoxManager.s_HasEdit25 = CGameProcMain.OfflineMsgBoxHasEdit;
        var behaviors = CUIMessageBox.s_Behaviors25;
        behaviors[GameDef.BEHAVIOR_EXIT] = (yes, _) =>
        {
            if (yes)
                Win32.PostQuitMessage(0);
        };
        behaviors[GameDef.BEHAVIOR_RESTART_GAME] = (yes, _) =>
        {
            const float delay = 2;
            if (yes && s_pProcActive == s_pProcMain)
                BeginReconnectToCharacterSelect25(delay);
        };
        behaviors[GameDef.BEHAVIOR_EXECUTE_OPTION] = (yes, _) =>
        {
            if (!yes)
                return;
            if (CHaldrethMain.HostOpenOptions != null)
            {
                CHaldrethMain.HostOpenOptions();
                return;
            }
            CLogWriter.Write("CUIMessageBox: ShellExecute(Option.exe) is not available");
            Win32.PostQuitMessage(0);
        };
    }

    /// <summary>The name of a picture that is taken at a time.</summary>
    internal static string CaptureName(DateTime time) => string.Create(CultureInfo.InvariantCulture,
        $"{time.Year}_{time.Month}_{time.Day}_{time.Hour}.{time.Minute}.{time.Second}.vuv");

    [Reset(Lifetime.Host)]
    private static void ResetBoxesStatics() => HostCaptureScreen = null;
}
