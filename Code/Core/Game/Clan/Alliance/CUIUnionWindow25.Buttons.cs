/*
 * Turns clicks in the alliance window into actions. ReceiveMessage lets the notice editor look at
 * a message first, then picks the action by the sender's id, and passes ids it does not know to
 * TakeWayOut, which switches to other windows. Requests leave through CGameProcMain, and the clans
 * shown change when Recv25 brings a new list. On large screens a removal takes two steps:
 * AskToRemove keeps the clan's ID in _askedToRemove, and btn_purge_ok reads it back.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// What the buttons do.
public sealed partial class CUIUnionWindow25
{
    private const uint RemovalText = 8610;

    // The clan that the open question names: behind it another one may be selected, and the list may come anew.
    private int _askedToRemove;

    private static string Title => Q7Lang.L("Alliance", "İttifak");

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        // This stands before the click test, so a message of another kind can finish the edit too.
        // Without an editor the comparison with true fails and the message goes on.
        if (_notice?.IsDone(sender, message) == true)
        {
            _notice.Finish(SendNotice25);
            return true;
        }
        if (message != UIMSG_BUTTON_CLICK || Main is not { } main)
            return false;
        // The layout may write ids in mixed case, so the labels below must stay in lower case.
        var id = sender.m_szID.ToLowerInvariant();
        switch (id)
        {
            // The last digit is the column: btn_selected2 gives '2' - '0' = 2. The four ids match
            // COLS25, so another column needs another id here.
            case "btn_selected0" or "btn_selected1" or "btn_selected2" or "btn_selected3": Select(id[^1] - '0'); break;
            case "btn_knights_refresh": main.MsgSend_AllyList(); break;
            case "btn_ally_teklif": Offer(main); break;
            case "btn_knights_leave": Alliances.AskToLeave(); break;
            case "btn_knights_remove": AskToRemove(); break;
            case "btn_purge_ok" or "btn_purge_cancle":
                m_pGrpPurge?.SetVisible(false);
                // The list is searched again because Recv25 may have replaced it while the
                // question was open. Skip(1) leaves out the leading clan. With 20 asked for and
                // the list now 10, 30, nothing is sent.
                if (id == "btn_purge_ok" && m_Clans25.Skip(1).Any(clan => clan.ID == _askedToRemove))
                    main.MsgSend_AllyPunish(_askedToRemove);
                break;
            case "btn_knights_notice": EditNotice(); break;
            case "btn_notice_ok": _notice?.Finish(SendNotice25); break;
            case "btn_notice_cancel": _notice?.Close(); break;
            default: return TakeWayOut(id, main);
        }
        return true;
    }

    /// <summary>The notice shows when the server has answered.</summary>
    public void SendNotice25(string text)
    {
        // A text that does not fit is dropped without a message, whichever way it was entered.
        if (ClanTextEditor.Fits(text, LongestNotice))
            CGameProcMain.SendKnights(UPDATEMEMO25, body => body.U8(ClanCode.AllianceNotice).Text16(text));
    }

    private static void Tell(string english, string turkish) => COffline2622Window.SystemMsg(Q7Lang.L(english, turkish));

    private static void Offer(CGameProcMain main)
    {
        // Without a targeted player that can be found there is nobody to ask, so the player gets a
        // hint instead.
        if (CGameBase.s_pOPMgr!.UPCGetByID(CGameBase.s_pPlayer!.m_iIDTarget, false) is not { } leader)
        {
            Tell("Target the leader of the clan you want to ally with first.", "Önce ittifak teklif edeceğin klanın liderini hedef seç.");
            return;
        }
        // The id and name are read before the prompt opens, so the offer goes to the player named
        // in the question even if the target changes meanwhile.
        var (id, question) = (leader.IDNumber(), Q7Lang.L("Offer an alliance to {0}'s clan?", "{0} adlı liderin klanına ittifak teklif edilsin mi?"));
        COffline2622Prompt.Choose(Title, Q7Lang.Fill(question, leader.IDString()), () => main.MsgSend_AllyInsert(id), null);
    }

    private void Select(int column)
    {
        // An empty column clears the selection: with two clans, column 3 gives -1.
        m_iSel25 = column < m_Clans25.Count ? column : -1;
        Show25();
    }

    private void AskToRemove()
    {
        // Removable is null for no selection and for column 0, the clan that leads, so both end in
        // the hint.
        if (Removable is not { } clan)
        {
            Tell("Select an allied clan column first (not your own).", "Önce müttefik bir klanın sütununu seç (kendi klanın değil).");
        }
        else if (COfflineUI.Mobil25)
        {
            Alliances.AskToExpel(clan.ID, clan.Name);
        }
        else
        {
            // The ID must be stored before the question shows, because btn_purge_ok knows the clan
            // by this field alone.
            _askedToRemove = clan.ID;
            COffline2622Window.Text(m_pGrpPurge, "str_purge", $"{T(RemovalText)} : {clan.Name}");
            m_pGrpPurge?.SetVisible(true);
        }
    }

    private void EditNotice()
    {
        if (COfflineUI.Mobil25)
        {
            // The prompt starts with the present notice. Its answer is trimmed here, and
            // SendNotice25 still checks the length.
            COffline2622Prompt.Ask(Q7Lang.L("Alliance notice", "İttifak duyurusu"),
                Q7Lang.L("New alliance notice (at most 128 letters)", "Yeni ittifak duyurusu (en çok 128 harf)"), m_szNotice25, text => SendNotice25(text.Trim()));
        }
        else
        {
            _notice?.Open(m_szNotice25);
        }
    }

    // The buttons that lead to other windows.
    private bool TakeWayOut(string id, CGameProcMain main)
    {
        switch (id)
        {
            case "btn_clan" or "btn_knights":
                SetVisible(false);
                ResetTabs();
                // The clan window opens at this window's corner, so it seems to take its place.
                main.m_pUIClan25.Open25(m_rcRegion.left, m_rcRegion.top);
                break;
            case "btn_state": ShowCharacter(main.m_pUIVar, main.m_pUIVar.m_pBtn_State); break;
            case "btn_friends": ShowCharacter(main.m_pUIVar, main.m_pUIVar.m_pBtn_Friends); break;
            case "btn_title": CUIVarious.ShowTitles(); break;
            case "btn_close": SetVisible(false); break;
            // False tells ReceiveMessage that the click was not taken.
            default: return false;
        }
        return true;
    }

    private void ShowCharacter(CUIVarious character, CQ7UIButton? tab)
    {
        SetVisible(false);
        ResetTabs();
        character.ShowTabAt(m_rcRegion.left, m_rcRegion.top, tab);
    }
}
