/*
 * Fills the king's menu and acts on its buttons; the four pages share one window.
 * OfflineKingShowMenu stores the page, sets its texts and buttons, and ends with KingLayout25,
 * which copies the texts to where they are seen. A click reaches OfflineKingMainButton, where the
 * stored page decides what the button's digit means. The choice then opens a page, a window or a
 * question, or sends a request whose answer comes in through OfflineMsgRecv_King.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The menu of the official who holds the elections, which has four pages.
public partial class CGameProcMain
{
    private const int MainPage = 0, ElectionPage = 1, ImpeachmentPage = 2, BoardPage = 3;
    private const int KingMenuButtons = 5;
    private const uint NoKingText = 11361, KingText = 11307, AskWithdrawalText = 11377;

    /// <summary>
    /// Indexed by the page constants, so the order must match them: ImpeachmentPage is 2 and finds
    /// header 11316. A label's place is the digit of its button, and labels beyond KingMenuButtons
    /// would not be shown.
    /// </summary>
    private static readonly (uint Header, uint[] Labels)[] s_kingPages =
    [
        (11308, [11336, 11337, 11338, 11339]),
        (11311, [11340, 11341, 11342, 11343, 11344]),
        (11316, [11348, 11349, 11350, 11351]),
        (11315, [11345, 11346, 11347]),
    ];

    /// <summary>The page that the menu shows.</summary>
    public int m_iOfflineKingMenu;

    public void OfflineKingShowMenu(int page)
    {
        // Without a player the comparison is false, and image_vant is shown.
        var (menu, isDorvask) = (m_pUIOfflineKingMain, s_pPlayer?.Nation() == GameDef.NATION_DORVASK);
        m_iOfflineKingMenu = page;
        SetMenuText(menu, "textmain_full",
            m_szOfflineKingName.Length == 0 ? OfflineUI.Text(NoKingText) : OfflineUI.Text(KingText, m_szOfflineKingName));
        ShowInMenu(menu, "image_dorv", isDorvask);
        ShowInMenu(menu, "image_vant", !isDorvask);
        // The cast turns -1 into 4294967295, so one test catches pages below and above the range.
        // The buttons then stay as they were.
        if ((uint)page < s_kingPages.Length)
            OfflineKingSetButtons(s_kingPages[page].Header, s_kingPages[page].Labels);
        KingLayout25();
    }

    /// <summary>
    /// Sets the subtitle and the buttons of a page; a header of 0 leaves the subtitle empty.
    /// </summary>
    public void OfflineKingSetButtons(uint header, params ReadOnlySpan<uint> labels)
    {
        var menu = m_pUIOfflineKingMain;
        SetMenuText(menu, "textsub_full", header == 0 ? "" : OfflineUI.Text(header));
        // Goes through all five places and not just the labels, so that nothing is left of a
        // fuller page: from the election page with 5 to the board with 3, buttons 3 and 4 are
        // hidden.
        for (var i = 0; i < KingMenuButtons; i++)
        {
            SetMenuText(menu, $"btnstr0{i}", i < labels.Length ? OfflineUI.Text(labels[i]) : "");
            ShowInMenu(menu, $"btnstr0{i}", i < labels.Length);
            ShowInMenu(menu, $"btn0{i}", i < labels.Length);
        }
    }

    /// <summary>Moves the page's texts into the two halves of the window, where the layout has them.</summary>
    public void KingLayout25()
    {
        if (m_pUIOfflineKingMain is not { } menu)
            return;
        // The nomination window shows the same official's name, which only the menu has.
        if (OfflineUI.Child<CQ7UIString>(menu, "str_npcname") is { } npc)
            SetMenuText(m_pUIOfflineKingNominate, "str_npcname", npc.m_szString);
        // Both halves are needed. If one is missing, the full texts stay visible as they are.
        if (OfflineUI.Child<CQ7UIString>(menu, "textmain_half_up") is not { } upper
            || OfflineUI.Child<CQ7UIString>(menu, "textmain_half_down") is not { } lower)
            return;
        MoveText("textmain_full", upper);
        MoveText("textsub_full", lower);
        foreach (var id in (string[])["textsub_ext", "textmain_half", "str_list"])
            ShowInMenu(menu, id, false);

        // The full text is hidden but keeps its string. Whoever changes it has to call
        // KingLayout25 again, or the half goes on showing the old text.
        void MoveText(string id, CQ7UIString half)
        {
            if (OfflineUI.Child<CQ7UIString>(menu, id) is not { } full)
                return;
            half.SetString(full.m_szString);
            full.SetVisible(false);
        }
    }

    public void OfflineKingMainButton(string id)
    {
        // Fits ids of exactly five characters: "btn03" gives 3, while "btn_close" is ignored.
        if (id is not ['b', 't', 'n', '0', var digit])
            return;
        switch (m_iOfflineKingMenu)
        {
            case MainPage: TakeMainChoice(digit - '0'); break;
            case ElectionPage: TakeElectionChoice(digit - '0'); break;
            case ImpeachmentPage: TakeImpeachmentChoice(digit - '0'); break;
            case BoardPage: TakeBoardChoice(digit - '0'); break;
        }
    }

    private void TakeMainChoice(int choice)
    {
        switch (choice)
        {
            // The menu stays open, as the answer is written into its subtitle.
            case 0: MsgSend_King(KingCode.Election, KingCode.State); break;
            case 1: OfflineKingShowMenu(ElectionPage); break;
            case 2: OfflineKingShowMenu(ImpeachmentPage); break;
            default: OfflineClose(m_pUIOfflineKingMain); break;
        }
    }

    private void TakeElectionChoice(int choice)
    {
        switch (choice)
        {
            case 0:
                OfflineOpen(m_pUIOfflineKingNominate);
                OfflineUI.Child<CQ7UIEdit>(m_pUIOfflineKingNominate, "edit_id")?.SetFocus();
                break;
            // Only asks; the withdrawal is sent by SendConfirmed after a yes.
            case 1: MessageBoxPost(OfflineUI.Text(AskWithdrawalText), "", MB_YESNO, BEHAVIOR_OFFLINE_KING_RESIGN); break;
            case 2: OfflineKingShowMenu(BoardPage); break;
            case 3: OpenBallot(); break;
            default: OfflineKingShowMenu(MainPage); break;
        }
    }

    private static void AskToImpeach(byte what) => MsgSend_King(KingCode.Impeachment, what);

    /// <summary>
    /// Each of the first three choices sends a sub-code of the impeachment operation; the last
    /// leads back to the main page.
    /// </summary>
    private void TakeImpeachmentChoice(int choice)
    {
        switch (choice)
        {
            case 0: AskToImpeach(KingCode.MayPropose); break;
            case 1: AskToImpeach(KingCode.Situation); break;
            case 2: AskToImpeach(KingCode.MayJudge); break;
            default: OfflineKingShowMenu(MainPage); break;
        }
    }

    private void TakeBoardChoice(int choice)
    {
        switch (choice)
        {
            case 0: OpenKingRegist25(introduces: false, ""); break;
            case 1:
                // Opened before the answer is there, so the board shows its earlier rows until
                // ListPledges replaces them.
                OfflineOpen(m_pUIOfflineKingBoard);
                MsgSend_King(KingCode.Election, KingCode.Board, body => body.U8(KingCode.ReadPledges).U8(KingCode.PledgeList));
                break;
            default: OfflineKingShowMenu(ElectionPage); break;
        }
    }

    /// <summary>Shows the candidates of the election; false without a window for them.</summary>
    internal bool OpenKingVote()
    {
        if (m_pUIKingVote25 != null)
            OpenBallot();
        return m_pUIKingVote25 != null;
    }

    /// <summary>
    /// Prefers the vote window and falls back to the plain list when it was not loaded.
    /// </summary>
    private void OpenBallot()
    {
        // An old choice is dropped first, because the same place may hold another candidate in the
        // new list.
        ChooseCandidate(-1);
        if (m_pUIKingVote25 is { } ballot)
            ballot.Open25();
        else
            OfflineOpen(m_pUIOfflineKingList);
        // Asked on each opening; ReadCandidates fills whichever window is there.
        MsgSend_King(KingCode.Election, KingCode.Ballot, body => body.U8(KingCode.Candidates));
    }
}
