/*
 * Changes the name of the character or of its clan, with the server's answers steering the
 * dialogs. An Open answer shows the input dialog; OfflineNameChangeEntered checks the typed text,
 * then a character's name goes through the confirming dialog to MsgSend_NameChange, while a clan's
 * is sent at once. OfflineMsgRecv_NameChange takes the answers to both. Two flags carry the state
 * between the steps: m_bClanNameMode25 tells whose name is typed, m_bNameChangePending that a
 * character's name awaits its answer.
 */
namespace Velquor.Core;

// A new name for the character or its clan. The server opens the dialog and has the last word.
public partial class CGameProcMain
{
    private const uint NameRefusedText = 7620, NameTooLongText = 7651, NameInvalidText = 7654, NameNotAllowedText = 7670;

    /// <summary>Where the name is typed, where it is confirmed, and what tells that it was changed.</summary>
    public CUIOfflineDlgB? m_pUINameChange, m_pUINameCheck, m_pUINameDone;

    /// <summary>The last name that passed the client's check.</summary>
    public string m_szNameChangeNew = "";

    /// <summary>
    /// Set once a character's name is sent and cleared by the next answer that is not about the
    /// clan. Meanwhile an Open answer counts as a refusal.
    /// </summary>
    public bool m_bNameChangePending;

    /// <summary>Whether the name that is being typed is the clan's.</summary>
    public bool m_bClanNameMode25;

    public int m_iClanNameResult25;

    public void OfflineInitNameChangeUI(__TABLE_UI_RESRC row, int width, int height)
    {
        m_pUINameChange = Load(new("edit_id", "text_explanation") { OnOk = OfflineNameChangeEntered }, row.szNameChange);
        // Without this, the next Open for the clan would be taken as a refusal, since
        // TakeClanNameAnswer reads it against this flag.
        m_pUINameChange?.OnCancel = () => m_bClanNameMode25 = false;
        COfflineUI.Find<CQ7UIEdit>(m_pUINameChange, "edit_id")?.SetMaxString(NameChange.LongestName);
        m_pUINameCheck = Load(new("", "text_01") { OnOk = MsgSend_NameChange }, row.szNameCheck);
        m_pUINameDone = Load(new("", "text_01"), row.szNameEditBox);

        CUIOfflineDlgB? Load(CUIOfflineDlgB dialog, string layout) => OfflineLoadWindowB(dialog, layout, width, height, Q7UIDef.UISTYLE_USER_MOVE_HIDE);
    }

    public void OfflineNameChangeEntered()
    {
        if (m_pUINameChange?.EditText.Trim() is not { Length: > 0 } name)
        {
            m_bClanNameMode25 = false; // The dialog has closed, as by Cancel
            return;
        }
        // The limit counts bytes in the client's code page, not characters. A name that breaks
        // both rules gets the text about its length.
        var isTooLong = ClientCodePage.GetBytes(name).Length > NameChange.LongestName;
        if (isTooLong || !name.All(char.IsAsciiLetterOrDigit))
        {
            RefuseName(OfflineUI.Text(isTooLong ? NameTooLongText : NameInvalidText));
            // The clan mode is left as it is, so the second try takes the same path as the first.
            m_pUINameChange.Open();
            return;
        }
        m_szNameChangeNew = name;
        // Without the confirming dialog's layout, the character's name is sent unconfirmed.
        if (m_bClanNameMode25)
            MsgSend_ClanNameChange25(name);
        else if (m_pUINameCheck != null)
            OpenWithNewName(m_pUINameCheck);
        else
            MsgSend_NameChange();
    }

    public void MsgSend_NameChange()
    {
        if (m_szNameChangeNew.Length == 0)
            return;
        Send(NameChange.Of(NameChange.Character).Text16(m_szNameChangeNew));
        m_bNameChangePending = true;
    }

    public void MsgSend_ClanNameChange25(string name) => Send(NameChange.Of(NameChange.Clan).Text16(name));

    [GameMessage(Packets.WIZ_NAME_CHANGE)]
    public void OfflineMsgRecv_NameChange(Packet pkt)
    {
        var sub = pkt.read_byte();
        // Clan answers branch off before the pending flag is touched, so they cannot end the wait
        // for a character's name.
        if (sub == NameChange.Clan)
        {
            TakeClanNameAnswer(pkt);
            return;
        }
        // Kept in a local because the flag is cleared for every result, yet Open still has to know
        // whether a name was sent.
        var wasAsked = m_bNameChangePending;
        m_bNameChangePending = false;
        switch (sub)
        {
            case NameChange.Open:
                if (wasAsked)
                    RefuseName(OfflineUI.Text(NameRefusedText));
                m_bClanNameMode25 = false;
                m_pUINameChange?.Open();
                break;
            case NameChange.Invalid: RefuseName(OfflineUI.Text(NameInvalidText)); break;
            case NameChange.Changed: TakeNewName(); break;
            case NameChange.NotAllowed: RefuseName(OfflineUI.Text(NameNotAllowedText)); break;
            case NameChange.IsKing: RefuseName(Q7Lang.L("The King cannot change the name.", "Kral adını değiştiremez.")); break;
        }
    }

    private void TakeNewName()
    {
        if (m_szNameChangeNew.Length > 0 && s_pPlayer is { } me)
        {
            // Carry needs the old name, so it must run before szID is overwritten.
            KeptByName.Carry(me.IDString(), m_szNameChangeNew);
            me.m_InfoBase.szID = m_szNameChangeNew;
            PlayersInView.RecolorName(me);
            m_pUIVar.m_pPageState.UpdateID(m_szNameChangeNew);
            m_pUIVar.UpdateAllStates(me.m_InfoBase, me.m_InfoExt);
            ShowStateBar(me, immediately: true);
        }
        OpenWithNewName(m_pUINameDone);
    }

    private void TakeClanNameAnswer(Packet pkt)
    {
        m_iClanNameResult25 = pkt.read_byte();
        // Open with the mode off turns it on and shows the dialog; Open with the mode on means the
        // sent name came back, so it goes off and the refusal is printed. Any other result turns
        // it off. The cases below test this new value.
        m_bClanNameMode25 = m_iClanNameResult25 == NameChange.Open && !m_bClanNameMode25;
        switch (m_iClanNameResult25)
        {
            case NameChange.Open when m_bClanNameMode25: m_pUINameChange?.Open(); break;
            case NameChange.Open: RefuseName(Q7Lang.L("You need a Clan Name Scroll.", "Klan Adı Parşömeni gerekir.")); break;
            case NameChange.NotAllowed:
                RefuseName(Q7Lang.L("Only the clan leader can change the clan name.", "Klan adını yalnız lider değiştirebilir."));
                break;
            case NameChange.ClanChanged: TakeNewClanName(ReadText16(pkt)); break;
            default: RefuseName(OfflineUI.Text(NameInvalidText)); break;
        }
    }

    private void TakeNewClanName(string name)
    {
        var me = s_pPlayer!;
        // Only the name changes; the clan's number, grade and rank are passed back as they were.
        me.KnightsInfoSet(me.m_InfoBase.iKnightsID, name, me.m_InfoExt.iKnightsGrade, me.m_InfoExt.iKnightsRank);
        m_pUIVar.UpdateAllStates(me.m_InfoBase, me.m_InfoExt);
        MsgOutput(Q7Lang.L("Clan name changed: ", "Klan adı değişti: ") + Q7Lang.WireToGame(name), LineColor.Yellow);
    }

    private void OpenWithNewName(CUIOfflineDlgB? dialog)
    {
        COffline2622Window.Text(dialog, "text_name", m_szNameChangeNew);
        dialog?.Open();
    }

    private void RefuseName(string why) => MsgOutput(why, LineColor.Loss);
}
