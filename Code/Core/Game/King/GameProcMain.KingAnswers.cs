/*
 * Reads the server's answers about the king and shows them in the windows or as messages.
 * OfflineMsgRecv_King takes the operation and sub-code, and the Read and Take methods consume what
 * follows, so each must read its fields in message order. Election results go through KingMsg25,
 * which also keeps the text, or straight to MsgOutput, which leaves the kept text alone.
 * Candidates and board names are stored in lists that the window code later indexes by row.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// What the server answers about elections. Lists are read as long as the message has entries, whatever it says it has.
public partial class CGameProcMain
{
    private const uint SinceText = 11309, UnderWayText = 11310;
    private const uint NominatedText = 11367, WithdrawnText = 11368, VotedText = 11328, WrittenText = 11374;
    private const uint NotNowText = 11322, NoPledgeText = 11373, NoSuchPledgeText = 11376, FailedText = 11369, NoNominationText = 11384;

    /// <summary>The last thing that the player was told about the king.</summary>
    public string m_szKingLastMsg25 = "";

    public void OfflineMsgRecv_King(Packet pkt)
    {
        var (operation, subCode) = (pkt.read_byte(), pkt.read_byte());
        switch (operation)
        {
            case KingCode.Election: ReadElection(subCode, pkt); break;
            case KingCode.Impeachment: ReadImpeachment(subCode, pkt); break;
            case KingCode.Tax: ReadTax(subCode, pkt); break;
            case KingCode.Command: ReadRoyalCommand(subCode, pkt); break;
            case KingCode.Menu:
                // The second byte is the name's length here. The name has to be stored before the
                // menu is shown, since OfflineKingShowMenu puts it into the title.
                m_szOfflineKingName = pkt.readString(subCode);
                OfflineKingShowMenu(MainPage);
                OfflineOpen(m_pUIOfflineKingMain);
                break;
            case KingCode.Introduction when subCode == KingCode.AskIntroduction: OpenKingRegist25(introduces: true, ""); break;
            case KingCode.Introduction when subCode == KingCode.WriteIntroduction: KingMsg25(OfflineUI.Text(WrittenText), LineColor.Yellow); break;
        }
    }

    /// <summary>Tells the player something about the king, and keeps it.</summary>
    public void KingMsg25(string text, uint color)
    {
        m_szKingLastMsg25 = text;
        MsgOutput(text, color);
    }

    /// <summary>
    /// Yellow is for KingCode.Done alone; a code that nobody knows is shown as a loss.
    /// </summary>
    private static uint ColorOf(short result) => result == KingCode.Done ? LineColor.Yellow : LineColor.Loss;

    private void ReadElection(byte subCode, Packet pkt)
    {
        switch (subCode)
        {
            case KingCode.State:
                // Evaluated from left to right, which gives the order of the five bytes. The text
                // gets six arguments, the last two repeating c and d.
                var (kind, a, b, c, d) = (pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte());
                SetMenuText(m_pUIOfflineKingMain, "textsub_full", OfflineUI.Text(kind == 1 ? SinceText : UnderWayText, a, b, c, d, c, d));
                // The text was set in textsub_full, which the layout may have hidden; this copies
                // it into the visible lower half.
                KingLayout25();
                break;
            case KingCode.Nominate: TakeNominationResult(pkt.read_short()); break;
            // Matching this case consumes a byte even when the guard fails. ReadPledges below
            // therefore starts behind it, and swapping the cases would shift the fields.
            case KingCode.Board when pkt.read_byte() == KingCode.WritePledge:
                var written = pkt.read_short();
                KingMsg25(OfflineUI.Text(written switch { 1 => WrittenText, -2 => 11375, -3 => 11326, _ => NoPledgeText }), ColorOf(written));
                break;
            case KingCode.Board: ReadPledges(pkt); break;
            // The guard's read serves both Ballot cases: after it come either the candidates or
            // the result of a vote.
            case KingCode.Ballot when pkt.read_byte() == KingCode.Candidates: ReadCandidates(pkt); break;
            case KingCode.Ballot: TakeVoteResult(pkt.read_short()); break;
            case KingCode.Withdraw:
                var withdrawn = pkt.read_short();
                MsgOutput(OfflineUI.Text(withdrawn switch { 1 => WithdrawnText, -2 => NoNominationText, _ => FailedText }), ColorOf(withdrawn));
                break;
        }
    }

    private void TakeNominationResult(short result)
    {
        // The text depends on the code, for example -4 gives 11365; codes not listed give 11323.
        var text = result switch { 1 => NominatedText, -1 => 11364u, -2 => NoNominationText, -3 => 11321u, -4 => 11365u, -5 => 11366u, _ => 11323u };
        KingMsg25(OfflineUI.Text(text), ColorOf(result));
        // The window closes only on success, so that a refused name can be changed and sent again.
        if (result == KingCode.Done)
            OfflineClose(m_pUIOfflineKingNominate);
    }

    /// <summary>
    /// Reports a vote and shuts both forms of the ballot once it is counted. The candidate's name
    /// is not in the message, so m_szOfflineKingPending must still hold the one that was asked
    /// about.
    /// </summary>
    private void TakeVoteResult(short result)
    {
        KingMsg25(result switch
        {
            1 => OfflineUI.Text(VotedText, m_szOfflineKingPending),
            -5 => Q7Lang.L("You need Premium to vote.", "Oy vermek için Premium gerekir."),
            -4 => OfflineUI.Text(TooLowToVoteText),
            -3 => OfflineUI.Text(11372),
            -1 => OfflineUI.Text(NotNowText),
            _ => OfflineUI.Text(FailedText),
        }, ColorOf(result));
        if (result != KingCode.Done)
            return;
        OfflineClose(m_pUIOfflineKingList);
        m_pUIKingVote25?.SetVisible(false);
    }

    private void ReadPledges(Packet pkt)
    {
        var part = pkt.read_byte();
        // For a part above KingCode.OnePledge no result is read and 0 is used. Otherwise a short
        // comes first, then the names or one text with a two-byte length.
        var result = part > KingCode.OnePledge ? (short)0 : pkt.read_short();
        if (result != KingCode.Done)
            MsgOutput(OfflineUI.Text(result == -2 ? NoSuchPledgeText : NoPledgeText), LineColor.Loss);
        else if (part == KingCode.PledgeList)
            ListPledges(pkt);
        else
            ShowPledge(pkt.readString(pkt.read_ushort()));
    }

    private void ListPledges(Packet pkt)
    {
        // The names replace the old ones and give the rows their order, so TakeBoardButton can
        // find a name by the selected row.
        m_OfflineKingBoardNames.Clear();
        m_OfflineKingBoardNames.AddRange(ReadNames(pkt));
        FillKingBoard(m_OfflineKingBoardNames);
    }

    private void ShowPledge(string pledge)
    {
        m_szKingLastMsg25 = pledge;
        // The first row is the candidate's name, then one row for each line: "a\nb" gives three
        // rows in all. An empty pledge gives the name and one empty row.
        FillKingBoard([m_szKingBoardReading25 ?? "", .. pledge.Split('\n')]);
        // With the vote window open, the pledge is also shown in a message box.
        if (m_pUIKingVote25 is { m_bVisible: true })
            MessageBoxPost($"{m_szKingBoardReading25}\n{pledge}", "", MB_OK);
        // Emptied so that a row of the pledge's text is not taken for a candidate in
        // TakeBoardButton.
        m_OfflineKingBoardNames.Clear();
    }

    private void FillKingBoard(IEnumerable<string> rows)
    {
        // Without the window or its list nothing is drawn, but the callers still update their
        // names.
        if (OfflineUI.Child<CQ7UIList>(m_pUIOfflineKingBoard, "list_board") is not { } list)
            return;
        list.ResetContent();
        foreach (var row in rows)
            list.AddString(row);
    }

    private void ReadCandidates(Packet pkt)
    {
        // On a refusal the stored candidates stay as they were and only the list window is closed.
        if (pkt.read_short() != KingCode.Done)
        {
            MsgOutput(OfflineUI.Text(NotNowText), LineColor.Loss);
            OfflineClose(m_pUIOfflineKingList);
            return;
        }
        // Cleared only after success, and before reading, so that old and new candidates do not
        // mix.
        ForgetCandidates();
        for (int left = pkt.read_byte(); left > 0 && pkt.rpos < pkt.size; left--)
        {
            // Skips a byte that is not used; without the read, the next length would be wrong.
            pkt.read_byte();
            // Name and clan are added in pairs, which keeps an index valid for both lists.
            m_OfflineKingNominees.Add(pkt.readString(pkt.read_byte()));
            m_OfflineKingNomineeClans25.Add(pkt.readString(pkt.read_byte()));
        }
        // Covers unused rows as well as surplus candidates: with 3 names, places 3 to 9 get null;
        // with 12, places 10 and 11 reach the vote window but not the list, which has 10 rows.
        for (var i = 0; i < Math.Max(CandidateRows, m_OfflineKingNominees.Count); i++)
        {
            var name = m_OfflineKingNominees.ElementAtOrDefault(i);
            m_pUIKingVote25?.SetSlate(i, name);
            if (i >= CandidateRows)
                continue;
            SetMenuText(m_pUIOfflineKingList, $"strid0{i}", name);
            SetMenuText(m_pUIOfflineKingList, $"strclan0{i}", m_OfflineKingNomineeClans25.ElementAtOrDefault(i));
        }
    }

    /// <summary>
    /// The count byte is an upper limit. Reading also ends when the position reaches the packet's
    /// size, so a count of 4 with data for one name gives one name.
    /// </summary>
    private static List<string> ReadNames(Packet pkt)
    {
        List<string> names = [];
        for (int left = pkt.read_byte(); left > 0 && pkt.rpos < pkt.size; left--)
            names.Add(pkt.readString(pkt.read_byte()));
        return names;
    }
}
