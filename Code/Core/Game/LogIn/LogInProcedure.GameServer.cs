namespace Velquor.Core;

// From the chosen server to the next procedure.
public abstract partial class LogInProcedure
{
    private const uint GamePort = 15001;
    private const float ConnectPause = 5;
    private readonly AnswerWait _letIn;

    /// <summary>Seconds until the next connection to a game server may begin.</summary>
    public float m_fTimeUntilNextGameConnectionAttempt;

    /// <summary>Connects to the server that is selected in the window. That ends the log-in connection.</summary>
    public void ConnectToGameServer()
    {
        if (m_fTimeUntilNextGameConnectionAttempt > 0 || Window is not { } window || !window.ServerInfoGetCur(out var server))
            return;
        s_bNeedReportConnectionClosed = false;
        var result = s_pSocket!.Connect(s_hWndBase, server.szIP, GamePort);
        s_bNeedReportConnectionClosed = true;
        if (result != 0)
        {
            ReportServerConnectionFailed(server.szName, result, false);
            window.ConnectButtonSetEnable(true);
            return;
        }
        s_szServer = server.szName;
        m_fTimeUntilNextGameConnectionAttempt = ConnectPause;
        MsgSend_VersionCheck();
        _letIn.Begin();
    }

    /// <summary>The game connection has ended, so that the next one may begin at once.</summary>
    public void ResetGameConnectionAttemptTimer()
    {
        m_fTimeUntilNextGameConnectionAttempt = 0;
        _letIn.End();
        Window?.ConnectButtonSetEnable(true);
    }

    public override int MsgRecv_VersionCheck(Packet packet)
    {
        var version = base.MsgRecv_VersionCheck(packet);
        if (version == Version)
        {
            MsgSend_GameServerLogIn();
            Window?.ConnectButtonSetEnable(false);
        }
        else
        {
            _letIn.End(); // its notice would lie over that of the versions
        }
        return version;
    }

    public override int MsgRecv_GameServerLogIn(Packet packet)
    {
        _letIn.End();
        var nation = base.MsgRecv_GameServerLogIn(packet);
        switch (nation)
        {
            case GameDef.NATION_NOTSELECTED or GameDef.NATION_DORVASK or GameDef.NATION_VANTIEL:
                s_pPlayer!.m_InfoBase.eNation = (sbyte)nation;
                OnEntered();
                ProcActiveSet(nation == GameDef.NATION_NOTSELECTED ? s_pProcNationSelect : s_pProcCharacterSelect);
                break;
            default:
                MessageBoxPost(fmt.format_text_resource(TextResources.IDS_FMT_LOGIN_SERVER_REFUSED, s_szServer, nation), "", Q7UIDef.MB_OK);
                ResetGameConnectionAttemptTimer();
                break;
        }
        return nation;
    }

    private void TakeSilence()
    {
        s_bNeedReportConnectionClosed = false;
        s_pSocket!.Disconnect();
        s_bNeedReportConnectionClosed = true;
        ResetGameConnectionAttemptTimer();
        MessageBoxPost(Q7Lang.L("The server does not answer. Please try again, or choose another one.",
            "Sunucu yanıt vermiyor. Lütfen yeniden dene ya da başka birini seç."), "", Q7UIDef.MB_OK);
    }

    /// <summary>The list of servers is still there to choose again.</summary>
    protected override bool GoesOnWithoutServer() => true;

    /// <summary>The game server has let the account in, and the next procedure follows.</summary>
    protected virtual void OnEntered()
    {
    }
}
