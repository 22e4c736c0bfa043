/*
 * Reads the terrain file from front to back: header, grid, patch records, grass, tile info, light
 * map count and water. No section is found by an offset, so each step must use up exactly its own
 * bytes or all later ones read the wrong data. The grid comes first because its size tells how
 * long the patch and grass sections are. Bad data ends the load with an exception, while
 * impossible heights are only replaced and reported.
 */
namespace Velquor.Core;

// The terrain file in its three generations.
public sealed partial class CQ7Terrain
{
    /// <summary>The length of the file's fixed text fields.</summary>
    public const int MAX_PATH = 260;

    private const string Owner = nameof(CQ7Terrain);
    /// <summary>
    /// Allows 4097 points a side, whose square of about 16.8 million still fits an int.
    /// </summary>
    private const uint MostTilesPerSide = 4096;
    /// <summary>
    /// The middle height and the radius of a patch, four bytes each; the long record has four more,
    /// which are skipped.
    /// </summary>
    private const int ShortPatchRecord = 8;
    private const int LongPatchRecord = 12;
    private const int LongestGrassName = 64;
    private const uint NewestWater = 2;

    /// <summary>No ground lies farther up or down, in metres.</summary>
    private const float FarthestHeight = 1_000_000;

    public override bool LoadSupportedVersions(FileReader reader) => ZoneFileVersions.TryEach(this, reader, Owner, Init, Release);

    /// <summary>Reads the file as the format version that is set, after <see cref="Init"/>. Throws for bad data.</summary>
    public override bool Load(FileReader reader)
    {
        var is2720 = ZoneFileVersions.ReadHeader(this, reader, Owner, out var headerVersion);
        m_szOffline2720Root = is2720 ? Q7Offline2720.ClientRootOf(reader.Path) : null;
        LoadGrid(reader);
        // The record size can only be worked out here, with the grid known and the reader at the
        // first record.
        LoadPatchRecords(reader, is2720 ? Offline2720PatchRecordSize(reader) : ShortPatchRecord);
        // One byte for each grid point, then a text field.
        reader.Skip(m_pMapData.Length + MAX_PATH, "grass");
        LoadTileInfo(reader);

        LoadStep?.Invoke("Loading Lightmap Data...", 0);
        reader.Read(out int lightMaps);
        if (lightMaps != 0)
            throw new Q7RuntimeError("CQ7Terrain: unexpected lightmap count; this is deprecated");
        LoadWater(reader, is2720, headerVersion);

        // The header version 1 of a damaged newer file reads as a grid of one point, which must not pass for the zone.
        if (m_iFileFormatVersion < ZoneFileVersions.WithHeader && m_ti_MapSize == 1 && reader.Remaining > 0)
            throw new Q7RuntimeError("CQ7Terrain: invalid map size");
        LoadStep?.Invoke("", 100);
        return true;
    }

    /// <summary>Files of the generation 2720 do not tell how long their patch records are: the right length leads to the name behind them.</summary>
    public int Offline2720PatchRecordSize(FileReader reader)
    {
        // Names with at least one character are tried first at both sizes, since a stray zero byte
        // at the wrong place would pass for an empty name.
        foreach (var shortestName in (ReadOnlySpan<int>)[1, 0])
        {
            foreach (var size in (ReadOnlySpan<int>)[LongPatchRecord, ShortPatchRecord])
            {
                // Where the name lies if the records have this size: behind all patches and one
                // grass byte for each point. With 100 patches the two guesses are 400 bytes apart.
                var start = reader.Position + (long)m_pat_MapSize * m_pat_MapSize * size + (long)m_ti_MapSize * m_ti_MapSize;
                // Without a zero byte the length is -1, which fails the test below.
                var length = reader.Peek(start, MAX_PATH).IndexOf((byte)0);
                if (length >= shortestName && length <= LongestGrassName && (length == 0 || Q7Offline2720.Printable(reader, start, length)))
                    return size;
            }
        }
        return LongPatchRecord;
    }

    private void LoadGrid(FileReader reader)
    {
        reader.Read(out int size);
        // The cast turns a size of 0 or less into a huge number, so this one test refuses those
        // too.
        if ((uint)(size - 1) > MostTilesPerSide)
            throw new Q7RuntimeError("CQ7Terrain: invalid map size");
        if ((size - 1) % 4 != 0)
            throw new Q7RuntimeError("CQ7Terrain: map size must be a multiple of 4");
        LoadStep?.Invoke("Allocating Terrain...", 0);
        SetGrid(size, reader.ReadArray<MAPDATA>(size * size, "grid points"));
        // Needs the grid from SetGrid to compare sizes and to write into, and comes before
        // MeasureHeights so that the range is that of the heights in use.
        ApplyBakeHeights25(reader.Path);
        MeasureHeights();
        LoadStep?.Invoke("", 100);
    }

    // A height that is no number would pass into the position of whoever walks there.
    private void MeasureHeights()
    {
        // The range starts inside out, so the first point never counts as lying within it. Heights
        // of 5, NaN and 7 end as 0 to 7.
        var lowest = FarthestHeight;
        var highest = -FarthestHeight;
        var impossible = 0;
        foreach (ref var point in m_pMapData.AsSpan())
        {
            if (point.fHeight >= lowest && point.fHeight <= highest)
                continue;
            // Written as a negation because every comparison with NaN is false; a plain "greater
            // than" would let NaN through.
            if (!(MathF.Abs(point.fHeight) <= FarthestHeight))
                (point.fHeight, impossible) = (0, impossible + 1);
            (lowest, highest) = (Math.Min(lowest, point.fHeight), Math.Max(highest, point.fHeight));
        }
        (_lowest, _highest) = (lowest, highest);
        if (impossible > 0)
            Log.warn("{} - {} impossible heights are taken as 0", m_szFileName, impossible);
    }

    private void LoadPatchRecords(FileReader reader, int recordSize)
    {
        const string status = "Loading Terrain Patch Data...";
        LoadStep?.Invoke(status, 0);
        // Checked for all patches at once, before the first is read.
        reader.Require(m_pat_MapSize * m_pat_MapSize, recordSize, "patches");
        for (var x = 0; x < m_pat_MapSize; x++)
        {
            for (var z = 0; z < m_pat_MapSize; z++)
            {
                reader.Read(out m_ppPatchMiddleY[x, z]);
                reader.Read(out m_ppPatchRadius[x, z]);
                reader.Skip(recordSize - ShortPatchRecord, "patch");
            }
            // Without patches the loop does not run, so this never divides by zero.
            ShowPercent(status, (x + 1) * 100 / m_pat_MapSize);
        }
    }

    private void LoadWater(FileReader reader, bool is2720, int headerVersion)
    {
        LoadStep?.Invoke("Loading River Data...", 0);
        var version = is2720 ? ReadWaterVersion(reader) : -1;
        // The cast refuses negative versions as well, leaving 0 to 2.
        if (is2720 && (uint)version > NewestWater)
            throw new Q7RuntimeError("CQ7Terrain: invalid 2720 river section version");
        (m_pRiver ??= new CQ7River()).Load(reader, version);
        if (is2720 && ReadWaterVersion(reader) != version)
            throw new Q7RuntimeError("CQ7Terrain: 2720 pond section version differs from the river section");
        // This only warns; the ponds are still asked to load.
        if (reader.Remaining < sizeof(int))
            Log.warn("{} - the file ends before its ponds", m_szFileName);
        (m_pPond ??= new CQ7Pond()).Load(reader, headerVersion, version);
    }

    private void ShowPercent(string text, int percent) => LoadStep?.Invoke($"{text} {percent} %", percent);

    /// <summary>
    /// In the 2720 generation a name marker stands before the version, for the river and again for
    /// the ponds.
    /// </summary>
    private static int ReadWaterVersion(FileReader reader)
    {
        Q7Offline2720.SkipNameMarker(reader);
        reader.Read(out int version);
        return version;
    }
}
