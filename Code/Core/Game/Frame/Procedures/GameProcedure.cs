namespace Velquor.Core;

/// <summary>A procedure of the client: log-in, selection or the game itself. One is active at a time.</summary>
/// <remarks>
/// The static members hold what outlives the procedures: connections, windows, input, and one instance of every procedure. They are
/// there from <see cref="StaticMemberInit"/> to <see cref="StaticMemberRelease"/>. Main thread only.
/// </remarks>
public partial class CGameProcedure : CGameBase
{
    /// <summary>The row of the window layouts that the client cannot start without.</summary>
    protected const uint CommonLayouts = 2;

    /// <summary>Camera and device.</summary>
    public static CGameEng? s_pEng;

    /// <summary>The effects that play.</summary>
    public static CQ7FXMgr? s_pFX;

    /// <summary>The parent of all windows.</summary>
    public static CUIManager? s_pUIMgr;

    public static CUIMessageBoxManager? s_pMsgBoxMgr;

    /// <summary>The loading screen, made when it is first needed.</summary>
    public static CUILoading? s_pUILoading;

    public static CLocalInput? s_pLocalInput;

    public static CGameProcLogIn? s_pProcLogIn;
    public static CGameProcLogIn_1098? s_pProcLogIn1098;
    public static CGameProcNationSelect? s_pProcNationSelect;
    public static CGameProcCharacterSelect? s_pProcCharacterSelect;
    public static CGameProcCharacterCreate? s_pProcCharacterCreate;
    public static CGameProcMain? s_pProcMain;

    /// <summary>The background music of the procedures before the game.</summary>
    public static CQ7SndObj? s_pSnd_BGM;

    /// <summary>The kind of log-in that the log-in procedure sends by itself as it starts; 0 waits for the player.</summary>
    public static byte s_eLogInClassification;

    // Who plays: account, server and character slot
    public static string s_szAccount = "";
    public static string s_szPassWord = "";
    public static string s_szServer = "";
    public static int s_iChrSelectIndex;

    public static bool s_bWindowed;
    public static bool s_bIsWindowInFocus = true;

    /// <summary>Whether the program is about to end, so that nothing more should be shown.</summary>
    public static bool s_bHostQuitting;

    public CGameProcedure() => m_bCursorLocked = false;

    /// <summary>Starts the procedure, each time it becomes the active one.</summary>
    public virtual void Init() => s_pUIMgr?.SetFocusedUI(null);

    /// <summary>
    /// Starts the procedure in as many frames as it takes: called once a frame until it gives true. A procedure that has no such steps
    /// starts at once.
    /// </summary>
    public virtual bool InitStepped25()
    {
        Init();
        return true;
    }

    /// <summary>Gives up a start that has not come to its end, because another procedure is wanted. <see cref="Release"/> follows.</summary>
    public virtual void InitAbort25()
    {
    }

    /// <summary>Ends the procedure; it may start again.</summary>
    public override void Release()
    {
        s_pUIMgr?.SetFocusedUI(null);
        s_bHoldPackets25 = false; // Whoever held them back is gone
        RestoreGameCursor(); // and so is whoever locked it
        base.Release();
    }

    public override void Dispose()
    {
        m_bCursorLocked = false;
        base.Dispose();
    }

    /// <summary>Draws the windows, the message boxes over them, and the cursor.</summary>
    public virtual void Render()
    {
        s_pUIMgr?.Render();
        s_pMsgBoxMgr?.Render();
        s_pGameCursor?.Render();
    }

    /// <summary>Plays a piece of background music, over and over, in place of the one before.</summary>
    protected static void PlayMusic(string file)
    {
        s_SndMgr.ReleaseStreamObj(ref s_pSnd_BGM);
        s_pSnd_BGM = s_SndMgr.CreateStreamObj(file);
        s_pSnd_BGM?.Looping(true);
        s_pSnd_BGM?.Play();
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics()
    {
        s_eLogInClassification = 0;
        s_szAccount = s_szPassWord = s_szServer = "";
        s_iChrSelectIndex = 0;
        s_bWindowed = false;
        s_bIsWindowInFocus = true;
    }

    [Reset(Lifetime.Host)]
    private static void ResetForHost() => s_bHostQuitting = false;
}
