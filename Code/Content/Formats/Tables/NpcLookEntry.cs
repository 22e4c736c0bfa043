/*
 * Reads the character export into read-only entries: LoadCsv drops the header and rows that are
 * too short, and the private constructor takes the files and joint numbers from fixed cells.
 */
namespace Velquor.Content.Formats;

/// <summary>The files and joints of a non-player character.</summary>
public sealed class NpcLookEntry
{
    /// <summary>
    /// One more than the highest cell the constructor reads, 21; a further column must raise it.
    /// </summary>
    private const int MinCells = 22;
    private const int PartCount = 10;

    private NpcLookEntry(List<string> cells)
    {
        ID = ZoneTable.Number<uint>(cells[0]);
        Name = cells[1].Trim();
        JointFile = cells[2].Trim();
        AnimFile = cells[3].Trim();
        // Takes cells 4 to 13. Empty ones stay as empty strings, so an index in the array still
        // tells the column.
        PartFiles = [.. cells.Skip(4).Take(PartCount).Select(cell => cell.Trim())];
        JointRH = ZoneTable.Number<int>(cells[18]);
        JointLH = ZoneTable.Number<int>(cells[19]);
        JointLH2 = ZoneTable.Number<int>(cells[20]);
        JointCloak = ZoneTable.Number<int>(cells[21]);
    }

    public uint ID { get; }

    public string Name { get; }

    public string JointFile { get; }

    public string AnimFile { get; }

    public string[] PartFiles { get; }

    /// <summary>The joint of the right hand.</summary>
    public int JointRH { get; }

    public int JointLH { get; }

    public int JointLH2 { get; }

    public int JointCloak { get; }

    /// <summary>Reads the rows of the export at <paramref name="path"/>.</summary>
    public static List<NpcLookEntry> LoadCsv(string path) => ZoneTable.LoadRows(path, MinCells, cells => new NpcLookEntry(cells));
}
