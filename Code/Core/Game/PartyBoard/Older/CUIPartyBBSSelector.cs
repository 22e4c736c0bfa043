namespace Velquor.Core;

/// <summary>The older question whether a party or members are wanted, which nothing opens; players use <see cref="CUIPartyBBS"/>.</summary>
public sealed class CUIPartyBBSSelector : CQ7UIBase
{
    private CQ7UIButton? m_pBtn_WantPartyMember, m_pBtn_WantParty;

    /// <summary>No message tells the server of the choice.</summary>
    public static void MsgSend_PartyBBSKind(byte kind)
    {
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_WantParty, GetChildByID<CQ7UIButton>("Btn_WantParty"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_WantPartyMember, GetChildByID<CQ7UIButton>("Btn_WantPartyMember"));
        return true;
    }

    public override bool OnKeyPress(int key) => this.ClosesBy(key) || base.OnKeyPress(key);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == Q7UIDef.UIMSG_BUTTON_CLICK && (sender == m_pBtn_WantParty || sender == m_pBtn_WantPartyMember || sender.HasId("Btn_Cancel")))
            SetVisible(false);
        return true;
    }
}
