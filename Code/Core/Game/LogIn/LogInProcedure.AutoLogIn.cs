namespace Velquor.Core;

// A log-in that a start option asked for.
public abstract partial class LogInProcedure
{
    /// <summary>The account that logs in by itself, null for none. It is used once.</summary>
    public static string? s_szAutoLogInID;
    public static string? s_szAutoLogInPW;

    /// <summary>The log-in that runs by itself was sent.</summary>
    public bool m_bAutoLogInSent;

    /// <summary>Takes the next step of such a log-in, when its time has come.</summary>
    protected void TickAutoLogIn()
    {
        if (s_szAutoLogInID is not { } account || Window is not { } window || CAPISocket.HostSendLogin == null)
            return;
        if (!m_bAutoLogInSent)
        {
            if (m_bLogIn || s_pMsgBoxMgr?.m_pMsgBoxLatestRef is { m_bVisible: true })
                return;
            window.m_pEdit_id?.SetString(account);
            window.m_pEdit_pw?.SetString(s_szAutoLogInPW);
            m_bAutoLogInSent = true;
            if (MsgSend_AccountLogIn(0))
                return;
            CLogWriter.Write("auto login: invalid account / password");
        }
        else if (m_bLogIn)
        {
            if (!window.CanChooseServer || window.ServerInfoCount() == 0 || m_fTimeUntilNextGameConnectionAttempt > 0)
                return;
            window.SelectServer(0);
            ConnectToGameServer();
        }
        else
        {
            CLogWriter.Write("auto login failed: {}", account);
        }
        s_szAutoLogInID = s_szAutoLogInPW = null;
    }

    [Reset(Lifetime.Client)]
    private static void ResetAutoLogInStatics() => s_szAutoLogInID = s_szAutoLogInPW = null;
}
