namespace Velquor.Core;

// A player accuses another with a short charge, and others vote on it.
public partial class CGameProcMain
{
    public const int OFFLINE_REPORT_CHARGE_MAX = 15;
    public const byte WIZ_REPORT25 = Packets.WIZ_REPORT;
    internal const uint ReportTakenText = 11513, ReportFailedText = 11516, VoteFailedText = 11527;

    /// <summary>Whether "/report" accuses a player. While it is off, the word opens the report to the staff.</summary>
    public static bool s_bOfflineReportCommand25;

    /// <summary>Who is accused, while the box asks for the charge.</summary>
    public string? m_szOfflineReportTarget;

    /// <summary>A numbered text, or the given one when the content has none.</summary>
    public static string OfflineReportText(uint id, string otherwise) => OfflineUI.TextOr(id, otherwise);

    public static void SendReport25(byte sub, Action<PacketWriter> body)
    {
        var request = ReportCode.Of(sub);
        body(request);
        Send(request);
    }

    public void MsgSend_Report25(string name, string charge) =>
        SendReport25(ReportCode.File, body => body.Text8(name).Text8(charge[..Math.Min(charge.Length, OFFLINE_REPORT_CHARGE_MAX)]));

    public void MsgSend_ReportVote25(string name, bool yes) => SendReport25(yes ? ReportCode.Agree : ReportCode.Disagree, body => body.Text8(name));

    public void MsgSend_ReportList25(int page) => SendReport25(ReportCode.List, body => body.U8((byte)Math.Max(1, page)));

    /// <summary>Asks for the charge against a player; without a name, against the target.</summary>
    public void OfflineReportCommand(string name)
    {
        if (name.Length == 0 && TargetedPlayer is { } target)
        {
            if (target.Nation() != s_pPlayer!.Nation())
            {
                TellOfReport(11502, "Users of other nations cannot use this function.");
                return;
            }
            name = target.IDString();
        }
        if (name.Length is 0 or > NameChange.LongestName)
        {
            TellOfReport(11503, "You must first enter your user ID or try after capturing your target.");
            return;
        }
        m_szOfflineReportTarget = name;
        MessageBoxPost(OfflineReportText(11529, "Enter the charge in 15 characters or less."), "", Q7UIDef.MB_YESNO, BEHAVIOR_OFFLINE_REPORT_CHARGE);
    }

    public void OfflineReportMsgBox(int behaviour, bool yes)
    {
        if (behaviour != BEHAVIOR_OFFLINE_REPORT_CHARGE)
            return;
        var name = m_szOfflineReportTarget;
        m_szOfflineReportTarget = null;
        if (!yes || string.IsNullOrEmpty(name))
            return;
        var charge = CUIMessageBox.s_szOfflineEditString.Trim();
        if (charge.Length == 0)
            TellOfReport(11515, "Enter the charge.");
        else if (charge.Length > OFFLINE_REPORT_CHARGE_MAX)
            TellOfReport(11514, "Must be less than 15 characters.");
        else
            COffline2622ReportList.FileReport(name, charge);
    }

    [GameMessage(Packets.WIZ_REPORT)]
    public void MsgRecv_Report25(Packet pkt)
    {
        // Both lists read the same answers.
        var start = pkt.rpos;
        COffline2622ReportList.Recv(pkt);
        pkt.rpos = start;
        switch (pkt.read_byte())
        {
            case ReportCode.File:
                TellReportResult(pkt, ReportFailedText);
                break;
            case ReportCode.Agree or ReportCode.Disagree:
                var isCounted = TellReportResult(pkt, VoteFailedText);
                m_pUISheriffList25?.TakeVote(isCounted);
                break;
            case ReportCode.List:
                var page = ReportPage.Read(pkt);
                m_pUISheriffList25?.Show(page);
                break;
            case ReportCode.OpenList:
                OpenReports("");
                break;
        }
    }

    /// <summary>Runs "/report", whose argument may have blanks; false for any other line.</summary>
    private bool RunReportLine(string line)
    {
        var words = line.Split(' ', 2, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (!s_bOfflineReportCommand25 || words.Length == 0 || !words[0].Equals("/report", StringComparison.OrdinalIgnoreCase))
            return false;
        OfflineReportCommand(words.ElementAtOrDefault(1) ?? "");
        return true;
    }

    /// <summary>Opens the accusation of a player, or without a name the list of them all.</summary>
    private void OpenReports(string name)
    {
        if (name.Length > 0)
        {
            m_pUIReport25?.Open25(name);
            return;
        }
        m_pUISheriffList25?.Open25();
        MsgSend_ReportList25(1);
    }

    private bool TellReportResult(Packet pkt, uint failure)
    {
        var isDone = pkt.read_byte() == ReportCode.Done;
        MsgOutput(OfflineUI.Text(isDone ? ReportTakenText : failure), isDone ? LineColor.Yellow : LineColor.Loss);
        return isDone;
    }

    private void TellOfReport(uint text, string otherwise) => MsgOutput(OfflineReportText(text, otherwise), LineColor.Yellow);

    [Reset(Lifetime.Client)]
    private static void ResetReportCommand() => s_bOfflineReportCommand25 = false;
}
