namespace Velquor.Content.Formats;

/// <summary>The light maps of a zone, each for one cell.</summary>
public sealed class TltFile
{
    private const int CellsPerPatch = GtdFile.PatchTileSize;

    /// <summary>The light map of a cell, which is named by its patch and its place there.</summary>
    public readonly record struct Entry(int PatchX, int PatchZ, int TileX, int TileZ, Q7TextureFile Texture)
    {
        public int CellX => TileX + CellsPerPatch * PatchX;

        public int CellZ => TileZ + CellsPerPatch * PatchZ;
    }

    public int Version { get; set; }

    /// <summary>Patches a side.</summary>
    public int PatchCount { get; set; }

    /// <summary>Where the light maps of patch (x, z) stand, at x + <see cref="PatchCount"/> * z; 0 for none.</summary>
    public int[] Offsets { get; private set; } = [];

    public List<Entry> Lightmaps { get; } = [];

    /// <summary>Reads a whole light-map file of a zone with so many grid points a side.</summary>
    public static TltFile Load(string path, int mapSize) => Load(ZUReader.Open(path), mapSize);

    /// <inheritdoc cref="Load(string, int)"/>
    public static TltFile Load(ZUReader file, int mapSize)
    {
        var maps = new TltFile { PatchCount = (mapSize - 1) / CellsPerPatch, Version = file.ReadInt32() };
        maps.Offsets = file.ReadInt32s(maps.PatchCount * maps.PatchCount);
        for (var x = 0; x < maps.PatchCount; x++)
        {
            for (var z = 0; z < maps.PatchCount; z++)
            {
                var offset = maps.Offsets[x + maps.PatchCount * z];
                if (offset == 0)
                    continue;
                if (offset != file.Position)
                    throw file.Refusal($"lightmap patch ({x},{z}) offset {offset} != position {file.Position}");
                maps.ReadPatch(file, x, z);
            }
        }
        file.ExpectEof();
        return maps;
    }

    /// <summary>The light maps by <c>CellZ + cellsPerSide * CellX</c>.</summary>
    public Dictionary<int, Entry> ByCell(out int cellsPerSide)
    {
        var side = cellsPerSide = PatchCount * CellsPerPatch;
        var cells = new Dictionary<int, Entry>(Lightmaps.Count);
        foreach (var entry in Lightmaps)
            cells[entry.CellZ + side * entry.CellX] = entry;
        return cells;
    }

    /// <summary>The light maps as a file; sets <see cref="Offsets"/>.</summary>
    public byte[] ToArray()
    {
        ZUWriter.Require(Lightmaps.TrueForAll(entry => entry.TileX is >= 0 and < CellsPerPatch && entry.TileZ is >= 0 and < CellsPerPatch),
            $"a light map outside its patch");
        Offsets = new int[PatchCount * PatchCount];
        var head = 4 + 4 * Offsets.Length;
        var body = new ZUWriter();
        foreach (var patch in Lightmaps.GroupBy(entry => (entry.PatchX, entry.PatchZ)).OrderBy(patch => patch.Key))
        {
            var (x, z) = patch.Key;
            ZUWriter.Require(x >= 0 && x < PatchCount && z >= 0 && z < PatchCount, $"light maps of patch ({x},{z})");
            Offsets[x + PatchCount * z] = head + body.Length;
            body.WriteInt32(patch.Count());
            foreach (var entry in patch)
            {
                body.WriteInt32(entry.TileX);
                body.WriteInt32(entry.TileZ);
                entry.Texture.Write(body);
            }
        }
        return ZUWriter.ToArray(writer =>
        {
            writer.WriteInt32(Version);
            writer.WriteArray<int>(Offsets);
            writer.WriteArray<byte>(body.ToArray());
        });
    }

    private void ReadPatch(ZUReader file, int x, int z)
    {
        var count = file.ReadInt32();
        if (count is < 1 or > CellsPerPatch * CellsPerPatch)
            throw file.Refusal($"implausible lightmap count {count}");
        for (; count > 0; count--)
        {
            var (tileX, tileZ) = (file.ReadInt32(), file.ReadInt32());
            if ((uint)tileX >= CellsPerPatch || (uint)tileZ >= CellsPerPatch)
                throw file.Refusal($"lightmap tile out of range ({tileX},{tileZ})");
            Lightmaps.Add(new Entry(x, z, tileX, tileZ, Q7TextureFile.Read(file)));
        }
    }
}
