/*
 * Shows the fields for account and password first and the server list afterwards. Load finds the
 * controls and hides the list; OpenServerList places it above the screen, and Tick lowers it frame
 * by frame until it reaches the top edge. Only then does CanChooseServer let the arrow keys and
 * Return through. Rows stand in the order of m_ListServerInfos, so a row number is also the index
 * of its server. Clicks and keys end in calls to Procedure, which does the sending.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The window of the older log-in, whose server list slides in from above; players use <see cref="CUILogIn_1298"/>.</summary>
public sealed class CUILogIn_1098 : LogInWindow
{
    /// <summary>
    /// Pixels per second at the start of the slide; Tick lowers it as the list nears its place.
    /// </summary>
    private const float SlideSpeed = 5000;

    // These never show: later windows have them, or other editions.
    private static readonly string[] s_hidden =
        ["Text_Rights", "Img_Vornu", "Img_Pelvane", "Group_Notice_1", "Group_Notice_2", "Group_Notice_3", "premium"];

    private CQ7UIBase? m_pText_Rights, m_pImg_VornuLogo, m_pImg_PelvaneLogo;
    private CQ7UIList? m_pList_Server;
    /// <summary>
    /// Pixels travelled since the slide began; the list's y is this minus its height.
    /// </summary>
    private float m_fMoveDelta;

    /// <summary>Whether the server list is still sliding in.</summary>
    public bool m_bOpenningNow { get; private set; }

    public override bool CanChooseServer => base.CanChooseServer && !m_bOpenningNow;

    protected override LogInProcedure? Procedure => CGameProcedure.s_pProcLogIn1098;

    /// <summary>
    /// Without a list this is -1, which ServerInfoGet turns down.
    /// </summary>
    protected override int SelectedServer => m_pList_Server?.m_iCurSel ?? -1;

    /// <summary>
    /// Fails only when the base fails. A control that is not found stays null, which is why its
    /// users ask for null first.
    /// </summary>
    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pGroup_LogIn, GetChildByID("Group_LogIn"));
        Find(m_pGroup_LogIn, "Btn_Login", out m_pBtn_LogIn);
        Find(m_pGroup_LogIn, "Btn_Cancel", out m_pBtn_Cancel);
        Find(m_pGroup_LogIn, "Btn_Option", out m_pBtn_Option);
        Find(m_pGroup_LogIn, "Btn_Join", out m_pBtn_Join);
        Find(m_pGroup_LogIn, "Edit_ID", out m_pEdit_id);
        Find(m_pGroup_LogIn, "Edit_PW", out m_pEdit_pw);
        m_pEdit_id?.SetMaxString(MaxAccount);
        m_pEdit_pw?.SetMaxString(MaxPassword);

        Q7_VERIFY_UI_COMPONENT(out m_pGroup_ServerList, GetChildByID("Group_ServerList"));
        Find(m_pGroup_ServerList, "List_Server", out m_pList_Server);
        Find(m_pGroup_ServerList, "Btn_Connect", out m_pBtn_Connect);
        m_pGroup_ServerList?.SetVisible(false);

        // These three are hidden below with the rest, but kept because ShowRights brings the text
        // and one logo back.
        m_pText_Rights = GetChildByID("Text_Rights");
        m_pImg_VornuLogo = GetChildByID("Img_Vornu");
        m_pImg_PelvaneLogo = GetChildByID("Img_Pelvane");
        foreach (var id in s_hidden)
            GetChildByID(id)?.SetVisible(false);
        return true;
    }

    /// <summary>
    /// Hides text and logos first, so that a logo from an earlier call cannot remain. When the
    /// fields go away, the text returns, with a logo for classification 1 or 2 and alone for any
    /// other.
    /// </summary>
    public override void SetVisibleLogInUIs(bool show)
    {
        base.SetVisibleLogInUIs(show);
        m_pText_Rights?.SetVisible(false);
        m_pImg_VornuLogo?.SetVisible(false);
        m_pImg_PelvaneLogo?.SetVisible(false);
        if (!show)
            ShowRights(CGameProcedure.s_eLogInClassification switch { 1 => m_pImg_VornuLogo, 2 => m_pImg_PelvaneLogo, _ => null });
    }

    /// <summary>Lets the server list slide in.</summary>
    public void OpenServerList()
    {
        // A call during the slide is ignored, or the list would jump back to its start.
        if (m_bOpenningNow || m_pGroup_ServerList is not { } list)
            return;
        list.SetVisible(true);
        list.SetPos(0, -list.GetHeight());
        m_bOpenningNow = true;
        m_fMoveDelta = 0;
    }

    public override void ServerInfoUpdate()
    {
        // The rows are built anew from the whole list, which keeps row numbers and server indices
        // the same.
        m_pList_Server?.ResetContent();
        foreach (var server in m_ListServerInfos)
            m_pList_Server?.AddString(server.szName);
    }

    public override void SelectServer(int index) => m_pList_Server?.SetCurSel(index);

    public override void ConnectButtonSetEnable(bool enable)
    {
        base.ConnectButtonSetEnable(enable);
        m_pList_Server?.SetState(enable ? UI_STATE_LIST_ENABLE : UI_STATE_LIST_DISABLE);
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bOpenningNow || m_pGroup_ServerList is not { } list)
            return;
        // At least 1, since the height is a divisor below.
        var height = Math.Max(1, list.GetHeight());
        // The step shrinks with the distance left: with a height of 400 and frames of 0.016
        // seconds the first is 80 pixels and the second 80 * 320 / 400 = 64. The minimum of 2
        // makes sure that the list arrives.
        m_fMoveDelta += Math.Max(2, s_fSecPerFrm * SlideSpeed * (height - m_fMoveDelta) / height);
        // The cast cuts towards zero, so -0.5 already counts as arrived; Min keeps an overshoot at
        // 0.
        var y = Math.Min(0, (int)(m_fMoveDelta - height));
        list.SetPos(list.GetPos().x, y);
        m_bOpenningNow = y < 0;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_LIST_DBLCLK)
            return base.ReceiveMessage(sender, message);
        // A double click on a row connects just as the button does.
        Procedure?.ConnectToGameServer();
        return true;
    }

    protected override bool Step(int by)
    {
        // With nothing selected, down gives row 0 and up gives -2, which as an unsigned number is
        // too large and changes nothing. The key counts as used even at either end of the list.
        var row = SelectedServer + by;
        if ((uint)row < (uint)ServerInfoCount())
            SelectServer(row);
        return true;
    }

    protected override void MakeAccount()
    {
        if (Procedure is not CGameProcLogIn_1098 procedure)
            return;
        // With a registration site the account is made there, and the client sends no request of
        // its own.
        if (procedure.m_szRegistrationSite.Length == 0)
            procedure.RequestOfflineAccountCreate();
        else
            CUILogIn_1298.HostShellExecute?.Invoke(procedure.m_szRegistrationSite);
    }

    // Text and logo stand side by side, in the middle together.
    private void ShowRights(CQ7UIBase? logo)
    {
        const int space = 20;
        if (m_pText_Rights is not { } text)
            return;
        // On a screen 1024 wide, a text of 300 and a logo of 124 start at (1024 - 424) / 2 = 300,
        // the logo following at 600. Their lower edges share one line, 20 pixels above the bottom.
        int bottom = (int)s_CameraData.vp.Height - space, x = ((int)s_CameraData.vp.Width - text.GetWidth() - (logo?.GetWidth() ?? 0)) / 2;
        text.SetPos(x, bottom - text.GetHeight());
        text.SetVisible(true);
        logo?.SetPos(x + text.GetWidth(), bottom - logo.GetHeight());
        logo?.SetVisible(true);
    }
}
