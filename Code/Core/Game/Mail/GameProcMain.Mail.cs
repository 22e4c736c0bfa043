namespace Velquor.Core;

// The windows of the mail, and the sign of an unread letter.
public partial class CGameProcMain
{
    public CUIMailBox25? m_pUIMailBox25;
    public CUIMailRead25? m_pUIMailRead25;
    public CUIMailAlarm25? m_pUIMailAlarm25;
    public CUIMailList25? m_pUIMailList25;

    /// <summary>How many letters are unread; -1 until the server has said.</summary>
    public int m_iMailUnread25 = -1;

    private bool m_bMailAsked25;
    private CQ7UIBase? m_pMailImgOn25, m_pMailImgOff25;

    /// <summary>The number of unread letters, 0 while it is not known. In English: "mobile: unread post".</summary>
    public int MobilOkunmamisPosta25() => Math.Max(0, m_iMailUnread25);

    private void InitMail25(__TABLE_UI_RESRC row)
    {
        m_pUIMailBox25 = MakeDialog<CUIMailBox25>(row.szUiReMailsystem);
        m_pUIMailRead25 = MakeDialog<CUIMailRead25>(row.szUiReMailsystemRead);
        m_pUIMailAlarm25 = MakeDialog<CUIMailAlarm25>(row.szUiReMailsystemAlarm);
        m_pUIMailList25 = MakeDialog<CUIMailList25>(row.szUiReMailsystemList);
        TaskbarButtons.Register(OpenNewLetters, "btn_mail");
        PanelKeys.Register(OpenNewLetters, "gift");

        void OpenNewLetters() => m_pUIMailBox25?.Open25(CUIMailBox25.TAB_NEW);
    }

    [EachFrame(405)]
    private void TickMail25()
    {
        if (!m_bMailAsked25 && IsOwnCharacterKnown)
        {
            m_bMailAsked25 = true;
            Mail25.Send(Mail25.LETTER_UNREAD);
        }
        (m_pMailImgOn25 ??= COfflineUI.Find(m_pUIStateBarAndMiniMap, "img_mail_on"))?.SetVisible(m_iMailUnread25 > 0);
        (m_pMailImgOff25 ??= COfflineUI.Find(m_pUIStateBarAndMiniMap, "img_mail_normal"))?.SetVisible(m_iMailUnread25 <= 0);
        if (!IsTyping && s_pLocalInput!.IsKeyPress(DInput.DIK_L))
            ToggleMailBox25();
    }
}
