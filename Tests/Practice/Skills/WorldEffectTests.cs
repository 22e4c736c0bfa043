/*
 * Checks how the client keeps its effects: replay without allocation, expiry of unused files, the
 * indices of arrows in flight and the reading of plugs. The tests work directly on the client's
 * managers and on a plug built in memory, and call Tick themselves, so time passes only as far as
 * they let it.
 */
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

public sealed class WorldEffectTests
{
    [Fact]
    public void An_effect_that_has_played_starts_again_without_allocating_and_its_file_expires_unless_preloaded()
    {
        using var field = new Field(Wizard);
        const int OfOwnClass = 23036, Foreign = 23043;
        var id = Me.IDNumber();
        // Gives the bytes that one full round allocates on this thread. The last Tick comes after
        // StopMine so that the stopped effects are dealt with before the next round.
        long Play()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Effects.TriggerBundle(id, 0, OfOwnClass, id, 2);
            Effects.TriggerBundle(id, 0, Foreign, Me.Position());
            for (var frame = 0; frame < 10; frame++)
            {
                Effects.Tick();
                field.Skills.Tick();
            }
            Effects.StopMine();
            Effects.Tick();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

        // Sounds have voices of their own.
        CQ7FXBundle.SetEffectSndDistance(0);
        // The first round may load files and create objects, so it is not measured.
        Play();
        // One round of 0 bytes is enough: 40, 0 and 16 would pass, since a stray allocation need
        // not come from the effects.
        Assert.Equal(0, Enumerable.Range(0, 3).Min(_ => Play()));

        // Makes one Tick count as 61 seconds, so that unused files expire at once.
        CQ7Base.s_fSecPerFrm = 61;
        Effects.Tick();
        Assert.Contains(@"fx\lantern_fire.fxb", Effects.m_OriginBundle.Keys);
        Assert.DoesNotContain(@"fx\warded.fxb", Effects.m_OriginBundle.Keys);
        CQ7FXMgr.OgrenKaydet87();
        Assert.Contains(@"fx\warded.fxb", File.ReadAllLines(CQ7FXMgr.OgrenDosya87));
    }

    [Fact]
    public void Volleys_that_overlap_for_hours_keep_their_indices_within_16_bits()
    {
        using var field = new Field(Rogue);
        var last = field.Skills.AddIdx(202005, 3);
        // 20,000 volleys of three take 60,000 indices, more than the 32,767 that fit, so numbers
        // must be used again.
        for (var volley = 0; volley < 20_000; volley++)
        {
            var next = field.Skills.AddIdx(202005, 3);
            Assert.InRange(next + 2, 3, short.MaxValue);
            // The old volley goes only after the new one is added. The list is thus never empty,
            // and numbering cannot count on a pause to start afresh.
            for (var arrow = 0; arrow < 3; arrow++)
                field.Skills.RemoveIdx(last + arrow);
            Assert.Equal(3, field.Skills.m_MySelf.Count);
            last = next;
        }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(300, 8)]
    public void A_plug_is_read_with_or_without_extra_values_and_follows_its_joint(int extra, int extraBytes)
    {
        using var client = new WholeClient().Start();
        var file = new PacketWriter().I32(0).I32(2);
        foreach (var name in new[] { @"fx\cast_fire.fxb", "" })
        {
            file.I32(0).I32(name.Length).Bytes(System.Text.Encoding.ASCII.GetBytes(name)).I32(3).F32(0).F32(1).F32(0).F32(0).F32(0).F32(1);
            // Adds either nothing or all eight bytes of the number; the second part is read
            // correctly only if the loader notices which.
            file.Bytes(BitConverter.GetBytes((long)extra).AsSpan(0, extraBytes));
        }
        using var reader = new FileReader();
        reader.OpenMemory(file.ToArray(), "plug");
        var plug = new CQ7FXPlug();
        Assert.True(plug.Load(reader));
        Assert.Equal([(3, true), (3, false)], plug.m_FXPParts.Select(part => (part.GetRefIndex(), part.GetFXB() != null)));

        var joint = __Matrix44.GetIdentity();
        joint.PosSet(110, 0, 0);
        plug.m_FXPParts[0].Tick(joint);
        // The part's own offset (0, 1, 0) is added to the joint's place, while a joint that does
        // not turn leaves the direction as it was.
        Assert.Equal((new __Vector3(110, 1, 0), new __Vector3(0, 0, 1)), (plug.m_FXPParts[0].m_pFXB!.m_vPos, plug.m_FXPParts[0].m_pFXB!.m_vDir));

        // Promises int.MaxValue parts and holds none, which must end in an error.
        reader.OpenMemory(new PacketWriter().I32(0).I32(int.MaxValue).ToArray(), "damaged");
        plug.Release();
        Assert.Throws<Q7RuntimeError>(() => plug.Load(reader));
    }
}
