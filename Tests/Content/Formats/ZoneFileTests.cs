using System.Numerics;

namespace Velquor.Tests.Content.Formats;

public sealed class ZoneFileTests
{
    private static string Refusal(Action read) => Assert.Throws<ZUFormatException>(read).Message;

    [Fact]
    public void Every_field_of_a_zone_file_comes_back()
    {
        Assert.Equivalent(Samples.Objects(), OpdFile.Load(new ZUReader(Samples.Objects().ToArray())), strict: true);
        Assert.Equivalent(Samples.Lights(), GloFile.Load(new ZUReader(Samples.Lights().ToArray())), strict: true);
        Assert.Equivalent(Samples.Sky(), SkyFile.Load(new ZUReader(Samples.Sky().ToArray())), strict: true);
        Assert.Equivalent(Samples.Flags(), FlagFile.Load(new ZUReader(Samples.Flags().ToArray())), strict: true);
        Assert.Equal(Samples.Events().Areas, GevFile.Load(new ZUReader(Samples.Events().ToArray())).Areas);
    }

    [Fact]
    public void Faces_and_shapes_lie_in_the_cells_that_they_touch()
    {
        var objects = Samples.Objects(shapes: 2);
        Assert.Equal((3, 2, 2), (objects.CellsX, objects.CellsZ, objects.FaceCount));
        Assert.Equal([(0, 0), (1, 0), (2, 1)], objects.Cells.OfType<OpdCell>().Select(cell => (cell.X, cell.Z)));
        Assert.Equal([0, 4], Enumerable.Range(0, 16).Where(i => objects.Cells[0]!.SubCellIndices[i].Length > 0));
        Assert.Equal([0, 1], objects.Cells[1]!.ShapeIndices.Select(i => (int)i));
        Assert.Equal([3u, 4u, 5u], objects.Cells[5]!.SubCellIndices[0]);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void Scrambled_names_stand_before_the_middle_shape_and_behind_the_last(int shapes)
    {
        var file = Samples.Objects(scrambled: true, shapes).ToArray();
        Assert.Equal(shapes, OpdFile.Load(new ZUReader(file)).Shapes.Length);
        Assert.Equal(file.Length - 8, file.AsSpan().LastIndexOf(file.AsSpan(4, 8)));
    }

    [Fact]
    public void Cells_cover_the_whole_zone()
    {
        Assert.Equal([1, 2, 64], new[] { 16, 16.5f, 1024 }.Select(OpdFile.CellCount));
        var file = Samples.Objects().ToArray();
        BitConverter.TryWriteBytes(file.AsSpan(13), 16_385f);
        Assert.EndsWith("implausible map size 16385x32", Refusal(() => OpdFile.Load(new ZUReader(file))));
        BitConverter.TryWriteBytes(file.AsSpan(13), float.NaN);
        Assert.Throws<ZUFormatException>(() => OpdFile.Load(new ZUReader(file)));
    }

    [Fact]
    public void A_shape_without_a_rotation_stands_upright()
    {
        var shape = new Q7Shape { Rotation = new Quaternion(1, 2, 3, 0), TypeFlags = 0x1400 };
        Assert.Equal((Quaternion.Identity, true), (shape.EffectiveRotation, shape.IsExtra));
    }

    [Fact]
    public void Meshes_and_textures_are_collected_once()
    {
        var (meshes, textures) = (new HashSet<string>(), new HashSet<string>());
        Samples.Objects().CollectReferences(meshes, textures);
        Assert.Equal(["tree.q7pmesh"], meshes);
        Assert.Equal(["bark.dxt", "leaf.dxt"], textures.Order());
    }

    [Fact]
    public void Further_faces_are_read_behind_either_header()
    {
        var named = Samples.FurtherFaces().ToArray();
        // version, name and two bytes; then the size of the zone
        byte[] scrambled = [3, 0, 0, 0, 0x80, 0x81, 0x82, 2, 0, 0, 0, .. named[13..], 1, 2];
        var faces = OpdExtFile.Load(new ZUReader(scrambled));
        Assert.Equal((2, null, 1, 2), (faces.Version, faces.Name, faces.FaceCount, faces.UnparsedBytes));
        BitConverter.TryWriteBytes(named.AsSpan(21), 2);
        Assert.EndsWith("implausible face count 2", Refusal(() => OpdExtFile.Load(new ZUReader(named))));
    }

    [Fact]
    public void A_shape_without_an_effect_takes_four_bytes()
    {
        var effects = new OpdSubFile { Effects = [null, new("fire.fxb", Vector3.One, 2, Quaternion.Identity), null] };
        Assert.Equal(8 + 4 + (4 + 8 + 12 + 4 + 16) + 4, effects.ToArray().Length);
    }

    [Fact]
    public void Files_are_told_apart_by_their_names()
    {
        Assert.IsType<Q7Shape>(LegacyFiles.Read(@"Misc\Buyer.Q7Shape", Samples.Shape().ToArray()));
        Assert.IsType<GloFile.Light>(LegacyFiles.Read("lamp.q7light", Samples.Lights().Lights[0].ToArray()));
        Assert.Null(LegacyFiles.Read("notes.txt", []));
        Assert.Equal("a.opd @0x0: read of 4 bytes past end of file (len 0)", Refusal(() => LegacyFiles.Read("zones/a.opd", [])));
    }

    [Fact]
    public void A_sky_changes_in_the_order_of_the_day()
    {
        var sky = Samples.Sky();
        sky.Changes.Reverse();
        var file = sky.ToArray();
        Assert.Equal([100u, 200u], SkyFile.Load(new ZUReader([.. file, .. new byte[16]])).Changes.Select(change => change.When));
        Assert.EndsWith("17 bytes left unread (len " + (file.Length + 17) + ")", Refusal(() => SkyFile.Load(new ZUReader([.. file, .. new byte[17]]))));
        Assert.Equal(0x11443322u, sky.Changes[1].P1Color);
    }

    [Fact]
    public void A_flag_may_fill_its_name()
    {
        var file = Samples.Flags().ToArray();
        file.AsSpan(8, 84).Fill((byte)'x');
        var flag = FlagFile.Load(new ZUReader(file)).Flags[0];
        Assert.Equal((new string('x', 84), "flag1.dxt"), (flag.Name, flag.TextureFile));
        Assert.Null(new FlagFile.Flag().TextureFile);
        // The fields stand where other tools look for them.
        Assert.Equal((2f, 3), (BitConverter.ToSingle(file, 8 + 112), BitConverter.ToInt32(file, 8 + 132)));
    }

    [Fact]
    public void Counts_have_limits()
    {
        Assert.EndsWith("implausible event area count -1", Refusal(() => GevFile.Load(new ZUReader([255, 255, 255, 255]))));
        Assert.Empty(GevFile.Load(new ZUReader(new byte[4])).Areas);
        Assert.EndsWith("implausible light count 100001", Refusal(() => GloFile.Load(new ZUReader([0, 0, 0, 0, .. BitConverter.GetBytes(100_001)]))));
        Assert.EndsWith("implausible flag count 10001", Refusal(() => FlagFile.Load(new ZUReader([0, 0, 0, 0, .. BitConverter.GetBytes(10_001)]))));
    }
}
