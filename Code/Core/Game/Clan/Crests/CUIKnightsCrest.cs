namespace Velquor.Core;

/// <summary>One of two dialogs for the clan's crest: the first has the player's picture read, the second shows it and has it uploaded.</summary>
public sealed class CUIKnightsCrest(bool bPreview) : CUIOfflineMenu
{
    public readonly bool m_bPreview = bPreview;

    private CQ7UIButton? m_pBtnOk, m_pBtnCancel;
    private CQ7UIArea? m_pAreaCrest;

    /// <summary>The picture of the second dialog.</summary>
    public CQ7UIImage? m_pImgSymbol { get; private set; }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        (m_pBtnOk, m_pBtnCancel) = (GetChildByID<CQ7UIButton>("btn_ok"), GetChildByID<CQ7UIButton>("btn_cancel"));
        m_pAreaCrest = GetChildByID<CQ7UIArea>("area_crest");
        m_pImgSymbol = m_bPreview && m_pAreaCrest != null ? COffline2622Window.Image(this, "", m_pAreaCrest.m_rcRegion, 0, 0, 1, 1) : null;
        return true;
    }

    public override void SetVisible(bool visible)
    {
        base.SetVisible(visible);
        this.PassFocus(visible);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != Q7UIDef.UIMSG_BUTTON_CLICK || (sender != m_pBtnOk && sender != m_pBtnCancel))
            return false;
        if (sender == m_pBtnCancel)
            SetVisible(false);
        else if (m_bPreview)
            CGameProcedure.s_pProcMain?.OfflineCrestApplyAsk();
        else
            CGameProcedure.s_pProcMain?.OfflineCrestPreview();
        return true;
    }
}
