/*
 * Turns the messages of the window's controls into actions. ReceiveMessage first takes the scroll
 * bar, the two text editors and the member rows, and redraws with Refresh25 after them. Other
 * clicks go by id through TakeMobileTab, TakeAction and TakeWayOut until one of them returns true.
 * Actions on a member start from SelectedName; most pass WithOther, which turns away an empty
 * selection and the player himself. Questions appear as prompts, except that outside the mobile
 * set a removal uses the group_purge panel, with the name kept in m_szPurge25 between AskToRemove
 * and EndRemoval.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// What the buttons do.
public sealed partial class CUIClanWindow25
{
    private const uint RemovalText = 8610;

    // The member whose removal waits for a yes.
    private string m_szPurge25 = "";

    /// <summary>
    /// Null stands for nobody: ElementAtOrDefault gives null for the index -1 and for one past the
    /// end of the list.
    /// </summary>
    internal string? SelectedName => Members.ElementAtOrDefault(m_iSel25)?.szName;

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_SCROLLBAR_POS && sender == m_pScroll)
        {
            m_iTop25 = m_pScroll.GetCurrentPos();
        }
        else if (_notice?.IsDone(sender, message) == true)
        {
            _notice.Finish(SendNotice25);
        }
        else if (_memo?.IsDone(sender, message) == true)
        {
            _memo.Finish(SendMemo25);
        }
        else if (message == UIMSG_BUTTON_CLICK && Array.FindIndex(m_Rows, row => row?.sel == sender) is >= 0 and var row)
        {
            // The selection counts from the start of the whole list, not from the top of the
            // window: with m_iTop25 at 3, a click on row 2 selects member 5.
            m_iSel25 = m_iTop25 + row;
        }
        else
        {
            // The cases below are in lower case, while an id may not be, as in "btn_Clan_party".
            // The invariant form matters because Turkish rules would turn "I" into a dotless
            // letter that matches no case.
            var id = sender.m_szID.ToLowerInvariant();
            // The tabs must be asked first: "btn_clan", "btn_clan_point" and
            // "btn_clan_ladder_point" are cases of TakeWayOut too, which would open separate
            // windows for the points.
            return message == UIMSG_BUTTON_CLICK && Main is { } main && (TakeMobileTab(id) || TakeAction(id, main) || TakeWayOut(id, main));
        }
        Refresh25();
        return true;
    }

    /// <summary>Selects a member by name; nobody when there is none.</summary>
    internal void Select(string? name) => m_iSel25 = Members.FindIndex(member => member.szName == name);

    private static void Invite(CGameProcMain main)
    {
        // A targeted player is invited at once; without one the player types a name, which has to
        // belong to somebody UPCIdByName25 finds.
        if (CGameBase.s_pOPMgr!.UPCGetByID(CGameBase.s_pPlayer!.m_iIDTarget, false) is { } target)
        {
            main.MsgSend_KnightsJoin(target.IDNumber());
            Tell(Format(Q7Lang.L("{0} was invited to the clan.", "{0} klana davet edildi."), target.IDString()));
            return;
        }
        var question = Q7Lang.L("Character name (the player must be nearby)", "Karakter adı (oyuncu yakında olmalı)");
        COffline2622Prompt.Ask(Q7Lang.L("Invite to clan", "Klana davet"), question, "", answer =>
        {
            // A blank answer ends here without a message.
            if (answer.Trim() is not { Length: > 0 } name)
                return;
            if (CGameProcMain.UPCIdByName25(name) is >= 0 and var id)
                main.MsgSend_KnightsJoin(id);
            else
                Tell(Format(Q7Lang.L("{0} is not nearby.", "{0} yakında değil."), name));
        });
    }

    /// <summary>
    /// The name is fixed when the question is asked, so a later change of selection does not alter
    /// who is meant. Main is looked up again when the answer comes.
    /// </summary>
    private static void Confirm(string title, string question, byte request, string name, Action? onNo = null) =>
        COffline2622Prompt.Choose(title, Format(question, name), () => Main?.MsgSend_KnightsByName25(request, name), onNo);

    private static void Appoint(string name)
    {
        // Outside the mobile set the request for vice leader goes out without a question.
        if (!IsMobileSet)
        {
            Main?.MsgSend_KnightsByName25(KNIGHTS_VICECHIEF25, name);
            return;
        }
        var title = Q7Lang.L("Appoint", "Yetki ver");
        // A no to the first question leads to the second, which offers the rank of officer; a no
        // to that one sends nothing.
        Confirm(title, Q7Lang.L("Make {0} vice leader?", "{0} yardımcı lider yapılsın mı?"), KNIGHTS_VICECHIEF25, name,
            () => Confirm(title, Q7Lang.L("Make {0} an officer instead?", "{0} bunun yerine subay yapılsın mı?"), KNIGHTS_OFFICER25, name));
    }

    private static void HandOver(string name) => Confirm(
        Q7Lang.L("Hand over leadership", "Liderliği devret"),
        Q7Lang.L("Hand the clan leadership over to {0}? You become a trainee. (Only an online vice leader can take over.)",
            "Klan liderliği {0} adlı üyeye devredilsin mi? Sen acemi olursun. (Yalnız çevrim içi yardımcı lidere devredilir.)"),
        KNIGHTS_HANDOVER_REQ25, name);

    /// <summary>
    /// False means that the id is unknown here and TakeWayOut may try it. True means that the id
    /// was known, even if the action then did nothing, for instance because nobody was selected.
    /// </summary>
    private bool TakeAction(string id, CGameProcMain main)
    {
        switch (id)
        {
            case "btn_clan_admit": Invite(main); break;
            case "btn_clan_refresh": Page?.MsgSend_MemberInfoAll(); break;
            case "btn_clan_party": WithOther(PartyMessages.Invite); break;
            case "btn_clan_whisper": WithOther(COffline2622Whisper.OpenFor); break;
            case "btn_clan_appoint": WithOther(Appoint); break;
            case "btn_clan_transfer":
                WithOther(HandOver,
                    Q7Lang.L("Select the new leader in the list (must be a vice leader).", "Listeden yeni lideri seç (yardımcı lider olmalı)."));
                break;
            case "btn_clan_remove": AskToRemove(); break;
            case "btn_purge_ok" or "btn_purge_cancle": EndRemoval(isConfirmed: id == "btn_purge_ok"); break;
            case "btn_clan_notice": EditNotice(); break;
            case "btn_clan_memo": EditMemo(); break;
            case "btn_notice_ok": _notice?.Finish(SendNotice25); break;
            case "btn_memo_ok": _memo?.Finish(SendMemo25); break;
            case "btn_notice_cancel" or "btn_memo_cancel": CloseEditors(); break;
            default: return false;
        }
        return true;
    }

    // The buttons that lead to other windows.
    private bool TakeWayOut(string id, CGameProcMain main)
    {
        switch (id)
        {
            case "btn_sendmail": main.m_pUIMailBox25?.Open25(0); break;
            case "btn_clan_save": main.m_pUIClanMethod25.Open25(); break;
            case "btn_clan_point": main.m_pUIClanPoint25.Open25(); break;
            case "btn_clan_ladder_point": main.m_pUIClanLadder25.Open25(); break;
            case "btn_clan_union": ShowAlliance(main.m_pUIUnion25); break;
            case "btn_clan": ResetTabs(); break; // The click has released it
            case "btn_state": ShowCharacter(main.m_pUIVar, main.m_pUIVar.m_pBtn_State); break;
            case "btn_friends": ShowCharacter(main.m_pUIVar, main.m_pUIVar.m_pBtn_Friends); break;
            case "btn_title": CUIVarious.ShowTitles(); break;
            case "btn_close": SetVisible(false); break;
            default: return false;
        }
        return true;
    }

    /// <summary>
    /// Runs the action straight away with the selected name, or tells the player why it cannot. The
    /// text in whenNobody replaces the general hint for an empty selection.
    /// </summary>
    private void WithOther(Action<string> act, string? whenNobody = null)
    {
        if (SelectedName is not { } name)
        {
            Tell(whenNobody ?? Q7Lang.L("Select a member in the list first.", "Önce listeden bir üye seç."));
        }
        else if (COffline2622Window.IsOwnName(name))
        {
            Tell(Q7Lang.L("You cannot select yourself.", "Kendini seçemezsin."));
        }
        else
        {
            act(name);
        }
    }

    /// <summary>
    /// In the mobile set Confirm asks and sends KNIGHTS_REMOVE. Otherwise the panel opens, and its
    /// two buttons end in EndRemoval.
    /// </summary>
    private void AskToRemove()
    {
        if (SelectedName is not { } name)
            return;
        if (IsMobileSet)
        {
            Confirm(Q7Lang.L("Remove from clan", "Klandan at"), Q7Lang.L("Remove {0} from the clan?", "{0} klandan atılsın mı?"),
                Packets.KNIGHTS_REMOVE, name);
            return;
        }
        // Kept apart from the selection, which can move to another member while the panel is open.
        m_szPurge25 = name;
        COffline2622Window.Text(m_pGrpPurge, "str_purge", $"{CUIClanSub25.T(RemovalText)} : {name}");
        m_pGrpPurge?.SetVisible(true);
    }

    /// <summary>
    /// Serves yes, no and the hiding of the window alike. The name is cleared in every case, so a
    /// second yes finds an empty name and sends nothing.
    /// </summary>
    private void EndRemoval(bool isConfirmed)
    {
        m_pGrpPurge?.SetVisible(false);
        if (isConfirmed && m_szPurge25.Length > 0)
            Main?.MsgSend_KnightsLeave(m_szPurge25);
        m_szPurge25 = "";
    }

    private void ShowAlliance(CUIUnionWindow25 alliance)
    {
        // An alliance window without child controls has nothing to show, so the clan window stays
        // open.
        if (alliance.m_Children.Count == 0)
            return;
        SetVisible(false);
        alliance.Open25(m_rcRegion.left, m_rcRegion.top);
    }

    /// <summary>
    /// The other window opens at this one's top left corner, so the change looks like a change of
    /// tab. ResetTabs puts the clan's own tab back to pressed for the next opening.
    /// </summary>
    private void ShowCharacter(CUIVarious character, CQ7UIButton? tab)
    {
        SetVisible(false);
        ResetTabs();
        character.ShowTabAt(m_rcRegion.left, m_rcRegion.top, tab);
    }
}
