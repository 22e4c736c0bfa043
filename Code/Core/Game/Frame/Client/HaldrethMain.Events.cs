namespace Velquor.Core;

// What the host tells the client about its window.
public static partial class CHaldrethMain
{
    // How the window became active, or that it is no longer
    public const int WA_INACTIVE = 0;
    public const int WA_ACTIVE = 1;
    public const int WA_CLICKACTIVE = 2;

    private const int VK_MENU = 18; // Alt

    public static Action? HostOpenOptions;

    /// <summary>Saves a picture of the screen to a file, and then tells null, or what went wrong.</summary>
    public static Action<string, Action<string?>>? HostCapture;

    /// <summary>The host's pixels for each pixel of the client area.</summary>
    public static float s_fHostPixelScale = 1;

    /// <summary>The client area has another size: the windows follow.</summary>
    public static void OnViewportChanged(int width, int height)
    {
        var options = CQ7Base.s_Options!;
        var (oldWidth, oldHeight) = (options.iViewWidth, options.iViewHeight);
        if (width < 1 || height < 1 || (width, height) == (oldWidth, oldHeight))
            return;
        (options.iViewWidth, options.iViewHeight) = (width, height);
        if (CGameProcedure.s_pEng?.Reset(CGameProcedure.s_bWindowed, width, height, 0) == true)
            CGameProcedure.s_pEng.RestoreCamera();
        CGameProcedure.RelayoutAll(oldWidth, oldHeight);
    }

    /// <summary>A key went down, by its virtual key, for the text that is being typed.</summary>
    public static void OnKeyDown(int virtualKey) => CQ7UIEdit.HostKeyDown(virtualKey);

    /// <summary>A character was typed.</summary>
    public static void OnChar(uint character) => CQ7UIEdit.HostChar((char)character);

    /// <summary>The wheel turned, 120 for each notch forward. A message box gets it, else what lies under the pointer; over the world the camera zooms.</summary>
    public static void OnMouseWheel(int delta)
    {
        const float zoomPerUnit = 0.05f;
        if (CGameProcedure.s_pMsgBoxMgr?.m_pMsgBoxLatestRef is { m_bVisible: true } box && box.OnMouseWheelEvent(delta))
            return;
        var windows = CGameProcedure.s_pUIMgr;
        if (windows?.PointedWindow is { m_bVisible: true } window && window.OnMouseWheelEvent(delta))
            return;
        if (IsInGame && !windows!.m_bDoneSomething)
            CGameProcedure.s_pEng!.CameraZoom((short)delta * zoomPerUnit * CGameEng.PerGesture);
    }

    /// <summary>The window became active or inactive, a WA_ number; true when the client is active now.</summary>
    public static bool OnActivate(int state)
    {
        switch (state)
        {
            case WA_INACTIVE:
                CGameProcedure.s_bIsWindowInFocus = false;
                CQ7UIBase.EndCapture25(); // who turns to another program has not clicked on what he holds
                if (!CGameProcedure.s_bWindowed)
                {
                    Log.info("WA_INACTIVE.");
                    Win32.PostQuitMessage(0);
                }
                return false;
            case WA_ACTIVE or WA_CLICKACTIVE:
                CQ7UIBase.s_pFocusedEdit?.SetFocus(); // The host's text input may have lost it
                return CGameProcedure.s_bIsWindowInFocus = true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Somebody closes the window; true when the client goes on. In the game that opens the exit menu; with Alt the client ends
    /// at once, but never out of a fight. Behind the loading screen nobody would see either, and without the server there is
    /// nothing left to leave, so there it always ends.
    /// </summary>
    public static bool OnClose()
    {
        if (CGameProcedure.s_pProcMain is { IsPlayed: true } game && CGameProcedure.s_pSocket?.IsConnected() == true)
        {
            if (My3D._IsKeyDown(VK_MENU) == 0)
            {
                game.RequestExit();
                return true;
            }
            if (game.IsInFight)
            {
                game.LeaveAfterFight(CGameProcMain.ExitToDesktop);
                return true;
            }
        }
        Win32.PostQuitMessage(0); // First, for it still sends what waits
        CGameProcedure.s_pSocket?.Disconnect();
        CGameProcedure.s_pSocketSub?.Disconnect();
        return false;
    }

    /// <summary>The game connection has ended.</summary>
    public static void OnSocketClosed() => CGameProcedure.ReportServerConnectionClosed(true);

    /// <summary>The text that is being typed has changed.</summary>
    public static void OnEditChange()
    {
        if (CQ7UIBase.s_pFocusedEdit == null)
            return;
        CQ7UIEdit.UpdateTextFromEditCtrl();
        CQ7UIEdit.UpdateCaretPosFromEditCtrl();
        CGameProcedure.SetGameCursor(CGameProcedure.s_hCursorNormal, false);
    }

    private static bool IsInGame => CGameProcedure.s_pProcActive is { } stage && stage == CGameProcedure.s_pProcMain;

    [Reset(Lifetime.Host)]
    private static void ResetEventsStatics()
    {
        HostOpenOptions = null;
        HostCapture = null;
        s_fHostPixelScale = 1;
    }
}
