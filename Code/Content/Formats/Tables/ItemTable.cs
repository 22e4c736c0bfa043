namespace Velquor.Content.Formats;

/// <summary>The exported item table.</summary>
public static class ItemTable
{
    private const int MinCells = 37;

    /// <summary>Reads the rows of the export at <paramref name="path"/>.</summary>
    public static List<ItemEntry> LoadCsv(string path) => ZoneTable.LoadRows(path, MinCells, cells => new ItemEntry(cells));
}
