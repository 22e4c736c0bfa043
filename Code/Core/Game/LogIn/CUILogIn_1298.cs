namespace Velquor.Core;

/// <summary>The window of the log-in. It shows one group at a time: account and password, the news, or the game servers.</summary>
/// <remarks>
/// There are two forms of its layout. In the older one a row of the server list is a group with a text in it; in the 2720 form the row is
/// the text itself, with a button beside it, and the background moves.
/// </remarks>
public sealed partial class CUILogIn_1298 : LogInWindow
{
    /// <summary>Opens an address outside the game.</summary>
    public static Action<string>? HostShellExecute;

    // Shows while no group does, between the log-in and its answer. A layout need not have it.
    private CQ7UIBase? _waiting;

    protected override LogInProcedure? Procedure => CGameProcedure.s_pProcLogIn;

    private bool ShowsNotice => m_pGroup_Notice.Exists(static notice => notice.Group is { m_bVisible: true });

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pGroup_LogIn, GetChildByID("Group_LogIn"));
        Find(m_pGroup_LogIn, "btn_ok", out m_pBtn_LogIn);
        Find(m_pGroup_LogIn, "btn_cancel", out m_pBtn_Cancel);
        Find(m_pGroup_LogIn, "btn_option", out m_pBtn_Option);
        Find(m_pGroup_LogIn, "btn_homepage", out m_pBtn_Join);
        Find(m_pGroup_LogIn, "Edit_ID", out m_pEdit_id);
        Find(m_pGroup_LogIn, "Edit_PW", out m_pEdit_pw);
        COfflineUI.SetButtonTextUif(m_pBtn_Join, "New Account");
        m_pEdit_id?.SetMaxString(MaxAccount);
        m_pEdit_pw?.SetMaxString(MaxPassword);
        m_pGroup_LogIn?.SetVisible(true);
        _waiting = GetChildByID("Group_Waiting");

        LoadNotices();
        LoadServers();
        return true;
    }

    /// <summary>Puts all groups into the middle of the screen.</summary>
    public void PositionGroups()
    {
        m_pGroup_LogIn?.SetPosCenter();
        m_pGroup_ServerList?.SetPosCenter();
        foreach (var news in m_pGroup_Notice)
            news.Group?.SetPosCenter();
    }

    public override bool OnKeyPress(int key)
    {
        if (key == DInput.DIK_ESCAPE && CanChooseServer)
            return GoBack();
        if (!m_bLogIn || CanChooseServer || key is not (DInput.DIK_RETURN or DInput.DIK_ESCAPE) || !m_bIsNewsVisible)
            return base.OnKeyPress(key);
        OpenServerList();
        return true;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message) => message switch
    {
        Q7UIDef.UIMSG_BUTTON_CLICK when IsNoticeButton(sender) => OpenServerList(),
        Q7UIDef.UIMSG_BUTTON_CLICK when sender == _backButton => GoBack(),
        Q7UIDef.UIMSG_STRING_LCLICK or Q7UIDef.UIMSG_STRING_LDCLICK => ClickName(sender, message == Q7UIDef.UIMSG_STRING_LDCLICK),
        _ => base.ReceiveMessage(sender, message) || message == Q7UIDef.UIMSG_BUTTON_CLICK && m_bOffline2720Layout && Offline2720ServerRowClick(sender),
    };

    public override void Tick()
    {
        base.Tick();
        if (m_bOffline2720Layout)
            TickBackground();
        var isWaiting = m_bLogIn && !CanChooseServer && !ShowsNotice;
        if (_waiting != null && _waiting.m_bVisible != isWaiting)
            _waiting.SetVisible(isWaiting);
    }

    protected override void MakeAccount()
    {
        if (GameSite.Exists)
        {
            GameSite.Open(GameSite.Register);
        }
        else
        {
            CGameProcedure.MessageBoxPost(Q7Lang.L("Accounts are created on the website.", "Hesaplar web sitesinden açılır."),
                Q7Lang.L("New Account", "Yeni Hesap"), Q7UIDef.MB_OK);
        }
    }

    private static bool GoBack()
    {
        CGameProcedure.s_pProcLogIn?.BackToAccount();
        return true;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => HostShellExecute = null;
}
