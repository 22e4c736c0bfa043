/*
 * Turns one row of the zone export into a read-only zone, whatever the width of the export it
 * comes from. ZoneTable picks the rows and supplies Clean and Number, which give null for a
 * missing file and 0 for a bad number. The constructor first settles where the columns behind the
 * sky start, then reads the rest relative to that. Files that a narrow row lacks stay null.
 */
using System.Globalization;

namespace Velquor.Content.Formats;

/// <summary>A zone with its files. Names of files are null when there is none.</summary>
public sealed class ZoneEntry
{
    internal ZoneEntry(List<string> cells)
    {
        // Newer exports have a further sky and two more files at the end.
        var k = cells.Count >= 26 ? 10 : 9;
        ID = ZoneTable.Number<uint>(cells[0]);
        Terrain = ZoneTable.Clean(cells[1]);
        // Only trimmed, not cleaned: a zone named "Later" keeps its name, while a file cell with
        // that word becomes null.
        Name = cells[2].Trim();
        ColorMap = ZoneTable.Clean(cells[3]);
        LightMap = ZoneTable.Clean(cells[4]);
        Objects = ZoneTable.Clean(cells[5]);
        ObjectsExt = ZoneTable.Clean(cells[6]);
        MiniMap = ZoneTable.Clean(cells[7]);
        Sky = ZoneTable.Clean(cells[8]);
        // This extra cell is what moves the later columns from 9 to 10; the test must match the
        // one that sets k.
        if (cells.Count >= 26)
            SkyHdr = ZoneTable.Clean(cells[9]);
        IndicateEnemyPlayer = ZoneTable.Number<int>(cells[k]);
        FixedSunDirection = ZoneTable.Number<int>(cells[k + 1]);
        Lights = ZoneTable.Clean(cells[k + 2]);
        Events = ZoneTable.Clean(cells[k + 3]);
        Unknown14 = ZoneTable.Number<int>(cells[k + 4]);
        Ens = ZoneTable.Clean(cells[k + 5]);
        // Parsed here because ZoneTable.Number takes whole-number types only; the fallback is
        // likewise 0.
        Unknown16 = float.TryParse(cells[k + 6], NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;
        Flag = ZoneTable.Clean(cells[k + 7]);
        U18 = ZoneTable.Number<uint>(cells[k + 8]);
        U19 = ZoneTable.Number<uint>(cells[k + 9]);
        U20 = ZoneTable.Number<uint>(cells[k + 10]);
        U21 = ZoneTable.Number<uint>(cells[k + 11]);
        ObjectsSub = ZoneTable.Clean(cells[k + 12]);
        Unknown23 = ZoneTable.Number<int>(cells[k + 13]);
        // The last shifted cell: 23 in a narrow row, which is why ZoneTable asks for 24 cells, and
        // 24 in a wide one.
        EventSub = ZoneTable.Clean(cells[k + 14]);
        // A row of 26 cells has the second sky but not both closing files, so Mob and NaviMesh
        // stay null and its cell 25 is ignored.
        if (cells.Count < 27)
            return;
        Mob = ZoneTable.Clean(cells[25]);
        NaviMesh = ZoneTable.Clean(cells[26]);
    }

    public uint ID { get; }

    public string? Terrain { get; }

    public string Name { get; }

    public string? ColorMap { get; }

    public string? LightMap { get; }

    public string? Objects { get; }

    public string? ObjectsExt { get; }

    public string? MiniMap { get; }

    public string? Sky { get; }

    public string? SkyHdr { get; }

    public int IndicateEnemyPlayer { get; }

    public int FixedSunDirection { get; }

    public string? Lights { get; }

    public string? Events { get; }

    public int Unknown14 { get; }

    public string? Ens { get; }

    public float Unknown16 { get; }

    public string? Flag { get; }

    public uint U18 { get; }

    public uint U19 { get; }

    public uint U20 { get; }

    public uint U21 { get; }

    public string? ObjectsSub { get; }

    public int Unknown23 { get; }

    public string? EventSub { get; }

    public string? Mob { get; }

    public string? NaviMesh { get; }

    /// <summary>The terrain file without folders and extension, in lower case; null without one.</summary>
    public string? TerrainKey => string.IsNullOrEmpty(Terrain) ? null : LegacyPath.Key(Terrain);
}
