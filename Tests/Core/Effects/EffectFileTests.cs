/*
 * Takes effect files through loading, copying, saving and playing, both whole and damaged. Sample
 * builds one bundle with the content tools' writer, and FxRig supplies the files, the log and the
 * running of effects. Play is the common path for damaged input: it loads, copies, triggers, runs
 * and stops an effect, then searches the log for signs of a bad index or sum.
 */
using System.Numerics;

namespace Velquor.Tests.Core;

public sealed class EffectFileTests : IDisposable
{
    private readonly FxRig _rig = new();

    /// <summary>
    /// Versions 0 to 11; a new file version has to be added to this range to be tested.
    /// </summary>
    public static TheoryData<int> Versions => [.. Enumerable.Range(0, 12)];

    public void Dispose() => _rig.Dispose();

    // The content tools have a writer of their own.
    [Fact]
    public void What_the_tools_write_is_loaded_copied_and_saved_as_the_same_bytes()
    {
        var copy = new CQ7FXBundle();
        _rig.Load<CQ7FXBundle>(Sample())!.Duplicate(copy);
        // One comparison covers loader, Duplicate and writer, as a field lost in any of them
        // changes the bytes.
        Assert.Equal(Sample(), FxRig.Saved(copy));
        Assert.Empty(_rig.Log);
    }

    [Theory]
    [MemberData(nameof(Versions))]
    public void Every_version_reads_back_and_is_refused_or_safe_to_play_when_damaged(int version)
    {
        var effect = _rig.Load<CQ7FXBundle>(Sample())!;
        effect.m_iVersion = version;
        // Particle parts are kept at version 3 or above, and the base version runs from 0 to 4:
        // version 7 gives 7 and 2, version 1 gives particles 3 and 1.
        foreach (var part in effect.m_pPart.Select(slot => slot?.pPart).OfType<CQ7FXPartBase>())
            (part.m_iVersion, part.m_iBaseVersion) = (part is CQ7FXPartParticles ? Math.Max(version, 3) : version, version % 5);
        var file = FxRig.Saved(effect);
        // Files are compared, not fields, since the expected bytes have already been written in
        // the version under test.
        Assert.Equal(file, FxRig.Saved(_rig.Load<CQ7FXBundle>(file)!));
        foreach (var damaged in Fuzz.Copies(file, 300, version))
            Play(damaged);
    }

    [Theory]
    [InlineData(FxRig.Shape)]
    [InlineData(@"fx\m.q7pmesh")]
    public void An_effect_plays_with_a_damaged_shape_or_mesh(string name)
    {
        foreach (var damaged in Fuzz.Copies(_rig.Files[name], 500, 1))
        {
            _rig.Files[name] = damaged;
            Play(Sample());
            CQ7MngBekletme86.Bosalt();
            CQ7MngBekletme86.Bosalt();
            // Both caches must be empty before the next round, or it would play the earlier shape
            // or mesh instead of the newly damaged bytes.
            Assert.False(CQ7Base.s_MngFXShape.IsExist(FxRig.Shape) || CQ7Base.s_MngFXPMesh.IsExist(@"fx\m.q7pmesh"));
        }
    }

    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 12)]
    public void A_life_is_cut_to_ten_seconds_unless_the_file_says_otherwise(bool free, float life) =>
        Assert.Equal(life, _rig.Load<CQ7FXBundle>(new FxbFile { Life0 = 12, NoLifeCap = free }.ToArray())!.m_fLife0);

    [Fact]
    public void A_group_reads_back_with_its_names_cut_and_refuses_an_endless_count()
    {
        var file = FxRig.Saved(new CQ7FXGroup { FXBList = { new() { FXBName = new string('a', 300), joint = 7 } } });
        // A name of 300 letters comes back with 259, and the field after it is still read
        // correctly.
        var entry = Assert.Single(_rig.Load<CQ7FXGroup>(file)!.FXBList);
        Assert.Equal((259, 7), (entry.FXBName.Length, entry.joint));
        // This byte makes the number of entries huge; the load has to give up and return null.
        file[7] = 0x7F;
        Assert.Null(_rig.Load<CQ7FXGroup>(file));
    }

    /// <summary>
    /// Holds one part of each of four kinds, with fields set away from their defaults so that
    /// losing one shows in the bytes. The Select at the end gives all four the same common
    /// settings.
    /// </summary>
    private static byte[] Sample() => FxRig.FileOf([.. new FxPartData[]
    {
        new FxBoardData { Num = 2, SizeX = 2, SizeY = 3, Radius = 4, RotateOnlyY = true, ScaleAccelY = 5, Ext8Flag = 1, Ext9 = [4, 2, 8] },
        new FxBottomBoardData { SizeX = 2, SizeZ = 3, ScaleVelZ = 4, Gap = 5, Ext2 = 1 },
        new FxMeshData { ShapeFile = FxRig.Shape, TextureMoveDir = 1, U = 2, ScaleAccel = Vector3.UnitY, ViewFix = true, ShapeFile2 = "b" },
        new FxParticleData
        {
            NumParticle = 5, NumCreate = 2, LifeMax = 2, SizeMax = 3, EmitType = FxEmitType.Gather, GatherPoint = new(1, 2, 3), PtGravity = 4,
            ChangeColor = true, ColorKeys = [.. Enumerable.Range(0, 100).Select(key => (uint)key)], Ext9 = [5, 6], YAxisFix = true,
            AnimKey = true, MeshFPS = 7, ShapeFile = FxRig.Shape,
        },
    }.Select(part =>
    {
        part.Alpha = true;
        part.RenderFlags = 0x5C7;
        part.Life = 3;
        part.FadeIn = .5f;
        part.ShowTime = 2;
        part.Pos = Vector3.UnitX;
        return part;
    })]);

    private void Play(byte[] file)
    {
        using var effect = _rig.Load<CQ7FXBundle>(file);
        using var copy = new CQ7FXBundle();
        // A refused file gives null; the copy then stays empty and must go through the same steps
        // without harm.
        effect?.Duplicate(copy);
        copy.Trigger(0, -1, -1, -1);
        _rig.Run(copy, 3);
        copy.Stop(immediately: false);
        _rig.Run(copy, 2);
        // Other lines may appear, as damaged files can be refused with a message. Clearing the log
        // afterwards keeps them from counting against the next copy.
        Assert.DoesNotContain(_rig.Log, line => line.Contains("Index was") || line.Contains("Arithmetic") || line.Contains("out of the range"));
        _rig.Log.Clear();
    }
}
