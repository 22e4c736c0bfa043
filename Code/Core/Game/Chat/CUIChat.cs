/*
 * Sets up the chat window, routes its messages and resets it on release. Load binds the edit line,
 * output and scroll bar, and in a layout of the later frame also the user list, channel tabs and
 * filter. ReceiveMessage offers a message to the lock and the later frame's buttons first, then to
 * the input line, scroll bar and mode buttons. Line breaking, scrolling, moving and resizing come
 * from CUIConsole, which asks this class for its particulars through the overridden properties.
 */
using static Velquor.Core.GameDef;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The chat window: what players say, and the line that the player types.</summary>
public sealed partial class CUIChat : CUIConsole
{
    private const string MainPanel = "base_main";
    private const float LargestWidthShare = 0.6f;

    /// <summary>
    /// Static, so it outlives Release; InitLock25 overwrites it from the kept setting at each Load.
    /// </summary>
    public static bool s_bLocked25 = true;

    /// <summary>The layout has the later frame, with its channels, filter, zone list and whisper windows.</summary>
    public bool m_b25;

    protected override string HudKey => CHudPos25.CHAT;

    /// <summary>
    /// KeepSize subtracts this and RestoreSize adds it, so a window 500 wide with a list of 120 is
    /// kept as 380.
    /// </summary>
    protected override int WidthBeside => m_bUserList25 ? m_iListShift25 : 0;

    protected override string LockButton => "btn_chat_lock";

    protected override bool IsLocked { get => s_bLocked25; set => s_bLocked25 = value; }

    protected override string LockNotice => s_bLocked25
        ? Q7Lang.L("Chat window locked.", "Sohbet penceresi kilitlendi.")
        : Q7Lang.L("Chat window unlocked: drag it to move it.", "Sohbet penceresi kilidi açıldı: sürükleyerek taşıyabilirsin.");

    protected override CQ7UIBase? FoldedBar => Main?.m_pUIChatDlg2;

    protected override bool IsAdjustable => m_b25;

    /// <summary>
    /// While the player types, Tick keeps renewing the reading time, so a view that was scrolled
    /// back does not jump to the newest lines.
    /// </summary>
    protected override bool IsRead => base.IsRead || IsChatMode();

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // Both panels are required, because FoldUserList measures the list's width between them
        // without a null check.
        m_b25 = Panel("base_chat") != null && Panel("base_scroll") != null;
        if (m_b25)
        {
            // Must come before BindOutput, which takes the window's present size as the least one
            // and the output's present place for the rows.
            FoldUserList();
            COffline2622Whisper.Enabled = true;
            BindChannelTabs();
            BindFilter();
        }
        BindModeButtons();
        Q7_VERIFY_UI_COMPONENT(out m_pEdit, GetChildByPath<CQ7UIEdit>(MainPanel, "base_chat", "edit0"));
        m_pEdit?.SetMaxString(CGameProcMain.LongestChatLine);
        BindOutput(GetChildByPath<CQ7UIString>(MainPanel, "base_chat", "text0"), GetChildByPath<CQ7UIScrollBar>(MainPanel, "base_scroll", "scroll"));
        Panel("base_filter")?.SetVisible(false);
        UserList25()?.SetVisible(false);
        InitLock25();
        ReadFilter();
        ChangeChattingMode(Q7_CHAT_NORMAL);
        return true;
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null)
            return false;
        if (ReceiveMessage25(sender, message))
            return true;
        if (message == UIMSG_EDIT_RETURN)
            SendInput();
        else if (message == UIMSG_SCROLLBAR_POS)
            SetTopLine(TopLine);
        else if (message == UIMSG_BUTTON_CLICK)
            ClickModeButton(sender);
        return true;
    }

    public override void Tick()
    {
        base.Tick();
        UpdateLevelTabs25();
        ShowRankMarks();
    }

    public override void Release()
    {
        MobilSunucu25(false);
        base.Release();
        m_b25 = false;
        m_pEdit = null;
        m_pFilter25 = null;
        m_goMobilDeri25 = null;
        m_bUserList25 = false;
        m_iListShift25 = 0;
        m_iUserPage25 = 0;
        ReleaseModes();
        ReleaseOutput();
    }

    /// <summary>
    /// The least size was taken with the list folded, so an open list is added to it.
    /// ShowUserList25 discards the resizer for this reason.
    /// </summary>
    protected override COffline2622Resize NewResize(_SIZE least) =>
        new(this, COfflineUI.Find(this, Grip), gripLeft: false, LargestWidthShare, FitOutput, m_pFilter25, UserList25())
        {
            LinkedWindow = Main?.m_pUIMsgDlg, MinSize = new _SIZE(least.cx + WidthBeside, least.cy),
        };

    private CQ7UIBase? Panel(string id) => GetChildByPath(MainPanel, id);

    // The buttons of the later frame.
    private bool ReceiveMessage25(CQ7UIBase pSender, uint dwMsg)
    {
        // Asked before m_b25, so the lock also works in a layout without the later frame.
        if (Lock25(pSender, dwMsg))
            return true;
        if (dwMsg != UIMSG_BUTTON_CLICK || !m_b25)
            return false;
        if (UserListClick25(pSender) || ClickFilter(pSender) || ClickChannelTab(pSender))
            return true;
        if (!pSender.HasId("btn_option"))
            return false;
        OpenOptions();
        return true;
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics()
    {
        s_bLocked25 = true;
        s_bMobilKlanSekmesi25 = false;
        s_iMobilIletiSayaci25 = 0;
    }
}
