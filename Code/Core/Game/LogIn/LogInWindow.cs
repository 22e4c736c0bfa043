using static Velquor.Core.DInput;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>What the log-in windows of both generations share: account and password, the game servers, and the buttons around them.</summary>
public abstract partial class LogInWindow : CQ7UIBase
{
    /// <summary>The most characters of an account's name and of its password.</summary>
    public const int MaxAccount = 20, MaxPassword = 32;

    public CQ7UIBase? m_pGroup_LogIn;
    public CQ7UIEdit? m_pEdit_id, m_pEdit_pw;
    public CQ7UIButton? m_pBtn_LogIn, m_pBtn_Cancel, m_pBtn_Option, m_pBtn_Join;
    public CQ7UIBase? m_pGroup_ServerList;
    public CQ7UIButton? m_pBtn_Connect;

    /// <summary>A log-in was sent or has succeeded.</summary>
    public bool m_bLogIn;

    /// <summary>Whether the list of servers is there to choose from.</summary>
    public virtual bool CanChooseServer => m_pGroup_ServerList is { m_bVisible: true };

    /// <summary>The procedure that the window belongs to.</summary>
    protected abstract LogInProcedure? Procedure { get; }

    public abstract void SelectServer(int index);

    /// <summary>Selects the server before or behind the selected one; false when there is none.</summary>
    protected abstract bool Step(int by);

    /// <summary>Shows or hides account and password.</summary>
    public virtual void SetVisibleLogInUIs(bool show) => m_pGroup_LogIn?.SetVisible(show);

    public void SetRequestedLogIn(bool value) => m_bLogIn = value;

    /// <summary>The account without the blank that screen keyboards put behind a word: nobody sees it, and no account has one.</summary>
    public void AccountIDGet(out string text)
    {
        if (m_pEdit_id?.GetString() is { } typed && typed.Trim() is var name && name.Length < typed.Length)
            m_pEdit_id.SetString(name);
        KeepAccount();
        text = m_pEdit_id?.GetString() ?? "";
    }

    public void AccountPWGet(out string text)
    {
        KeepRemembered();
        text = m_pEdit_pw?.GetString() ?? "";
    }

    public void FocusToID() => m_pEdit_id?.SetFocus();

    /// <summary>Moves the caret from the account to the password, and back.</summary>
    public void FocusCircular() => CQ7UIEdit.FocusNext(m_pEdit_id, m_pEdit_pw);

    /// <summary>Empties both fields.</summary>
    public void InitEditControls()
    {
        m_pEdit_id?.SetString("");
        m_pEdit_pw?.SetString("");
        FocusToID();
    }

    public virtual void ConnectButtonSetEnable(bool enable) =>
        m_pBtn_Connect?.SetState(enable ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DISABLE);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_EDIT_RETURN)
            return OnReturn();
        if (message != UIMSG_BUTTON_CLICK)
            return false;
        if (sender == m_pBtn_LogIn)
        {
            if (m_pEdit_id != null && m_pEdit_pw != null)
                Procedure?.LogInByButton();
        }
        else if (sender == m_pBtn_Connect)
            Procedure?.ConnectToGameServer();
        else if (sender == m_pBtn_Cancel)
            Win32.PostQuitMessage(0);
        else if (sender == m_pBtn_Option)
            OpenOptions();
        else if (sender == m_pBtn_Join)
            MakeAccount();
        else
            return false;
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (!m_bLogIn && key == DIK_TAB)
        {
            FocusCircular();
            return true;
        }
        if (!m_bLogIn || !CanChooseServer)
            return base.OnKeyPress(key);
        switch (key)
        {
            case DIK_DOWN:
                return Step(1);
            case DIK_UP:
                return Step(-1);
            case DIK_RETURN or DIK_NUMPADENTER:
                Procedure?.ConnectToGameServer();
                return true;
            default:
                return base.OnKeyPress(key);
        }
    }

    /// <summary>The button for a new account was clicked.</summary>
    protected abstract void MakeAccount();

    /// <summary>Finds a control below a group; the log tells when there is none.</summary>
    protected static void Find<T>(CQ7UIBase? group, string id, out T? control) where T : CQ7UIBase =>
        Q7_VERIFY_UI_COMPONENT(out control, group?.GetChildByID<T>(id));

    private bool OnReturn()
    {
        if (m_bLogIn || m_pEdit_id == null || m_pEdit_pw == null)
            Procedure?.ConnectToGameServer();
        else if (CGameProcedure.s_pMsgBoxMgr?.m_pMsgBoxLatestRef is not { m_bVisible: true })
            Procedure?.MsgSend_AccountLogIn(0);
        return true;
    }

    private static void OpenOptions()
    {
        if (CHaldrethMain.HostOpenOptions is { } open)
            open();
        else
            CGameProcedure.MessageBoxPost(fmt.format_text_resource(TextResources.IDS_OPEN_OPTIONS), "", MB_YESNO, GameDef.BEHAVIOR_EXECUTE_OPTION);
    }
}
