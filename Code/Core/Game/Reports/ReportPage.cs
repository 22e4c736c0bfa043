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

    public static string NoneChosen => Q7Lang.L("Choose a report first.", "Önce bir şikâyet seç.");

    /// <summary>The row to select in place of the selected one. When that one is gone from its page it is none: nobody chose what stands there now.</summary>
    public int PlaceOf(ReportRow? selected, int index, int page) =>
        selected != null && page == Number ? Rows.FindIndex(row => row.IsSame(selected)) : Math.Clamp(index, Math.Min(0, Rows.Count - 1), Math.Max(0, Rows.Count - 1));
}
