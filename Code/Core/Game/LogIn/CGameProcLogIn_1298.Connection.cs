namespace Velquor.Core;

// The connection to the log-in server, which comes back by itself.
public partial class CGameProcLogIn_1298
{
    public const string OFFLINE_SERVER_NAME = "Local";
    public const string OFFLINE_SERVER_IP = "127.0.0.1";

    private const float FirstRetry = 3, NextRetry = 5;

    /// <summary>The account of a client that has no log-in server, but a game server on its own machine. The host sets the password.</summary>
    public static string OFFLINE_ACCOUNT = "local", OFFLINE_PASSWORD = "";

    // The player knows that there is no log-in server.
    private bool m_bLossTold;

    /// <summary>When to connect to the log-in server again; 0 for not at all.</summary>
    public float m_fReconnectAt25;

    /// <summary>The log-in connection has ended or did not come about.</summary>
    public void OnLoginSocketClosed25(string why)
    {
        // The attempts that follow are the client's own affair, unless the player waits for an answer.
        var tell = !m_bLossTold || m_bLogIn;
        m_bLossTold = true;
        WaitForAnswer(false);
        m_fReconnectAt25 = TimeGet() + FirstRetry;
        if (!tell)
            return;
        var reason = RejectText25(why);
        var text = Q7Lang.L("The connection to the login server was lost.", "Giriş sunucusuyla bağlantı koptu.");
        if (reason.Length > 0)
            text += "\n" + reason;
        if (reason == RejectText25("timeout"))
            text += Q7Lang.L("\nThe server may be down. The game keeps trying.", "\nSunucu kapalı olabilir. Oyun denemeye devam ediyor.");
        MessageBoxPost(text, LogInTitle, Q7UIDef.MB_OK);
    }

    /// <summary>Leaves the list of servers for account and password, on a new log-in connection: the old one may have given way to a game's.</summary>
    public void BackToAccount()
    {
        if (!HasLogInLink)
            return;
        WaitForAnswer(false);
        ResetGameConnectionAttemptTimer();
        s_bNeedReportConnectionClosed = false;
        OpenLogInConnection();
        s_bNeedReportConnectionClosed = true;
    }

    private void OpenLogInConnection()
    {
        var result = ConnectToLogIn();
        if (result != 0)
        {
            ReportServerConnectionFailed(Q7Lang.L("LogIn Server", "Giriş"), result, true);
            return;
        }
        MsgSend_ServerListRequest25();
    }

    private void TickReconnect()
    {
        if (m_fReconnectAt25 == 0 || TimeGet() < m_fReconnectAt25)
            return;
        m_fReconnectAt25 = 0;
        if (!HasLogInLink || s_pSocket == null || s_pProcActive != this)
            return;
        s_bNeedReportConnectionClosed = false;
        var result = ConnectToLogIn();
        s_bNeedReportConnectionClosed = true;
        if (result == 0)
            MsgSend_ServerListRequest25();
        else
            m_fReconnectAt25 = TimeGet() + NextRetry;
    }

    // Without a log-in server the client goes straight to the game server of this machine.
    private void EnterLocalServer()
    {
        (s_szAccount, s_szPassWord) = (OFFLINE_ACCOUNT, OFFLINE_PASSWORD);
        WaitForAnswer(true);
        m_pUILogIn!.ServerInfoAdd(new LogInWindow.__GameServerInfo(OFFLINE_SERVER_NAME, OFFLINE_SERVER_IP, 0));
        m_pUILogIn.ServerInfoUpdate();
        m_pUILogIn.SelectServer(0);
        ConnectToGameServer();
    }
}
