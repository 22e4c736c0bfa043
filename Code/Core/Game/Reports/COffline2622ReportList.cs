/*
 * Shows the filed reports by page and sends votes on the selected one. Open2622 empties the window
 * and asks for page 1; the answer comes through Recv to ReadList, which replaces the rows and
 * redraws through ShowSelected. A vote goes out through Vote, and TakeResult either asks for the
 * same page again, to show the new count, or tells why it failed. The selection is an index into
 * the current rows, so it has to be worked out anew whenever they are replaced.
 */
using static System.FormattableString;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The filed reports, page by page, with the votes on the selected one: "/reportlist".</summary>
public sealed class COffline2622ReportList : COffline2622Window
{
    public const byte WIZ_REPORT = Packets.WIZ_REPORT;
    public const byte SUB_REPORT = ReportCode.File, SUB_AGREE = ReportCode.Agree, SUB_DISAGREE = ReportCode.Disagree, SUB_LIST = ReportCode.List;
    private const string NameLine = "text_user";
    private const int MoveBar = 30;
    private const uint SubjectText = 11518, ReporterText = 11519, DateText = 11521, OwnReportText = 11542;

    public static COffline2622ReportList? s_pInstance;

    public List<ReportRow> m_Entries = [];

    /// <summary>The selected one of the entries, -1 for none.</summary>
    public int m_iSel = -1;

    /// <summary>
    /// Pages count from 1.
    /// </summary>
    public int m_iPage = 1, m_iPages = 1;

    // The report that was voted on, until the list comes with the vote. A second one would be refused.
    private ReportRow? _votedOn;

    /// <summary>
    /// Null for -1 and for an index past the end, so callers need no range check.
    /// </summary>
    private ReportRow? Selected => m_Entries.ElementAtOrDefault(m_iSel);

    /// <summary>
    /// Needs no window: it only sends the name and then the charge.
    /// </summary>
    public static void FileReport(string? name, string? charge) => CGameProcMain.SendReport25(SUB_REPORT, body => body.Text8(name).Text8(charge));

    /// <summary>Opens the list and asks for its first page.</summary>
    public static void Open2622()
    {
        if (Made(s_pInstance, @"ui\co_check.uif", MoveBar) is not { } list)
            return;
        // Only a window just made gets its labels moved. The test must come before s_pInstance is
        // assigned below, or it would never be true.
        if (list != s_pInstance)
            list.FitDateLine();
        (s_pInstance, list.m_iPage) = (list, 1);
        list.Open();
        // Empties the rows at once, so those of an earlier opening don't show until the answer
        // comes.
        list.Clear();
        AskFor(1);
    }

    /// <summary>Takes an answer, from its sub-code on.</summary>
    public static void Recv(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            // The condition holds for all three codes: the result of a vote is ignored while the
            // window is hidden. A list is read even then.
            case ReportCode.Withdraw or SUB_AGREE or SUB_DISAGREE when s_pInstance is { m_bVisible: true } list:
                list.TakeResult(pkt.read_byte());
                break;
            case SUB_LIST:
                s_pInstance?.ReadList(pkt);
                break;
        }
    }

    /// <summary>A numbered text, or the given one, with the argument in place of each "%s".</summary>
    public static string Fmt(uint id, string otherwise, string? argument = null) =>
        CGameProcMain.OfflineReportText((ushort)id, otherwise).Replace("%s", argument, StringComparison.Ordinal);

    public void ReadList(Packet pkt)
    {
        var read = ReportPage.Read(pkt);
        // Must run before the next line, because Selected, m_iSel and m_iPage still have to
        // describe the old page here.
        m_iSel = read.PlaceOf(Selected, m_iSel, m_iPage);
        (m_Entries, m_iPage, m_iPages) = read;
        TakeNewMeaning();
        ShowSelected();
    }

    public void Clear()
    {
        m_Entries.Clear();
        m_iSel = -1;
        ShowSelected();
    }

    /// <summary>
    /// Without a selected report the details and counts go blank, but the voter lines keep their
    /// numbers, as in "1. ".
    /// </summary>
    public void ShowSelected()
    {
        var report = Selected;
        // The line break puts the date on a second line, for which FitDateLine makes room.
        Text("text_date", report == null ? "" : Fmt(DateText, "Date of report: %s", "\n" + report.Date));
        Text("text_reporting", report == null ? "" : Fmt(ReporterText, "Player filing report: %s", report.Reporter));
        Text("text_target", report == null ? "" : Fmt(SubjectText, "Report subject: %s", report.Reported));
        Text("text_contents", report?.Crime);
        Text("text_waring", "");
        // The reporter's label stays hidden; FitDateLine gives the subject its left and right
        // edges.
        ShowAll(false, "text_reporting", "text_waring");
        var (yes, no) = report == null ? ("", "") : (Invariant($" {report.Yes}"), Invariant($" {report.No}"));
        Text("text_yesno", $"{Q7Lang.Ui("- Yes")}{yes}{Q7Lang.Ui("     /       NO")}{no}");
        for (var i = 0; i < ReportCode.NamedVoters; i++)
        {
            Text($"text_agree{i}", $"{i + 1}. {report?.YesNames[i]}");
            Text($"text_opposite{i}", $"{i + 1}. {report?.NoNames[i]}");
        }
        ShowPage(this, m_Entries, m_iSel, m_iPage, m_iPages);
    }

    /// <summary>Gives the date two lines, and puts the subject below them.</summary>
    public void FitDateLine()
    {
        const int UsualBlock = 44, SubjectHeight = 14, Slack = 2;
        if (Str("text_date") is not { } date || Str("text_target") is not { } subject || Str("text_reporting") is not { } reporter)
            return;
        // Two lines of the measured height, or 44 when measuring fails. With a height of 16 and a
        // date label from 100 to 114, the block is 32 and below is 132: the date then ends at 134,
        // and the subject runs from 132 to 146.
        var block = date.GetTextExtent("Ag", 2, out var size) && size.cy > 0 ? 2 * size.cy : UsualBlock;
        var below = Math.Max(date.m_rcRegion.bottom, date.m_rcRegion.top + block); // phones write larger than the game measures
        date.SetStyle(UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNTOP);
        date.SetRegion(date.m_rcRegion with { bottom = below + Slack });
        subject.SetStyle(UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNVCENTER);
        subject.SetRegion(reporter.m_rcRegion with { top = below, bottom = below + SubjectHeight });
    }

    /// <summary>
    /// The number after "text_user" is the row, so "text_user3" selects index 3. A click on a line
    /// without a report leaves the selection alone but still counts as handled.
    /// </summary>
    public override bool OnStringClick(CQ7UIString text)
    {
        if (!text.m_szID.StartsWith(NameLine, StringComparison.Ordinal))
            return false;
        if (uint.TryParse(text.m_szID.AsSpan(NameLine.Length), out var line) && line < m_Entries.Count)
        {
            m_iSel = (int)line;
            ShowSelected();
        }
        return true;
    }

    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_prev", "btn_next");

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            case "btn_doing2": Vote(SUB_AGREE); break;
            case "btn_doing0": Vote(SUB_DISAGREE); break;
            case "btn_prev" when m_iPage > 1: AskFor(m_iPage - 1); break;
            case "btn_next" when m_iPage < m_iPages: AskFor(m_iPage + 1); break;
            // Reached when the guards above fail, on the first or last page; the click is used up
            // without a request.
            case "btn_prev" or "btn_next": break;
            case "btn_doing1": Close(); break;
            default: return base.OnButton(id, sender);
        }
        return true;
    }

    /// <summary>Writes the names of a page and its number into either list of reports.</summary>
    internal static void ShowPage(CQ7UIBase window, List<ReportRow> rows, int selected, int page, int pages)
    {
        const uint Cream = 0xFFF8F7CF;
        for (var i = 0; i < ReportCode.PageSize; i++)
        {
            var line = Str(window, NameLine + i);
            line?.SetString(rows.ElementAtOrDefault(i)?.Reported);
            line?.SetColor(i == selected ? LineColor.Yellow : Cream);
        }
        Text(window, "text_cur_page", Invariant($"{page} /"));
        Text(window, "text_total_page", Invariant($"{pages}"));
    }

    private static void AskFor(int page) => CGameProcMain.SendReport25(SUB_LIST, body => body.U8((byte)page));

    /// <summary>
    /// The vote names the reported player, not a number of the report.
    /// </summary>
    private void Vote(byte side)
    {
        if (Selected is not { } report)
        {
            SystemMsg(ReportPage.NoneChosen);
            return;
        }
        // Compares the object, not the name, so another report against the same player can still
        // be voted on.
        if (ReferenceEquals(report, _votedOn))
            return;
        _votedOn = report;
        CGameProcMain.SendReport25(side, body => body.Text8(report.Reported));
    }

    private void TakeResult(byte result)
    {
        if (result == ReportCode.Done)
        {
            // _votedOn stays set here, so a second click before the new list arrives sends
            // nothing.
            AskFor(m_iPage);
            return;
        }
        // A refused vote frees the report for another try.
        _votedOn = null;
        var why = Selected is { } report && IsOwnName(report.Reporter)
            ? Fmt(OwnReportText, "You can't cancel your own report")
            : Fmt(CGameProcMain.VoteFailedText, "Voting failed.");
        CGameProcedure.MessageBoxPost(why, "", MB_OK);
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => WindowSetUp.Drop(ref s_pInstance);
}
