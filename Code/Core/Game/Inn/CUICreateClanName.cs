/*
 * Asks for a clan's name and leads to the question about its price. Open clears and focuses the
 * field; the yes button or Enter runs Confirm, which stores the name, hides the window and posts a
 * yes/no box. The name has to wait in m_szClanName, since MsgSend_MakeClan sends it later, when
 * the field is no longer consulted.
 */
namespace Velquor.Core;

/// <summary>Takes the name of a new clan, and has the player agree to the price.</summary>
public sealed class CUICreateClanName : CQ7UIBase
{
    private const int LongestName = 20;

    /// <summary>The name that was confirmed last.</summary>
    public string m_szClanName = "";

    private CQ7UIString? m_pText_Title;
    private CQ7UIEdit? m_pEdit_ClanName;

    /// <param name="title">A numbered text; 0 keeps the title.</param>
    public void Open(uint title)
    {
        if (title != 0)
            m_pText_Title?.SetString(fmt.format_text_resource(title));
        // Drops what was typed the last time; m_szClanName keeps its value until the next Confirm.
        m_pEdit_ClanName?.SetString("");
        SetVisible(true);
        CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
        m_pEdit_ClanName?.SetFocus();
    }

    /// <summary>
    /// Sends whatever Confirm stored last, so it belongs after a Confirm; before one the name is
    /// empty.
    /// </summary>
    public void MsgSend_MakeClan() => CUIKnightsOperation.SendCreation(m_szClanName);

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        (m_pText_Title, m_pEdit_ClanName) = (GetChildByID<CQ7UIString>("Text_Message"), GetChildByID<CQ7UIEdit>("Edit_Clan"));
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_pText_Title = null;
        m_pEdit_ClanName = null;
        m_szClanName = "";
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == Q7UIDef.UIMSG_BUTTON_CLICK && sender.HasId("btn_yes"))
            Confirm();
        else if (message == Q7UIDef.UIMSG_BUTTON_CLICK && sender.HasId("btn_no"))
            SetVisible(false);
        // True for other messages as well, so none is passed on to the base class.
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        // Both Enter keys confirm; any other key may hide the window first, and goes to the base
        // class if it does not.
        if (key is not (DInput.DIK_RETURN or DInput.DIK_NUMPADENTER))
            return this.HidesBy(key) || base.OnKeyPress(key);
        Confirm();
        return true;
    }

    protected override void OnHidden25() => m_pEdit_ClanName?.KillFocus();

    private void Confirm()
    {
        // A missing field, an empty one and one with nothing but blanks all end here, with the
        // window still open for another try.
        if (m_pEdit_ClanName?.GetString().Trim() is not { Length: > 0 } name) // screen keyboards put a blank behind a word
        {
            COffline2622Window.SystemMsg(Q7Lang.L("Type a name for the clan first.", "Önce klana bir ad yaz."));
            return;
        }
        // Cuts after trimming: of 25 characters the first 20 stay, while a shorter name is kept
        // whole.
        m_szClanName = name[..Math.Min(name.Length, LongestName)];
        SetVisible(false);
        var question = fmt.format_text_resource(TextResources.IDS_CLAN_WARNING_COST, CUIInn.ClanPrice);
        // The behavior code tells the box what a yes is for; nothing is sent to the server from
        // here.
        CGameProcedure.MessageBoxPost(question, "", Q7UIDef.MB_YESNO, GameDef.BEHAVIOR_KNIGHTS_CREATE);
    }
}
