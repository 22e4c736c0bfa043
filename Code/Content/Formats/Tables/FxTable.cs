namespace Velquor.Content.Formats;

/// <summary>An effect by its number.</summary>
public sealed record FxTableEntry(uint ID, string Name, string File, int SoundID, byte Unknown);

/// <summary>The exported effect table.</summary>
public static class FxTable
{
    private const int MinCells = 5;

    /// <summary>Reads the rows of the export at <paramref name="path"/> that name a file.</summary>
    public static List<FxTableEntry> LoadCsv(string path)
    {
        var entries = ZoneTable.LoadRows(path, MinCells, cells => new FxTableEntry(
            ZoneTable.Number<uint>(cells[0]), cells[1].Trim(), cells[2].Trim(), ZoneTable.Number<int>(cells[3]), ZoneTable.Number<byte>(cells[4])));
        entries.RemoveAll(entry => entry.File.Length == 0);
        return entries;
    }
}
