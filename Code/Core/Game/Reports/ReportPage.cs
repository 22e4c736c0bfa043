namespace Velquor.Core;

/// <summary>One page of the filed reports, its number from 1, and how many pages there are.</summary>
public sealed record ReportPage(List<ReportRow> Rows, int Number, int Count)
{
    /// <summary>Reads as many rows as the packet really has.</summary>
    public static ReportPage Read(Packet pkt)
    {
        List<ReportRow> rows = [];
        for (int left = pkt.read_byte(); left > 0 && pkt.rpos < pkt.size; left--)
            rows.Add(ReportRow.Read(pkt));
        return new(rows, Math.Max(1, (int)pkt.read_byte()), Math.Max(1, (int)pkt.read_byte()));
    }
}
