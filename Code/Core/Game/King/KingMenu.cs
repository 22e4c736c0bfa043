/*
 * Runs the election official's menu, a single window whose texts and buttons are filled anew for
 * each page. Show stores the page in Main.m_iOfflineKingMenu, and TakeButton looks there to learn
 * what a numbered button stands for. A choice then turns the page, opens another window or sends a
 * request through KingRequests. LayOut fits the texts to layouts that have two half-height text
 * fields.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The menu of the official who holds the elections, which has four pages.</summary>
internal static class KingMenu
{
    public const int MainPage = 0;

    /// <summary>
    /// The slots run from btn00 to btn04, each with its own text btnstr00 to btnstr04.
    /// </summary>
    private const int Buttons = 5;
    private const uint NoKingText = 11361, KingText = 11307, AskWithdrawalText = 11377;
    private const int ElectionPage = 1, ImpeachmentPage = 2, BoardPage = 3;

    /// <summary>
    /// The place in this list is the page number, and the place of a label is the digit that the
    /// page's Take...Choice method switches on. Moving an entry here means moving the matching
    /// constant or case as well.
    /// </summary>
    private static readonly (uint Header, uint[] Labels)[] s_pages =
    [
        (11308, [11336, 11337, 11338, 11339]),
        (11311, [11340, 11341, 11342, 11343, 11344]),
        (11316, [11348, 11349, 11350, 11351]),
        (11315, [11345, 11346, 11347]),
    ];

    private static CGameProcMain Main => s_pProcMain!;

    public static void Show(int page)
    {
        var (menu, isDorvask) = (Main.m_pUIOfflineKingMain, s_pPlayer?.Nation() == GameDef.NATION_DORVASK);
        Main.m_iOfflineKingMenu = page;
        SetMenuText(menu, "textmain_full",
            Main.m_szOfflineKingName.Length == 0 ? OfflineUI.Text(NoKingText) : OfflineUI.Text(KingText, Main.m_szOfflineKingName));
        ShowInMenu(menu, "image_dorv", isDorvask);
        ShowInMenu(menu, "image_vant", !isDorvask);
        // The cast turns a negative page into a huge number, -1 into 4294967295, so one comparison
        // refuses both ends. The buttons then keep what they had.
        if ((uint)page < s_pages.Length)
            SetButtons(s_pages[page].Header, s_pages[page].Labels);
        // Has to come after the texts are set, because it copies them from the full fields into
        // the halves.
        LayOut();
        menu?.TakeNewMeaning();
    }

    public static void SetButtons(uint header, params ReadOnlySpan<uint> labels)
    {
        var menu = Main.m_pUIOfflineKingMain;
        SetMenuText(menu, "textsub_full", header == 0 ? "" : OfflineUI.Text(header));
        // Goes over all the slots, not just the labels, so that nothing is left of a longer page:
        // going from the election page with five labels to the main page with four blanks and
        // hides btn04.
        for (var i = 0; i < Buttons; i++)
        {
            SetMenuText(menu, $"btnstr0{i}", i < labels.Length ? OfflineUI.Text(labels[i]) : "");
            ShowInMenu(menu, $"btnstr0{i}", i < labels.Length);
            ShowInMenu(menu, $"btn0{i}", i < labels.Length);
        }
    }

    /// <summary>Moves the page's texts into the two halves of the window, where the layout has them.</summary>
    public static void LayOut()
    {
        if (Main.m_pUIOfflineKingMain is not { } menu)
            return;
        // Done before the halves are looked for, so the nomination window gets the official's name
        // in either layout.
        if (OfflineUI.Child<CQ7UIString>(menu, "str_npcname") is { } npc)
            SetMenuText(Main.m_pUIOfflineKingNominate, "str_npcname", npc.m_szString);
        // A layout without both halves keeps its full-height texts as they are.
        if (OfflineUI.Child<CQ7UIString>(menu, "textmain_half_up") is not { } upper
            || OfflineUI.Child<CQ7UIString>(menu, "textmain_half_down") is not { } lower)
            return;
        MoveText("textmain_full", upper);
        MoveText("textsub_full", lower);
        foreach (var id in (string[])["textsub_ext", "textmain_half", "str_list"])
            ShowInMenu(menu, id, false);

        void MoveText(string id, CQ7UIString half)
        {
            if (OfflineUI.Child<CQ7UIString>(menu, id) is not { } full)
                return;
            // The full field stays the one that is written to; it is hidden here so that the text
            // does not show twice.
            half.SetString(full.m_szString);
            full.SetVisible(false);
        }
    }

    public static void TakeButton(string id)
    {
        // Matches exactly five characters: "btn03" gives choice 3, while an id such as "btn_close"
        // is ignored.
        if (id is not ['b', 't', 'n', '0', var digit])
            return;
        switch (Main.m_iOfflineKingMenu)
        {
            case MainPage: TakeMainChoice(digit - '0'); break;
            case ElectionPage: TakeElectionChoice(digit - '0'); break;
            case ImpeachmentPage: TakeImpeachmentChoice(digit - '0'); break;
            case BoardPage: TakeBoardChoice(digit - '0'); break;
        }
    }

    private static void TakeMainChoice(int choice)
    {
        switch (choice)
        {
            case 0: KingRequests.Ask(KingCode.Election, KingCode.State); break;
            case 1: Show(ElectionPage); break;
            case 2: Show(ImpeachmentPage); break;
            default: OfflineClose(Main.m_pUIOfflineKingMain); break;
        }
    }

    private static void TakeElectionChoice(int choice)
    {
        switch (choice)
        {
            case 0:
                OfflineOpen(Main.m_pUIOfflineKingNominate);
                if (OfflineUI.Child<CQ7UIEdit>(Main.m_pUIOfflineKingNominate, "edit_id") is { } name)
                {
                    name.SetString(""); // of the election before
                    name.SetFocus();
                }
                break;
            // The withdrawal is sent only after a yes, which reaches KingRequests.SendConfirmed
            // with this behaviour code.
            case 1: MessageBoxPost(OfflineUI.Text(AskWithdrawalText), "", MB_YESNO, BEHAVIOR_OFFLINE_KING_RESIGN); break;
            case 2: Show(BoardPage); break;
            case 3: OpenBallot(); break;
            default: Show(MainPage); break;
        }
    }

    private static void AskToImpeach(byte what)
    {
        KingRequests.Ask(KingCode.Impeachment, what);
        Main.m_pUIOfflineKingMain?.TakeNewMeaning(); // a second click would bring the answer's box back after it was answered
    }

    private static void TakeImpeachmentChoice(int choice)
    {
        switch (choice)
        {
            case 0: AskToImpeach(KingCode.MayPropose); break;
            case 1: AskToImpeach(KingCode.Situation); break;
            case 2: AskToImpeach(KingCode.MayJudge); break;
            default: Show(MainPage); break;
        }
    }

    /// <summary>Shows the candidates of the election; false without a window for them.</summary>
    public static bool OpenVote()
    {
        // Checked before OpenBallot, which would otherwise fall back to the list window and send
        // its request.
        if (Main.m_pUIKingVote25 == null)
            return false;
        OpenBallot();
        return true;
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => PanelKeys.Otherwise(OpenVote, "king");

    private static void TakeBoardChoice(int choice)
    {
        switch (choice)
        {
            case 0: ElectionWindows.OpenWriting(introduces: false, Main.m_szOwnPledge25); break;
            case 1:
                OfflineOpen(Main.m_pUIOfflineKingBoard);
                // The window opens at once and the names are asked for afterwards. The second byte
                // asks for the list; KingRequests.ReadPledge sends OnePledge in its place, with a
                // name.
                KingRequests.Ask(KingCode.Election, KingCode.Board, body => body.U8(KingCode.ReadPledges).U8(KingCode.PledgeList));
                break;
            default: Show(ElectionPage); break;
        }
    }

    private static void OpenBallot()
    {
        ElectionWindows.ChooseCandidate(-1);
        if (Main.m_pUIKingVote25 is { } ballot)
            ballot.Open25();
        else
            OfflineOpen(Main.m_pUIOfflineKingList);
        // Asked on each opening and for either window, so the candidates come from a new answer of
        // the server.
        KingRequests.Ask(KingCode.Election, KingCode.Ballot, body => body.U8(KingCode.Candidates));
    }
}
