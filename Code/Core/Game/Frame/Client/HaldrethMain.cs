namespace Velquor.Core;

/// <summary>The client as its host sees it: started once, ticked once a frame, told what happens to its window, ended.</summary>
public static partial class CHaldrethMain
{
    // Styles of the main window
    public const uint WS_POPUP = 0x80000000;
    public const uint WS_CLIPCHILDREN = 0x2000000;
    public const uint WS_CAPTION = 0xC00000;
    public const uint WS_SYSMENU = 0x80000;
    public const uint WS_GROUP = 0x20000;

    /// <summary>Whether the client was asked to end; it no longer ticks.</summary>
    public static bool s_bQuit { get; private set; }

    /// <summary>What the program ends with.</summary>
    public static int s_iExitCode { get; private set; }

    public static object? s_hWndMain;
    public static uint s_dwWindowStyle;
    public static int s_iWindowWidth, s_iWindowHeight;

    /// <summary>Whether there was sound at the start.</summary>
    public static bool s_bSndMgrInited;

    /// <summary>Starts the client, on its log-in procedure. False when it cannot run; the log tells why.</summary>
    /// <param name="basePath">The data root.</param>
    /// <param name="ini">The player's settings; null reads them from Option.ini in the player's folder.</param>
    /// <param name="instance">The program, where the platform has handles.</param>
    /// <param name="window">The window; null for none of the platform.</param>
    /// <param name="showCommand">How the window opens; the host has seen to it.</param>
    public static bool Init(string? basePath, CIni? ini, object? instance, object? window, int showCommand)
    {
        s_bQuit = false;
        s_iExitCode = 0;
        InstallQuitHook();
        try
        {
            CQ7Base.PathSet(basePath);
            ReadOptions(ini ?? LoadOptions());
            GameRandom.Begin();

            s_hWndMain = CreateMainWindow(instance, window);
            CGameProcedure.s_bIsWindowInFocus = CGameProcedure.s_bWindowed = true;
            CQ7UIEdit.s_OnEditChange = OnEditChange;
            if (CGameProcedure.HostRegSetValue == null)
                new PlayerSettingsFile(CQ7Base.UserDirGet() + "Player.ini").Install();
            CGameProcedure.StaticMemberInit(instance, window);
            s_bSndMgrInited = CQ7Base.s_Options!.bSndEnable;

            FollowLanguage(true);
            CGameProcedure.ProcActiveSet(CGameProcedure.s_pProcLogIn);
            return true;
        }
        catch (ClientExitException fault)
        {
            Log.error("Haldreth init failed: {}", fault.Message);
            return false;
        }
    }

    /// <summary>Runs and draws a frame. False: the client wants to end, and <see cref="Shutdown"/> is due.</summary>
    public static bool Tick()
    {
        if (s_bQuit)
            return false;
        HangWatchdog.Mark("client: procedure tick");
        CGameProcedure.TickActive();
        CQ7Chr.BeginJointBatch25();
        try
        {
            HangWatchdog.Mark("client: procedure render");
            CGameProcedure.RenderActive();
        }
        finally
        {
            CQ7Chr.EndJointBatch25();
        }
        HangWatchdog.Mark("client: done");
        return !s_bQuit;
    }

    /// <summary>Ends the client and gives the exit code.</summary>
    public static int Shutdown()
    {
        FollowLanguage(false);
        CGameProcedure.StaticMemberRelease();
        StaticState.End(Lifetime.Client);
        return s_iExitCode;
    }

    /// <summary>Chooses style and size of the main window and gives its handle; the host has opened it.</summary>
    public static object CreateMainWindow(object? instance, object? window)
    {
        var options = CQ7Base.s_Options!;
        s_dwWindowStyle = WS_CLIPCHILDREN | (options.bWindowMode ? WS_CAPTION | WS_SYSMENU | WS_GROUP : WS_POPUP);
        s_iWindowWidth = options.iViewWidth;
        s_iWindowHeight = options.iViewHeight;
        return window ?? new object();
    }

    /// <summary>Hears of every wish to end the client, before the host does.</summary>
    public static void InstallQuitHook()
    {
        Win32.HostPostQuitMessage -= OnQuit;
        Win32.HostPostQuitMessage = OnQuit + Win32.HostPostQuitMessage;
    }

    // The windows first: what they show then is asked for anew when the tables have come.
    private static void FollowLanguage(bool follow)
    {
        Q7Lang.Changed -= CGameProcedure.OnLanguageChanged;
        Q7Lang.Changed -= CGameBase.DilDegisti85;
        if (!follow)
            return;
        Q7Lang.Changed += CGameProcedure.OnLanguageChanged;
        Q7Lang.Changed += CGameBase.DilDegisti85;
    }

    private static void OnQuit(int code)
    {
        CGameProcedure.s_pProcMain?.m_pUIHotKeyDlg.HurrySave();
        s_bQuit = true;
        s_iExitCode = code;
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics()
    {
        s_hWndMain = null;
        s_dwWindowStyle = 0;
        s_iWindowWidth = s_iWindowHeight = 0;
        s_bSndMgrInited = false;
    }

    [Reset(Lifetime.Host)]
    private static void ResetHooks()
    {
        s_bQuit = false;
        s_iExitCode = 0;
    }
}
