namespace Velquor.Core;

/// <summary>A filed report with its votes, and the first voters of each side. Its texts are in the in-game form.</summary>
public sealed record ReportRow(string Reported, string Reporter, string Crime, int Yes, string[] YesNames, int No, string[] NoNames, string Date)
{
    /// <summary>Whether it is the same case, whatever votes have come since.</summary>
    public bool IsSame(ReportRow? other) => other != null && (Reported, Reporter, Date) == (other.Reported, other.Reporter, other.Date);

    public static ReportRow Read(Packet pkt)
    {
        var reported = Text();
        var reporter = Text();
        var crime = Text();
        pkt.read_byte();
        return new(reported, reporter, crime, pkt.read_byte(), Voters(), pkt.read_byte(), Voters(), Text());

        string Text() => CGameProcMain.ReadWireText8(pkt);

        string[] Voters() => [Text(), Text(), Text()];
    }
}
