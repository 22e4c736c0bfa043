namespace Velquor.Core;

// The way from one procedure to the next: asked for at any time, done at the beginning of a frame.
public partial class CGameProcedure
{
    /// <summary>The procedure that is wanted; it runs once it has started.</summary>
    public static CGameProcedure? s_pProcActive;

    /// <summary>The procedure that runs, or ran last; another than the active one while a switch is under way.</summary>
    public static CGameProcedure? s_pProcPrev;

    // A start has begun, of this procedure: the one before it is released.
    private static bool s_bProcInitStarted25;
    private static CGameProcedure? s_pProcInitOf25;

    private static bool IsRunning25 => s_pProcPrev == s_pProcActive && !s_bProcInitStarted25;

    /// <summary>The procedure that character selection goes back to.</summary>
    public static CGameProcedure? ProcLogInActive() => s_pProcLogIn;

    /// <summary>Asks for another procedure, which starts with the next frame. The message boxes close.</summary>
    public static void ProcActiveSet(CGameProcedure? procedure)
    {
        if (procedure == null || procedure == s_pProcActive)
            return;
        CQ7UIBase.s_bWaitFromServer = false;
        if (s_pUIMgr != null)
            s_pUIMgr.m_bEnableOperation = true;
        MessageBoxClose(-1);

        // A wish that the next frame never saw has started nothing that would have to end.
        if (s_bProcInitStarted25)
            s_pProcPrev = s_pProcInitOf25;
        s_pProcActive = procedure;
    }

    /// <summary>Does a switch that was asked for, and then the frame of the active procedure.</summary>
    public static void TickActive()
    {
        if (!IsRunning25 && !Switch())
            return;
        s_pProcActive?.Tick();
    }

    /// <summary>Draws the active procedure; while the game is starting, the loading screen.</summary>
    public static void RenderActive()
    {
        if (IsRunning25)
            s_pProcActive?.Render();
        else if (s_pProcActive == s_pProcMain)
            s_pUILoading?.RenderLast25();
    }

    // False while the new procedure is still starting.
    private static bool Switch()
    {
        if (s_bProcInitStarted25 && s_pProcInitOf25 != s_pProcActive)
        {
            s_pProcInitOf25?.InitAbort25();
            s_bProcInitStarted25 = false;
        }
        if (!s_bProcInitStarted25)
        {
            HangWatchdog.Mark("procedure release");
            SavePlayerSettings25(); // while the windows stand where the player put them
            s_pProcPrev?.Release();
            s_pProcInitOf25 = s_pProcActive;
            s_bProcInitStarted25 = true;
            HangWatchdog.Mark("procedure init");
        }
        if (s_pProcActive?.InitStepped25() == false)
            return false;
        HangWatchdog.Mark("procedure init done");
        s_bProcInitStarted25 = false;
        s_pProcPrev = s_pProcActive;
        return true;
    }
}
