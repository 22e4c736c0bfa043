/*
 * Runs the log-in as one procedure that owns the window m_pUILogIn. Init opens the window, starts
 * the intro and the music, and then either connects to the log-in server or enters the local game
 * server. Tick drives the timeouts, reconnecting, the server list and the intro. Release and
 * Dispose both close the window, and Init makes a new one.
 */
namespace Velquor.Core;

/// <summary>The log-in: intro, account, news and the choice of a game server. Going back from the selections starts it anew.</summary>
public partial class CGameProcLogIn_1298 : LogInProcedure
{
    private const string Music = @"Snd\Intro_Old_Sound.ogg";

    public CUILogIn_1298? m_pUILogIn;

    protected override LogInWindow? Window => m_pUILogIn;

    // Without one the client plays on a game server of this machine.
    private static bool HasLogInLink => CAPISocket.HostSendLogin != null;

    public override void Init()
    {
        base.Init();
        // Times left from an earlier log-in would set off a timeout or a reconnect in the first
        // ticks.
        m_fLoginSentAt25 = m_fNewsSentAt = m_fReconnectAt25 = 0;
        m_bLossTold = false;
        m_szNoServer = null;
        GameRandom.Begin();
        // The remainder is 0 or 1, so row 1 or 2 is looked up; a missing row gives a null layout.
        OpenWindow(s_pTbl_UI.Find((uint)(rand() % 2 + 1))?.szLoginIntro); // either nation's
        OfflineInit2622();
        PlayMusic();
        s_pUIMgr!.SetFocusedUI(m_pUILogIn);

        if (HasLogInLink)
            OpenLogInConnection();
        m_pUILogIn!.FillRemembered();
        m_pUILogIn!.FocusToFirstEmpty();
        // Comes after the connection is opened, since the account is sent over it.
        if (s_eLogInClassification != 0)
            MsgSend_AccountLogIn(s_eLogInClassification);
        if (!HasLogInLink)
            EnterLocalServer();
    }

    public override void Tick()
    {
        base.Tick();
        // The methods below use the window without checking it, so they must not run once it is
        // closed.
        if (m_pUILogIn == null)
            return;
        TickLoginTimeouts25();
        TickReconnect();
        TickServerList();
        TickAutoLogIn();
        OfflineTick2622();
    }

    public override void Render()
    {
        CQ7Eng.Clear(0);
        if (s_lpD3DDev is { } device)
        {
            device.BeginScene();
            // The first stage takes its colour from the texture alone; the diffuse colour of the
            // vertices does not tint it.
            device.SetTextureStageState(0, D3D9.D3DTSS_COLOROP, D3D9.D3DTOP_SELECTARG1);
            device.SetTextureStageState(0, D3D9.D3DTSS_COLORARG1, D3D9.D3DTA_TEXTURE);
            device.SetFVF(D3D9.D3DFVF_XYZRHW | D3D9.D3DFVF_DIFFUSE | D3D9.D3DFVF_TEX1);
        }
        base.Render();
        s_lpD3DDev?.EndScene();
        CQ7Eng.Present(s_hWndBase, CQ7Eng.ClientRect());
    }

    public override void Release()
    {
        OfflineRelease2622();
        base.Release();
        // Sets the field to null, so a Dispose that follows finds nothing left to close.
        CloseWindow();
    }

    public override void Dispose()
    {
        CloseWindow();
        base.Dispose();
    }

    private void OpenWindow(string? layout)
    {
        m_pUILogIn = new CUILogIn_1298();
        m_pUILogIn.Init(s_pUIMgr);
        m_pUILogIn.LoadFromFile(layout);
        m_pUILogIn.SetPosCenter();
        m_pUILogIn.SetRegion(new _RECT(0, 0, (int)s_CameraData.vp.Width, (int)s_CameraData.vp.Height));
        // The 2720 form is placed by OfflineFullScreen instead, which OfflineInit2622 calls after
        // this.
        if (!m_pUILogIn.m_bOffline2720Layout)
            m_pUILogIn.PositionGroups();
    }

    private void CloseWindow()
    {
        m_pUILogIn?.Dispose();
        m_pUILogIn = null;
    }

    /// <summary>Begins the music that goes on until the character enters the world.</summary>
    internal static void PlayMusic() => PlayMusic(Music);
}
