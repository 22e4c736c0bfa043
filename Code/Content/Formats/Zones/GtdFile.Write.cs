/*
 * Writes the terrain in the section order that ReadCore expects. ToArray first checks that the
 * sizes, arrays and versions agree, then writes header, grid, patches and grass, and leaves tiles
 * and water to two helpers with checks of their own. A refusal at any point yields no file, since
 * the bytes are handed out only at the end.
 */
namespace Velquor.Content.Formats;

public sealed partial class GtdFile
{
    /// <summary>The terrain as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        var (points, patches) = (MapSize * MapSize, PatchCount * PatchCount);
        ZUWriter.Require(IsMapSize(MapSize), $"a terrain of {MapSize} points a side (a power of two and one more)");
        ZUWriter.Require(Heights.Length == points && Attr.Length == points && GrassAttr.Length == points,
            $"a terrain of {points} points with {Heights.Length} heights, {Attr.Length} attributes and {GrassAttr.Length} grass attributes");
        // A plain file has no place for a water version and only 8-byte patch records, so it must
        // have version 0 and that size.
        ZUWriter.Require(PatchStride is 8 or 12 && (NewFormat || PatchStride == 8 && WaterVersion == 0) && WaterVersion is >= 0 and <= 2,
            $"patch records of {PatchStride} bytes and water of version {WaterVersion} behind such a header");
        ZUWriter.Require(PatchMiddleY.Length == patches && PatchRadius.Length == patches && PatchExtra.Length == (PatchStride == 12 ? patches : 0),
            $"a terrain of {patches} patches with {PatchMiddleY.Length} middles, {PatchRadius.Length} radii and {PatchExtra.Length} extra values");

        // When scrambled, this sets the mask for the integers that follow. A map size of 129,
        // 0x81, is then stored as 0xB75A1D12, and the marker in its top byte tells the reader to
        // unmask it.
        writer.WriteZoneHeader(Unknown, Name, NewFormat);
        writer.WriteInt32(MapSize);
        for (var i = 0; i < points; i++)
        {
            writer.WriteSingle(Heights[i]);
            // Written raw because the reader copies the grid without unmasking; a masked attribute
            // would come back changed.
            writer.WriteInt32Raw((int)Attr[i]);
        }
        for (var i = 0; i < patches; i++)
        {
            writer.WriteSingle(PatchMiddleY[i]);
            writer.WriteSingle(PatchRadius[i]);
            if (PatchStride == 12)
                writer.WriteSingle(PatchExtra[i]);
        }
        writer.WriteArray<byte>(GrassAttr);
        writer.WriteFixedString(GrassFileName, PathBytes);
        WriteTiles(writer);
        writer.WriteInt32(0); // light maps, which have a file of their own
        WriteWater(writer);
    });

    private void WriteTiles(ZUWriter writer)
    {
        // The limit of 1024 files is narrower than the 4000 that ReadTiles accepts.
        ZUWriter.Require(Tiles.Length <= MaxTiles && TileSources.Length <= 1024, $"{Tiles.Length} tiles from {TileSources.Length} files");
        ZUWriter.Require(Array.TrueForAll(Tiles, tile => tile.SrcIdx >= 0 && tile.SrcIdx < TileSources.Length && tile.TileIdx >= 0),
            $"a tile from outside the {TileSources.Length} files");
        writer.WriteInt32(Tiles.Length);
        // ReadTiles stops after a count of 0, so nothing more may follow here, and sources without
        // tiles are not written.
        if (Tiles.Length == 0)
            return;
        writer.WriteInt32(TileSources.Length);
        foreach (var source in TileSources)
            writer.WriteFixedString(source, PathBytes);
        writer.WriteArray<TileRef>(Tiles);
    }

    private void WriteWater(ZUWriter writer)
    {
        ZUWriter.Require(Rivers.Count <= MaxWaters && Ponds.Count <= MaxWaters, $"{Rivers.Count} rivers and {Ponds.Count} ponds");
        if (NewFormat)
        {
            writer.WriteNameMarker();
            writer.WriteInt32(WaterVersion);
        }
        writer.WriteInt32(Rivers.Count);
        Rivers.ForEach(river => river.Write(writer, WaterVersion));
        if (NewFormat)
        {
            writer.WriteNameMarker();
            writer.WriteInt32(WaterVersion);
        }
        writer.WriteInt32(Ponds.Count);
        // The game looks for the further value in these files only.
        var withExtraValue = NewFormat ? WaterVersion != 0 : Unknown > 1;
        // In a plain file Unknown 2 brings the extra value, 0 and 1 do not; in a scrambled one,
        // water versions 1 and 2 do.
        Ponds.ForEach(pond => pond.Write(writer, withExtraValue, WaterVersion));
    }
}
