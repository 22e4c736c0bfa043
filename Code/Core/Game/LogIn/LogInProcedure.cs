namespace Velquor.Core;

/// <summary>What the log-ins of both generations share: sending the account, the way into a game server, and a log-in that runs by itself.</summary>
public abstract partial class LogInProcedure : CGameProcedure
{
    /// <summary>The log-in server's address as the game knows it; the host has the real one.</summary>
    public const string OFFLINE_LOGIN_SERVER_IP = "127.0.0.1";

    protected LogInProcedure() => _letIn = new AnswerWait(TakeSilence);

    /// <summary>A log-in was sent or has succeeded; meanwhile nothing can be typed.</summary>
    public bool m_bLogIn;

    /// <summary>Where accounts are made; "" for the client itself.</summary>
    public string m_szRegistrationSite = "";

    protected abstract LogInWindow? Window { get; }

    /// <summary>Sends the account log-in: 0 takes account and password from the window, any other kind those that are remembered. False when nothing was sent.</summary>
    public abstract bool MsgSend_AccountLogIn(byte eLIC);

    /// <summary>Sends what stands in the window, or tells what is missing there: with a finger nobody sees that the caret has moved.</summary>
    public void LogInByButton()
    {
        if (MsgSend_AccountLogIn(0) || s_szAccount.Length > 0 && s_szPassWord.Length > 0)
            return;
        var missing = s_szAccount.Length > 0
            ? Q7Lang.L("Type your password first.", "Önce şifreni yaz.")
            : Q7Lang.L("Type your account and your password first.", "Önce hesap adını ve şifreni yaz.");
        MessageBoxPost(missing, LogInTitle, Q7UIDef.MB_OK);
    }

    public override void Init()
    {
        base.Init();
        s_pPlayer!.m_InfoBase.eNation = GameDef.NATION_UNKNOWN;
        m_szRegistrationSite = "";
        m_bLogIn = m_bAutoLogInSent = false;
        m_fTimeUntilNextGameConnectionAttempt = 0;
        _letIn.End();
    }

    public override void Tick()
    {
        base.Tick();
        m_fTimeUntilNextGameConnectionAttempt = Math.Max(0, m_fTimeUntilNextGameConnectionAttempt - s_fSecPerFrm);
        _letIn.Tick();
    }

    /// <summary>Account and password of the window, or the remembered ones; false when they cannot be sent.</summary>
    protected bool TakeAccount(byte eLIC)
    {
        if (eLIC == 0)
        {
            (s_szAccount, s_szPassWord) = ("", "");
            Window?.AccountIDGet(out s_szAccount);
            Window?.AccountPWGet(out s_szPassWord);
        }
        if (s_szAccount.Length is > 0 and <= LogInWindow.MaxAccount && s_szPassWord.Length is > 0 and <= LogInWindow.MaxPassword)
            return true;
        Window?.FocusToFirstEmpty(); // the caret shows what is missing
        return false;
    }

    /// <summary>Sends a request that has account and password, and hides what can be typed until the answer.</summary>
    protected void SendAccount(byte opcode)
    {
        WaitForAnswer(true);
        var request = new byte[256];
        var length = 0;
        CAPISocket.MP_AddByte(request, ref length, opcode);
        CAPISocket.MP_AddStringU16(request, ref length, s_szAccount);
        CAPISocket.MP_AddStringU16(request, ref length, s_szPassWord);
        s_pSocket!.Send(request, length);
    }

    /// <summary>Hides account and password while an answer is awaited, or lets the player type again.</summary>
    protected virtual void WaitForAnswer(bool wait)
    {
        m_bLogIn = wait;
        Window?.SetRequestedLogIn(wait);
        Window?.SetVisibleLogInUIs(!wait);
    }

    /// <summary>Has the host connect to the log-in server; gives 0 or the error's number.</summary>
    protected static int ConnectToLogIn() => s_pSocket!.Connect(s_hWndBase, OFFLINE_LOGIN_SERVER_IP, CAPISocket.LoginPort);
}
