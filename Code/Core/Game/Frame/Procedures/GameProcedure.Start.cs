/*
 * Builds and tears down what the procedures share through static members: engine, sockets, input,
 * sound, interface managers and the procedures themselves. StaticMemberInit starts with the engine
 * and ends with the procedures; a failed engine start or missing layouts lead to exit, which
 * throws. StaticMemberRelease saves the settings and draws the ending while player, windows and
 * engine still stand, then disposes of them, the engine last. DisposeOf skips members that are
 * null, so those a broken-off start never made do no harm.
 */
using System.Diagnostics.CodeAnalysis;

namespace Velquor.Core;

// Start and end of what all procedures share.
public partial class CGameProcedure
{
    private const int EditHeight = 30;

    /// <summary>Creates everything that outlives the procedures, and the procedures themselves. Without the window layouts the client ends.</summary>
    public static void StaticMemberInit(object? instance, object? window)
    {
        // The options must be set before this call; null would throw at the first read below.
        var options = s_Options!;
        s_bWindowed = true;
        s_pEng = new CGameEng();
        if (!s_pEng.Init(s_bWindowed, window, options.iViewWidth, options.iViewHeight, options.iViewColorDepth, true))
            exit(-1);

        // The edit window takes the right half of the top strip: a client area from 0,0 and 1024
        // wide gives 512,0 to 1024,30.
        var client = CQ7Eng.ClientRect();
        CQ7UIEdit.CreateEditWindow(s_hWndBase,
            new _RECT((client.right - client.left) / 2, client.top, client.right, client.top + EditHeight));

        CGameBase.StaticMemberInit();
        // Drops a half-read packet and the fault counts of an earlier session, so the new sockets
        // begin without them.
        ResetPump();
        s_pSocket = new CAPISocket();
        s_pSocketSub = new CAPISocket();
        CAPISocket.ServerConnectionClosed = ReportServerConnectionClosed;
        // The cast runs when the connection closes, not now; unless that login procedure is active
        // then, the event is ignored.
        CAPISocket.LoginConnectionClosed = why => (s_pProcActive as CGameProcLogIn_1298)?.OnLoginSocketClosed25(why);

        LoadCursors(instance);
        s_pLocalInput = new CLocalInput();
        s_pLocalInput.Init(null, window);

        if (options.bSndEnable)
            s_SndMgr.Init();
        CQ7FXBundle.m_fEffectSndDist = options.iEffectSndDist;
        s_pFX = new CQ7FXMgr();
        CQ7Shape.s_OfflineFXFactory = () => new CQ7FXBundleGame();

        var layouts = s_pTbl_UI.Find(CommonLayouts);
        if (layouts == null)
        {
            Log.error("UI resources not found for {}", CommonLayouts);
            exit(-1);
        }
        s_pUIMgr = new CUIManager();
        s_pMsgBoxMgr = new CUIMessageBoxManager();
        FillBehaviors();
        CQ7UIBase.EnableTooltip(layouts.szToolTip);

        s_pProcLogIn = new CGameProcLogIn();
        s_pProcLogIn1098 = new CGameProcLogIn_1098();
        s_pProcNationSelect = new CGameProcNationSelect();
        s_pProcCharacterSelect = new CGameProcCharacterSelect();
        s_pProcCharacterCreate = new CGameProcCharacterCreate();
        s_pProcMain = new CGameProcMain();
    }

    /// <summary>Ends everything that <see cref="StaticMemberInit"/> began; the player's settings are kept.</summary>
    public new static void StaticMemberRelease()
    {
        // Callbacks go before the sockets, so that closing these is not reported as a lost
        // connection.
        CAPISocket.ServerConnectionClosed = null;
        CAPISocket.LoginConnectionClosed = null;
        DisposeOf(ref s_pSocket);
        DisposeOf(ref s_pSocketSub);
        DisposeOf(ref s_pFX);
        CQ7Shape.s_OfflineFXFactory = null;

        // Reads the main procedure's windows, the player and the engine, so it must come before
        // their release.
        SavePlayerSettings25();
        ShowEnding();

        // With these cleared, TickActive and RenderActive find no procedure and do nothing.
        s_pProcActive = s_pProcPrev = s_pProcInitOf25 = null;
        s_bProcInitStarted25 = false;
        DisposeOf(ref s_pProcLogIn);
        DisposeOf(ref s_pProcLogIn1098);
        DisposeOf(ref s_pProcNationSelect);
        DisposeOf(ref s_pProcCharacterSelect);
        DisposeOf(ref s_pProcCharacterCreate);
        DisposeOf(ref s_pProcMain);

        CGameBase.StaticMemberRelease();
        DisposeOf(ref s_pUILoading);
        DisposeOf(ref s_pMsgBoxMgr);
        DisposeOf(ref s_pUIMgr);
        COfflineUI.ReleaseTemplates();
        s_bKeyPress = s_bKeyPressed = s_isPressTaken = false;
        DisposeOf(ref s_pLocalInput);
        DisposeOf(ref s_pGameCursor);
        s_SndMgr.ReleaseStreamObj(ref s_pSnd_BGM);
        s_SndMgr.Release();
        DisposeOf(ref s_pEng);
    }

    /// <summary>Ends a client that cannot start: asks the host to quit with a code, and does not return.</summary>
    /// <exception cref="ClientExitException">Always.</exception>
    [DoesNotReturn]
    public static void exit(int code)
    {
        Log.error("exit({})", code);
        Win32.PostQuitMessage(code);
        // PostQuitMessage only posts the request and returns; the throw is what stops the caller.
        throw new ClientExitException(code);
    }

    // A last picture for a player who leaves out of the game.
    private static void ShowEnding()
    {
        if (s_bHostQuitting || s_pPlayer == null || s_pTbl_UI.Find((uint)s_pPlayer.m_InfoBase.eNation) is not { } layouts)
            return;
        var ending = new CUIEndingDisplay();
        ending.LoadFromFile(layouts.szEndingDisplay);
        ending.Render();
        ending.Dispose();
    }

    private static void DisposeOf<T>(ref T? member) where T : class, IDisposable
    {
        // Disposes before clearing, so code run by Dispose still finds the object in its static
        // member.
        member?.Dispose();
        member = null;
    }
}
