/*
 * Checks terrain files and the files that lie beside them, light maps and colour maps. Samples
 * supplies the objects, and the tests write them, change bytes at fixed offsets or single fields,
 * and load them again. Others build a height field directly with FromHeights and check what is
 * computed from it. Grids are stored column by column, so the point (x, z) is found at x * size +
 * z.
 */
using System.Numerics;

namespace Velquor.Tests.Content.Formats;

public sealed class TerrainFileTests
{
    private static GtdFile Load(byte[] file) => GtdFile.Load(new ZUReader(file, "a.gtd"));

    private static string Refusal(Action read) => Assert.Throws<ZUFormatException>(read).Message;

    [Fact]
    public void Every_part_of_a_terrain_comes_back()
    {
        Assert.Equivalent(Samples.Terrain(), Load(Samples.Terrain().ToArray()), strict: true);
        var newer = Samples.Terrain(scrambled: true, stride: 12, waterVersion: 2);
        Assert.Equivalent(newer, Load(newer.ToArray()), strict: true);
    }

    [Fact]
    public void The_size_of_patch_records_is_found_out()
    {
        foreach (var stride in new[] { 8, 12 })
            Assert.Equal(stride, Load(Samples.Terrain(scrambled: true, stride).ToArray()).PatchStride);

        // Without a name to go by, the larger size is tried first and does not work out.
        var file = Samples.Terrain(scrambled: true).ToArray();
        // Replaces the first letter of the grass file name, so that it is no longer plain text.
        // The size of 8 must still be found, and the byte comes back as one character.
        file[file.AsSpan().IndexOf("Grass.grs"u8)] = 0xF0;
        var ground = Load(file);
        Assert.Equal((8, "\u00F0rass.grs"), (ground.PatchStride, ground.GrassFileName));
    }

    [Theory]
    [InlineData(13)]
    [InlineData(16)]
    [InlineData(8193)]
    [InlineData(-1)]
    public void The_grid_is_a_power_of_two_and_one_more(int size)
    {
        // 13 and 16 are not a power of two plus one; 8193 is, but it is too large. The size lies
        // at byte 16 in the newer form and at 13 in the older.
        var file = Samples.Terrain(scrambled: true).ToArray();
        BitConverter.TryWriteBytes(file.AsSpan(16), size);
        Assert.Equal($"a.gtd @0x14: implausible MapSize {size}", Refusal(() => Load(file)));
        // In the older form the size of patch records is fixed, and the second attempt says so.
        file = Samples.Terrain().ToArray();
        BitConverter.TryWriteBytes(file.AsSpan(13), size);
        Assert.Equal("a.gtd @0xD: legacy layout has 8-byte patch records", Refusal(() => Load(file)));
    }

    [Theory]
    [InlineData(0, new[] { 8 }, null)]
    [InlineData(0, new[] { 0, 8 }, 0f)]
    [InlineData(0, new[] { 0, 7 }, null)]
    [InlineData(1, new[] { 8, 0x3F800000 }, 1f)]
    [InlineData(1, new[] { 0x3F800000, 8 }, 1f)]
    public void The_triangles_of_a_pond_may_stand_beside_another_value(int waterVersion, int[] words, float? extra)
    {
        var file = ZUWriter.ToArray(writer =>
        {
            // A pond of 9 vertices in rows of 3, then 9 vertices of 44 bytes. The words under test
            // follow directly.
            writer.WriteArray([9, 3, 0]);
            writer.WriteZeros(9 * 44);
            writer.WriteArray<int>(words);
            if (waterVersion > 0)
                writer.WriteZeros(4 + 19 * 4 + 4);
        });
        // The count must fit the grid: 3 × 3 vertices have 2 × 2 cells and 8 triangles, so 7 is
        // refused.
        if (words is [0, 7])
        {
            Assert.EndsWith("pond 5: triangle count 7 != expected 8", Refusal(() => GtdPond.Read(new ZUReader(file), 5, waterVersion)));
            return;
        }
        var reader = new ZUReader(file);
        var pond = GtdPond.Read(reader, 5, waterVersion);
        // Fails if the extra value was taken for part of the next field, since bytes would then be
        // left over.
        reader.ExpectEof();
        Assert.Equal((8, extra != null, extra ?? 0), (pond.TriangleCount, pond.HadExtraZero, pond.ExtraValue));
        Assert.Equal([0, 1, 3, 3, 1, 4, 1, 2, 4, 4, 2, 5], pond.BuildIndices()[..12]);
    }

    [Fact]
    public void Terrains_of_version_2_say_how_high_the_waves_of_ponds_may_rise()
    {
        var ground = Samples.Terrain();
        // The sample itself says the pond has no extra value. Setting this field to 2 is enough to
        // have it written and read.
        ground.Unknown = 2;
        ground.Ponds[0].ExtraValue = 0.75f;
        var pond = Load(ground.ToArray()).Ponds[0];
        Assert.Equal((true, 0.75f), (pond.HadExtraZero, pond.ExtraValue));
    }

    [Fact]
    public void Water_without_a_texture_takes_that_of_another()
    {
        var ground = Samples.Terrain();
        ground.Rivers[0].Texture = "";
        // The pond's name is taken on loading and the sample keeps its empty one. With the pond
        // emptied as well, both fall back to a fixed name.
        Assert.Equal("pond.dxt", Load(ground.ToArray()).Rivers[0].Texture);
        ground.Ponds[0].Texture = "";
        ground = Load(ground.ToArray());
        Assert.Equal(("bat_water.dxt", "bat_water.dxt"), (ground.Rivers[0].Texture, ground.Ponds[0].Texture));
        Assert.Equal([4, 0, 1, 4, 1, 5], ground.Rivers[0].BuildIndices()[..6]);
        Assert.Equal(36, ground.Rivers[0].BuildIndices().Length);
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(4, 0, 10)]
    [InlineData(3, 1, 8)] // even cell: the half at (1, 0)
    [InlineData(1, 3, 13)] // and that at (0, 1)
    [InlineData(5, 1, 10.5)] // odd cell: the half at its first corner
    [InlineData(7, 3, 9.5)] // and that at its last
    [InlineData(-2, 0, 4)]
    [InlineData(8, 0, float.NegativeInfinity)]
    [InlineData(0, -4, float.NegativeInfinity)]
    public void The_ground_between_grid_points_is_a_plane(float x, float z, float height)
    {
        // Grid points are 4 apart. At (3, 1) the plane through 0, 10 and 12 gives 10 * 0.75 + 2 *
        // 0.25 = 8. At (-2, 0) the cell number is cut towards zero, so cell 0 is extended outwards
        // to -8 * -0.5 = 4; from -4 on there is no ground.
        var ground = GtdFile.FromHeights("a", 3, [0, 20, 0, 10, 12, 0, 10, 8, 0]);
        Assert.Equal(height, ground.GetHeight(x, z));
    }

    [Fact]
    public void A_cell_has_no_texture_beyond_those_of_the_file()
    {
        var ground = Samples.Terrain();
        // Attribute 1 belongs to cell (0, 1). The file has two tiles, so texture 2 becomes -1,
        // while its direction is still returned.
        ground.Attr[1] = GtdFile.PackAttr(true, tex1: 1, dir1: 3, tex2: 2, dir2: 31);
        Assert.Equal(-1, ground.CellTex1(0, 0, out _));
        Assert.Equal((1, 3), (ground.CellTex1(0, 1, out var direction), direction));
        Assert.Equal((-1, 31), (ground.CellTex2(0, 1, out direction), direction));
        Assert.True(GtdFile.IsTileFull(ground.AttrAt(0, 1)));
    }

    [Fact]
    public void Patches_enclose_their_ground()
    {
        var heights = new float[17 * 17];
        heights[16 * 17 + 16] = 6;
        var ground = GtdFile.FromHeights("a", 17, heights);
        Assert.Equal([0, 0, 0, 3], ground.PatchMiddleY);
        // Half a patch is 16 units along x and z and 3 in height, and 256 + 256 + 9 = 521.
        Assert.Equal(MathF.Sqrt(521), ground.PatchRadius[3]);
    }

    [Fact]
    public void Light_maps_belong_to_cells()
    {
        var file = Samples.LightMaps().ToArray();
        var maps = TltFile.Load(new ZUReader(file, "a.tlt"), 17);
        // Offsets are ordered by x + 2 * z, but the data lies column by column, so patch (0, 1)
        // comes first, at 20. After its count and two maps, patch (1, 0) starts at 20 + 4 + 2 * 68
        // = 160. Zero marks an empty patch.
        Assert.Equal([0, 20 + 2 * Entry(4) + 4, 20, 0], maps.Offsets);
        // A patch has 8 cells a side: place (7, 0) in patch (0, 1) is cell (7, 8).
        Assert.Equal([(7, 8), (7, 9), (11, 4)], maps.Lightmaps.Select(entry => (entry.CellX, entry.CellZ)));
        Assert.Equal(8, maps.ByCell(out var side)[4 + 16 * 11].Texture.Width);
        Assert.Equal(16, side);

        // Byte 12 begins the third offset, that of patch (0, 1).
        file[12]++;
        Assert.Equal("a.tlt @0x14: lightmap patch (0,1) offset 21 != position 20", Refusal(() => TltFile.Load(new ZUReader(file, "a.tlt"), 17)));
        Assert.Empty(TltFile.Load(new ZUReader(new byte[20]), 17).Lightmaps);
        Assert.EndsWith("empty .gtt", Refusal(() => GttFile.Load(new ZUReader([]))));

        static int Entry(int side) => 8 + 4 + 4 + 4 + 16 + side * side * 2;
    }

    [Fact]
    public void Colour_maps_lie_column_by_column()
    {
        var maps = TctFile.Load(new ZUReader(Samples.ColorMaps().ToArray()), 65);
        Assert.Equal((8, 4), (maps.Get(0, 1).Width, maps.Get(1, 0).Width));
    }
}
