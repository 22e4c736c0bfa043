/*
 * Checks how effect files are read and written: their fields, the slots of each version, shifted
 * slots and limits. Tests write an effect with ToArray, patch or splice its bytes where the writer
 * would not produce the case, and pass them to Read or Refusal. Find gives the place of a slot in
 * those bytes, for which its type and start time together must be unique in the file.
 */
using System.Numerics;

namespace Velquor.Tests.Content.Formats;

public sealed class FxbFileTests
{
    private static FxbFile Read(byte[] file) => FxbFile.Read(new ZUReader(file, "a.fxb"));

    private static string Refusal(byte[] file) => Assert.Throws<ZUFormatException>(() => Read(file)).Message;

    /// <summary>Slots are found by their type and start time.</summary>
    private static int Find(byte[] file, FxPartType type, float start) =>
        file.AsSpan().IndexOf((byte[])[(byte)type, 0, 0, 0, .. BitConverter.GetBytes(start)]);

    [Fact]
    public void Every_part_comes_back_with_its_fields()
    {
        var effect = Samples.Effect();
        var read = Read(effect.ToArray());
        Assert.Equivalent(effect.Parts, read.Parts, strict: true);
        Assert.Equal((3f, 1.5f, true, null), (read.Life0, read.Velocity, read.Static, read.Resync));
        // What shakes the camera, and three flags, is the game's business.
        Assert.Equal(1 + 4 + 4 + 1 + 1 + 1, read.IgnoredTailBytes);
        // The number of a texture is padded to four digits, so 7 gives 0007.
        var spark = read.Parts[0];
        Assert.Equal((true, false, false, true, @"fx\spark0007.dxt"), (spark.ZEnable, spark.ZWrite, spark.DoubleSided, spark.UseLight, spark.TextureFile(7)));
    }

    [Theory]
    [InlineData(0, 8, 0)]
    [InlineData(1, 16, 0)]
    [InlineData(2, 16, 1)]
    [InlineData(3, 26, 1)]
    [InlineData(16, 26, 1)]
    public void The_version_tells_the_number_of_slots(int version, int slots, int flags)
    {
        // An empty slot is four zero bytes, so version 3 takes 4 + 4 + 5 + 4 * 26 + 1 = 118 bytes.
        // The life of 12.2 comes back as 10.
        byte[] file = [(byte)version, 0, 0, 0, .. BitConverter.GetBytes(12.2f), .. new byte[5 + 4 * slots + flags]];
        var effect = Read(file);
        Assert.Equal((10f, 0), (effect.Life0, effect.IgnoredTailBytes));
        // The length is exact: with one byte less the file is refused.
        Assert.StartsWith("a.fxb @0x", Refusal(file[..^1]));
    }

    [Fact]
    public void Slots_beside_their_place_are_found_and_noted()
    {
        // Start times of their own let Find tell these two slots from other bytes.
        var effect = Samples.Effect();
        effect.Parts[2].StartTime = 1.1f;
        effect.Parts[3].StartTime = 2.2f;
        var file = effect.ToArray();
        var mesh = Find(file, FxPartType.Mesh, 1.1f);
        var ground = Find(file, FxPartType.BottomBoard, 2.2f);

        // Dropping the byte before the mesh makes its slot begin one byte early, which the note
        // gives as -1. All four parts are still found.
        var read = Read([.. file[..(mesh - 1)], .. file[mesh..]]);
        Assert.Equal(("yuva 3 oncesi -1 bayt", 4), (read.Resync, read.Parts.Count));
        // Two stray bytes stand before the mesh and three before the ground. The second shift is
        // noted as 3, not 5, as it is counted from where the reader already caught up.
        read = Read([.. file[..mesh], 9, 9, .. file[mesh..ground], 9, 9, 9, .. file[ground..]]);
        Assert.Equal(("yuva 3 oncesi +2 bayt; yuva 25 oncesi +3 bayt", 4), (read.Resync, read.Parts.Count));
        Assert.Equal(1.1f, read.Parts[2].StartTime);

        // Unlike a shift, an unknown type is refused. The position is 8 bytes on, behind the
        // slot's type and start time.
        file[mesh] = 77;
        Assert.Equal($"a.fxb @0x{mesh + 8:X}: unknown fx part type 77 in slot 3", Refusal(file));
    }

    [Fact]
    public void Older_particles_have_one_size()
    {
        // Version 3 keeps only the smaller size, so 5 comes back as 2. With this EmitType the
        // angle is lost as well, and the direction stays.
        var particles = new FxParticleData { Version = 3, SizeMin = 2, SizeMax = 5, EmitType = (FxEmitType)5, EmitAngle = 9, PtEmitDir = Vector3.UnitZ };
        var file = new FxbFile { Parts = { particles } }.ToArray();
        var read = (FxParticleData)Read(file).Parts[0];
        Assert.Equal((2f, 2f, 0f, Vector3.UnitZ), (read.SizeMin, read.SizeMax, read.EmitAngle, read.PtEmitDir));

        // The version of the particles lies behind 13 bytes of the effect's own fields and the
        // type and start time of the first slot, at byte 21.
        var version = 4 + 4 + 4 + 1 + 4 + 4;
        file[version] = 2;
        Assert.EndsWith("particle part version < 3 unsupported", Refusal(file));
    }

    [Fact]
    public void Newest_particles_have_two_more_fields()
    {
        var file = new FxbFile { Parts = { new FxParticleData() } }.ToArray();
        // The writer refuses such versions, so the number is patched in, and the 1 + 4 + 16
        // further bytes are spliced in behind the particles.
        file[4 + 4 + 4 + 1 + 4 + 4] = 11;
        // The other 25 slots and the fields behind them end the file.
        var end = file.Length - 25 * 4 - 13;
        var read = Read([.. file[..end], 1, .. BitConverter.GetBytes(0.5f), .. Enumerable.Repeat((byte)3, 16), .. file[end..]]);
        var particles = (FxParticleData)read.Parts[0];
        Assert.Equal((1, 0.5f, 16, 12), (particles.Ext10Flag, particles.Ext10, particles.Ext11.Length, read.IgnoredTailBytes));
    }

    [Fact]
    public void Counts_have_limits()
    {
        Assert.Equal("a.fxb @0x4: implausible fxb version 17", Refusal([17, 0, 0, 0]));
        var effect = new FxbFile { Parts = { new FxBoardData { NumTex = 1000 } } };
        var file = effect.ToArray();
        // The writer still takes 1000, whose bytes can then be searched for and raised by one.
        var at = file.AsSpan().IndexOf(BitConverter.GetBytes(1000));
        BitConverter.TryWriteBytes(file.AsSpan(at), 1001);
        Assert.EndsWith("implausible fx texture count 1001", Refusal(file));
    }

    [Fact]
    public void Only_what_the_game_reads_alike_is_written()
    {
        // Refused are an older file version, a newer particle version, two parts that both leave
        // their slot unset, and slot 26, as the 26 slots are numbered 0 to 25.
        Assert.Throws<ZUFormatException>(() => new FxbFile { Version = 2 }.ToArray());
        Assert.Throws<ZUFormatException>(() => new FxbFile { Parts = { new FxParticleData { Version = 10 } } }.ToArray());
        Assert.Throws<ZUFormatException>(() => new FxbFile { Parts = { new FxBoardData(), new FxMeshData() } }.ToArray());
        Assert.Throws<ZUFormatException>(() => new FxbFile { Parts = { new FxBoardData { Slot = 26 } } }.ToArray());
    }

    [Fact]
    public void An_effect_is_named_after_its_file()
    {
        using var folder = new TempFolder();
        File.WriteAllBytes(folder["FIRE.Big.fxb"], Samples.Effect().ToArray());
        // The name is in small letters and loses only the last ending, so the inner dot stays.
        Assert.Equal("fire.big", FxbFile.Load(folder["FIRE.Big.fxb"]).Name);
    }
}
