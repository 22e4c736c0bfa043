/*
 * Takes the server's messages about the king and turns them into texts, window contents and stored
 * values. Take reads an operation and a sub-code, then hands the rest of the packet to
 * ReadElection or to the class for impeachment, tax or royal commands. Each read moves the
 * packet's cursor on, so fields have to be read once and in message order. What is learnt is kept
 * in CGameProcMain, where the candidate lists, the board's names and the last message are shared
 * with the windows.
 */
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>What the server answers about elections. Lists are read as long as the message has entries, whatever it says it has.</summary>
internal static class Elections
{
    private const int BoardMargins = 28; // with the scroll bar
    private const uint SinceText = 11309, UnderWayText = 11310;
    private const uint NominatedText = 11367, WithdrawnText = 11368, VotedText = 11328, WrittenText = 11374;
    private const uint NotNowText = 11322, NoPledgeText = 11373, NoSuchPledgeText = 11376, FailedText = 11369, NoNominationText = 11384;

    /// <summary>
    /// s_pProcMain has to be set before a message is taken; the "!" checks nothing at run time.
    /// </summary>
    private static CGameProcMain Main => s_pProcMain!;

    [GameMessage(Packets.WIZ_KING)]
    public static void Take(Packet pkt)
    {
        // Tuple elements are evaluated from left to right, so the first byte is the operation and
        // the second the sub-code.
        var (operation, subCode) = (pkt.read_byte(), pkt.read_byte());
        switch (operation)
        {
            case KingCode.Election: ReadElection(subCode, pkt); break;
            case KingCode.Impeachment: Impeachment.Take(subCode, pkt); break;
            case KingCode.Tax: NationTax.Take(subCode, pkt); break;
            case KingCode.Command: RoyalCommands.Take(subCode, pkt); break;
            case KingCode.Menu:
                // For this operation the second byte is the length of the king's name, not a
                // sub-code.
                Main.m_szOfflineKingName = pkt.readString(subCode);
                KingMenu.Show(KingMenu.MainPage);
                OfflineOpen(Main.m_pUIOfflineKingMain);
                break;
            case KingCode.Introduction when subCode == KingCode.AskIntroduction: ElectionWindows.OpenWriting(introduces: true, ""); break;
            case KingCode.Introduction when subCode == KingCode.WriteIntroduction: Tell(OfflineUI.Text(WrittenText), LineColor.Yellow); break;
        }
    }

    /// <summary>Tells the player something about the king, and keeps it.</summary>
    public static void Tell(string text, uint color)
    {
        Main.m_szKingLastMsg25 = text;
        Main.MsgOutput(text, color);
    }

    /// <summary>There is nobody to vote for any more.</summary>
    public static void EndBallot()
    {
        CloseBallot();
        Main.ForgetCandidates();
    }

    /// <summary>
    /// Results other than KingCode.Done, unknown ones too, get the colour of a loss.
    /// </summary>
    public static uint ColorOf(short result) => result == KingCode.Done ? LineColor.Yellow : LineColor.Loss;

    /// <summary>
    /// Reads a count byte, then names that each have a length byte before them. With a count of 5
    /// but data for 2, the loop ends after two names, as the position is checked before each entry.
    /// </summary>
    public static List<string> ReadNames(Packet pkt)
    {
        List<string> names = [];
        for (int left = pkt.read_byte(); left > 0 && pkt.rpos < pkt.size; left--)
            names.Add(pkt.readString(pkt.read_byte()));
        return names;
    }

    private static void ReadElection(byte subCode, Packet pkt)
    {
        switch (subCode)
        {
            case KingCode.State:
                // The kind picks the text and the next four bytes fill it. The last two are passed
                // twice: 3, 15, 20, 30 becomes 3, 15, 20, 30, 20, 30.
                var kind = pkt.read_byte();
                var a = pkt.read_byte();
                var b = pkt.read_byte();
                var c = pkt.read_byte();
                var d = pkt.read_byte();
                var state = OfflineUI.Text(kind == 1 ? SinceText : UnderWayText, a, b, c, d, c, d);
                SetMenuText(Main.m_pUIOfflineKingMain, "textsub_full", state);
                // Phones ask from a panel that has no room for it.
                if (Main.m_pUIOfflineKingMain is not { m_bVisible: true })
                    Main.MsgOutput(state, LineColor.Yellow);
                KingMenu.LayOut();
                break;
            case KingCode.Nominate: TakeNominationResult(pkt.read_short()); break;
            // The guard itself reads a byte. If it is not WritePledge, the cursor already stands
            // behind it when the plain Board case runs, so the two cases must keep this order.
            // Ballot works the same way.
            case KingCode.Board when pkt.read_byte() == KingCode.WritePledge:
                var written = pkt.read_short();
                // After a refusal the written text stays in m_szOwnPledge25.
                if (written == KingCode.Done)
                    Main.m_szOwnPledge25 = "";
                Tell(OfflineUI.Text(written switch { 1 => WrittenText, -2 => 11375, -3 => 11326, _ => NoPledgeText }), ColorOf(written));
                break;
            case KingCode.Board: ReadPledges(pkt); break;
            case KingCode.Ballot when pkt.read_byte() == KingCode.Candidates: ReadCandidates(pkt); break;
            case KingCode.Ballot: TakeVoteResult(pkt.read_short()); break;
            case KingCode.Withdraw:
                var withdrawn = pkt.read_short();
                // Goes straight to the message output, so m_szKingLastMsg25 keeps its earlier
                // text.
                Main.MsgOutput(OfflineUI.Text(withdrawn switch { 1 => WithdrawnText, -2 => NoNominationText, _ => FailedText }), ColorOf(withdrawn));
                break;
        }
    }

    private static void TakeNominationResult(short result)
    {
        // Codes without a text of their own end at 11323.
        var text = result switch { 1 => NominatedText, -1 => 11364u, -2 => NoNominationText, -3 => 11321u, -4 => 11365u, -5 => 11366u, _ => 11323u };
        Tell(OfflineUI.Text(text), ColorOf(result));
        // A refusal leaves the window open for another name.
        if (result == KingCode.Done)
            OfflineClose(Main.m_pUIOfflineKingNominate);
    }

    /// <summary>
    /// The message brings just a code. The name in the success text is the one stored when the
    /// player was asked.
    /// </summary>
    private static void TakeVoteResult(short result)
    {
        Tell(result switch
        {
            1 => OfflineUI.Text(VotedText, Main.m_szOfflineKingPending),
            -5 => Q7Lang.L("You need Premium to vote.", "Oy vermek için Premium gerekir."),
            -4 => OfflineUI.Text(Impeachment.TooLowToVoteText),
            -3 => OfflineUI.Text(11372),
            -1 => OfflineUI.Text(NotNowText),
            _ => OfflineUI.Text(FailedText),
        }, ColorOf(result));
        // Only the windows are closed here; the candidate lists stay, unlike in EndBallot.
        if (result == KingCode.Done)
            CloseBallot();
    }

    private static void CloseBallot()
    {
        OfflineClose(Main.m_pUIOfflineKingList);
        Main.m_pUIKingVote25?.SetVisible(false);
    }

    private static void ReadPledges(Packet pkt)
    {
        var part = pkt.read_byte();
        // A part above KingCode.OnePledge gets the result 0 without a read. For the others the
        // result comes before the list or the text, whose length takes two bytes.
        var result = part > KingCode.OnePledge ? (short)0 : pkt.read_short();
        if (result != KingCode.Done)
            Main.MsgOutput(OfflineUI.Text(result == -2 ? NoSuchPledgeText : NoPledgeText), LineColor.Loss);
        else if (part == KingCode.PledgeList)
            ListPledges(pkt);
        else
            ShowPledge(pkt.readString(pkt.read_ushort()));
    }

    private static void ListPledges(Packet pkt)
    {
        // Names and rows are filled in the same order, because the selected row serves as an index
        // into the names.
        Main.m_OfflineKingBoardNames.Clear();
        Main.m_OfflineKingBoardNames.AddRange(ReadNames(pkt));
        FillBoard(Main.m_OfflineKingBoardNames);
    }

    private static void ShowPledge(string pledge)
    {
        Main.m_szKingLastMsg25 = pledge;
        // A missing name still makes an empty row, which the next step needs.
        FillBoard([Main.m_szKingBoardReading25 ?? ""]);
        // The row just added for the name is the object that breaks the pledge into lines, so
        // FillBoard has to run first. A list 328 wide leaves 300 for each line.
        if (OfflineUI.Child<CQ7UIList>(Main.m_pUIOfflineKingBoard, "list_board") is { m_ListString: [var name, ..] } board)
            name.BreakBetweenWords(pledge, board.GetWidth() - BoardMargins).ForEach(line => board.AddString(line));
        if (Main.m_pUIKingVote25 is { m_bVisible: true })
            MessageBoxPost($"{Main.m_szKingBoardReading25}\n{pledge}", "", MB_OK);
        // The rows are now text and not candidates; with no names left, choosing one cannot ask
        // for a pledge.
        Main.m_OfflineKingBoardNames.Clear();
    }

    private static void FillBoard(IEnumerable<string> rows)
    {
        if (OfflineUI.Child<CQ7UIList>(Main.m_pUIOfflineKingBoard, "list_board") is not { } list)
            return;
        list.ResetContent();
        foreach (var row in rows)
            list.AddString(row);
    }

    private static void ReadCandidates(Packet pkt)
    {
        // A refusal closes the ballot and drops the candidates of an earlier answer.
        if (pkt.read_short() != KingCode.Done)
        {
            Main.MsgOutput(OfflineUI.Text(NotNowText), LineColor.Loss);
            EndBallot();
            return;
        }
        Main.ForgetCandidates();
        for (int left = pkt.read_byte(); left > 0 && pkt.rpos < pkt.size; left--)
        {
            // This byte is not used, but has to be read or the name's length would be taken from
            // the wrong place.
            pkt.read_byte();
            Main.m_OfflineKingNominees.Add(pkt.readString(pkt.read_byte()));
            Main.m_OfflineKingNomineeClans25.Add(pkt.readString(pkt.read_byte()));
        }
        // Runs to the larger of both numbers. With 10 rows and 3 candidates, rows 3 to 9 get null
        // in place of old names; with 12 candidates, places 10 and 11 go to the vote window alone.
        for (var i = 0; i < Math.Max(ElectionWindows.CandidateRows, Main.m_OfflineKingNominees.Count); i++)
        {
            var name = Main.m_OfflineKingNominees.ElementAtOrDefault(i);
            Main.m_pUIKingVote25?.SetSlate(i, name);
            if (i >= ElectionWindows.CandidateRows)
                continue;
            SetMenuText(Main.m_pUIOfflineKingList, $"strid0{i}", name);
            SetMenuText(Main.m_pUIOfflineKingList, $"strclan0{i}", Main.m_OfflineKingNomineeClans25.ElementAtOrDefault(i));
        }
    }
}
