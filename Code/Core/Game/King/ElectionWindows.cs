/*
 * Loads the windows of the election and the nation's tax, and answers the buttons of the
 * election's own. A button closes its window, sends a request through KingRequests, or asks first
 * in a message box. The windows and the shared state are fields of the main procedure: the chosen
 * place, the name a question is about, and whether the writing window holds an introduction or a
 * pledge. Load has to come first, since the other methods reach the windows through those fields.
 */
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The windows of the election: candidates, votes and pledges.</summary>
internal static class ElectionWindows
{
    public const int CandidateRows = 10;
    public const uint AskNominationText = 11325;

    private const int LongestNominee = 20;
    private const uint NoNameText = 11362, AskVoteText = 11378, IntroductionTooLongText = 11416;

    /// <summary>
    /// Needs a running main procedure; without one, the first use of a member throws.
    /// </summary>
    private static CGameProcMain Main => s_pProcMain!;

    public static void Load(__TABLE_UI_RESRC row, int width, int height)
    {
        Main.m_pUIOfflineKingMain = Menu(row.szKingElectionMain, (_, id) => KingMenu.TakeButton(id));
        Main.m_pUIOfflineKingNominate = Menu(row.szKingNominate, TakeNominationButton);
        // A layout without this field is passed over, and no limit is set.
        OfflineUI.Child<CQ7UIEdit>(Main.m_pUIOfflineKingNominate, "edit_id")?.SetMaxString(LongestNominee);
        Main.m_pUIOfflineKingList = Menu(row.szKingElectionList, TakeCandidateButton);
        Main.m_pUIOfflineKingBoard = Menu(row.szKingElectionBoard, TakeBoardButton);
        Main.m_pUIOfflineKingRegist = Menu(row.szKingRegister, TakeWritingButton);
        Main.InitKingVote25(row);
        Main.m_pUIOfflineNationTax = Menu(row.szNationTaxNPC, NationTax.TakeButton);
        Main.m_pUIOfflineNationTaxRate = Menu(row.szNationTaxRate, NationTax.TakeRateButton);

        CUIOfflineMenu? Menu(string layout, Action<CUIOfflineMenu, string> onButton) =>
            Main.Track25(OfflineLoadMenu(layout, width, height, onButton));
    }

    /// <summary>Opens the window in which a candidate writes: how he introduces himself, or his pledge.</summary>
    public static void OpenWriting(bool introduces, string? text)
    {
        // TakeWritingButton reads this later to decide what OK sends, so it must match the text
        // and the limit set here.
        Main.m_bKingIntroMode25 = introduces;
        if (PledgeEdit is { } edit)
        {
            edit.SetMaxString(introduces ? KingCode.LongestIntroduction : KingCode.LongestPledge);
            edit.SetString(text);
        }
        OfflineOpen(Main.m_pUIOfflineKingRegist);
        PledgeEdit?.SetFocus();
    }

    /// <summary>Asks for a candidate's pledge, or whether the player votes for him.</summary>
    public static void Vote(int candidate, bool readsPledge)
    {
        // A place of -1, as after a new request for the candidates, or one past the end gives
        // null, and the player is told to choose.
        if (Main.m_OfflineKingNominees.ElementAtOrDefault(candidate) is not { } name)
        {
            TellToChoose();
            return;
        }
        Main.m_iOfflineKingSelected = candidate;
        if (!readsPledge)
        {
            // Nothing is sent yet: the vote waits for the answer to the box.
            AskAbout(name, AskVoteText, BEHAVIOR_OFFLINE_KING_VOTE);
            return;
        }
        KingRequests.ReadPledge(name);
        Main.m_pUIKingVote25?.TakeNewMeaning(); // a second click would bring the pledge's box back after its OK
    }

    /// <summary>Asks about a candidate, in place of an earlier question: a yes is for the one whom the last box names.</summary>
    public static void AskAbout(string name, uint question, int behaviour)
    {
        // Both kinds of box go, as they share one pending name. A nomination box for A left open
        // would find B there after a question about B.
        s_pMsgBoxMgr?.CloseAllOf(BEHAVIOR_OFFLINE_KING_NOMINATE);
        s_pMsgBoxMgr?.CloseAllOf(BEHAVIOR_OFFLINE_KING_VOTE);
        Main.m_szOfflineKingPending = name;
        MessageBoxPost(OfflineUI.Text(question, name), "", MB_YESNO, behaviour);
    }

    public static void ChooseCandidate(int place)
    {
        // The place is kept even if it has no candidate, but then no button stays pressed: with 5
        // candidates, place 7 presses none, and Vote asks for a choice.
        Main.m_iOfflineKingSelected = place;
        for (var i = 0; i < CandidateRows; i++)
            OfflineUI.Child<CQ7UIButton>(Main.m_pUIOfflineKingList, $"btn0{i}")
                ?.SetState(i == place && i < Main.m_OfflineKingNominees.Count ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
    }

    /// <summary>
    /// Layouts differ in the id of the field, so the second is tried where the first is missing.
    /// </summary>
    private static CQ7UIEdit? PledgeEdit =>
        OfflineUI.Child<CQ7UIEdit>(Main.m_pUIOfflineKingRegist, "edit_board") ?? OfflineUI.Child<CQ7UIEdit>(Main.m_pUIOfflineKingRegist, "edit_str");

    /// <summary>
    /// A name of spaces only is empty after Trim and falls through to the second btn_ok, as a
    /// missing field does.
    /// </summary>
    private static void TakeNominationButton(CUIOfflineMenu window, string id)
    {
        if (id == "btn_cancel")
            OfflineClose(window);
        else if (id == "btn_ok" && OfflineUI.Child<CQ7UIEdit>(window, "edit_id")?.GetString().Trim() is { Length: > 0 } name)
            KingRequests.Nominate(name);
        else if (id == "btn_ok")
            Main.MsgOutput(OfflineUI.Text(NoNameText), LineColor.Loss);
    }

    /// <summary>
    /// The candidates' buttons end in their place: "btn03" chooses 3. Choosing only marks the
    /// candidate; btn_agree then votes for him.
    /// </summary>
    private static void TakeCandidateButton(CUIOfflineMenu window, string id)
    {
        if (id == "btn_close")
            OfflineClose(window);
        else if (id == "btn_agree")
            Vote(Main.m_iOfflineKingSelected, readsPledge: false);
        else if (id is ['b', 't', 'n', '0', var digit])
            ChooseCandidate(digit - '0');
    }

    /// <summary>
    /// The chosen line is a place in m_OfflineKingBoardNames. Without a list, or without a name at
    /// that place, the second btn_ok asks for a choice.
    /// </summary>
    private static void TakeBoardButton(CUIOfflineMenu window, string id)
    {
        if (id == "btn_close")
            OfflineClose(window);
        else if (id == "btn_ok" && OfflineUI.Child<CQ7UIList>(window, "list_board") is { } list
            && Main.m_OfflineKingBoardNames.ElementAtOrDefault(list.m_iCurSel) is { } name)
            KingRequests.ReadPledge(name);
        else if (id == "btn_ok")
            TellToChoose();
    }

    private static void TellToChoose() => Main.MsgOutput(Q7Lang.L("Choose a candidate first.", "Önce bir aday seç."), LineColor.Loss);

    private static void TakeWritingButton(CUIOfflineMenu window, string id)
    {
        // Taken before the cases, whose conditions use its length. A missing field counts as empty
        // text.
        var text = PledgeEdit?.GetString() ?? "";
        switch (id)
        {
            case "btn_close": break;
            case "btn_erase":
                PledgeEdit?.SetString("");
                return;
            // A break leads on to closing the window, a return keeps it open. The pledge must be
            // tested first, as the later cases take it for granted that an introduction is being
            // written.
            case "btn_write" or "btn_ok" when !Main.m_bKingIntroMode25:
                // The text is also kept as the player's own pledge, in the same step as it is
                // sent.
                MsgSend_KingBoardWrite(Main.m_szOwnPledge25 = text);
                break;
            case "btn_write" or "btn_ok" when text.Length <= KingCode.LongestIntroduction:
                KingRequests.Ask(KingCode.Introduction, KingCode.WriteIntroduction, body => body.Text16(text));
                break;
            case "btn_write" or "btn_ok":
                Main.MsgOutput(OfflineUI.Text(IntroductionTooLongText), LineColor.Loss);
                // The window stays open with its text, so that the player can shorten it.
                return;
            default: return;
        }
        OfflineClose(window);
    }
}
