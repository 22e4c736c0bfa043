/*
 * Runs the older log-in. Init builds scene, music and window, connects to the log-in server and
 * asks for the server list; the answers come through ProcessPacket and the table s_packets. Once a
 * log-in is accepted the window opens its list, and OnEntered changes the music. Tick moves the
 * scene and restarts the opening music when its time is up. The window exists only between Init
 * and Close, and the packet handlers rely on it.
 */
namespace Velquor.Core;

/// <summary>The older log-in, which makes accounts in the client and has no news; players use <see cref="CGameProcLogIn_1298"/>.</summary>
public sealed partial class CGameProcLogIn_1098 : LogInProcedure
{
    private const int IntroMusic = 35, NextMusic = 20003;
    private const float MusicSeconds = 21.66f;

    /// <summary>
    /// The news message has an empty handler, so it is taken here without showing anything.
    /// </summary>
    private static readonly PacketTable<CGameProcLogIn_1098> s_packets = new()
    {
        [Packets.LS_LOGIN_REQ] = (procedure, packet) => procedure.MsgRecv_AccountLogIn(Packets.LS_LOGIN_REQ, packet),
        [Packets.LS_VORNU_LOGIN] = (procedure, packet) => procedure.MsgRecv_AccountLogIn(Packets.LS_VORNU_LOGIN, packet),
        [Packets.LS_SERVERLIST] = (procedure, packet) => procedure.MsgRecv_ServerList(packet),
        [Packets.LS_NEWS] = (_, _) => { },
    };

    // Seconds since the music began
    private static float s_fTmp;

    public CUILogIn_1098? m_pUILogIn;

    protected override LogInWindow? Window => m_pUILogIn;

    public override void Init()
    {
        base.Init();
        LoadScene();
        PlayMusic(IntroMusic);
        // Zero is the sign for the next Tick to start the music.
        s_fTmp = 0;

        m_pUILogIn = new CUILogIn_1098();
        m_pUILogIn.Init(s_pUIMgr);
        m_pUILogIn.LoadFromFile(s_pTbl_UI.GetIndexedData(0)?.szLogIn);
        int width = (int)s_CameraData.vp.Width, height = (int)s_CameraData.vp.Height;
        // In the middle at the lower edge: a window 1024 wide on a screen of 1920 starts at 448.
        m_pUILogIn.SetPos((width - m_pUILogIn.GetWidth()) / 2, height - m_pUILogIn.GetHeight());
        m_pUILogIn.SetRegion(new _RECT(0, 0, width, height));
        s_pUIMgr!.SetFocusedUI(m_pUILogIn);

        // Without this hook no connection is tried, and the box carries the behavior that ends the
        // game.
        if (CAPISocket.HostSendLogin == null)
        {
            MessageBoxPost("No server list", "LogIn Server fail", Q7UIDef.MB_OK, GameDef.BEHAVIOR_EXIT);
            return;
        }
        var result = ConnectToLogIn();
        if (result != 0)
        {
            ReportServerConnectionFailed("LogIn Server", result, true);
            return;
        }
        m_pUILogIn.FocusToID();
        // Asked for before anybody logs in, so the rows can be there when the list opens.
        s_pSocket!.Send([Packets.LS_SERVERLIST], 1);
        m_pUILogIn.FillRemembered();
        // A classification other than 0 logs in at once, without a click.
        if (s_eLogInClassification != 0)
            MsgSend_AccountLogIn(s_eLogInClassification);
    }

    public override void Tick()
    {
        base.Tick();
        TickScene();
        // After 21.66 seconds the sound is stopped and the clock set to 0, so the following Tick
        // plays it again.
        if (s_fTmp == 0)
            s_pSnd_BGM?.Play();
        s_fTmp += s_fSecPerFrm;
        if (s_fTmp > MusicSeconds)
        {
            s_fTmp = 0;
            s_pSnd_BGM?.Stop(0);
        }
        TickAutoLogIn();
    }

    public override bool ProcessPacket(Packet packet)
    {
        if (base.ProcessPacket(packet))
            return true;
        if (!s_packets.Process(this, packet))
            return false;
        // Reached only for packets that the table handled; those taken by the base leave the
        // nation as it is.
        s_pPlayer!.m_InfoBase.eNation = GameDef.NATION_UNKNOWN;
        return true;
    }

    public override bool MsgSend_AccountLogIn(byte eLIC)
    {
        if (!TakeAccount(eLIC))
            return false;
        // Only 1 uses the other opcode; 0 and 2 both go out as the ordinary request.
        SendAccount(eLIC == 1 ? Packets.LS_VORNU_LOGIN : Packets.LS_LOGIN_REQ);
        return true;
    }

    public override void Release()
    {
        base.Release();
        Close();
    }

    public override void Dispose()
    {
        Close();
        base.Dispose();
    }

    protected override void OnAccepted()
    {
        MessageBoxClose(-1);
        m_pUILogIn!.OpenServerList();
    }

    protected override void OnEntered()
    {
        PlayMusic(NextMusic);
        s_pSnd_BGM?.Looping(true);
        s_pSnd_BGM?.Play();
    }

    private static void PlayMusic(int sound)
    {
        // The old stream is released first, as its only reference is about to be overwritten.
        s_SndMgr.ReleaseStreamObj(ref s_pSnd_BGM);
        s_pSnd_BGM = s_SndMgr.CreateStreamObj(sound);
    }

    private void MsgRecv_ServerList(Packet packet)
    {
        int count = packet.read_byte();
        // Stops at the end of the packet even if the count promises more servers.
        for (var i = 0; i < count && packet.rpos < packet.size; i++)
        {
            // The address comes before the name on the wire, so it is read ahead of the
            // constructor call, whose arguments then read name and players in that order.
            var address = packet.readString(packet.read_short());
            m_pUILogIn!.ServerInfoAdd(new LogInWindow.__GameServerInfo(packet.readString(packet.read_short()), address, packet.read_short()));
        }
        m_pUILogIn!.ServerInfoUpdate();
    }

    /// <summary>
    /// Called by both Release and Dispose, so it must bear a second call; the null window makes
    /// that harmless.
    /// </summary>
    private void Close()
    {
        m_pUILogIn?.Dispose();
        m_pUILogIn = null;
        ReleaseScene();
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_fTmp = 0;
}
