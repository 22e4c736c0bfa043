/*
 * Reads a terrain file into heights, patches, grass, tiles and water. Read first guesses the size
 * of a patch record, then lets ReadCore go through the sections in file order, and repeats that
 * with the other size if the first attempt fails or leaves bytes unread. All steps share the
 * reader's position and its mask, which the zone header may switch on, so each new attempt must
 * start by restoring both. Load also insists that the file ends where the terrain does.
 */
namespace Velquor.Content.Formats;

public sealed partial class GtdFile
{
    private const int MaxTiles = 20_000;
    private const int MaxTileSources = 4000;
    private const int MaxWaters = 1000;

    /// <summary>
    /// Eight bytes as they lie in the file, so the order and types of the fields must stay.
    /// ReadArray copies them, and Attr is therefore never unmasked.
    /// </summary>
    private readonly record struct GridPoint(float Height, uint Attr);

    /// <summary>Reads a whole terrain file, whichever of its forms it has.</summary>
    public static GtdFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static GtdFile Load(ZUReader file)
    {
        var ground = Read(file);
        file.ExpectEof();
        return ground;
    }

    /// <summary>Reads the terrain up to the end. Nothing tells the size of its patch records: when one does not work out, the other is tried.</summary>
    public static GtdFile Read(ZUReader reader)
    {
        // The mask is kept along with the position because a scrambled header changes it; going
        // back by position alone would leave it on.
        var (position, mask) = (reader.Position, reader.XorKey);
        void Rewind() => (reader.Position, reader.XorKey) = (position, mask);

        // This stands outside the try: a header that cannot be read is refused at once, without a
        // second attempt.
        var stride = GuessPatchStride(reader);
        Rewind();
        try
        {
            var ground = ReadCore(reader, stride);
            if (reader.Remaining == 0)
                return ground;
        }
        catch (ZUFormatException)
        {
            // The other size may do better.
        }
        // Refusals of this attempt reach the caller, and bytes it leaves unread are only noticed
        // by Load.
        Rewind();
        return ReadCore(reader, stride == 8 ? 12 : 8);
    }

    /// <summary>The size of a patch record with which the grass file name behind the patches reads like a name.</summary>
    private static int GuessPatchStride(ZUReader reader)
    {
        if (!reader.ReadZoneHeader(out _, out _))
            return 8;
        // A long keeps the products below from overflowing before they are compared with the
        // length of the file.
        long size = reader.ReadInt32();
        if (size is < 2 or > MaxMapSize)
            return 8;
        var patches = (size - 1) / PatchTileSize * ((size - 1) / PatchTileSize);
        // 12 is tried first and wins if both offsets look like a name.
        foreach (var stride in (ReadOnlySpan<int>)[12, 8])
        {
            // Each point takes 9 bytes ahead of the name: 4 of height, 4 of attributes and 1 of
            // grass. A side of 129 points gives 129 * 129 * 9 = 149769 bytes, to which the patch
            // records are added.
            var offset = size * size * 9 + patches * stride;
            if (reader.Remaining >= offset + PathBytes && IsName(reader, (int)offset))
                return stride;
        }
        return 12;
    }

    /// <summary>
    /// An empty name, a zero byte at once, passes too. The caller has checked that the whole field
    /// lies within the file, which PeekByte relies on.
    /// </summary>
    private static bool IsName(ZUReader reader, int offset)
    {
        var length = 0;
        while (length < PathBytes && reader.PeekPrintable(offset + length, 1))
            length++;
        // Every character of a full field is one; otherwise a zero must follow soon.
        return length == PathBytes || length <= 64 && reader.PeekByte(offset + length) == 0;
    }

    private static GtdFile ReadCore(ZUReader reader, int stride)
    {
        var scrambled = reader.ReadZoneHeader(out var version, out var name);
        // With a plain header the guess is 8, so 12 arrives here only on the second attempt.
        if (stride == 12 && !scrambled)
            throw reader.Error("legacy layout has 8-byte patch records");
        // The header has to be read first, since it sets the mask that the map size may need.
        var ground = new GtdFile { Unknown = version, Name = name, NewFormat = scrambled, PatchStride = stride, MapSize = reader.ReadInt32() };
        if (!IsMapSize(ground.MapSize))
            throw reader.Refusal($"implausible MapSize {ground.MapSize}");

        ground.ReadGrid(reader);
        ground.ReadTiles(reader);
        if (reader.ReadInt32() is not 0 and var lightMaps)
            throw reader.Refusal($"legacy in-file lightmaps present ({lightMaps}), not supported");
        ground.ReadWater(reader);
        ground.FillMissingWaterTextures();
        return ground;
    }

    private void ReadGrid(ZUReader reader)
    {
        var points = reader.ReadArray<GridPoint>(MapSize * MapSize);
        Heights = Array.ConvertAll(points, point => point.Height);
        Attr = Array.ConvertAll(points, point => point.Attr);

        var patches = PatchCount * PatchCount;
        // The records are read as one run of floats, 2 or 3 to a patch. With 12 bytes, column 2 of
        // patch 5 is value 5 * 12 / 4 + 2 = 17.
        var values = reader.ReadSingles(patches * PatchStride / 4);
        float[] Column(int column) => [.. Enumerable.Range(0, patches).Select(patch => values[patch * PatchStride / 4 + column])];
        PatchMiddleY = Column(0);
        PatchRadius = Column(1);
        if (PatchStride == 12)
            PatchExtra = Column(2);

        GrassAttr = reader.ReadBytes(MapSize * MapSize);
        GrassFileName = reader.ReadFixedString(PathBytes);
    }

    private void ReadTiles(ZUReader reader)
    {
        var tiles = reader.ReadCount(MaxTiles, "implausible tile count ");
        if (tiles == 0)
            return;
        // This count exists only when there are tiles. If it is 0, no tile records are read
        // either.
        var sources = reader.ReadCount(MaxTileSources, "implausible tile source count ");
        if (sources == 0)
            return;
        // Asked before the array is made, so that a false count cannot claim memory for names the
        // file does not hold.
        reader.NeedRecords(sources, PathBytes);
        TileSources = new string[sources];
        foreach (ref var source in TileSources.AsSpan())
            source = reader.ReadFixedString(PathBytes);
        Tiles = reader.ReadArray<TileRef>(tiles);
    }

    private void ReadWater(ZUReader reader)
    {
        if (NewFormat)
        {
            reader.SkipNameMarker();
            WaterVersion = reader.ReadCount(2, "unknown river section version ");
        }
        for (var n = reader.ReadCount(MaxWaters, "implausible river count "); n > 0; n--)
            Rivers.Add(GtdRiver.Read(reader, WaterVersion));

        if (NewFormat)
        {
            reader.SkipNameMarker();
            // The version stands a second time before the ponds and must agree, because one
            // WaterVersion serves both sections.
            var version = reader.ReadInt32();
            if (version != WaterVersion)
                throw reader.Refusal($"pond section version {version} != river section version {WaterVersion}");
        }
        var ponds = reader.ReadCount(MaxWaters, "implausible pond count ");
        for (var i = 0; i < ponds; i++)
            Ponds.Add(GtdPond.Read(reader, i, WaterVersion));
    }
}
