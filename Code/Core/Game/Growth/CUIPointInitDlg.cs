/*
 * Shows what a reset costs and turns a click or a key press into one answer. InitDlg fills in the
 * question and the price and stores which kind of points is meant; it has to run before the dialog
 * is answered, because the request is built from that stored flag. Load looks up the controls that
 * clicks are compared with, and Release drops them.
 */
namespace Velquor.Core;

/// <summary>Names the price for getting all stat points, or all skill points, back, and asks the server for it on OK.</summary>
public sealed class CUIPointInitDlg : CQ7UIBase
{
    public CQ7UIButton? m_pBtn_Ok, m_pBtn_Cancel;
    public CQ7UIString? m_pText_NeedGold;

    /// <summary>True for the stat points, false for the skill points.</summary>
    public bool m_bAllpoint;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Ok, GetChildByID<CQ7UIButton>("btn_ok"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Cancel, GetChildByID<CQ7UIButton>("btn_cancel"));
        Q7_VERIFY_UI_COMPONENT(out m_pText_NeedGold, GetChildByID<CQ7UIString>("string_gold"));
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_pBtn_Ok = null;
        m_pBtn_Cancel = null;
        m_pText_NeedGold = null;
    }

    public void InitDlg(bool bAllpoint, int iGold)
    {
        m_bAllpoint = bAllpoint;
        GetChildByID("str_question")?.SetVisible(bAllpoint);
        GetChildByID("str_skills")?.SetVisible(!bAllpoint);
        m_pText_NeedGold?.SetStringAsInt(iGold);
    }

    public void Close() => SetVisible(false);

    /// <summary>
    /// The request is the opcode and one byte for the kind of points. The price on display is not
    /// part of it.
    /// </summary>
    public void PushOkButton() =>
        COffline2622Merchant.Send([Packets.WIZ_CLASS_CHANGE, m_bAllpoint ? Packets.CLASS_RESET_STAT_REQ : Packets.CLASS_RESET_SKILL_REQ]);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == Q7UIDef.UIMSG_BUTTON_CLICK && (sender == m_pBtn_Ok || sender == m_pBtn_Cancel))
            Answer(sender == m_pBtn_Ok);
        // Reports every message as handled, also those that lead to no answer.
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key is not (DInput.DIK_ESCAPE or DInput.DIK_RETURN))
            return base.OnKeyPress(key);
        // Return counts as OK and Escape as Cancel.
        Answer(key == DInput.DIK_RETURN);
        return true;
    }

    private void Answer(bool agrees)
    {
        Close();
        if (agrees)
            PushOkButton();
    }
}
