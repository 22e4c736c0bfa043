/*
 * Loads the windows of the election and the tax, and handles the buttons of the election windows.
 * OfflineInitKingUI has to run first, since the other methods work on the fields it sets. A vote
 * goes from ChooseCandidate, which keeps a place, to KingVote25, which turns it into a name, keeps
 * that as pending and asks the player; the name is sent only after a yes in OfflineKingMsgBox.
 * Pledges and introductions share one writing window, and m_bKingIntroMode25 tells which of them
 * is sent.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The windows of the election: candidates, votes and pledges.
public partial class CGameProcMain
{
    /// <summary>
    /// The list's button ids end in one digit, btn00 to btn09, which is why it has no more than 10
    /// rows.
    /// </summary>
    private const int LongestNominee = 20, CandidateRows = 10;
    private const uint AskNominationText = 11325, NoNameText = 11362, AskVoteText = 11378, IntroductionTooLongText = 11416;

    public CUIOfflineMenu? m_pUIOfflineKingMain, m_pUIOfflineKingNominate, m_pUIOfflineKingList, m_pUIOfflineKingBoard, m_pUIOfflineKingRegist;
    /// <summary>
    /// While this is null, OpenBallot uses m_pUIOfflineKingList.
    /// </summary>
    public CUIKingVote25? m_pUIKingVote25;

    /// <summary>The candidate that the player was asked about last.</summary>
    public string? m_szOfflineKingPending;

    /// <summary>The place of the chosen candidate in the list, -1 for none.</summary>
    public int m_iOfflineKingSelected = -1;

    /// <summary>The candidates, and the clan of each, "" for none.</summary>
    public readonly List<string> m_OfflineKingNominees = [], m_OfflineKingNomineeClans25 = [];

    /// <summary>Whose pledges the board lists; none while it shows one of them.</summary>
    public readonly List<string> m_OfflineKingBoardNames = [];

    /// <summary>Whose pledge was asked for last.</summary>
    public string? m_szKingBoardReading25;

    /// <summary>Whether the player writes how he introduces himself, and not his pledge.</summary>
    public bool m_bKingIntroMode25;

    /// <summary>
    /// The input has one of two ids, depending on the layout; edit_board is tried first. Null when
    /// the window or both inputs are missing.
    /// </summary>
    private CQ7UIEdit? PledgeEdit =>
        OfflineUI.Child<CQ7UIEdit>(m_pUIOfflineKingRegist, "edit_board") ?? OfflineUI.Child<CQ7UIEdit>(m_pUIOfflineKingRegist, "edit_str");

    public void OfflineInitKingUI(__TABLE_UI_RESRC row, int width, int height)
    {
        m_pUIOfflineKingMain = Menu(row.szKingElectionMain, (_, id) => OfflineKingMainButton(id));
        m_pUIOfflineKingNominate = Menu(row.szKingNominate, TakeNominationButton);
        // Needs the window from the line before; without it or its input the limit is skipped.
        OfflineUI.Child<CQ7UIEdit>(m_pUIOfflineKingNominate, "edit_id")?.SetMaxString(LongestNominee);
        m_pUIOfflineKingList = Menu(row.szKingElectionList, TakeCandidateButton);
        m_pUIOfflineKingBoard = Menu(row.szKingElectionBoard, TakeBoardButton);
        m_pUIOfflineKingRegist = Menu(row.szKingRegister, TakeWritingButton);
        InitKingVote25(row);
        m_pUIOfflineNationTax = Menu(row.szNationTaxNPC, TakeTaxButton);
        m_pUIOfflineNationTaxRate = Menu(row.szNationTaxRate, TakeTaxRateButton);

        CUIOfflineMenu? Menu(string layout, Action<CUIOfflineMenu, string> onButton) => Track25(OfflineLoadMenu(layout, width, height, onButton));
    }

    public void InitKingVote25(__TABLE_UI_RESRC row) => m_pUIKingVote25 = Track25(LoadNpcWnd25<CUIKingVote25>(row.szUiReKingElectionVote)?.Idle());

    /// <summary>Opens the window in which a candidate writes: how he introduces himself, or his pledge.</summary>
    public void OpenKingRegist25(bool introduces, string? text)
    {
        // Has to be set on each opening, because TakeWritingButton reads it to choose the message
        // and the limit.
        m_bKingIntroMode25 = introduces;
        if (PledgeEdit is { } edit)
        {
            // The window is used for both texts, so the limit of the last use must be replaced
            // before the new text is set.
            edit.SetMaxString(introduces ? KingCode.LongestIntroduction : KingCode.LongestPledge);
            edit.SetString(text);
        }
        OfflineOpen(m_pUIOfflineKingRegist);
        PledgeEdit?.SetFocus();
    }

    /// <summary>Asks for a candidate's pledge, or whether the player votes for him.</summary>
    public void KingVote25(int candidate, bool readsPledge)
    {
        // A place of -1, or one behind the last candidate, finds no name. Agreeing without a
        // choice therefore does nothing.
        if (m_OfflineKingNominees.ElementAtOrDefault(candidate) is not { } name)
            return;
        (m_iOfflineKingSelected, m_szOfflineKingPending) = (candidate, name);
        // Reading a pledge sends a request at once; a vote needs a yes first.
        if (readsPledge)
            MsgSend_KingBoardRead(name);
        else
            AskAbout(name, AskVoteText, BEHAVIOR_OFFLINE_KING_VOTE);
    }

    /// <summary>
    /// Entry i of one list belongs to entry i of the other, so both are emptied together.
    /// </summary>
    private void ForgetCandidates()
    {
        m_OfflineKingNominees.Clear();
        m_OfflineKingNomineeClans25.Clear();
    }

    /// <summary>
    /// Sends nothing to the server. The behaviour number comes back with the answer and tells
    /// OfflineKingMsgBox which question it was.
    /// </summary>
    private static void AskAbout(string name, uint question, int behaviour) =>
        MessageBoxPost(OfflineUI.Text(question, name), "", MB_YESNO, behaviour);

    /// <summary>
    /// The name is trimmed, so "  Ali " becomes "Ali". The second test of btn_ok is reached when
    /// nothing but blanks was entered or the input is missing. The window stays open until the
    /// server accepts the nomination.
    /// </summary>
    private void TakeNominationButton(CUIOfflineMenu window, string id)
    {
        if (id == "btn_cancel")
            OfflineClose(window);
        else if (id == "btn_ok" && OfflineUI.Child<CQ7UIEdit>(window, "edit_id")?.GetString().Trim() is { Length: > 0 } name)
            KingNominate25(name);
        else if (id == "btn_ok")
            MsgOutput(OfflineUI.Text(NoNameText), LineColor.Loss);
    }

    /// <summary>
    /// "btn04" chooses place 4; btn_agree then votes for whichever place was stored last.
    /// </summary>
    private void TakeCandidateButton(CUIOfflineMenu window, string id)
    {
        if (id == "btn_close")
            OfflineClose(window);
        else if (id == "btn_agree")
            KingVote25(m_iOfflineKingSelected, readsPledge: false);
        else if (id is ['b', 't', 'n', '0', var digit])
            ChooseCandidate(digit - '0');
    }

    /// <summary>
    /// Keeps the place and presses its button while releasing the others; -1 releases them all.
    /// With 3 candidates, place 5 is stored but no button goes down, and KingVote25 finds no name
    /// for it.
    /// </summary>
    private void ChooseCandidate(int place)
    {
        m_iOfflineKingSelected = place;
        for (var i = 0; i < CandidateRows; i++)
            OfflineUI.Child<CQ7UIButton>(m_pUIOfflineKingList, $"btn0{i}")
                ?.SetState(i == place && i < m_OfflineKingNominees.Count ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
    }

    /// <summary>
    /// The selected row is the index into the names. While a single pledge is shown the names are
    /// empty, so btn_ok does nothing.
    /// </summary>
    private void TakeBoardButton(CUIOfflineMenu window, string id)
    {
        if (id == "btn_close")
            OfflineClose(window);
        else if (id == "btn_ok" && OfflineUI.Child<CQ7UIList>(window, "list_board") is { } list
            && m_OfflineKingBoardNames.ElementAtOrDefault(list.m_iCurSel) is { } name)
            MsgSend_KingBoardRead(name);
    }

    /// <summary>
    /// A case that ends in break goes on to close the window; one that returns leaves it open with
    /// its text.
    /// </summary>
    private void TakeWritingButton(CUIOfflineMenu window, string id)
    {
        var text = PledgeEdit?.GetString() ?? "";
        switch (id)
        {
            case "btn_close": break;
            case "btn_erase":
                PledgeEdit?.SetString("");
                return;
            // The guard applies to both ids. In pledge mode this case takes them whatever the
            // length, so the two cases below see introductions only.
            case "btn_write" or "btn_ok" when !m_bKingIntroMode25: MsgSend_KingBoardWrite(text); break;
            case "btn_write" or "btn_ok" when text.Length <= KingCode.LongestIntroduction:
                MsgSend_King(KingCode.Introduction, KingCode.WriteIntroduction, body => body.Text16(text));
                break;
            // Reached by an introduction that is too long; the window stays open so that it can be
            // shortened.
            case "btn_write" or "btn_ok":
                MsgOutput(OfflineUI.Text(IntroductionTooLongText), LineColor.Loss);
                return;
            default: return;
        }
        OfflineClose(window);
    }
}
