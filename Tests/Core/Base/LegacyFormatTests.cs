/*
 * Guards the agreement between two sets of code for the same binary formats: the content classes
 * write a file into memory, and the game's loaders read it back. Each test builds an object, turns
 * it into bytes with ToArray, opens them through Open and compares the loaded values. The tests
 * also check that the reader stands at the very end, because a loader that reads too little or too
 * much would misplace whatever follows in a larger file.
 */
using System.Numerics;

namespace Velquor.Tests.Core;

/// <summary>The game's files are written by the format classes of the content; here the game's own loaders read them.</summary>
public sealed class LegacyFormatTests
{
    /// <summary>
    /// Asserts that the bytes open, so that a failure here is not taken for a fault of a loader.
    /// The caller owns the reader and disposes of it.
    /// </summary>
    private static FileReader Open(byte[] file)
    {
        var reader = new FileReader();
        Assert.True(reader.OpenMemory(file, "a"));
        return reader;
    }

    [Fact]
    public void A_placed_thing_and_its_tracks_load()
    {
        // The numbers mostly differ from field to field, so that two fields read in the wrong
        // order show up in the checks below.
        var light = new GloFile.Light
        {
            Name = "lamp",
            Position = new Vector3(1, 2, 3),
            Rotation = new Quaternion(0, 1, 0, 0),
            Scale = new Vector3(4, 5, 6),
            PosKey = new Q7AnimKey(15, [Vector3.Zero, Vector3.One]),
            RotKey = new Q7AnimKey(30, [Quaternion.Identity]),
            Type = 2,
            Diffuse = new Color4(0.1f, 0.2f, 0.3f, 0.4f),
            Specular = new Color4(1, 0, 0, 0),
            Ambient = new Color4(0, 1, 0, 0),
            LightPosition = Vector3.UnitX,
            Direction = Vector3.UnitZ,
            Range = 7,
            Falloff = 8,
            Att0 = 9,
            Att1 = 10,
            Att2 = 11,
            Theta = 12,
            Phi = 13,
            On = true,
            Number = 5,
        };
        using var reader = Open(light.ToArray());
        var read = new CQ7Light();
        Assert.True(read.Load(reader));
        // The values alone would not reveal unread bytes at the end of the record.
        Assert.Equal(0, reader.Remaining);

        Assert.Equal((1f, 2f, 3f, 1f, 6f), (read.m_vPos.x, read.m_vPos.y, read.m_vPos.z, read.m_qRot.y, read.m_vScale.z));
        Assert.Equal((2, 15f, 1), (read.m_KeyPos.m_nCount, read.m_KeyPos.m_fSamplingRate, read.m_KeyRot.m_nCount));
        ref var data = ref read.m_Data;
        Assert.Equal((2, 0.3f, 1f, 1f, 1f, 1f), (data.Type, data.Diffuse.b, data.Specular.r, data.Ambient.g, data.Position.x, data.Direction.z));
        Assert.Equal((7f, 8f, 9f, 10f, 11f), (data.Range, data.Falloff, data.Attenuation0, data.Attenuation1, data.Attenuation2));
        Assert.Equal((12f, 13f, true, 5), (data.Theta, data.Phi, data.bOn, data.nNumber));
    }

    [Fact]
    public void An_animation_table_loads()
    {
        var strike = new Q7AnimData
        {
            Name = "strike", FrameStart = 1, FrameEnd = 2, FramesPerSec = 3, PlugTraceStart = 4, PlugTraceEnd = 5, Sound0 = 6, Sound1 = 7, TimeBlend = 8, BlendFlags = 9, Strike0 = 10, Strike1 = 11,
        };
        // A default entry goes first: the second one reads correctly only if the loader takes
        // exactly as many bytes for the first as were written.
        using var reader = Open(new Q7AnimFile { Anims = { new Q7AnimData(), strike } }.ToArray());
        var table = new CQ7AnimControl();
        Assert.True(table.Load(reader));
        Assert.Equal(0, reader.Remaining);
        var read = table.DataGet(1)!;
        Assert.Equal(("strike", 1f, 2f, 3f, 4f, 5f), (read.szName, read.fFrmStart, read.fFrmEnd, read.fFrmPerSec, read.fFrmPlugTraceStart, read.fFrmPlugTraceEnd));
        Assert.Equal((6f, 7f, 8f, 9, 10f, 11f), (read.fFrmSound0, read.fFrmSound1, read.fTimeBlend, read.iBlendFlags, read.fFrmStrike0, read.fFrmStrike1));
    }

    /// <summary>
    /// Compares two ways past a texture: SkipFileHandle, which only has to move the reader on, and
    /// Q7TextureFile.Read, which reads the texture and serves as the measure. Both start at byte 0
    /// of the same file, since the textures follow one another with nothing before them.
    /// </summary>
    [Fact]
    public void Textures_behind_one_another_are_passed_over_alike()
    {
        // Every kind of smaller copies that a texture may carry.
        (int Side, D3DFormat Format, bool Mips)[] kinds =
        [
            (8, D3DFormat.A4R4G4B4, false), (512, D3DFormat.A1R5G5B5, false), (512, D3DFormat.A1R5G5B5, true), (16, D3DFormat.DXT1, false), (64, D3DFormat.DXT5, true), (1024, D3DFormat.DXT1, false),
        ];
        // The source pixels take 4 bytes each whatever format they are packed into, so a side of 8
        // needs 256 bytes.
        var textures = kinds.Select(kind => TextureFileWriter.Pack("t", new byte[kind.Side * kind.Side * 4], kind.Side, kind.Side, kind.Format, kind.Mips)).ToArray();
        var file = new GttFile { Tiles = textures }.ToArray();
        using var reader = Open(file);
        var slow = new ZUReader(file);
        foreach (var _ in kinds)
        {
            Assert.True(CQ7Texture.SkipFileHandle(reader));
            Q7TextureFile.Read(slow);
            // Checked after each texture, so that a wrong length fails at the kind that caused it
            // and not at a later one, which would then start in the wrong place.
            Assert.Equal(slow.Position, reader.Position);
        }
        Assert.Equal(0, reader.Remaining);
    }
}
