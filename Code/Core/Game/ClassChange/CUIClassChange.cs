namespace Velquor.Core;

/// <summary>Offers the next class, or tells why there is none. Accepting changes the class here; the server can take that back.</summary>
public sealed class CUIClassChange : CUIFocusWindow
{
    private const int Offer = 1, LevelTooLow = 2, AlreadyChanged = 3;
    private const uint TextAlreadyChanged = 1301, TextLevelTooLow = 1302, TextOffer = 1303;
    private const byte NoClass = 255;

    public CQ7UIButton? m_pBtn_Ok, m_pBtn_Cancel, m_pBtn_Class;
    public CQ7UIString? m_pText_Warning, m_pText_Info, m_pText_Message;

    /// <summary>The class that the character had at the last offer.</summary>
    public byte m_eClass = NoClass;

    private static __InfoPlayerBase Me => CGameBase.s_pPlayer!.m_InfoBase;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Ok, GetChildByID<CQ7UIButton>("Btn_Ok"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Cancel, GetChildByID<CQ7UIButton>("Btn_Cancel"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Class, GetChildByID<CQ7UIButton>("Btn_Class"));
        Q7_VERIFY_UI_COMPONENT(out m_pText_Warning, GetChildByID<CQ7UIString>("Text_Waring"));
        Q7_VERIFY_UI_COMPONENT(out m_pText_Info, GetChildByID<CQ7UIString>("Text_info"));
        Q7_VERIFY_UI_COMPONENT(out m_pText_Message, GetChildByID<CQ7UIString>("Text_Message"));
        return true;
    }

    /// <summary>Also forgets the offer, which was made to another character than the next.</summary>
    public override void Release()
    {
        base.Release();
        m_pBtn_Ok = m_pBtn_Cancel = m_pBtn_Class = null;
        m_pText_Warning = m_pText_Info = m_pText_Message = null;
        m_eClass = NoClass;
    }

    /// <summary>Shows the server's result: 1 is an offer, 2 and 3 are refusals.</summary>
    public void Open(int code)
    {
        SetVisible(true);
        Arrange(isOffer: code == Offer, isRefusal: code is LevelTooLow or AlreadyChanged);
        if (code is Offer or LevelTooLow or AlreadyChanged)
            m_pText_Message?.SetString(
                fmt.format_text_resource(code == Offer ? TextOffer : code == LevelTooLow ? TextLevelTooLow : TextAlreadyChanged));
        if (code != Offer)
            return;
        m_eClass = Me.eClass;
        if (Promoted(m_eClass) is { } next && CGameBase.GetTextByClass(next, out var name))
            m_pText_Info?.SetString(name);
    }

    public void Close() => SetVisible(false);

    public void ChangeToNormalState() => Arrange(isOffer: true, isRefusal: false);

    /// <summary>Takes an accepted offer back. Without an offer there is no class to return to.</summary>
    public void RestorePrevClass()
    {
        if (m_eClass == NoClass)
            return;
        var main = CGameProcedure.s_pProcMain!;
        Me.eClass = m_eClass;
        main.m_pUIVar.UpdateAllStates(Me, CGameBase.s_pPlayer!.m_InfoExt);
        main.m_pUISkillTreeDlg.InitIconUpdate();
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK)
            return true;
        if (sender == m_pBtn_Class)
        {
            Me.eClass = Promoted(Me.eClass) ?? Me.eClass;
            CGameProcedure.s_pProcMain!.ShowNewClass();
        }
        if (sender == m_pBtn_Class || sender == m_pBtn_Ok || sender == m_pBtn_Cancel)
            Close();
        return true;
    }

    // Classes 1 to 4 of a nation become 5, 7, 9 and 11.
    private static byte? Promoted(byte job) => job is (>= 101 and <= 104) or (>= 201 and <= 204) ? (byte)(job + 3 + job % 100) : null;

    private void Arrange(bool isOffer, bool isRefusal)
    {
        m_pBtn_Ok?.SetVisible(isRefusal);
        m_pBtn_Cancel?.SetVisible(isOffer);
        m_pBtn_Class?.SetVisible(isOffer);
        m_pText_Info?.SetVisible(isOffer);
        m_pText_Warning?.SetVisible(false);
        m_pText_Message?.SetVisible(true);
    }
}
