/*
 * Checks how files of characters, parts, skins, animations, joints and plugs are read, and where
 * their readers draw limits. Tests mostly turn an object into bytes, cut or patch them, and load
 * them again through the File helper, whose default name "a.bin" then shows up in messages.
 * Refusal returns the text of the expected exception, so that the reason and often the position
 * are checked too. Offsets into the bytes follow from the layout of the samples, so a change to a
 * sample's names or order can move them.
 */
using System.Numerics;

namespace Velquor.Tests.Content.Formats;

public sealed class CharacterFileTests
{
    private static ZUReader File(byte[] file, string name = "a.bin") => new(file, name);

    private static ZUReader File(Action<ZUWriter> write) => File(ZUWriter.ToArray(write));

    private static string Refusal(Action read) => Assert.Throws<ZUFormatException>(read).Message;

    [Fact]
    public void Every_field_of_a_character_comes_back()
    {
        Assert.Equivalent(Samples.Character(), Q7ChrFile.Load(File(Samples.Character().ToArray())), strict: true);
        Assert.Equivalent(Samples.Part(), Q7CPartFile.Load(File(Samples.Part().ToArray())), strict: true);
        Assert.Equivalent(Samples.Skins(), Q7CPartSkinsFile.Load(File(Samples.Skins().ToArray())), strict: true);
        Assert.Equivalent(Samples.Animations(), Q7AnimFile.Load(File(Samples.Animations().ToArray())), strict: true);
    }

    [Theory]
    [InlineData(-1f, null)]
    [InlineData(0f, 0f)]
    [InlineData(1.5f, 15f)]
    [InlineData(2f, 20f)]
    [InlineData(3f, 20f)]
    [InlineData(4f, null)]
    public void A_track_is_sampled_between_its_keys(float frame, float? x)
    {
        // The keys stand at frames 0, 1 and 2, so 1.5 lies halfway between 10 and 20 and gives 15.
        // Frame 3 still holds the last key, 20, while -1 and 4 are outside and give no value.
        var track = Samples.Vectors(Vector3.Zero, new Vector3(10, 0, 0), new Vector3(20, 0, 0));
        Assert.Equal(x != null, Q7AnimKeySampler.TryGet(track, frame, out Vector3 value));
        Assert.Equal(x ?? 0, value.X);
        // A track of vectors yields no rotation, even at a frame where it has a key.
        Assert.False(Q7AnimKeySampler.TryGet(track, frame, out Quaternion _));
        Assert.Equal(2, Q7AnimKeySampler.LastFrame(track));
    }

    [Fact]
    public void Keys_of_an_unknown_type_are_read_and_never_sampled()
    {
        var reader = File(writer =>
        {
            writer.WriteInt32(0);
            writer.WriteInt32(1);
            writer.WriteInt32(2);
            writer.WriteSingle(30);
            writer.WriteVector3(Vector3.One);
        });
        Assert.Equal(0, Q7AnimKey.Read(reader).Count);
        // A track without keys is its count alone, so the next one begins at byte 4.
        Assert.Equal(4, reader.Position);
        var track = Q7AnimKey.Read(reader);
        Assert.Equal([Vector3.One], track.Vectors!);
        Assert.False(Q7AnimKeySampler.TryGet(track, 0, out Vector3 _));
        // Such a track can be read but not written back: the writer refuses it.
        Assert.Throws<ZUFormatException>(() => track.Write(new ZUWriter()));
        Assert.Equal("a.bin @0x4: implausible anim key count -1", Refusal(() => Q7AnimKey.Read(File(writer => writer.WriteInt32(-1)))));
    }

    [Fact]
    public void Joints_are_numbered_before_their_children_and_posed_by_their_tracks()
    {
        var skeleton = Q7JointFile.Load(File(Samples.Skeleton().ToArray()));
        Assert.Equal(["pelvis", "spine", "head", "leg"], skeleton.Joints.Select(joint => joint.Name));
        Assert.Equal([0, 1, 2, 3], skeleton.Joints.Select(joint => joint.Index));
        Assert.Same(skeleton.Joints[1], skeleton.Joints[2].Parent);
        Assert.Equal(2, skeleton.LastFrame());

        skeleton.Root.Pose(1, out var position, out var rotation, out var scale);
        Assert.Equal((Vector3.One, Vector3.One), (position, scale));
        // Half of half a turn.
        Assert.Equal(MathF.Sqrt(0.5f), rotation.Y, 1e-5f);

        // A joint whose rotation is cleared must pose unturned, since a quaternion of zeros is no
        // rotation.
        skeleton.Joints[3].Rotation = default;
        skeleton.Joints[3].Pose(0, out _, out rotation, out _);
        Assert.Equal(Quaternion.Identity, rotation);
    }

    [Fact]
    public void A_skeleton_is_at_most_64_joints_deep_and_512_wide()
    {
        // The chain grows from the bottom up: each round puts a new joint above the root, so 64
        // rounds make 65 joints, the deepest with 64 above it.
        var deepest = new Q7Joint();
        var root = deepest;
        for (var depth = 0; depth < 64; depth++)
        {
            var above = new Q7Joint();
            above.Add(root);
            root = above;
        }
        var file = new Q7JointFile(root).ToArray();
        Assert.Equal(65, Q7JointFile.Load(File(file)).Joints.Count);

        var joint = new Q7JointFile(new Q7Joint()).ToArray();
        // The file ends with the child count of the deepest joint, which is 0. Replacing those
        // four bytes by a count of 1 and adding a whole joint makes the tree one level too deep.
        byte[] deeper = [.. file[..^4], 1, 0, 0, 0, .. joint];
        Assert.EndsWith("joint tree too deep", Refusal(() => Q7JointFile.Load(File(deeper))));
        // Read from the low byte up, 1, 2, 0, 0 is 1 + 2 * 256 = 513. No children follow, so the
        // count itself must be refused before any child is read.
        byte[] wide = [.. joint[..^4], 1, 2, 0, 0];
        Assert.EndsWith("implausible child joint count 513", Refusal(() => Q7JointFile.Load(File(wide))));
    }

    [Fact]
    public void The_end_of_a_character_file_may_be_missing()
    {
        var chr = Samples.Character();
        var file = chr.ToArray();
        // Counted back from the end: two names of 14 letters, 16 bytes of ranges and the
        // animation's name of 12 letters, each name behind a length of four bytes. What is left
        // ends right behind the plugs.
        var plugEnd = file.Length - (4 + 12) - 16 - (4 + 14) - (4 + 14);
        var read = Q7ChrFile.Load(File(file[..plugEnd]));
        Assert.Equal(("", "", 0), (read.AnimFile, read.FxPlugFile, read.TrailingBytes));
        Assert.Equal(chr.PlugFiles, read.PlugFiles);

        // Too few bytes for the ranges are the name of an effect plug.
        read = Q7ChrFile.Load(File([.. file[..(plugEnd + 16)], 4, 0, 0, 0, .. "glow"u8, 1, 2]));
        // Ten bytes follow the animation's name, fewer than the 16 of the ranges. Eight are the
        // length and letters of "glow", and the last two are too few for another length, so they
        // count as trailing.
        Assert.Equal(("guard.q7anim", "glow", "", 2), (read.AnimFile, read.FxPlugFile, read.CollisionSkinFile, read.TrailingBytes));
        Assert.Equal([0, 0], read.JointPartEnds);
    }

    [Fact]
    public void An_enciphered_animation_table_is_refused_wherever_its_marker_fits()
    {
        // Makes a table with a count of 2, room for two records of 52 bytes, and the marker at the
        // given byte.
        byte[] Marked(int at)
        {
            var file = new byte[4 + 52 * 2];
            file[0] = 2;
            Q7AnimFile.EncryptedMagic.CopyTo(file, at);
            return file;
        }
        // The message names the file without its folder.
        Assert.Equal("b.q7anim: encrypted animation table (v2450 private-server cipher)", Refusal(() => Q7AnimFile.Load(File(Marked(48), @"a\b.q7anim"))));
        using var folder = new TempFolder();
        foreach (var at in new[] { 48, 49 })
        {
            // The namespace is written out because File alone means the helper of this class.
            System.IO.File.WriteAllBytes(folder["a"], Marked(at));
            // The marker counts at byte 48 and no longer counts one byte further on.
            Assert.Equal(at == 48, Q7AnimFile.IsEncrypted(folder["a"]));
        }
    }

    [Fact]
    public void A_lone_skin_may_be_followed_by_further_levels()
    {
        var skin = ZUWriter.ToArray(Samples.Skin().Write);
        // Appends zero bytes to one skin. Under a plain name 20 of them pass and 10 are refused as
        // unread, but a name with _LOD lets the 10 pass as well.
        Q7Skin Load(int more, string name) => Q7CPartSkinsFile.LoadSingle(File([.. skin, .. new byte[more]], name));
        Assert.Equal(1, Load(20, "a.skin").FaceCount);
        Assert.Equal(1, Load(10, @"x\a_LOD.skin").FaceCount);
        Assert.EndsWith("10 bytes left unread (len " + (skin.Length + 10) + ")", Refusal(() => Load(10, "a.skin")));
        Assert.Equal("body0", Q7CPartSkinsFile.Load(File(Samples.Skins().ToArray())).Best()?.Name);
        Assert.Null(new Q7CPartSkinsFile().Best());
    }

    [Fact]
    public void A_skin_vertex_has_at_most_256_joints()
    {
        var skin = Samples.Skin();
        // This must be the last vertex, as the offsets below are counted from the end of the file.
        skin.SkinVertices[2] = new Q7SkinVertex(Vector3.Zero, new int[256], new float[256]);
        var file = ZUWriter.ToArray(skin.Write);
        Assert.Equal(256, Q7Skin.Read(File(file)).SkinVertices[2].Joints.Length);
        // The file ends with 256 joints and 256 weights of four bytes each, and the count begins
        // 12 bytes before them. 256 is stored as 0, 1, 0, 0, so a low byte of 1 makes it 257.
        file[^(256 * 8 + 12)] = 1;
        Assert.Equal($"a.bin @0x{file.Length - 256 * 8:X}: implausible joint affect count 257", Refusal(() => Q7Skin.Read(File(file))));
        // The position is behind all four numbers: the counts are read together and then checked.
        Assert.Equal("a.bin @0x10: implausible skin counts 1/-1/0", Refusal(() => Q7Skin.Read(File(writer => writer.WriteArray([0, 1, -1, 0])))));
    }

    [Fact]
    public void A_plug_may_end_behind_its_texture()
    {
        var plug = Samples.Plug();
        plug.FxMesh = null;
        plug.TraceStep = 0;
        var file = plug.ToArray();
        // Without a mesh and a trace, the last eight bytes can go, and the plug then ends behind
        // its texture.
        var read = CPlugFile.Parse(File(file[..^8]));
        Assert.Equal(("sword.dxt", 0, null, 0), (read.TextureFile, read.TraceStep, read.FxMesh, read.TrailingBytes));

        plug.CharacterFile = "wolf.q7chr";
        // The parser does not take in the character's name: its length of 4 and its 10 letters are
        // among the 42 bytes counted as trailing.
        Assert.Equal(4 + 10 + 4 + 24, CPlugFile.Parse(File(plug.ToArray())).TrailingBytes);
    }

    [Fact]
    public void A_plug_knows_its_rotation_in_both_forms()
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.One), 1);
        // The uneven scale and the shift must not leak into the rotation that is taken from this
        // matrix.
        var plug = new CPlugFile { RotD3D = Matrix4x4.CreateScale(1, 2, 3) * Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(5, 6, 7) };
        // A quaternion and its negative are the same turn, so the product may be 1 or -1.
        Assert.Equal(1, Math.Abs(Quaternion.Dot(turn, plug.Rotation)), 1e-5f);
        plug.RotD3D = default;
        Assert.Equal(Quaternion.Identity, plug.Rotation);
    }

    [Fact]
    public void Values_behind_an_effect_end_with_minus_one()
    {
        byte[] With(params int[] extra) => [.. Samples.EffectPlug(1).ToArray(), .. ZUWriter.ToArray(writer => writer.WriteArray<int>(extra))];
        Assert.Empty(Q7FxPlugFile.Load(File(With())).Parts[0].Extra);
        // The closing -1 is kept among the values. Without it, as in the next case, the reader
        // finds no end and refuses the file.
        Assert.Equal([7, 8, 9, 10, -1], Q7FxPlugFile.Load(File(With(7, 8, 9, 10, -1))).Parts[0].Extra);
        Assert.EndsWith("fx plug part terminator not found", Refusal(() => Q7FxPlugFile.Load(File(With(7, 8, 9, 10, 11)))));
        Assert.Equal(["hand0", "hand1"], Q7FxPlugFile.Load(File(Samples.EffectPlug().ToArray())).Parts.Select(part => part.Name));
    }
}
